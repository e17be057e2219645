/*
 * Counts a won bounty and rolls for an urgent mission.
 */
namespace Tideward.Server;

/// <summary>One of the bounties that every open block offers.</summary>
internal sealed class BountyStage() : MissionStage(SceneType.NormalBounty, SceneType.EasyBounty, SceneType.HardBounty)
{
    public override DailyMissionType Errand => DailyMissionType.BountyMissions;

    public override void Won(Player player, StageData stage, int stars)
    {
        // Takes the won mission off the map first, so the urgent draw looks for room without it.
        base.Won(player, stage, stars);
        player.Profile.NormalMissionCompleteCount++;
        Missions.RollUrgent(player, stage.AreaID);
    }
}
