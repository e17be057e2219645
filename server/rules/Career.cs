/*
 * Keeps and reads a player's career numbers. Count turns certain deeds into ledger statistics;
 * Figure answers for one statistic and History builds a whole table, both worked out afresh on
 * each call from profile counters, records and the ledger. The weapon, armour and own-mecha
 * figures rest on Collected, which reads the collection entries that Belongings.AddPiece writes,
 * not the pieces in the bag.
 */
namespace Tideward.Server;

/// <summary>The figures of the profile: read off the player's records where they can be, and otherwise from her ledger.</summary>
[CountsDeeds]
internal static class Career
{
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        // Nullable, so that a deed without a statistic gives null instead of some member of the
        // enum, and the ledger is left alone.
        DisplayType? statistic = deed switch
        {
            Deed.BattleWon => DisplayType.Victories,
            Deed.BattleLost => DisplayType.Defeats,
            Deed.EnemyDefeated => DisplayType.EnemiesKilled,
            Deed.SkillCast => DisplayType.SkillsCast,
            Deed.StageWon => DisplayType.MissionsCompleted,
            Deed.FriendMade => DisplayType.FriendsMade,
            _ => null,
        };
        if (statistic is { } known)
            player.Ledger.Count(known, amount);
    }

    /// <summary>
    /// SSR takes in UR as well. For armour, the offset from ChestArmours plus one gives the
    /// equipment type, 1 for the first of the four and 4 for the last, so both enums must keep
    /// their order. Whatever has no arm here is read from the ledger and shows 0 until something is
    /// counted there, so a new statistic needs an arm or a counter.
    /// </summary>
    public static int Figure(Player player, DisplayType statistic) => statistic switch
    {
        DisplayType.NormalMissionsCompleted => player.Profile.NormalMissionCompleteCount,
        DisplayType.UrgentMissionsCompleted => player.Profile.HotMissionCompleteCount,
        DisplayType.BattlesFought => player.Profile.BattleTimes,
        DisplayType.SSRPilots => Pilots(player, GirlQualityType.SSR) + Pilots(player, GirlQualityType.UR),
        DisplayType.SRPilots => Pilots(player, GirlQualityType.SR),
        DisplayType.RPilots => Pilots(player, GirlQualityType.R),
        DisplayType.NPilots => Pilots(player, GirlQualityType.N),
        DisplayType.BulwarkWeaponsCollected => Weapons(player, EquipSubType.BulwarkWeapon),
        DisplayType.OneHandWeapons => Weapons(player, EquipSubType.OneHandWeapon),
        DisplayType.RaidWeapons => Weapons(player, EquipSubType.RaidWeapon),
        DisplayType.AssaultWeapons => Weapons(player, EquipSubType.AssaultWeapon),
        DisplayType.MachineGunWeapons => Weapons(player, EquipSubType.MachineGunWeapon),
        DisplayType.SubmachineWeapons => Weapons(player, EquipSubType.ChargeWeapon),
        DisplayType.ArtilleryWeapons => Weapons(player, EquipSubType.ArtilleryWeapon),
        DisplayType.SniperWeapons => Weapons(player, EquipSubType.SniperWeapon),
        DisplayType.LauncherWeapons => Weapons(player, EquipSubType.LauncherWeapon),

        // These four stand in the order of the equipment types that follow the weapon.
        >= DisplayType.ChestArmours and <= DisplayType.Accessories =>
            Collected(player).Count(row => (int)row.EquipType == statistic - DisplayType.ChestArmours + 1),
        DisplayType.MembersAtFullLevel =>
            player.All<ProtoGirl>().Count(pilot => pilot.Level >= MultiLevelDatasUtils.maxGirlLevel),
        DisplayType.MembersAtFullStars =>
            player.All<ProtoGirl>().Count(pilot => pilot.StarLevel >= MultiLevelDatasUtils.maxStarLevel),
        DisplayType.SkillsAtFullLevel =>
            player.All<ProtoGirl>()
                .SelectMany(pilot => pilot.SkillLeveList.Values).Count(level => level >= MultiLevelDatasUtils.MaxSkillLevel),
        _ => player.Ledger.Statistics.GetValueOrDefault(statistic),
    };

    /// <summary>
    /// Voyages started are those finished plus those now Accepted: 7 and 2 give 9. A cancelled one
    /// drops out, because its post goes back to NoAccept. Rooms count the steps above level 1, so
    /// levels 1, 3 and 0 give 0 + 2 + 0; without the Max, a room at 0 would take one off.
    /// </summary>
    public static Dictionary<HistoricalRecordTypes, int> History(Player player) => new()
    {
        [HistoricalRecordTypes.DaysLoggedIn] = player.Ledger.DaysPlayed,
        [HistoricalRecordTypes.Pilots] = player.All<ProtoGirl>().Count,
        [HistoricalRecordTypes.PilotsAtFullStars] = Figure(player, DisplayType.MembersAtFullStars),
        [HistoricalRecordTypes.Skins] = player.All<ProtoGirl>().Sum(pilot => pilot.Skins.Count),
        [HistoricalRecordTypes.BountyBattles] =
            player.Profile.NormalMissionCompleteCount + player.Profile.HotMissionCompleteCount,
        [HistoricalRecordTypes.ExclusiveMachinesCollected] = OwnMecha(player),
        [HistoricalRecordTypes.MobileBaseTechUpgrades] = player.All<ProtoTechTree>().Sum(tree => tree.TechDic.Values.Sum()),
        [HistoricalRecordTypes.ExpeditionsStarted] = player.Ledger.Deeds.GetValueOrDefault($"{Deed.VoyageFinished}")
            + player.All<ProtoExpeditionMission>().Count(post => post.MissionStatus == ExpeditionMissionStatus.Accepted),
        [HistoricalRecordTypes.MobileBaseRoomUpgrades] = player.All<ProtoMCVRoom>().Sum(room => Math.Max(0, room.RoomLevel - 1)),
    };

    /// <summary>The pilots' own designs of which the player has had every piece.</summary>
    private static int OwnMecha(Player player)
    {
        var collected = Collected(player).Select(row => row.ID).ToHashSet();
        // A place in a set is filled by any one piece that its orders show. If place 1 shows
        // pieces 11 and 12 and place 2 shows 21, then 12 and 21 complete the set, but 11 and 12 do
        // not.
        return DatasManager.Gets<RoleDevelopFrontData>()
            .Select(set => RoleDevelopData.Of(set.RoleDevelopFrontID))
            .Count(set => set.GroupBy(order => order.RoleDevelopPos)
                .All(place => place.SelectMany(order => Goods.In(order.RoleDevelopShow)).Any(piece => collected.Contains(piece.Id))));
    }

    /// <summary>
    /// A pilot whose id has no GirlData row compares as null and is counted under no quality.
    /// </summary>
    private static int Pilots(Player player, GirlQualityType quality) =>
        player.All<ProtoGirl>().Count(pilot => DatasManager.TryGet1<GirlData>(pilot.Id)?.GirlQualityType == quality);

    private static int Weapons(Player player, EquipSubType kind) => Collected(player).Count(row => row.EquipSubType == kind);

    /// <summary>
    /// An entry stands for a design. Repeats only raise its CollectCount, which is not read here,
    /// so three copies of one weapon count as 1. Entries without a WidgetData row are dropped.
    /// </summary>
    private static IEnumerable<WidgetData> Collected(Player player) => player.All<ProtoCollect>()
        .Where(entry => entry.CollectType == CollectTypes.Widget)
        .Select(entry => DatasManager.TryGet1<WidgetData>(entry.Id))
        .OfType<WidgetData>();
}
