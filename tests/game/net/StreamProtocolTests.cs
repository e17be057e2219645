/*
 * Checks the binary formats at three levels: single values in NetStream, an encrypted envelope
 * read by WebStreamTools, and a whole ClientSocket conversation in which the test plays the server
 * over loopback. The last two share the blocks built by AnswerData.
 */
using System.Net;
using System.Net.Sockets;

namespace Tideward.Tests;

public class StreamProtocolTests : WorldTest
{
    [Fact]
    public void Integers_and_counts_follow_the_chosen_order_and_doubles_do_not()
    {
        var stream = new NetStream(null, isTargetStreamLittleEndian: false);
        stream.WriteShort(-2);
        stream.WriteUTF8String16("é");
        stream.WriteDouble(1);
        stream.Seek(0);

        // The short and the count of 2 before the two UTF-8 bytes of "é" have the high byte first;
        // the double 1.0 stays little-endian.
        Assert.Equal("FFFE" + "0002C3A9" + "000000000000F03F", Convert.ToHexString(stream.GetBuffer()));
        // The same bytes read back differently: FFFE unsigned is 65534, and neither byte of "é" is
        // ASCII.
        Assert.Equal((65534, "??"), (stream.ReadUInt16(), stream.ReadASCIIString16()));
        // An 8-bit count ends at 255, so 256 characters must throw instead of wrapping to 0.
        Assert.Throws<OverflowException>(() => stream.WriteUTF8String8(new('a', 256)));
    }

    [Fact]
    public void An_encrypted_envelope_gives_its_blocks_and_a_short_block_gives_nothing()
    {
        // The keys are static settings needed by both Encrypt and PerseWebData, so they are reset
        // only after the answer is parsed.
        ProgramSettings.Current = new() { cipherKeyLow = 1, cipherKeyHigh = 2 };
        var envelope = new NetStream(null, isTargetStreamLittleEndian: false);
        envelope.WriteInt(0);
        envelope.WriteByte(0x80);
        // The user id travels as text, and its leading space must not hinder parsing.
        envelope.WriteUTF8String32(" 42");
        envelope.WriteUTF8String32("session");
        envelope.WriteBytes(ProtoBufUtils.Compress(AnswerData()));

        var answer = WebStreamTools.PerseWebData(SecretHelper.Encrypt(envelope.GetBuffer()))!;
        ProgramSettings.Current = new();

        Assert.Equal((42L, "session", ErrorCode.OK), (answer.UserId, answer.SessionId, answer.ErrorCode));
        // Three blocks go in and two lists come out, as the stages block is empty.
        Assert.Equal(
            [typeof(List<ProtoItem>), typeof(List<ProtoGirl>)], answer.DataPack!.DataList.Select(list => list.GetType()));
        // Without its last byte the pilots block is shorter than its stated length.
        Assert.Throws<EndOfStreamException>(() => WebStreamTools.ParseData(AnswerData()[..^1]));
    }

    [Fact]
    public async Task The_socket_agrees_a_key_logs_in_and_receives_until_it_is_sent_away()
    {
        // Port 0 lets the system pick a free port, which the client is then given.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var session = Task.Run(() => ClientSocket.Run("shop", 3, 7, "127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port));
        using var peer = new FrameChannel((await listener.AcceptTcpClientAsync()).GetStream());

        var hello = peer.Read()!;
        peer.AgreeKey(hello.AsSpan(1));
        peer.Write([0, 0, .. peer.PublicKeys]);
        // After the leading 01 come 7 and 3, the reverse of the argument order, then the length 4
        // and "shop" in ASCII.
        Assert.Equal("01" + "00000007" + "00000003" + "00000004" + "73686F70", Convert.ToHexString(peer.ReadEncrypted()!));

        // Queued before the handshake is confirmed, yet the next frame must be the login.
        ClientSocket.AddReq(OperationCode.FreeSign);
        peer.WriteEncrypted([(byte)Q5GE.Handshake, 0]);
        Assert.Equal(OperationCode.Login, ProtoUtils.Decode<RequestOperation>(peer.ReadEncrypted()!, start: 1).OpCode);
        peer.WriteEncrypted([(byte)(Q5GE.Message | Q5GE.CTL_C), .. ProtoBufUtils.Compress(AnswerData())]);
        peer.WriteEncrypted([(byte)Q5GE.Error, (byte)ErrorCode.ServerFull]);
        await session;

        var received = ClientSocket.Receive();
        Assert.Equal(12, Assert.IsType<List<ProtoGirl>>(received[0]).Single().Id);
        // Order of arrival is kept: data, login result, then the error that ended the session.
        Assert.Equal([new Rsp(OperationCode.Login, ErrorCode.OK), ErrorCode.ServerFull], received[1..]);
        Assert.Equal(["receivequeue key is not exist!ProtoItem", "ERROR: ServerFull"], TakeErrors());
    }

    /// <summary>A login answer: items, an empty block of stages, pilots.</summary>
    private static byte[] AnswerData()
    {
        var items = ProtoUtils.Encode(new List<ProtoItem> { new() { Id = 1 } });
        var pilots = ProtoUtils.Encode(new List<ProtoGirl> { new() { Id = 12 } });
        byte[] head = [0, 1, 0, 0, 0, 0, 0, 0];
        byte[] noStages = [(byte)DataTypes.ProtoStage, 0, 0];
        return [.. head, .. Block(DataTypes.ProtoItem, items), .. noStages, .. Block(DataTypes.ProtoGirl, pilots)];

        // Only the lowest length byte is filled, so records must stay within 255 bytes.
        static byte[] Block(DataTypes kind, byte[] records) => [(byte)kind, 0, 1, 0, 0, 0, (byte)records.Length, .. records];
    }
}
