/*
 * Plays the New Year tower through its server operations: climbing floors, sweeping rooms,
 * regaining energy, spending the winnings, and what is still paid once the season is over. A test
 * usually gets its player from Enter, then calls the operations directly; Attack builds a request,
 * Win starts a battle and ends it in victory, and Refuses expects a given error code. The state
 * under test lies in two records of the player, reached through Tower and Progress, and some tests
 * write into them to begin with a certain energy or floor. Time moves through At, After and Visit,
 * and the tests carry on with the player whom the last two hand back.
 */
namespace Tideward.Tests;

/// <summary>The New Year tower, which stands from the 15th of January to the 19th of February.</summary>
public class TowerTests : RuleTest
{
    /// <summary>
    /// Refill is what the operations count as a coupon, which doubles a win or a sweep; it brings
    /// no energy, whereas Seeds do. An Envelope is the price of refreshing a door, and Couplets
    /// come in with the points and are stocked up for the shop.
    /// </summary>
    private const int EntryStage = 30107, Seeds = 4121, Refill = 4122, Envelope = 4123, Couplet = 4013;
    /// <summary>
    /// FirstRoom and the two numbers after it are the rooms of floor 1. LeftDoor is likewise the
    /// first of three forms of one door, the others being 21112 and 21113.
    /// </summary>
    private const int FirstRoom = 21011, LastBoss = 21101, LeftDoor = 21111;

    /// <summary>
    /// Well inside the season, and early enough in the evening that the steps of up to an hour in
    /// these tests stay on the same day.
    /// </summary>
    private static readonly DateTime Evening = new(2030, 1, 20, 20, 0, 0);

    [Fact]
    public void A_floor_is_won_room_by_room_and_costs_energy_only_when_won()
    {
        var player = Enter();
        // Floor 2 is refused because floor 1 is not won yet. The next request names the open
        // floor, but a room that belongs to floor 2, so it meets a different error.
        Refuses(ErrorCode.PreTowerLayerNotClear, TowerOperations.TowerBattleStart, player, Attack(2, 21021));
        Refuses(ErrorCode.TowerLayerAndStageNotMatch, TowerOperations.TowerBattleStart, player, Attack(1, 21021));

        TowerOperations.TowerBattleStart(player, Attack(1, FirstRoom));
        // An empty request leaves Bool_1 false, which reports a defeat. The energy stays at 20, so
        // the price is taken at a victorious end and not at the start.
        TowerOperations.TowerBattleEnd(player, new());
        Assert.Equal((20, 0), (Tower(player).TowerEnergy, Tower(player).TowerPoint));

        foreach (var room in new[] { FirstRoom, FirstRoom + 1, FirstRoom + 2 })
        {
            Assert.Equal(1, Progress(player).CurTowerLayer);
            Win(player, 1, room);
        }

        // The list of rooms won empties when the third one completes the floor. Each win cost 6
        // energy and gave 2 points and 2 couplets: 20 - 3 * 6 = 2, and 3 * 2 = 6. The 2 energy
        // left are too few for another room, hence the refusal below.
        Assert.Equal((2, 0), (Progress(player).CurTowerLayer, Progress(player).SuccStageIDs.Count));
        Assert.Equal((2, 6, 6), (Tower(player).TowerEnergy, Tower(player).TowerPoint, player.CountOf(Couplet)));
        Refuses(ErrorCode.TowerEnergyLeak, TowerOperations.TowerBattleStart, player, Attack(2, 21021));
    }

