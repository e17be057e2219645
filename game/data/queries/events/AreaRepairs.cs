namespace Tideward.Data;

/// <summary>The repairs of the guest harbour: when each area's turn is, and what the player's donations have earned her.</summary>
public static class AreaRepairs
{
    /// <summary>The ranking of an area's donors, among all rankings that can be asked for.</summary>
    public const int Ranking = 5;

    /// <summary>Each area has its turn once a season; this is the one of the season that runs at that moment.</summary>
    public static (DateTime Opens, DateTime Closes) WindowAt(this VestaAreaRepairData area, DateTime utc)
    {
        var season = EventOpening.GetActivityListData(ActivityType.VestaOverall);
        var begin = season is null ? utc : TimeConvert.WindowAt(utc, season.ActivityOpenTime, season.ActivityCloseTime).Opens;
        return TimeConvert.WindowAt(begin, area.OpenTime, area.CloseTime);
    }

    public static bool IsOpenAt(this VestaAreaRepairData area, DateTime utc)
    {
        var (opens, closes) = area.WindowAt(utc);
        return opens <= utc && utc < closes;
    }

    public static VestaAreaRepairData? OpenAreaAt(DateTime utc) =>
        Array.Find(DatasManager.Gets<VestaAreaRepairData>(), area => area.IsOpenAt(utc));

    /// <summary>The areas that are repaired, and whose award the player has not taken.</summary>
    public static IEnumerable<VestaAreaRepairData> Unclaimed(ProtoVestaBase? visit, Func<VestaAreaRepairData, int> progress) =>
        DatasManager.Gets<VestaAreaRepairData>().Where(area =>
            visit?.AreaAwardFlags.Contains(area.ID) == false && progress(area) >= area.MaxDonation);

    /// <summary>Everything that the player has given in this season.</summary>
    public static int Donated(ProtoVestaBase? visit) => visit?.AreaDonation.Values.Sum() ?? 0;

    /// <summary>How high the player's donations have brought her, which decides what the event's shop sells her.</summary>
    public static int DonationLevel(ProtoVestaBase? visit) => DatasManager.Gets<VestaDonationLevelData>()
        .Where(step => step.Point <= Donated(visit)).Max(step => (int?)step.Level) ?? 0;
}
