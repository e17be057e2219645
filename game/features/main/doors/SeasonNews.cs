namespace Tideward.Features.Main;

/// <summary>Whether a season runs that the player has not been to this year. A dot shows the way there until she has.</summary>
public static class SeasonNews
{
    public static bool IsAny => DatasManager.Gets<ActivityListData>().Any(IsNew);

    /// <summary>The player goes through its door.</summary>
    public static void See(ActivityType season)
    {
        if (EventOpening.GetActivityListData(season) is not { } row || !IsNew(row))
            return;
        LocalUserStorage.seenSeasons[row.ID] = YearOf(row);
        LocalUserStorage.Flush();
    }

    /// <summary>Only the seasons of the chart's list count, not their halves.</summary>
    public static bool IsNew(ActivityListData row) => row.ResourcesName != ""
        && LocalUserStorage.seenSeasons.GetValueOrDefault(row.ID) != YearOf(row)
        && Doors.Of(row.ActivityType) is { } door && DataTools.CheckButtonOpen(door.Feature) && row.ActivityOpen(out _);

    private static int YearOf(ActivityListData row) => Timestamps.WindowNow(row.ActivityOpenTime, row.ActivityCloseTime).Opens.Year;
}
