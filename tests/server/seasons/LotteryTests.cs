/*
 * Plays a season from the player's side and checks what is paid, what is refused and what the
 * clock changes. Tests begin with Sailor, which saves a player, visits at a chosen wall-clock
 * time, marks the Door stage as done and lets PassingTime.CatchUp begin whatever season is due.
 * Win then runs a battle from start to end with the request that Fight builds, and
 * LotteryOperations is called with small requests whose numbered fields carry the row and the
 * count. Results are read from the ProtoActivity record of the season, from the player's goods and
 * from her mail.
 */
namespace Tideward.Tests;

public class LotteryTests : RuleTest
{
    private const int Lights = SeasonMissions.Lights, Training = SeasonMissions.Training, Door = 30107;
    private const int Oil = 4001, YellowLantern = 4002, GlassLantern = 4003, Lunch = 3011, Stamp = 4142, Change = 21;
    private const int FirstLamp = 11001, SecondLamp = 11002, FlickeringLamp = 11101, FirstLesson = 17001;
    /// <summary>
    /// The first four are row numbers in RevozudAchieveData, not amounts to reach; they are used as
    /// keys of ActivityAchievements.
    /// </summary>
    private const int FirstLampLit = 1, LampsWithAllStars = 5, QuickWins = 8, LastLampLit = 15, GiftForAHundred = 3006;

    /// <summary>
    /// Over is the first moment after the season of Lights: a minute earlier a fight can still
    /// begin, a minute later the record is gone.
    /// </summary>
    private static readonly DateTime Midway = new(2030, 3, 10, 12, 0, 0), Over = new(2030, 3, 29), Summer = new(2030, 7, 2);

    /// <summary>
    /// The result is the smallest of what the tickets pay for, what is left and ten: 34 tickets at
    /// 5 pay for 6, and 23 at 2 would pay for 11 but stop at 10. Where fewer than two draws are
    /// possible the answer is 10 all the same, as with 7 tickets at 5, or with one prize left. The
    /// last row also has a price of zero, which must not end in a division by zero.
    /// </summary>
    [Theory]
    [InlineData(34, 5, 40, 6)]
    [InlineData(34, 5, 3, 3)]
    [InlineData(100, 5, 30, 10)]
    [InlineData(23, 2, 50, 10)]
    [InlineData(23, 2, 7, 7)]
    [InlineData(7, 5, 40, 10)]
    [InlineData(0, 0, 1, 10)]
    public void A_draw_of_several_takes_what_she_can_pay_and_what_is_left(int tickets, int price, int left, int draws) =>
        Assert.Equal(draws, RewardPools.DrawsAtOnce(tickets, price, left));

    [Fact]
    public void A_lamp_opens_the_next_and_pays_her_points_and_tickets()
    {
        var player = Sailor(Midway);
        // The second lamp is refused until the first is won, so the order of the wins below
        // matters.
        Refuses(ErrorCode.MissionNotOpen, BattleOperations.BattleStart, player, Fight(SecondLamp));
        Moves(player, Goods.In(DatasManager.Get<ActivityRevozudData>(1)!.ItemReward), () => Win(player, FirstLamp));
        // Stars are bits, so 0b011 is a win with two of the three. The third is left out on
        // purpose, for the merging of stars that is checked further down.
        Win(player, SecondLamp, stars: 0b011);
        var season = player.All<ProtoActivity>().Require(Lights);
        Assert.Equal((40, 1), (player.CountOf(Oil), season.ActivityMissions[1].CompleteCount));
        Assert.Equal(RewardGetState.Completed, season.ActivityDailyMissions[1].RewardState);
        // A lamp is recorded in the season's own missions and leaves no entry among the ordinary
        // stages.
        Assert.Null(player.All<ProtoStage>().Find(FirstLamp));

        // The forty points from two wins reach the first gift but not the second, and a gift can
        // be fetched only once.
        LotteryOperations.GetRevozudPointReward(player, new() { Byte_1 = 1 });
        Refuses(ErrorCode.RevozudPointRewardGeted, LotteryOperations.GetRevozudPointReward, player, new() { Byte_1 = 1 });
        Refuses(ErrorCode.RevozudPointNotEnough, LotteryOperations.GetRevozudPointReward, player, new() { Byte_1 = 2 });

        // The new stars are joined to the old ones: 0b011 and 0b101 make 0b111, though no single
        // win so far had all three.
        Win(player, SecondLamp, stars: 0b101);
        Assert.Equal(0b111, season.ActivityMissions[2].StarMark);
        Assert.Equal(
            (RewardGetState.Completed, RewardGetState.Uncompleted),
            (season.ActivityAchievements[FirstLampLit].RewardState, season.ActivityAchievements[LastLampLit].RewardState));
        Win(player, SecondLamp);
        // Stars are counted by lamp and quick wins by fight. Two lamps have all their stars, while
        // one win of the first and three of the second make four.
        Assert.Equal(
            (2, 4), (season.ActivityAchievements[LampsWithAllStars].Process, season.ActivityAchievements[QuickWins].Process));

        // The same request serves the daily task and the achievement, because both rows have the
        // number 1.
        var first = new RequestOperation { I32_1 = Lights, I32_2 = 1 };
        Moves(player, Goods.In(DatasManager.Get<RevozudDailyData>(1)!.ItemReward), () =>
            LotteryOperations.GetActivityDailyReward(player, first));
        Refuses(ErrorCode.NotGetActivityDailyReward, LotteryOperations.GetActivityDailyReward, player, first);
        Moves(player, Goods.In(DatasManager.Get<RevozudAchieveData>(FirstLampLit)!.ItemReward), () =>
            LotteryOperations.GetActivityAchiReward(player, first));
        Refuses(ErrorCode.NotGetActivityAchiReward, LotteryOperations.GetActivityAchiReward, player, first);
    }

