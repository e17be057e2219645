namespace Tideward.Harness.Tours;

/// <summary>
/// What a player with half an hour a day does for an event of the year while it runs: she fights some of the day's battles there,
/// and then takes and spends what they have brought.
/// </summary>
/// <param name="deeds">Hers.</param>
/// <param name="row">The event's, in the registry.</param>
/// <param name="shops">Where its tokens are spent.</param>
internal abstract class SeasonLife(TourDeeds deeds, int row, params int[] shops)
{
    /// <summary>As the list of events has it.</summary>
    public string Title => Entry.ActivityDesc2.Split('|')[0];

    public int[] Shops => shops;

    public bool IsOn => Entry.ActivityOpen(out _);

    protected TourDeeds Deeds => deeds;

    protected int Row => row;

    private ActivityListData Entry => DatasManager.Get<ActivityListData>(row)!;

    protected static DataCenter_Data Model => DataCenter.Data;

    /// <summary>All events of a year.</summary>
    public static SeasonLife[] Of(TourDeeds deeds) =>
    [
        new TowerLife(deeds), new LotteryLife(deeds, SeasonMissions.Lights, fightsADay: 3, shop: 21),
        new LotteryLife(deeds, SeasonMissions.Training, fightsADay: 5, shop: 2015), new GuestLife(deeds), new SummerLife(deeds),
        new LanternLife(deeds), new RoadLife(deeds, CriticalPoints.Moon, shop: 2011),
        new RoadLife(deeds, CriticalPoints.Mark, shop: 2010), new SoupLife(deeds),
    ];

    /// <summary>Asks for what its pages ask for as they open.</summary>
    public virtual void Arrive() { }

    /// <summary>False when the day has no more fights for her.</summary>
    public virtual bool Fight() => false;

    /// <summary>Fetches what is hers, draws, and goes shopping.</summary>
    public abstract void Spend();

    /// <summary>The tasks that it sets, and whether each is done.</summary>
    public virtual IEnumerable<(string Name, bool IsDone)> Tasks => [];

    protected void GoShopping() => Array.ForEach(shops, deeds.Shop);
}