    [Fact]
    public void A_sweep_buys_what_is_missing_and_pays_when_its_time_is_up()
    {
        var player = Enter();
        Win(player, 1, FirstRoom);
        (Tower(player).TowerEnergy, Tower(player).LastCalcEnergyTime) = (15, player.Now.Milliseconds);
        // The energy has just been set to 15 and counted as of now, so none comes back by itself
        // to blur the sums that follow.
        player.Stow(new(Refill, 1));
        var (diamonds, points) = (player.CountOf(Diamonds), Tower(player).TowerPoint);
        // Four sweeps at 6 energy need 24 and four coupons. With 15 energy and 1 coupon in hand, 9
        // and 3 are missing, but they are bought in lots of 20 and 5. After the sweep 15 + 20 - 24
        // = 11 energy and 1 + 5 - 4 = 2 coupons remain, as asserted below.
        Assert.Equal(new(Energy: 20, Coupons: 5, Diamonds: 95), SweepShortfall.Of(4, 6, withCoupons: true, 15, coupons: 1));

        TowerOperations.SweepOutTowerStage(player, new() { I32_1 = 1, I32_2 = FirstRoom, I32_3 = 4, Bool_1 = true });
        Assert.Equal((95, 11, 2), (diamonds - player.CountOf(Diamonds), Tower(player).TowerEnergy, player.CountOf(Refill)));
        // Four sweeps take 20 minutes together, so a minute earlier the reward is still refused.
        player.At(player.Now + TimeSpan.FromMinutes(19), then =>
            Refuses(ErrorCode.SweepOutNotComplete, (who, _) => TowerOperations.CheckSweepOutClear(who), then, new()));

        player.At(player.Now + TimeSpan.FromMinutes(20), TowerOperations.CheckSweepOutClear);
        // Four sweeps at 2 points, doubled by the coupons. Fetching them removes the sweep, so
        // asking again finds none.
        Assert.Equal(points + (4 * 2 * 2), Tower(player).TowerPoint);
        Refuses(ErrorCode.SweepInfoNotExists, (who, _) => TowerOperations.CheckSweepOutClear(who), player, new());
    }

    [Fact]
    public void Each_form_of_a_boss_is_as_strong_as_its_plate_says()
    {
        var plates = DataTools.GetSystemDatas<string>("春节活动降低关卡难度百分比说明文本");
        foreach (var boss in DatasManager.Gets<SpringFestivalStageExpandData>())
        {
            // Every form is measured against the first, whose plate therefore reads 100%. Powers
            // of 200 and 150 would give 100% and 75%.
            var powers = Array.ConvertAll(boss.StageIds, form => DatasManager.Get<StageData>(form)!.GetRecommendedPower());
            Assert.Equal(plates, powers.Select(power => $"{100f * power / powers[0]:0}%"));
        }
    }

    [Fact]
    public void Ten_hours_away_bring_back_as_much_energy_as_ten_looks()
    {
        var player = Enter();
        TowerClimb.AddEnergy(player, -17);
        // Of 20 energy 3 are left, and 10 must come back. The looks fall at uneven minutes, so the
        // total comes out too low if a look throws away the part of a point that has already built
        // up.
        foreach (var minutes in new[] { 7, 20, 41, 60 })
            player.At(player.Now + TimeSpan.FromMinutes(minutes), here => TowerClimb.AddEnergy(here, 0));
        Assert.Equal(13, Tower(player).TowerEnergy);

        player.Stow(Goods.Diamonds(FestivalTower.RefillPrice));
        Moves(player, [new(Diamonds, -FestivalTower.RefillPrice)], () => TowerOperations.RecoverTowerEnergy(player));
        // The refill adds the full maximum to the 13 in hand instead of only topping up. The seeds
        // below likewise lift energy that already stands at the maximum.
        Assert.Equal(13 + FestivalTower.MaximumPower, Tower(player).TowerEnergy);
        Tower(player).TowerEnergy = FestivalTower.MaximumPower;
        player.Stow(new(Seeds, 2));
        ItemOperations.ItemUse(player, new() { I32_1 = Seeds, I32_2 = 2 });
        Assert.True(Tower(player).TowerEnergy > FestivalTower.MaximumPower);

        // What has come back since the last look can be spent.
        (Tower(player).TowerEnergy, Tower(player).LastCalcEnergyTime) = (0, (player.Now + -TimeSpan.FromHours(10)).Milliseconds);
        // The stored energy is 0, so this start succeeds only if the ten hours are counted in
        // before the price is checked.
        TowerOperations.TowerBattleStart(player, Attack(1, FirstRoom));
    }

