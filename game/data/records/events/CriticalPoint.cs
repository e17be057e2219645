using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The critical point event's stages: its missions, challenge attempts left, when attempts refresh, and the event period.
/// </summary>
[ProtoContract]
public sealed class ProtoCriticalPointStage : ProtoBase, IStoredRecord
{
    public static string TableName => "criticalPointStage";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, ProtoCriticalPointMission> ActivityMissions { get; set; } = [];
    [ProtoMember(3)] public int ChallengeTimes { get; set; }
    [ProtoMember(4)] public long ChallengeRefreshTime { get; set; }
    [ProtoMember(9)] public long ActivityOpenTime { get; set; }
    [ProtoMember(10)] public long ActivityCloseTime { get; set; }
}

/// <summary>A critical point stage: wins, stars (bit set) and the server's drop counter.</summary>
[ProtoContract]
public sealed class ProtoCriticalPointMission : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public short CompleteCount { get; set; }
    [ProtoMember(3)] public byte StarMark { get; set; }
    [ProtoMember(4)] public int DropCtrlCount { get; set; }
}

/// <summary>A critical point achievement: progress and reward state.</summary>
[ProtoContract]
public sealed class ProtoCriticalPointAchievement : ProtoBase, IStoredRecord
{
    public static string TableName => "criticalPointAchievement";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public short Process { get; set; }
    [ProtoMember(3)] public RewardGetState RewardState { get; set; }
}

/// <summary>
/// A jackpot (prize board) of the critical point event: its cells, the indexes already drawn, drawn counts by prize, whether a
/// free reset is left, the luck value, the jackpot's kind, free and paid resets used, and draws on the current board.
/// </summary>
[ProtoContract]
public sealed class ProtoCriticalPointJackpot : ProtoBase, IStoredRecord
{
    public static string TableName => "criticalPointJackpot";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public List<CriticalPointRewardPoolCell> CurrentRewardPool { get; set; } = [];
    [ProtoMember(3)] public List<int> RewardIndexList { get; set; } = [];
    [ProtoMember(4)] public Dictionary<int, int> RewardedDatas { get; set; } = [];
    [ProtoMember(5)] public bool IsHaveFreeResetTimes { get; set; }
    [ProtoMember(6)] public int LuckyValue { get; set; }
    [ProtoMember(7)] public JackpotID JackpotType { get; set; }
    [ProtoMember(8)] public int RewardPoolFreeResetTimes { get; set; }
    [ProtoMember(9)] public int RewardPoolGoldResetTimes { get; set; }
    [ProtoMember(10)] public int CurrJackpotDrawTimes { get; set; }
}

/// <summary>A cell of a jackpot: its own row, that of its item, how many were drawn, and how many there are.</summary>
[ProtoContract]
public sealed class CriticalPointRewardPoolCell : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int ItemId { get; set; }
    [ProtoMember(3)] public int Count { get; set; }
    [ProtoMember(4)] public int MaxCount { get; set; }
}

/// <summary>The prize boards of the critical point event.</summary>
public enum JackpotID
{
    Diamond = 0,
    Gold = 1,
    Silver = 2,
}

/// <summary>Why a prize board is laid out again, and what pays for it.</summary>
public enum ECriticalPointRest : byte
{
    System = 0,
    FreeTimes = 1,
    Crystal = 2,
    GoldTicket = 3,
    DiamondTicket = 4,
}
