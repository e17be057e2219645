/*
 * Counts urgent wins in total and by the day, and BeginDay clears only the daily number.
 */
namespace Tideward.Server;

/// <summary>The urgent mission that may appear after some bounties.</summary>
internal sealed class UrgentStage() : MissionStage(SceneType.UrgentBounty)
{
    public override DailyMissionType Errand => DailyMissionType.UrgentMissions;

    public override void BeginDay(Player player) => player.Profile.DailyHotMissionCompleteCount = 0;

    public override void Won(Player player, StageData stage, int stars)
    {
        base.Won(player, stage, stars);
        player.Profile.HotMissionCompleteCount++;
        // A win from a battle begun the day before raises the total alone.
        if (player.FightCountsFor(time => time.Day))
            player.Profile.DailyHotMissionCompleteCount++;
    }
}
