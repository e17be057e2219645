using System.Globalization;

namespace Tideward.Features.Harbour;

/// <summary>
/// The questions that the pages of the base have about the player's records. <see cref="BaseRules"/> has the calculations that
/// the server makes too.
/// </summary>
public static partial class BaseCarManager
{
    /// <summary>With less of a supply nothing else is as urgent.</summary>
    public const int FewHours = 2;

    /// <summary>A supply that lasts longer needs no word.</summary>
    private const int ManyHours = 8;

    private const int LongTimeText = 10013155;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>Where the bridge stands. It has no record of its own: its level is the base's.</summary>
    public static int jianqiaoPos => BaseRules.BridgePos;

    public static int jianqiaoId => BaseRules.BridgeId;

    public static int GetWaterLimitCount() => LimitOf(ItemIds.Water);

    public static int GetFoodLimitCount() => LimitOf(ItemIds.Food);

    public static int GetPowerLimitCount() => LimitOf(ItemIds.Power);

    public static int LimitOf(int supply) =>
        BaseRules.StorageLimit(supply, Model.MCVData, Model.MCVRoomsDic.Values, Model.protoTechTree);

    public static Dictionary<int, int> GetAssetCost() =>
        BaseRules.Upkeep(Model.MCVData, Model.MCVRoomsDic.Values, Model.protoTechTree);

    /// <summary>How much less power an hour takes while the base saves it.</summary>
    public static int GetPowerSaved() =>
        BaseRules.PowerSaved(Model.MCVData, Model.MCVRoomsDic.Values, Model.protoTechTree);

    /// <summary>A supply has run out, and everything stands still.</summary>
    public static bool IsDry => Model.MCVData?.LeakSourceInfo?.IsLeakSourceStatus == true;

    /// <summary>The supplies must have become less since the server was asked.</summary>
    public static bool IsUpkeepDue => Model.MCVData?.LeakSourceInfo is { IsLeakSourceStatus: false } supplies
        && DataTools.DeltaTime(supplies.LastCostSourceTimestamp).TotalHours >= 1;

    /// <summary>Whatever a page shows of the base may be otherwise by now.</summary>
    public static bool IsAnythingDue => IsUpkeepDue || Model.MCVRoomsDic.Values.Any(IsDue);

    /// <summary>What the lists of the base show and time changes: supplies, energy, and what only the server can tell.</summary>
    public static object Situation => (
        IsAnythingDue, DataTools.GetItemNum(ItemIds.Water), DataTools.GetItemNum(ItemIds.Food), DataTools.GetItemNum(ItemIds.Power),
        Model.Girls.Values.Sum(static pilot => pilot.Energy));

    /// <summary>Shows the base as it is by now, and asks the server first where only that can tell.</summary>
    public static void Follow(Action show)
    {
        if (IsAnythingDue)
            ServerManager.GetMCVInfo().successAction = _ => show();
        else
            show();
    }

    /// <summary>
    /// Nothing gets a base that has run dry back to work until the player stops saving power: neither what she could collect nor what she
    /// holds already.
    /// </summary>
    public static bool NeedsLight => IsDry && IsSavingPower
        && Array.FindAll(BaseRules.Supplies, static supply => HoursLeft(supply) == 0) is var missing
        && (missing.Length == 0 || missing.Any(static supply => !HasEnoughToCollect(supply)));

    /// <summary>For how many whole hours the present amount of a supply lasts; null when the base uses none of it.</summary>
    public static int? HoursLeft(int supply) =>
        GetAssetCost().GetValueOrDefault(supply) is > 0 and var cost ? DataTools.GetItemNum(supply) / cost : null;

    /// <summary>How much of a supply lies in the rooms that make it, until the player collects it.</summary>
    public static int Uncollected(int supply) => Model.MCVRoomsDic.Values.Sum(room => room.Store().GetValueOrDefault(supply));

