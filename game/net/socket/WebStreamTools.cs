using System.Collections;
using System.Security.Cryptography;

namespace Tideward.Net;

/// <summary>An answer in the stream layout: its codes, and one typed list of records for each block.</summary>
public sealed record DataPack(Rsp Rsp, List<IList> DataList);

/// <summary>A stream answer with its envelope.</summary>
public sealed record ResponsePackLocal(bool IsGZip, long UserId, string SessionId, DataPack? DataPack)
{
    public ErrorCode ErrorCode => DataPack?.Rsp.rCode ?? ErrorCode.Unknown;
}

/// <summary>Reads answers in the big-endian stream layout, which the socket and the encrypted envelope share.</summary>
public static class WebStreamTools
{
    private const byte Compressed = 0x80;

    private static readonly Dictionary<DataTypes, Type> dataTypes = Enum.GetValues<DataTypes>().ToDictionary(
        kind => kind,
        kind => typeof(List<>).MakeGenericType(Type.GetType($"{typeof(ProtoBase).Namespace}.{kind}", throwOnError: true)!));

    /// <summary>Null when the body cannot be decrypted.</summary>
    public static ResponsePackLocal? PerseWebData(byte[] body)
    {
        try
        {
            body = SecretHelper.Decrypt(body);
        }
        catch (CryptographicException failure)
        {
            Log.Error($"数据解密出错：{failure.Message}");
            return null;
        }

        var envelope = new NetStream(body, isTargetStreamLittleEndian: false);
        envelope.Seek(sizeof(int));
        var flags = envelope.ReadByte();
        var userId = long.TryParse(envelope.ReadUTF8String32(), out var id) ? id : 0;
        var sessionId = envelope.ReadUTF8String32();
        return new((flags & Compressed) != 0, userId, sessionId, ParseData(Unpack(flags, body[envelope.Position..])));
    }

    /// <summary>Blocks of an unknown kind, or of one above <paramref name="lastKind"/>, are skipped with a log line.</summary>
    public static DataPack ParseData(byte[] data, DataTypes lastKind = (DataTypes)byte.MaxValue)
    {
        var stream = new NetStream(data, isTargetStreamLittleEndian: false);
        var pack = new DataPack(new((OperationCode)stream.ReadInt16(), (ErrorCode)stream.ReadInt16()), []);

        // The stated length is not needed: the blocks run to the end of the data.
        _ = stream.ReadInt32();
        while (stream.Position < stream.Length)
        {
            var kind = (DataTypes)stream.ReadByte();
            if (stream.ReadInt16() == 0)
                continue;

            var length = stream.ReadInt32();
            var records = stream.ReadBytes(length);
            if (records.Length < length)
                throw new EndOfStreamException($"The block of {kind} is cut short.");

            if (kind <= lastKind && dataTypes.TryGetValue(kind, out var listType))
                pack.DataList.Add((IList)ProtoUtils.Decode(listType, records, -1, -1));
            else
                Log.Error($"receivequeue key is not exist!{kind}");
        }

        return pack;
    }

    internal static byte[] Unpack(byte flags, byte[] data) =>
        (flags & Compressed) != 0 ? ProtoBufUtils.DeCompress(data, 0, data.Length) : data;
}
