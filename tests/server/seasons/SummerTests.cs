/*
 * Plays a summer season that opens on 1 July and closes on 5 August 2030, through its battles,
 * sweeps, capsules, shop, quests, reporter, matches and closing letters. AtTheBeach makes a player
 * who has won the stage before it, and Later moves her in time by saving, visiting and catching
 * up. Later returns a new object, so a test has to go on with that one. Begin and BattleEnd are
 * the two halves of a battle, and Win runs both with full stars. Goods are counted before and
 * after a step, or checked by Moves and Refuses.
 */
namespace Tideward.Tests;

public class SummerTests : RuleTest
{
    private const int LastStageBefore = 30107, FirstStage = 15101, FirstQuest = 15111, SecondStop = 15201;
    private const int Tea = 4053, Coin = 4051, Bowl = 4004, Parts = 30041;
    private const int ByStages = 101;

    /// <summary>
    /// Tests stand a minute, an hour or some days to either side of these two, since the season's
    /// goods and records change when Closing passes.
    /// </summary>
    private static readonly DateTime Opening = new(2030, 7, 1), Closing = new(2030, 8, 5);

    /// <summary>
    /// Coins are divided by the price and rounded down, then held to ten and to what is left: 47
    /// pay for 4, 87 would pay for 8 but 6 are left, and 200 would pay for 20 but ten is the limit.
    /// Five coins still ask for one capsule, or for none if the machine is empty, and no coins at
    /// all ask for one.
    /// </summary>
    [Theory]
    [InlineData(87, 10, 6, 6)]
    [InlineData(47, 10, 40, 4)]
    [InlineData(25, 10, 7, 2)]
    [InlineData(200, 10, 40, 10)]
    [InlineData(5, 10, 40, 1)]
    [InlineData(5, 10, 0, 0)]
    [InlineData(0, 10, 0, 1)]
    public void A_turn_takes_as_many_capsules_as_the_coins_pay_for(int coins, int price, int left, int count) =>
        Assert.Equal(count, CapsuleStock.CountFor(coins, price, left));

    /// <summary>
    /// The flask fills to 60 and only whole packs are sold. The rows fit a pack of ten: 40 cups
    /// leave room for two, 45 for one with five cups to spare, and 55 for none.
    /// </summary>
    [Theory]
    [InlineData(40, 2)]
    [InlineData(45, 1)]
    [InlineData(55, 0)]
    public void The_shop_sells_as_many_packs_of_tea_as_the_flask_takes(int cups, int packs)
    {
        var player = Rich(AtTheBeach(Opening));
        // Paying away the surplus leaves exactly the wanted number of cups.
        player.Pay(new Goods(Tea, player.CountOf(Tea) - cups));
        var pack = DatasManager.Get<ShopData>(DataTools.GetSystemId("Bikini2020EnergyShopId"))!;
        Assert.Equal(packs, SummerLine.PacksThatFit(pack, cups));
        if (packs > 0)
            ShopOperations.BuyShopItem(player, Packs(packs));
        // Once the packs that fit are bought, one more is refused for want of room. Rich has given
        // her plenty of bowls, so the price is not the reason.
        Refuses(ErrorCode.PackageNotEnough, ShopOperations.BuyShopItem, player, Packs(1));

        RequestOperation Packs(int count) => new() { I32_1 = pack.ID, I32_2 = count };
    }

    [Fact]
    public void A_battle_that_outlasts_the_season_still_pays_and_a_draw_after_it_costs_nothing()
    {
        var player = AtTheBeach(Closing.AddMinutes(-1));
        player.Receive(new(Coin, 20));
        Begin(player, FirstStage);
        // Counted after the start of the battle, so that what is gained can only come from its
        // end.
        var (gold, bowls) = (player.CountOf(Gold), player.CountOf(Bowl));

        player = Later(player, Closing.AddMinutes(1));
        // Unspent coins and tea are taken when the season closes, while the battle already begun
        // is kept and can still be finished.
        Assert.Equal((0, 0), (player.CountOf(Coin), player.CountOf(Tea)));
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
        Assert.True(player.CountOf(Gold) > gold);
        Assert.True(player.CountOf(Bowl) >= bowls + 2);
        // The late win pays gold and bowls but does not bring back a stage record of the closed
        // season.
        Assert.Empty(player.All<ProtoBikiniStage>());

        Refuses(ErrorCode.MissionNotOpen, BattleOperations.BattleStart, player, Battle(FirstStage));
        // New coins are handed out after the closing, so the draw is refused for the date and not
        // for want of money. The count below shows that the refusal comes before any payment.
        player.Receive(new(Coin, 20));
        Refuses(ErrorCode.NotInActivityTime, CapsuleOperations.GacyaRaffleAction, player, new() { Byte_1 = 3 });
        Assert.Equal(20, player.CountOf(Coin));
    }

