using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The base's prologue (repair) task: the activity id, the rooms to repair, the stages involved and whether the opening story
/// was played.
/// </summary>
[ProtoContract]
public sealed class ProtoMCVPreTaskActivity : ProtoBase, IStoredRecord
{
    public static string TableName => "mvcpretask";

    [ProtoMember(1)] public int ActId { get; set; }
    [ProtoMember(2)] public List<ProtoMCVPreTaskRoomInfo> RoomsInfo { get; set; } = [];

    /// <summary>Stage ids joined by commas.</summary>
    [ProtoMember(3)] public string StageIds { get; set; } = "";

    [ProtoMember(4)] public bool IsFistPlayPlot { get; set; }
}

/// <summary>A room of the prologue task: its record id, room row id, repair state and when its repair began.</summary>
[ProtoContract]
public sealed class ProtoMCVPreTaskRoomInfo
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int RoomId { get; set; }
    [ProtoMember(3)] public EPreCarRoomState CurStatus { get; set; }
    [ProtoMember(220)] public long BeginRepairTime { get; set; }
}

/// <summary>How far a room of the base's repair task has come.</summary>
public enum EPreCarRoomState : byte
{
    NotOpen = 0,
    Open = 1,
    Repairing = 2,
    Repaired = 3,
    RewardTaken = 4,
}
