namespace Tideward.Harness.Tours;

/// <summary>What an event has brought her from its first day to its last, and whether it was worth her evenings.</summary>
internal sealed class SeasonBooks
{
    /// <summary>
    /// What a day brings when the story is told. An event may pay a little less or more than an evening without one, but never so
    /// little that she misses it, and never so much that the rest of the year feels poor.
    /// </summary>
    private static readonly (string Name, Func<int> Item, float Least, float Most)[] Curve =
    [
        ("shells", () => ItemIds.Gold, 50_000, 95_000),
        ("diamonds", () => ItemIds.Diamonds, 60, 160),
        ("tickets", () => ItemIds.RecruitTicket, 1, 4),
    ];

    /// <summary>The share of an event's shelf that half an hour a day should buy, by price.</summary>
    private const float LeastShelf = 0.45f, MostShelf = 0.95f;

    private readonly Dictionary<int, long> earned = [];
    private readonly Dictionary<string, bool> tasks = [];
    private readonly Dictionary<int, (bool HasBest, float Share)> shelves = [];
    private int days;

    /// <param name="gains">Whatever she was given today.</param>
    /// <param name="season">Null on a day without one.</param>
    public void Note(IEnumerable<(int Item, long Count)> gains, SeasonLife? season)
    {
        days++;
        foreach (var (item, count) in gains)
            earned[item] = earned.GetValueOrDefault(item) + count;
        foreach (var (name, isDone) in season?.Tasks ?? [])
            tasks[name] = tasks.GetValueOrDefault(name) || isDone;
        foreach (var shop in season?.Shops ?? [])
            shelves[shop] = ShelfOf(shop);
    }

    /// <summary>A line for each thing that is wrong with it.</summary>
    public IEnumerable<string> Faults()
    {
        foreach (var (name, item, least, most) in Curve)
        {
            if (ADay(item()) is var pay && (pay < least || pay > most))
                yield return $"{pay:0.#} {name} a day, not {least} to {most}";
        }

        foreach (var (shop, (hasBest, share)) in shelves)
        {
            if (!hasBest)
                yield return $"the best in shop {shop} can't be paid";
            if (share is < LeastShelf or > MostShelf)
                yield return $"she buys {share:0%} of shop {shop}, not {LeastShelf:0%} to {MostShelf:0%}";
        }

        foreach (var (name, _) in tasks.Where(task => !task.Value))
            yield return $"she never did \"{name}\"";
    }

    public override string ToString() =>
        $"{days} days, with {string.Join(", ", Curve.Select(goods => $"{ADay(goods.Item()):0.#} {goods.Name}"))} each"
        + (shelves.Count > 0 ? $"; shelves {string.Join(", ", shelves.Values.Select(shelf => $"{shelf.Share:0%}"))}" : "");

    private float ADay(int item) => (float)earned.GetValueOrDefault(item) / Math.Max(1, days);

    private static (bool HasBest, float Share) ShelfOf(int shop)
    {
        var shelf = TourDeeds.Shelf(shop).ToList();
        var paid = shelf.Sum(good => good.Price * (long)DataTools.GetShopItemBuyCount(good.ID));
        return (
            DataTools.GetShopItemBuyCount(shelf[0].ID) > 0,
            (float)paid / shelf.Sum(good => good.Price * (long)good.BuyLimitNum));
    }
}
