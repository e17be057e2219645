namespace Tideward.Data;

/// <summary>
/// What the base stores, takes and makes. The client shows it and the server goes by it, so everything follows from the records
/// that are handed in.
/// </summary>
public static class BaseRules
{
    /// <summary>What each pilot on duty after the first adds to the work, in percent.</summary>
    public const int FurtherHand = 30;

    private const int MinuteInMs = 60_000;

    // Types of the effects that base skills and blueprints have.
    private const int RoomEffect = 1;
    private const int ShorterCycle = 2;
    private const int HigherYield = 3;
    private const int MoreIntel = 5;
    private const int WaterStorage = 103, FoodStorage = 106, PowerStorage = 109;
    private const int WaterSaving = 112, FoodSaving = 113, PowerSaving = 114;

    public static int BridgePos => DataTools.GetSystemId("MCVJQRoomPos");

    public static int BridgeId => DataTools.GetSystemId("MCVJQRoomId");

    public static int HighestRoomLevel => DataTools.GetSystemId("BaseCarRoomLevelLimit");

    /// <summary>Water, food and power.</summary>
    public static int[] Supplies => [ItemIds.Water, ItemIds.Food, ItemIds.Power];

    /// <summary>The id of a row that belongs to two things: the digits of one followed by those of the other.</summary>
    public static int JoinedId(int first, int second) => int.Parse($"{first}{second}");

    public static MCVUpgradeData? LevelRow(int roomId, int level) =>
        DatasManager.TryGet1<MCVUpgradeData>(JoinedId(roomId, level));

    public static MCVUpgradeData? LevelRow(this ProtoMCVRoom room) => LevelRow(room.RoomID, room.RoomLevel);

    public static MCVRoomData? Row(this ProtoMCVRoom room) => DatasManager.TryGet1<MCVRoomData>(room.RoomID);

    /// <summary>The room that the base itself brings to a place.</summary>
    public static MCVRoomData? FirstRoomAt(int pos) => Array.Find(DatasManager.Gets<MCVRoomData>(), row => row.RoomPos == pos);

    /// <summary>Whether it can be pulled down, which makes it again what the base brought. What it still is cannot.</summary>
    public static bool CanBeDestroyed(this ProtoMCVRoom room) => room.Row() is { IsBaseRoom: not 1 }
        && room.CurStatus == (int)MCVBaseStatus.Normal && (room.RoomLevel > 1 || room.RoomID != FirstRoomAt(room.RoomPos)?.ID);

    /// <summary>How much of a supply the base can store.</summary>
    public static int StorageLimit(int supply, ProtoMCVBase? harbour, IEnumerable<ProtoMCVRoom> rooms, ProtoTechTree? tech)
    {
        var level = DatasManager.TryGet1<MCVCenterData>(harbour?.CurLevel ?? 0);
        var (own, effect) =
            supply == ItemIds.Water ? (level?.WaterLimit ?? 0, WaterStorage)
            : supply == ItemIds.Food ? (level?.FoodLimit ?? 0, FoodStorage)
            : (level?.PowerLimit ?? 0, PowerStorage);
        return own
            + rooms.Sum(room => room.LevelRow()?.StoreLimit is [var item, var more] && item == supply ? more : 0)
            + MCVGrilSkillEffectTools.LearnedEffects(tech)
                .Where(learned => learned.EffectType == effect)
                .Sum(learned => learned.Param1);
    }

    /// <summary>What the base takes of each supply in an hour.</summary>
    public static Dictionary<int, int> Upkeep(ProtoMCVBase? harbour, IEnumerable<ProtoMCVRoom> rooms, ProtoTechTree? tech)
    {
        var costs = FullUpkeep(harbour, rooms, tech);
        if (harbour?.LowCostInfo?.IsLowCostStatus == true && costs.ContainsKey(ItemIds.Power))
            costs[ItemIds.Power] -= PowerSaved(harbour, rooms, tech);
        return costs;
    }

    /// <summary>How much less power that is in an hour of saving power.</summary>
    public static int PowerSaved(ProtoMCVBase? harbour, IEnumerable<ProtoMCVRoom> rooms, ProtoTechTree? tech) => Share(
        FullUpkeep(harbour, rooms, tech).GetValueOrDefault(ItemIds.Power),
        DatasManager.TryGet1<MCVCenterData>(harbour?.CurLevel ?? 0)?.LowCostPercent ?? 0);

    /// <summary>How much it brings to have saved power for so long: something for each full hour of those that were chosen.</summary>
    public static int YieldOfSaving(this ProtoMCVBase harbour, TimeSpan passed) =>
        (int)Math.Min(passed.TotalHours, harbour.LowCostInfo?.EnterHours ?? 0)
            * (DatasManager.TryGet1<MCVCenterData>(harbour.CurLevel)?.ItemNum ?? 0);

