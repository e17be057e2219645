using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The mobile base: its level, the rooms unlocked, its state and the moment that state began (an upgrade's start), its low-power
/// and resource-leak states, and what its radio has told.
/// </summary>
[ProtoContract]
public sealed class ProtoMCVBase : ProtoBase, IStoredRecord
{
    public static string TableName => "mcvbase";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CurLevel { get; set; }
    [ProtoMember(3)] public List<int> UnlockRoomIds { get; set; } = [];
    [ProtoMember(4)] public int CurStatus { get; set; }
    [ProtoMember(5)] public long StartTimestamp { get; set; }
    [ProtoMember(6)] public ProtoMCVLowCostInfo? LowCostInfo { get; set; }
    [ProtoMember(7)] public ProtoMCVLeakSourceInfo? LeakSourceInfo { get; set; }

    /// <summary>Rows of <see cref="InformationDesData"/>, what was heard last at the end.</summary>
    [ProtoMember(8)] public List<int> HeardStories { get; set; } = [];
}

/// <summary>The base's low-power mode: whether it is on, when it was entered, the hours chosen and the hours used.</summary>
[ProtoContract]
public sealed class ProtoMCVLowCostInfo
{
    [ProtoMember(1)] public bool IsLowCostStatus { get; set; }
    [ProtoMember(2)] public long EnterLowCostTimestamp { get; set; }
    [ProtoMember(3)] public long EnterHours { get; set; }
    [ProtoMember(4)] public long HaveUsedHours { get; set; }
}

/// <summary>The resource-leak state: whether resources are leaking and when resources were last charged.</summary>
[ProtoContract]
public sealed class ProtoMCVLeakSourceInfo
{
    [ProtoMember(1)] public bool IsLeakSourceStatus { get; set; }
    [ProtoMember(2)] public long LastCostSourceTimestamp { get; set; }
}

/// <summary>The base's tech tree: tech node id to level.</summary>
[ProtoContract]
public sealed class ProtoTechTree : ProtoBase, IStoredRecord
{
    public static string TableName => "techtree";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, int> TechDic { get; set; } = [];
}
