namespace Tideward.Net;

// The results of a login, for every part of the game to read. The account's pages run the login itself.
public sealed partial class ServerManager
{
    public enum RetailType
    {
        none,
        kelpra,
        kelpra2,
        ov,
    }

    /// <summary>The title screen knows the last server and offers the way in.</summary>
    public static bool startGameEnable { get; set; }

    public static string access_token { get; internal set; } = "";
    public static string username { get; internal set; } = "";
    public static ServerListRsp? serverListRsp { get; set; }
    public static int selectServerID { get; set; }
    public static bool firstGetNotice { get; internal set; } = true;
    public static LoginState loginState { get; internal set; }
    public static bool queueing { get; internal set; }
    public static int chatdelay { get; internal set; }

    /// <summary>When the newest notice was published.</summary>
    public static long noticeTimeStamp { get; internal set; }

    /// <summary>For the bar: it hurries to a half, creeps towards the end and fills when the login is done.</summary>
    public static float fakeLoginProgress { get; internal set; }

    /// <summary>Hears the place in the queue and the seconds left, and two zeros when the wait is over.</summary>
    public static Action<int, float>? updateQueueHandler { get; set; }

    public static bool IsLoginFinished => DataCenter.Data.User is not null;

    public static bool SDKLoginSuccess() => access_uid.Length > 0;

    /// <summary>
    /// Ends the session. After this frame everything starts again at the title screen, as in a fresh process, so that nothing of
    /// one player can reach the next.
    /// </summary>
    public static void Logout()
    {
        Log.Info("ServerManager.Logout()");
        IsPlaying = false;
        requestManager.ClearRequests();
        World.ResetAfterFrame(Game.OpenLoginScene);
    }

    private static void ForgetLogin()
    {
        startGameEnable = false;
        queueing = false;
        firstGetNotice = true;
        loginState = LoginState.None;
        fakeLoginProgress = 0;
        access_token = username = "";
        serverListRsp = null;
        updateQueueHandler = null;
    }
}

/// <summary>How far a login has come.</summary>
public enum LoginState
{
    None,
    Running,
    LoggedIn,
}