    private static Dictionary<int, int> FullUpkeep(
        ProtoMCVBase? harbour, IEnumerable<ProtoMCVRoom> rooms, ProtoTechTree? tech)
    {
        var costs = new Dictionary<int, int>();
        foreach (var cost in Goods.In(DatasManager.TryGet1<MCVCenterData>(harbour?.CurLevel ?? 0)?.CostSource ?? new int[0, 2]))
            costs[cost.Id] = cost.Count;
        foreach (var cost in rooms.SelectMany(room => Goods.In(room.LevelRow()?.CostSource ?? new int[0, 2])))
        {
            if (costs.ContainsKey(cost.Id))
                costs[cost.Id] += cost.Count;
        }

        foreach (var learned in MCVGrilSkillEffectTools.LearnedEffects(tech).GroupBy(effect => effect.EffectType))
        {
            var supply = learned.Key switch
            {
                WaterSaving => ItemIds.Water,
                FoodSaving => ItemIds.Food,
                PowerSaving => ItemIds.Power,
                _ => 0,
            };
            if (costs.TryGetValue(supply, out var cost))
                costs[supply] = cost - Share(cost, learned.Sum(effect => effect.Param1));
        }

        return costs;
    }

    /// <summary>How long the base takes to reach the next level; null while it does not.</summary>
    public static int? BuildMinutes(this ProtoMCVBase harbour) => harbour.CurStatus == (int)MCVBaseStatus.LevelUP
        ? DatasManager.TryGet1<MCVCenterData>(harbour.CurLevel + 1)?.TimeCostId
        : null;

    /// <summary>How long a room takes to reach the next level or to become another; null while it does neither.</summary>
    public static int? BuildMinutes(this ProtoMCVRoom room) => (MCVBaseStatus)room.CurStatus switch
    {
        MCVBaseStatus.LevelUP => room.LevelRow()?.TimeCostId,
        MCVBaseStatus.Reform => DatasManager.TryGet1<MCVReformData>(JoinedId(room.RoomID, room.DesRoom))?.TimeCostId,
        _ => null,
    };

    /// <summary>What it costs to finish a build that has this many whole minutes left.</summary>
    public static Goods SpeedUpPrice(int minutes)
    {
        var unit = DataTools.GetSystemId("加速单位时长");
        var steps = unit == 0 ? 0 : minutes / unit;
        return Goods.Diamonds((int)Math.Min(DataTools.GetSystemId("加速最大消耗"), (steps + 1L) * DataTools.GetSystemId("加速时长倍率")));
    }

    /// <summary>How long a resource room takes to make something, in milliseconds.</summary>
    public static long Cycle(MCVUpgradeData level, MCVRoomData room, IEnumerable<ProtoGirl> staff, ProtoTechTree? tech)
    {
        var whole = (long)level.EffectCycle * MinuteInMs;
        return whole - whole * Percent(TimeSaving(room, staff, tech)) / 100;
    }

    /// <summary>By what percentage the staff and the blueprints shorten a resource room's cycle.</summary>
    public static int TimeSaving(MCVRoomData room, IEnumerable<ProtoGirl> staff, ProtoTechTree? tech) =>
        EffectsOn(staff, tech).Where(effect => effect.EffectType == ShorterCycle && effect.RoomTypeCond == (int)room.RoomType)
            .Sum(effect => effect.Param1);

    /// <summary>By what percentage they raise the yield of an item.</summary>
    public static int YieldBonus(
        MCVRoomData room, int itemId, IReadOnlyCollection<ProtoGirl> staff, ProtoTechTree? tech) =>
        Hands(room, staff) + EffectsOn(staff, tech)
            .Where(effect => effect.EffectType == HigherYield && effect.Param1 == itemId)
            .Sum(effect => effect.Param2);

    /// <summary>What a cycle adds to the store of a resource room.</summary>
    public static int Yield(MCVRoomFunctionData function, int bonus) =>
        function.ProduceItemNum + Share(function.ProduceItemNum, bonus);

    /// <summary>How long an order takes in a room with this staff, in milliseconds.</summary>
    public static long OrderTime(MCVOrderData order, MCVRoomData room, IReadOnlyCollection<ProtoGirl> staff)
    {
        var whole = (long)order.TimeLength * MinuteInMs;
        return (whole - whole * Percent(Deftness(room, staff)) / 100) * 100 / (100 + Hands(room, staff));
    }

