namespace Tideward.Features.Harbour;

// Who is where.
public static partial class BaseCarManager
{
    public static List<ProtoGirl> GetGirlsInRoomByPostion(int pos) => GetProtoMCVRoomByPos(pos)?.Staff() ?? [];

    public static int GetGirlNumLimitByRoomIdAndLevel(int id, int level) => BaseRules.LevelRow(id, level)?.GirlNumLimit ?? 0;

    /// <summary>How many pilots a room can take at its highest level.</summary>
    public static int GetGirlNumLimitByRoompos(int pos) => LevelsOf(pos).Select(row => row.GirlNumLimit).DefaultIfEmpty().Max();

    /// <summary>The level at which a room takes this many pilots; 0 when it never does.</summary>
    public static int GetUnLockLevelByGirlCount(int pos, int count) =>
        LevelsOf(pos).FirstOrDefault(row => row.GirlNumLimit >= count)?.RoomLevel ?? 0;

    public static List<ProtoGirl> GetGirlListInWork() => InRooms(isRest: false);

    public static List<ProtoGirl> GetGirlListInRest() => InRooms(isRest: true);

    public static List<ProtoGirl> GetGirlListIsFree() => [.. Ashore().Where(pilot => pilot.RoomPos < 1)];

    public static List<ProtoGirl> GetGirlListInTeam() => DriversOf(mecha => mecha.BattleGroupId > 0);

    public static List<ProtoGirl> GetGirlListInExpedition() => DriversOf(mecha => mecha.IsExpedition);

    public static List<ProtoGirl> GetGirlsNotInThisRoom(int pos) => [.. Ashore().Where(pilot => pilot.RoomPos != pos)];

    public static List<ProtoGirl> GetGirlsInOtherRoom(int pos) =>
        [.. Ashore().Where(pilot => pilot.RoomPos >= 1 && pilot.RoomPos != pos)];

    public static string? GetGirlIdleAnimationNameInRoom(int pos) => GetProtoMCVRoomByPos(pos)?.Row()?.SpecialAct;

    /// <summary>The room that the pilot is in, her team, or what else she is doing.</summary>
    public static string WhereIs(ProtoGirl pilot)
    {
        const int nowhere = 10013187, onVoyage = 10011178, team = 10012052;
        var mecha = WidgetGroupTools.GetWidgetGroup(pilot);
        return GetMCVRoomDataByRoomPosition(pilot.RoomPos)?.RoomName
            ?? (mecha?.BattleGroupId > 0 ? $"{DataTools.GetLanguageString(team)}{mecha.BattleGroupId}"
                : DataTools.GetLanguageString(mecha?.IsExpedition == true ? onVoyage : nowhere));
    }

    /// <summary>
    /// Chosen pilots come first. The others are sorted by energy (0), by nature (1) or by skills that are useful in the room (2).
    /// Among equals, a pilot who suits the room comes first. Whoever already works or sleeps in another room comes after those who don't:
    /// it would lack her.
    /// </summary>
    public static List<ProtoGirl> SortForRoom(
        IEnumerable<ProtoGirl> pilots, MCVRoomData room, ICollection<ProtoGirl> chosen, int kind, bool descending)
    {
        var sign = descending ? -1 : 1;
        return
        [
            .. pilots.OrderBy(pilot => chosen.Contains(pilot) ? 0 : 1)
                .ThenBy(IsNeededThere)
                .ThenBy(pilot => sign * (kind == 0 ? pilot.Energy : kind == 2 ? GetGirlMCVSkillCountFitRoom(pilot, room) : 0))
                .ThenBy(pilot => NatureOf(pilot) == room.RoomNature ? 0 : 1)
                .ThenBy(pilot => (kind == 1 ? sign : 1) * NatureOf(pilot))
                .ThenByDescending(pilot => GetGirlMCVSkillCountFitRoom(pilot, room))
                .ThenByDescending(pilot => pilot.Energy),
        ];

        bool IsNeededThere(ProtoGirl pilot) =>
            GetProtoMCVRoomByPos(pilot.RoomPos) is { ProduceStatus: (int)EBaseCarRoomProduceStatus.eWork } other && other.RoomID != room.ID
            && IsForRest(other.Row()) == IsForRest(room);

        static bool IsForRest(MCVRoomData? kind) => kind?.RoomFunction == EBaseCarRoomClassify.eRoomRest;

        static int NatureOf(ProtoGirl pilot) => DatasManager.Get<GirlData>(pilot.Id)?.MainNature ?? 0;
    }

