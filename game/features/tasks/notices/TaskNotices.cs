using Tideward.Features.Building;
using Tideward.Features.PersonalStory;
using Tideward.Features.Recruiting;

namespace Tideward.Features.Tasks;

/// <summary>Announces progress in tasks where most of it happens: on the chart, at the sonar, in the works, at
/// the pilots' own stories and at events.</summary>
public sealed class TaskNotices : FeatureManager
{
    private const float Interval = 0.5f;

    /// <summary>The ready ones come first. Those that find no room come in the next window, the others can be seen on the page.</summary>
    private const int MostAtOnce = 3;

    private float wait;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// Whether nothing lies over the page, not even a window, and no lesson is running. On the chart they would lie over the list of
    /// tasks.
    /// </summary>
    public static bool IsGoodMoment() => OLUIPage.GetTopPage() is { IsIdle: true } page && OLUIPage.GetLastPage() == page
        && (page is ChapterPage { IsTaskListOpen: false } or RecruitCharapterPage or RecruitWidgetPage or PersonalStoryPage
            || (EventTasks.Present is { } season && Doors.Before(page)?.Event == season.Season))
        && GuideManager.instance is not { isGuiding: true };

    /// <summary>They were cut off before the player could read them.</summary>
    public static void TellAgain(IEnumerable<TaskEntry> unread)
    {
        foreach (var task in unread)
        {
            if (task.Tab == DailyTaskUI.DayTab)
                Model.changedDailyMissions.Add(new() { Id = task.Id });
            else if (task.Tab == DailyTaskUI.WeekTab)
                Model.changedWeeklyMissions.Add(new() { Id = task.Id });
            else
                Model.changedActivityDailyMissions.Add(new() { Id = task.Id });
        }
    }

    protected override void OnStep()
    {
        wait -= Clock.RealDelta;
        if (wait > 0 || Model is not { User: not null })
            return;
        wait = Interval;
        if (Model.changedDailyMissions.Count + Model.changedWeeklyMissions.Count + Model.changedActivityDailyMissions.Count > 0
            && IsHandFree() && IsGoodMoment())
            Tell();
    }

    /// <summary>None comes while the player presses something, or waits for what a press has begun.</summary>
    private static bool IsHandFree() => Pointer.Enabled && !Input.PointerHeld && !Input.PointerWentUp;

    private static void Tell()
    {
        var day = Model.changedDailyMissions.DistinctBy(task => task.Id)
            .Select(task => Model.protoAreaDailyMission.GetValueOrDefault(task.Id)).OfType<ProtoAreaDailyMission>()
            .Select(TaskEntry.Of).OfType<TaskEntry>();
        var week = Model.changedWeeklyMissions.DistinctBy(task => task.Id)
            .Select(task => Model.protoWeeklyMission.GetValueOrDefault(task.Id)).OfType<ProtoWeeklyMission>()
            .Select(WeeklyEntryOf).OfType<TaskEntry>();
        var season = (EventTasks.Present?.Tasks ?? [])
            .Where(task => Model.changedActivityDailyMissions.Exists(changed => changed.Id == task.Id))
            .Select(task => task with { Tab = DailyTaskUI.SeasonTab });
        var moved = day.Concat(week).Concat(season)
            .Where(task => task is { Done: > 0, State: not RewardGetState.Received })
            .OrderBy(task => task.Rank).ToList();
        var late = moved.Skip(MostAtOnce).Where(task => task.State == RewardGetState.Completed)
            .ToLookup(task => task.Tab, task => task.Id);
        Model.changedDailyMissions.RemoveAll(task => !late[DailyTaskUI.DayTab].Contains(task.Id));
        Model.changedWeeklyMissions.RemoveAll(task => !late[DailyTaskUI.WeekTab].Contains(task.Id));
        Model.changedActivityDailyMissions.RemoveAll(task => !late[DailyTaskUI.SeasonTab].Contains(task.Id));
        if (moved.Count > 0 && DataTools.CheckButtonOpen(ButtonOpenType.ChapterTask))
            OLUIPage.ShowPage<TaskAlertPage>(moved.Take(MostAtOnce).ToList());
    }

    private static TaskEntry? WeeklyEntryOf(ProtoWeeklyMission task) =>
        TaskEntry.Of(task) is { } entry ? entry with { Title = $"{TaskEntry.DayOf(task)}・{entry.Title}" } : null;
}