    /// <summary>What the player has paid for comes to her, whether she fetches it in time or not.</summary>
    [Fact]
    public void The_end_of_the_season_pays_a_battle_and_a_sweep_that_were_under_way()
    {
        var player = Enter(new(2030, 2, 19, 23, 50, 0));
        Win(player, 1, FirstRoom);
        TowerOperations.SweepOutTowerStage(player, new() { I32_1 = 1, I32_2 = FirstRoom, I32_3 = 1 });
        TowerOperations.TowerBattleStart(player, Attack(1, FirstRoom + 1));
        // The sweep and the open battle have to be stored before the visit after midnight, whose
        // player takes the place of this one.
        player.Save();

        player = Visit(At(new(2030, 2, 20, 0, 5, 0)));
        var gold = player.CountOf(Gold);
        // Gold is read before and after catching up, because the two payments come by different
        // ways: catching up pays for the sweep, and the end of the battle pays for itself although
        // the tower's record is gone.
        PassingTime.CatchUp(player);
        var withSweep = player.CountOf(Gold);
        TowerOperations.TowerBattleEnd(player, new() { Bool_1 = true });
        Assert.True(gold < withSweep && withSweep < player.CountOf(Gold));
        Assert.Empty(player.All<ProtoTower>());
        Refuses(ErrorCode.NotInActivityTime, (who, _) => TowerOperations.CheckSweepOutClear(who), player, new());
    }

    [Fact]
    public void The_last_boss_is_met_behind_three_doors_that_an_envelope_makes_easier()
    {
        var player = Enter();
        var progress = Progress(player);
        progress.CurTowerLayer = 10;
        Tower(player).TowerEnergy = 200;
        Refuses(ErrorCode.PreTowerLayerNotClear, TowerOperations.TowerBattleStart, player, Attack(10, LastBoss));

        player.Stow(new(Envelope, 9));
        TowerOperations.RefreshFinalBossStage(player, new() { I32_1 = LeftDoor });
        Refuses(ErrorCode.TowerLayerAndStageNotMatch, TowerOperations.TowerBattleStart, player, Attack(10, LeftDoor));
        // Each refresh moves the door on to its next form, so after the first one LeftDoor itself
        // can no longer be attacked. The second reaches LeftDoor + 2, the last form, and a third
        // is refused. Two of the nine envelopes are gone, so the refusal costs none.
        TowerOperations.RefreshFinalBossStage(player, new() { I32_1 = LeftDoor });
        Refuses(ErrorCode.OverTheLimit, TowerOperations.RefreshFinalBossStage, player, new() { I32_1 = LeftDoor });
        Assert.Equal(7, player.CountOf(Envelope));

        foreach (var door in new[] { LeftDoor + 2, 21121, 21131 })
            Win(player, 10, door);
        for (var meeting = 0; meeting < 3; meeting++)
            Win(player, 10, LastBoss);
        // Three doors and three meetings make 6 boss wins. The floor stays at 10, since none
        // follows it, and only the last boss's own limit ends the day.
        Assert.Equal((10, 6, true), (progress.CurTowerLayer, Tower(player).TowerBossCount, progress.IsFinalBossClear));
        Refuses(ErrorCode.FinalBossCountLimit, TowerOperations.TowerBattleStart, player, Attack(10, LastBoss));

        // Tomorrow the last boss can be met again, without the others before him.
        player.At(player.Now + TimeSpan.FromDays(1), PassingTime.CatchUp);
        Win(player, 10, LastBoss);
    }

