/*
 * Audits the server with a fixed seed for ten rounds on built test content, prints the operations
 * that were never accepted, and fails on any reported fault.
 */
using Xunit.Abstractions;
namespace Tideward.Tests;

public sealed class AccountTests(ITestOutputHelper output)
{
    [Fact]
    public void Whatever_comes_in_is_told_and_nothing_comes_for_ever()
    {
        TestContent.EnsureBuilt();
        using var accountant = new Accountant(seed: 1);
        var faults = accountant.Audit(rounds: 10);
        output.WriteLine($"{accountant.Requests} {accountant.Accepted.Count} never: {string.Join(" ", Server.Operations.Built.Except(accountant.Accepted))}");
        Assert.Empty(faults);
    }
}
