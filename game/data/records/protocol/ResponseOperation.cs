using ProtoBuf;

namespace Tideward.Data;

/// <summary>An answer: whether the operation was done, and every record it changed, in blocks by kind.</summary>
[ProtoContract]
public sealed class ResponseOperation
{
    public ResponseOperation()
    {
    }

    public ResponseOperation(OperationCode operation, long userId, DataType type)
    {
        Operation = operation;
        UserId = userId;
        ResponseType = type;
    }

    [ProtoMember(1)] public OperationCode Operation { get; set; }
    [ProtoMember(2)] public DataType ResponseType { get; set; }
    [ProtoMember(3)] public ErrorCode ErrorCode { get; set; }
    [ProtoMember(4)] public long UserId { get; set; }
    [ProtoMember(5)] public string? SessionId { get; set; }
    [ProtoMember(6)] public Dictionary<DataTypes, List<ProtoBase>> ReturnCache { get; set; } = [];
    [ProtoMember(7)] public Dictionary<DataTypes, List<byte[]>> ReturnCacheBytes { get; set; } = [];
}

/// <summary>The outer message of an answer: an encoded <see cref="ResponseOperation"/>, packed or plain.</summary>
[ProtoContract]
public sealed class ResponsePack
{
    public ResponsePack()
    {
    }

    public ResponsePack(byte[] data)
    {
        Data = data;
        DataLen = data.Length;
    }

    [ProtoMember(1)] public bool IsGZip { get; set; }
    [ProtoMember(2)] public byte[] Data { get; set; } = [];
    [ProtoMember(3)] public int DataLen { get; set; }
}

/// <summary>Which operation has been answered, and how.</summary>
public readonly record struct Rsp(OperationCode op, ErrorCode rCode);

/// <summary>The kind of a message.</summary>
public enum DataType : byte
{
    Kill = 0,
    Request = 1,
    Response = 2,
    Event = 3,
    Publish = 4,
    Confirm = 5,
    PublicKey = 6,
    GZip = 128,
}
