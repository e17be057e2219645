/*
 * Plays one ChartNews as a chain of waits. Play draws the state before the news, then shows
 * finished stages, lifts the clouds of opened blocks and reveals arrivals, in that order. Stage
 * markers are placed through Put, which sets their lock and tap handler. Drawing that needs the
 * old levels runs inside WithFormerLevels; from RefreshLevels on, the present ones count.
 */
namespace Tideward.Features.Chapters;

/// <summary>
/// Lays out an area's chart as the player last saw it, and then plays what has happened since. A tap or a key ends its pauses.
/// </summary>
public sealed class ChartShow(ChapterMap map, AreaData area, ChartNews news, Action<ChapterStageLevel> markerTapped)
{
    private const string WeeklyGate = "周常副本";
    private const float OpeningPause = 0.67f;
    private const float WonSeconds = 0.8f;
    private const float FadeOutSeconds = 1.5f;
    private const float BlockSeconds = 1.2f;
    private const float RevealInterval = 0.2f;
    private const float RevealPause = 0.5f;

    private readonly ChapterMapObj chart = map.stageObj!;

    /// <summary>
    /// Is not reset once true: Pause then returns without waiting a frame, so one tap cuts the
    /// remaining pauses of this show too.
    /// </summary>
    private bool isHurried;

    public IEnumerator<Wait> Play(bool skipWaiting)
    {
        if (news.IsEmpty)
        {
            LayOutAsBefore();
            yield break;
        }

        WithFormerLevels(LayOutAsBefore);
        if (!skipWaiting)
            yield return Wait.For(Pause(OpeningPause));
        map.ZoomTo(null);

        if (news.Finished.Count > 0)
        {
            WithFormerLevels(() => news.Finished.ForEach(stage => Put(stage)?.ShowHideEffect()));
            var isStory = news.Finished.TrueForAll(stage => stage.SceneType == SceneType.StoryMission);
            ShowRoute(travels: news.Finished.Exists(stage => stage.SceneType == SceneType.StoryMission));
            // One bounty among the finished stages makes isStory false, so a story win and a
            // withdrawn bounty together wait 1.5 s, not 0.8 s, while the route still travels.
            yield return Wait.For(Pause(isStory ? WonSeconds : FadeOutSeconds));
            // Story markers stay. A replaced mission loses its marker here and, if still shown,
            // gets a fresh one from Put below.
            foreach (var stage in news.Finished.Where(stage => stage.SceneType != SceneType.StoryMission))
                chart.levels.RemoveByStage(stage);
        }

        foreach (var block in news.Opened.Select(chart.GetBlock).OfType<ChartBlock>())
        {
            map.stage!.GlideTo(block.Place, map.stage.Zoom);
            block.LiftClouds();
            yield return Wait.For(Pause(BlockSeconds));
        }

        // Has to come before the reveals and outside WithFormerLevels, so that levels are judged
        // by the present unlock mission.
        RefreshLevels();
        // Goes through Shown, not Arrived: that leaves out story stages of other areas and adds
        // older stages that clouds had covered.
        foreach (var (place, stage) in news.Shown.Where(stage => news.Arrived.Contains(stage) || WasClouded(stage)).Index())
        {
            Put(stage)?.ShowNewEffect(isFirst: place == 0);
            yield return Wait.For(Pause(RevealInterval));
        }

        if (news.Arrived.Count > 0)
            yield return Wait.For(Pause(RevealPause));
    }

    private static bool IsLocked(StageData stage) => UICommonData.lockStageIds.Contains(stage.ID)
        || (stage.SceneType == SceneType.StoryMission && !DataTools.MayEnter(stage))
        || (StageStart.DungeonOf(stage) is { } dungeon && !DataTools.CheckDungeonUnlocked(dungeon));

    private IEnumerator<Wait> Pause(float seconds)
    {
        for (var left = seconds; left > 0 && !isHurried; left -= Clock.Delta)
        {
            yield return Wait.Frame;
            isHurried = Input.AnyWentDown;
        }
    }

    private bool WasClouded(StageData stage) => news.Opened.Exists(block => block.ID == stage.AreaBlockID);

    // Never across a wait: an answer may replace the player's record, and the page may close.
    private void WithFormerLevels(Action draw)
    {
        var user = DataCenter.Data.User;
        var newest = user.NewUnlockMissionId;
        user.NewUnlockMissionId = news.FormerUnlockMission ?? newest;
        try
        {
            draw();
        }
        finally
        {
            // Runs even if draw throws, so the former mission never stays in the user's data.
            user.NewUnlockMissionId = newest;
        }
    }

    private void RefreshLevels()
    {
        foreach (var row in ChartNews.BlocksOf(area))
            chart.GetBlock(row)?.Refresh(row);
        chart.levels.RefreshAllLevel();
    }

    private void LayOutAsBefore()
    {
        var openBlocks = DataCenter.Data.areas.GetValueOrDefault(area.ID)?.AreaBlock ?? [];
        foreach (var row in ChartNews.BlocksOf(area))
        {
            var block = chart.GetBlock(row);
            block?.Refresh(row);
            // A block that is open in the data but still news is drawn shut, until Play lifts its
            // clouds.
            block?.IsOpen = openBlocks.Contains(row.ID) && !news.Opened.Contains(row);
        }

        foreach (var marker in chart.levels.Markers.Where(marker => marker.GetData() is { } stage && !news.Shown.Contains(stage)))
            marker.Node.Destroy();
        foreach (var stage in news.Shown)
        {
            var isArriving = news.Arrived.Contains(stage);
            var isStory = stage.SceneType == SceneType.StoryMission;
            // An arriving story stage is visible but locked, another arriving stage stays hidden
            // until its reveal, and a stage in a newly opened block is hidden either way.
            Put(stage, stillLocked: isArriving && isStory)?.Node.Active = !WasClouded(stage) && (isStory || !isArriving);
        }

        // Must follow the loop above, which hides a replaced mission because it is also arriving;
        // its marker has to be visible for the closing effect.
        news.Finished.ForEach(stage => Put(stage)?.Node.Active = true);
        PutWeeklyMaps();
        ShowRoute(travels: false);
    }

    private void PutWeeklyMaps()
    {
        if (!DataTools.CheckButtonOpen(WeeklyGate))
            return;
        foreach (var point in DataTools.GetWeeklyMapDatas(area.ID).Where(point => Timestamps.IsNow(point.OpenTime, "")))
        {
            var marker = chart.levels.Get(point.RegionMapLocation, autoCreate: true);
            marker?.SetData(point);
            marker?.button.OnClick = _ => markerTapped(marker);
        }
    }

    private void ShowRoute(bool travels) => chart.ShowRoute([.. DataTools.GetStoryStages(area.ID)], travels);

    private ChapterStageLevel? Put(StageData stage, bool stillLocked = false)
    {
        // Without an anchor at the stage's location there is no marker, so callers must accept
        // null.
        if (chart.levels.GetByStage(stage, autoCreate: true) is not { } marker)
            return null;
        marker.SetData(stage, stillLocked || IsLocked(stage));
        marker.button.OnClick = _ => markerTapped(marker);
        return marker;
    }
}
