using System.Net;
using System.Text;

namespace Tideward.Server;

/// <summary>
/// The world channel: the last lines, for as long as the server runs. The author of a line is taken from the token.
/// </summary>
internal sealed class ChatRoute(Accounts accounts, GameRoute game)
{
    private const int LinesKept = 30;
    private const int LongestId = 64;
    private const int NotSent = 1;

    private readonly Queue<(long Time, ProtoChatMessage Line)> lines = [];
    private readonly Dictionary<long, long> lastTimes = [];

    public Reply Send(byte[] body)
    {
        if (Sender(body, out var rest) is not { } account)
            return new(HttpStatusCode.Forbidden);

        var line = GameRoute.Decode<ProtoChatMessage>(rest);
        game.LoadTables();
        if (line is not { ChatMessageId.Length: <= LongestId } || line.Content != ChatFilter.Clean(line.Content))
            return Reply.Json(new() { code = NotSent });

        var sender = game.Open(account);
        lines.Enqueue((NextTime(sender), Vouch(line, sender)));
        if (lines.Count > LinesKept)
            lines.Dequeue();
        return Reply.Json(new());
    }

    public Reply Get(byte[] body)
    {
        if (Sender(body, out var rest) is not { } account)
            return new(HttpStatusCode.Forbidden);

        // The first poll sends four zero bytes in place of a time.
        var since = rest.Length == sizeof(long) ? new NetStream(rest, isTargetStreamLittleEndian: false).ReadInt64() : 0;
        var answer = new NetStream(null, isTargetStreamLittleEndian: false);
        game.LoadTables();
        var reader = game.Open(account);
        var time = NextTime(reader);
        answer.WriteLong(Notices.VersionFor(reader));
        answer.WriteLong(time);
        var written = lines.Where(line => line.Time > since && line.Time <= time).Select(line => line.Line);
        foreach (var line in Gossip.Since(reader, since).Concat(written))
        {
            var frame = ProtoUtils.Encode(new ChatResponse { chats = [line], chatServerTime = time });
            answer.WriteShort((short)frame.Length);
            answer.WriteBytes(frame);
        }

        return Reply.Bytes(answer.GetBuffer());
    }

    /// <summary>By the player's own calendar. Two lines of the same millisecond must still be told apart by a poll.</summary>
    private long NextTime(Player player) =>
        lastTimes[player.Id] = Math.Max(lastTimes.GetValueOrDefault(player.Id) + 1, player.Now.Milliseconds);

    /// <summary>
    /// The id and the time stay as they were sent, so that the sender recognises her own line when it comes back.
    /// </summary>
    private static ProtoChatMessage Vouch(ProtoChatMessage line, Player sender) => new()
    {
        ChatMessageId = line.ChatMessageId,
        SendTime = line.SendTime,
        Content = line.Content,
        ItemId = line.ItemId,
        ChatType = ChatChannels.World,
        FromId = sender.Id,
        FromName = sender.Profile.Name,
        IconID = sender.Profile.BgGirlId,
        Girl = sender.All<ProtoGirl>().Find(line.Girl?.Id),
        Widget = sender.All<ProtoWidget>().Find(line.Widget?.Id),
    };

    private Account? Sender(byte[] body, out byte[] rest)
    {
        var isWhole = body.Length > 0 && body.Length > body[0];
        rest = isWhole ? body[(1 + body[0])..] : [];
        return isWhole ? accounts.Find(Encoding.UTF8.GetString(body, 1, body[0])) : null;
    }
}
