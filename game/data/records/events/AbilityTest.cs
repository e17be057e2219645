using ProtoBuf;

namespace Tideward.Data;

/// <summary>The player's aptitude test state.</summary>
[ProtoContract]
public sealed class ProtoATPlayer : ProtoBase, IStoredRecord
{
    public static string TableName => "atplayer";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int AssistEnergy { get; set; }
    [ProtoMember(3)] public long LastCalcEnergyTS { get; set; }
    [ProtoMember(4)] public Dictionary<int, int> ATBattleCountDic { get; set; } = [];
    [ProtoMember(5)] public int LastChallengeBossConfId { get; set; }
    [ProtoMember(6)] public long LastChallengeEffeciveTS { get; set; }
    [ProtoMember(7)] public Dictionary<int, int> MonsterDamageInfo { get; set; } = [];

    /// <summary>The boss of the last fight, -1 when it was won.</summary>
    [ProtoMember(8)] public long PreBossUuid { get; set; }

    /// <summary>The last boss for which the player called help, from its end until she has seen the results; else 0.</summary>
    [ProtoMember(9)] public long EndedCall { get; set; }
}

/// <summary>A boss of the ability test with the damage that each player has dealt to it.</summary>
[ProtoContract]
public sealed class ProtoATBossInfo : ProtoBase, IStoredRecord
{
    public static string TableName => "atbossinfo";

    [ProtoMember(1)] public long Id { get; set; }
    [ProtoMember(2)] public long OriginPlayerID { get; set; }
    [ProtoMember(3)] public int BossConfID { get; set; }
    [ProtoMember(4)] public long KillerPlayerID { get; set; }
    [ProtoMember(5)] public Dictionary<long, int> DamageValueDic { get; set; } = [];
    [ProtoMember(6)] public long StartBossBattleTS { get; set; }
    [ProtoMember(7)] public int BornRuleID { get; set; }
    [ProtoMember(8)] public Dictionary<int, int> MonserDamageInfo { get; set; } = [];
    [ProtoMember(9)] public bool IsSendKillAward { get; set; }
    [ProtoMember(10)] public bool IsSendRankAward { get; set; }
}

/// <summary>
/// Help lists as boss ids: bosses the player asked others to fight, bosses others asked the player to fight, bosses the player
/// helped with, and when the invitations were last refreshed.
/// </summary>
[ProtoContract]
public sealed class ProtoATAssistRecord : ProtoBase, IStoredRecord
{
    public static string TableName => "atassistrecord";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public List<long> IInitiateOthersLst { get; set; } = [];
    [ProtoMember(3)] public List<long> OthersInviteMeLst { get; set; } = [];
    [ProtoMember(4)] public List<long> IHelpedOthersLst { get; set; } = [];
    [ProtoMember(5)] public long LastRefreshOthersInviteMeLstTS { get; set; }
}

/// <summary>The help lists of the ability test as boss cards.</summary>
[ProtoContract]
public sealed class ProtoATRecordForView : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public List<ATBossView> IInitiateOthersLst { get; set; } = [];
    [ProtoMember(3)] public List<ATBossView> OthersInviteMeLst { get; set; } = [];
    [ProtoMember(4)] public List<ATBossView> IHelpedOthersLst { get; set; } = [];
    [ProtoMember(5)] public long LastRefreshOthersInviteMeLstTS { get; set; }
}

/// <summary>
/// A boss card: its id, finder's name and id, row id, status, damage by player id, when it appeared, its rule, and damage per
/// monster part. The remaining time shown is computed from <c>StartBossBattleTS</c> and the rule.
/// </summary>
[ProtoContract]
public sealed class ATBossView : ProtoBase
{
    [ProtoMember(1)] public long Id { get; set; }
    [ProtoMember(2)] public string OriginPlayerName { get; set; } = "";
    [ProtoMember(3)] public int BossConfID { get; set; }
    [ProtoMember(4)] public ATBossStatus BossStatus { get; set; }
    [ProtoMember(5)] public Dictionary<long, int> DamageValueDic { get; set; } = [];
    [ProtoMember(6)] public long StartBossBattleTS { get; set; }
    [ProtoMember(7)] public int BornRuleID { get; set; }
    [ProtoMember(8)] public Dictionary<int, int> MonserDamageInfo { get; set; } = [];
    [ProtoMember(9)] public long OriginPlayerId { get; set; }
}

/// <summary>Whether a boss of the ability test can be fought.</summary>
public enum ATBossStatus
{
    WAITING = 0,
    INBATTLE = 1,
    EXPIRE = 2,
}

/// <summary>The damage ranking of a boss: its id, finder's name, row id, the ranked players and the killer's id.</summary>
[ProtoContract]
public sealed class ProtoATBossRankView : ProtoBase
{
    [ProtoMember(1)] public long Id { get; set; }
    [ProtoMember(2)] public string OriginPlayerName { get; set; } = "";
    [ProtoMember(3)] public int BossConfID { get; set; }
    [ProtoMember(5)] public List<ATBossRankAwardView> RankInfo { get; set; } = [];
    [ProtoMember(6)] public long KillerId { get; set; }
}

/// <summary>One ranked player: id, name, icon and damage dealt.</summary>
[ProtoContract]
public sealed class ATBossRankAwardView : ProtoBase
{
    [ProtoMember(1)] public long PlayerId { get; set; }
    [ProtoMember(2)] public string PlayerName { get; set; } = "";
    [ProtoMember(3)] public int ViewIcon { get; set; }
    [ProtoMember(4)] public int DamageValue { get; set; }
}
