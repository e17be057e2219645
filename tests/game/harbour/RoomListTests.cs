/*
 * Checks that the lists of rooms and pilots, and the page for saving power, keep up with the data
 * while hours go by. Time passes by moving Calendar.Now and then asking the server, since the
 * pages show what its answers bring. FillTheTank logs in and sets a pilot to work, so that there
 * is something to change; PassHours does the waiting. The remaining tests prepare the base
 * themselves and follow the buttons from page to page.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class RoomListTests : OnlineTest
{
    /// <summary>It lies on the list, however far that is scrolled.</summary>
    [Fact]
    public void Collecting_everywhere_covers_no_place_of_a_room()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 4 }));
        OLUIPage.ShowPage<BaseCarRoomsInfoPage>();
        Until(IsShown<BaseCarRoomsInfoPage>);
        var collect = OLUIPage.GetUIPage<BaseCarRoomsInfoPage>()!.gameObject!.FindDeep("collect")!;
        // Switched on by hand, so the test needs no room with something to collect.
        collect.Active = true;
        Frames(2);
        var places = World.Find("roomsLoopList")!.GetAllBelow<RoomCard>().SelectMany(static card => card.Node.Find("girllist")!.Children)
            .Where(static place => place.ActiveInTree).Select(static place => place.Get<Box>()!.ScreenRect.XMax).ToList();
        // With no places on the screen there would be nothing to measure, and Max would throw.
        Assert.NotEmpty(places);
        // The right edge of the rightmost place may touch the button's left edge but not pass it.
        Assert.InRange(places.Max(), 0, collect.Get<Box>()!.ScreenRect.X);
    }

    /// <summary>The tank is filled, its keeper grows tired, and the base drinks.</summary>
    [Fact]
    public void Lists_that_lie_open_for_hours_show_what_there_is_by_then()
    {
        const int water = 1022;
        FillTheTank(level: 1);
        WaitFor<BaseCarRoomsInfoPage>(() => ("Water/Amount", $"{DataTools.GetItemNum(water)}"));
        WaitFor<BaseCarGirlsInfoPage>(() => ("energyText", $"{BaseCarManager.GetGirlListInWork()[0].Energy}/100"));

        // The expected text comes from a function because it is worked out twice, before and after
        // the hours. The first comparison makes sure that the value has changed at all; the
        // second, that the open page shows the new one.
        void WaitFor<T>(Func<(string Name, string Text)> shown) where T : OLUIPage, new()
        {
            OLUIPage.ShowPage<T>();
            Until(IsShown<T>);
            var before = shown().Text;
            PassHours(2);
            var (name, text) = shown();
            Assert.NotEqual(before, text);
            Assert.Equal(text, ScreenQuery.Find(name).First().Node.Get<Label>()!.Text);
        }
    }

    [Fact]
    public void What_she_has_scrolled_to_stays_there_while_the_tank_fills_and_the_hours_that_are_left_go_down()
    {
        FillTheTank(level: 4);
        OLUIPage.ShowPage<BaseCarRoomsInfoPage>();
        Until(IsShown<BaseCarRoomsInfoPage>);
        Seconds(1);
        var list = World.Find("roomsLoopList")!.Get<Box>()!;
        // Scrolled by hand to 100 while nothing can be collected. An hour later the collect button
        // has come, which shows that the page was refreshed, and the list must still be at 100.
        list.At = new(0, 100);
        Assert.Empty(ScreenQuery.Find("collect"));
        PassHours(1);
        Assert.Equal(100, list.At.Y, 1f);
        Assert.NotEmpty(ScreenQuery.Find("collect"));

        Hand.Tap(World.Find("tip")!);
        Until(IsShown<BaseCarTipAlertPage>);
        var before = HoursLeft();
        PassHours(1);
        Assert.NotEqual(before, HoursLeft());

        static string HoursLeft() => ScreenQuery.Find("Water/time").Single().Node.Get<Label>()!.Text;
    }

    /// <summary>
    /// Logs in first, so it has to be the first call of a test. It gives supplies and pilots'
    /// notices before it sends the first free pilot to the tank, as there must be someone to send.
    /// </summary>
    private void FillTheTank(int level)
    {
        const int tank = 18;
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = level }));
        foreach (var supply in BaseRules.Supplies)
            Give(supply, 200);
        foreach (var notice in Enumerable.Range(5016, 5))
            Give(notice, 1);
        Do(ServerManager.MCVDispatchGirl(tank, [BaseCarManager.GetGirlListIsFree()[0].Id]));
    }

    private void PassHours(int hours)
    {
        Calendar.Now += TimeSpan.FromHours(hours);
        // The clock has to move before this request, so that the answer counts the hours. The
        // seconds after it give the open page time to show them.
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        Seconds(3);
    }

    [Fact]
    public void What_keeps_a_dry_base_dark_is_a_press_away()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        Do(ServerManager.MCVEnterLowCostStatus(5));
        Calendar.Now += TimeSpan.FromHours(2);
        LeadsToTheLights<BaseCarPage>();
        LeadsToTheLights<BaseCarRoomsInfoPage>();

        void LeadsToTheLights<T>() where T : OLUIPage, new()
        {
            OLUIPage.ShowPage<T>();
            Until(IsShown<T>);
            Seconds(1);
            // Single also fails if two such buttons are on the screen at once.
            var button = ScreenQuery.Find("btn_shift").Single().Node;
            Assert.Equal("開燈", button.Require<Label>("Text").Text);
            Hand.Tap(button);
            Until(IsShown<BaseCarLowEnergyPage>);
            // Closed again, and waited for, so that the second page starts without it and its own
            // press is what opens it.
            OLUIPage.ClosePage<BaseCarLowEnergyPage>();
            Until(() => !IsShown<BaseCarLowEnergyPage>());
        }
    }

    /// <summary>Each time costs her an hour of the day's.</summary>
    [Theory]
    [InlineData(117, "再 3 分鐘就滿一小時。現在開燈，宵夜只有 2 碗。")]
    [InlineData(58, "再 2 分鐘就滿一小時。現在開燈，一碗宵夜也沒有。")]
    public void The_lights_go_on_with_her_yes_and_one_Enter_too_many_does_not_put_them_out_again(int minutes, string question)
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        Do(ServerManager.MCVEnterLowCostStatus(5));
        // 117 minutes are one full hour and 57 minutes, so 3 are missing and the question speaks
        // of 2 bowls. 58 minutes are no full hour: 2 are missing and there is no bowl yet.
        Calendar.Now += TimeSpan.FromMinutes(minutes);
        Do(ServerManager.GetMCVInfo());
        OLUIPage.ShowPage<BaseCarLowEnergyPage>();
        Until(IsShown<BaseCarLowEnergyPage>);
        Seconds(1);
        InputFeed.Tap(Key.Enter);
        Seconds(1);
        Assert.Contains(question, ScreenQuery.Texts());
        // The first Enter may only ask; the power is still being saved until the answer.
        Assert.True(BaseCarManager.IsSavingPower);
        AnswerAlert("確定");
        // Enter is pressed up to five times more, until the page has gone. If one of them put the
        // lights out again, IsSavingPower would be true at the end.
        for (var strokes = 0; strokes < 5 && IsShown<BaseCarLowEnergyPage>(); strokes++)
        {
            InputFeed.Tap(Key.Enter);
            Seconds(1);
        }

        Assert.Equal((false, false), (IsShown<BaseCarLowEnergyPage>(), BaseCarManager.IsSavingPower));
    }
}
