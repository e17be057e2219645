/*
 * Takes the player from a chosen server to a running session in two steps, a web login and a login
 * at the game server. StartLoginCoroutine runs LoginCoroutine with a progress figure beside it.
 * LoginCoroutine sends the web request and waits for the WebLogin message, which WebLoginComplete
 * dispatches after storing the server address and tokens. A queue answer starts QueueCoroutine
 * instead, which asks again when its time is up while LoginCoroutine goes on waiting. FailWebLogin
 * and EndSession both end in StopLoginCoroutine, which stops the routines and resets the shared
 * state.
 */
using Tideward.Features.Main;
using static Tideward.Data.DataTools;
using static Tideward.Net.ServerManager;

namespace Tideward.Account;

/// <summary>The second half of a login, which the home page starts: the web login, its queue and the game's own login.</summary>
public static class GameLogin
{
    /// <summary>The game server knows which builds it talks to by this number. It proves nothing about the player.</summary>
    private const string PackageSign = "1140000";

    /// <summary>
    /// The answer code that means waiting in line; WebLoginComplete handles it before it looks for
    /// errors.
    /// </summary>
    private const int QueueCode = 12;
    /// <summary>
    /// Seconds between two requests in GetServerData, which spreads them out instead of sending
    /// them in one burst.
    /// </summary>
    private const float FetchInterval = 0.1f;

    /// <summary>What is fetched after a login. An entry that names a feature is skipped while the feature is missing.</summary>
    private static readonly (OperationCode Operation, string? Feature)[] FirstLists =
    [
        (OperationCode.GetFriendShieldList, "好友"),
        (OperationCode.GetFriendRequestList, "好友"),
        (OperationCode.GetFriendList, "好友"),
        (OperationCode.GetAllMail, null),
        (OperationCode.GetRookieTaskList, "七日奖励"),
        (OperationCode.GetAchivementList, "成就"),
        (OperationCode.GetExpeditionMissionList, "远征"),
        (OperationCode.GetAreaDailyMissonList, "章节任务"),
        (OperationCode.GetActivityList, "章节任务"),
        (OperationCode.GetWeeklyMissonList, "章节任务"),
        (OperationCode.GetRecruitList, "招募"),
        (OperationCode.GetBuildList, "开发"),
        (OperationCode.GetCollectList, null),
        (OperationCode.GetChargeList, "商城"),
        (OperationCode.GetShopList, "商城"),
        (OperationCode.GetMCVInfo, "基地"),
        (OperationCode.GetPreBaseCarInfo, "基地"),
    ];

    /// <summary>
    /// Kept so that a new start or a failure can stop what still runs; otherwise two logins could
    /// write the same state.
    /// </summary>
    private static Routine? loginCoroutine, fakeLoginProgressCoroutine, queueCoroutine;

    extension(ServerManager)
    {
        public static Routine StartLoginCoroutine()
        {
            loginCoroutine?.Stop();
            fakeLoginProgressCoroutine?.Stop();
            fakeLoginProgressCoroutine = instance.Run(FakeLoginProgress());
            return loginCoroutine = instance.Run(LoginCoroutine());
        }

        /// <summary>With an <paramref name="error"/>, the player is told and chooses between a new start and leaving.</summary>
        public static void StopLoginCoroutine(string? error = null)
        {
            // The routines stop before the state is reset, so none of them can write to it
            // afterwards. Without an error this is a silent cancel.
            queueCoroutine?.Stop();
            loginCoroutine?.Stop();
            fakeLoginProgressCoroutine?.Stop();
            queueing = false;
            loginState = LoginState.None;
            GUIScreenManagerShow.CloseLoadingUI();
            OLUIRoot.Reset();
            if (error is null)
                return;
            UGUITools.ShowGeneralAlter(
                error,
                ok: GetLanguageString(AccountTexts.LogInAgain),
                cancel: GetLanguageString(AccountTexts.Leave),
                okEvent: _ => Logout(),
                cancelEvent: _ => Game.SDKExit(),
                isHarmless: true,
                wayOut: Logout);
        }

        /// <summary>Asks for the lists that red dots and pages need, one after the other.</summary>
        public static IEnumerator<Wait> GetServerData()
        {
            // An entry without a feature is always asked for; the others depend on
            // CheckButtonOpen.
            var first = FirstLists.Where(list => list.Feature is null || DataTools.CheckButtonOpen(list.Feature));
            var seasons = Doors.InSeason.ToList();
            foreach (var operation in first.Select(list => list.Operation).Concat(seasons.SelectMany(door => door.News)).ToList())
            {
                // Skipped operations cost no waiting time, since the pause comes only after a
                // request.
                if (DataTools.CheckOperation(operation))
                    continue;
                DataTools.GetServerData(operation);
                yield return Wait.Seconds(FetchInterval);
            }

            foreach (var _ in seasons.SelectMany(door => door.AskForNews()))
                yield return Wait.Seconds(FetchInterval);

            // Data from an earlier fetch is kept, and the activities are not asked for again.
            if (DataCenter.Data.protoAccumulateLoginDic.Count > 0)
                yield break;
            foreach (var activity in DataTools.GetAccumulateLoginActivity())
            {
                ServerManager.GetAccumulateLoginDatas(activity);
                yield return Wait.Seconds(FetchInterval);
            }
        }
    }

