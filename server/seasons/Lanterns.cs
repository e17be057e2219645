namespace Tideward.Server;

/// <summary>放水燈: every day the same tasks, which bring paper and candles, and three rivers on which to send them out.</summary>
[CountsDeeds]
internal sealed class Lanterns() : Season(EventRow)
{
    private const int EventRow = 10, CandleStall = 2012;
    private const int Paper = 4010, Candle = 4011;

    /// <summary>What is left of the summer. Its bowls hold water, so they can be sent out too.</summary>
    private static readonly int[] Bowls = [4004, 4005, 4006, 4007];

    protected override int[] Shops => [CandleStall];

    public override int[] Tokens => [Paper, Candle, .. Bowls];

    private static int Title => DataTools.GetSystemId("HalloweenTitleItem");

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        foreach (var task in player.All<ProtoGhostMission>())
        {
            if (DatasManager.TryGet1<RevozudDailyData>(task.Id) is { } row && row.Counts(player, deed, what))
                (task.Process, task.RewardState) = Errands.Move((short)task.Process, task.RewardState, amount, row.Target);
        }

        if (deed == Deed.GoodsBought && DatasManager.TryGet1<ShopData>(what)?.ShopID == CandleStall && HasSentAll(player))
            player.Receive(new(Title, 1));
    }

    protected override void Begin(Player player, DateTime opens, DateTime closes) { }

    protected override void NewDay(Player player)
    {
        Occasions.LeaveTasks(player, Reached(player));
        player.All<ProtoGhostMission>().RemoveAll(_ => true);
        foreach (var row in DatasManager.Gets<RevozudDailyData>().Where(row => row.ActivityID == EventRow))
            player.All<ProtoGhostMission>().Add(new() { Id = row.ID });
    }

    protected override IEnumerable<Goods> Reached(Player player) => player.All<ProtoGhostMission>()
        .Where(task => task.RewardState == RewardGetState.Completed)
        .SelectMany(task => Goods.In(DatasManager.TryGet1<RevozudDailyData>(task.Id)?.ItemReward ?? []));

    protected override void Clear(Player player) => player.All<ProtoGhostMission>().RemoveAll(_ => true);

    /// <summary>Whether every lantern that is sent once is on its way, and the player does not have the title yet.</summary>
    private static bool HasSentAll(Player player) => player.CountOf(Title) == 0
        && !DatasManager.Get<ItemData>(Title)!.UsedGetPara.Any(player.Profile.Titles.Contains)
        && DatasManager.Gets<ShopData>().Where(good => good is { ShopID: CandleStall, BuyLimitNum: 1 })
            .All(good => player.Bought(good.ID) > 0);
}

[Operations]
internal static class LanternOperations
{
    public static void GetGhostMissionReward(Player player, RequestOperation request)
    {
        foreach (var id in request.Int32_Array.Distinct())
        {
            var task = player.All<ProtoGhostMission>().Require(id);
            Refusal.If(task.RewardState != RewardGetState.Completed, ErrorCode.NotGetActivityDailyReward);
            task.RewardState = RewardGetState.Received;
            player.ReceiveAll(Goods.In(Refusal.UnlessRow<RevozudDailyData>(task.Id).ItemReward));
        }
    }
}