    /// <summary>How much more is done with these pilots than with any single one, in percent.</summary>
    public static int Hands(MCVRoomData room, IReadOnlyCollection<ProtoGirl> staff) =>
        FurtherHand * Math.Max(0, staff.Count - 1) + room.NatureBonus * staff.Count(pilot => pilot.Suits(room));

    /// <summary>Whether the pilot's main nature is the one that the room asks for.</summary>
    public static bool Suits(this ProtoGirl pilot, MCVRoomData room) =>
        room.RoomNature > 0 && DatasManager.TryGet1<GirlData>(pilot.Id)?.MainNature == room.RoomNature;

    /// <summary>The energy that a piece of work costs a pilot, while somebody in the galley may be cooking for her.</summary>
    public static int WorkEnergy(int energy, IEnumerable<ProtoMCVRoom> rooms)
    {
        var meals = rooms.Where(room => room.DispatchedGirls.Count > 0 && room.Trait() is { Trait: RoomTrait.Meals })
            .Select(room => room.Trait()!.Amount).DefaultIfEmpty().Max();
        return energy <= 1 ? energy : energy - Share(energy, meals);
    }

    /// <summary>By what percentage the blueprints raise the yield of an order.</summary>
    public static int OrderBonus(MCVRoomData room, ProtoTechTree? tech) => MCVGrilSkillEffectTools.LearnedEffects(tech)
        .Where(effect => effect.EffectType == MoreIntel && effect.RoomTypeCond == (int)room.RoomType)
        .Sum(effect => effect.Param1);

    /// <summary>What only this room does for those who rest in it; null for most.</summary>
    public static MCVRoomTraitData? Trait(this ProtoMCVRoom room) => DatasManager.TryGet1<MCVRoomTraitData>(room.RoomID);

    /// <summary>What a pilot who rests in a room gains in a cycle. Every help counts, however little she gains alone.</summary>
    public static int RestGain(
        MCVUpgradeData level, MCVRoomData room, IReadOnlyCollection<ProtoGirl> staff, ProtoGirl pilot, int energy)
    {
        var percent = Deftness(room, staff) + (pilot.Suits(room) ? room.NatureBonus : 0)
            + (DatasManager.TryGet1<MCVRoomTraitData>(room.ID) is { } own ? own.Amount * Times(own.Trait) : 0);
        return Math.Max(1, level.EnergyChange + (level.EnergyChange * percent + 99) / 100);

        int Times(RoomTrait trait) => trait switch
        {
            RoomTrait.Company => staff.Count - 1,
            RoomTrait.Solitude => staff.Count == 1 ? 1 : 0,
            RoomTrait.FirstAid => energy < LimitOf(pilot) / 2 ? 1 : 0,
            _ => 0,
        };
    }

    /// <summary>After how many cycles a pilot with that energy is fresh.</summary>
    public static int RestCycles(
        MCVUpgradeData level, MCVRoomData room, IReadOnlyCollection<ProtoGirl> staff, ProtoGirl pilot, int energy)
    {
        var cycles = 0;
        for (var limit = LimitOf(pilot); energy < limit; cycles++)
            energy += RestGain(level, room, staff, pilot, energy);
        return cycles;
    }

    /// <summary>The effects of the base skills that a pilot has in use.</summary>
    public static IEnumerable<MCVGirlSkillEffectData> EffectsOf(ProtoGirl pilot) => pilot.UsedSkillIDs.SelectMany(EffectsOfSkill);

    public static IEnumerable<MCVGirlSkillEffectData> EffectsOfSkill(int skill) =>
        (DatasManager.TryGet1<MCVGirlSkillData>(skill)?.EffectIds ?? [])
            .Select(DatasManager.TryGet1<MCVGirlSkillEffectData>).OfType<MCVGirlSkillEffectData>();

    private static int LimitOf(ProtoGirl pilot) => DatasManager.TryGet1<GirlData>(pilot.Id)?.EnergyLimit ?? 0;

    private static int Deftness(MCVRoomData room, IEnumerable<ProtoGirl> staff) => staff.SelectMany(EffectsOf)
        .Where(effect => effect.EffectType == RoomEffect && effect.RoomTypeCond == (int)room.RoomType)
        .Sum(effect => effect.Param1);

    private static IEnumerable<MCVGirlSkillEffectData> EffectsOn(IEnumerable<ProtoGirl> staff, ProtoTechTree? tech) =>
        MCVGrilSkillEffectTools.LearnedEffects(tech).Concat(staff.SelectMany(EffectsOf));

    /// <summary>Rounded up, in the player's favour: a small room is helped, too.</summary>
    private static int Share(int whole, int percent) => (int)(((long)whole * percent + 99) / 100);

    private static int Percent(int sum) => Math.Clamp(sum, 0, 100);
}