    private static IEnumerator<Wait> LoginCoroutine()
    {
        loginState = LoginState.Running;
        TryLogin();
        // This wait also spans a queue, since the repeated request ends in the same message. On
        // failure StopLoginCoroutine stops this routine, so it does not wait on for a message that
        // will not come.
        yield return Wait.For(MessageCenter.WaitFor(MsgType.WebLogin));

        // It stays: the server may end the session with the answer to any later request.
        MessageCenter.RemoveListener(MsgType.GameLoginFail, EndSession);
        // Removing it first keeps a repeated login from registering the listener twice.
        MessageCenter.AddListener(MsgType.GameLoginFail, EndSession);
        sessionId = null;
        // One random number of seven digits serves as both ids. It does not come from Rng, so a
        // seeded run is not disturbed.
        retailID = retailUidID = Random.Shared.Next(1_000_000, 9_000_000).ToString();
        // This has to follow the wait, because WebLoginComplete sets the address that is read
        // here.
        requestManager.ServerURL = URLConfig.GetURL().GetGameServerURL();
        var login = Request(new RequestOperation { OpCode = OperationCode.Login, PackageSign = PackageSign });
        yield return login;
        if (!login.IsSuccess())
        {
            EndSession();
            yield break;
        }

        // FakeLoginProgress watches this state and now runs quickly to its end.
        loginState = LoginState.LoggedIn;
        IsPlaying = true;
        Ping();
    }

    private static void EndSession()
    {
        // The listener goes first, so that a further GameLoginFail message does not raise the
        // dialog again.
        MessageCenter.RemoveListener(MsgType.GameLoginFail, EndSession);
        ServerManager.StopLoginCoroutine(GetLanguageString(AccountTexts.SessionEnded));
    }

    private static void TryLogin()
    {
        Dictionary<string, string> form = new()
        {
            ["antid"] = $"{serverListRsp?.antid}",
            ["authtoken"] = serverListRsp?.authtoken ?? "",
            ["zoneid"] = $"{selectServerID}",
        };
        PlatformLogin.Ask<PlayRsp>(WebRoute.WebLogin, form, WebLoginComplete, FailWebLogin, FailWebLogin);
    }

    private static void FailWebLogin() => ServerManager.StopLoginCoroutine(GetLanguageString(AccountTexts.WebLoginFailed));

    private static void WebLoginComplete(PlayRsp answer)
    {
        // Being queued is no failure, so this check comes before the one that reports error codes.
        if (answer.code == QueueCode)
        {
            queueCoroutine?.Stop();
            queueing = true;
            queueCoroutine = instance.Run(QueueCoroutine(answer.wait, answer.time));
            return;
        }

        if (!WebCodeHandle.Recevice(answer.code))
        {
            HandleErrorCode(answer.code, Logout, eventSystemReset: true);
            return;
        }

        // A good code is not enough: the player id must not be 0, and the first game server entry
        // must exist and not be empty.
        if (answer is { uid: 0 } or { gs: [] or ["", ..] })
        {
            Log.Error($"{Device.Clock.GetLocalNow().DateTime}  code :{answer.code}  登录获得到的数据不正确  {answer.uid}"
                + $"    gs:  {answer.gs.Length == 0}");
            FailWebLogin();
            return;
        }

        URLConfig.GetURL().SetGameServerURL(answer.gs, answer.talk);
        playerid = answer.uid;
        userToken = answer.token;
        tokenTimeOut = answer.timeout;
        chatdelay = answer.chatdelay;
        noticeTimeStamp = answer.notice_ver;
        // The address and tokens are stored before this, because the message lets LoginCoroutine
        // go on and use them.
        MessageCenter.Dispatch(MsgType.WebLogin);
        queueing = false;
        // A last call with zeros tells the listener that the wait is over; clearing the handler
        // then keeps it from hearing about a later login.
        updateQueueHandler?.Invoke(0, 0);
        updateQueueHandler = null;
    }

    private static IEnumerator<Wait> QueueCoroutine(int wait, int time)
    {
        Log.Info("开始排队");
        // The place in the queue is estimated from the time left: with wait 200 and time 60, 45
        // seconds left give 150. A time of 0 skips the loop, and with it the division, and asks
        // again at once.
        for (var end = Clock.RealTime + time; Clock.RealTime < end;)
        {
            var left = end - Clock.RealTime;
            updateQueueHandler?.Invoke((int)MathF.Round(left / time * wait), left);
            yield return Wait.Frame;
        }

        // The answer may be another queue code, in which case WebLoginComplete starts a new wait.
        TryLogin();
        Log.Info("排队结束继续登录");
    }

    private static IEnumerator<Wait> FakeLoginProgress()
    {
        var time = 0f;
        for (fakeLoginProgress = 0; fakeLoginProgress < 1;)
        {
            time += Clock.RealDelta;
            // The speeds are divided by 4 below. While the login runs, the first half takes 0.4
            // seconds at 1.25 a second; after that the figure creeps, ever slower from the first
            // second on, and stops at about 0.95. Only LoggedIn takes it to 1, at 2.5 a second, so
            // a full bar means a finished login.
            var speed = loginState == LoginState.LoggedIn ? 10
                : fakeLoginProgress < 0.5f && loginState == LoginState.Running ? 5
                : fakeLoginProgress < 0.95f ? 0.5f / MathF.Max(time, 1)
                : 0;
            fakeLoginProgress = Maths.MoveTowards(fakeLoginProgress, 1, speed * Clock.RealDelta / 4);
            yield return Wait.Frame;
        }
    }
}
