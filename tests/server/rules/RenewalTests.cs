/*
 * Proves that counters and tasks bound to a day, a week or a year stand at zero again once that
 * time has turned. Three tables pair a name with a Limit, which can read a counter and exhaust it.
 * The long theory takes one player through six dates: each visit saves and reloads her through
 * After, asserts that what is due is untouched, then exhausts it so that the following visit has
 * something to find renewed. Tasks offers the mission states of all stores for the same treatment.
 * The other two tests look at the turn itself: the letter with unfetched rewards, and a fight that
 * begins before the turn and is won after it.
 */
namespace Tideward.Tests;

/// <summary>Whatever a day, a week or a year gives anew is there again, however the player has left it.</summary>
public class RenewalTests : RuleTest
{
    /// <summary>
    /// Arbitrary keys for rows the tests make themselves. Often only has to differ from zero, as
    /// the checks ask whether a counter was touched and not how far it went.
    /// </summary>
    private const int AnyId = 1, AnyStage = 10101, Often = 99;

    /// <summary>What a day gives: how much of it the player has used, and what uses up the rest.</summary>
    private static readonly Dictionary<string, Limit> OfADay = new()
    {
        ["dungeons"] = new(
            player => player.Profile.PersonalCopyDailyCount, player => player.Profile.PersonalCopyDailyCount = Often),
        ["nightmares"] = new(
            player => player.All<ProtoNightmareStage>().Sum(nightmare => nightmare.DailyCompleteCount),
            player => player.All<ProtoNightmareStage>().FindOrAdd(new() { Id = AnyStage }).DailyCompleteCount++),
        ["stories"] = new(
            player => player.Profile.PersonalStoryDailyCount, player => player.Profile.PersonalStoryDailyCount = Often),
        ["supply days"] = new(
            player => player.Profile.DailyStage.Values.Sum(line => line.UsedCount),
            player => Array.ForEach(DatasManager.Gets<DailyStageData>(), line => WeekdayStage.CountOf(player, line).UsedCount++)),
        ["exams"] = new(
            player => player.Only<ProtoATPlayer>().ATBattleCountDic.Count,
            player => player.Only<ProtoATPlayer>().ATBattleCountDic[AnyId] = Often),
        ["salt towers"] = new(
            player => player.Only<ProtoTalentPlayer>().ChallengeTimes, player => player.Only<ProtoTalentPlayer>().ChallengeTimes = Often),
        ["free draws"] = new(
            player => player.Only<ProtoDailyFlag>().FreeTenRecruitTimes,
            player => player.Only<ProtoDailyFlag>().FreeTenRecruitTimes = Often),
        ["friends' gifts"] = new(
            player => player.Profile.DailyGetFriendGiftNum + player.Profile.DailyGiveFriendGiftNum,
            player => player.Profile.DailyGetFriendGiftNum = player.Profile.DailyGiveFriendGiftNum = Often),
        ["trolley"] = new(
            player => player.All<ProtoWeeklyShop>().Sum(shop => shop.RefreshCount),
            player => Array.ForEach(DatasManager.Gets<WeeklyMapData>(), map => WeeklyShops.Visit(player, map).RefreshCount = Often)),
        ["last boss"] = new(
            player => player.All<ProtoTowerStage>().Sum(tower => tower.KillFinalBossNumToday),
            player => player.All<ProtoTowerStage>().ToList().ForEach(tower => tower.KillFinalBossNumToday = Often)),
        ["lamps and lessons"] = new(
            player => player.All<ProtoActivity>().Sum(season => season.ActivityMissionDailyCompleteCount),
            player => player.All<ProtoActivity>().ToList().ForEach(season => season.ActivityMissionDailyCompleteCount = Often)),
        ["guests' energy"] = new(
            player => player.All<ProtoVestaBase>().Sum(visit => visit.BoughtPhyTimes),
            player => player.All<ProtoVestaBase>().ToList().ForEach(visit => visit.BoughtPhyTimes = Often)),
        ["guests' stages"] = new(
            player => player.All<ProtoVestaChapter>().SelectMany(area => area.StageInfo.Values).Sum(each => each.DailyBattleTimes.Count),
            player => player.All<ProtoVestaBase>().ToList().ForEach(_ => player.All<ProtoVestaChapter>().FindOrAdd(new() { Id = AnyId })
                .StageInfo[AnyId] = new() { DiffId = AnyId, DailyBattleTimes = { [AnyId] = Often } })),
        ["road"] = new(
            player => player.All<ProtoCriticalPointStage>().Sum(road => CriticalPoints.MostChallenges - road.ChallengeTimes),
            player => player.All<ProtoCriticalPointStage>().ToList().ForEach(road => road.ChallengeTimes = 0)),
        ["board"] = new(
            player => player.All<ProtoCriticalPointJackpot>().Count(board => !board.IsHaveFreeResetTimes),
            player => player.All<ProtoCriticalPointJackpot>().ToList().ForEach(board => board.IsHaveFreeResetTimes = false)),
        ["goods of the day"] =
            Goods(good => good is { BuyLimitType: BuyLimitType.SpringFestival } or { BuyLimitType: BuyLimitType.Periodic }),
    };

