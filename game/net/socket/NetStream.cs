/*
 * Wraps a memory stream with a reader and a writer that share one position, so a read continues
 * where the last read, write or Seek stopped. Integers pass through InOrder, which swaps their
 * bytes when the target is big-endian. Strings are a byte count of 1, 2 or 4 bytes followed by the
 * encoded text. To build a message, start from a null buffer, write the fields in order and take
 * GetBuffer; to parse one, pass its bytes and read in the same order.
 */
using System.Buffers.Binary;
using System.Text;

namespace Tideward.Net;

/// <summary>
/// Reads and writes binary messages in memory. Integers follow the chosen byte order; doubles and decimals are always
/// little-endian. A stream over a given buffer cannot grow.
/// </summary>
public sealed class NetStream
{
    private readonly MemoryStream stream;
    private readonly BinaryReader reader;
    private readonly BinaryWriter writer;

    public NetStream(byte[]? buffer, bool isTargetStreamLittleEndian)
    {
        // A given array is used in place, not copied, so writes change the caller's bytes.
        stream = buffer is null ? new() : new(buffer);
        reader = new(stream);
        writer = new(stream);
        IsTargetStreamLittleEndian = isTargetStreamLittleEndian;
    }

    public bool IsTargetStreamLittleEndian { get; }

    /// <summary>The reader and the writer underneath are little-endian on every machine.</summary>
    public bool NeedToConvert => !IsTargetStreamLittleEndian;

    public int Position => (int)stream.Position;

    public int Length => (int)stream.Length;

    public int Seek(int offset) => (int)stream.Seek(offset, SeekOrigin.Begin);

    /// <summary>
    /// Copies the whole content from the start, whatever the current position.
    /// </summary>
    public byte[] GetBuffer() => stream.ToArray();

    public void Close() => stream.Dispose();

    public bool ReadBoolen() => reader.ReadBoolean();

    public byte ReadByte() => reader.ReadByte();

    /// <summary>
    /// Asking for more than is left gives a shorter array instead of an exception: 10 requested
    /// with 4 left returns 4. Callers that need the full count must compare lengths. A negative
    /// count still throws.
    /// </summary>
    public byte[] ReadBytes(int count) => reader.ReadBytes(Math.Min(count, Length - Position));

    /// <summary>
    /// Chars are encoded as UTF-8, so one takes 1 to 3 bytes and the chosen byte order plays no
    /// part.
    /// </summary>
    public char ReadChar() => reader.ReadChar();

    public char[] ReadChars(int count) => reader.ReadChars(count);

    public decimal ReadDecimal() => reader.ReadDecimal();

    public double ReadDouble() => reader.ReadDouble();

    /// <summary>
    /// In a big-endian stream the bytes 00 01 come from the reader as 256, and InOrder turns them
    /// into 1.
    /// </summary>
    public short ReadInt16() => InOrder(reader.ReadInt16());

    public int ReadInt32() => InOrder(reader.ReadInt32());

    public long ReadInt64() => InOrder(reader.ReadInt64());

    /// <summary>
    /// Reuses the signed read, as the cast keeps the bits: FF FF is read as -1 and becomes 65535.
    /// </summary>
    public ushort ReadUInt16() => (ushort)ReadInt16();

    public uint ReadUInt32() => (uint)ReadInt32();

    public ulong ReadUInt64() => (ulong)ReadInt64();

    public string ReadASCIIString8() => Encoding.ASCII.GetString(ReadBytes(ReadByte()));

    /// <summary>
    /// The count is signed, so a prefix above 32767 turns negative and ReadBytes throws. A text cut
    /// off by the end of the stream comes back shortened.
    /// </summary>
    public string ReadASCIIString16() => Encoding.ASCII.GetString(ReadBytes(ReadInt16()));

    public string ReadASCIIString32() => Encoding.ASCII.GetString(ReadBytes(ReadInt32()));

    public string ReadUTF8String8() => Encoding.UTF8.GetString(ReadBytes(ReadByte()));

    public string ReadUTF8String16() => Encoding.UTF8.GetString(ReadBytes(ReadInt16()));

    public string ReadUTF8String32() => Encoding.UTF8.GetString(ReadBytes(ReadInt32()));

    public void WriteBoolen(bool value) => writer.Write(value);

    public void WriteByte(byte value) => writer.Write(value);

    public void WriteBytes(byte[] values) => writer.Write(values);

    public void WriteChar(char value) => writer.Write(value);

    public void WriteChars(char[] values) => writer.Write(values);

    public void WriteDecimal(decimal value) => writer.Write(value);

    public void WriteDouble(double value) => writer.Write(value);

    public void WriteShort(short value) => writer.Write(InOrder(value));

    public void WriteInt(int value) => writer.Write(InOrder(value));

    public void WriteLong(long value) => writer.Write(InOrder(value));

    /// <summary>
    /// Holds at most 255 bytes. Characters outside ASCII are written as question marks.
    /// </summary>
    public void WriteASCIIString8(string text) => WriteCounted<byte>(Encoding.ASCII.GetBytes(text), WriteByte);

    public void WriteASCIIString16(string text) => WriteCounted<short>(Encoding.ASCII.GetBytes(text), WriteShort);

    public void WriteASCIIString32(string text) => WriteCounted<int>(Encoding.ASCII.GetBytes(text), WriteInt);

    /// <summary>
    /// The limit of 255 applies to encoded bytes, not characters: an é counts as 2.
    /// </summary>
    public void WriteUTF8String8(string text) => WriteCounted<byte>(Encoding.UTF8.GetBytes(text), WriteByte);

    public void WriteUTF8String16(string text) => WriteCounted<short>(Encoding.UTF8.GetBytes(text), WriteShort);

    public void WriteUTF8String32(string text) => WriteCounted<int>(Encoding.UTF8.GetBytes(text), WriteInt);

    /// <exception cref="OverflowException">The prefix cannot count that many bytes.</exception>
    private void WriteCounted<TCount>(byte[] bytes, Action<TCount> writeCount) where TCount : INumber<TCount>
    {
        // The conversion throws before anything is written, so a text that is too long leaves the
        // stream unchanged: 300 bytes do not fit a byte prefix.
        writeCount(TCount.CreateChecked(bytes.Length));
        writer.Write(bytes);
    }

    /// <summary>
    /// Swapping twice restores the value, so the same helper serves reading and writing.
    /// </summary>
    private short InOrder(short value) => NeedToConvert ? BinaryPrimitives.ReverseEndianness(value) : value;

    private int InOrder(int value) => NeedToConvert ? BinaryPrimitives.ReverseEndianness(value) : value;

    private long InOrder(long value) => NeedToConvert ? BinaryPrimitives.ReverseEndianness(value) : value;
}
