using ProtoBuf.Meta;

namespace Tideward.Data;

/// <summary>Plain Protocol Buffers with zero values left out: the form of requests and of saved records.</summary>
public static class ProtoUtils
{
    private static readonly RuntimeTypeModel Model = ProtoBufUtils.NewModel(leavesOutZeros: true);

    /// <summary>Grows once, as the server encodes records by the hundred, and a map's save is long.</summary>
    [ThreadStatic] private static MemoryStream? scratch;

    public static byte[] Encode<T>(T data)
    {
        var stream = scratch ??= new();
        stream.SetLength(0);
        Model.Serialize(stream, data);
        return stream.ToArray();
    }

    public static T Decode<T>(byte[] bytes, int start = -1, int len = -1) => (T)Decode(typeof(T), bytes, start, len);

    /// <summary>Decodes a range of the bytes; -1 stands for their beginning and for their end.</summary>
    public static object Decode(Type type, byte[] bytes, int start, int len)
    {
        start = start == -1 ? 0 : start;
        return Model.Deserialize(type, new MemoryStream(bytes, start, len == -1 ? bytes.Length - start : len));
    }
}