    /// <summary>
    /// Asserted fresh on the visits that begin a new week, but used up on each visit, so a Monday
    /// finds them exhausted.
    /// </summary>
    private static readonly Dictionary<string, Limit> OfAWeek = new()
    {
        ["meeting"] = new(
            player => player.All<ProtoWeeklyStage>().Sum(stage => stage.CompleteCount),
            player => player.All<ProtoWeeklyStage>().ToList().ForEach(stage => stage.CompleteCount = Often)),
        ["goods of the week"] = Goods(good => good.BuyLimitType == BuyLimitType.Weekly),
    };

    /// <summary>
    /// Goods of a month stand here because the visits one and two weeks on may or may not cross the
    /// end of a month, whereas a year later the month has surely changed.
    /// </summary>
    private static readonly Dictionary<string, Limit> OfAYear = new()
    {
        ["goods of a season"] = Goods(good => good is { BuyLimitType: BuyLimitType.PerAccount, Season: > 0 }),
        ["goods of a month"] = Goods(good => good.BuyLimitType == BuyLimitType.Monthly),
    };

    /// <param name="season">Its row in the registry.</param>
    /// <param name="own">What else than on an ordinary day there is to use up.</param>
    [Theory]
    [InlineData(31, "last boss")]
    [InlineData(1, "lamps and lessons")]
    [InlineData(17, "lamps and lessons")]
    [InlineData(21, "guests' energy", "guests' stages")]
    [InlineData(2)]
    [InlineData(10)]
    [InlineData(18, "road", "board")]
    [InlineData(11, "road", "board")]
    [InlineData(30)]
    public void Two_days_two_weeks_and_two_years_find_everything_as_on_the_first_day(int season, params string[] own)
    {
        var veteran = Veteran();
        WeeklyStage.Open(veteran);
        var monday = FirstMondayOf(season);
        // Limits of the day that exist only while a certain season runs. They are taken out of the
        // expected names below, and those the season does have come back through own.
        string[] seasonal = ["last boss", "lamps and lessons", "guests' energy", "guests' stages", "road", "board"];
        // The flag alternates so that each length of time is crossed from both states. Tuesday
        // follows tasks left Completed and Wednesday follows Received; the second Monday follows
        // Completed and the third Received; the first year follows Completed and the second
        // Received.
        Visit(monday, isFetched: false, OfADay, OfAWeek, OfAYear);
        Visit(monday.AddDays(1), isFetched: true, OfADay);
        Visit(monday.AddDays(2), isFetched: false, OfADay);
        Visit(monday.AddDays(7), isFetched: true, OfADay, OfAWeek);
        Visit(monday.AddDays(14), isFetched: false, OfADay, OfAWeek);
        Visit(monday.AddYears(1), isFetched: true, OfADay, OfAWeek, OfAYear);
        Visit(monday.AddYears(2), isFetched: false, OfADay, OfAWeek, OfAYear);

        // What has just begun anew is untouched. Then she uses up all there is.
        void Visit(DateTime day, bool isFetched, params Dictionary<string, Limit>[] anew)
        {
            // The outer variable is replaced, so each visit goes on from what the previous one
            // left behind.
            veteran = After(veteran, day);
            // The season has to run on all six dates, even two years on. Otherwise its limits
            // would have no rows, and their being zero would prove nothing.
            Assert.True(Season.IsRunning(veteran, season));
            // Collects the names of limits that are not at zero, so that a failure tells the day
            // and the limit instead of a bare number.
            Assert.Empty(anew.SelectMany(limits => limits).Where(limit => limit.Value.Used(veteran) != 0)
                .Select(limit => $"{day:d}: {limit.Key}"));
            // Tasks of the week are looked at only when the week's table was passed. On Tuesday
            // they rightly still hold the state that Monday gave them.
            Assert.Empty(Tasks(veteran, withWeek: anew.Contains(OfAWeek)).Where(task => task.State != 0)
                .Select(task => $"{day:d}: {task.Name}"));

            // The day's and the week's limits are used up on each visit, the year's only when they
            // were due. Union drops a table that is named twice, so no limit is exhausted twice in
            // one visit.
            foreach (var limit in new[] { OfADay, OfAWeek }.Union(anew).SelectMany(limits => limits.Values))
                limit.UseUp(veteran);
            // Guards against a limit whose UseUp does nothing, which would pass the zero check for
            // ever. For season 18 the names must be the ordinary ones plus road and board, and no
            // other seasonal one. Both sides are sorted because Assert.Equal compares in order.
            Assert.Equal(
                OfADay.Keys.Except(seasonal).Concat(own).Order(),
                OfADay.Where(limit => limit.Value.Used(veteran) > 0).Select(limit => limit.Key).Order());
            // Sets the tasks of the week on each visit too, so that the next Monday has something
            // to clear.
            foreach (var task in Tasks(veteran, withWeek: true))
                task.Set(isFetched ? RewardGetState.Received : RewardGetState.Completed);
        }
    }

