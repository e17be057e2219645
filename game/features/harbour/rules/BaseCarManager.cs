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

    public static Color ColorOf(int supply) =>
        supply == ItemIds.Water ? Palette.Glass : supply == ItemIds.Food ? Color.FromHex(0x9CCB6B) : Palette.Buoy;

    public static int GetDiamondCountByTime(int minutes) => BaseRules.SpeedUpPrice(minutes).Count;

    /// <summary>Hours, minutes and seconds; what takes a day or more says so.</summary>
    public static string GetTimeStringByTimeSpan(TimeSpan time) => time.ToString(
        time.TotalDays >= 1 ? DataTools.GetLanguageString(LongTimeText) : "hh':'mm':'ss", CultureInfo.InvariantCulture);
}
