/*
 * Checks which award level is marked when the page opens: the confirmed one, or else the highest
 * within her level. The index counts from 0, so level 59 gives 1 (40) and level 60 gives 2.
 */
using Tideward.Features.Lottery;

namespace Tideward.Tests.Lottery;

public sealed class AwardLevelTests : OnlineTest
{
    private const int Lights = 1;

    /// <summary>20, 40 and 60 are offered. A level that she has only looked at counts for nothing.</summary>
    [Theory]
    [InlineData(12, -1, 0)]
    [InlineData(59, -1, 1)]
    [InlineData(60, -1, 2)]
    [InlineData(60, 1, 1)]
    public void Marked_is_what_she_has_confirmed_or_else_the_highest_that_she_can_wear(int level, int confirmed, int marked)
    {
        LogIn();
        Model.User.Level = level;
        Model.activity[Lights] = new() { Id = Lights, CurrentRewardPool = new() { SelectLevelIndex = confirmed } };
        List<int> answers = [];
        for (var visit = 0; visit < 2; visit++)
        {
            OLUIPage.ShowPage<SelectAwardLevelPage>(new SelectAwardLevelPage.Question(Lights, answers.Add));
            Until(IsShown<SelectAwardLevelPage>);
            Seconds(1);
            // Confirms what is marked, then merely looks at the first level and closes. The second
            // visit must answer the same, or looking would have counted.
            Hand.Tap(World.Find("btn_queAwordLevel")!);
            Hand.Tap(World.Find("selectAwordLevelList")!.Children.First());
            OLUIPage.ClosePage<SelectAwardLevelPage>();
            Seconds(1);
        }

        Assert.Equal([marked, marked], answers);
    }
}
