using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The tower's state: energy and when it was last recalculated, points, final bosses killed, award tickets in use, achievements
/// cleared, ranking rewards taken.
/// </summary>
[ProtoContract]
public sealed class ProtoTower : ProtoBase, IStoredRecord
{
    public static string TableName => "tower";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int TowerEnergy { get; set; }
    [ProtoMember(3)] public long LastCalcEnergyTime { get; set; }
    [ProtoMember(4)] public int TowerPoint { get; set; }
    [ProtoMember(5)] public int TowerBossCount { get; set; }
    [ProtoMember(7)] public int UsedAwardTicketNum { get; set; }
    [ProtoMember(8)] public List<int> ClearAchievementIds { get; set; } = [];
    [ProtoMember(10)] public List<string> HaveRecievedRankingAward { get; set; } = [];
}

/// <summary>Progress in the spring tower, and the sweep that is running.</summary>
[ProtoContract]
public sealed class ProtoTowerStage : ProtoBase, IStoredRecord
{
    public static string TableName => "towerstage";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CurTowerLayer { get; set; }
    [ProtoMember(3)] public List<int> SuccStageIDs { get; set; } = [];
    [ProtoMember(4)] public Dictionary<int, List<int>> SuccExtraStageIDs { get; set; } = [];
    [ProtoMember(5)] public int AutoBattleStageId { get; set; }
    [ProtoMember(6)] public long AutoBattleStopTS { get; set; }
    [ProtoMember(7)] public int AutoBattleNum { get; set; }
    [ProtoMember(8)] public int KillFinalBossNumToday { get; set; }
    [ProtoMember(9)] public int AutoBattleLayerId { get; set; }
    [ProtoMember(10)] public bool AutoBattleUseTickets { get; set; }
    [ProtoMember(11)] public Dictionary<int, int> FinalBossStageExpandInfo { get; set; } = [];
    [ProtoMember(12)] public bool IsFinalBossClear { get; set; }
}

/// <summary>The final boss's properties as texts by key.</summary>
[ProtoContract]
public sealed class ProtoTowerBossProperty : ProtoBase
{
    /// <summary>Two integers joined by a comma under each key.</summary>
    [ProtoMember(1)] public Dictionary<int, string> BossProperty { get; set; } = [];
}
