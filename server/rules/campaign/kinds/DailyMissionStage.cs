namespace Tideward.Server;

/// <summary>One of the missions that come every six hours.</summary>
internal sealed class DailyMissionStage() : MissionStage(SceneType.DailyMission)
{
    public override DailyMissionType Errand => DailyMissionType.DailyStageMissions;

    public override void Won(Player player, StageData stage, int stars)
    {
        base.Won(player, stage, stars);
        player.Count(Deed.DailyMissionWon, what: stage.ID);
    }
}
