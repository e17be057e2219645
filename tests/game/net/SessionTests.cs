/*
 * Plays sessions that begin with LogIn and go through the same ServerManager and DataTools calls
 * the game uses. Each test then checks what the answers left behind in Model and DataCenter, or
 * how often callbacks ran. That state is shared and outlives single requests, so the order of the
 * steps matters within a test.
 */
namespace Tideward.Tests;

public class SessionTests : OnlineTest
{
    [Fact]
    public void A_new_player_logs_in_wins_the_first_stage_and_finds_it_won_the_next_day()
    {
        LogIn();
        Assert.Equal(Model.User.BgGirlId, DataCenter.GetBattleGroupByIndex(1)[0]);
        Assert.All(Model.WidgetGroup.Values, mecha => Assert.True(mecha is { Widgets.Count: 4, BattlePower: > 0 }));
        Assert.All(Model.Girls.Values, pilot => Assert.True(Model.BattlePower.GetGirlBattlePower(pilot) > 0));

        var first = DatasManager.Get<StageData>(1)!;
        Do(ServerManager.SetPlayerNickName("小潮"));
        Do(ServerManager.EnterStage(first.ID));
        Do(ServerManager.BattleStart(first.ID, first.BattleID[0], 1));
        Do(ServerManager.BattleEnd(true, 7, []));
        Do(ServerManager.StageComplete(true, 7, 0, 0, 0));
        // The running session still counts 0 completions; the 1 expected below arrives with the
        // next login.
        Assert.Equal(0, DataCenter.StageRecords[1]!.CompleteCount);

        Restart();
        // Proves that the restart cleared the local records, so what is checked next can only have
        // come from logging in again.
        Assert.Empty(Model.Stages);
        LogIn();
        Assert.Equal(("小潮", 1, 7), (Model.User.Name, Model.Stages[1].CompleteCount, Model.Stages[1].StarMark));
    }

    [Fact]
    public void Pings_go_on_by_themselves_set_the_clock_and_renew_the_token()
    {
        LogIn();
        var pings = 0;
        MessageCenter.AddListener(MsgType.Ping, () => pings++);
        // Short enough to need renewal within the 25 seconds; the 3600 checked at the end shows
        // that it took place.
        ServerManager.tokenTimeOut = 15;

        ServerManager.Ping();
        ServerManager.Ping();
        Seconds(25);

        // Three is more than the two calls made above, so pinging goes on without being asked. The
        // exact figure also catches too many.
        Assert.Equal(3, pings);
        Assert.True(Model.IsServerTimeInit());
        Assert.Equal(3600, ServerManager.tokenTimeOut);
    }

    [Fact]
    public void After_the_computer_has_slept_the_server_says_at_once_what_time_it_is()
    {
        LogIn();
        // Sets the server time first, so that there is a starting point to measure from.
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        var (watch, night) = (new CalendarWatch(), TimeSpan.FromHours(9));
        var before = Model.UTCServerTime;
        Calendar.Now += night;
        watch.Check(DateTime.UnixEpoch, TimeSpan.Zero);
        // Calendar and elapsed time both advance by one minute, so nothing looks like sleep and
        // the server time must not jump, although Calendar.Now is already nine hours ahead.
        watch.Check(DateTime.UnixEpoch.AddMinutes(1), TimeSpan.FromMinutes(1));
        Seconds(1);
        Assert.InRange(Model.UTCServerTime - before, TimeSpan.Zero, TimeSpan.FromMinutes(1));

        // Now the calendar stands nine hours on while the elapsed time has not moved. That gap
        // must trigger a new request, after which the server time has followed.
        watch.Check(DateTime.UnixEpoch + night, TimeSpan.FromMinutes(1));
        Seconds(1);
        Assert.InRange(Model.UTCServerTime - before, night, night * 2);
    }

    [Fact]
    public void A_list_is_fetched_once_however_many_ask_for_it()
    {
        LogIn();
        var calls = 0;

        var sent = DataTools.GetServerData(OperationCode.GetAllMail, () => calls++);
        // Null means that no new request was made: here because the first is still under way,
        // below because the list has already come.
        Assert.Null(DataTools.GetServerData(OperationCode.GetAllMail, () => calls++));
        Do(sent!);
        Assert.Null(DataTools.GetServerData(OperationCode.GetAllMail, () => calls++));
        Do(ServerManager.GetDataByOperationCode(OperationCode.GetAllMail, waitLoading: false));

        // Three callbacks, three calls: the plain request for the same list must not set them off
        // again.
        Assert.Equal(3, calls);
    }

    /// <summary>A page may read its records anew while the window that shows its awards still opens.</summary>
    [Fact]
    public void What_a_request_has_brought_is_kept_until_the_player_asks_for_something_else()
    {
        LogIn();
        // Seeded by hand, so each later check shows whether a request cleared it.
        Model.protoView = [new() { Id = ItemIds.Gold, Num = 100 }];

        Do(ServerManager.GetMCVInfo());
        Do(DataTools.GetServerData(OperationCode.GetAllMail, waitLoading: true)!);
        Do(ServerManager.SaveGuide(100, 1));
        Assert.Single(Model.protoView);

        // Unlike the three requests before it, this one is the player's own new action and clears
        // the awards.
        Do(ServerManager.SetBgGirl(Model.User.BgGirlId));
        Assert.Empty(Model.protoView);
    }

    [Fact]
    public void A_callback_that_throws_does_not_stop_the_queue()
    {
        LogIn();

        // The callback is attached after the request is queued but before its answer is handled.
        ServerManager.SaveGuide(100, 1).successAction = _ => throw new InvalidOperationException("a broken page");
        Do(ServerManager.SaveGuide(100, 2));

        // The exception ends up as one logged error, and the second request still reaches its
        // result.
        Assert.Single(TakeErrors());
        Assert.Equal(2, Model.User.Guides[100]);
    }

    [Fact]
    public void The_red_dot_checker_spreads_its_requests_and_the_next_one_repeats_none()
    {
        LogIn();
        OLUIPage.ShowPage<MainPage>();
        Seconds(1);
        var calls = 0;

        StartChecker();
        Seconds(1.5f);
        Assert.True(MainNewPointChecker.IsChecked(OperationCode.GetRecruitList));
        Assert.False(MainNewPointChecker.IsChecked(OperationCode.GetBuildList));
        Seconds(1);
        // After 2.5 seconds the build list has been requested but the mail callback has not run,
        // so the requests go out in turn and not all together.
        Assert.Equal((true, 0), (DataTools.HasOperation(OperationCode.GetBuildList), calls));
        Seconds(1.5f);
        Assert.Equal(1, calls);

        StartChecker();
        // The first run needed more than 2.5 seconds to reach the mail; a new checker gets there
        // in 1.1 because lists already fetched are passed over.
        Seconds(1.1f);
        Assert.Equal(2, calls);

        void StartChecker()
        {
            var checker = new MainNewPointChecker(OLUIPage.GetUIPage<MainPage>()!.ui);
            checker.AddCallBack(OperationCode.GetAllMail, () => calls++);
            checker.StartCheck();
        }
    }
}
