using System.Security.Cryptography;

namespace Tideward.Core;

// Local saves, one object to a file. No frame waits for them. A failed save keeps the old file; a damaged file loads as no save.
public static partial class GameTools
{
    public static void SaveByte<T>(string path, T save)
        where T : class => DiskQueue.Write(path, BinaryObjects.ToBytes([save]));

    public static T? LoadByte<T>(string path)
        where T : class => ReadSave(path, bytes => BinaryObjects.Read(bytes) as T);

    public static void SaveProtoBuf<T>(string path, T record)
        where T : class => DiskQueue.Write(path, Sealed(SerializeProtoBuf(record)));

    public static T? LoadProtoBuf<T>(string path)
        where T : class => ReadSave(path, bytes => DeserializeProtoBuf<T>(Unsealed(bytes)));

    public static byte[] SerializeProtoBuf<T>(T record)
        where T : class => ProtoUtils.Encode(record);

    public static T DeserializeProtoBuf<T>(byte[] bytes) => ProtoUtils.Decode<T>(bytes);

    /// <summary>Such a record can often be read even when it is damaged, and then means nonsense.</summary>
    private static byte[] Sealed(byte[] record) => [.. SHA256.HashData(record), .. record];

    private static byte[] Unsealed(byte[] bytes) => bytes[SHA256.HashSizeInBytes..] is var record && Sealed(record).SequenceEqual(bytes)
        ? record
        : throw new InvalidDataException("The save is damaged.");

    private static T? ReadSave<T>(string path, Func<byte[], T?> decode)
        where T : class
    {
        try
        {
            return DiskQueue.Read(path) is { } bytes ? decode(bytes) : null;
        }
        catch (Exception failure)
        {
            Log.Info(failure.Message);
            return null;
        }
    }
}
