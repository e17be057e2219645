namespace Tideward.Harness.Tours;

/// <summary>The lanterns: the same tasks each day, and three rivers on which each lantern makes way for the next.</summary>
internal sealed class LanternLife(TourDeeds deeds) : SeasonLife(deeds, row: 10, shops: 2012)
{
    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoGhostMissions.Values.Select(task =>
        (DatasManager.Get<RevozudDailyData>(task.Id)!.DailyMissionName, task.RewardState != RewardGetState.Uncompleted));

    public override void Spend()
    {
        int[] done = [.. Model.protoGhostMissions.Values
            .Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)];
        if (done.Length > 0)
            Deeds.Do(ServerManager.GetGhostMissionReward(done));
        foreach (var river in TourDeeds.Shelf(Shops[0]).GroupBy(good => good.Array))
            Deeds.Buy(river);
    }
}
