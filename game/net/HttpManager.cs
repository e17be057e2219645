namespace Tideward.Net;

/// <summary>Hears of a successful login.</summary>
public delegate void OnLoginFunc(string sessionId, long userId);

/// <summary>
/// The queue of game operations. One is in flight at a time, and it is sent again, unchanged, until it is answered: the server
/// knows a repeat by its number. When no route is left, the player decides whether to try again.
/// </summary>
public sealed class HttpManager : Component
{
    public const float REQUEST_TIME_LIMIT = 5;
    public const int DEFAULT_MESSAGE_ID = 1;

    private readonly Queue<Operation> requestList = [];
    private int messageIndex = DEFAULT_MESSAGE_ID;
    private Routine? sending;

    public event OnLoginFunc? OnLogin;

    public string ServerURL { private get; set; } = "";

    /// <summary>Whether an answer is still out.</summary>
    public bool IsBusy => requestList.Count > 0;

    /// <summary>Whether the player waits for one.</summary>
    public bool IsAwaited => requestList.Any(operation => operation.wait);

    /// <summary>The answer is never handled before the next frame, so callbacks attached after this call are in time.</summary>
    public void SendRequest(Operation operation)
    {
        if (operation.request.OpCode == OperationCode.Login)
            messageIndex = DEFAULT_MESSAGE_ID;
        operation.request.MsgId = messageIndex++;
        requestList.Enqueue(operation);
        Continue();
    }

    /// <summary>Drops every queued operation; none of their callbacks runs.</summary>
    public void ClearRequests()
    {
        requestList.Clear();
        sending?.Stop();
    }

    private IEnumerator<Wait> SendRequests()
    {
        while (requestList.TryPeek(out var operation))
        {
            var body = ProtoUtils.Encode(operation.request);
            using var call = new PersistentCall(() => HttpCall.Put($"{ServerURL}&op={operation.request.OpCode}", body));
            do
                yield return Wait.Frame;
            while (call.IsPending(REQUEST_TIME_LIMIT, SwitchRoute));

            if (call.Answer is not { } bytes)
            {
                // The player is never made to wait for a keep-alive.
                if (operation.request.OpCode == OperationCode.Ping)
                {
                    requestList.Dequeue();
                    DataCenter.MissPang();
                    continue;
                }

                DataCenter.ReportSilence(call.Obstacle, TryAgain);
                yield break;
            }

            if (Decode(bytes) is not { } response)
                yield break;

            requestList.Dequeue();
            Handle(operation, response);
            yield return Wait.Frame;
        }
    }

    private bool SwitchRoute()
    {
        var routes = URLConfig.GetURL();
        if (!routes.SwitchGameRoute())
            return false;

        ServerURL = routes.GetGameServerURL();
        return true;
    }

    private void TryAgain()
    {
        if (IsAwaited)
            GUIScreenManagerShow.LoadingWaitUI();
        URLConfig.GetURL().SetDefaultGameRoute();
        Continue();
    }

    private void Continue()
    {
        if (sending is not { IsDone: false })
            sending = Run(SendRequests());
    }

    private ResponseOperation? Decode(byte[] body)
    {
        try
        {
            var pack = ProtoBufUtils.Deserialize<ResponsePack>(body);

            // No bytes at all would decode to a successful ping.
            if (pack.Data.Length == 0)
                throw new InvalidDataException("解析数据出错!");

            var data = pack.IsGZip ? ProtoBufUtils.DeCompress(pack.Data, 0, pack.Data.Length) : pack.Data;
            return ProtoBufUtils.Deserialize<ResponseOperation>(data);
        }
        catch (InvalidDataException failure)
        {
            requestList.Clear();
            DataCenter.Receive(failure, ClientError.UnreadableAnswer);
            return null;
        }
    }

    private void Handle(Operation operation, ResponseOperation response)
    {
        using var goingOn = operation.Deed.GoOn();

        // A page that fails over an answer must not take the connection with it.
        Log.Guard(() => Announce(operation, response));
        if (operation.wait)
            GUIScreenManagerShow.CloseLoadingUI();

        operation.response = response;
        Log.Guard(() => operation.completeAction?.Invoke(operation));
        Log.Guard(() => (operation.IsSuccess() ? operation.successAction : operation.failAction)?.Invoke(operation));
        operation.finish = true;
    }

    private void Announce(Operation operation, ResponseOperation response)
    {
        if (response.ErrorCode == ErrorCode.OK)
        {
            if (response.Operation == OperationCode.Login)
                OnLogin?.Invoke(response.SessionId ?? "", response.UserId);
            DataCenter.Receive(response);
            ServerManager.Receive(new Rsp(response.Operation, response.ErrorCode));
            return;
        }

        ServerManager.ReceiveRefusal(operation.request.OpCode);
        if (response.ErrorCode is ErrorCode.SessionExpires or ErrorCode.LoginFail)
            MessageCenter.Dispatch(MsgType.GameLoginFail);

        // An order that is not there yet is the usual answer while a payment is polled.
        if (response.ErrorCode != ErrorCode.OrderNotFound)
            DataCenter.AddError((int)response.ErrorCode);
    }

    /// <summary>A queued request. Attach callbacks to it, or yield it from a routine to wait for the answer.</summary>
    public sealed class Operation(RequestOperation request, bool wait = true)
    {
        public Action<Operation>? completeAction;
        public Action<Operation>? successAction;
        public Action<Operation>? failAction;

        public RequestOperation request { get; } = request;

        /// <summary>What the player has asked for by it.</summary>
        public Deed Deed { get; } = Deed.Current;

        /// <summary>The waiting overlay shows until the answer is in.</summary>
        public bool wait { get; } = wait;

        public ResponseOperation? response { get; internal set; }

        public bool finish { get; internal set; }

        public static implicit operator Wait(Operation operation) => Wait.Until(() => operation.finish);

        public bool IsSuccess() => response is { ErrorCode: ErrorCode.OK };

        public List<T?> GetData<T>(DataTypes type) where T : ProtoBase =>
            DataCenter.ProtoBaseConvertProto<T>(response?.ReturnCache.GetValueOrDefault(type) ?? []);
    }
}
