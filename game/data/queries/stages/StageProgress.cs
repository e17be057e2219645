using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>Which stages are won, which are on offer, and where the story is. An area id below 1 means every area.</summary>
public static class StageProgress
{
    private const int LowLevelGap = 4;

    /// <summary>How much a lunch adds to the strength of the pilot who eats it.</summary>
    private const float Lunch = 0.05f;
    private const int MostLunches = 4;

    extension(DataTools)
    {
        public static bool JudgeStageComplate(int stageId) => IsStageComplete(stageId, 0);

        /// <summary>Whether the stage has been won more than <paramref name="checkNum"/> times.</summary>
        public static bool IsStageComplete(int stageIndex, int checkNum)
        {
            if (DataCenter.Data.Stages.TryGetValue(stageIndex, out var record))
                return record.CompleteCount > checkNum;
            if (DatasManager.DataUtils.GetActivityCriticalPointDataByStageID(stageIndex) is not { } row)
                return false;

            // Lessons ask this in every frame, so nothing is allocated.
            foreach (var mission in DataCenter.Data.CriticalPointActivityMissions.Values)
            {
                if (mission.Id == row.ID)
                    return mission.CompleteCount > checkNum;
            }

            return false;
        }

        /// <summary>
        /// For every loss at a stage of the story except the first stage, the galley sends a lunch until the stage is won, so
        /// that no player gets stuck.
        /// </summary>
        public static float GetLunchStrength(int stageId) =>
            Lunch * Math.Clamp((DataCenter.Data.Stages.GetValueOrDefault(stageId)?.Losses ?? 0) - 1, 0, MostLunches);

        public static bool IsStageComplete(IEnumerable<int> stageIndices) => stageIndices.All(JudgeStageComplate);

        /// <summary>The stage that the server holds as running; 0 for none.</summary>
        public static int GetFightingStageIndex() => DataCenter.Data.User?.Battle_StageId ?? 0;

        public static bool IsStageFighting(int stageIndex) => stageIndex == GetFightingStageIndex();

        public static IEnumerable<StageData> GetStoryStages(int areaId) =>
            DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission && stage.LiesIn(areaId));

        public static int GetStarCount(int areaId) =>
            GetStoryStages(areaId).Where(stage => JudgeStageComplate(stage.ID)).Sum(DataExt.GetStageStar);

        public static int GetStarTotal(int areaId) =>
            DataExt.StarsOfAStage * GetStoryStages(areaId)
                .Count(stage => areaId >= 1 || DataCenter.Data.areas.ContainsKey(stage.AreaID));

        /// <summary>The last stage of the story that is won, or the first that is not.</summary>
        public static StageData? GetMaxStage(bool isComplete)
        {
            StageData? lastWon = null;
            var stage = DatasManager.Get<StageData>(FirstStage);
            while (stage is not null && JudgeStageComplate(stage.ID))
            {
                lastWon = stage;
                stage = stage.ProcessID == 0 ? null : DatasManager.Get<StageData>(stage.ProcessID);
            }

            return isComplete ? lastWon : stage;
        }

        public static bool IsStoryOver => GetMaxStage(isComplete: false) is null;

        /// <summary>The seasons wait for it: by then the player has met all who tell of them.</summary>
        public static int StageBeforeSeasons => 30107;

        /// <summary>The stage with whose win the sea comes back.</summary>
        public static int LastStage
        {
            get
            {
                var last = FirstStage;
                while (DatasManager.TryGet1<StageData>(last) is { ProcessID: not 0 and var next })
                    last = next;
                return last;
            }
        }

        public static AreaData? GetLastArea() =>
            DataCenter.Data.areas is { Count: > 0 } areas ? DatasManager.Get<AreaData>(areas.Keys.Max()) : null;

