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
}