    /// <summary>How many of the pilot's base skills are useful in a room.</summary>
    public static int GetGirlMCVSkillCountFitRoom(ProtoGirl pilot, MCVRoomData room) =>
        pilot.UsedSkillIDs.Count(skill => IsOfUse(skill, room));

    /// <summary>Whether a base skill helps in a room.</summary>
    public static bool IsOfUse(int skill, MCVRoomData room) => BaseRules.EffectsOfSkill(skill).Any(effect => effect.Fits(room));

    /// <summary>The icons of what the pilot's base skills do, and whether it is of use in a room.</summary>
    public static Dictionary<string, bool> GetAdaptIcons(ProtoGirl pilot, MCVRoomData room) => BaseRules.EffectsOf(pilot)
        .Where(effect => effect.BuffIconType != "")
        .GroupBy(effect => effect.BuffIconType)
        .ToDictionary(effects => effects.Key, effects => effects.Any(effect => effect.Fits(room)));

    /// <summary>What a room would yield with these pilots, beside what it yields with its present crew.</summary>
    public static string PromiseOf(ProtoMCVRoom room, IReadOnlyCollection<ProtoGirl> pilots)
    {
        const int yield = 10051004, otherYield = 10051005, time = 10051006, otherTime = 10051007;
        var now = room.Staff();
        if (room.ProduceSourceInfo is not null)
        {
            return Compare(
                yield, otherYield, staff => staff.Count == 0 ? 0 : YieldWith(room, staff), room.LevelRow()!.EffectCycle);
        }

        if (room.ProduceOrderInfo is null)
            return room.Trait()?.Desc ?? "";

        var hour = new MCVOrderData { TimeLength = 100 };
        var whole = BaseRules.OrderTime(hour, room.Row()!, []);
        return Compare(time, otherTime, staff => (int)(100 * BaseRules.OrderTime(hour, room.Row()!, staff) / whole));

        string Compare(int same, int other, Func<IReadOnlyCollection<ProtoGirl>, int> of, params object[] first)
        {
            var (before, after) = (of(now), of(pilots));
            return before == after || now.Count == 0
                ? DataTools.GetLanguageString(same, [.. first, after])
                : DataTools.GetLanguageString(other, [.. first, before, after]);
        }
    }

    /// <summary>Everything that helps the work in a room: the pilot, or null for a blueprint, and the effect.</summary>
    public static IEnumerable<(ProtoGirl? Pilot, MCVGirlSkillEffectData Effect)> HelpIn(ProtoMCVRoom room)
    {
        if (room.Row() is not { } row)
            return [];
        var skills = room.Staff().SelectMany(pilot => BaseRules.EffectsOf(pilot).Select(effect => ((ProtoGirl?)pilot, effect)));
        var learned = MCVGrilSkillEffectTools.LearnedEffects(Model.protoTechTree).Select(effect => ((ProtoGirl?)null, effect));
        return ByBeingThere(room, row).Concat(skills.Concat(learned).Where(help => help.effect.Fits(row)));
    }

    /// <summary>What everybody can do: lend a hand, and be the right one for the place.</summary>
    private static IEnumerable<(ProtoGirl? Pilot, MCVGirlSkillEffectData Effect)> ByBeingThere(ProtoMCVRoom room, MCVRoomData row)
    {
        const int hand = 10051001, nature = 10051002;
        foreach (var (place, pilot) in room.Staff().Index())
        {
            if (place > 0 && row.RoomFunction != EBaseCarRoomClassify.eRoomRest)
                yield return (pilot, Help(hand, "icon_team-idea", BaseRules.FurtherHand));
            if (pilot.Suits(row))
                yield return (pilot, Help(nature, "icon_heart-plus", row.NatureBonus));
        }

        static MCVGirlSkillEffectData Help(int text, string icon, int percent) =>
            new() { EffectDesc = DataTools.GetLanguageString(text), BuffIconType = icon, Param1 = percent };
    }

    /// <summary>Whether the pilot wants something.</summary>
    public static bool CheckBubble(int girlId) => Model.MCVProtoGirlBubbleDic.GetValueOrDefault(girlId)?.Status
        is BubbleProcessStatus.Bubble or BubbleProcessStatus.AlreadyRandom;

    /// <summary>Whether the answer that the pilot was given has had a result.</summary>
    public static bool CheckBubbleAward(int girlId) => Model.MCVProtoGirlBubbleDic.GetValueOrDefault(girlId)
            is { Status: BubbleProcessStatus.Selected, BubbleInfo: { IsReceived: false } answer }
        && Timestamps.IsPast(answer.CanRecieveTS);

