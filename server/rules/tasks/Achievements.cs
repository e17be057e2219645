namespace Tideward.Server;

/// <summary>Each achievement is a chain of steps, one of which is under way.</summary>
internal static class Achievements
{
    public static void Renew(Player player)
    {
        foreach (var step in DatasManager.Gets<AchievementData>().Where(row => row.AchieveArray == 1))
        {
            var record = player.All<ProtoAchievement>().FindOrAdd(
                new() { Id = step.AchieveGroup, AchievementId = step.ID, AchievementType = step.Counts });
            if (DatasManager.TryGet1<AchievementData>(record.AchievementId) is not { } row
                || record.AchvState == RewardGetState.Received)
                continue;
            record.Process = Math.Min(Milestones.Figure(player, row.Counts, row.CountsWhat), row.CompleteCount);

            // A figure that was reached once counts, even if it falls again.
            if (record.Process >= row.CompleteCount)
                record.AchvState = RewardGetState.Completed;
        }
    }

    /// <summary>The last step of a chain stays, as taken.</summary>
    public static void Take(Player player, ProtoAchievement record)
    {
        var row = Refusal.UnlessRow<AchievementData>(record.AchievementId);
        player.ReceiveAll(Goods.In(row.Award));
        var next = DatasManager.Gets<AchievementData>()
            .FirstOrDefault(other => other.AchieveGroup == row.AchieveGroup && other.AchieveArray == row.AchieveArray + 1);
        record.AchvState = next is null ? RewardGetState.Received : RewardGetState.Uncompleted;
        record.AchievementId = next?.ID ?? row.ID;
        Renew(player);
    }
}
