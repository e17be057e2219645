using System.Globalization;

namespace Tideward.Features.Harbour;

/// <summary>
/// What the pages of the base ask of the player's records. <see cref="BaseRules"/> has the sums that the server does too.
/// </summary>
public static partial class BaseCarManager
{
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

    /// <summary>For so many whole hours what is there of a supply keeps the base going; null when it takes none.</summary>
    public static int? HoursLeft(int supply) =>
        GetAssetCost().GetValueOrDefault(supply) is > 0 and var cost ? DataTools.GetItemNum(supply) / cost : null;

    /// <summary>Of the hours in which the base can save power on a day.</summary>
    public static int SavingHoursLeft(ProtoMCVLowCostInfo? saving) =>
        Math.Max(0, DataTools.GetSystemId("LowCostPerDayLimit") - (int)(saving?.HaveUsedHours ?? 0));

    public static TimeSpan SavingLeft(ProtoMCVLowCostInfo saving) =>
        TimeSpan.FromHours(saving.EnterHours) - DataTools.DeltaTime(saving.EnterLowCostTimestamp);

    public static Color ColorOf(int supply) =>
        supply == ItemIds.Water ? Color.FromHex(0x7AD3C3) : supply == ItemIds.Food ? Color.FromHex(0x9CCB6B) : Color.FromHex(0xFFC145);

    public static int GetDiamondCountByTime(int minutes) => BaseRules.SpeedUpPrice(minutes).Count;

    /// <summary>Hours, minutes and seconds; what takes a day or more says so.</summary>
    public static string GetTimeStringByTimeSpan(TimeSpan time) => time.ToString(
        time.TotalDays >= 1 ? DataTools.GetLanguageString(LongTimeText) : "hh':'mm':'ss", CultureInfo.InvariantCulture);
}
