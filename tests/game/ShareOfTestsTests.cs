/*
 * Checks the division of test classes among processes on a small example.
 */
namespace Tideward.Tests;

public class ShareOfTestsTests
{
    [Fact]
    public void Each_class_runs_once_and_all_processes_have_about_as_much_to_do()
    {
        // Equal times go by name: Pages joins Fights (7), Shop joins Maps (8), Start makes the
        // second 10.
        var shares = ShareOfTests.Divide(new() { ["Pages"] = 3, ["Maps"] = 5, ["Start"] = 3, ["Fights"] = 4, ["Shop"] = 3 }, 2);
        Assert.Equal([["Maps", "Shop"], ["Fights", "Pages", "Start"]], shares);
    }
}
