namespace Tideward.Data;

/// <summary>The stars of the battles of events and of the weekly meetings, which their own records keep.</summary>
public static class SeasonStars
{
    private static readonly SceneType[] Starred =
    [
        SceneType.StoryMission, SceneType.RevozudShadow, SceneType.KelpraCollab, SceneType.SummerMemories, SceneType.CriticalPoint,
        SceneType.LunarSurfaceRampage, SceneType.VestaStage, SceneType.CharacterStory, SceneType.WeeklyDungeon,
    ];

    extension(StageData stage)
    {
        /// <summary>
        /// Whether its battle is judged by three conditions. On a map, the whole map is, and an exploration is won for its prizes alone.
        /// </summary>
        public bool HasStars => stage.MapID == 0 && Starred.Contains(stage.SceneType)
            && DatasManager.TryGet1<RoleStageData>(stage.ID)?.RoleStageType != RoleStageData.Exploration;
    }

    extension(DataTools)
    {
        public static int GetActivityStarMarkByStage(int stage)
        {
            var model = DataCenter.Data;
            var marks = DatasManager.Gets<ActivityRevozudData>().Where(row => row.StageID == stage || row.EmptyStageID == stage)
                .Select(row => model.activity.GetValueOrDefault(row.ActivityID)?.ActivityMissions.GetValueOrDefault(row.ID)?.StarMark);
            var roads = DatasManager.Gets<ActivityCriticalPointData>().Where(row => row.StageID == stage)
                .Select(row => model.CriticalPointActivityMissions.GetValueOrDefault(row.ID)?.StarMark);
            return marks.Concat(roads).Max() ?? GuestMark(stage) ?? model.protoWeeklyStages.GetValueOrDefault(stage)?.StarMark
                ?? SummerMark(SummerLine.RowOf(stage)?.ID);
        }
    }

    private static int? GuestMark(int stage) =>
        Array.Find(DatasManager.Gets<VestaStageData>(), row => row.StageID == stage) is { } row
        ? DataCenter.Data.protoVestaChapterDic.GetValueOrDefault(row.Chapter).MarkOf(row.Level, row.Order)
        : null;

    private static int SummerMark(int? row) => DataCenter.Data.protoBikiniStages
        .Concat<ISummerStage>(DataCenter.Data.protoBikiniStageMissions)
        .FirstOrDefault(record => record.Id == row)?.StarMark ?? 0;
}
