/*
 * Takes the login from the title screen into the game and back, with taps and keys as input and
 * the static state of ServerManager and the texts on the screen as evidence. Most tests first
 * bring up the title, then disturb one step, such as the publisher's login, the dates or the
 * token, and check where the player ends up. Reluctant stands between the game and the real
 * publisher kit to make the first login fail.
 */
namespace Tideward.Tests.Account;

public class LoginTests : OnlineTest
{
    [Fact]
    public void Without_a_tap_the_title_screen_gets_as_far_as_the_way_in()
    {
        ReachTitle();
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("港口："));
        Assert.False(ServerManager.IsPlaying);
    }

    /// <summary>It begins to sign in by itself after two seconds.</summary>
    [Fact]
    public void A_click_on_the_title_counts_while_it_signs_in_by_itself()
    {
        Game.OpenLoginScene();
        Until(() => OLUIPage.GetUIPage<LoginPage>() is { IsIdle: true });
        // The answers are held back for longer than the two seconds after which the sign-in
        // starts, so the tap falls into the middle of it. Once they are released, the game must
        // start without a second tap.
        var answers = HoldAnswers();
        Seconds(3);
        InputFeed.Tap(Screen.Size / 2);
        Seconds(1);
        answers.SetResult();
        Until(() => ServerManager.IsPlaying, seconds: 30);
    }

    [Fact]
    public void A_step_that_fails_says_so_and_the_next_tap_repeats_only_that_step()
    {
        Game.OpenLoginScene();
        Frames(2);
        // The wrapper has to be in place before the title first calls the publisher's login, or
        // that call would succeed and no alert would come.
        var publisher = new Reluctant(KelpraManage.instance.Sdk);
        KelpraManage.instance.Sdk = publisher;
        Until(IsShown<GeneralAlertPage>);
        var version = ServerManager.versionRsp;

        Until(() => OLUIPage.AnswersKeys);
        InputFeed.Tap(Key.Escape);
        Seconds(1);
        InputFeed.Tap(Screen.Size / 2);
        Until(() => ServerManager.startGameEnable);
        Assert.Equal(2, publisher.Logins);
        // The same object as before the failure shows that the version was not asked for again,
        // while the two logins show that the failed step was.
        Assert.Same(version, ServerManager.versionRsp);
    }

    [Fact]
    public void The_game_login_fills_the_model_and_the_bar_and_a_logout_leaves_nothing_of_it()
    {
        EnterGame();
        Until(() => ServerManager.fakeLoginProgress == 1, seconds: 1);
        var first = DataCenter.Data.User!.UserId;
        var root = OLUIRoot.Create();

        ZEVavaDor.logout();
        Until(() => root.IsGone);
        Assert.Null(DataCenter.Data.User);
        // A token or id left over here would let the next profile sign in as the player who has
        // just logged out.
        Assert.Equal((LoginState.None, "", ""), (ServerManager.loginState, ServerManager.userToken, ServerManager.access_uid));

        Until(IsShown<ProfilePage>);
        Hand.Tap(World.Find("newProfile")!);
        EnterGame();
        Assert.NotEqual(first, DataCenter.Data.User!.UserId);
    }

    [Fact]
    public void After_a_long_absence_she_may_first_set_the_clock()
    {
        // The first answer must lead to a second alert and no game, the second one into the game.
        // The wait for IsPlaying therefore stands after the loop.
        foreach (var answer in new[] { "不是", "對，是今天" })
        {
            ReachTitle();
            // The dates are written into the answer that the title already holds, so they must be
            // set after ReachTitle and before the tap that reads them.
            ServerManager.serverListRsp!.last_visit = DataTools.ToUnixTimestamp(new(2029, 12, 12, 9, 0, 0));
            ServerManager.serverListRsp.today = DataTools.ToUnixTimestamp(new(2030, 1, 7, 9, 0, 0));
            InputFeed.Tap(Screen.Size / 2);
            Until(IsShown<GeneralAlertPage>);
            Assert.Contains("上次見面是 2029 年 12 月 12 日。\n今天是 2030 年 1 月 7 日嗎？\n答了「對」，日曆就翻不回去了。", ScreenQuery.Texts());
            AnswerAlert(answer);
            if (answer != "不是")
                continue;
            Assert.Contains("那先把電腦的時鐘調一調，我們等您。", ScreenQuery.Texts());
            AnswerAlert("確定");
            Assert.False(ServerManager.IsPlaying);
        }

        Until(() => ServerManager.IsPlaying);
    }

    [Fact]
    public void A_refused_web_login_leads_back_to_the_title()
    {
        ReachTitle();
        ServerManager.serverListRsp!.authtoken = "stale";
        ServerManager.StartLoginCoroutine();
        Until(IsShown<GeneralAlertPage>);
        TakeErrors();

        Until(() => OLUIPage.AnswersKeys);
        InputFeed.Tap(Key.Escape);
        Until(() => ServerManager.loginState == LoginState.None);
        EnterGame();
    }

    /// <summary>
    /// Entry 3 has an x where a number belongs and "short" has too few fields, so both drop out.
    /// The expected order 2, 4, 1 follows the last field downwards: 9, 7, 5.
    /// </summary>
    [Fact]
    public void The_server_list_is_sorted_and_a_malformed_entry_costs_only_itself() => Assert.Equal(
        [2, 4, 1],
        ServerData.Of(new ServerListRsp { zones = "1,a,1,0,0,5|2,b,0,0,0,9|3,c,x,0,0,1|short|4,d,0,2,0,7" })
            .Select(server => server.id));

    /// <summary>
    /// The cases are no JSON at all, JSON without a callback type, and a login whose data carries a
    /// token. Each must log exactly one error, and the token must not appear in it.
    /// </summary>
    [Theory]
    [InlineData("not json")]
    [InlineData("""{"code":10010}""")]
    [InlineData("""{"callbackType":"Login","code":10010,"data":"{\"access_token\":\"secret\"}"}""")]
    public void An_answer_of_the_publisher_that_cannot_be_read_logs_nobody_in_and_no_key(string message)
    {
        KelpraManage.instance.KPCallbackListerner.OnZEVavaDorCallback(message);
        Assert.DoesNotContain("secret", Assert.Single(TakeErrors()));
        Assert.False(KelpraManage.instance.KPCallbackListerner.islogin);
    }

    /// <summary>Refuses the first login.</summary>
    private sealed class Reluctant(IPublisherSdk willing) : IPublisherSdk
    {
        public int Logins { get; private set; }

        public void Call(string method, params object[] arguments)
        {
            // The count rises only for "login", because && skips the increment for other methods.
            // The first login gets a callback without data and never reaches the wrapped kit;
            // later ones are counted and passed on.
            if (method == "login" && ++Logins == 1)
                KelpraManage.instance.KPCallbackListerner.OnZEVavaDorCallback("""{"callbackType":"Login","code":200}""");
            else
                willing.Call(method, arguments);
        }
    }
}