    /// <summary>
    /// The pilots in a room who want something, and those who have something for the player, wherever they are by now.
    /// </summary>
    public static List<int> GetGirlsWhoWait() => [.. Model.MCVProtoGirlBubbleDic.Keys
        .Where(id => Model.Girls.TryGetValue(id, out var pilot)
            && (CheckBubbleAward(id) || (pilot.RoomPos > 0 && CheckBubble(id))))];

    /// <summary>How far the answer is that the pilot was given, from 0 to 1; null while none is under way.</summary>
    public static float? ShareOfAnswer(int girlId)
    {
        if (Model.MCVProtoGirlBubbleDic.GetValueOrDefault(girlId)
                is not { Status: BubbleProcessStatus.Selected, BubbleInfo: { IsReceived: false } answer }
            || DatasManager.TryGet1<MCVGirlBubbleData>(answer.BubbleId) is not { TimeLength: > 0 } row)
            return null;
        var share = 1 + (float)(DataTools.DeltaTime(answer.CanRecieveTS).TotalMinutes / row.TimeLength);
        return share < 1 ? share : null;
    }

    /// <summary>When the last pilot in a rest room will be fresh, and how long that takes her in all.</summary>
    public static (TimeSpan Left, TimeSpan Whole) GetRestRoomMaxTicks(ProtoMCVRoom room)
    {
        if (room.LevelRow() is not { } level || room.Staff() is not { Count: > 0 } staff)
            return default;
        return staff
            .Select(pilot => (Left: RestOf(pilot, room), Whole: RestFrom(energy: 0, pilot, room, level)))
            .Where(rest => rest.Left > TimeSpan.Zero)
            .OrderByDescending(rest => rest.Left).FirstOrDefault();
    }

    /// <summary>How much longer the pilot has to rest.</summary>
    public static TimeSpan RestOf(ProtoGirl pilot, ProtoMCVRoom room)
    {
        if (room.LevelRow() is not { } level || pilot.IsRested())
            return default;
        var since = room.DispatchedGirls.GetValueOrDefault(pilot.Id)?.EnterTimestamp ?? 0;

        // In a base that has run dry nobody has slept since, but in the one room that goes on by itself.
        var slept = IsDry && room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eStop
            ? TimeSpan.FromMilliseconds(Math.Max(0, Model.MCVData!.LeakSourceInfo!.LastCostSourceTimestamp - since))
            : DataTools.DeltaTime(since);
        return RestFrom(pilot.Energy, pilot, room, level) - slept;
    }

    private static TimeSpan RestFrom(int energy, ProtoGirl pilot, ProtoMCVRoom room, MCVUpgradeData level) =>
        TimeSpan.FromMinutes(BaseRules.RestCycles(level, room.Row()!, room.Staff(), pilot, energy) * level.EffectCycle);

    private static IEnumerable<MCVUpgradeData> LevelsOf(int pos) => GetProtoMCVRoomByPos(pos) is { } room
        ? Enumerable.Range(1, BaseRules.HighestRoomLevel)
            .Select(level => BaseRules.LevelRow(room.RoomID, level)).OfType<MCVUpgradeData>()
        : [];

    private static List<ProtoGirl> InRooms(bool isRest) =>
    [
        .. Model.Girls.Values.Where(pilot => GetMCVUpgradeCfgByPos(pilot.RoomPos) is { } level
            && level.ProduceType == EBaseCarRoomClassify.eRoomRest == isRest),
    ];

    /// <summary>Every pilot who is in no team and on no voyage.</summary>
    private static List<ProtoGirl> Ashore() => DriversOf(mecha => mecha is { BattleGroupId: <= 0, IsExpedition: false });

    private static List<ProtoGirl> DriversOf(Func<ProtoWidgetGroup, bool> which) => [.. Model.WidgetGroup.Values.Where(which)
        .Select(mecha => Model.Girls.GetValueOrDefault(mecha.GirlId)).OfType<ProtoGirl>()];

    private static bool Fits(this MCVGirlSkillEffectData effect, MCVRoomData room) =>
        effect.RoomTypeCond > 0 && effect.RoomTypeCond == (int)room.RoomType;

    extension(ProtoGirl pilot)
    {
        public int EnergyLimit() => DatasManager.Get<GirlData>(pilot.Id)?.EnergyLimit ?? 0;

        public bool IsRested() => pilot.Energy >= pilot.EnergyLimit();
    }

    extension(ProtoMCVRoom room)
    {
        public List<ProtoGirl> Staff() =>
            [.. room.DispatchedGirls.Keys.Select(id => Model.Girls.GetValueOrDefault(id)).OfType<ProtoGirl>()];
    }
}
