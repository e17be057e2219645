/*
 * Plays an event that runs along several stops, each with its own stages and shop. Arrive renews
 * the budget of fights and asks for the lists that the other methods read. Stages ranks what can
 * be entered and paid for right now, and both Fight and Sweep choose from it. Spend sweeps first,
 * then collects from the side games, tasks and finds, and turns the proceeds into capsules and
 * goods.
 */
namespace Tideward.Harness.Tours;

/// <summary>The summer line: the newest stop first, a match and a photo a day, and capsules for every bottle cap.</summary>
internal sealed class SummerLife(TourDeeds deeds) : SeasonLife(deeds, row: 2, shops: [2021, 2022, 2023, 2024, 2025])
{
    /// <summary>What the player doesn't fight herself, she sweeps.</summary>
    private const int FightsADay = 4;

    private int left;

    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoBikiniTask.Values.Select(task =>
        (DatasManager.Get<BikiniTaskData>(task.Id)!.BikiniTaskDesc, task.RewardState != RewardGetState.Uncompleted));

    /// <summary>
    /// The stages that the player can enter: those of the newest stop first whose trolley still has something for her, and there
    /// the ones that bring the most bowls.
    /// </summary>
    private static IEnumerable<(BikiniStageData Row, ISummerStage Record)> Stages =>
        from record in Model.protoBikiniStages.Concat<ISummerStage>(Model.protoBikiniStageMissions)
        let row = DatasManager.Get<BikiniStageData>(record.Id)!
        where EventOpening.GetActivityListData(SummerLine.ChapterOf(row).BikiniScene)!.ActivityOpen(out _)
            && SummerLine.PriceOf(row) is var price && (price is null || DataTools.GetItemNum(price.Value.Id) >= price.Value.Count)
        let stop = SummerLine.ChapterOf(row)
        orderby IsBoughtOut(stop.ShopID), row.Chapter descending, BowlsOf(row, stop) descending
        select (row, record);

    /// <summary>
    /// Has to run before the day's first Fight: until then the budget is 0 or whatever the day
    /// before left of it.
    /// </summary>
    public override void Arrive()
    {
        left = FightsADay;
        Deeds.Do(ServerManager.GetBikiniStageList());
        Deeds.Do(ServerManager.GetBikiniTaskList());
        Deeds.Do(ServerManager.GetCurBeachVolleyballInfo());
        Deeds.Do(ServerManager.GetWidgetExchangeInfo());
        Deeds.Do(ServerManager.GetCurGacyaInfo(BikiniGacyaType.Swimsuit2020));
        Deeds.Do(ServerManager.AcceptBikiniBackGroundTask());
    }

    public override bool Fight()
    {
        var open = Stages.ToList();
        // Find on a list of tuples returns an empty tuple when nothing matches, so its Row is null
        // and the choice falls to the first stage in the ranking, if there is one.
        var next = open.Find(stage => stage.Record.CompleteCount == 0).Row ?? open.FirstOrDefault().Row;
        // The null check stands before the countdown, so a call that finds no stage to enter
        // doesn't use up a fight.
        return next is not null && left-- > 0 && Deeds.Win(DatasManager.Get<StageData>(next.BikiniStageID)!);
    }

    public override void Spend()
    {
        // Sweeping comes before the rewards are fetched, so that a task finished by it can be paid
        // at once.
        Sweep();
        Deeds.Do(ServerManager.PassBeachVolleyballAction(Model.protoBeachVolleyball!.CurActiveID));
        Deeds.Do(ServerManager.GetBikiniBackGroundTaskIDReward());
        int[] done = [.. Model.protoBikiniTask.Values
            .Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)];
        if (done.Length > 0)
            Deeds.Do(ServerManager.GetBikiniTaskReward(done));
        foreach (var find in DatasManager.Gets<WidgetChangeData>()
            .Where(find => SummerFinds.StateOf(Model.protoWidgetExchange, find) == RewardGetState.Completed))
            Deeds.Do(ServerManager.GetWidgetExchangeAward(find.ID));
        // Draws in bundles, not singly, until a request fails.
        while (Deeds.Do(ServerManager.GacyaRaffleAction(BikiniGacyaType.Swimsuit2020, isSingle: false)))
        {
        }

        GoShopping();
    }

    /// <summary>
    /// As a sort key, false comes before true, so stops with goods left lead the ranking. An empty
    /// shelf counts as bought out, because All is true for no goods.
    /// </summary>
    private static bool IsBoughtOut(int shop) =>
        Shelf(shop).All(good => Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)) == 0);

    /// <summary>
    /// Adds up only the spoils whose ID is the first entry of the stop's ItemBuff; a stage without
    /// any gives 0 and ranks last within its stop.
    /// </summary>
    private static int BowlsOf(BikiniStageData row, BikiniChapterData stop) =>
        SummerLine.SpoilsOf(DatasManager.Get<StageData>(row.BikiniStageID)!)
            .Where(goods => goods.Id == stop.ItemBuff[0]).Sum(goods => goods.Count);

    private void Sweep()
    {
        // Bosses are swept before quests. A failed request ends only the kind at hand.
        foreach (var kind in (int[])[SummerLine.Boss, SummerLine.Quest])
        {
            // Stages is worked out anew for each sweep, since the one before may have used up an
            // entry price or changed the ranking. Only stages with all stars qualify.
            while (Stages.FirstOrDefault(stage => stage.Row.BikiniStageType == kind
                    && stage.Record.StarMark == SummerLine.AllStars).Row is { } known
                && Deeds.Do(ServerManager.BikiniSweepStage(known.BikiniStageID, sweepTimes: 1)))
            {
            }
        }
    }
}
