namespace Tideward.Server;

/// <summary>A mission that is won only once. Other stages may depend on it, so it leaves a stage record as they do.</summary>
internal sealed class GuideStage() : MissionStage(SceneType.GuideMission)
{
    public override void Won(Player player, StageData stage, int stars)
    {
        base.Won(player, stage, stars);
        Progress.RecordWin(player, stage, stars);
    }
}
