namespace Tideward.Data;

public static partial class DataExt
{
    /// <summary>The level of a stage's enemies: a mission that was drawn for the player brings its own.</summary>
    public static int GetLevel(this StageData stage) =>
        stage.SceneType is not (SceneType.UnlockMission or SceneType.PromotionMission or SceneType.GuideMission
            or SceneType.AreaUnlockMission or SceneType.CriticalPoint)
        && DataCenter.Data.protoAreaMission.TryGetValue(stage.ID, out var mission)
            ? mission.MissionLevel
            : stage.SceneLevel;

    /// <summary>Whether a fight of that kind brings it, as far as the player has come.</summary>
    public static bool Brings(this SceneType kind, int item) => DatasManager.Gets<StageData>().Any(stage => stage.SceneType == kind
        && (stage.PreScene == 0 || DataTools.JudgeStageComplate(stage.PreScene)) && stage.WhatFalls().Contains(item));

    /// <summary>All that any win may bring: what the stage announces, and what else its row of drops holds at its level.</summary>
    public static IEnumerable<int> WhatFalls(this StageData stage)
    {
        if (DatasManager.TryGet1<DropData>(stage.Drop) is not { } drop)
            return stage.AwardProview;
        var level = stage.GetLevel();
        var later = Goods.In(drop.Later).Where((_, row) => drop.Later[row, 3] <= level);
        return stage.AwardProview.Concat(Goods.In(drop.Always).Concat(Goods.In(drop.Pool)).Concat(later).Select(goods => goods.Id))
            .Where(id => id != 0).Distinct();
    }
}