    /// <summary>What the player should know about her supplies, and whether a base that has run dry can be restarted.</summary>
    public static (string Text, bool CanRecover) SupplyTip()
    {
        const int restocked = 10013157, plenty = 10013158, opening = 10013159, lastDrop = 10013163;
        const int hoursLeft = 10013160, collectSoon = 10013161, lastHour = 10013162, allOfThem = 10013186, changeShift = 10051010;
        const int nobodyThere = 10051022, toBed = 10051025, inTheDark = 10051027, inATeam = 10051028, noBed = 10051029;
        const int lessThanAnHour = 10051030, restockedInTheDark = 10051033;
        (int Supply, int First, int Next)[] names =
            [(ItemIds.Food, 10012089, 0), (ItemIds.Water, 10012094, 10013164), (ItemIds.Power, 10012095, 10013165)];

        var left = names.Select(name => (name, Hours: HoursLeft(name.Supply))).Where(each => each.Hours is not null).ToList();
        if (Model.MCVData is null || left.Count == 0)
            return ("", false);
        var least = left.Min(each => each.Hours!.Value);
        if ((!IsDry || least == 0) && RoomThatNeedsHands is { } empty)
            return (DataTools.GetLanguageString(nobodyThere, empty.Row()!.RoomName), false);
        if (NeedsLight)
            return (DataTools.GetLanguageString(least > 0 ? restockedInTheDark : inTheDark), false);
        if (IsDry)
        {
            return least > 0
                ? (DataTools.GetLanguageString(restocked), true)
                : (WayOutOfWant([.. left.Where(static each => each.Hours == 0).Select(static each => each.name.Supply)]), false);
        }

        // While some of what runs out lies in a room, collecting it helps sooner than any shift.
        var isReady = left.Exists(each => each.Hours == least && Uncollected(each.name.Supply) > 0);
        var canWait = least >= FewHours || !isReady;
        if (canWait && RoomThatNeedsAShift is not null)
            return (DataTools.GetLanguageString(changeShift), false);
        if (canWait && RoomToSleepIn is not null)
            return (DataTools.GetLanguageString(toBed), false);
        if (WornOutRooms.FirstOrDefault(room => least >= ManyHours
            || (!isReady && left.Exists(each => each.Hours == least && each.name.Supply == SupplyFrom(room)))) is { } worn)
            return (DataTools.GetLanguageString(HasReliefInATeam(worn) ? inATeam : noBed), false);
        if (least >= ManyHours)
            return (DataTools.GetLanguageString(plenty), false);

        int[] scarce = [.. left.Where(each => each.Hours == least)
            .Select((each, place) => place == 0 ? each.name.First : each.name.Next)];
        if (scarce.Length == names.Length)
            scarce = [allOfThem];
        var end = (isReady, least) switch
        {
            (false, 0) => lessThanAnHour,
            (false, _) or (_, >= 5) => hoursLeft,
            (_, >= 2) => collectSoon,
            (_, 1) => lastHour,
            _ => lastDrop,
        };
        return (
            DataTools.GetLanguageString(opening) + string.Concat(scarce.Select(DataTools.GetLanguageString))
                + DataTools.GetLanguageString(end, least),
            false);
    }

    /// <summary>
    /// What the player can do while a dry base has nothing left of these, and nobody ashore can be sent to make it: the base brings forth
    /// all that it uses, so she collects it, waits for it, or calls somebody off a team.
    /// </summary>
    private static string WayOutOfWant(int[] missing)
    {
        const int collect = 10013156, wait = 10051031, allFight = 10051032;
        return DataTools.GetLanguageString(
            missing.Any(static supply => Uncollected(supply) > 0) ? collect
            : GetGirlListInTeam().Count == 0 || Model.MCVRoomsDic.Values.Any(room =>
                room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork && missing.Contains(SupplyFrom(room))) ? wait
            : allFight);
    }

    /// <summary>With what lies in the rooms, a supply would last for an hour.</summary>
    private static bool HasEnoughToCollect(int supply) => GetAssetCost().GetValueOrDefault(supply)
        <= DataTools.GetItemNum(supply) + Uncollected(supply);

    /// <summary>How many hours of saving power are left today.</summary>
    public static int SavingHoursLeft(ProtoMCVLowCostInfo? saving) =>
        Math.Max(0, DataTools.GetSystemId("LowCostPerDayLimit") - (int)(saving?.HaveUsedHours ?? 0));

    /// <summary>Whether the work rests because the player is saving power.</summary>
    public static bool IsSavingPower => Model.MCVData?.LowCostInfo?.IsLowCostStatus == true;

    public static TimeSpan SavingLeft(ProtoMCVLowCostInfo saving) =>
        TimeSpan.FromHours(saving.EnterHours) - DataTools.DeltaTime(saving.EnterLowCostTimestamp);

    /// <summary>How much of the hours that the player has chosen is still to come, from 0 to 1.</summary>
    public static float ShareOfSavingLeft => Model.MCVData?.LowCostInfo is { IsLowCostStatus: true, EnterHours: > 0 } saving
        ? Math.Clamp((float)(SavingLeft(saving).TotalHours / saving.EnterHours), 0, 1)
        : 0;

    public static Color ColorOf(int supply) => Color.FromHex(
        supply == ItemIds.Water ? 0x7AD3C3 : supply == ItemIds.Food ? 0x9CCB6B : 0xFFC145);

    public static int GetDiamondCountByTime(int minutes) => BaseRules.SpeedUpPrice(minutes).Count;

    /// <summary>Hours, minutes and seconds; what takes a day or more says so.</summary>
    public static string GetTimeStringByTimeSpan(TimeSpan time) => time.ToString(
        time.TotalDays >= 1 ? DataTools.GetLanguageString(LongTimeText) : "hh':'mm':'ss", CultureInfo.InvariantCulture);
}
