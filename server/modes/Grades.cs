namespace Tideward.Server;

/// <summary>
/// The challenges come in grades, and each opens the next. One that the player's strongest team outdoes by half would only keep
/// her waiting, so it counts as passed when she looks for the next.
/// </summary>
internal static class Grades
{
    private const float ByHalf = 1.5f;

    /// <param name="grades">The lower ones first.</param>
    public static void PassOutgrown(Player player, IEnumerable<StageData> grades)
    {
        foreach (var grade in grades)
        {
            if (DatasManager.TryGet1<StageData>(grade.PreScene) is not { } before || before.SceneType != grade.SceneType
                || !IsOutgrown(player, before) || StageLimits.Judge(player, before) != ErrorCode.OK)
                continue;
            var record = player.All<ProtoStage>().FindOrAdd(new() { Id = before.ID });
            record.CompleteCount = Math.Max(1, record.CompleteCount);

            // The first saves in which grades were outgrown don't say of which that is true.
            record.IsOutgrown = !player.Ledger.WonStages.Contains(before.ID);
        }
    }

    /// <summary>A boss of the meetings grows with her, so the level at which it begins is what counts.</summary>
    public static bool IsOutgrown(Player player, StageData grade) =>
        player.FightingPower() >= ByHalf * grade.GetRecommendedPower(bossLevel: 1);
}
