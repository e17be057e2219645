/*
 * Empties pools through the same operations that a player's requests use, and checks that the
 * stock comes out whole and that one more draw is refused. EmptyLottery follows a season's pools
 * from one to the next by resetting each when it is empty, while EmptyMachines takes the machines
 * of one kind in the order of their numbers. Both hand out just enough tickets for the stock, so a
 * wrong price or count shows up in what is left. Sailor puts a player into the season in question.
 */
namespace Tideward.Tests;

/// <summary>Every pool of the tables, of whichever season, gives its stock and not one more.</summary>
public class PoolTests : RuleTest
{
    private const int Door = 30107;

    /// <summary>
    /// Each season is named once, since EmptyLottery goes through all its pools by itself.
    /// </summary>
    [Fact]
    public void A_lottery_gives_its_stock_and_not_one_more() =>
        Assert.All(DatasManager.Gets<ActivityPoolInfoData>().Select(pool => pool.ActivityID).Distinct(), EmptyLottery);

    [Fact]
    public void A_capsule_machine_gives_its_stock_and_not_one_more() =>
        Assert.All(DatasManager.Gets<GacyaData>().GroupBy(machine => machine.BikiniGacyaType), EmptyMachines);

    private void EmptyLottery(int row)
    {
        var player = Sailor(row);
        var season = player.All<ProtoActivity>().Require(row);
        // The loop runs at least once and ends after the pool that has no successor.
        for (var isLast = false; !isLast;)
        {
            var pool = season.Pool!;
            player.Stow(new(pool.DrawNeed[0], pool.DrawNeed[1] * DataTools.GetTotalLuckDrawCount(season)));
            // A pool cannot be left while it still holds prizes.
            Refuses(ErrorCode.ActivityRewardPoolNotEmpty, LotteryOperations.ResetActivityRewardPool, player, Of(row));
            // The expected change is worked out before the draws begin, so DrawsLeft is still the
            // full stock there.
            Moves(player, [new(pool.DrawNeed[0], -pool.DrawNeed[1] * season.DrawsLeft)], () =>
            {
                // One request takes ten draws at most, and the last takes what remains: a stock of
                // 60 needs six requests.
                while (season.DrawsLeft > 0)
                    LotteryOperations.ExchangeActivityRewardPool(player, Of(row, Math.Min(10, season.DrawsLeft)));
            });

            Assert.All(season.Prizes, prize => Assert.Equal(prize.StuffAmount, season.CurrentRewardPool!.RewardList[prize.ID]));
            Assert.Contains(season.Prizes, prize => prize.StuffID == pool.RewadPre);
            // She can pay for this draw, so the refusal comes from the empty pool and not from an
            // empty purse.
            player.Stow(new(pool.DrawNeed[0], pool.DrawNeed[1]));
            Refuses(ErrorCode.PoolEmpty, LotteryOperations.ExchangeActivityRewardPool, player, Of(row, 1));
            // The spare ticket is taken away again, so that it doesn't carry over into the next
            // pool.
            player.Pay(new Goods(pool.DrawNeed[0], player.CountOf(pool.DrawNeed[0])));

            // Read from the pool just emptied, before the reset puts the next one in its place.
            isLast = pool.NextPoolID == 0;
            if (!isLast)
                LotteryOperations.ResetActivityRewardPool(player, Of(row));
        }

        Assert.True(season.IsDrawnOut);
        Assert.All(
            DatasManager.Gets<RevozudAchieveData>()
                .Where(each => each.ActivityID == row && each.RevozudAchieveType == RevozudAchieveType.LuckDrawCount),
            each => Assert.Equal(RewardGetState.Completed, season.ActivityAchievements[each.ID].RewardState));
        // After the last pool a reset is refused for another reason than before: there is nothing
        // further to open.
        Refuses(ErrorCode.AllRewardGeted, LotteryOperations.ResetActivityRewardPool, player, Of(row));
    }

    private void EmptyMachines(IGrouping<BikiniGacyaType, GacyaData> kind)
    {
        var player = Sailor(kind.First().ActivityID);
        // The request names only the kind; which machine of that kind is drawn from depends on the
        // player's progress.
        var request = new RequestOperation { Byte_1 = (byte)kind.Key };
        foreach (var row in kind.OrderBy(row => row.Number))
        {
            var stock = CapsuleStock.Of(row).ToList();
            player.Stow(new(row.OnceNeed[0], row.OnceNeed[1] * DataTools.GetTotalGachaNum(row)));
            // Counts are kept by item, so a machine may list an item only once: ToDictionary
            // throws on a second.
            var before = stock.ToDictionary(prize => prize.Id, prize => player.CountOf(prize.Id));
            // The machine is looked up anew for each draw. The loop ends when it is empty or when
            // the player has been moved on to the next, whose capsules must not be counted here.
            while (Capsules.Of(player, kind.Key) is { LeftNum: > 0 } machine && machine.GacyaId == row.ID)
                CapsuleOperations.GacyaRaffleAction(player, request);
            Assert.All(stock, prize => Assert.Equal(before[prize.Id] + prize.Count, player.CountOf(prize.Id)));
            Assert.Equal(0, player.CountOf(row.OnceNeed[0]));
        }

        var price = kind.Last().OnceNeed;
        player.Stow(new(price[0], price[1]));
        Refuses(ErrorCode.OverTheLimit, CapsuleOperations.GacyaRaffleAction, player, request);
        // A refused draw takes no payment.
        Assert.Equal(price[1], player.CountOf(price[0]));
    }

    private static RequestOperation Of(int row, int count = 0) => new() { I32_1 = row, I32_2 = count };

    /// <summary>A player who has come as far as the seasons ask, on the second day of that one.</summary>
    private Player Sailor(int season)
    {
        var row = DatasManager.Get<ActivityListData>(season)!;
        var (opens, _) = TimeConvert.WindowAt(new(2030, 1, 1), row.ActivityOpenTime, row.ActivityCloseTime);
        // NewPlayer and Visit get the same number, so the visit finds the player who was just
        // saved.
        NewPlayer(season).Save();
        var player = Visit(At(opens.AddDays(1)), season);
        player.All<ProtoStage>().FindOrAdd(new() { Id = Door }).CompleteCount = 1;
        PassingTime.CatchUp(player);
        return player;
    }
}
