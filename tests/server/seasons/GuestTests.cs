/*
 * Plays the guest harbour through the server's own operations: stages, sweeps, energy, the daily
 * boss, its tickets and the parcels. A test takes a player from Guest, who stands at noon on the
 * opening day, sends requests built by the small helpers at the end, and then checks either the
 * error code of a refusal or what changed in the player's records. Time moves only through After,
 * whose result replaces the player, so later checks must read the new variable. Limits and prices
 * mostly come from the game data, while energy costs and dates are written out as numbers.
 */
namespace Tideward.Tests;

/// <summary>The visit of the guest harbour, which lasts from the first to the 28th of May.</summary>
public sealed class GuestTests : RuleTest
{
    /// <summary>
    /// Stage and battle happen to share a number here, yet they travel in separate fields of the
    /// request. The last two are tasks whose Process counts the won stages and the boss fights.
    /// </summary>
    private const int FirstStage = 26111, FirstBattle = 26111, Team = 1, StagesThisWeek = 1101, BossesThisWeek = 1102;

    /// <summary>
    /// Noon matters: the boss test adds five and six hours to reach 17:00 and 18:00 of the same
    /// day.
    /// </summary>
    private static readonly DateTime Opening = new(2030, 5, 1, 12, 0, 0);

    /// <summary>
    /// Follows the energy as well as the lock. A battle costs 8 and a lost one costs nothing, so
    /// after one defeat and one win only 8 are missing.
    /// </summary>
    [Fact]
    public void A_stage_opens_with_the_first_win_of_the_one_before_it()
    {
        var player = Guest();
        Refuses(ErrorCode.MissionNotOpen, GuestStageOperations.VestaBattleStart, player, StartOf(order: 2));

        Fight(player, order: 1, isWon: false);
        Refuses(ErrorCode.MissionNotOpen, GuestStageOperations.VestaBattleStart, player, StartOf(order: 2));
        // No stars at all still count as a win and open stage 2, but they leave stage 1
        // unmastered, which is why its sweep is refused below.
        Fight(player, order: 1, stars: 0);
        Assert.Equal(Settings("VestaMaxEnergy") - 8, player.Only<ProtoVestaBase>().Phy);
        Fight(player, order: 2);

        // A stage is swept only once it is mastered.
        Refuses(ErrorCode.StageCannotSweepOut, GuestStageOperations.SweepStage, player, SweepOf(order: 1, times: 1));
        GuestStageOperations.SweepStage(player, SweepOf(order: 2, times: 4));
        // Ten sweeps would need 80, but of 120 only 120 - 48 = 72 are left. The refusal must take
        // nothing, as the next line checks.
        Refuses(ErrorCode.VestaStagePhyLeak, GuestStageOperations.SweepStage, player, SweepOf(order: 2, times: 10));
        Assert.Equal(Settings("VestaMaxEnergy") - 6 * 8, player.Only<ProtoVestaBase>().Phy);
        // Two won battles and four sweeps make 6. The defeat and the refused sweeps do not move
        // the task.
        Assert.Equal(6, player.All<ProtoTask>().Require(StagesThisWeek).Process);
    }

    /// <summary>
    /// A sweep gives out drops without a battle, so it must not overwrite the stage, battle and
    /// drops that the profile holds for a fight on the ordinary map.
    /// </summary>
    [Fact]
    public void A_sweep_leaves_the_map_alone_on_which_she_stands()
    {
        const int mapStage = 30102;
        var player = Guest();
        Fight(player, order: 1);
        List<DropItem> drops = [new() { Id = Gold, Num = 5 }];
        (player.Profile.Battle_StageId, player.Profile.Battle_BattleId, player.Profile.Battle_Drops) = (mapStage, 7, drops);
        GuestStageOperations.SweepStage(player, SweepOf(order: 1, times: 2));
        Assert.Equal(
            (mapStage, 7, drops), (player.Profile.Battle_StageId, player.Profile.Battle_BattleId, player.Profile.Battle_Drops));
    }

    /// <summary>
    /// The stage that brings the guests is won, but the clock jumps to the day after the last one
    /// of the visit, so none of the season or anniversary letters may arrive.
    /// </summary>
    [Fact]
    public void Whoever_comes_back_too_late_is_invited_to_nothing()
    {
        var player = NewPlayer();
        player.All<ProtoStage>().FindOrAdd(new() { Id = 30107 }).CompleteCount = 1;
        player = After(player, new DateTime(2030, 5, 29, 12, 0, 0));
        var invitations = DatasManager.Gets<MailTemplateData>()
            .Where(words => words.Name is "Anniversary" || words.Name.StartsWith("Season_")).Select(words => words.Title).ToList();
        Assert.DoesNotContain(player.All<ProtoMail>(), letter => invitations.Contains(letter.Title));
    }

