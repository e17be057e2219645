namespace Tideward.Harness.Tours;

/// <summary>What an event has brought the player from its first day to its last, and whether it was worth her evenings.</summary>
internal sealed class SeasonBooks
{
    /// <summary>
    /// What a day may bring when the story is told. The plan is 64,000 shells, 100 diamonds and 1.4 tickets. An event that pays
    /// less than this costs the player something; after one that pays more, the rest of the year feels poor.
    /// </summary>
    private static readonly (string Name, Func<int> Item, float Least, float Most)[] Curve =
    [
        ("shells", () => ItemIds.Gold, 50_000, 95_000),
        ("diamonds", () => ItemIds.Diamonds, 50, 150),
        ("tickets", () => ItemIds.RecruitTicket, 0.5f, 3.5f),
    ];

    /// <summary>The share of an event's shelf that half an hour a day should buy, by price.</summary>
    private const float LeastShelf = 0.45f, MostShelf = 0.95f;

    private readonly Dictionary<int, long> earned = [];
    private readonly Dictionary<string, bool> tasks = [];
    private (string Best, bool IsBought, float Share)[] shelves = [];
    private bool mayBuyAll;
    private int days;

    /// <param name="gains">Whatever the player was given today.</param>
    /// <param name="season">Null on a day without one.</param>
    public void Note(IEnumerable<(int Item, long Count)> gains, SeasonLife? season)
    {
        days++;
        foreach (var (item, count) in gains)
            earned[item] = earned.GetValueOrDefault(item) + count;
        foreach (var (name, isDone) in season?.Tasks ?? [])
            tasks[name] = tasks.GetValueOrDefault(name) || isDone;
        shelves = [.. season?.Shelves.Select(Read) ?? []];
        mayBuyAll = season?.MayBuyAll == true;
    }

    /// <summary>A line for each thing that is wrong with it.</summary>
    public IEnumerable<string> Faults()
    {
        foreach (var (name, item, least, most) in Curve)
        {
            if (ADay(item()) is var pay && (pay < least || pay > most))
                yield return $"{pay:0.#} {name} a day, not {least} to {most}";
        }

        foreach (var (best, isBought, share) in shelves)
        {
            if (!isBought)
                yield return $"{best} can't be paid";
            if (share < LeastShelf || (share > MostShelf && !mayBuyAll))
                yield return $"she buys {share:0%} of what is sold beside {best}, not {LeastShelf:0%} to {MostShelf:0%}";
        }

        foreach (var (name, _) in tasks.Where(task => !task.Value))
            yield return $"she never did \"{name}\"";
    }

    public override string ToString() =>
        $"{days} days, with {string.Join(", ", Curve.Select(goods => $"{ADay(goods.Item()):0.#} {goods.Name}"))} each"
        + (shelves is not [] ? $"; shelves {string.Join(", ", shelves.Select(shelf => $"{shelf.Share:0%}"))}" : "");

    private float ADay(int item) => (float)earned.GetValueOrDefault(item) / Math.Max(1, days);

    private static (string, bool, float) Read(IEnumerable<ShopData> shelf)
    {
        var best = shelf.MaxBy(good => good.Price)!;
        var paid = shelf.Sum(good => good.Price * (long)DataTools.GetShopItemBuyCount(good.ID));
        return (
            best.Name,
            DataTools.GetShopItemBuyCount(best.ID) > 0,
            (float)paid / shelf.Sum(good => good.Price * (long)good.BuyLimitNum));
    }
}