    [Fact]
    public void A_year_later_everything_begins_anew()
    {
        var player = AtTheBeach(Opening.AddDays(1));
        Win(player, FirstStage);
        Volleyball.Win(player, opponent: 1);
        player.Receive(new(Coin, 500));
        Draw(player);
        // One piece is enough for the first exchange row but not for the grand prize, so below
        // both rows are refused with the same code: one as already fetched, the other as not yet
        // earned.
        player.AddPiece(Parts, 1, default);
        Moves(player, Goods.In(DatasManager.Get<WidgetChangeData>(1)!.Award), () =>
            SummerOperations.GetWidgetExchangeAward(player, new() { I32_1 = 1 }));
        foreach (var row in new[] { 1, SummerFinds.GrandPrize!.ID })
            Refuses(ErrorCode.GetWidgetExchangeAwardFailed, SummerOperations.GetWidgetExchangeAward, player, new() { I32_1 = row });
        ShopOperations.BuyShopItem(Rich(player), new() { I32_1 = 202101, I32_2 = 1 });

        // Everything touched above, from stages and matches to exchange and capsules, must now
        // look as if it had never been used.
        player = Later(player, Opening.AddYears(1).AddHours(12));
        // Only story stages with no stage before them are open at the start. The stage that the
        // earlier win had opened is gone again.
        Assert.Equal(
            DatasManager.Gets<BikiniStageData>().Where(row => row.PreStage == 0 && row.BikiniStageType == SummerLine.Story)
                .Select(row => row.ID),
            player.All<ProtoBikiniStage>().Select(stage => stage.Id));
        Assert.All(player.All<ProtoBikiniStage>(), stage => Assert.Equal((0, 0), (stage.StarMark, stage.CompleteCount)));
        Assert.Equal(1, Volleyball.MatchOf(player).CurActiveID);
        Assert.Empty(player.Only<ProtoWidgetExchange>().GetAwardInfo);
        var machine = Capsules.Of(player, BikiniGacyaType.Swimsuit2020);
        // The machine is full again, although capsules were drawn from it a year before.
        Assert.Equal(DataTools.GetTotalGachaNum(DatasManager.Get<GacyaData>(machine.GacyaId)!), machine.LeftNum);
        // The same article was bought last year, so a purchase limit that was not reset would show
        // here.
        ShopOperations.BuyShopItem(Rich(player), new() { I32_1 = 202101, I32_2 = 1 });
    }

