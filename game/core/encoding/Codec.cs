namespace Tideward.Core;

/// <summary>
/// A compact binary form of plain data, led by its type alone: no names and no tags are stored, so both sides must use the
/// same type. It carries flags, bytes, 32-bit integers, texts, dates, enumerations, and collections and classes of these.
/// </summary>
public static class Codec
{
    public static byte[] Encode(object? value) => Written(writer => writer.WriteValue(value, value?.GetType() ?? typeof(object)));

    /// <summary>The fields of an object, without the byte that says whether it is there.</summary>
    public static byte[] EncodeInstance(object value) => Written(writer => writer.WriteFields(value, value.GetType()));

    public static object? Decode(Type type, byte[] bytes, int offset = 0) => new CodecReader(bytes, offset).ReadValue(type);

    public static T? Decode<T>(byte[] bytes, int offset = 0) => (T?)Decode(typeof(T), bytes, offset);

    public static object DecodeInstance(Type type, byte[] bytes, int offset = 0) =>
        new CodecReader(bytes, offset).ReadFields(type);

    public static T DecodeInstance<T>(byte[] bytes, int offset = 0) => (T)DecodeInstance(typeof(T), bytes, offset);

    public static int ReadSint(byte[] bytes, ref int offset) => Advance(bytes, ref offset, reader => reader.ReadSint());
    public static int ReadSint(byte[] bytes, int offset) => ReadSint(bytes, ref offset);
    public static int ReadUint(byte[] bytes, ref int offset) => Advance(bytes, ref offset, reader => reader.ReadUint());
    public static int ReadUint(byte[] bytes, int offset) => ReadUint(bytes, ref offset);

    /// <summary>Puts its length before a block of bytes.</summary>
    public static byte[] EnSize(byte[] data) => Written(writer => writer.WriteBlock(data));

    public static byte[] DeSize(byte[] bytes, ref int offset) => Advance(bytes, ref offset, reader => reader.ReadBlock());
    public static byte[] DeSize(byte[] bytes, int offset) => DeSize(bytes, ref offset);

    internal static void CheckKeyType(Type keyType)
    {
        if (keyType != typeof(string) && keyType != typeof(int) && !keyType.IsEnum)
            throw new NotSupportedException("暂不支持的 keyType：" + keyType.Name);
    }

    private static byte[] Written(Action<CodecWriter> write)
    {
        var stream = new MemoryStream();
        write(new CodecWriter(stream));
        return stream.ToArray();
    }

    private static T Advance<T>(byte[] bytes, ref int offset, Func<CodecReader, T> read)
    {
        var reader = new CodecReader(bytes, offset);
        var value = read(reader);
        offset = reader.Offset;
        return value;
    }
}