    [Fact]
    public void A_piece_comes_at_the_level_that_she_has_chosen()
    {
        var player = Sailor(Midway);
        var gift = DatasManager.Gets<RevozudPointsData>().First(gift => gift is { ActivityID: Lights, StuffType: StuffType.Widget });
        // She gets just the points that this gift asks for.
        player.Stow(new(Oil, gift.ActivityPoints));
        // The request carries the index of a level, not the level itself; SelectLevelByIndex turns
        // one into the other for the comparison.
        var choice = DataTools.GetAwardLevels().Length - 1;
        LotteryOperations.GetRevozudPointReward(player, new() { Byte_1 = (byte)gift.ID, Byte_2 = (byte)choice });
        // The last match is taken because she may already own a piece of the same kind.
        var piece = player.All<ProtoWidget>().Last(piece => piece.WidgetConfigId == gift.StuffID);
        Assert.Equal((DataTools.SelectLevelByIndex(choice), gift.WidgetQualityType), (piece.Level, $"{piece.QualityType}"));
    }

    [Fact]
    public void A_task_counts_what_it_is_about_and_nothing_else()
    {
        var player = Sailor(Midway);
        // The parameter names the stage and then the number of wins, so a win of the second lamp
        // must not count for a task about the first.
        Assert.Equal([true, false], new[] { FirstLamp, SecondLamp }.Select(
            stage => Counts(RevozudDailyMissionType.ClearStageTimes, $"{FirstLamp},1", Deed.StageWon, stage)));
        var bounty = DatasManager.Gets<StageData>().First(stage => stage.IsBounty()).ID;
        Assert.Equal([false, true], new[] { FirstLamp, bounty }.Select(stage =>
        {
            // Defeating an enemy doesn't say where it happened, as the zero passed for it shows.
            // The task looks at the stage of the current battle, which has to be set before the
            // deed is counted.
            player.Profile.Battle_StageId = stage;
            return Counts(RevozudDailyMissionType.KillEnemiesInBounty, "1", Deed.EnemyDefeated, what: 0);
        }));

        // The row is made up here and belongs to no table, so the outcome depends on the kind, the
        // parameter and the deed alone.
        bool Counts(RevozudDailyMissionType kind, string about, Deed deed, int what) =>
            new RevozudDailyData { ActivityID = Lights, RevozudDailyMissionType = kind, DailyMissionPara = about }
                .Counts(player, deed, what);
    }

