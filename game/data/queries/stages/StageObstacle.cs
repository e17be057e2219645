/*
 * Turns what LackedBy finds missing for the present player into a short reason, a longer message
 * and, except for a closed area, a way to look up a stage that helps. Before is the way in, and
 * its null means that nothing bars the stage. Area, block and earlier stage come alone, with texts
 * of their own; exploration, stars and limit can come together and share one message.
 */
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
    private const int GoFirstText = 10019181;
    private const int LackingStart = 10011460;
    private const int LackingEnd = 10011461;
    private const int LackingStarsEnd = 10019177;
    private const int LackingExamEnd = 10019183;
    private const int ExploredText = 10011457;
    private const int StarsText = 10011458;
    private const int MustReachText = 10011926;

    /// <summary>
    /// Built anew at each read, so it takes up the User and areas that DataCenter holds at that
    /// moment.
    /// </summary>
    public static StageGuest Player => new(
        DataCenter.Data.User, DataCenter.Data.areas.GetValueOrDefault, DataTools.JudgeStageComplate, DataTools.GetStarCount,
        DataTools.GetBountsValue);

    public static StageObstacle? Before(StageData stage)
    {
        // This only logs: LackedBy gives nothing for area 0, so the stage then counts as open.
        if (stage.AreaID == 0)
            Log.Error("AreaId不允许为0");
        List<StageLack> lacks = [.. stage.LackedBy(Player)];
        switch (lacks)
        {
            case []:
                return null;
            case [StageLack.Area]:
                return new(GetLanguageString(AreaClosedHint), GetLanguageString(AreaClosedText));
            case [StageLack.Block]:
                return new(
                    GetLanguageString(BlockClosedHint), GetLanguageString(BlockClosedText),
                    () => FindUnlockStage(stage.AreaBlockID));
            case [StageLack.StageBefore]:
                var name = DatasManager.Get<StageData>(stage.PreScene)?.Name;
                var before = GetLanguageString(WinFirstStart) + name + GetLanguageString(WinFirstEnd);
                // Looked up at once, since the message names it. If C needs B, B needs A and
                // neither is won, the reason names B while the message names A as well.
                var first = FindFirstLeft(stage);
                return new(before, $"{before}\n{GetLanguageString(GoFirstText, first.Name)}", () => first);
        }

        var lines = string.Join('\n', lacks.SelectMany(lack => Describe(stage, lack)));
        // Stars come first, if a won stage has some left. Otherwise the exam follows, but not
        // while exploration is lacking, and last a mission, which is searched for only when the
        // remedy is called.
        var lacking = GetLanguageString(LackingStart) + lines;

        // No mission gives a star, and none lifts the limit of the mission levels.
        return lacks.Contains(StageLack.Stars) && FindStageWithStarsLeft(stage.AreaID) is { } again
            ? new(lines, lacking + GetLanguageString(LackingStarsEnd), () => again)
            : !lacks.Contains(StageLack.Exploration) && FindExamFor(stage) is { } exam
            ? new(lines, lacking + GetLanguageString(LackingExamEnd), () => exam)
            : new(lines, lacking + GetLanguageString(LackingEnd), () => FindTaskStage(stage));
    }

    /// <summary>
    /// Only Limit reaches the last arm, as the other lacks have returned before. It gives a line
    /// for each level that falls short.
    /// </summary>
    private static IEnumerable<string> Describe(StageData stage, StageLack condition) => condition switch
    {
        StageLack.Exploration =>
        [
            GetLanguageString(ExploredText, Player.Profile.GetTaskCompletePercent(stage.AreaID), stage.NeedProbe),
        ],
        StageLack.Stars => [GetLanguageString(StarsText, DataTools.GetStarCount(stage.AreaID), stage.NeedStars)],
        _ => stage.ShortOfLimit(Player).Select(limit =>
            $"<color=accent>{limit.Kind.GetName()}{GetLanguageString(MustReachText)}{limit.Needed}</color>"),
    };

    /// <summary>
    /// Looks only among stages that the player has a record of, so it can give null.
    /// </summary>
    private static StageData? FindUnlockStage(int blockId) => DataCenter.Data.Stages.Keys
        .Select(DatasManager.TryGet1<StageData>)
        .FirstOrDefault(stage => stage?.SceneType == SceneType.UnlockMission && stage.AreaBlockID == blockId);

    /// <summary>Of the stages that lead there, the one that the player can fight now.</summary>
    private static StageData FindFirstLeft(StageData stage)
    {
        // Stops where the stage before is won or has no row. A circle of unwon stages would never
        // end.
        while (DatasManager.TryGet1<StageData>(stage.PreScene) is { } before && !DataTools.JudgeStageComplate(before.ID))
            stage = before;
        return stage;
    }

    /// <summary>
    /// Only won stages qualify, as GetStarCount counts no others.
    /// </summary>
    private static StageData? FindStageWithStarsLeft(int areaId) => DataTools.GetStoryStages(areaId)
        .FirstOrDefault(stage => DataTools.JudgeStageComplate(stage.ID) && stage.GetStageStar() < DataExt.StarsOfAStage);

    /// <summary>The promotion exam that waits, if the stage asks for a mission level that she can't reach before it.</summary>
    private static StageData? FindExamFor(StageData stage) =>
        DatasManager.TryGet1<RandomMissionLevelData>(Player.Profile.AttackLevel) is { } tier
        && stage.ShortOfLimit(Player).Any(limit =>
            limit.Kind is >= GetLimitType.AttackLevel and <= GetLimitType.AllLevels && limit.Needed > tier.LevelLimit)
            ? DataTools.GetPromotionStage()
            : null;

    /// <summary>A mission that raises the levels that the stage asks for, if there is one, and best in the same area.</summary>
    private static StageData? FindTaskStage(StageData stage)
    {
        List<GetLimitType> levels = [.. stage.ShortOfLimit(Player).Select(limit => limit.Kind)];
        // Fewest levels without experience wins, and the area only breaks ties: a mission
        // elsewhere that raises both needed levels (0, true) beats one nearby that raises one (1,
        // false). If only exploration or stars are lacking, levels is empty and the area alone
        // decides.
        return StageProgress.GetMissionStages()
            .Where(task =>
                (task.IsNormalTask() || task.SceneType == SceneType.DailyMission) && !UICommonData.hideStageIds.Contains(task.ID))
            .MinBy(task => (levels.Count(level => task.ExpFor(level) == 0), task.AreaID != stage.AreaID));
    }
}
