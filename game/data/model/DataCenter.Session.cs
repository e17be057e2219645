namespace Tideward.Data;

// The keep-alive, and the alerts for what went wrong on the wire.
public sealed partial class DataCenter
{
    /// <summary>The server doesn't answer.</summary>
    internal const int NoConnectionText = 10011366;

    private const int DefaultPingSeconds = 3;
    private const int FirstRuleError = 256;
    private const int UnknownErrorText = 10010685;
    private const int UnknownErrorTitle = 10010686;
    private const int UnreadableAnswerText = 10011367;
    private const int TryAgainButton = 10019602;
    private const int LeaveButton = 10019603;

    private static Routine? pangCoroutine;

    public static Queue<int> errorQueue { get; } = [];

    public static void AddError(int errorCode) => errorQueue.Enqueue(errorCode);

    /// <summary>For a caller that tells the player of the refusal itself. An error that ends the session remains.</summary>
    public static void DropRuleError()
    {
        if (errorQueue.TryPeek(out var code) && code >= FirstRuleError)
            errorQueue.Dequeue();
    }

    /// <summary>Tells the player of a request that got no usable answer. Every way out of these alerts is a new login.</summary>
    public static void Receive(Exception exception, int clientErrorCode)
    {
        Log.Warn($"Request failed ({clientErrorCode}): {exception.Message}");
        var code = clientErrorCode.ToString();
        switch (clientErrorCode)
        {
            case ClientError.RequestFailed:
                Game.ShowResetGameAlert(Text(NoConnectionText), code);
                break;
            case ClientError.UnreadableAnswer:
                Game.ShowResetGameAlert(Text(UnreadableAnswerText), code);
                break;
            case ClientError.General:
                ConnectionAlert.Queue(Text(ClientError.GeneralText), Text(ClientError.GeneralTitle), Game.ResetGame);
                break;
            default:
                ConnectionAlert.Queue(Text(NoConnectionText), code, Game.ResetGame);
                break;
        }
    }

    /// <summary>Tells the player that the server does not answer, or what keeps it from saving. Nothing is lost yet.</summary>
    internal static void ReportSilence(string? obstacle, Action tryAgain)
    {
        Log.Warn($"Request failed ({ClientError.NoRouteLeft}): {obstacle ?? "no answer"}");
        GUIScreenManagerShow.CloseLoadingUI();
        OLUIRoot.ForceActiveEventSystem(true);
        UGUITools.ShowGeneralAlter(
            obstacle ?? Text(NoConnectionText), ClientError.NoRouteLeft.ToString(), Text(TryAgainButton), Text(LeaveButton),
            okEvent: _ => tryAgain(), cancelEvent: _ => Game.ResetGame(), queue: false, isHarmless: true, wayOut: tryAgain);
    }

    /// <summary>Each answer to a ping sets the clock and schedules exactly one more ping.</summary>
    internal static void ReceivePang(ProtoPang pang)
    {
        Data.SetServerTime(pang);
        Schedule(pang.DelaySeconds > 0 ? (int)pang.DelaySeconds : DefaultPingSeconds);
    }

    /// <summary>A ping that got no answer says nothing; the next may.</summary>
    internal static void MissPang() => Schedule(DefaultPingSeconds);

    private static void Schedule(int seconds)
    {
        pangCoroutine?.Stop();
        ServerManager.pinging = false;
        pangCoroutine = Game.instance.CallDelayEvent(seconds, () => KeepAlive(seconds));
    }

    private static void KeepAlive(int secondsPassed)
    {
        pangCoroutine = null;
        if (!ServerManager.IsPlaying)
            return;

        ServerManager.Ping();
        if (ServerManager.tokenTimeOut < 0)
            return;

        ServerManager.tokenTimeOut -= secondsPassed;
        if (ServerManager.tokenTimeOut < 0)
            ServerManager.WebTokenRefresh(RetryTokenRefresh);
    }

    private static void RetryTokenRefresh()
    {
        Log.Error("token更新失败");
        ServerManager.tokenTimeOut = 0;
    }

    private static void ShowNextError()
    {
        if (errorQueue.Count == 0 || !DatasManager.isInit || OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)))
            return;

        // What is refused on a page that belongs to a season that is over needs no other reason.
        var code = errorQueue.Dequeue();
        if (code >= FirstRuleError && OLUIPage.LeaveEnded())
            return;

        // The press that asked has long had its own sound.
        if (code >= FirstRuleError)
            InterfaceSound.Play(InterfaceSound.Locked);

        var row = DatasManager.TryGet1<ErrorCodeData>(code);
        GUIScreenManagerShow.CloseLoadingUI();
        OLUIRoot.Reset();
        ConnectionAlert.Queue(
            row?.Disc ?? Text(UnknownErrorText) + code,
            row?.Title ?? Text(UnknownErrorTitle),
            code < FirstRuleError ? Game.ResetGame : null);
    }

    private static string Text(int id) => DataTools.GetLanguageString(id);
}
