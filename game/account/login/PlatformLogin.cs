/*
 * Asks the platform and the publisher for what a login needs, one step at a time, and keeps the
 * answers in ServerManager's static state. Web requests go through Ask; a good answer leads on by
 * a call to LoginUI, by Updates.Check or by a message that LoginUI listens to. SDK_Login instead
 * waits for the publisher's SDK and comes back through LoginCallBack. The order matters: the
 * gateway supplies the web address, and the account step sets the channel and tokens that the
 * server list request sends.
 */
using static Tideward.Net.ServerManager;

namespace Tideward.Account;

/// <summary>
/// The first half of a login, which the title screen drives: gateway, version, content, the publisher's account, the server list.
/// </summary>
public static class PlatformLogin
{
    private const string LastUserKey = "pexu_username";
    private const float SdkDelay = 0.2f;

    /// <summary>
    /// The latest wait for the publisher, kept so that a repeated attempt can stop it.
    /// </summary>
    private static Routine? sdkCoroutine;

    extension(ServerManager)
    {
        public static void GetGamePlat(Action error)
        {
            Log.Info("GetGamePlat");
            // Combined actions run in the order they are added, so the caller's error frees the
            // start button before the timeout text is told.
            Ask<PlatRsp>(WebRoute.Gateway, null, Accept, error, error + (() => UGUITools.Tell(AccountTexts.GatewayTimeout)));

            static void Accept(PlatRsp answer)
            {
                if (IsRefused(answer))
                    return;
                // Must come before GetPlatComplete, which goes straight on to the version request.
                URLConfig.GetURL().SetWebServerURL(answer.web);
                LoginUI.Current?.GetPlatComplete();
            }
        }

        public static void GetGameVersion(Action error) => Ask<VersionRsp>(
            WebRoute.Version,
            null,
            GetGameVersionComplete,
            error + (() => UGUITools.Tell(AccountTexts.VersionUnreadable)),
            error + (() => UGUITools.Tell(AccountTexts.VersionTimeout)));

        public static void SDK_Login(Action errorAction)
        {
            // Without this, a repeated attempt could leave two waits running, and each would call
            // login.
            sdkCoroutine?.Stop();
            sdkCoroutine = instance.Run(AskPublisher());

            IEnumerator<Wait> AskPublisher()
            {
                yield return Wait.Seconds(SdkDelay);
                yield return Wait.Until(() => KelpraManage.isInit);
                var listener = KelpraManage.instance.KPCallbackListerner;
                // Both callbacks are in place before login is called, so that its answer finds
                // them. The channel set here is later sent with the server list request.
                listener.loginCallBack = ServerManager.LoginCallBack;
                listener.loginErrorCallBack = errorAction;
                PublisherChannel.Current = PublisherChannel.Overseas;
                ZEVavaDor.login();
            }
        }

        public static void LoginCallBack(string name, RetailType retail_type, string access_key, string uid)
        {
            username = name;
            Preferences.Set(LastUserKey, name);
            retailType = (int)retail_type;
            // With RetailType.none the token and uid from before stay as they are.
            if (retail_type != RetailType.none)
                (access_token, access_uid) = (access_key, uid);
            // Comes last, because the title screen answers it by requesting the server list with
            // the token and uid set above.
            MessageCenter.Dispatch(MsgType.SDKLoginComplete);
        }

        public static void GetGameServerListData(Action errorAction)
        {
            Dictionary<string, string> form = new()
            {
                ["retail_type"] = PublisherChannel.Current,
                ["access_key"] = access_token,
                ["openid"] = access_uid,
            };
            Ask<ServerListRsp>(WebRoute.ServerList, form, Accept, errorAction, errorAction);

            static void Accept(ServerListRsp answer)
            {
                if (IsRefused(answer))
                    return;
                // Stored before the message goes out, since its listener looks up the last server
                // in this answer.
                serverListRsp = answer;
                MessageCenter.Dispatch(MsgType.GetServerListComplete);
            }
        }

        /// <summary>Shows the home page, whose loading starts the second half of the login.</summary>
        public static void LoadMainPage()
        {
            Game.Play("UI", "UI_Start");
            MainPage.ShowForLogin();
        }

