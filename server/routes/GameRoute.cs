using System.Net;

namespace Tideward.Server;

/// <summary>
/// Game operations. The player is found by token and session, never by the ids in the request. The client repeats a request that
/// is not answered in time, so the last answer is stored with its effects and given again.
/// </summary>
internal sealed class GameRoute(Database database, Accounts accounts, ServerOptions options, Rehearsal? rehearsal)
{
    /// <summary>
    /// After how long the machine's clock may be wrong, and after how long if believing it would end a season in which she has a part.
    /// </summary>
    private static readonly TimeSpan LongAbsence = TimeSpan.FromDays(20), AbsenceOverAnEnd = TimeSpan.FromDays(2);

    private readonly Random dice = options.Seed is { } seed ? new(seed) : new();

    public Reply Answer(byte[] body)
    {
        if (Decode<RequestOperation>(body) is not { } request)
            return new(HttpStatusCode.BadRequest);

        var account = accounts.Find(request.UserToken);
        return Reply.Bytes(request.OpCode == OperationCode.Login ? Login(account, request) : Operate(account, request));
    }

    public Player Open(Account account) => Open(account.Id);

    private Player Open(long id)
    {
        LoadTables();
        return new(database, id, Moment.Of(options.Clock), dice);
    }

    /// <summary>
    /// What the title says before a login: by how many days the player's calendar is ahead of the machine's clock, and, if she is
    /// to say whether that is right, when she was last here and what the time is now.
    /// </summary>
    public (int DaysAhead, long LastVisit, long Today) CalendarOf(long id)
    {
        var player = Open(id);
        var last = player.Ledger.LastRequest;
        var (lastVisit, today) = IsDoubtful(player) ? (last, player.Now.Milliseconds) : default;
        return (player.Ledger.DaysAhead, lastVisit, today);
    }

    /// <summary>Empty until the player has chosen one.</summary>
    public string NameOf(Account account) => Open(account) is { IsNew: false } player ? player.Profile.Name ?? "" : "";

    /// <summary>In the game's own process they are usually there already.</summary>
    public void LoadTables()
    {
        if (!DatasManager.isInit)
            DatasManager.LoadNow(new ContentFolder(options.ContentFolder));
    }

    public void WarmUp()
    {
        LoadTables();
        Pack(new() { ReturnCache = { [DataTypes.ProtoPlayer] = [new ProtoPlayer()] } });
    }

    /// <summary>Null for bytes that are not such a message. Nothing that a client sends is ever unpacked.</summary>
    public static T? Decode<T>(byte[] body) where T : class
    {
        try
        {
            return (T)ProtoBufUtils.Deserialize(body, typeof(T), isGzip: false);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Whether so much time seems to have passed that the player is asked before it counts. A script never is.</summary>
    private bool IsDoubtful(Player player)
    {
        var last = player.Ledger.LastRequest;
        var absence = TimeSpan.FromMilliseconds(player.Now.Milliseconds - last);
        return last > 0 && rehearsal is null
            && (absence >= LongAbsence || (absence >= AbsenceOverAnEnd && Recurring.All.Any(each => each.TakesAway(player))));
    }

    private static byte[] Refuse(RequestOperation request, ErrorCode code) =>
        Pack(new() { Operation = request.OpCode, ResponseType = DataType.Response, ErrorCode = code });

    private static byte[] Pack(ResponseOperation response)
    {
        var data = ProtoUtils.Encode(response);
        var isLong = data.Length > ProtoBufUtils.CompressOutLength;
        return ProtoUtils.Encode(new ResponsePack(isLong ? ProtoBufUtils.Compress(data) : data) { IsGZip = isLong });
    }

    /// <summary>
    /// The client draws a new retail id for each login, so a repeated one finds the session it has begun already.
    /// </summary>
    private byte[] Login(Account? account, RequestOperation request)
    {
        if (account is null)
            return Refuse(request, ErrorCode.LoginFail);

        var session = Secrets.Derive(request.UserToken!, $"session {request.RetailID}");
        var isRepeat = account.IsInSession(session);
        if (!isRepeat)
            accounts.BeginSession(account, session, request.MsgId);

        return Perform(account, request, session, player =>
        {
            if (!isRepeat)
                player.Arrive();
            if (player.IsNew)
                NewPlayer.Equip(player, options.SkipTutorial);
            Arrival.Welcome(player, isRepeat);
        });
    }

    private byte[] Operate(Account? account, RequestOperation request)
    {
        if (account is null || !account.IsInSession(request.SessionId))
            return Refuse(request, ErrorCode.SessionExpires);
        if (request.MsgId == account.LastMessage && account.LastAnswer is { } repeated)
            return repeated;
        if (request.MsgId <= account.LastMessage)
            return Refuse(request, ErrorCode.ParamError);

        var answer = Perform(account, request, null, player =>
        {
            Refusal.If(player.IsNew, ErrorCode.SessionExpires);

            // The computer has slept for days, or somebody has set its clock. This leads to the title, which asks.
            Refusal.If(IsDoubtful(player), ErrorCode.DoubtfulDate);
            PassingTime.CatchUp(player);
            if (request.OpCode == OperationCode.Gm && rehearsal is not null)
                rehearsal.Obey(player, request);
            else
                Operations.Perform(player, request);
            if (player.HasActed)
                Milestones.Look(player);
        });
        accounts.Remember(account, request.MsgId, answer);
        return answer;
    }

    private byte[] Perform(Account account, RequestOperation request, string? session, Action<Player> work)
    {
        var player = Open(account);
        try
        {
            work(player);
        }
        catch (Refusal refusal)
        {
            return Refuse(request, refusal.Code);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, request.OpCode);
            return Refuse(request, ErrorCode.ServerError);
        }

        return Pack(new(request.OpCode, account.Id, DataType.Response) { SessionId = session, ReturnCache = player.Save() });
    }
}
