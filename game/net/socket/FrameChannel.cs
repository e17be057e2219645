using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tideward.Net;

/// <summary>The first byte of a frame: its type in the low six bits, and two flags.</summary>
public enum Q5GE : byte
{
    Handshake0 = 0,
    Handshake = 1,
    Message = 2,
    Terminate = 3,
    Error = 4,
    HealthCheck = 5,
    CTL_E = 64,
    CTL_C = 128,
}

/// <summary>
/// Frames with a big-endian length over a stream, encrypted once both ends have agreed on a key by two 64-bit Diffie-Hellman
/// exchanges. Keys this small only keep out the curious, but the peer speaks no other.
/// </summary>
internal sealed class FrameChannel(Stream stream) : IDisposable
{
    private const ulong Prime = 18446744073709551557;
    private const ulong Generator = 5;
    private const int BlockBytes = 16;
    private const int LongestFrame = 16 << 20;

    private readonly byte[] privateKeys = RandomNumberGenerator.GetBytes(BlockBytes);
    private readonly Aes cipher = Aes.Create();

    public byte[] PublicKeys => Raise(Generator, Generator);

    public void AgreeKey(ReadOnlySpan<byte> otherPublicKeys) =>
        cipher.Key = Raise(KeyAt(otherPublicKeys, 0), KeyAt(otherPublicKeys, 1));

    public void Write(byte[] body)
    {
        var frame = new byte[sizeof(int) + body.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, body.Length);
        body.CopyTo(frame, sizeof(int));
        stream.Write(frame);
    }

    /// <summary>Null when the stream ends first, or announces a length that no frame has.</summary>
    public byte[]? Read() =>
        ReadExactly(sizeof(int)) is { } head
            && BinaryPrimitives.ReadInt32BigEndian(head) is > 0 and <= LongestFrame and var length
            ? ReadExactly(length)
            : null;

    public void WriteEncrypted(byte[] plain)
    {
        var vector = RandomNumberGenerator.GetBytes(BlockBytes);
        Write([.. vector, .. cipher.EncryptCbc(plain, vector)]);
    }

    public byte[]? ReadEncrypted() => Read() is { } body ? cipher.DecryptCbc(body[BlockBytes..], body[..BlockBytes]) : null;

    public void Dispose()
    {
        cipher.Dispose();
        stream.Dispose();
    }

    private static ulong KeyAt(ReadOnlySpan<byte> keys, int index) =>
        BinaryPrimitives.ReadUInt64LittleEndian(keys[(index * sizeof(ulong))..]);

    private byte[] Raise(params ReadOnlySpan<ulong> bases)
    {
        var keys = new byte[BlockBytes];
        for (var i = 0; i < bases.Length; i++)
        {
            var power = (ulong)BigInteger.ModPow(bases[i], KeyAt(privateKeys, i) | 1, Prime);
            BinaryPrimitives.WriteUInt64LittleEndian(keys.AsSpan(i * sizeof(ulong)), power);
        }

        return keys;
    }

    private byte[]? ReadExactly(int count)
    {
        var bytes = new byte[count];
        return stream.ReadAtLeast(bytes, count, throwOnEndOfStream: false) == count ? bytes : null;
    }
}
