namespace Tideward.Tests;

/// <summary>
/// What a player who has half an hour a day can buy in each season. She should take home the great prize and about two thirds of
/// the shelf: enough to choose, and never all.
/// </summary>
public class SeasonShelfTests : RuleTest
{
    private const float Least = 0.55f, Most = 0.85f;

    /// <param name="drop">What a win pays of the shop's money.</param>
    /// <param name="wins">In the whole season, as far as the tokens are not needed for draws.</param>
    /// <param name="apart">What tasks, gifts and first wins bring, less what draws cost.</param>
    [Theory]
    [InlineData(21, 11002, 18, 0)] // Three wins a day on the six that are left once all strings of bulbs are lit.
    [InlineData(2015, 17001, 155, -230)] // Five lessons a day; the three boxes cost 300.
    [InlineData(2010, 19011, 140, -1940)] // Five measurements a day; three boards cost 2,400.
    [InlineData(2011, 24011, 140, -1940)]
    [InlineData(2016, 26002, 350, 1000)] // The energy of a day, mostly swept, three bosses, and the rooms.
    [InlineData(2021, 15112, 50, 20)] // Tea for six wins a day, a week at each stop, and what its boss leaves.
    [InlineData(2022, 15212, 50, 20)]
    [InlineData(2023, 15312, 50, 20)]
    [InlineData(2024, 15412, 80, 20)] // The last stop has two weeks.
    [InlineData(2025, 15120, 105, 20)] // Three queue numbers a day.
    [InlineData(2013, 21002, 120, -80)] // Energy for four wins a day, less the seeds and coupons of the window.
    [InlineData(2014, 0, 0, 330)] // Of three dice a day the player earns two and a bit, and buys some more.
    public void Half_an_hour_a_day_buys_the_great_prize_and_most_of_the_shelf(int shop, int drop, int wins, int apart)
    {
        var shelf = Shelf(shop);
        var token = DatasManager.Get<ShopListData>(shop)!.MoneyID;
        var pay = drop == 0 ? 0 : Goods.In(DatasManager.Get<DropData>(drop)!.Always).Single(goods => goods.Id == token).Count;
        var purse = (wins * pay) + apart;
        Assert.True(shelf[0].Price <= purse, $"{shelf[0].Price} for the great prize, of {purse}");
        Assert.InRange((float)purse / shelf.Sum(PriceOfAll), Least, Most);
    }

    /// <summary>
    /// The lanterns follow each other, and the best is the last. So all must be within reach, with days to spare.
    /// </summary>
    [Theory]
    [InlineData(4010, MoneyType.HalloweenToken1)]
    [InlineData(4011, MoneyType.HalloweenToken2)]
    public void The_last_lantern_can_be_sent_out_by_whoever_misses_some_days(int token, MoneyType money)
    {
        const int days = 21, missed = 3;
        var daily = DatasManager.Gets<RevozudDailyData>().Where(task => task.ActivityID == 10)
            .SelectMany(task => Goods.In(task.ItemReward)).Where(goods => goods.Id == token).Sum(goods => goods.Count);
        var lanterns = Shelf(2012).Where(good => good.MoneyType == money).Sum(PriceOfAll);
        Assert.InRange(lanterns, 0, daily * (days - missed));
    }

    /// <summary>Whoever can win them leaves bounties out. A part of the pay is paper, which the shop has for shells.</summary>
    [Fact]
    public void The_last_fights_of_a_season_pay_more_than_a_bounty_of_their_level()
    {
        const int paperForShells = 408;
        var pack = DatasManager.Get<ShopData>(paperForShells)!;
        var stages = DatasManager.Gets<StageData>();
        var bounty = stages.First(stage => stage.SceneType == SceneType.NormalBounty);
        var last = stages.Select(stage => (Stage: stage, Paper: PaperFrom(stage))).Where(fight => fight.Paper > 0).ToList();
        Assert.NotEmpty(last);
        Assert.All(last, fight => Assert.True(
            ShellsFrom(fight.Stage, fight.Stage.SceneLevel) + (fight.Paper * pack.Price / pack.Count)
                > ShellsFrom(bounty, fight.Stage.SceneLevel),
            $"{fight.Stage.ID} {fight.Stage.Name}"));

        int PaperFrom(StageData stage) => DatasManager.TryGet1<DropData>(stage.Drop) is { } drop
            ? Goods.In(drop.Always).Where(goods => goods.Id == pack.ItemID).Sum(goods => goods.Count)
            : 0;

        static int ShellsFrom(StageData stage, int level) => DatasManager.DataUtils
            .GetBattleValueData(DatasManager.Get<BattleData>(stage.BattleID[0])!, level)!.GoldReward;
    }

    private static int PriceOfAll(ShopData good) => good.Price * good.BuyLimitNum;

    /// <summary>What is there once a season, the great prize first. What comes anew each day isn't counted.</summary>
    private static ShopData[] Shelf(int shop) =>
        [.. DatasManager.Gets<ShopData>().Where(good => good.ShopID == shop && good.BuyLimitType == BuyLimitType.PerAccount)];
}
