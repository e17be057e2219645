using Tideward.Features.Building;
using Tideward.Features.Lights;
using Tideward.Features.Recruiting;

namespace Tideward.Features.Tasks;

/// <summary>Announces progress in tasks where most of it happens: on the chart, at the sonar, in the works and in the street.</summary>
public sealed class TaskNotices : FeatureManager
{
    private const float Interval = 0.5f;

    /// <summary>The ready ones come first; the others can be seen on the page.</summary>
    private const int MostAtOnce = 3;

    private float wait;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>Whether nothing covers the page, and no lesson is running.</summary>
    public static bool IsGoodMoment() =>
        OLUIPage.GetTopPage() is { IsIdle: true } and (ChapterPage or RecruitCharapterPage or RecruitWidgetPage or ActivityPage)
        && GuideManager.instance is not { isGuiding: true };

    protected override void OnStep()
    {
        wait -= Clock.RealDelta;
        if (wait > 0 || Model is not { User: not null })
            return;
        wait = Interval;
        if (Model.changedDailyMissions.Count + Model.changedWeeklyMissions.Count + Model.changedActivityDailyMissions.Count > 0
            && IsGoodMoment())
            Tell();
    }

    private static void Tell()
    {
        var moved = Model.changedDailyMissions.DistinctBy(task => task.Id)
            .Select(task => Model.protoAreaDailyMission.GetValueOrDefault(task.Id))
            .OfType<ProtoAreaDailyMission>().Select(task => (task.Process, Entry: TaskEntry.Of(task)))
            .Concat(Model.changedWeeklyMissions.DistinctBy(task => task.Id)
                .Select(task => Model.protoWeeklyMission.GetValueOrDefault(task.Id)).OfType<ProtoWeeklyMission>()
                .Select(task => (task.Process, Entry: WeeklyEntryOf(task))))
            .Concat(Model.changedActivityDailyMissions.DistinctBy(task => task.Id)
                .Where(task => DatasManager.TryGet1<RevozudDailyData>(task.Id)?.ActivityID == SeasonMissions.Lights)
                .Select(task => (task.Process, Entry: TaskEntry.Of(task))))
            .Where(task => task.Process > 0 && task.Entry is { State: not RewardGetState.Received })
            .Select(task => task.Entry!).OrderBy(task => task.Rank).Take(MostAtOnce).ToList();
        Model.changedDailyMissions.Clear();
        Model.changedWeeklyMissions.Clear();
        Model.changedActivityDailyMissions.Clear();
        if (moved.Count > 0 && DataTools.CheckButtonOpen(ButtonOpenType.ChapterTask))
            OLUIPage.ShowPage<TaskAlertPage>(moved);
    }

    private static TaskEntry? WeeklyEntryOf(ProtoWeeklyMission task) =>
        TaskEntry.Of(task) is { } entry ? entry with { Title = $"{TaskEntry.DayOf(task)}・{entry.Title}" } : null;
}