    [Fact]
    public void Points_stay_counted_when_they_are_spent_and_an_achievement_pays_once()
    {
        var player = Enter();
        var first = DatasManager.Gets<SpringFestivalAchievementData>()[0];
        Refuses(
            ErrorCode.SpringFestivalAchievementCondLeak, TowerOperations.CompleteTowerAchievement, player, new() { I32_1 = first.ID });
        // Couplets count as points when they are received inside CountPoints. The ranking must
        // keep the full sum after 5 of them are paid away, so it cannot be read from the stock.
        TowerClimb.CountPoints(player, () => player.Receive(new(Couplet, first.SpringFestivalCompleteCount)));
        player.Pay(new Goods(Couplet, 5));
        Assert.Equal(first.SpringFestivalCompleteCount, Rankings.Of(player, FestivalTower.Ranking).Find(row => row.Id == player.Id)!.Value);
        Moves(player, Goods.In(first.ItemReward), () =>
            TowerOperations.CompleteTowerAchievement(player, new() { I32_1 = first.ID }));
        Refuses(
            ErrorCode.SpringFestivalAchievementCondLeak, TowerOperations.CompleteTowerAchievement, player, new() { I32_1 = first.ID });
    }

    [Fact]
    public void The_window_sells_everyday_goods_anew_each_day_or_for_diamonds()
    {
        var player = Enter();
        var (daily, once) = (Good(BuyLimitType.SpringFestival), Good(BuyLimitType.PerAccount));
        player.Stow(new(Couplet, 1000));
        BuyAll();
        Moves(player, [new(Diamonds, -FestivalTower.ShopRefreshCost)], () => TowerOperations.FreshTowerShop(player));
        Refuses(ErrorCode.OverTheLimit, (who, _) => TowerOperations.FreshTowerShop(who), player, new());
        BuyAll();

        // At four in the morning yesterday's limit still holds, and by the evening it has gone:
        // the shop's day does not begin at midnight. The local functions capture the variable
        // player, so they buy for whoever was assigned to it last.
        player = After(player, At(Evening.Date.AddDays(1).AddHours(4)));
        Buy(ErrorCode.ShopItemBuyLimit, daily, 1);
        player = After(player, At(Evening.AddDays(1)));
        BuyAll();

        void BuyAll()
        {
            Buy(ErrorCode.OK, daily, daily.BuyLimitNum);
            Buy(ErrorCode.ShopItemBuyLimit, daily, 1);
            // Only the first round can buy this one. Neither the paid refresh nor a new day lifts
            // a limit that counts per account.
            Buy(player.Bought(once.ID) == 0 ? ErrorCode.OK : ErrorCode.ShopItemBuyLimit, once, once.BuyLimitNum);
        }

        void Buy(ErrorCode verdict, ShopData good, int count)
        {
            var request = new RequestOperation { I32_1 = good.ID, I32_2 = count };
            if (verdict == ErrorCode.OK)
                ShopOperations.BuyShopItem(player, request);
            else
                Refuses(verdict, ShopOperations.BuyShopItem, player, request);
        }

        static ShopData Good(BuyLimitType limit) => DatasManager.Gets<ShopData>()
            .First(good => good.ShopID == FestivalTower.ShopID && good.BuyLimitType == limit);
    }

    [Fact]
    public void A_coupon_is_used_up_by_the_win_that_it_doubles()
    {
        var player = Enter();
        player.Stow(new(Refill, 2));
        TowerOperations.SetupUsedAwardTicketNum(player, new() { I32_1 = 1 });
        // Counted after the coupon has been set, so the difference shows that it is taken by the
        // win and not by the setting. The win gives 4 couplets instead of 2.
        var coupons = player.CountOf(Refill);
        Win(player, 1, FirstRoom);
        Assert.Equal((coupons - 1, 4), (player.CountOf(Refill), player.CountOf(Couplet)));

        var floor = FestivalTower.Floors.First(floor => !floor.IsCanSweep);
        Refuses(
            ErrorCode.StageCannotSweepOut, TowerOperations.SweepOutTowerStage, player,
            new() { I32_1 = floor.Tier, I32_2 = floor.StageIds[0], I32_3 = 1 });
    }