    [Fact]
    public void What_a_day_and_a_week_have_left_on_the_table_comes_in_one_letter()
    {
        // One daily task whose reward counts as fetched, and the stage of a nightmare.
        const int noon = 20, bay = 97024;
        // This is a Sunday evening. Five hours later it is one o'clock on Monday, so a single step
        // turns both the day and the week.
        var player = After(Veteran(), new DateTime(2030, 2, 10, 20, 0, 0));
        // Clears the letters of the way here, so that the one found below can only come from this
        // turn.
        player.All<ProtoMail>().RemoveAll(_ => true);
        // A copy of the list, so its count and ids still serve after the player has been loaded
        // anew.
        var day = player.All<ProtoAreaDailyMission>().ToList();
        foreach (var task in day.Where(task => task.Id != noon))
            task.RewardState = RewardGetState.Completed;
        // Already fetched, so its reward must be missing from the letter.
        day.Find(task => task.Id == noon)!.RewardState = RewardGetState.Received;
        var week = player.All<ProtoWeeklyMission>().First();
        week.RewardState = RewardGetState.Completed;
        // Two nightmares are won but only this one pays, since the reward of the other is marked
        // as taken. Its count of 2 doesn't double the pay: NightmareReward is expected once.
        player.All<ProtoNightmareStage>().Add(new() { Id = bay, DailyCompleteCount = 2 });
        player.All<ProtoNightmareStage>().Add(new() { Id = bay + 1, DailyCompleteCount = 1, IsGetFirstCompleteReward = true });
        // The namespace is written out before Goods.In because in an expression the plain name
        // would mean this class's own method Goods.
        List<Goods> earned =
        [
            .. day.Where(task => task.Id != noon)
                .SelectMany(task => Data.Goods.In(DatasManager.Get<DailyMissionData>(task.Id)!.DailyMissionReward)),
            .. Data.Goods.In(DatasManager.Get<WeeklyMissionData>(week.Id)!.WeeklyMissionReward), Settings.NightmareReward,
        ];

        var finished = Milestones.Times(player, Deed.TaskFinished);
        player = After(player, TimeSpan.FromHours(5));
        var letter = Assert.Single(player.All<ProtoMail>(), letter => letter.Title.StartsWith("任務做完了"));
        // ToDictionary throws on a repeated key, so this also demands that the letter sums each
        // kind of goods into one entry.
        Assert.Equal(
            earned.GroupBy(goods => goods.Id).ToDictionary(goods => goods.Key, goods => goods.Sum(some => some.Count)),
            Data.Goods.In(letter).ToDictionary(goods => goods.Id, goods => goods.Count));
        // Each daily task paid by the letter counts as finished, all but the noon one. The weekly
        // task and the nightmare add nothing to this figure.
        Assert.Equal(finished + day.Count - 1, Milestones.Times(player, Deed.TaskFinished));
        // The letter is dated at midnight by the player's own clock, though she only comes at one.
        Assert.Equal(default, (player.Now with { Milliseconds = letter.CreateTime }).WallClock.TimeOfDay);
    }

    /// <summary>In each of these, a win uses up one of the day's.</summary>
    [Theory]
    [InlineData(SceneType.PersonalDungeon, 23, 1)]
    [InlineData(SceneType.WeekdayDungeon, 4, 2)]
    public void A_fight_that_the_turn_of_the_day_has_overtaken_uses_up_none_of_the_new_ones(SceneType kind, int hour, int hours)
    {
        // One minute before the full hour. The dungeon is overtaken between 23:59 and 0:59, the
        // weekday stage between 4:59 and 6:59, so the two days needn't turn at the same hour.
        var player = After(Veteran(), new DateTime(2030, 2, 10, hour, 59, 0));
        var stage = DatasManager.Gets<StageData>().First(stage => stage.SceneType == kind);
        // The first round is the control: started and won on the same day, it uses up one. The
        // second starts before the turn and is won after it, so the new day must still show 0.
        foreach (var used in new[] { 1, 0 })
        {
            // Has to be set before After, which saves it with the profile; the win then meets a
            // start that lies in the day gone by.
            player.Profile.BattleStartTime = player.Now.Milliseconds;
            if (used == 0)
                player = After(player, TimeSpan.FromHours(hours));
            StageKind.Of(stage).Won(player, stage, stars: 7);
            // Only one of the two counters belongs to the kind of stage, and the other stays at 0,
            // so the sum serves both cases.
            Assert.Equal(used, player.Profile.PersonalCopyDailyCount + player.Profile.DailyStage.Values.Sum(line => line.UsedCount));
        }
    }

