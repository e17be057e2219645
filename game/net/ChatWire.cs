using System.Text;

namespace Tideward.Net;

/// <summary>The chat's two routes. They lie beside the queue of requests, so that talk never holds up the game.</summary>
public static class ChatWire
{
    private const float SecondsToAnswer = 6;

    /// <summary>Everything up to this moment of the chat's clock has been heard.</summary>
    private static long heardUntil;

    /// <summary>The next player who logs in has heard nothing yet.</summary>
    static ChatWire() => UICommonData.Cleared += () => heardUntil = 0;

    private static URLString Routes => URLConfig.GetURL();

    /// <param name="failed">The line did not reach the server. A line that it does not want fails in silence.</param>
    public static IEnumerator<Wait> Send(ProtoChatMessage line, Action<ProtoChatMessage> accepted, Action failed)
    {
        var body = Signed(ProtoUtils.Encode(line));
        using var call = new PersistentCall(() => HttpCall.Put(Routes.GetChatSendURL(), body));
        while (call.IsPending(SecondsToAnswer, () => false))
            yield return Wait.Frame;
        if (call.Answer is not { } answer)
            failed();
        else if (JSONUtils.Decode<Verdict>(Encoding.UTF8.GetString(answer)) is { code: 0 })
            accepted(line);
        else
            Log.Info($"The chat did not take a line: {Encoding.UTF8.GetString(answer)}");
    }

    /// <summary>Hands over what has been said since the last time. A poll that fails is followed by the next.</summary>
    public static IEnumerator<Wait> Poll(Action<ProtoChatMessage> heard)
    {
        var body = Signed(heardUntil == 0 ? new byte[sizeof(int)] : BigEndian(heardUntil));
        using var call = new PersistentCall(() => HttpCall.Put(Routes.GetChatGetURL(), body));
        while (call.IsPending(SecondsToAnswer, () => false))
            yield return Wait.Frame;
        if (call.Answer is { Length: > 0 } answer)
            Log.Guard(() => Read(new(answer, isTargetStreamLittleEndian: false), heard));
    }

    private static void Read(NetStream answer, Action<ProtoChatMessage> heard)
    {
        ServerManager.noticeTimeStamp = answer.ReadInt64();
        heardUntil = answer.ReadInt64();
        while (answer.Position < answer.Length)
            ProtoUtils.Decode<ChatResponse>(answer.ReadBytes(answer.ReadUInt16())).chats.ForEach(heard);
    }

    /// <summary>The identity of the sender comes before the request.</summary>
    private static byte[] Signed(byte[] request)
    {
        var token = Encoding.UTF8.GetBytes(ServerManager.userToken);
        return [(byte)token.Length, .. token, .. request];
    }

    private static byte[] BigEndian(long value)
    {
        var bytes = new byte[sizeof(long)];
        System.Buffers.Binary.BinaryPrimitives.WriteInt64BigEndian(bytes, value);
        return bytes;
    }

    private sealed class Verdict
    {
        public int code = -1;
    }
}
