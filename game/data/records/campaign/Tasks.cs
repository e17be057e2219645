using ProtoBuf;

namespace Tideward.Data;

/// <summary>How far a reward has come.</summary>
public enum RewardGetState : byte
{
    Uncompleted = 0,
    Completed = 1,
    Received = 2,
}

/// <summary>A daily mission of an area: its number in the day's list, progress and reward state.</summary>
[ProtoContract]
public sealed class ProtoAreaDailyMission : ProtoBase, IStoredRecord
{
    public static string TableName => "areaDailyMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int MissionNo { get; set; }
    [ProtoMember(3)] public short Process { get; set; }
    [ProtoMember(4)] public RewardGetState RewardState { get; set; }
    [ProtoMember(5)] public int AreaId { get; set; }
    [ProtoMember(6)] public ObjState State { get; set; }
}

/// <summary>A weekly mission: its day in the week's list, progress and reward state.</summary>
[ProtoContract]
public sealed class ProtoWeeklyMission : ProtoBase, IStoredRecord
{
    public static string TableName => "weeklyMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Day { get; set; }
    [ProtoMember(3)] public short Process { get; set; }
    [ProtoMember(4)] public RewardGetState RewardState { get; set; }
    [ProtoMember(5)] public ObjState State { get; set; }
}

/// <summary>A novice task: the state of its first phase, the reward state of its second, and its progress.</summary>
[ProtoContract]
public sealed class ProtoRookieTask : ProtoBase, IStoredRecord
{
    public static string TableName => "rookietask";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public RookieTaskState FirstState { get; set; }
    [ProtoMember(3)] public RewardGetState SecondState { get; set; }
    [ProtoMember(4)] public int Process { get; set; }
}

/// <summary>How far a group of novice tasks has come.</summary>
public enum RookieTaskState : byte
{
    WaitAccept = 0,
    Progress = 1,
    Completed = 2,
    Received = 3,
}

/// <summary>
/// A generic task (event achievements, seven-day challenges): <c>TaskId</c> is the task's row id, <c>Status</c> its state as a
/// small number, <c>Process</c> its progress.
/// </summary>
[ProtoContract]
public sealed class ProtoTask : ProtoBase, IStoredRecord
{
    public static string TableName => "task";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int TaskId { get; set; }

    /// <summary>0 running, 1 done, 2 reward taken.</summary>
    [ProtoMember(3)] public byte Status { get; set; }

    [ProtoMember(4)] public int Process { get; set; }
}
