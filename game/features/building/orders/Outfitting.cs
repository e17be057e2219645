namespace Tideward.Features.Building;

/// <summary>
/// The orders by which the works help a team whose pieces are plain. What they make is of a better quality, so they bring more than
/// their price does in strengthening, and it is kept back for them.
/// </summary>
public static class Outfitting
{
    private const int Place = 1;

    private const int FirstTeam = 1;

    /// <summary>The second one makes a bit of everything.</summary>
    public static RecruitData? Order => RecruitWidgetUI.Pools.ElementAtOrDefault(Place);

    public static bool HasFreeDock => FreeDocks > 0;

    /// <summary>An order can be given, or one that is in work be hurried.</summary>
    public static bool IsPossible => Count > 0 || (!HasFreeDock && DataTools.GetItemNum(ItemIds.BuildSpeedUp) > 0
        && DataTools.CheckButtonOpen(ButtonOpenType.Develop) && !DataTools.JudgeBuild());

    /// <summary>What the orders cost that the player can give now.</summary>
    public static int Shells => Count * Price.Where(cost => cost.Id == ItemIds.Gold).Sum(cost => cost.Count);

    private static int FreeDocks => DataCenter.Data.User.OpenedBuildQueueNum - DataCenter.Data.protoBuild.Count;

    /// <summary>Each needs a free dock, or a ticket that empties one.</summary>
    private static int Count => !DataTools.CheckButtonOpen(ButtonOpenType.Develop) || DataTools.JudgeBackPackVolume() ? 0 : new[]
    {
        FreeDocks + DataTools.GetItemNum(ItemIds.BuildSpeedUp),
        PlainPieces - DataCenter.Data.protoBuild.Count,
        Price.Select(cost => DataTools.GetItemNum(cost.Id) / Math.Max(1, cost.Count)).DefaultIfEmpty().Min(),
    }.Min() is > 0 and var count ? count : 0;

    private static List<Goods> Price =>
        Order is { } order ? [.. Prices.Building(order.RecruitNeed, 1, DataCenter.Data.protoTechTree)] : [];

    private static int PlainPieces => DataCenter.GetBattleGroupByIndex(FirstTeam)
        .Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>()
        .SelectMany(pilot => WidgetGroupTools.GetWidgetDictionary(pilot) ?? [])
        .Count(worn => worn.Key <= WidgetType.Back && worn.Value.QualityType == WidgetQualityType.N);
}