    [Fact]
    public void The_hardest_stages_can_be_won_just_so_often_a_day()
    {
        var player = Guest();
        var hardest = DatasManager.Gets<VestaStageData>().First(stage => stage.Level == VestaVisit.Hardest);
        // Writes the progress directly instead of fighting for it: the last stage of the area one
        // difficulty lower opens the hardest one, and full stars on the stage itself allow the
        // sweep. The record is that of chapter 1, which SweepOf also asks for.
        player.All<ProtoVestaChapter>().FindOrAdd(new() { Id = 1 }).StageInfo = new()
        {
            [hardest.Level - 1] = new() { StarInfo = new() { [VestaVisit.StagesOfAnArea] = 7 } },
            [hardest.Level] = new() { StarInfo = new() { [hardest.Order] = 7 } },
        };
        // Uses up the whole daily allowance in one request, so a single further sweep is over the
        // limit until the next day.
        GuestStageOperations.SweepStage(player, SweepOf(hardest.Order, hardest.BattleTimes, hardest.Level));
        Refuses(
            ErrorCode.StageChallengeCountLimit, GuestStageOperations.SweepStage, player,
            SweepOf(hardest.Order, times: 1, hardest.Level));
        player = After(player, Opening.AddDays(1));
        GuestStageOperations.SweepStage(player, SweepOf(hardest.Order, times: 1, hardest.Level));
    }

    /// <summary>
    /// Stars are bits of a mask, not a number: 7 holds three, 5 holds two and 1 holds one, so the
    /// four stages give 3 + 3 + 2 + 1 = 9.
    /// </summary>
    [Fact]
    public void The_stars_of_an_area_earn_each_prize_once()
    {
        var player = Guest();
        // Index counts from zero and stages from one, hence place + 1.
        foreach (var (place, mask) in new byte[] { 7, 7, 5, 1 }.Index())
            Fight(player, order: place + 1, stars: mask);
        Assert.Equal(9, player.All<ProtoVestaChapter>().Find(1).StarsIn(difficulty: 1));

        var prizes = DatasManager.Gets<VestaAreaStarsData>().Where(prize => (prize.Chapter, prize.Class) == (1, 1)).ToList();
        Moves(player, Goods.In(prizes[0].Award), () =>
            GuestStageOperations.RecieveAreaStarsAward(player, new() { I32_1 = prizes[0].ID }));
        Refuses(ErrorCode.HaveRecievedAward, GuestStageOperations.RecieveAreaStarsAward, player, new() { I32_1 = prizes[0].ID });
        // The second prize asks for more than the 9 stars earned so far.
        Refuses(ErrorCode.NoCompleted, GuestStageOperations.RecieveAreaStarsAward, player, new() { I32_1 = prizes[1].ID });

        // What the player had earned there before stays earned.
        Fight(player, order: 4, stars: 2);
        Assert.Equal(10, player.All<ProtoVestaChapter>().Find(1).StarsIn(difficulty: 1));
    }

    [Fact]
    public void The_guests_run_out_of_letters()
    {
        var player = Guest();
        // The win does two things: it masters stage 1 for the sweeps below, and it spends 8 energy
        // so that the exchange has room to add some.
        Fight(player, order: 1);
        player.Stow(new(Settings("VestaEnergyItem"), 1));
        var energy = player.Only<ProtoVestaBase>().Phy;
        // Bool_1 pays with the energy item; without it, as in the next test, the exchange costs
        // diamonds.
        Moves(player, [new(Settings("VestaEnergyItem"), -1)], () =>
            GuestEnergyOperations.PhyExchange(player, new() { I32_1 = 1, Bool_1 = true }));
        Assert.True(player.Only<ProtoVestaBase>().Phy > energy);
        GuestStageOperations.SweepStage(player, SweepOf(order: 1, times: 10));
        Assert.NotEqual(0, player.CountOf(Settings("VestaPilotItem")));
        Assert.Equal(player.CountOf(Settings("VestaPilotItem")), player.Only<ProtoVestaBase>().StageDropPilotItemNum);

        // Puts the count of dropped letters at its limit and refills the energy, so the next ten
        // sweeps can be paid for and only the limit can hold the letters back.
        player.Only<ProtoVestaBase>().StageDropPilotItemNum = Settings("VestaPilotItemMax");
        player.Only<ProtoVestaBase>().Phy = Settings("VestaMaxEnergy");
        var letters = player.CountOf(Settings("VestaPilotItem"));
        GuestStageOperations.SweepStage(player, SweepOf(order: 1, times: 10));
        Assert.Equal(letters, player.CountOf(Settings("VestaPilotItem")));
    }

