using ProtoBuf;

namespace Tideward.Data;

/// <summary>A pilot who is on her way, or a piece that is being built.</summary>
public interface ITimedJob
{
    string Id { get; }

    int RecruitDataId { get; }

    int RecruitLibraryId { get; }

    long StartTime { get; }

    long EndTime { get; set; }
}

/// <summary>A job in the recruiting queue.</summary>
[ProtoContract]
public sealed class ProtoRecruit : ProtoBase, IStoredRecord, ITimedJob
{
    public static string TableName => "recruit";

    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public int RecruitDataId { get; set; }
    [ProtoMember(3)] public long StartTime { get; set; }
    [ProtoMember(4)] public long EndTime { get; set; }
    [ProtoMember(6)] public int RecruitLibraryId { get; set; }
    [ProtoMember(7)] public ObjState State { get; set; }
    [ProtoMember(220)] public string CostInfo { get; set; } = "";
}

/// <summary>A job in the equipment development queue.</summary>
[ProtoContract]
public sealed class ProtoBuild : ProtoBase, IStoredRecord, ITimedJob
{
    public static string TableName => "build";

    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public int RecruitDataId { get; set; }
    [ProtoMember(3)] public long StartTime { get; set; }
    [ProtoMember(4)] public long EndTime { get; set; }
    [ProtoMember(6)] public int RecruitLibraryId { get; set; }
    [ProtoMember(7)] public ObjState State { get; set; }
    [ProtoMember(8)] public RecruitSubTypes RecruitSubType { get; set; }
    [ProtoMember(220)] public string CostInfo { get; set; } = "";
}

/// <summary>Where a development job was ordered.</summary>
public enum RecruitSubTypes : byte
{
    Normal = 0,
    PersonalStory = 1,
}

/// <summary>Suit development cool-downs: suit id to the moment its cool-down ends.</summary>
[ProtoContract]
public sealed class ProtoSuitDevelop : ProtoBase, IStoredRecord
{
    public static string TableName => "suitdevelop";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, long> DevelopCoolDown { get; set; } = [];
    [ProtoMember(3)] public bool IsGirlCompensation { get; set; }
}