        /// <summary>For a player who asks for the board. It is read anew each time, since the notices of seasons come and go.</summary>
        public static void OpenNoticeBoard() =>
            GetNotice(isLogin: false, () => UGUITools.Tell(AccountTexts.NoticesFailed));

        /// <param name="isLogin">Asked by the home page, where the board opens by itself.</param>
        public static void GetNotice(bool isLogin, Action? error)
        {
            Ask<NoticeRsp>(WebRoute.Notice, new() { ["token"] = userToken }, Show, error, error);

            void Show(NoticeRsp answer)
            {
                var isGood = WebCodeHandle.Recevice(answer.code);
                if (isGood)
                    UICommonData.SaveNoticeData(answer);
                // After a bad code, a player who asked still sees the notices of an earlier
                // answer, if there are any; at login nothing opens. The error action is not run
                // for a bad code, only for a request that is unreadable or times out.
                if (UICommonData.notice_list is null || (isLogin && !isGood))
                    return;

                // She has asked to go in, and not for the board.
                using var goingOn = (isLogin ? default : Deed.Current).GoOn();
                OLUIPage.ShowPage<NoticePage>(isLogin && firstGetNotice ? NoticePage.Automatic : null);
                if (!isLogin)
                    return;
                firstGetNotice = false;
                // Keeps the later of the two stamps, so that it never moves back.
                UICommonData.noticeTimeStamp = Math.Max(UICommonData.noticeTimeStamp, noticeTimeStamp);
            }
        }

        public static void AlertNotice(List<WebNoticeObject> notices, Action closeAction)
        {
            UICommonData.SaveNoticeData(notices);
            OLUIPage.ShowPage<NoticePage>(closeAction);
        }
    }

    /// <summary>
    /// A platform request, behind the waiting overlay if the player has asked for it. That is gone again whatever comes of it.
    /// </summary>
    internal static void Ask<T>(
        WebRoute route, Dictionary<string, string>? form, Action<T> answered, Action? unreadable, Action? timedOut)
        where T : HTTPRsp
    {
        Action close = GUIScreenManagerShow.CloseLoadingUI;
        // When there is no title screen, Current is null and the overlay is shown as well.
        if (LoginUI.Current is not { IsUnasked: true })
            GUIScreenManagerShow.LoadingWaitUI();
        // Adding null to close leaves close alone, so a caller may pass null for either failure.
        // The gateway is the one route that is not posted.
        Loader.Load<T>(route, post: route != WebRoute.Gateway, form, Receive, close + unreadable, close + timedOut);

        void Receive(T answer)
        {
            // Comes before answered, which may start the next request at once, as the gateway's
            // does: closing afterwards would take away the overlay of that next step.
            close();
            // A description other than OK is only logged; whether the answer counts is decided
            // from its code in answered.
            if (answer.Desc != "OK")
                Log.Error(answer.Desc);
            answered(answer);
        }
    }

    /// <summary>
    /// Does more than test: a refusal is also handed to HandleErrorCode, with the reset of the
    /// start button. Call it once for an answer, and just return when it is true.
    /// </summary>
    private static bool IsRefused(HTTPRsp answer)
    {
        if (WebCodeHandle.Recevice(answer.code))
            return false;
        HandleErrorCode(answer.code, ResetLoginButtons, eventSystemReset: false);
        return true;
    }

    /// <summary>
    /// Looks up the title screen when it runs and not when it is passed on, as the page may be gone
    /// by then.
    /// </summary>
    private static void ResetLoginButtons() => LoginUI.Current?.ResetButton();

    private static void GetGameVersionComplete(VersionRsp answer)
    {
        const int maintenance = 11;
        // Tested before IsRefused, so that the notices are shown in place of an error, and closing
        // them frees the start button. A code 11 without notices falls through to the usual test.
        if (answer is { code: maintenance, notice: { } notices })
        {
            ServerManager.AlertNotice(notices, ResetLoginButtons);
            return;
        }

        if (IsRefused(answer))
            return;
        versionRsp = answer;
        Updates.Check(answer);
    }
}