    /// <summary>The player may be away for months, and hear of the places only then.</summary>
    [Fact]
    public void Nobody_climbs_a_tower_that_is_gone()
    {
        var (player, rival) = (Enter(), DatasManager.Gets<GuestData>()[0]);
        Assert.Equal(PointsAt(new(2030, 2, 20)), PointsAt(new(2030, 6, 1)));
        Assert.True(PointsAt(new(2030, 2, 1)) < PointsAt(new(2030, 2, 20)));

        long PointsAt(DateTime wallClock)
        {
            // The action handed to At returns nothing, so the result leaves it through this
            // captured variable.
            var points = 0L;
            player.At(At(wallClock), then => points = TowerRivals.PointsOf(then, rival));
            return points;
        }
    }

    [Fact]
    public void Seven_gifts_come_with_the_tower_one_a_day()
    {
        var player = Enter();
        var series = DatasManager.Gets<ActivitySeriesLoginData>().Single(row => row.Season == FestivalTower.EventRow).ID;
        var paper = player.CountOf(Diamonds);
        for (var day = 1; day <= 7; day++)
        {
            GreetingOperations.RecieveSeriesLoginAward(player, new() { I32_1 = series });
            Refuses(ErrorCode.HaveRecievedLoginAward, GreetingOperations.RecieveSeriesLoginAward, player, new() { I32_1 = series });
            player = After(player, TimeSpan.FromDays(1));
        }

        Assert.Equal(paper + 100, player.CountOf(Diamonds));
        // Seven days on it is the 27th of January, with the season still running: the refusal
        // means that there is no eighth gift, not that the tower has closed.
        Refuses(ErrorCode.NoCurDayAwardConf, GreetingOperations.RecieveSeriesLoginAward, player, new() { I32_1 = series });

        // A player who has not come far enough for the tower gets none.
        player = After(NewPlayer(id: 2), At(Evening));
        // This player comes from NewPlayer alone, without the win on EntryStage that Enter
        // records.
        Assert.Null(player.All<ProtoSeriesLogin>().Find(series));
    }

    /// <summary>The first gift waits on the player's last visit, or she has just taken it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_that_waits_when_the_tower_goes_follows_by_letter(bool isTaken)
    {
        var player = Enter();
        // The gift looked for is the first one if she left it, or else that of the second day, on
        // which she never came. Only the first may be in the letter: a day without a visit earns
        // nothing.
        var gift = Goods.In(DatasManager.Gets<ActivitySeriesLoginAwardData>()
            .Single(row => (row.ActivityID, row.Day) == (2, isTaken ? 2 : 1)).Award).First();
        if (isTaken)
            GreetingOperations.RecieveSeriesLoginAward(player, new() { I32_1 = 2 });
        player = After(player, TimeSpan.FromDays(60));
        Assert.Equal(!isTaken, player.All<ProtoMail>().Where(letter => letter.Title == "您做完了，還沒有領").SelectMany(Goods.In).Contains(gift));
    }

    private static ProtoTower Tower(Player player) => player.Only<ProtoTower>();

    private static ProtoTowerStage Progress(Player player) => player.Only<ProtoTowerStage>();

    /// <summary>
    /// The stage must have a row and at least one battle, of which the first is taken.
    /// </summary>
    private static RequestOperation Attack(int tier, int stage) =>
        new() { I32_1 = tier, I32_2 = stage, I32_3 = DatasManager.Get<StageData>(stage)!.BattleID[0], I32_4 = 1 };

    private static void Win(Player player, int tier, int stage)
    {
        TowerOperations.TowerBattleStart(player, Attack(tier, stage));
        TowerOperations.TowerBattleEnd(player, new() { Bool_1 = true });
    }

    /// <summary>A player who has come far enough in the story, during the season.</summary>
    private Player Enter(DateTime? evening = null)
    {
        // The win has to be recorded and saved before the visit, since the tower opens only to a
        // player who has it. Catching up then brings her to the chosen evening.
        var player = NewPlayer();
        Server.Progress.RecordWin(player, DatasManager.Get<StageData>(EntryStage)!, stars: 7);
        player.Stow(new(Diamonds, 1000));
        player.Save();
        player = Visit(At(evening ?? Evening));
        PassingTime.CatchUp(player);
        return player;
    }
}
