/*
 * Runs a game session from connect to disconnect on the calling thread, with two concurrent queues
 * as the bridge to the game. Run connects, exchanges keys, sends the login frame and then loops in
 * Converse, which drains SendQueue, polls the socket and puts decoded answers into ReceiveQueue.
 * The queues and the login flag are static, so there can be one session at a time. Every session
 * that ends leaves its reason as the last thing Run queues.
 */
using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Tideward.Net;

/// <summary>
/// One session with a game server over TCP. <see cref="Run"/> blocks a thread of its own; the game talks to it through
/// <see cref="AddReq(RequestOperation)"/> and <see cref="Receive"/>.
/// </summary>
public static class ClientSocket
{
    private const int SendMilliseconds = 3500;
    /// <summary>
    /// One millisecond: the longest an idle loop waits for input before it looks at SendQueue
    /// again.
    /// </summary>
    private const int PollMicroseconds = 1000;
    /// <summary>
    /// Two zero bytes followed by two public keys of 8 bytes each: 2 + 16 = 18.
    /// </summary>
    private const int HandshakeAnswerBytes = 18;
    /// <summary>
    /// Strips the two flag bits from a frame's first byte: 0x82 &amp; 0x3F = 2, which is Message.
    /// </summary>
    private const int TypeBits = 0x3F;

    private static readonly ConcurrentQueue<RequestOperation> SendQueue = [];
    private static readonly ConcurrentQueue<object> ReceiveQueue = [];
    /// <summary>
    /// Volatile because the session thread writes it while AddReq and isLogin may read it on
    /// another thread.
    /// </summary>
    private static volatile bool loggedIn;

    public static bool isLogin => loggedIn;

    public static bool hasReceive => !ReceiveQueue.IsEmpty;

    public static void AddReq(OperationCode op) => AddReq(new RequestOperation { OpCode = op });

    /// <summary>Dropped unless the server has accepted the login.</summary>
    public static void AddReq(RequestOperation request)
    {
        if (loggedIn)
            SendQueue.Enqueue(request);
    }

    /// <summary>
    /// What has arrived: the record lists of each answer followed by its <see cref="Rsp"/>, and at the end of a session the
    /// <see cref="ErrorCode"/> of a refusal or the exception of a failure.
    /// </summary>
    public static object[] Receive()
    {
        // Items are queued one by one, so a call made while an answer is being queued can return
        // its lists now and its Rsp next time.
        List<object> items = [];
        while (ReceiveQueue.TryDequeue(out var item))
            items.Add(item);
        return [.. items];
    }

    public static void ClearQueue()
    {
        SendQueue.Clear();
        ReceiveQueue.Clear();
    }

    public static void Run(string retailId, int retailType, int serverId, string host, int port)
    {
        // Leftovers of an earlier session must be neither sent to this server nor read as its
        // answers.
        ClearQueue();
        try
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            socket.SendTimeout = SendMilliseconds;
            socket.Connect(host, port);
            // This NetworkStream does not own the socket, so disposing the channel leaves the
            // socket to its own using.
            using var channel = new FrameChannel(new NetworkStream(socket));
            ShakeHands(channel);
            channel.WriteEncrypted(LoginFrame(retailId, retailType, serverId));

            // Only prepared here; Converse queues it once the server has accepted the login frame.
            var login = new RequestOperation { OpCode = OperationCode.Login, RetailType = retailType, RetailID = retailId };
            var refusal = Converse(socket, channel, login);
            Log.Error($"ERROR: {refusal}");
            ReceiveQueue.Enqueue(refusal);
        }
        catch (Exception failure)
        {
            Log.Info($"ex={failure.Message}");
            ReceiveQueue.Enqueue(failure);
        }
        finally
        {
            // Reached after a refusal and a failure alike, so AddReq drops requests again once the
            // session is over.
            loggedIn = false;
        }
    }

    /// <summary>
    /// Has to finish before the first encrypted frame, since AgreeKey sets the cipher's key; until
    /// then frames travel in plain form.
    /// </summary>
    private static void ShakeHands(FrameChannel channel)
    {
        channel.Write([(byte)Q5GE.Handshake0, .. channel.PublicKeys]);
        // A stream that ends early counts as an empty answer and fails the length check with 0.
        var answer = channel.Read() ?? [];
        if (answer.Length != HandshakeAnswerBytes)
            throw new IOException($"握手数据[长度]不正确  {answer.Length}");
        if (answer is not [0, 0, .. var serverKeys])
            throw new IOException("握手数据[格式]不正确");

        channel.AgreeKey(serverKeys);
    }

    /// <summary>
    /// Big-endian layout: type byte, server id, retail type, then the id with a 4-byte length. A
    /// retailId of two ASCII letters gives 1 + 4 + 4 + 4 + 2 = 15 bytes.
    /// </summary>
    private static byte[] LoginFrame(string retailId, int retailType, int serverId)
    {
        var frame = new NetStream(null, isTargetStreamLittleEndian: false);
        frame.WriteByte((byte)Q5GE.Handshake);
        frame.WriteInt(serverId);
        frame.WriteInt(retailType);
        frame.WriteUTF8String32(retailId);
        return frame.GetBuffer();
    }

    /// <summary>Sends and receives until the server refuses, and answers with its reason.</summary>
    private static ErrorCode Converse(Socket socket, FrameChannel channel, RequestOperation login)
    {
        while (true)
        {
            while (SendQueue.TryDequeue(out var request))
                channel.WriteEncrypted([(byte)Q5GE.Message, .. ProtoUtils.Encode(request)]);

            if (socket.Poll(0, SelectMode.SelectError))
                throw new IOException("网络连接出错");
            if (!socket.Poll(PollMicroseconds, SelectMode.SelectRead))
                continue;
            // A socket that is readable with nothing to read has been closed by the other end.
            if (socket.Available == 0)
                throw new IOException("服务器连接超时-1 ");

            var frame = channel.ReadEncrypted() ?? throw new IOException("len=0");
            switch ((Q5GE)(frame[0] & TypeBits))
            {
                case Q5GE.Handshake when frame is [_, 0]:
                    // Queued before loggedIn is set: AddReq drops everything until then, so the
                    // login request goes out ahead of the game's own.
                    SendQueue.Enqueue(login);
                    loggedIn = true;
                    break;
                // A handshake answer whose second byte is not 0 lands here too; that byte is the
                // reason.
                case Q5GE.Handshake or Q5GE.Error:
                    return (ErrorCode)frame[1];
                case Q5GE.Message:
                    OnMsg(frame);
                    break;
            }
        }
    }

    private static void OnMsg(byte[] frame)
    {
        // The first byte is passed on with its flags, because Unpack needs the compression bit
        // that the type mask removes.
        var answer = WebStreamTools.ParseData(WebStreamTools.Unpack(frame[0], frame[1..]), DataTypes.ProtoBattleGroup);
        answer.DataList.ForEach(ReceiveQueue.Enqueue);
        ReceiveQueue.Enqueue(answer.Rsp);
    }
}
