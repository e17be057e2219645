using ProtoBuf;

namespace Tideward.Data;

/// <summary>A run up the talent tower. The life of pilots and monsters carries over from tier to tier.</summary>
[ProtoContract]
public sealed class ProtoTalentTower : ProtoBase, IStoredRecord
{
    public static string TableName => "talenttower";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CurDifficulty { get; set; }
    [ProtoMember(3)] public int CurTier { get; set; }
    [ProtoMember(4)] public int MaxDifficulty { get; set; }

    /// <summary>Who climbs it. Outside of a run, who would go now.</summary>
    [ProtoMember(5)] public Dictionary<int, ProtoRoleBattleGroup> CurGirls { get; set; } = [];

    [ProtoMember(6)] public Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; } = [];
    [ProtoMember(7)] public List<ProtoBattleMonsterStatus> CurMonstersHP { get; set; } = [];

    /// <summary>
    /// The team that the player has formed for this tower today while all were well. Until then her first team climbs it.
    /// </summary>
    [ProtoMember(222)] public List<int> OwnTeam { get; set; } = [];
}

/// <summary>The talent tower challenges used.</summary>
[ProtoContract]
public sealed class ProtoTalentPlayer : ProtoBase, IStoredRecord
{
    public static string TableName => "talentplayer";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int ChallengeTimes { get; set; }
}
