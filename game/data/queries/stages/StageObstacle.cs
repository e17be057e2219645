using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>What keeps the player out of a stage: in short, at length, and perhaps with a stage that helps.</summary>
internal sealed record StageObstacle(string Reason, string Message, Func<StageData?>? Remedy = null)
{
    private const int AreaClosedHint = 10010663;
    private const int AreaClosedText = 10010662;
    private const int BlockClosedHint = 10010664;
    private const int BlockClosedText = 10011455;
    private const int WinFirstStart = 10011923;
    private const int WinFirstEnd = 10011924;
    private const int LackingStart = 10011460;
    private const int LackingEnd = 10011461;
    private const int LackingStarsEnd = 10019177;
    private const int ExploredText = 10011457;
    private const int StarsText = 10011458;
    private const int MustReachText = 10011926;

    public static StageObstacle? Before(StageData stage)
    {
        if (stage.AreaID == 0)
        {
            Log.Error("AreaId不允许为0");
            return null;
        }

        if (!DataCenter.Data.areas.TryGetValue(stage.AreaID, out var area))
            return new(GetLanguageString(AreaClosedHint), GetLanguageString(AreaClosedText));
        if (DataTools.JudgeStageComplate(stage.ID))
            return null;
        if (stage.SceneType == SceneType.StoryMission && !area.IsAreaBlockOpen(stage))
        {
            var question = GetLanguageString(BlockClosedText);
            return new(GetLanguageString(BlockClosedHint), question, () => FindUnlockStage(stage.AreaBlockID));
        }

        if (stage is { SceneType: not SceneType.GuideMission, PreScene: not 0 } && !DataTools.JudgeStageComplate(stage.PreScene))
        {
            var name = DatasManager.Get<StageData>(stage.PreScene)?.Name;
            var before = GetLanguageString(WinFirstStart) + name + GetLanguageString(WinFirstEnd);
            return new(before, before);
        }

        var lines = string.Join('\n', UnmetConditions(stage, area));
        if (lines.Length == 0)
            return null;

        // No mission gives a star.
        var lacking = GetLanguageString(LackingStart) + lines;
        return DataTools.GetStarCount(area.Id) < stage.NeedStars && FindStageWithStarsLeft(area.Id) is { } again
            ? new(lines, lacking + GetLanguageString(LackingStarsEnd), () => again)
            : new(lines, lacking + GetLanguageString(LackingEnd), () => FindTaskStage(stage.AreaID));
    }

    private static IEnumerable<string> UnmetConditions(StageData stage, ProtoArea area)
    {
        if (area.GetTaskCompletePercent() is var explored && explored < stage.NeedProbe)
            yield return string.Format(GetLanguageString(ExploredText), explored, stage.NeedProbe);
        if (DataTools.GetStarCount(area.Id) is var stars && stars < stage.NeedStars)
            yield return string.Format(GetLanguageString(StarsText), stars, stage.NeedStars);
        if (stage.GetLimitValue() is var limit && stage.GetLimitCurrentValue() < limit)
            yield return $"<color=#FFAA55>{stage.GetLimitTypeName()}{GetLanguageString(MustReachText)}{limit}</color>";
    }

    private static StageData? FindUnlockStage(int blockId) => DataCenter.Data.Stages.Keys
        .Select(DatasManager.TryGet1<StageData>)
        .FirstOrDefault(stage => stage?.SceneType == SceneType.UnlockMission && stage.AreaBlockID == blockId);

    private static StageData? FindStageWithStarsLeft(int areaId) => DataTools.GetStoryStages(areaId)
        .FirstOrDefault(stage => DataTools.JudgeStageComplate(stage.ID) && stage.GetStageStar() < DataExt.StarsOfAStage);

    private static StageData? FindTaskStage(int areaId) => StageProgress.GetMissionStages()
        .Where(stage =>
            (stage.IsNormalTask() || stage.SceneType == SceneType.DailyMission) && !UICommonData.hideStageIds.Contains(stage.ID))
        .MinBy(stage => stage.AreaID != areaId);
}
