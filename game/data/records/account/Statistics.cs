using ProtoBuf;

namespace Tideward.Data;

/// <summary>One statistic of the player's profile: <c>Id</c> names the statistic, <c>Count</c> its value.</summary>
[ProtoContract]
public sealed class ProtoPlayerInfo : ProtoBase, IStoredRecord
{
    public static string TableName => "playerInfo";

    [ProtoMember(1)] public DisplayType Id { get; set; }
    [ProtoMember(2)] public int ConfigId { get; set; }
    [ProtoMember(3)] public int Count { get; set; }
}

/// <summary>The statistics of the profile.</summary>
public enum DisplayType
{
    None = 0,
    MissionsCompleted = 1,
    NormalMissionsCompleted = 2,
    UrgentMissionsCompleted = 3,
    EnemiesKilled = 4,
    HighestDamageInBattle = 5,
    HighestDamageInCampaign = 6,
    SkillsCast = 7,
    SSRPilots = 8,
    SRPilots = 9,
    RPilots = 10,
    NPilots = 11,
    BulwarkWeaponsCollected = 12,
    OneHandWeapons = 13,
    RaidWeapons = 14,
    AssaultWeapons = 15,
    MachineGunWeapons = 16,
    SubmachineWeapons = 17,
    ArtilleryWeapons = 18,
    SniperWeapons = 19,
    LauncherWeapons = 20,
    ChestArmours = 21,
    LegArmours = 22,
    BackMounts = 23,
    Accessories = 24,
    MembersAtFullLevel = 25,
    MembersAtFullStars = 26,
    SkillsAtFullLevel = 27,
    BattlesFought = 28,
    Victories = 29,
    Defeats = 30,
    FriendsMade = 31,
    GuildSignIns = 32,
}

/// <summary>
/// The player's history summary (shown by the anniversary pages): a value per <c>HistoricalRecordTypes</c> member.
/// </summary>
[ProtoContract]
public sealed class ProtoHistoryView : ProtoBase
{
    [ProtoMember(1)] public Dictionary<HistoricalRecordTypes, int> HistoricalRecordDatas { get; set; } = [];
}

/// <summary>The figures of the player's history summary.</summary>
public enum HistoricalRecordTypes
{
    None = 0,
    DaysLoggedIn = 1,
    PilotsAtFullStars = 2,
    Skins = 3,
    ExclusiveMachinesCollected = 4,
    MobileBaseTechUpgrades = 5,
    ExpeditionsStarted = 6,
    BountyBattles = 7,
    Pilots = 8,
    MobileBaseRoomUpgrades = 9,
}
