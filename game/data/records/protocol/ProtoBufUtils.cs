using System.IO.Compression;
using System.Reflection;
using ProtoBuf;
using ProtoBuf.Meta;

namespace Tideward.Data;

/// <summary>The codec of answers: Protocol Buffers, plain or framed as four zero bytes and a gzip stream.</summary>
public static class ProtoBufUtils
{
    private const int FramePrefix = 4;
    private const int ShortestFrame = 14;

    private static readonly RuntimeTypeModel Model = NewModel(leavesOutZeros: false);

    /// <summary>Encodings longer than this many bytes are packed; below 1 nothing is.</summary>
    public static int CompressOutLength { get; set; } = 10240;

    public static void Serialize(object obj, string serializeFilePath)
    {
        using var file = File.Create(serializeFilePath);
        Model.Serialize(file, obj);
    }

    public static object Deserialize(string serializeFilePath, Type type)
    {
        using var file = File.OpenRead(serializeFilePath);
        return Model.Deserialize(type, file);
    }

    public static byte[] Serialize(object obj, bool autoUseGzip) => SerializeAutoGZip(obj, autoUseGzip);

    public static byte[] ProtobufSerialize<T>(T obj) where T : notnull => Serialize(obj, true);

    public static byte[] SerializeAutoGZip(object obj, bool autoUseGzip)
    {
        using var stream = new MemoryStream();
        Model.Serialize(stream, obj);
        var plain = stream.ToArray();
        var packs = autoUseGzip && CompressOutLength >= 1 && plain.Length > CompressOutLength;
        return packs ? [.. new byte[FramePrefix], .. Compress(plain)] : plain;
    }

    public static T Deserialize<T>(byte[] data) => (T)Deserialize(data, typeof(T), true);

    public static T ProtobufDeserialize<T>(byte[] data) => Deserialize<T>(data);

    public static object Deserialize(byte[] data, Type type, bool isGzip) => DeserializeAutoGZip(data, type, isGzip);

    /// <exception cref="InvalidDataException">The bytes are no message of that type.</exception>
    public static object DeserializeAutoGZip(byte[] data, Type type, bool isGzip)
    {
        try
        {
            while (isGzip && IsCompressed(data))
                data = DeCompress(data, FramePrefix, data.Length - FramePrefix);
            return Model.Deserialize(type, new MemoryStream(data));
        }
        catch (Exception cause)
        {
            throw new InvalidDataException($"ProtoBuf deserialize type:{type.FullName} error", cause);
        }
    }

    public static bool IsCompressed(byte[] data) => data is [0, 0, 0, 0, 0x1F, 0x8B, ..] and { Length: >= ShortestFrame };

    public static byte[] Compress(byte[] plain)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(plain);
        return packed.ToArray();
    }

    public static byte[] DeCompress(byte[] source, int index, int count) => DeCompress(new MemoryStream(source, index, count));

    public static byte[] DeCompress(Stream source)
    {
        using var gzip = new GZipStream(source, CompressionMode.Decompress);
        using var plain = new MemoryStream();
        gzip.CopyTo(plain);
        return plain.ToArray();
    }

    /// <summary>
    /// Learns how every record is read and a request is written, for a spare core: the first login would otherwise stand still over
    /// it.
    /// </summary>
    public static void MeetRecords()
    {
        ProtoUtils.Encode(new RequestOperation());
        var records = typeof(ProtoBase).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ProtoBase)) && !type.IsAbstract)
            .Select(type => (ProtoBase)Activator.CreateInstance(type)!);
        var answer =
            new ResponseOperation { ReturnCache = { [default] = [.. records] }, ReturnCacheBytes = { [default] = [[]] } };
        Deserialize<ResponseOperation>(Serialize(answer, autoUseGzip: false));
    }

    /// <summary>
    /// Takes in the records of an assembly before their first use. A subclass that its base does not list gets the base's
    /// next free number.
    /// </summary>
    public static void LoadProtobufType(Assembly assembly)
    {
        ArgumentNullException.ThrowIfNull(assembly);
        foreach (var type in assembly.GetTypes().Where(IsRecord).OrderBy(type => type.MetadataToken))
        {
            try
            {
                Model.Add(type);
                if (type.BaseType is { } parent && IsRecord(parent))
                    Include(Model[parent], type);
            }
            catch (Exception failure) when (failure is InvalidOperationException or ArgumentException)
            {
                Log.Error($"Loading protobuf type \"{type.Name}\" error:{failure.Message}");
            }
        }
    }

    private static bool IsRecord(Type type) => type.IsDefined(typeof(ProtoContractAttribute), inherit: false);

    private static void Include(MetaType parent, Type subclass)
    {
        var listed = parent.GetSubtypes();
        if (listed.Any(known => known.DerivedType.Type == subclass))
            return;
        var taken = parent.GetFields().Select(field => field.FieldNumber).Concat(listed.Select(known => known.FieldNumber));
        parent.AddSubType(taken.DefaultIfEmpty().Max() + 1, subclass);
    }

    /// <param name="leavesOutZeros">Whether a number that is 0 takes no bytes.</param>
    internal static RuntimeTypeModel NewModel(bool leavesOutZeros)
    {
        var model = RuntimeTypeModel.Create();
        model.UseImplicitZeroDefaults = leavesOutZeros;

        // Compiled code is a little quicker for each record. But making it would hold up the first login by a third of a second,
        // and each frame that sends a new kind of record.
        model.AutoCompile = false;

        // Two threads meet the records at the same time, and the machine may be busy.
        model.MetadataTimeoutMilliseconds = 60_000;
        return model;
    }
}