    [Fact]
    public void More_energy_gets_dearer_until_tomorrow_and_is_not_sold_to_whom_is_full()
    {
        var player = Guest();
        var offers = DatasManager.Gets<VestaBuyEnergyData>();
        player.Stow(Goods.Diamonds(1000));
        Refuses(ErrorCode.VestaPhyIsFull, GuestEnergyOperations.PhyExchange, player, new() { I32_1 = 1 });
        var diamonds = player.CountOf(Diamonds);
        // Energy is spent before each purchase because a full player is refused. The three
        // purchases must cost the first three rows of the offer table, one after the other.
        for (var time = 0; time < 3; time++)
        {
            GuestSeason.Spend(player, Settings("VestaMaxEnergy"));
            GuestEnergyOperations.PhyExchange(player, new() { I32_1 = 1 });
        }

        Assert.Equal(offers.Take(3).Sum(offer => offer.Price), diamonds - player.CountOf(Diamonds));
        Fight(player, order: 1);
        Assert.Equal(1, Today()[1]);
        // A new day sets the purchases back to the first price and empties the count of battles
        // per stage.
        player = After(player, TimeSpan.FromDays(1));
        Assert.Equal((0, 0), (player.Only<ProtoVestaBase>().BoughtPhyTimes, Today().Count));

        // Reads the captured player variable, so after the reassignment above it looks into the
        // records of the player that After returned.
        Dictionary<int, int> Today() => player.All<ProtoVestaChapter>().Find(1)!.StageInfo[1].DailyBattleTimes;
    }

    /// <summary>
    /// The battle starts on the opening day and ends one second into the 29th. It still pays its
    /// gold, but the progress of the visit is gone and no new battle may start.
    /// </summary>
    [Fact]
    public void The_end_of_the_visit_takes_nothing_from_a_battle_that_is_being_fought()
    {
        var player = Guest();
        GuestStageOperations.VestaBattleStart(player, StartOf(order: 1));
        var gold = player.CountOf(Gold);
        player = After(player, new DateTime(2030, 5, 29, 0, 0, 1));

        GuestStageOperations.VestaBattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
        Assert.True(player.CountOf(Gold) > gold);
        Assert.Empty(player.All<ProtoVestaChapter>());
        Refuses(ErrorCode.ActivityNotOpen, GuestStageOperations.VestaBattleStart, player, StartOf(order: 1));
    }

    [Fact]
    public void A_year_later_the_visit_begins_anew()
    {
        var player = Guest();
        Fight(player, order: 1);
        player.Only<ProtoVestaBase>().BoughtTicketTimes = 2;
        player.Stow(new(Settings("VestaShopMoney"), 5));
        // One technology belongs to the guests and one to the player's own base. Only the guests'
        // one may vanish when the next visit begins.
        var (guests, own) = (4001, DatasManager.Gets<MCVTechTreeData>()[0].ID);
        player.Only<ProtoTechTree>().TechDic = new() { [guests] = 3, [own] = 1 };

        player = After(player, Opening.AddYears(1));
        Assert.Equal((0, 0), (player.Only<ProtoVestaBase>().BoughtTicketTimes, player.CountOf(Settings("VestaShopMoney"))));
        Refuses(ErrorCode.MissionNotOpen, GuestStageOperations.VestaBattleStart, player, StartOf(order: 2));
        // The win must leave the ledger too, not only the chapter record.
        Assert.DoesNotContain(FirstStage, player.Ledger.WonStages);
        Assert.Equal([own], player.Only<ProtoTechTree>().TechDic.Keys);
    }

