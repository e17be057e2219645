namespace Tideward.Data;

// The stars of a stage, and how much of an area is done. Shares are fractions of 1.
public static partial class DataExt
{
    public const int StarsOfAStage = 3;

    private const int WinText = 10010703;

    public static int GetStarValue(int index) => 1 << index;

    public static bool CheckStarMark(int index, int mark) => (mark & GetStarValue(index)) != 0;

    public static int GetStarMark(this StageData stage) => DataCenter.Data.Stages.GetValueOrDefault(stage.ID)?.StarMark ?? 0;

    public static bool IsStarComplate(this StageData stage, int index) => CheckStarMark(index, stage.GetStarMark());

    public static int GetStageStar(this StageData stage) => int.PopCount(stage.GetStarMark() & (GetStarValue(StarsOfAStage) - 1));

    public static string[] GetStarCondition(this StageData stage) =>
        [.. Enumerable.Range(0, StarsOfAStage).Select(index => stage.GetStarStr(index))];

    /// <summary>The usual words for a win give way to what wins that very map.</summary>
    public static string GetStarStr(this StageData stage, int index) =>
        stage.StarText(index) is var text && text == DataTools.GetLanguageString(WinText) ? stage.WinCondition() : text;

    public static float GetStarPercent(this ProtoArea area) =>
        Share(DataTools.GetStoryStages(area.Id).Where(stage => DataCenter.Data.Stages.ContainsKey(stage.ID)).ToList());

    public static bool IsAreaBlockOpen(this StageData stage) =>
        DataCenter.Data.areas.GetValueOrDefault(stage.AreaID)?.IsAreaBlockOpen(stage) ?? false;

    public static bool IsAreaBlockOpen(this ProtoArea area, StageData stage) => area.AreaBlock.Contains(stage.AreaBlockID);

    public static float GetStoryCompletePercent(this ProtoArea area) =>
        DataTools.GetStarCount(area.Id) / (float)Math.Max(1, DataTools.GetStarTotal(area.Id));

    /// <summary>The share of the area's pieces that the player has collected.</summary>
    public static float GetEquipCompletePercent(this ProtoArea area) => DatasManager.Gets<WidgetData>()
        .Where(piece => piece.WidgetArea.Contains(area.Id))
        .Select(piece => DataTools.JudgeCollect(piece.ID) ? 1f : 0)
        .DefaultIfEmpty()
        .Average();

    public static float GetTaskCompletePercent(this ProtoArea area) =>
        DataCenter.Data.User is { } player ? player.GetTaskCompletePercent(area.Id) : 0;

    /// <summary>The mean over the area's blocks of missions won against missions asked for; it can pass 1.</summary>
    public static float GetTaskCompletePercent(this ProtoPlayer player, int areaId) =>
        (DatasManager.Get<AreaData>(areaId)?.BlockID ?? [])
        .Select(id => DatasManager.Get<AreaBlockData>(id) is { MissionNum: > 0 } block
            ? player.AreaMissionHistory.GetValueOrDefault(id) / (float)block.MissionNum
            : 0)
        .DefaultIfEmpty()
        .Average();

    public static float GeAllCompletePercent(this ProtoArea area) =>
        (area.GetStoryCompletePercent() + area.GetEquipCompletePercent() + area.GetTaskCompletePercent()) / 3;

    /// <summary>
    /// The level shown for a block: that at which it opens, unless the newest unlock mission pins those that it has left behind.
    /// </summary>
    public static int GetLevel(this AreaBlockData block)
    {
        if (DataTools.GetNewUnlockMission() is not { LockAreaBlock.Length: > 1 } mission)
            return DatasManager.Gets<UnlockMissionData>().FirstOrDefault(row => row.AreaBlckID == block.ID)?.UnlockLevel ?? 1;
        for (var row = 0; row < mission.LockAreaBlock.GetLength(0); row++)
        {
            if (mission.LockAreaBlock[row, 0] == block.ID)
                return mission.LockAreaBlock[row, 1];
        }

        return mission.UnlockLevel;
    }

    private static float Share(List<StageData> stages) =>
        stages.Sum(GetStageStar) / (float)Math.Max(1, StarsOfAStage * stages.Count);

    private static string StarText(this StageData stage, int index) => index switch
    {
        0 => stage.StarRequest1Disc,
        1 => stage.StarRequest2Disc,
        2 => stage.StarRequest3Disc,
        _ => "",
    };

    private static string WinCondition(this StageData stage) => stage.MapID == 0
        ? DataTools.GetLanguageString(WinText)
        : MapTexts.Condition(stage, win: true);
}