        /// <summary>Whether a win leads to a place where the player has not been yet. The story may have been faster.</summary>
        public static bool OpensSomethingNew(int stage) => DatasManager.Gets<UnlockMissionData>().Any(unlock =>
            unlock.StageID == stage
            && DataCenter.Data.areas.GetValueOrDefault(unlock.AreaID)?.AreaBlock.Contains(unlock.AreaBlckID) != true);

        public static UnlockMissionData? GetNewUnlockMission() =>
            DataCenter.Data.User.NewUnlockMissionId is not 0 and var id ? DatasManager.Get<UnlockMissionData>(id) : null;

        /// <summary>Stages below this level are shown as no match for the player.</summary>
        public static int GetLowStageLevel() => DataCenter.Data.User.Level - (
            GetNewUnlockMission() is { } newest
            && DatasManager.Gets<UnlockMissionData>()
                .Where(unlock => unlock.ID < newest.ID)
                .MaxBy(unlock => unlock.ID) is { } before
                ? newest.UnlockLevel - before.UnlockLevel
                : LowLevelGap);

        /// <summary>The stages that have a record, by level. <see cref="SceneType.None"/> takes every kind.</summary>
        public static List<StageData> GetStages(int areaId, SceneType type, bool noFinish = false, bool reverse = false) =>
            InLevelOrder(
                DataCenter.Data.Stages.Keys.Select(DatasManager.TryGet1<StageData>).OfType<StageData>().Where(stage =>
                    stage.IsOfKind(type)
                    && stage.LiesIn(areaId)
                    && (stage.SceneType == SceneType.PersonalDungeon
                        ? stage.RegionMapLocation != 0
                        : !noFinish || !JudgeStageComplate(stage.ID))),
                reverse);

        /// <summary>The missions on offer that have a place on the map, by level.</summary>
        public static List<StageData> GetAreaStages(int areaId, SceneType type, bool normalTask = false, bool reverse = false) =>
            InLevelOrder(
                GetMissionStages()
                    .Where(stage => stage.IsOfKind(type) && stage.RegionMapLocation != 0 && (!normalTask || stage.IsNormalTask()))
                    .Concat(type == SceneType.MobileBasePreMission ? GetMCVPreTaskStageList() : [])
                    .Where(stage => stage.LiesIn(areaId)),
                reverse);

        public static List<StageData> GetMCVPreTaskStageList() =>
        [
            .. DataCenter.Data.PreBaseCarStageList.Select(id => DatasManager.Get<StageData>(id)).OfType<StageData>()
                .Where(stage => DataCenter.Data.areas.ContainsKey(stage.AreaID)),
        ];

        public static List<WeeklyMapData> GetWeeklyMapDatas(int areaId) =>
            [.. DatasManager.Gets<WeeklyMapData>().Where(point => point.AreaID == areaId)];

        public static StageData? GetPromotionStage() =>
            DataCenter.Data.User.PromotionMissionId is not 0 and var id ? DatasManager.Get<StageData>(id) : null;

        public static bool CheckShowPromotionStage(StageData? promotionStage) =>
            promotionStage?.LiesIn(UICommonData.areaId) ?? false;
    }

    /// <summary>Whether the stage counts for how much of all stories somebody knows.</summary>
    public static bool TellsStory(this StageData stage) => stage.SceneType
        is SceneType.StoryMission or SceneType.UnlockMission or SceneType.CharacterStory or SceneType.AreaUnlockMission;

    internal static IEnumerable<StageData> GetMissionStages() =>
        DataCenter.Data.protoAreaMission.Values.Select(DataExt.GetStageData).OfType<StageData>();

    internal static bool LiesIn(this StageData stage, int areaId) => areaId < 1 || stage.AreaID == areaId;

    private static bool IsOfKind(this StageData stage, SceneType type) => type == SceneType.None || stage.SceneType == type;

    private static List<StageData> InLevelOrder(IEnumerable<StageData> stages, bool reverse)
    {
        var ordered = stages.OrderBy(stage => stage.GetLevel()).ThenBy(stage => stage.ID);
        return [.. reverse ? ordered.Reverse() : ordered];
    }
}
