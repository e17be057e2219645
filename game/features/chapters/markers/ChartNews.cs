using static Tideward.UI.UICommonData;

namespace Tideward.Features.Chapters;

/// <summary>What an area's chart shows now, and what of that is news to the player.</summary>
/// <param name="Shown">The stages that have a marker.</param>
/// <param name="Arrived">Those that are new or newly unlocked, in order; also story stages of other areas.</param>
/// <param name="Finished">Stages won for the first time, and missions that are gone or replaced.</param>
/// <param name="Opened">The area's blocks that are newly open.</param>
public sealed record ChartNews(
    List<StageData> Shown, List<StageData> Arrived, List<StageData> Finished, List<AreaBlockData> Opened)
{
    public bool IsEmpty => Arrived.Count + Finished.Count + Opened.Count == 0;

    /// <summary>The unlock mission that was the newest before, when there is a newer one now. Levels are judged by it.</summary>
    public int? FormerUnlockMission { get; private init; }

    public static IEnumerable<AreaBlockData> BlocksOf(AreaData area) =>
        area.BlockID.Select(id => DatasManager.Get<AreaBlockData>(id)).OfType<AreaBlockData>();

    /// <summary>Whether the stage has a marker on its area's chart.</summary>
    public static bool Shows(StageData stage) => ShownStages(stage.AreaID).Contains(stage);

    /// <summary>The stages that have a marker on any chart.</summary>
    public static HashSet<StageData> ShownAnywhere() => [.. DataCenter.Data.areas.Keys.SelectMany(ShownStages)];

    /// <summary>Reads the model's change logs and empties them, so that each change is played once.</summary>
    public static ChartNews Take(AreaData area)
    {
        var shown = ShownStages(area.ID);
        List<AreaBlockData> opened = [.. BlocksOf(area).Where(block => newBlockIds.Contains(block.ID))];
        var elsewhere = StagesOf(DataCenter.StageRecords.Keys)
            .Where(stage => stage.AreaID != area.ID && stage.SceneType == SceneType.StoryMission && IsNew(stage));
        var news = new ChartNews(
            shown,
            [.. elsewhere, .. shown.Where(stage => IsNew(stage) || IsReplaced(stage) || WasReleased(stage))],
            [.. StagesOf(DataCenter.StageRecords.Keys.Union(DataCenter.AreaMissionRecords.Keys))
                .Where(stage => stage.AreaID == area.ID && (IsFirstWin(stage) || IsReplaced(stage) || IsWithdrawn(stage)))],
            opened)
        {
            FormerUnlockMission = oldUnlockMissionId < 0 ? null : oldUnlockMissionId,
        };

        DataCenter.StageRecords.Clear();
        DataCenter.AreaMissionRecords.Clear();
        newHideStageIds.Clear();
        newLockStageIds.Clear();
        newBlockIds.Clear();
        oldUnlockMissionId = -1;
        return news;
    }

    /// <summary>The stage that the player had chosen if it is still to be played, and otherwise the newest of the story.</summary>
    public StageData? StageToSelect(StageData? chosen) =>
        chosen is not null && (chosen.SceneType == SceneType.WeeklyDungeon || Shown.Except(Finished).Contains(chosen))
            ? chosen
            : Arrived.FindLast(stage => stage.SceneType == SceneType.StoryMission)
                ?? Arrived.FindLast(stage => stage.SceneType == SceneType.AreaUnlockMission);

    /// <summary>The story is shown whole in the open blocks, so that the player sees her stars and what lies ahead.</summary>
    private static List<StageData> ShownStages(int area)
    {
        SceneType[] missions = [SceneType.DailyMission, SceneType.UrgentBounty, SceneType.MobileBasePreMission];
        return
        [
            .. DataTools.GetStoryStages(area).Where(stage => stage.IsAreaBlockOpen())
                .Concat(DataTools.GetAreaStages(area, SceneType.None, normalTask: true)
                    .Where(stage => !hideStageIds.Contains(stage.ID)))
                .Concat(missions.SelectMany(kind => DataTools.GetAreaStages(area, kind)))
                .Concat(DataTools.GetPromotionStage() is { } promotion && promotion.AreaID == area ? [promotion] : [])
                .Concat(DataTools.GetStages(area, SceneType.None, noFinish: true))
                .Where(stage => stage.RegionMapLocation != 0)
                .Distinct(),
        ];
    }

    private static IEnumerable<StageData> StagesOf(IEnumerable<int> ids) =>
        ids.Select(DatasManager.TryGet1<StageData>).OfType<StageData>().Where(stage => stage.RegionMapLocation != 0);

    private static bool IsNew(StageData stage) => DataCenter.AreaMissionRecords.TryGetValue(stage.ID, out var mission)
        ? mission is null
        : DataCenter.StageRecords.TryGetValue(stage.ID, out var record) && record is null
            && !DataTools.JudgeStageComplate(stage.ID);

    private static bool WasReleased(StageData stage) => newHideStageIds.Contains(stage.ID) || newLockStageIds.Contains(stage.ID);

    private static bool IsFirstWin(StageData stage) =>
        stage.SceneType is not (SceneType.PersonalDungeon or SceneType.WeeklyDungeon or SceneType.MobileBasePreMission)
        && DataCenter.StageRecords.GetValueOrDefault(stage.ID) is { CompleteCount: 0 }
        && DataTools.JudgeStageComplate(stage.ID);

    private static bool IsReplaced(StageData stage) =>
        EarlierMission(stage) is { } earlier
        && DataCenter.Data.protoAreaMission.TryGetValue(stage.ID, out var now)
        && now.CreateTime != earlier.CreateTime;

    private static bool IsWithdrawn(StageData stage) =>
        EarlierMission(stage) is not null && !DataCenter.Data.protoAreaMission.ContainsKey(stage.ID);

    private static ProtoAreaMission? EarlierMission(StageData stage) =>
        hideStageIds.Contains(stage.ID) ? null : DataCenter.AreaMissionRecords.GetValueOrDefault(stage.ID);
}