    [Fact]
    public void A_stage_costs_tea_opens_the_next_and_can_be_swept_once_it_has_all_stars()
    {
        var player = AtTheBeach(Opening);
        // The second stop has its own opening date, and on the first day it is still closed.
        Refuses(ErrorCode.NotInActivityTime, BattleOperations.BattleStart, player, Battle(SecondStop));
        Begin(player, FirstStage);
        // Byte_1 carries the stars. With 3 instead of the full 7 the win counts and opens the next
        // stage, but sweeping is still refused.
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 3 });
        // A battle costs 10 of the 60 cups.
        Assert.Equal(50, player.CountOf(Tea));
        Assert.NotNull(player.All<ProtoBikiniStage>().Find(FirstStage + 1));
        Refuses(ErrorCode.BikiniStartNotEnough, SummerOperations.BikiniSweepStage, player, Sweep(1));

        Win(player, FirstStage);
        // Two battles have left 40 cups. Five sweeps would cost 50 and are refused, four cost 40
        // and empty the flask.
        Refuses(ErrorCode.BikiniEnergyNotEnough, SummerOperations.BikiniSweepStage, player, Sweep(5));
        var bowls = player.CountOf(Bowl);
        SummerOperations.BikiniSweepStage(player, Sweep(4));
        Assert.Equal(0, player.CountOf(Tea));
        // Each run brings at least two bowls, so four bring eight or more.
        Assert.True(player.CountOf(Bowl) >= bowls + 8);
        // Two battles and four sweeps make six, both in the stage record and in the milestones, so
        // a sweep counts as a win in both.
        Assert.Equal(
            (6, 6), (player.All<ProtoBikiniStage>().Find(FirstStage)!.CompleteCount, Milestones.Times(player, Deed.StageWon)));

        static RequestOperation Sweep(int runs) => new() { I32_1 = FirstStage, I32_2 = runs };
    }

    [Fact]
    public void The_flask_fills_by_itself_however_often_she_looks()
    {
        var player = AtTheBeach(Opening);
        player.Pay(new Goods(Tea, 60));
        // She looks every five minutes, which is less than a cup takes. If each look started the
        // wait afresh, the flask would never fill.
        for (var minutes = 5; minutes <= 125; minutes += 5)
            player = Later(player, Opening.AddMinutes(minutes));
        // Twenty cups in 125 minutes is one in about six minutes, with the unfinished cup not
        // counted.
        Assert.Equal(20, player.CountOf(Tea));
        // Three days would bring far more, but the filling stops at 60.
        Assert.Equal(60, Later(player, Opening.AddDays(3)).CountOf(Tea));
    }

    [Fact]
    public void A_day_with_the_reporter_waits_for_her_and_the_next_comes_with_the_morning()
    {
        var player = AtTheBeach(Opening);
        SummerOperations.AcceptBikiniBackGroundTask(player);
        Refuses(ErrorCode.RookieTaskIdNotComplete, (one, _) => SummerOperations.GetBikiniBackGroundTaskIDReward(one), player, new());
        // Three days go by and it is still day 1, because an unfinished day is not replaced.
        player = Later(player, Opening.AddDays(3));
        Assert.Equal(1, Day());

        Win(player, FirstStage);
        player.Count(Deed.PieceBuilt);
        // Ten defeated enemies are not enough. With the 40 added further down they make 50, and
        // the day is complete.
        player.Count(Deed.EnemyDefeated, 10);
        Refuses(ErrorCode.RookieTaskIdNotComplete, (one, _) => SummerOperations.GetBikiniBackGroundTaskIDReward(one), player, new());
        player.Count(Deed.EnemyDefeated, 40);
        var pay = DatasManager.Gets<BikiniBackgroundData>().Where(task => task.BikiniTaskID == 1)
            .SelectMany(task => Goods.In(task.BikiniTaskTarget));
        // The accepted day pays the goods of its tasks and a photo as well.
        Moves(player, [.. pay, new(SummerLine.Photo, 1)], () => SummerOperations.GetBikiniBackGroundTaskIDReward(player));
        // The fetched day makes way for the next one only after the date has changed.
        player = Later(player, Opening.AddDays(4));
        Assert.Equal(2, Day());

        int Day() => DatasManager.Get<BikiniBackgroundData>(player.All<ProtoBikiniBackground>().First().Id)!.BikiniTaskID;
    }

    /// <summary>She goes where a dot calls her, and none would call her to tasks.</summary>
    [Fact]
    public void A_day_that_she_has_done_without_looking_at_it_has_its_photo()
    {
        const int wall = 4055;
        var player = AtTheBeach(Opening);
        Win(player, FirstStage);
        player.Count(Deed.PieceBuilt);
        player.Count(Deed.EnemyDefeated, 50);
        // She never accepted the day, so she gets the photo alone and not the goods of its tasks.
        Moves(player, [new(SummerLine.Photo, 1)], () => SummerOperations.GetBikiniBackGroundTaskIDReward(player));

        // So has one that was left like that before it counted.
        Reporter.Turn(player, day: 10);
        // Only SecondState is set, which leaves the tasks finished but never accepted.
        foreach (var task in player.All<ProtoBikiniBackground>())
            task.SecondState = RewardGetState.Completed;
        player = Later(player, Closing.AddMinutes(1));
        // The tenth day was complete when the season closed, so the wall comes by letter.
        Assert.Contains(player.All<ProtoMail>().SelectMany(Goods.In), goods => goods.Id == wall);
    }

    [Fact]
    public void Opponents_come_one_a_day_and_the_last_one_stays_beaten()
    {
        var player = AtTheBeach(Opening);
        Moves(player, Goods.In(DatasManager.Get<BeachVolleyballData>(1)!.Award), () => Volleyball.Win(player, opponent: 1));
        // Opponent 2 does not come on the day of opponent 1, even when the first is already
        // beaten.
        Assert.Equal(ErrorCode.NotInActivityTime, Assert.Throws<Refusal>(() => Volleyball.Win(player, opponent: 2)).Code);
        // Six days later the seventh has come too. Those she missed are still waiting and can be
        // beaten in a row on one day.
        player = Later(player, Opening.AddDays(6));
        for (var opponent = 2; opponent <= 7; opponent++)
            Volleyball.Win(player, opponent);
        // There is no eighth opponent to move on to, so the number stays at 7 and IsSuccess marks
        // the end. A further match against the seventh is refused.
        Assert.Equal((7, true), (Volleyball.MatchOf(player).CurActiveID, Volleyball.MatchOf(player).IsSuccess));
        Assert.Throws<Refusal>(() => Volleyball.Win(player, opponent: 7));
    }

    [Fact]
    public void A_quest_of_the_day_that_she_has_not_fetched_is_paid_by_letter_and_starts_over()
    {
        var player = AtTheBeach(Opening);
        Win(player, FirstStage);
        Win(player, FirstQuest);
        // Counted after the wins, so the check below shows that the reward of 15 coins went into
        // the letter and not straight into her stock.
        var coins = player.CountOf(Coin);
        player = Later(player, Opening.AddDays(1));
        Assert.Equal((coins, RewardGetState.Uncompleted),
            (player.CountOf(Coin), player.All<ProtoBikiniTask>().Find(ByStages)!.RewardState));
        Assert.Contains(player.All<ProtoMail>().SelectMany(Goods.In), goods => goods == new Goods(Coin, 15));
    }

    [Fact]
    public void A_quest_asks_for_its_own_stop_and_waits_for_the_one_before_it()
    {
        const int fiveThere = 301, starsThere = 302, fiveElsewhere = 311, bosses = 202, boss = 15121, bossTicket = 4052;
        var player = AtTheBeach(Opening.AddDays(8));
        var quests = player.All<ProtoBikiniTask>();
        for (var win = 0; win < 5; win++)
        {
            // The quest for stars is not in the list until the fifth win has finished the one
            // before it.
            Assert.Null(quests.Find(starsThere));
            Win(player, FirstStage);
        }

        // Five wins at the first stop move its own quest to 5 and leave that of the other stop at
        // 0.
        Assert.Equal((5, 0), (quests.Require(fiveThere).Process, quests.Require(fiveElsewhere).Process));
        Begin(player, FirstStage);
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 3 });
        // A win without full stars does not count for the quest that asks for them.
        Assert.Equal(0, quests.Require(starsThere).Process);
        // Six battles have used up the 60 cups, so the seventh needs tea of its own.
        player.Receive(new(Tea, 10));
        Win(player, FirstStage);
        Assert.Equal(1, quests.Require(starsThere).Process);

        // The boss stage is opened by adding its record, and its ticket is given, so the way to it
        // need not be played.
        player.All<ProtoBikiniStage>().Add(new() { Id = boss });
        player.Stow(new(bossTicket, 1));
        Win(player, boss);
        Assert.Equal(1, quests.Require(bosses).Process);
    }

    [Fact]
    public void The_last_letter_brings_the_quests_behind_one_that_she_has_never_fetched()
    {
        var player = AtTheBeach(Opening.AddDays(8));
        // Five wins finish the first quest and the next five count for the one behind it, though
        // nothing is fetched in between. The tea received before each win pays for it.
        for (var win = 0; win < 10; win++)
        {
            player.Receive(new(Tea, 10));
            Win(player, FirstStage);
        }

        player = Later(player, Closing.AddMinutes(1));
        Assert.Contains(player.All<ProtoMail>().SelectMany(Goods.In), goods => goods.Id == Bowl && goods.Count >= 6);
    }

    /// <summary>These four add six tenths to two bowls, and a part of a bowl is one or none.</summary>
    [Fact]
    public void Pilots_who_are_at_home_at_a_stop_find_more_there()
    {
        const int notice = 5000;
        var player = AtTheBeach(Opening);
        var stop = SummerLine.ChapterOf(SummerLine.RowOf(FirstStage)!);
        int[] locals = [.. Goods.In(stop.GirlBuff).Select(local => local.Id)];
        // The goods with the number 5000 plus the id of a pilot bring that pilot, who must be
        // there before her group id can be read below.
        foreach (var pilot in locals)
            player.Receive(new(notice + pilot, 1));
        // Battle sends team 1, so the locals have to stand in that one.
        player.All<ProtoBattleGroup>().Require(1).WidgetGroups =
            [.. locals.Select(pilot => player.All<ProtoGirl>().Require(pilot).WidgetGroupId)];
        // The first win is kept out of the count, and the measurement starts from a stage already
        // won.
        Win(player, FirstStage);
        var bowls = player.CountOf(Bowl);
        Win(player, FirstStage);
        var spoils = SummerLine.SpoilsOf(DatasManager.Get<StageData>(FirstStage)!).Single(goods => goods.Id == Bowl).Count;
        // Six tenths of two bowls is 1.2, so one more is certain and a second depends on luck. Any
        // other result fails.
        Assert.InRange(player.CountOf(Bowl) - bowls, spoils + 1, spoils + 2);
    }

    [Fact]
    public void The_team_that_has_won_there_last_sweeps_it()
    {
        var player = AtTheBeach(Opening);
        // Team 2 gets a copy of the first team's line-up, so that it can fight.
        player.All<ProtoBattleGroup>().FindOrAdd(new() { Id = 2 }).WidgetGroups =
            [.. player.All<ProtoBattleGroup>().Require(1).WidgetGroups];
        BattleOperations.BattleStart(player, new() { I32_1 = FirstStage, I32_2 = FirstStage, I32_3 = 2 });
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
        // The profile now names team 1, yet the sweep must go by the team kept in the stage
        // record, which is 2.
        player.Profile.Battle_BattleGroupId = 1;
        SummerOperations.BikiniSweepStage(player, new() { I32_1 = FirstStage, I32_2 = 1 });
        Assert.Equal((2, 2), (Sweeper(), player.All<ProtoBikiniStage>().Require(FirstStage).Team));

        // Nobody is left in it, and the first goes in its place.
        player.All<ProtoBattleGroup>().Require(2).WidgetGroups = ["", "", "", ""];
        // The record still names team 2, but with four empty places it cannot go, and team 1 takes
        // over.
        Assert.Equal(1, Sweeper());

        int Sweeper() => SummerLine.SweeperOf(player.All<ProtoBikiniStage>().Require(FirstStage), player.All<ProtoBattleGroup>());
    }

    [Fact]
    public void On_the_tenth_day_the_photos_become_the_wall()
    {
        const int wall = 4055;
        var player = AtTheBeach(Opening);
        // Nine photos stand for the days before. The tenth day adds its own, and the ten are spent
        // on one wall, which leaves 0.
        player.Stow(new(SummerLine.Photo, 9));
        Reporter.Turn(player, day: 10);
        // Both states are set by hand, so the day counts as accepted and finished without its
        // tasks being played.
        foreach (var task in player.All<ProtoBikiniBackground>())
            (task.FirstState, task.SecondState) = (RookieTaskState.Completed, RewardGetState.Completed);
        SummerOperations.GetBikiniBackGroundTaskIDReward(player);
        Assert.Equal((1, 0), (player.CountOf(wall), player.CountOf(SummerLine.Photo)));
    }

    [Fact]
    public void The_gift_for_an_outfit_is_given_once()
    {
        var player = AtTheBeach(Opening);
        var row = DatasManager.Gets<BikiniBigSaleData>()[0];
        // Marks the outfit as obtained, which is what entitles her to the gift.
        player.Only<ProtoWidgetExchange>().ExchangeInfo[row.GirlSkin] = 1;
        Moves(player, Goods.In(row.ReturnItem), () => SummerOperations.GetBikiniBigSaleAward(player, new() { I32_1 = row.ID }));
        Refuses(ErrorCode.GetWidgetExchangeAwardFailed, SummerOperations.GetBikiniBigSaleAward, player, new() { I32_1 = row.ID });
    }

    [Fact]
    public void Whoever_has_found_everything_and_fetched_nothing_gets_the_great_prize_by_letter()
    {
        var player = AtTheBeach(Closing.AddDays(-1));
        // Each find is put into her store without fetching any award, so the grand prize is still
        // owed when the season closes.
        foreach (var piece in SummerFinds.Finds.SelectMany(row => row.Widget))
            player.AddPiece(piece, 1, default);
        player = Later(player, Closing.AddHours(1));
        // Only the first of the prize's goods is looked for in the letters.
        var prize = Goods.In(SummerFinds.GrandPrize!.Award).First();
        Assert.Contains(player.All<ProtoMail>().SelectMany(Goods.In), gift => gift == prize);
    }

    [Fact]
    public void The_story_of_all_four_stops_is_worth_a_title()
    {
        const int wholeStory = 341, deed = 4033;
        var player = AtTheBeach(Closing.AddDays(-2));
        // Late in the season the stops are open. The rows must come in an order in which each
        // stage is already open when its turn comes, or the battle would be refused.
        foreach (var stage in DatasManager.Gets<BikiniStageData>().Where(row => row.BikiniStageType == SummerLine.Story))
        {
            // Checked before each win, so the quest may not be finished until the last story stage
            // is won.
            Assert.Equal(RewardGetState.Uncompleted, player.All<ProtoBikiniTask>().Find(wholeStory)!.RewardState);
            // The story is longer than a flask would last, so each battle is given its ten cups.
            player.Receive(new(Tea, 10));
            Win(player, stage.ID);
        }

        SummerOperations.GetBikiniTaskReward(player, new() { Int32_Array = [wholeStory] });
        Assert.Equal(1, player.CountOf(deed));
    }

    private static Player Rich(Player player)
    {
        player.Receive(new(Bowl, 200));
        return player;
    }

    private static void Draw(Player player) => CapsuleOperations.GacyaRaffleAction(player, new() { Byte_1 = 3 });

    /// <summary>
    /// The stage goes into both I32_1 and I32_2, and I32_3 names the team that fights, here the
    /// first.
    /// </summary>
    private static RequestOperation Battle(int stage) => new() { I32_1 = stage, I32_2 = stage, I32_3 = 1 };

    private static void Begin(Player player, int stage) => BattleOperations.BattleStart(player, Battle(stage));

    private static void Win(Player player, int stage)
    {
        Begin(player, stage);
        // Byte_1 of 7 means full stars, which sweeps and the quest for stars depend on.
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
    }

    /// <summary>
    /// The win is recorded on the new player before Later saves her, so the season finds it at her
    /// first visit.
    /// </summary>
    private Player AtTheBeach(DateTime wallClock)
    {
        var player = NewPlayer();
        Progress.RecordWin(player, DatasManager.Get<StageData>(LastStageBefore)!, 7);
        return Later(player, wallClock);
    }

    /// <summary>
    /// The order matters: saving keeps what the test has done, the visit returns her at the new
    /// hour, and CatchUp then applies what the passing time brings. The object passed in is out of
    /// date afterwards.
    /// </summary>
    private Player Later(Player player, DateTime wallClock)
    {
        player.Save();
        player = Visit(At(wallClock));
        PassingTime.CatchUp(player);
        return player;
    }
}