    /// <summary>
    /// One point comes back every six minutes. From 20 energy, 70 minutes give 11 points with four
    /// minutes over.
    /// </summary>
    [Fact]
    public void Energy_comes_back_the_same_however_often_she_looks()
    {
        Player[] players = [Guest(1), Guest(2)];
        foreach (var player in players)
            GuestSeason.Spend(player, 100);
        var often = players[0];
        // Looks every seven minutes. If each look threw away the minute left over, ten looks would
        // give only 10 points instead of 11.
        for (var minutes = 7; minutes < 70; minutes += 7)
            often = After(often, Opening.AddMinutes(minutes));
        Assert.Equal((20 + 11, 20 + 11), (
            After(often, Opening.AddMinutes(70)).Only<ProtoVestaBase>().Phy,
            After(players[1], Opening.AddMinutes(70)).Only<ProtoVestaBase>().Phy));

        // Full energy does not grow, so the first point after it is reckoned from when it was spent.
        var full = After(Guest(3), Opening.AddMinutes(5));
        // Spent at minute 5, the point is back at minute 11. Reckoned from the opening it would
        // already be there at minute 10.
        GuestSeason.Spend(full, 1);
        Assert.Equal(119, After(full, Opening.AddMinutes(10)).Only<ProtoVestaBase>().Phy);
        Assert.Equal(120, After(full, Opening.AddMinutes(11)).Only<ProtoVestaBase>().Phy);
    }

    [Fact]
    public void The_boss_takes_a_challenge_and_then_a_ticket()
    {
        var player = Guest();
        player.Stow(Goods.Diamonds(1000));
        // The second strength is closed until the first has been beaten.
        Refuses(ErrorCode.VestaBossDifficultyLeak, GuestBossOperations.VestaBossBattleStart, player, BossOf(player, 2));
        for (var fight = 1; fight <= Settings("VestaBossMaxTimes"); fight++)
            FightBoss(player, strength: Math.Min(fight, 3));
        Assert.Equal(Settings("VestaBossMaxTimes"), player.All<ProtoTask>().Require(BossesThisWeek).Process);
        Refuses(ErrorCode.VestaChallengeTimesLeak, GuestBossOperations.VestaBossBattleStart, player, BossOf(player, 1));

        GuestBossOperations.BuyVestaBossTicket(player, new() { I32_1 = 1 });
        FightBoss(player, strength: 1);
        // With the free challenges used up, the fight was paid for with the ticket just bought.
        Assert.Equal(0, player.CountOf(Settings("VestaBossTicket")));

        // It rests at six in the evening.
        player = After(player, Opening.AddHours(5));
        Refuses(ErrorCode.VestaChallengeTimesLeak, GuestBossOperations.VestaBossBattleStart, player, BossOf(player, 1));
        player = After(player, Opening.AddHours(6));
        Assert.Equal(Settings("VestaBossMaxTimes"), player.Only<ProtoVestaBase>().ChallengedTimes);
    }

    [Fact]
    public void So_many_tickets_for_the_boss_can_be_bought_and_no_more()
    {
        var player = Guest();
        player.Stow(Goods.Diamonds(1000));
        var (most, diamonds) = (Settings("VestaBossTimesBuy"), player.CountOf(Diamonds));
        GuestBossOperations.BuyVestaBossTicket(player, new() { I32_1 = most - 1 });
        // One ticket is still allowed, so a request for two is refused as a whole rather than
        // filled in part.
        Refuses(ErrorCode.VestaBuyTimesLeak, GuestBossOperations.BuyVestaBossTicket, player, new() { I32_1 = 2 });
        // A negative number would turn the price into a gain, so it is refused before diamonds or
        // tickets move.
        Refuses(ErrorCode.ParamError, GuestBossOperations.BuyVestaBossTicket, player, new() { I32_1 = -1 });
        Assert.Equal(
            (most - 1, diamonds - (most - 1) * Settings("VestaBossTimesPrice")),
            (player.CountOf(Settings("VestaBossTicket")), player.CountOf(Diamonds)));
    }

    [Fact]
    public void Each_batch_of_parcels_holds_what_it_shows_and_not_one_more()
    {
        var player = Guest();
        var batches = DatasManager.Gets<GacyaData>().Where(row => row.BikiniGacyaType == BikiniGacyaType.VestaLimitedPool)
            .OrderBy(row => row.Number).ToList();
        var card = batches[0].OnceNeed[0];
        // One card pays for one parcel. The spare card proves that the last refusal comes from
        // empty batches and not from an empty purse.
        player.Stow(new(card, batches.Sum(DataTools.GetTotalGachaNum) + 1));
        foreach (var batch in batches)
        {
            var stock = CapsuleStock.Of(batch).ToList();
            Assert.All(batch.ShowItem.Split(';').Select(int.Parse), shown => Assert.Contains(stock, prize => prize.Id == shown));
            // Taken before the draws, because the player may already own some of the prizes. A
            // prize listed twice in a batch would throw here.
            var before = stock.ToDictionary(prize => prize.Id, prize => player.CountOf(prize.Id));
            var left = DataTools.GetTotalGachaNum(batch);
            // Each call counts as ten parcels, and a remainder below ten still gets a call of its
            // own.
            for (; left > 0; left -= 10)
                CapsuleOperations.GacyaRaffleAction(player, Parcels);
            Assert.All(stock, prize => Assert.Equal(before[prize.Id] + prize.Count, player.CountOf(prize.Id)));
        }

        Refuses(ErrorCode.OverTheLimit, CapsuleOperations.GacyaRaffleAction, player, Parcels);
        Assert.Equal(1, player.CountOf(card));
    }

