namespace Tideward.Harness.Tours;

/// <summary>
/// What a player with half an hour a day does for an event of the year while it runs: she fights some of the day's battles there,
/// and then takes and spends what they have brought.
/// </summary>
/// <param name="deeds">What the player can do.</param>
/// <param name="row">Of <see cref="ActivityListData"/>.</param>
/// <param name="shops">Where its tokens are spent.</param>
internal abstract class SeasonLife(TourDeeds deeds, int row, params int[] shops)
{
    /// <summary>As the list of events has it.</summary>
    public string Title => Entry.ActivityName;

    /// <summary>What each of its shops sells once a season.</summary>
    public virtual IEnumerable<IEnumerable<ShopData>> Shelves => shops.Select(Shelf);

    /// <summary>Whether an evening a day may buy them out.</summary>
    public virtual bool MayBuyAll => false;

    /// <summary>The tasks that it sets, and whether each is done.</summary>
    public virtual IEnumerable<(string Name, bool IsDone)> Tasks => [];

    public bool IsOn => Entry.ActivityOpen(out _);

    protected TourDeeds Deeds => deeds;

    protected int Row => row;

    private ActivityListData Entry => DatasManager.Get<ActivityListData>(row)!;

    protected static DataCenter_Data Model => DataCenter.Data;

    /// <summary>All events of a year.</summary>
    public static SeasonLife[] Of(TourDeeds deeds) =>
    [
        new TowerLife(deeds),
        new LotteryLife(deeds, SeasonMissions.Lights, fightsADay: 3, shop: 21),
        new LotteryLife(deeds, SeasonMissions.Training, fightsADay: 5, shop: 2015),
        new GuestLife(deeds),
        new SummerLife(deeds),
        new LanternLife(deeds),
        new RoadLife(deeds, CriticalPoints.Moon, shop: 2011),
        new RoadLife(deeds, CriticalPoints.Mark, shop: 2010),
        new SoupLife(deeds),
    ];

    /// <summary>Asks for what its pages ask for as they open.</summary>
    public virtual void Arrive() { }

    /// <summary>False when the day has no more fights for the player.</summary>
    public virtual bool Fight() => false;

    /// <summary>Fetches what has been earned, draws, and goes shopping.</summary>
    public abstract void Spend();

    /// <summary>What is sold there once a season.</summary>
    protected static IEnumerable<ShopData> Shelf(int shop) => DatasManager.Gets<ShopData>()
        .Where(good => good.ShopID == shop && good.BuyLimitType == BuyLimitType.PerAccount).OrderBy(good => good.Array);

    protected void GoShopping()
    {
        foreach (var shelf in Shelves)
            Buy(shelf);
    }

    /// <summary>
    /// Goes along a shelf, where the best lies first, and buys what the player can pay for. For the first thing that she can't, she
    /// saves the rest. What her stores are full of she leaves there.
    /// </summary>
    private void Buy(IEnumerable<ShopData> shelf)
    {
        var donated = AreaRepairs.DonationLevel(Model.protoVestaBase);
        foreach (var good in shelf.Where(good => Purchases.IsUnlocked(good, donated)))
        {
            for (var left = Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)); left > 0; left--)
            {
                var price = Purchases.PriceOf(good, DataTools.GetShopItemBuyCount(good.ID), 1);
                if (DataTools.GetItemNum(price.Id) < price.Count)
                    return;
                if (!deeds.Do(ServerManager.BuyShopItem(good.ID, 1)))
                    break;
            }
        }
    }
}
