/*
 * Offers a pilot's story stages and holds the counted ones to a daily number of wins. Check and
 * Won both ask IsCounted, so the other stages neither need nor use an attempt.
 */
namespace Tideward.Server;

/// <summary>A part of a pilot's own story, or the exploration of its place, which counts by the day.</summary>
internal sealed class PilotStoryStage() : StageKind(SceneType.CharacterStory)
{
    public override DailyMissionType Errand => DailyMissionType.PersonalStoryStages;

    public override void BeginDay(Player player)
    {
        player.Profile.PersonalStoryDailyCount = 0;
        player.Profile.MaxPersonalStoryDailyCount = ExtraAttempts.StoriesPerDay;
    }

    /// <summary>
    /// Needs PersonalStory opened and all the needed stages won; a stage with no RoleStageData row
    /// passes the second test.
    /// </summary>
    public override bool IsOnOffer(Player player, StageData stage) =>
        player.HasOpened(ButtonOpenType.PersonalStory)
        && DatasManager.Gets<RoleStageData>()
            .Where(part => part.RoleStageID == stage.ID).All(part => part.NeededStages.All(player.HasWon));

    public override void Check(Player player, StageData stage)
    {
        var profile = player.Profile;
        Refusal.If(
            IsCounted(stage) && profile.PersonalStoryDailyCount >= profile.MaxPersonalStoryDailyCount,
            ErrorCode.PersonalStoryDailyCountLimit);
    }

    public override void Won(Player player, StageData stage, int stars)
    {
        // A battle that began on an earlier day uses up none of today's attempts.
        if (IsCounted(stage) && player.FightCountsFor(time => time.Day))
            player.Profile.PersonalStoryDailyCount++;
        base.Won(player, stage, stars);
    }

    private static bool IsCounted(StageData stage) => stage.SceneSubType == SceneSubType.CharacterStoryCount;
}