    [Fact]
    public void Every_wheel_and_every_weekday_has_its_fight()
    {
        var stages = DatasManager.Gets<VestaStageData>();
        // The table itself must run from 1 to 96 in this order, without gaps.
        Assert.Equal(Enumerable.Range(1, 96), stages.Select(stage => stage.ID));
        Assert.Equal(stages.Length, stages.Select(stage => (stage.Chapter, stage.Level, stage.Order)).Distinct().Count());
        Assert.All(Enum.GetValues<DayOfWeek>(), day => Assert.All(
            VestaVisit.BossOf(day)!.Stages(), stage => Assert.NotNull(DatasManager.Get<StageData>(stage))));
    }

    [Fact]
    public void No_wheel_asks_for_less_than_the_one_before_it()
    {
        // Sorted before it is grouped, because GroupBy keeps the order within each group: every
        // difficulty becomes one road through all chapters.
        var roads = DatasManager.Gets<VestaStageData>().OrderBy(stage => stage.Chapter).ThenBy(stage => stage.Order)
            .GroupBy(stage => stage.Level, stage => DatasManager.Get<StageData>(stage.StageID)!);
        // Zip sets each stage beside its successor. Equal power is allowed, only a drop fails.
        Assert.All(roads, road => Assert.All(
            road.Zip(road.Skip(1)), pair => Assert.True(
                pair.First.GetRecommendedPower() <= pair.Second.GetRecommendedPower(), $"{pair.Second.ID} asks for less")));
    }

    private static RequestOperation Parcels => new() { Byte_1 = (byte)BikiniGacyaType.VestaLimitedPool };

    private static int Settings(string key) => DataTools.GetSystemId(key);

    /// <summary>
    /// Stage and battle numbers run on with the order, so order 2 asks for 26112. This holds for
    /// the first chapter at its first difficulty.
    /// </summary>
    private static RequestOperation StartOf(int order) => new()
    {
        I32_1 = 1,
        Byte_1 = 1,
        I32_2 = order,
        I32_3 = FirstStage + order - 1,
        I32_4 = FirstBattle + order - 1,
        I32_5 = Team,
    };

    /// <summary>
    /// The order sits in I32_3 here but in I32_2 when a battle starts, so the two requests cannot
    /// be swapped.
    /// </summary>
    private static RequestOperation SweepOf(int order, int times, int difficulty = 1) =>
        new() { I32_1 = 1, I32_2 = difficulty, I32_3 = order, I32_4 = times };

    /// <summary>
    /// The closing request names no stage, so it depends on the start that came just before it. The
    /// stars are a mask of three bits.
    /// </summary>
    private static void Fight(Player player, int order, bool isWon = true, byte stars = 7)
    {
        GuestStageOperations.VestaBattleStart(player, StartOf(order));
        GuestStageOperations.VestaBattleEnd(player, new() { Bool_1 = isWon, Byte_1 = stars });
    }

    /// <summary>
    /// The boss changes with the weekday on the player's own clock, so the request must be built
    /// anew after time has moved. Strength counts from one, the list from zero.
    /// </summary>
    private static RequestOperation BossOf(Player player, int strength)
    {
        var boss = VestaVisit.BossOf(player.Now.WallClock.DayOfWeek)!;
        var stage = DatasManager.Get<StageData>(boss.Stages()[strength - 1])!;
        return new() { I32_1 = boss.ID, I32_2 = strength, I32_3 = stage.ID, I32_4 = stage.BattleID[0], I32_5 = Team };
    }

    private static void FightBoss(Player player, int strength)
    {
        GuestBossOperations.VestaBossBattleStart(player, BossOf(player, strength));
        GuestBossOperations.VestaBossBattleEnd(player, new() { Bool_1 = true });
    }

    /// <summary>A player who has come far enough to be visited.</summary>
    private Player Guest(long id = 1)
    {
        var player = NewPlayer(id);
        // The win is entered both as a stage record and in the ledger, before the clock reaches
        // the opening.
        player.All<ProtoStage>().FindOrAdd(new() { Id = 30107 }).CompleteCount = 1;
        player.Ledger.WonStages.Add(30107);
        return After(player, Opening);
    }
}