    [Fact]
    public void Lamps_flicker_again_when_all_is_drawn_three_times_a_day_for_nothing()
    {
        var player = Sailor(Midway);
        Win(player, FirstLamp);
        var season = player.All<ProtoActivity>().Require(Lights);
        Refuses(ErrorCode.MissionNotOpen, BattleOperations.BattleStart, player, Fight(FlickeringLamp));
        season.CurrentRewardPool = new() { PoolId = 3 };
        // Each prize is entered as drawn as often as it is in stock, which empties the pool
        // without any draws. That is what opens the flickering lamp, refused a moment ago.
        season.CurrentRewardPool.RewardList = season.Prizes.ToDictionary(prize => prize.ID, prize => prize.StuffAmount);
        // With no diamonds left, three wins in a row prove that they cost nothing, and the fourth
        // start is refused for want of payment.
        player.Pay(new Goods(Diamonds, player.CountOf(Diamonds)));
        Win(player, FlickeringLamp);
        var lanterns = player.CountOf(GlassLantern);
        Assert.NotEqual(0, lanterns);
        Win(player, FlickeringLamp);
        Win(player, FlickeringLamp);
        Refuses(ErrorCode.ChallengeItemNotEnough, BattleOperations.BattleStart, player, Fight(FlickeringLamp));

        player.Stow(new(Diamonds, 50));
        Win(player, FlickeringLamp);
        // The fourth win costs 20 of the 50 diamonds and pays as many lanterns as each of the free
        // ones.
        Assert.Equal((30, 4 * lanterns), (player.CountOf(Diamonds), player.CountOf(GlassLantern)));
        player.At(player.Now + TimeSpan.FromDays(1), PassingTime.CatchUp);
        Assert.Equal(0, season.ActivityMissionDailyCompleteCount);

        // What she has done is paid, and there are no new tasks.
        Assert.Empty(season.ActivityDailyMissions);
    }

    [Fact]
    public void A_fight_that_outlasts_its_season_is_paid()
    {
        var player = Sailor(Over.AddMinutes(-1));
        BattleOperations.BattleStart(player, Fight(FirstLamp));
        var gold = player.CountOf(Gold);
        player.At(At(Over.AddMinutes(1)), late =>
        {
            // Catching up comes first, so the season has already ended when the battle does. In
            // the other order the test would not show that the pay survives the loss of the
            // record.
            PassingTime.CatchUp(late);
            BattleOperations.BattleEnd(late, new() { Bool_1 = true, Byte_1 = 7 });
            Assert.True(late.CountOf(Gold) > gold);
            Assert.Null(late.All<ProtoActivity>().Find(Lights));
            // What was begun in time is paid, but nothing new can be begun: neither a fight nor a
            // draw.
            Refuses(ErrorCode.MissionNotOpen, BattleOperations.BattleStart, late, Fight(FirstLamp));
            Refuses(ErrorCode.NotInActivityTime, LotteryOperations.ExchangeActivityRewardPool, late, Of(Lights, 1));
        });
    }

    [Fact]
    public void A_year_later_the_street_is_dark_again()
    {
        var player = Sailor(Midway);
        Win(player, FirstLamp);
        player.Stow(new(Oil, 40));
        var lunches = player.CountOf(Lunch);
        // A record of a purchase in the season's shop, which has to go with the season so that
        // next year's limits start from zero.
        var bought = player.All<ProtoShopItem>()
            .FindOrAdd(new() { Id = DatasManager.Gets<ShopData>().First(good => good.ShopID == Change).ID });
        player.At(At(Summer), PassingTime.CatchUp);
        Assert.Equal((0, 0), (player.CountOf(Oil), player.CountOf(YellowLantern)));
        Assert.Contains(player.All<ProtoMail>().SelectMany(Goods.In), gift => gift == new Goods(Lunch, 3));
        // In the test above, a win of each of the first two lamps left forty points. One win and
        // the forty given here therefore stay at eighty or less, too few for this gift.
        Assert.DoesNotContain(player.All<ProtoMail>().SelectMany(Goods.In), gift => gift == new Goods(GiftForAHundred, 5));
        Assert.Null(player.All<ProtoShopItem>().Find(bought.Id));
        // Were the lamp still listed as won, next year's first win would not count as a first one.
        Assert.DoesNotContain(FirstLamp, player.Ledger.WonStages);

        player.At(At(Midway.AddYears(1)), PassingTime.CatchUp);
        var season = player.All<ProtoActivity>().Require(Lights);
        Assert.Equal([1], season.ActivityMissions.Keys);
        // Only the first lamp is open, without stars, and -1 says that no level has been chosen
        // yet.
        Assert.Equal((0, -1), (season.ActivityMissions[1].StarMark, season.CurrentRewardPool!.SelectLevelIndex));
    }

