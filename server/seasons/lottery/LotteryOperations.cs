/*
 * Answers the requests of a lottery season: draws, the change to the next pool, gifts for points,
 * finished tasks and achievements, and exchanges. Each needs the player's record of the season,
 * and SeasonOf refuses when there is none. Draws are noted by prize in the current pool's
 * RewardList, which decides what is left; only an empty pool can be replaced, and that clears the
 * list. Prizes and gifts get their quality from QualityOf and their level from Give.
 */
namespace Tideward.Server;

/// <summary>Draws, gifts for points, tasks and achievements of the seasons that have a lottery.</summary>
[Operations]
internal static class LotteryOperations
{
    /// <summary>Draws from the pool, each time one of what is left.</summary>
    public static void ExchangeActivityRewardPool(Player player, RequestOperation request)
    {
        var season = SeasonOf(player, request.I32_1);
        var pool = season.Pool ?? throw new Refusal(ErrorCode.ConfigError);
        var draws = request.I32_2;
        Refusal.If(draws is < 1 or > RewardPools.MostDraws, ErrorCode.ParamError);
        // Refused as a whole when too few are left, which also means that each draw below finds a
        // prize.
        Refusal.If(draws > season.DrawsLeft, ErrorCode.PoolEmpty);
        // Paid once for all draws: a need of 2 tickets makes 20 for 10 draws.
        player.Pay(new Goods(pool.DrawNeed[0], pool.DrawNeed[1] * draws), ErrorCode.TicketNotEnough);
        for (var draw = 0; draw < draws; draw++)
        {
            // The weight counts for each piece left: weight 5 with 2 of 10 left gives 10, and a
            // prize that has run out gives 0 and can't come again.
            var prize = player.Dice.Draw(season.Prizes, prize => prize.Weight * (prize.StuffAmount - season.DrawnOf(prize)))!;
            // Noted within the loop, because the next draw's weights depend on it.
            season.CurrentRewardPool!.RewardList[prize.ID] = season.DrawnOf(prize) + 1;
            Give(
                player, new(prize.StuffID, 1), QualityOf(player, prize.WidgetQualityGetType, prize.WidgetQualityType),
                season.CurrentRewardPool.SelectLevelIndex);
        }

        season.Achieve(RevozudAchieveType.LuckDrawCount, amount: draws);
    }

    /// <summary>The next pool takes the place of an empty one.</summary>
    public static void ResetActivityRewardPool(Player player, RequestOperation request)
    {
        var season = SeasonOf(player, request.I32_1);
        Refusal.If(season.DrawsLeft > 0, ErrorCode.ActivityRewardPoolNotEmpty);
        // A season without a pool is treated like one whose last pool is done: 0 means that
        // nothing follows.
        var next = season.Pool?.NextPoolID ?? 0;
        Refusal.If(next == 0, ErrorCode.AllRewardGeted);
        season.CurrentRewardPool!.PoolId = next;
        // The counts belong to the pool that is over; the next one starts with its full stock.
        season.CurrentRewardPool.RewardList.Clear();
    }

    /// <summary>For all pieces that come out of the pools from now on.</summary>
    public static void SetRewardPoolLvIndex(Player player, RequestOperation request)
    {
        var season = SeasonOf(player, request.I32_1);
        Refusal.If(DataTools.SelectLevelByIndex(request.I32_2) == 0, ErrorCode.ParamError);
        season.CurrentRewardPool!.SelectLevelIndex = request.I32_2;
    }

    public static void GetRevozudPointReward(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<RevozudPointsData>(request.Byte_1);
        var season = SeasonOf(player, row.ActivityID);
        Refusal.If(season.RevozudPointRewardGetList.Contains(request.Byte_1), ErrorCode.RevozudPointRewardGeted);
        // The points are only compared, not taken. Those spent in an exchange are missing here
        // afterwards.
        Refusal.If(
            player.CountOf(LotterySeason.Of(row.ActivityID).Points) < row.ActivityPoints, ErrorCode.RevozudPointNotEnough);
        season.RevozudPointRewardGetList.Add(request.Byte_1);
        // The level choice comes with this request; the one set for the pool has no effect on
        // gifts.
        Give(
            player, new(row.StuffID, row.StuffAmount), QualityOf(player, row.WidgetQualityGetType, row.WidgetQualityType),
            request.Byte_2);
    }

