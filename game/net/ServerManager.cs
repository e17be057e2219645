namespace Tideward.Net;

/// <summary>
/// The connection of the game to its server, and the player's identity there. Classes such as <see cref="StageRequests"/> add one
/// method for each operation.
/// </summary>
public sealed partial class ServerManager : Component
{
    static ServerManager() => World.Resetting += () =>
    {
        ClearSession();
        ForgetLogin();
        versionRsp = null;
    };

    public static ServerManager instance { get; private set; } = null!;

    public static HttpManager requestManager { get; private set; } = null!;

    /// <summary>The player is in the game. The keep-alive runs only then.</summary>
    public static bool IsPlaying { get; set; }

    public static bool pinging { get; set; }

    public static int retailType { get; set; }

    public static string retailID { get; set; } = "";

    public static string retailUidID { get; set; } = "";

    public static string channelid { get; set; } = "0";

    /// <summary>The account at the publisher; empty until its login has succeeded.</summary>
    public static string access_uid { get; set; } = "";

    /// <summary>The user id that the web login gave.</summary>
    public static long playerid { get; set; }

    public static string userToken { get; set; } = "";

    /// <summary>Seconds for which the token stays valid; negative while a new one is being fetched.</summary>
    public static int tokenTimeOut { get; set; }

    public static string? sessionId { get; set; }

    /// <summary>The user id that the game server confirmed.</summary>
    public static long userId { get; private set; }

    /// <summary>The last version answer; null before the first login.</summary>
    public static VersionRsp? versionRsp { get; set; }

    /// <summary>Where the install package of the latest program is.</summary>
    public static string downloadURL => versionRsp?.ResourceDownAddr ?? "";

    /// <summary>
    /// Does something for the player. Its answer may bring awards, so those of an earlier one are forgotten here, and a page never has
    /// to. What she doesn't wait for brings none.
    /// </summary>
    public static HttpManager.Operation Request(RequestOperation request, bool wait = true)
    {
        if (wait)
            DataCenter.Data.protoView = [];
        return Send(request, wait);
    }

    /// <summary>Only asks for records. A page may do so before it has shown the awards of the last request.</summary>
    public static HttpManager.Operation Fetch(RequestOperation request, bool wait = true) => Send(request, wait);

    public static HttpManager.Operation GetDataByOperationCode(OperationCode operationCode, bool waitLoading) =>
        Fetch(new() { OpCode = operationCode }, waitLoading);

    public static void Ping()
    {
        if (pinging)
            return;

        pinging = true;
        GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
    }

    /// <summary>Tells the pages that an operation has been answered and its records are in the model.</summary>
    public static void Receive(Rsp rsp)
    {
        if (AnswerMessages.Of(rsp.op) is { } message)
            MessageCenter.Dispatch(message);
        DataCenter.Data.getedDataOperations[rsp.op] = 1;
    }

    /// <summary>The next request that needs it fetches it again.</summary>
    public static void ReceiveRefusal(OperationCode operation) => DataCenter.Data.getedDataOperations.Remove(operation);

    public static void WebTokenRefresh(Action errorAction)
    {
        // It would drop a request that the player is waiting for. The keep-alive retries.
        if (Loader.IsBusy)
        {
            tokenTimeOut = 0;
            return;
        }

        Dictionary<string, string> form = new() { ["uid"] = playerid.ToString(), ["token"] = userToken };
        Loader.Load<TokenRsp>(WebRoute.Heartbeat, post: true, form, Renew, errorAction, errorAction, silent: true);

        static void Renew(TokenRsp answer)
        {
            if (WebCodeHandle.Recevice(answer.code))
            {
                userToken = answer.token;
                tokenTimeOut = answer.timeout;
            }
            else
            {
                HandleErrorCode(answer.code, Game.ResetGame, eventSystemReset: false);
            }
        }
    }

    /// <summary>Shows why the platform refused, and answers with that message.</summary>
    public static string HandleErrorCode(int errorCode, Action? action, bool eventSystemReset)
    {
        var message = WebCodeHandle.ReceviceDec(errorCode);
        GUIScreenManagerShow.CloseLoadingUI();
        if (eventSystemReset)
            OLUIRoot.Reset();
        InterfaceSound.Play(InterfaceSound.Error);
        UGUITools.Tell(message, action);
        return message;
    }

    /// <summary>Forgets who was playing.</summary>
    public static void ClearSession()
    {
        IsPlaying = false;
        pinging = false;
        access_uid = "";
        channelid = "0";
        userToken = "";
        sessionId = null;
        URLConfig.Clear();
    }

    protected override void OnCreate()
    {
        instance = this;
        requestManager = Node.Add<HttpManager>();
        requestManager.OnLogin += (session, user) => (sessionId, userId) = (session, user);
    }

    private static HttpManager.Operation Send(RequestOperation request, bool wait)
    {
        DataCenter.Data.getedDataOperations[request.OpCode] = 0;
        request.RetailID = retailID;
        request.RetailUid = retailUidID;
        request.RetailType = retailType;
        request.SessionId = sessionId;
        request.UserId = playerid;
        request.UserToken = userToken;
        request.Channel = channelid;
        request.Bid = access_uid;
        request.Udid = Device.UniqueId;
        (request.AppId, request.ServerId) = PublisherChannel.IdsOf(PublisherChannel.Current);

        if (wait)
            GUIScreenManagerShow.LoadingWaitUI();
        var operation = new HttpManager.Operation(request, wait);
        requestManager.SendRequest(operation);
        return operation;
    }
}
