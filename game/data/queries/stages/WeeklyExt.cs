namespace Tideward.Data;

/// <summary>The boss of a weekly stage. It comes back stronger each time it is beaten.</summary>
public static class WeeklyExt
{
    public static int GetBossLevel(this WeeklyStageData stage) =>
        (DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage.WeeklyStageID)?.MaxStartCount ?? 0) + 1;

    /// <summary>Ids and counts by turns; empty when its level has no gift.</summary>
    public static int[] GetBossAward(this WeeklyStageData stage) => DatasManager.Gets<WeeklyBossGiftData>()
        .FirstOrDefault(gift => (gift.WeeklyStageID, gift.BossLevel) == (stage.WeeklyStageID, stage.GetBossLevel()))
        ?.KillReward ?? [];
}
