namespace Tideward.Features.Main;

/// <summary>The seasons to which a dot shows the way: the player has not been there this year, or something waits for her.</summary>
public static class SeasonNews
{
    public static bool IsAny => DatasManager.Gets<ActivityListData>().Any(IsLit);

    public static bool IsLit(ActivityListData row) => IsNew(row) || OpenDoorOf(row) is { IsLit: true };

    /// <summary>The player goes through its door.</summary>
    public static void See(Door door)
    {
        if (EventOpening.GetActivityListData(door.Event) is not { } row || !IsNew(row))
            return;
        LocalUserStorage.seenSeasons[row.ID] = YearOf(row);
        if (!door.RemembersStory)
            HeardScenes.Forget(row);
        LocalUserStorage.Flush();
    }

    private static bool IsNew(ActivityListData row) =>
        LocalUserStorage.seenSeasons.GetValueOrDefault(row.ID) != YearOf(row) && OpenDoorOf(row) is not null;

    /// <summary>Only the seasons of the chart's list count, not their halves.</summary>
    private static Door? OpenDoorOf(ActivityListData row) => row.ResourcesName != "" && Doors.Of(row.ActivityType) is { } door
        && DataTools.CheckButtonOpen(door.Feature) && row.ActivityOpen(out _) ? door : null;

    private static int YearOf(ActivityListData row) => Timestamps.WindowNow(row.ActivityOpenTime, row.ActivityCloseTime).Opens.Year;
}