    /// <summary>
    /// Makes a limit of all goods that which accepts: the copies bought so far, summed over the
    /// player's purchases, and a purchase of whatever is left.
    /// </summary>
    private static Limit Goods(Func<ShopData, bool> which) => new(
        player => player.All<ProtoShopItem>().Where(bought => which(DatasManager.Get<ShopData>(bought.Id)!)).Sum(bought => bought.BuyCount),
        player => BuyAll(player, which));

    private static void BuyAll(Player player, Func<ShopData, bool> which)
    {
        // Goods that aren't on sale at this moment are passed over, and so stay at zero.
        foreach (var good in DatasManager.Gets<ShopData>().Where(good => which(good) && Shops.IsOnSale(player, good)))
        {
            // May be 0 when an earlier visit in the same week has bought all there was.
            var left = Purchases.Left(good, player.Bought(good.ID));
            // She is given exactly the price beforehand, so the purchase can't fail for want of
            // money. The price is asked for before buying, as it is worked out from the number
            // bought so far.
            player.Stow(Purchases.PriceOf(good, player.Bought(good.ID), left));
            player.Buy(good, left);
        }
    }

    /// <summary>
    /// Noon of the first Monday on or after the day on which the season opens, as wall clock time.
    /// </summary>
    private static DateTime FirstMondayOf(int season)
    {
        var row = DatasManager.Get<ActivityListData>(season)!;
        // Adding the zone gives the wall clock that After expects; At takes the same hours off
        // again.
        var opens = Start.WindowAt(row.ActivityOpenTime, row.ActivityCloseTime).Opens.AddHours(Start.Zone);
        // Adding 7 keeps the remainder from being negative. A Thursday gives (1 - 4 + 7) % 7 = 4
        // days, a Sunday 8 % 7 = 1, and a Monday 0.
        return opens.Date.AddDays(((int)DayOfWeek.Monday - (int)opens.DayOfWeek + 7) % 7).AddHours(12);
    }

    /// <summary>Those of the day, and perhaps of the week, of the ordinary board and of all seasons.</summary>
    private static IEnumerable<(string Name, RewardGetState State, Action<RewardGetState> Set)> Tasks(Player player, bool withWeek)
    {
        // Tasks that the clock completes are left out: the visits fall at noon, when the noon gun
        // is done already and wouldn't be at zero.
        foreach (var task in player.All<ProtoAreaDailyMission>().Where(task =>
            DatasManager.Get<DailyMissionData>(task.Id)!.DailyMissionType != DailyMissionType.TimeReached))
            yield return ("day", task.RewardState, state => task.RewardState = state);
        foreach (var task in player.All<ProtoWeeklyMission>().Where(_ => withWeek))
            yield return ("week", task.RewardState, state => task.RewardState = state);
        foreach (var task in player.All<ProtoGhostMission>())
            yield return ("lanterns", task.RewardState, state => task.RewardState = state);
        foreach (var task in player.All<ProtoChristmasMission>())
            yield return ("soup", task.RewardState, state => task.RewardState = state);
        foreach (var task in player.All<ProtoActivity>().SelectMany(season => season.ActivityDailyMissions.Values))
            yield return ("lamps and lessons", task.RewardState, state => task.RewardState = state);
        foreach (var task in player.All<ProtoBikiniTask>()
            .Where(task => IsAnew(DatasManager.Get<BikiniTaskData>(task.Id)!.BikiniTaskReset)))
            yield return ("summer", task.RewardState, state => task.RewardState = state);
        // This store keeps its state as a byte, hence the casts in both directions.
        foreach (var task in player.All<ProtoTask>().Where(task => IsAnew(DatasManager.Get<TaskData>(task.TaskId)!.TaskFunction)))
            yield return ("guests", (RewardGetState)task.Status, state => task.Status = (byte)state);

        // Period 0 begins anew each day and 1 each week. Tasks with another period are never
        // listed, as no visit here expects them to be reset.
        bool IsAnew(int period) => period == 0 || (period == 1 && withWeek);
    }

    /// <summary>
    /// Used gives 0 for an untouched limit. Where the store counts downwards it has to be turned
    /// round, as for the road, where it is MostChallenges less ChallengeTimes. UseUp may write the
    /// counter directly, without playing by the rules.
    /// </summary>
    private sealed record Limit(Func<Player, int> Used, Action<Player> UseUp);
}
