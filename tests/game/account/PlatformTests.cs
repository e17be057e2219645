/*
 * Puts invented answers in the place of the platform's with Pretend and checks what the title
 * screen makes of them. A handler is a closure that runs for each request, so a test can change
 * the answer midway through a local variable or a counter. Where a handler returns null, the test
 * expects the login to go on as usual. The remaining tests set up a loading page, a stale session
 * or the retailer's kit directly.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Tests.Account;

/// <summary>The login against a platform that says what the local server never does: maintenance, updates, a queue.</summary>
public sealed class PlatformTests : OnlineTest
{
    /// <summary>
    /// The invented versions are offsets from the client's real one, so the cases hold whatever
    /// version is built.
    /// </summary>
    private static readonly int Client = Const.GetScriptClientVersion();

    [Fact]
    public void Maintenance_shows_its_notices_and_the_next_tap_tries_again()
    {
        var isClosed = true;
        // The notices are given in the wrong order on purpose: the one with sort 1 comes second in
        // the array and must still be on the screen at first.
        WebNoticeObject[] notices = [new() { title = "後", text = "second", sort = 2 }, new() { text = "first", sort = 1 }];
        Pretend("getresver", () => isClosed ? new VersionRsp { code = 11, notice = [.. notices] } : null);
        Game.OpenLoginScene();
        Until(IsShown<NoticePage>);
        Assert.Contains("first", ScreenQuery.Texts());

        // The handler reads this variable anew at each request, so the tap below gets null instead
        // of the maintenance code.
        isClosed = false;
        AnswerAlert("確定");
        InputFeed.Tap(Screen.Size / 2);
        Until(() => ServerManager.startGameEnable);
    }

    /// <summary>
    /// For program and content alike, a version that is ahead by 1 may wait and one that is ahead
    /// by 100 may not. The content address is filled in only when the content is newer.
    /// </summary>
    [Theory]
    [InlineData(1, 0, true)]
    [InlineData(100, 0, false)]
    [InlineData(0, 1, true)]
    [InlineData(0, 100, false)]
    public void An_update_can_be_put_off_only_within_the_release_line(int newerProgram, int newerContent, bool canWait)
    {
        Device.Network = NetworkState.Metered;
        Pretend("getresver", () => new VersionRsp
        {
            ClientVer = Client + newerProgram,
            ResourceVer = (int)Game.instance.assetBundleManager.version + newerContent,
            ResourceDownAddr = "http://in-process.invalid/tideward.zip",
            ABAddr = newerContent > 0 ? "http://in-process.invalid/" : "",
        });
        Game.OpenLoginScene();
        Until(IsShown<GeneralAlertPage>);
        // The network is metered only until the alert is up. It changes before the asserts, so
        // that a failed one does not leave it metered.
        Device.Network = NetworkState.Local;

        var later = GetLanguageString(AccountTexts.Later);
        Assert.False(ServerManager.startGameEnable);
        Assert.Equal(canWait, ScreenQuery.Texts().Contains(later));
        // Without the button for later there is nothing to answer, so the cases of a forced update
        // end here.
        if (!canWait)
            return;
        AnswerAlert(later);
        Until(() => ServerManager.startGameEnable);
        TakeErrors();
    }

    [Fact]
    public void Content_that_is_needed_is_fetched_without_asking_and_giving_up_leads_back_to_the_title()
    {
        var version = (int)Game.instance.assetBundleManager.version;
        Pretend("getresver", () => new VersionRsp { ResourceVer = version + 100, ABAddr = "http://in-process.invalid/" });
        Game.OpenLoginScene();
        Until(IsShown<LoadingPage>);

        // Stepping on must not close a download that is needed; only stepping back leaves the
        // page.
        OLUIPage.GetUIPage<LoadingPage>()!.StepOn();
        Frames();
        Assert.True(IsShown<LoadingPage>());
        OLUIPage.GetUIPage<LoadingPage>()!.StepBack();
        Until(IsShown<LoginPage>);
        TakeErrors();
    }

    /// <summary>
    /// The estimate goes by the speed so far. 50 of 100 in 30 seconds leaves 30 seconds; in 61
    /// seconds it leaves 61, which is rounded up to 2 minutes. With nothing loaded there is no
    /// speed to go by, and the text says more than an hour.
    /// </summary>
    [Theory]
    [InlineData(0ul, 5, "一小時以上")]
    [InlineData(50ul, 30, "30秒")]
    [InlineData(50ul, 61, "2分")]
    public void A_download_says_how_long_it_will_take(ulong loaded, float seconds, string estimate)
    {
        OLUIPage.ShowPage<LoadingPage>(LoadingMode.Download);
        Until(IsShown<LoadingPage>);
        OLUIPage.GetUIPage<LoadingPage>()!.ui.UpdateLoading(loaded, 100, seconds);
        Frames();
        Assert.Contains(ScreenQuery.Texts(), text => text.Replace(" ", "").Contains(estimate));
    }

    [Fact]
    public void The_gear_works_all_the_while_the_title_signs_in_by_itself()
    {
        Game.OpenLoginScene();
        Until(() => IsShown<LoginPage>() && Pointer.Enabled);
        Until(() =>
        {
            // The assert sits inside the polled condition, so it is checked at every poll until
            // the sign-in is done. A check after the wait would miss a moment in which the pointer
            // was off.
            Assert.True(Pointer.Enabled && ScreenQuery.Find("settingBtn").Any());
            return ServerManager.startGameEnable;
        });
    }

    [Fact]
    public void A_queue_counts_down_asks_again_and_lets_her_in()
    {
        var asked = 0;
        // The queue is 100 long and lasts 60 seconds, so after 30 seconds half of it, 50, must be
        // on the screen. The wait of 31 seconds below covers the other half and the second
        // request.
        Pretend("play", () => ++asked == 1 ? new PlayRsp { code = 12, wait = 100, time = 60 } : null);
        ReachTitle();
        InputFeed.Tap(Screen.Size / 2);
        Until(() => ServerManager.queueing);
        Seconds(30);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("50"));

        Until(() => ServerManager.IsPlaying, seconds: 31);
        AnswerAlert("確定");
        Until(() => ScreenQuery.Find("nameField").Any());
        Assert.Equal(2, asked);
    }

    [Fact]
    public void Leaving_the_queue_leads_to_a_title_screen_that_can_be_used_again()
    {
        var asked = 0;
        // Only the first request is sent to the queue. The tap after leaving it must send a second
        // one, which gets through to the form for the name.
        Pretend("play", () => ++asked == 1 ? new PlayRsp { code = 12, wait = 100, time = 60 } : null);
        ReachTitle();
        InputFeed.Tap(Screen.Size / 2);
        Until(IsShown<LoadingPage>);
        AnswerAlert("取消");
        Until(IsShown<LoginPage>);

        InputFeed.Tap(Screen.Size / 2);
        Until(() => ScreenQuery.Find("nameField").Any());
    }

    /// <summary>
    /// State 1 lets in testers only, and state 3 only a player who has a role on server 7. State 2
    /// refuses even a tester with a role. A refusal of 0 means that she gets in.
    /// </summary>
    [Theory]
    [InlineData(1, 0, "", AccountTexts.ServerTesting)]
    [InlineData(1, 1, "", 0)]
    [InlineData(2, 1, "7", AccountTexts.ServerClosed)]
    [InlineData(3, 0, "", AccountTexts.ServerFull)]
    [InlineData(3, 0, "7", 0)]
    public void A_server_is_entered_or_refused_by_its_state(int state, int tester, string roles, int refusal)
    {
        Pretend("login", () => new ServerListRsp { zones = $"7,a,1,{state},0,1|8,b,1,0,0,0", roles = roles, state = tester });
        Game.OpenLoginScene();
        Until(IsShown<ServerListPage>);
        Assert.Single(ScreenQuery.Find("cell2"));
        // The selection is cleared first, so a 7 afterwards can come only from the tap, and a
        // refusal must leave the 0.
        ServerManager.selectServerID = 0;

        Hand.Tap(World.Find("btn_enter")!);
        Seconds(0.5f);

        Assert.Equal(refusal == 0 ? 7 : 0, ServerManager.selectServerID);
        Assert.True(refusal == 0 || ScreenQuery.Texts().Contains(GetLanguageString(refusal)));
    }

    [Fact]
    public void A_session_that_the_server_has_ended_leads_back_to_the_title()
    {
        GoToHomePage();
        // The id is spoiled only after the home page is reached, so the friend list is the request
        // that meets the ended session.
        ServerManager.sessionId = "stale";
        ServerManager.GetFriendList();
        Until(IsShown<GeneralAlertPage>);
        Seconds(0.6f);
        Assert.Contains(GetLanguageString(AccountTexts.LogInAgain), ScreenQuery.Texts());
        InputFeed.Tap(Key.Enter);
        Until(IsShown<LoginPage>);
        Assert.Null(DataCenter.Data.User);
    }

    [Fact]
    public void The_retailers_kit_answers_each_callback_once()
    {
        var kit = Game.instance.Node.GetOrAdd<SDKMono>();
        List<bool> logins = [];
        kit.OnLoginFinished = logins.Add;

        kit.Receive("not json");
        kit.Receive("""{"action":"LoginCallback","success":"TRUE","extra":"why"}""");
        kit.Receive("""{"action":"LoginCallback","success":"true","retailUser":"7","userName":"Mio"}""");

        // Three messages leave a single false in the list, although the last one reports success:
        // the handler is not called a second time. The last message still fills in the user, while
        // "why" stays from the one before, as it brings no extra of its own.
        Assert.Equal([false], logins);
        Assert.Equal(("why", "7", "Mio"), (kit.loginExtra, kit.retailID, kit.retailUser));
        Assert.Throws<KeyNotFoundException>(() => kit.Receive("""{"action":"SwitchAccount"}"""));
    }
}
