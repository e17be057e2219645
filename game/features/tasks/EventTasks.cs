namespace Tideward.Features.Tasks;

/// <summary>
/// What an event asks of the player, on tabs of its own beside the ordinary tasks and achievements while it runs. An event brings
/// its own list: a class that derives from this is found automatically. One with a page for them needs none.
/// </summary>
public abstract class EventTasks(ActivityType season)
{
    private static readonly EventTasks[] All =
        [.. TypeCatalog.All(typeof(EventTasks)).Select(type => (EventTasks)Activator.CreateInstance(type)!)];

    /// <summary>The tasks of the event that runs now; null when there are none.</summary>
    public static EventTasks? Present =>
        Array.Find(All, each => EventOpening.GetActivityListData(each.Season)?.ActivityOpen(out _) == true);

    public ActivityType Season => season;

    /// <summary>What the player can do today. While there is nothing, there is no tab either.</summary>
    public abstract IEnumerable<TaskEntry> Tasks { get; }

    public abstract IEnumerable<AchievementDataView> Achievements { get; }

    /// <summary>The pilot who asks for the tasks, the picture of her room, and what she says.</summary>
    public abstract (int Pilot, string Room, string Words) Speaker { get; }
}

/// <summary>Whether a task of the present event is done and not yet claimed.</summary>
public static class EventTaskNews
{
    extension(DataTools)
    {
        public static bool JudgeActivityDailyMissionNew() =>
            EventTasks.Present?.Tasks.Any(task => task.State == RewardGetState.Completed) == true;
    }
}
