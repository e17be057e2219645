using ProtoBuf;

namespace Tideward.Data;

/// <summary>An entry of the collection book: the collected thing's id, how often it was collected, and its kind.</summary>
[ProtoContract]
public sealed class ProtoCollect : ProtoBase, IStoredRecord
{
    public static string TableName => "collect";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CollectCount { get; set; }
    [ProtoMember(3)] public CollectTypes CollectType { get; set; }
}

/// <summary>The chapters of the collection book.</summary>
public enum CollectTypes : byte
{
    Girl = 0,
    Widget = 1,
    NormalSuit = 2,
    Suit = 3,
}

/// <summary>An unlocked background of the home page.</summary>
[ProtoContract]
public sealed class ProtoCG : ProtoBase, IStoredRecord
{
    public static string TableName => "cg";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public long CreateTime { get; set; }
}
