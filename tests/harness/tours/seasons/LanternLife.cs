namespace Tideward.Harness.Tours;

/// <summary>The lanterns: the same tasks each day, and three rivers on which each lantern makes way for the next.</summary>
internal sealed class LanternLife(TourDeeds deeds) : SeasonLife(deeds, row: 10)
{
    private const int Stall = 2012, Rivers = 3;

    /// <summary>Without the water that is made of what is left of the summer.</summary>
    public override IEnumerable<IEnumerable<ShopData>> Shelves => Enumerable.Range(1, Rivers).Select(river => Shelf(Stall)
        .Where(lantern => lantern.Array == river && lantern.MoneyType is MoneyType.HalloweenToken1 or MoneyType.HalloweenToken2));

    /// <summary>The best lantern is the last.</summary>
    public override bool MayBuyAll => true;

    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoGhostMissions.Values.Select(task =>
        (DatasManager.Get<RevozudDailyData>(task.Id)!.DailyMissionName, task.RewardState != RewardGetState.Uncompleted));

    public override void Spend()
    {
        int[] done = [.. Model.protoGhostMissions.Values
            .Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)];
        if (done.Length > 0)
            Deeds.Do(ServerManager.GetGhostMissionReward(done));
        GoShopping();
    }
}
