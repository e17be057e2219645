using Tideward.Features.Christmas;

namespace Tideward.Tests;

public class SoupPageTests : OnlineTest
{
    [Fact]
    public void What_she_has_won_is_shown_to_whoever_leaves_while_the_token_walks()
    {
        SitDown();

        Model.protoView = [new() { Id = ItemIds.Gold, Num = 100 }];
        OLUIPage.ClosePage<ChristmasPage>();
        Until(IsShown<AwardAlertPage>);
        Assert.Empty(Model.protoView);
    }

    [Fact]
    public void A_walk_that_she_has_left_no_longer_keeps_the_page_from_the_next_day()
    {
        SitDown();
        var page = OLUIPage.GetUIPage<ChristmasPage>()!;
        World.Find("normalDiceButton")!.Get<Button>()!.Press();
        Until(() => page.KeepsItsDay);

        OLUIPage.ClosePage(page);
        Until(() => !page.isActive());
        Assert.False(page.KeepsItsDay);
    }

    private void SitDown()
    {
        LogIn();
        foreach (var season in DatasManager.Gets<ActivityListData>())
            season.ActivityOpenLimitType = 0;
        Calendar.Now = new(2030, 12, 20, 12, 0, 0, TimeSpan.FromHours(8));
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        OLUIPage.ShowPage<ChristmasPage>();
        Until(IsShown<ChristmasPage>);
    }
}
