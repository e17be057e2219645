namespace Tideward.Features.Building;

/// <summary>
/// The orders by which the works help a team whose pieces are plain. What they make is of a better quality, so they bring more than
/// their price does in strengthening, and it is kept back for them.
/// </summary>
public static class Outfitting
{
    private const int Place = 1;

    /// <summary>The second one makes a bit of everything.</summary>
    public static RecruitData? Order => RecruitWidgetUI.Pools.ElementAtOrDefault(Place);

    private static List<Goods> Price =>
        Order is { } order ? [.. Prices.Building(order.RecruitNeed, 1, DataCenter.Data.protoTechTree)] : [];

    /// <summary>What the orders cost that the player can give now.</summary>
    public static int ShellsFor(UnusedStrength team) =>
        CountFor(team) * Price.Where(cost => cost.Id == ItemIds.Gold).Sum(cost => cost.Count);

    /// <summary>How many the player can give now: each needs a free dock.</summary>
    public static int CountFor(UnusedStrength team)
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Develop) || DataTools.AreStoresFull)
            return 0;
        var jobs = DataCenter.Data.protoBuild.Count;
        var possible = Math.Min(
            DataCenter.Data.User.OpenedBuildQueueNum - jobs,
            Price.Select(cost => DataTools.GetItemNum(cost.Id) / Math.Max(1, cost.Count)).DefaultIfEmpty().Min());
        return possible > 0 ? Math.Clamp(team.PlainPieces - jobs, 0, possible) : 0;
    }
}
