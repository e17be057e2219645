using Tideward.Features.Social;

namespace Tideward.Tests.Social;

public sealed class FriendTests : OnlineTest
{
    private const int Tu = 101;

    [Fact]
    public void Whoever_becomes_a_friend_while_she_looks_moves_in_at_once()
    {
        GoToHomePage();
        Do(ServerManager.RequestAddFriend(Tu));
        OLUIPage.ShowPage<FriendPage>();
        Until(IsShown<FriendPage>);
        Assert.DoesNotContain("1 / 30", ScreenQuery.Texts());
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, I32_1 = 60, Str_1 = "later" }));
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        Frames(2);
        Assert.Contains("1 / 30", ScreenQuery.Texts());
        Assert.Contains(DatasManager.Get<GuestData>(Tu)!.Name, ScreenQuery.Texts());
    }

    /// <summary>They pay for whom they borrow, and nothing else leads there.</summary>
    [Fact]
    public void Whoever_has_friends_and_lends_them_nobody_sees_a_dot_on_that_tab()
    {
        GoToHomePage();
        Assert.False(IsMarked());
        Do(ServerManager.GetFriendInfo(Tu));
        Model.protoFriends[Tu] = new() { Id = Tu, FriendType = FriendTypes.Friend };
        Assert.True(IsMarked());
        Model.BattleGroup[TeamBays.SupportTeam] = new() { WidgetGroups = [Model.WidgetGroup.Keys.First()] };
        Assert.False(IsMarked());

        bool IsMarked()
        {
            OLUIPage.ShowPage<FriendPage>();
            Until(IsShown<FriendPage>);
            Frames(2);
            var isMarked = ScreenQuery.Find("Button5/mark").Any();
            OLUIPage.GetLastPage()!.StepBack();
            Until(IsShown<MainPage>);
            return isMarked;
        }
    }

    /// <summary>Who compares teams wants no record in between.</summary>
    [Fact]
    public void The_sea_book_opens_at_the_sheet_that_was_read_last()
    {
        GoToHomePage();
        foreach (var (guest, sheet) in new[] { (Tu, 1), (Tu + 1, 1), (Tu + 2, 0), (Tu, 0) })
        {
            Do(ServerManager.GetFriendInfo(guest));
            OLUIPage.ShowPage<FriendPropertyPage>(Model.protoFriendInfos[guest]);
            Until(IsShown<FriendPropertyPage>);
            Seconds(0.5f);
            var tabs = OLUIPage.GetUIPage<FriendPropertyPage>()!.ui.Node.GetBelow<ToggleGroupHandler>()!;
            if (guest != Tu + 1)
                tabs.Click(sheet);
            Assert.Equal(sheet, tabs.CurrentIndex);
            OLUIPage.GetLastPage()!.StepBack();
            Until(IsShown<MainPage>);
        }
    }

    [Fact]
    public void Presents_that_the_player_can_take_only_tomorrow_light_no_dot_today()
    {
        TestContent.LoadTables();
        var player = Model.User = new() { DailyGetFriendGiftNum = FriendPageUI.GiftReceiveMaxTimes - 1 };
        Model.protoFriends[1] = new() { Id = 1, FriendType = FriendTypes.Friend, FriendGiftState = RewardGetState.Completed };
        Assert.True(new FriendDoor().IsLit);
        player.DailyGetFriendGiftNum++;
        Assert.False(new FriendDoor().IsLit);
    }
}
