/*
 * Limits dungeon wins by the day and notes nightmare wins for a daily gift. Check refuses a start
 * once the day's count reaches the maximum, Won raises the count, and BeginDay sets it back to 0.
 * Reached gives one reward for each nightmare won since that reset and not yet fetched.
 */
namespace Tideward.Server;

/// <summary>A level of a dungeon: limited by the day, and the highest levels reward the first win of each day.</summary>
internal sealed class DungeonStage() : StageKind(SceneType.PersonalDungeon)
{
    public override DailyMissionType Errand => DailyMissionType.DungeonMissions;

    /// <summary>For the nightmares that the player has won today, and whose gift she has not fetched.</summary>
    public static IEnumerable<Goods> Reached(Player player) => player.All<ProtoNightmareStage>()
        .Where(nightmare => nightmare is { DailyCompleteCount: > 0, IsGetFirstCompleteReward: false })
        .Select(_ => Settings.NightmareReward);

    public override void BeginDay(Player player)
    {
        player.Profile.PersonalCopyDailyCount = 0;
        player.Profile.MaxPersonalCopyDailyCount = ExtraAttempts.DungeonsPerDay;
        foreach (var nightmare in player.All<ProtoNightmareStage>())
        {
            nightmare.DailyCompleteCount = 0;
            nightmare.IsGetFirstCompleteReward = false;
        }
    }

    /// <summary>
    /// A stage that no dungeon row lists passes, because All holds for an empty sequence.
    /// </summary>
    public override bool IsOnOffer(Player player, StageData stage) => DatasManager.Gets<DungeonData>()
        .Where(row => row.DungeonStageGroup.Contains(stage.ID))
        .All(dungeon => dungeon.UnlockStageID == 0 || player.HasWon(dungeon.UnlockStageID));

    public override void Check(Player player, StageData stage)
    {
        var profile = player.Profile;
        Refusal.If(profile.PersonalCopyDailyCount >= profile.MaxPersonalCopyDailyCount, ErrorCode.StageChallengeCountLimit);
    }

    public override void Won(Player player, StageData stage, int stars)
    {
        // A battle begun yesterday and won today leaves today's attempts alone.
        if (player.FightCountsFor(time => time.Day))
            player.Profile.PersonalCopyDailyCount++;
        // Only entries from index FirstNightmare on are nightmares. This count ignores when the
        // battle began, so a win from yesterday's battle still counts towards today's gift.
        if (DatasManager.Gets<DungeonData>().Any(row => row.DungeonStageGroup.Skip(DungeonData.FirstNightmare).Contains(stage.ID)))
            player.All<ProtoNightmareStage>().FindOrAdd(new() { Id = stage.ID }).DailyCompleteCount++;
        base.Won(player, stage, stars);
    }
}