    public static void GetActivityDailyReward(Player player, RequestOperation request)
    {
        var task = SeasonOf(player, request.I32_1).ActivityDailyMissions.GetValueOrDefault(request.I32_2);
        // An unknown task is null and fails this test too, so it gets the same refusal as one that
        // is unfinished or already paid.
        Refusal.If(task is not { RewardState: RewardGetState.Completed }, ErrorCode.NotGetActivityDailyReward);
        task.RewardState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<RevozudDailyData>(task.Id).ItemReward));
    }

    public static void GetActivityAchiReward(Player player, RequestOperation request)
    {
        var record = SeasonOf(player, request.I32_1).ActivityAchievements.GetValueOrDefault(request.I32_2);
        Refusal.If(record is not { RewardState: RewardGetState.Completed }, ErrorCode.NotGetActivityAchiReward);
        // Moves the record out of Completed, so that a second request fails the check above.
        record.RewardState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<RevozudAchieveData>(record.Id).ItemReward));
    }

    /// <summary>So many exchanges cost points, and all further ones an item.</summary>
    public static void ActivityPointConversion(Player player, RequestOperation request)
    {
        var season = SeasonOf(player, request.I32_1);
        var row = Refusal.UnlessRow<PointConversionData>(request.I32_2);
        Refusal.If(row.ActivityID != season.Id || request.I32_3 < 1, ErrorCode.ParamError);
        var done = season.PointConversionDatas.GetValueOrDefault(row.ID);
        if (done < row.Frequency)
        {
            // A request can't straddle the two prices. With a frequency of 10 and 8 done, 2 more
            // cost points and 3 are refused; once 10 are done, the item is asked for.
            Refusal.If(request.I32_3 > row.Frequency - done, ErrorCode.PointConversionCountNotEnough);
            var price = Times(new(LotterySeason.Of(season.Id).Points, row.Consume));
            player.Pay(price, ErrorCode.PointConversionPointNotEnough);
            player.Count(Deed.PointsSpent, price.Count, price.Id);
        }
        else
        {
            // Without a price in items, the exchanges for points are all there are.
            Refusal.If(row.PurchaseConsumption.Length == 0, ErrorCode.PointConversionCountNotEnough);
            player.Pay(Times(Goods.In(row.PurchaseConsumption).Single()));
        }

        // Goes on counting past the frequency, which keeps later exchanges in the item branch.
        season.PointConversionDatas[row.ID] = done + request.I32_3;
        player.Receive(Times(Goods.In(row.ContentID).Single()));

        // Multiplies by the number of exchanges in long and refuses what does not fit an int: 2000
        // times 2000000 would otherwise wrap around.
        Goods Times(Goods goods)
        {
            var count = (long)goods.Count * request.I32_3;
            Refusal.If(count > int.MaxValue, ErrorCode.ParamError);
            return goods with { Count = (int)count };
        }
    }

    /// <summary>Of a piece among the prizes and gifts: the one that is named, or else any up to it.</summary>
    internal static WidgetQualityType QualityOf(Player player, WidgetQualityGetType kind, string name)
    {
        // A name that can't be read gives the quality with the value 0.
        var named = Enum.TryParse<WidgetQualityType>(name, out var quality) ? quality : default;
        // The upper bound of Next is left out, hence the + 1: a named quality of value 3 rolls 0
        // to 3.
        return kind == WidgetQualityGetType.RandomQuality ? (WidgetQualityType)player.Dice.Next((int)named + 1) : named;
    }

    /// <summary>A piece comes at the level that the player has chosen, or else at her own.</summary>
    private static void Give(Player player, Goods goods, WidgetQualityType quality, int levelChoice)
    {
        // A choice that stands for no level gives 0, and the player's own level is used.
        var level = DataTools.SelectLevelByIndex(levelChoice) is > 0 and var chosen ? chosen : player.Profile.Level;
        player.Receive(goods, level, quality);
    }

    private static ProtoActivity SeasonOf(Player player, int row) =>
        player.All<ProtoActivity>().Find(row) ?? throw new Refusal(ErrorCode.NotInActivityTime);
}
