namespace Tideward.Server;

/// <summary>
/// The summer line. Its four stops open one after another and close together, so one season keeps all of it: the stages, the
/// beach, and what happens there.
/// </summary>
internal sealed class SummerSeason() : Season(FirstStop)
{
    /// <summary>The first stop's entry in the registry, on which quests, side activities and the dining car hang too.</summary>
    public const int FirstStop = 2;

    protected override IEnumerable<int> Stages => DatasManager.Gets<BikiniStageData>().Select(row => row.BikiniStageID);

    protected override int[] Shops =>
    [
        .. DatasManager.Gets<BikiniChapterData>().Select(stop => stop.ShopID), SummerLine.SpoonShop,
        .. SummerLine.OutfitPacks.Select(pack => pack.ShopID),
        .. DatasManager.Gets<BikiniSalePackData>().Select(pack => DatasManager.Get<ShopData>(pack.ShopID)!.ShopID),
    ];

    /// <summary>The bowls stay: the lanterns take them.</summary>
    public override int[] Tokens => [SummerLine.Spoon, SummerLine.CapsuleCoin, SummerLine.Photo, DataTools.SummerActivityTicketID];

    /// <summary>Tea is for the beach only.</summary>
    protected override int Perishable => DataTools.SummerActivityPowerID;

    public static bool IsOpen(Player player, ActivityType stop) =>
        Array.Find(DatasManager.Gets<ActivityListData>(), row => row.ActivityType == stop) is { } entry
        && player.Now.IsWithin(entry.ActivityOpenTime, entry.ActivityCloseTime);

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        // Pages may have made some records before the season began.
        Clear(player);
        SummerStage.OpenBehind(player, won: 0);
        player.All<ProtoWidgetExchange>().Add(new());
        Volleyball.MatchOf(player);
        Reporter.Turn(player, day: 1);
        Capsules.Begin(player, BikiniGacyaType.Swimsuit2020);
        player.Ledger.SummerTeaSince = player.Now.Milliseconds;
        player.Stow(new(DataTools.SummerActivityPowerID, SummerLine.TeaOf(0, 0).Cap));
    }

    protected override IEnumerable<Goods> Reached(Player player) =>
        [.. SummerTasks.Reached(player), .. SummerCollection.Reached(player), .. Reporter.Reached(player)];

    protected override void Clear(Player player)
    {
        player.All<ProtoBikiniStage>().RemoveAll(_ => true);
        player.All<ProtoBikiniStageMission>().RemoveAll(_ => true);
        player.All<ProtoBikiniTask>().RemoveAll(_ => true);
        player.All<ProtoBikiniBackground>().RemoveAll(_ => true);
        player.All<ProtoWidgetExchange>().RemoveAll(_ => true);
        player.All<ProtoBeachVolleyball>().RemoveAll(_ => true);
        Capsules.End(player, BikiniGacyaType.Swimsuit2020);
    }

    protected override void NewDay(Player player)
    {
        SummerTasks.Reset(player, SummerLine.DailyTask);
        Reporter.BeginDay(player);
    }

    protected override void NewWeek(Player player) => SummerTasks.Reset(player, SummerLine.WeeklyTask);

    protected override void PassTime(Player player)
    {
        SummerTasks.Offer(player);
        RefillTea(player);
    }

    private static void RefillTea(Player player)
    {
        var held = player.CountOf(DataTools.SummerActivityPowerID);
        var tea = SummerLine.TeaOf(held, player.Ledger.SummerTeaSince).At(player.Now.Milliseconds);
        player.Ledger.SummerTeaSince = tea.Since;
        if (tea.Value > held)
            player.Stow(new(DataTools.SummerActivityPowerID, tea.Value - held));
    }
}