    [Fact]
    public void The_end_of_one_season_leaves_the_records_of_another_alone()
    {
        var player = Sailor(Over.AddDays(-1));
        // Pool 2 is a mark: a season begun anew would not have kept it.
        var other = player.All<ProtoActivity>().Add(new() { Id = Training, CurrentRewardPool = new() { PoolId = 2 } });
        // The ledger holds the day on which a season opened, here 31 March 2030. With it, catching
        // up on 2 April finds Training already begun and has only Lights to end.
        player.Ledger.Seasons[Training] = DateOnly.FromDateTime(Over).AddDays(2).DayNumber;
        player.At(At(Over.AddDays(4)), PassingTime.CatchUp);
        Assert.Null(player.All<ProtoActivity>().Find(Lights));
        Assert.Equal(2, player.All<ProtoActivity>().Require(Training).CurrentRewardPool!.PoolId);
        Assert.Same(other, player.All<ProtoActivity>().Require(Training));
    }

    [Fact]
    public void Stamps_buy_so_many_goods_and_after_that_only_tools_do()
    {
        var player = Sailor(new(2030, 4, 10));
        var row = DatasManager.Gets<PointConversionData>().First(good => good.ActivityID == Training);
        // Consume is the price in stamps of one purchase and Frequency the number of purchases
        // allowed. PurchaseConsumption holds an item and its amount, the price of each purchase
        // beyond that.
        var (points, tools) = (row.Consume * row.Frequency, row.PurchaseConsumption);
        player.Stow(new(Stamp, points));
        // The stamps cover exactly the allowed number, and a request for one more is refused as a
        // whole, so the next line can still spend them all.
        Refuses(ErrorCode.PointConversionCountNotEnough, LotteryOperations.ActivityPointConversion, player, Of(row.Frequency + 1));
        LotteryOperations.ActivityPointConversion(player, Of(row.Frequency));
        Assert.Equal((0, points), (player.CountOf(Stamp), Milestones.Times(player, Deed.PointsSpent)));

        player.Stow(new(tools[0], tools[1] * 3));
        LotteryOperations.ActivityPointConversion(player, Of(3));
        Assert.Equal((0, row.ContentID[1] * (row.Frequency + 3)), (player.CountOf(tools[0]), player.CountOf(row.ContentID[0])));

        // A lesson uses up one of the day's fights, though it is no drill.
        Win(player, FirstLesson);
        Assert.Equal(1, player.All<ProtoActivity>().Require(Training).ActivityMissionDailyCompleteCount);

        // Within this test it hides the Of of the class, which has no place for the row of the
        // goods.
        RequestOperation Of(int count) => new() { I32_1 = Training, I32_2 = row.ID, I32_3 = count };
    }

    [Theory]
    [InlineData(Lights, 60)]
    [InlineData(Training, 50)]
    public void The_tables_of_a_season_fit_together(int row, int stock)
    {
        var missions = SeasonMissions.Of(row).ToList();
        // A lamp whose predecessor is missing from its own season could never be opened; zero
        // means that it needs none.
        Assert.All(missions, mission => Assert.True(mission.PreMission == 0 || missions.Exists(other => other.ID == mission.PreMission)));
        // The request for a gift carries its number in a single byte, so a number above 255 could
        // not be asked for.
        Assert.All(DatasManager.Gets<RevozudPointsData>(), gift => Assert.InRange(gift.ID, 1, byte.MaxValue));
        // The stock is counted from a bare record that names only the season and the pool, so no
        // player is needed.
        Assert.All(
            DatasManager.Gets<ActivityPoolInfoData>().Where(pool => pool.ActivityID == row),
            pool => Assert.Equal(
                stock, DataTools.GetTotalLuckDrawCount(new() { Id = row, CurrentRewardPool = new() { PoolId = pool.JackpotID } })));
    }

    private static RequestOperation Of(int row, int count = 0) => new() { I32_1 = row, I32_2 = count };

    private static RequestOperation Fight(int stage) =>
        new() { I32_1 = stage, I32_2 = DatasManager.Get<StageData>(stage)!.BattleID[0], I32_3 = 1 };

    /// <summary>
    /// Both steps must succeed, so a win also proves that the stage was open. The default of 7 sets
    /// all three star bits.
    /// </summary>
    private static void Win(Player player, int stage, byte stars = 7)
    {
        BattleOperations.BattleStart(player, Fight(stage));
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = stars });
    }

    /// <summary>A player who has come as far as the seasons ask, on that day.</summary>
    private Player Sailor(DateTime today)
    {
        NewPlayer().Save();
        var player = Visit(At(today));
        // Seasons wait for this stage, so it must be done before the catching up that begins them.
        player.All<ProtoStage>().FindOrAdd(new() { Id = Door }).CompleteCount = 1;
        PassingTime.CatchUp(player);
        return player;
    }
}
