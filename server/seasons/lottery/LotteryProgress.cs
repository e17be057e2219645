namespace Tideward.Server;

/// <summary>What a season with a lottery opens and counts as the player plays it.</summary>
[CountsDeeds]
internal static class LotteryProgress
{
    /// <param name="season">The player's record of it.</param>
    /// <param name="mission">The one that was won; 0 for those that are open from the first day.</param>
    public static void OpenBehind(this ProtoActivity season, int mission)
    {
        foreach (var next in SeasonMissions.Of(season.Id).Where(next => next.PreMission == mission))
            season.ActivityMissions.TryAdd(next.ID, new() { Id = next.ID });
    }

    public static void Achieve(
        this ProtoActivity season, RevozudAchieveType kind, ActivityRevozudData? mission = null, int amount = 1)
    {
        foreach (var row in DatasManager.Gets<RevozudAchieveData>().Where(row => row.RevozudAchieveType == kind))
        {
            if (season.ActivityAchievements.GetValueOrDefault(row.ID) is { } record
                && (row.RevozudAchievePara == "" || row.RevozudAchievePara == $"{mission?.ID}"))
                (record.Process, record.RewardState) =
                    Errands.Move(record.Process, record.RewardState, amount, row.RevozudCompleteCount);
        }
    }

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        foreach (var task in player.All<ProtoActivity>().SelectMany(season => season.ActivityDailyMissions.Values))
        {
            if (DatasManager.TryGet1<RevozudDailyData>(task.Id) is not { } row || !row.Counts(player, deed, what))
                continue;
            var before = (task.Process, task.RewardState);
            (task.Process, task.RewardState) = Errands.Move(task.Process, task.RewardState, amount, row.Target);

            // Sent by itself as well, so that the game can announce it.
            if ((task.Process, task.RewardState) != before)
                player.Send(task);
        }
    }
}
