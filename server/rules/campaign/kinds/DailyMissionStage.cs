namespace Tideward.Server;

/// <summary>One of the missions that come every six hours.</summary>
internal sealed class DailyMissionStage() : MissionStage(SceneType.DailyMission)
{
    public override DailyMissionType Errand => DailyMissionType.DailyStageMissions;
}
