/*
 * Speaks the server's protocol over HTTP for one profile and mirrors the records that come back.
 * LogIn must come first: it fetches the token, starts the message numbers again and empties the
 * mirror. Do then stamps a request with number, token and session, and Resend sends it and merges
 * the answer's records, which All and Find read. Game requests and web questions alike go through
 * Send, which repeats them while the line is broken.
 */
namespace Tideward.Tests;

/// <summary>
/// One player as the server sees her: the protocol without the game. Like the game, it repeats requests that get no answer, and
/// keeps the newest version of every record that it receives.
/// </summary>
public sealed class WireClient(HttpClient http, Func<string> gateway, string profile)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The key is the exact type and the boxed Id. Find therefore needs an id of the same type as
    /// the property: an int 5 doesn't find a long 5.
    /// </summary>
    private readonly Dictionary<(Type, object?), ProtoBase> records = [];
    private string? session;
    private int message;

    public string Token { get; private set; } = "";

    /// <summary>How many requests went unanswered and were sent again.</summary>
    public int Repeats { get; private set; }

    public ProtoPlayer Profile => All<ProtoPlayer>().Single();

    public IEnumerable<T> All<T>() => records.Values.OfType<T>();

    public T? Find<T>(object id) where T : ProtoBase => (T?)records.GetValueOrDefault((typeof(T), id));

    public ResponseOperation LogIn()
    {
        var zones = Ask<ServerListRsp>("login", ("openid", profile));
        Token = Ask<PlayRsp>("play", ("antid", $"{zones.antid}"), ("authtoken", zones.authtoken)).token;
        message = 0;
        session = null;
        records.Clear();
        // The session is still null here, so the login goes out as message 1 without one; its
        // answer brings the session for what follows.
        var answer = Do(new() { OpCode = OperationCode.Login, RetailID = "1234567" });
        session = answer.SessionId;
        return answer;
    }

    public ResponseOperation Do(RequestOperation request)
    {
        request.MsgId = ++message;
        request.UserToken = Token;
        request.SessionId = session;
        return Resend(request);
    }

    /// <summary>Sends the request with the number, token and session that it has.</summary>
    public ResponseOperation Resend(RequestOperation request)
    {
        // The request is encoded once, before Send, so a repeat over a broken line carries the
        // same message number.
        var pack = ProtoBufUtils.Deserialize<ResponsePack>(Put("game?r=0", ProtoUtils.Encode(request)));
        var data = pack.IsGZip ? ProtoBufUtils.DeCompress(new MemoryStream(pack.Data)) : pack.Data;
        var answer = ProtoBufUtils.Deserialize<ResponseOperation>(data);
        foreach (var record in answer.ReturnCache.Values.SelectMany(block => block))
        {
            // A kind without an Id property gets a null id, so that one record of it is kept and a
            // later one replaces it.
            var key = (record.GetType(), record.GetType().GetProperty("Id")?.GetValue(record));
            if (record is ProtoMail { IsDeleted: true }
                || record.GetType().GetProperty("State")?.GetValue(record) is ObjState.Deleted)
                records.Remove(key);
            else
                records[key] = record;
        }

        return answer;
    }

    public T Ask<T>(string question, params (string Key, string Value)[] fields)
    {
        var form = fields.ToDictionary();
        var body = Send(HttpMethod.Post, $"web/?q={question}", () => new FormUrlEncodedContent(form));
        return JSONUtils.Decode<T>(System.Text.Encoding.UTF8.GetString(body))!;
    }

    public byte[] Put(string path, byte[] body) => Send(HttpMethod.Put, path, () => new ByteArrayContent(body));

    private byte[] Send(HttpMethod method, string path, Func<HttpContent> content)
    {
        for (var deadline = DateTime.UtcNow + Patience; ; Repeats++)
        {
            try
            {
                // Message and content are made anew for each attempt, as HttpClient refuses to
                // send a message twice. The gateway is asked again too, so its address may change
                // between attempts.
                using var answer = http.Send(new(method, new Uri(new(gateway()), path)) { Content = content() });
                return answer.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync().Result;
            }
            catch (Exception failure) when (IsBrokenLine(failure) && DateTime.UtcNow < deadline)
            {
                Thread.Sleep(20);
            }
        }
    }

    /// <summary>
    /// A null StatusCode means that no HTTP status came back. An error status, which
    /// EnsureSuccessStatusCode throws with its code, is not repeated but goes to the caller.
    /// </summary>
    private static bool IsBrokenLine(Exception failure) =>
        failure is HttpRequestException { StatusCode: null } or IOException or System.Net.Sockets.SocketException;
}
