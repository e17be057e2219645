/*
 * Holds the saved state of two holiday events: one record for the board game, and one record shape
 * for the missions of each event. The classes only carry data; protobuf finds each value by its
 * member number, and TableName gives the table name of each record type.
 */
using ProtoBuf;

namespace Tideward.Data;

/// <summary>The Christmas board game (a dice walk over cells).</summary>
[ProtoContract]
public sealed class ProtoChristmas : ProtoBase, IStoredRecord
{
    public static string TableName => "christmas";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int TotalStage { get; set; }
    [ProtoMember(3)] public int Stage { get; set; }
    [ProtoMember(4)] public int Pos { get; set; }
    [ProtoMember(5)] public int NextPos { get; set; }
    [ProtoMember(6)] public bool IsFate { get; set; }
    [ProtoMember(7)] public int EventId { get; set; }
    [ProtoMember(8)] public int EventArg1 { get; set; }
    [ProtoMember(9)] public int EventArg2 { get; set; }
    [ProtoMember(10)] public int ReFreshCount { get; set; }
    /// <summary>
    /// Protobuf writes nothing for an empty list, so the initializer is what gives a loaded record
    /// an empty list instead of null.
    /// </summary>
    [ProtoMember(11)] public List<string> EventHistory { get; set; } = [];
    [ProtoMember(12)] public int SlowNum { get; set; }
    [ProtoMember(13)] public int StayStatus { get; set; }
    [ProtoMember(14)] public int TotalCellNum { get; set; }
    [ProtoMember(15)] public List<int> TotalCellPrizes { get; set; } = [];
    /// <summary>
    /// The number 16 is skipped, as is 24 below. Gaps do no harm, but closing them would make saved
    /// values load into the wrong members.
    /// </summary>
    [ProtoMember(17)] public int LuckCount { get; set; }
    [ProtoMember(18)] public int Doubled { get; set; }
    [ProtoMember(19)] public int Dreamed { get; set; }
    [ProtoMember(20)] public bool Stayed { get; set; }
    [ProtoMember(21)] public bool Slowed { get; set; }
    [ProtoMember(22)] public bool God { get; set; }
    [ProtoMember(23)] public int StaedNum { get; set; }
    /// <summary>
    /// Enumerates by ascending key, whatever the order of insertion: keys 7, 2, 5 come out as 2, 5,
    /// 7.
    /// </summary>
    [ProtoMember(25)] public SortedDictionary<int, int> CellRndPrize { get; set; } = [];
}

/// <summary>A Christmas event mission: progress and reward state; <c>State</c> = <c>Deleted</c> removes it.</summary>
[ProtoContract]
public sealed class ProtoChristmasMission : ProtoBase, IStoredRecord
{
    public static string TableName => "christmasMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Process { get; set; }
    /// <summary>
    /// A new mission starts as Uncompleted, the zero value.
    /// </summary>
    [ProtoMember(3)] public RewardGetState RewardState { get; set; }
    [ProtoMember(4)] public ObjState State { get; set; }
}

/// <summary>A mission of the Halloween event: progress, reward state and completion time.</summary>
[ProtoContract]
public sealed class ProtoGhostMission : ProtoBase, IStoredRecord
{
    public static string TableName => "ghostMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Process { get; set; }
    [ProtoMember(3)] public RewardGetState RewardState { get; set; }
    [ProtoMember(4)] public int CompleteTime { get; set; }
    /// <summary>
    /// Number 5 here but 4 in ProtoChristmasMission, where CompleteTime has no counterpart, so
    /// bytes of one record can't be read as the other.
    /// </summary>
    [ProtoMember(5)] public ObjState State { get; set; }
}
