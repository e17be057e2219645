using Tideward.Features.SpringFestival;

namespace Tideward.Tests;

public sealed class TowerPageTests : OnlineTest
{
    [Fact]
    public void Whoever_comes_back_stands_at_the_floor_that_she_looked_at()
    {
        LogInOn(month: 2, day: 1);
        OLUIPage.ShowPage<SpringFestivalPage>();
        Until(IsShown<SpringFestivalPage>);
        Seconds(1);
        Hand.Tap(World.Find("ladder/R7")!);
        Frames(2);
        var tower = OLUIPage.GetUIPage<SpringFestivalPage>()!.ui.springFestivalScene;
        Assert.True(tower.IsClimbing);
        Seconds(2);

        OLUIPage.ReadAgain();
        Frames(2);
        Assert.Equal((7, false), (tower.GetTier(), tower.IsClimbing));
    }
}
