/*
 * Tests recruiting, building, refitting and the exchange of drawings and stubs, both in their odds
 * and in their bookkeeping. The tests of odds call Draws many times through Draw, which turns the
 * results into percentages, and compare these with the printed rates or the table weights. The
 * others send a RequestOperation to the operations classes and check goods, queues, bars and
 * counted deeds, with Refuses for the calls that must fail. Where time has to pass, a player is
 * saved and then fetched anew with Visit, so the order of Save and Visit decides what the next
 * step sees.
 */
using System.Globalization;

namespace Tideward.Tests;

public class RecruitingTests : RuleTest
{
    private const int Ticket = 3001, Letter = 3002, HurrySlip = 3003, Overtime = 3004, Part = 2001, Drawing = 2009, Vivi = 17;

    /// <summary>Pilots who are not aboard yet when the ports open.</summary>
    private static int[] Newcomers => [.. Enumerable.Range(16, 19).Where(pilot => pilot != 23)];

    public static TheoryData<int> Ports => [1, 2, 3];

    public static TheoryData<int> Orders => [11, 12, 13, 14, 21];

    /// <summary>
    /// Newcomers are the pilots 16 to 34 without 23, eighteen in number. Nothing drawn is stowed,
    /// so the crew stays the same through the 10,000 draws.
    /// </summary>
    [Theory]
    [MemberData(nameof(Ports))]
    public void Ten_thousand_recruits_come_as_often_as_the_port_says(int port)
    {
        // One player who has met every pilot, and one who has only begun to recruit.
        foreach (var player in new[] { Crewed(), Crewed(except: Newcomers) })
        {
            // The drawn entry names an item, the item's first UsedGetPara names the pilot, and her
            // quality becomes the key that is counted.
            var qualities = Draw(10_000, () => Draws.Any(player, port), drawn =>
                $"{DatasManager.Get<GirlData>(DatasManager.Get<ItemData>(drawn.StuffID)!.UsedGetPara[0])!.GirlQualityType}");
            AssertMatches(DatasManager.Get<RecruitData>(port)!.ProbabilityPrew, qualities);
        }
    }

    [Theory]
    [InlineData(10104)]
    [InlineData(20101)]
    [InlineData(80107)]
    public void Whoever_comes_for_a_call_or_a_letter_was_promised_and_comes_as_often(int lastWon)
    {
        var player = NewPlayer();
        // The story is won in order of ID up to lastWon, and the drops are granted too, so that
        // the player owns what those stages give before the chances are read.
        foreach (var stage in DatasManager.Gets<StageData>()
            .Where(stage => stage.SceneType == SceneType.StoryMission && stage.ID <= lastWon).OrderBy(stage => stage.ID))
        {
            Progress.RecordWin(player, stage, 0b111);
            Drops.Grant(player, Drops.OfStage(player, stage));
        }

        // Each round names two pools, and those that are 0 are left out. The Union below adds the
        // ports 1 to 3 and drops duplicates, so no pool is tested twice.
        int[] letters = [.. DatasManager.Gets<TenRecruitData>()
            .SelectMany(round => new[] { round.RandomLibraryID, round.TenRandomLibraryID }).Where(pool => pool > 0)];
        foreach (var pool in letters.Union([1, 2, 3]))
        {
            // Chances become percentages by pilot. ToDictionary throws on a repeated key, so
            // ChancesOf may name a pilot only once for each pool.
            var promised = Draws.NewcomersFor(player).ChancesOf(pool)
                .ToDictionary(each => each.Pilot.ID, each => each.Chance * 100);
            Assert.Equal(100, promised.Values.Sum(), tolerance: 0.01f);
            var drawn = Draw(3000, () => Draws.Any(player, pool), entry => $"{DataTools.PilotOf(entry.StuffID)!.ID}");
            // A pilot who was drawn without being promised has no key here, and the lookup throws.
            // With 3000 draws the standard error is at most 0.9 points, so 3 points allow for
            // luck.
            Assert.All(drawn, entry => Assert.Equal(promised[int.Parse(entry.Key)], entry.Value, tolerance: 3f));
        }
    }

    [Theory]
    [MemberData(nameof(Orders))]
    public void Ten_thousand_builds_turn_out_as_often_as_the_order_says(int order)
    {
        var player = Crewed();
        var qualities = Draw(10_000, () =>
        {
            // Builds must go up before each draw, because the piece depends on it: the tests below
            // show that 1 brings a weapon and 3 a piece for the weakest place. Counting on lets
            // the sample run through steered and ordinary builds alike.
            player.Ledger.Builds++;
            return Draws.Piece(player, order, isFull: false);
        }, drawn => $"{drawn.Quality}");
        AssertMatches(DatasManager.Get<RecruitData>(order)!.ProbabilityPrew, qualities);
    }

    [Fact]
    public void A_limited_order_keeps_to_the_chances_of_its_suits()
    {
        var player = Crewed();
        foreach (var order in DatasManager.Gets<RecruitData>().Where(order => order.IsLimitedBuild && Draws.Of(order.ID).Any()))
        {
            // Summed as float so that the shares below keep their fractions: a suit with a weight
            // of 25 out of 200 is promised 12.5 percent.
            var whole = Draws.Of(order.ID).Sum(entry => (float)entry.Weight);
            var promised = Draws.Of(order.ID).GroupBy(SuitOf).ToDictionary(
                suit => suit.Key, suit => suit.Sum(entry => entry.Weight) * 100 / whole);
            var drawn = Draw(10_000, () =>
            {
                player.Ledger.Builds++;
                return Draws.Piece(player, order.ID, isFull: false);
            }, SuitOf);
            // The promised suits are walked, not the drawn ones, so a suit that never turns up
            // throws at the lookup instead of passing unseen.
            Assert.All(promised, suit => Assert.Equal(suit.Value, drawn[suit.Key], tolerance: 1.5f));
        }

        static string SuitOf(RecruitLibraryData entry) => $"{DatasManager.Get<WidgetData>(entry.StuffID)!.SuitID}";
    }

    [Fact]
    public void The_first_build_is_a_weapon()
    {
        var player = NewPlayer();
        player.Ledger.Builds = 1;
        // Builds stays at 1 during the loop, so each of the 50 draws counts as the first build.
        // Distinct only spares repeated checks.
        var built = Enumerable.Range(0, 50).Select(_ => Draws.Piece(player, pool: 12, isFull: false).StuffID).Distinct();
        Assert.All(built, piece => Assert.Equal(EquipType.Weapon, DatasManager.Get<WidgetData>(piece)!.EquipType));
    }

    [Fact]
    public void Every_third_build_is_for_the_place_of_the_first_team_that_is_behind()
    {
        var player = NewPlayer();
        // With all other pieces raised to UR, the legs are the one place left behind, so the third
        // build has a single right answer.
        foreach (var piece in player.All<ProtoWidget>().Where(piece => Gear.RowOf(piece).EquipType != EquipType.Leg))
            piece.QualityType = WidgetQualityType.UR;
        player.Ledger.Builds = 3;
        var built = Enumerable.Range(0, 50).Select(_ => Draws.Piece(player, pool: 12, isFull: false).StuffID).Distinct();
        Assert.All(built, piece => Assert.Equal(EquipType.Leg, DatasManager.Get<WidgetData>(piece)!.EquipType));
    }

    [Fact]
    public void The_first_recruit_is_somebody_new_and_comes_when_her_time_is_over_or_a_slip_ends_it()
    {
        var player = NewPlayer();
        Stock(player);
        var gold = player.CountOf(Gold);
        RecruitOperations.RecruitGirl(player, new() { I32_1 = 1, I32_2 = 1 });
        // Stock gave ten tickets and one is spent. RecruitValue stays 0, so this first recruit
        // does not move the bar.
        Assert.Equal((gold - 500, 9, 0), (player.CountOf(Gold), player.CountOf(Ticket), player.Profile.RecruitValue));
        Refuses(ErrorCode.RecruitQueueLimit, RecruitOperations.RecruitGirl, player, new() { I32_1 = 1, I32_2 = 1 });
        // Visit below fetches the player again, so the waiting job has to be saved first.
        player.Save();

        player = Visit(Start + TimeSpan.FromSeconds(59));
        var job = player.All<ProtoRecruit>().Single();
        // After 59 seconds the job still runs: it can't be completed, but a slip can end it. The
        // slip only ends the wait, and the pilot comes aboard with the separate call to
        // CompleteRecruitGirl.
        Refuses(ErrorCode.TimeNotOver, RecruitOperations.CompleteRecruitGirl, player, new() { Str_1 = job.Id });
        RecruitOperations.QuickCompleteRecruitGirl(player, new() { Str_1 = job.Id });
        Assert.Equal(9, player.CountOf(HurrySlip));
        // Bool_1 asks for all jobs at once. The only one has already been hurried, so there is
        // nothing left to shorten.
        Refuses(ErrorCode.NotNeedQuick, RecruitOperations.QuickCompleteRecruitGirl, player, new() { Bool_1 = true });
        RecruitOperations.CompleteRecruitGirl(player, new() { Str_1 = job.Id });
        Assert.NotNull(player.All<ProtoGirl>().Find(Vivi));
        Refuses(ErrorCode.NotExists, RecruitOperations.CompleteRecruitGirl, player, new() { Str_1 = job.Id });
        Assert.Equal((1, 1), (Milestones.Times(player, Deed.RecruitHurried), Milestones.Times(player, Deed.PilotRecruited)));
    }

    [Theory]
    [MemberData(nameof(Ports))]
    public void Nobody_comes_before_her_area_is_reached(int port)
    {
        var player = Crewed(except: Newcomers);
        for (var time = 0; time < 500; time++)
        {
            var drawn = Draws.Any(player, port);
            var pilot = DatasManager.Get<ItemData>(drawn.StuffID)!.UsedGetPara[0];
            // A new player has not reached the later areas, so an entry from another area may come
            // up only if its pilot is already aboard.
            Assert.True(
                drawn.Area == 1 || player.All<ProtoGirl>().Find(pilot) is not null, $"{pilot} waits in area {drawn.Area}");
        }
    }

    [Fact]
    public void Every_sixth_recruit_is_new_until_all_are_aboard_and_the_bar_waits_for_those_of_other_areas()
    {
        var player = NewPlayer();
        // Eight draws are more than the six after which somebody new is due, yet the bar stops at
        // RecruitPoints instead of running on or being spent.
        for (var time = 0; time < 8; time++)
            Draws.Pilot(player, 2);
        Assert.Equal(Settings.RecruitPoints, player.Profile.RecruitValue);

        player = Crewed(except: [17, 24]);
        // Opens a later area, so that distance no longer holds back the two missing pilots.
        player.All<ProtoArea>().FindOrAdd(new() { Id = 8 });
        player.Profile.RecruitValue = 0;
        RecruitLibraryData last = null!;
        // Eighteen draws make three rounds of six. Two rounds are enough for the two missing
        // pilots, and the third ends with all aboard, so the last draw must have the lowest weight
        // in the library. Each recruit is stowed before the next draw, because the draw looks at
        // who is aboard.
        for (var time = 1; time <= 18; time++)
        {
            last = Draws.Pilot(player, 1);
            player.Stow(new(last.StuffID, 1));
        }

        Assert.Equal(23, player.All<ProtoGirl>().Count(pilot => pilot.Id != 35));
        Assert.Equal(DatasManager.Gets<RecruitLibraryData>().Min(entry => entry.Weight), last.Weight);
    }

    [Theory]
    [MemberData(nameof(Ports))]
    public void With_all_aboard_a_full_bar_brings_one_old_friend_and_then_another(int port)
    {
        var player = Crewed(except: []);
        player.All<ProtoArea>().FindOrAdd(new() { Id = 8 });
        var visitors = Enumerable.Range(0, 20).Select(_ =>
        {
            // The bar is filled again before each draw, so all twenty are draws with a full bar.
            // They must bring more than one pilot, but from entries of one and the same weight.
            player.Profile.RecruitValue = Settings.RecruitPoints;
            return Draws.Pilot(player, port);
        }).ToList();
        Assert.True(visitors.Select(drawn => drawn.StuffID).Distinct().Count() > 1);
        Assert.Single(visitors.Select(drawn => drawn.Weight).Distinct());
    }

    [Fact]
    public void A_full_bar_waits_for_the_port_that_has_somebody_new()
    {
        const int pascale = 30;
        var player = Crewed(except: pascale);
        player.All<ProtoArea>().FindOrAdd(new() { Id = 8 });
        // The loop runs RecruitPoints + 1 times, one draw more than the bar has points. Port 1 has
        // nobody new to offer, so the bar must stay full and not be spent there.
        for (var time = 0; time <= Settings.RecruitPoints; time++)
            Draws.Pilot(player, 1);
        Assert.Equal(Settings.RecruitPoints, player.Profile.RecruitValue);
        // A pilot's recruit item has the ID 5000 plus her own, so pilot 30 comes as item 5030.
        // Port 2 has her, and only this draw empties the bar.
        Assert.Equal(5000 + pascale, Draws.Pilot(player, 2).StuffID);
        Assert.Equal(0, player.Profile.RecruitValue);
    }

    [Fact]
    public void Cheap_orders_neither_fill_the_bar_nor_empty_it()
    {
        var player = NewPlayer();
        Stock(player);
        player.Stow(new(Part, 900));
        // Three builds wait at the same time below, which needs more places than a new player has.
        player.Profile.OpenedBuildQueueNum = 4;
        // One point short of full. Orders 11 and 12 must leave it there, while order 13 adds the
        // missing point, profits from the full bar in the same draw and sets it back to 0.
        player.Profile.BuildValue = Settings.BuildPoints - 1;
        BuildOperations.BuildWidget(player, new() { I32_1 = 11, I32_2 = 1 });
        BuildOperations.BuildWidget(player, new() { I32_1 = 12, I32_2 = 1 });
        Assert.Equal(Settings.BuildPoints - 1, player.Profile.BuildValue);
        BuildOperations.BuildWidget(player, new() { I32_1 = 13, I32_2 = 1 });
        var best = DatasManager.Get<RecruitLibraryData>(player.All<ProtoBuild>().Last().RecruitLibraryId)!;
        Assert.Equal((WidgetQualityType.SSR, 0), (best.Quality, player.Profile.BuildValue));
    }

    [Fact]
    public void The_anniversarys_free_ten_come_back_each_day_and_in_the_next_year()
    {
        const int free = 3;
        var draw = new RequestOperation { I32_1 = free, Bool_2 = true };
        var player = After(NewPlayer(), new DateTime(2030, 5, 16, 12, 0, 0));
        // Each pass draws once for free and is refused the second time. The first step is only
        // twelve hours and a minute long but crosses midnight, so the calendar day counts, not a
        // span of 24 hours. The default date marks the last pass, after which no time has to pass.
        foreach (var day in (DateTime[])[new(2030, 5, 17, 0, 1, 0), new(2031, 5, 16, 12, 0, 0), default])
        {
            RecruitOperations.NoTurnTenRecruit(player, draw);
            Refuses(ErrorCode.TimesLeak, RecruitOperations.NoTurnTenRecruit, player, draw);
            if (day != default)
                player = After(player, day);
        }
    }

    [Fact]
    public void A_pilot_who_has_no_use_for_her_stubs_brings_blank_ones_and_leaves_the_rest_to_others()
    {
        const int stub = 6012;
        var player = NewPlayer();
        var change = new RequestOperation { I32_1 = stub, I32_2 = 5 };
        player.Stow(new(stub, 5));
        Refuses(ErrorCode.ItemNotUse, ItemOperations.ItemUse, player, change);
        // Enlisting Mio again pays 40 of her own stubs while she can still use them.
        Moves(player, [new(stub, 40)], () => player.Enlist(Mio));

        // At six stars and with ten talents in layer 10 she needs no more stubs, so the same call
        // now pays 40 blank ones and leaves her own count alone.
        var mio = player.All<ProtoGirl>().Require(Mio);
        (mio.StarLevel, mio.TalentLayer, mio.TalentID) = (6, 10, [.. Enumerable.Range(91, 10)]);
        Moves(player, [new(ItemIds.AnyStub, 40), new(stub, 0)], () => player.Enlist(Mio));
        Moves(player, [new(ItemIds.AnyStub, 5), new(stub, -5)], () => ItemOperations.ItemUse(player, change));

        // One star further back she keeps what that takes, and no more.
        mio.StarLevel = 5;
        // Brings the stock to exactly 55, whatever is held: with 40 in hand, 15 are added. At five
        // stars she keeps 50, so one change of 5 goes through and the next is refused.
        player.Stow(new(stub, 50 + 5 - player.CountOf(stub)));
        Moves(player, [new(ItemIds.AnyStub, 5), new(stub, -5)], () => ItemOperations.ItemUse(player, change));
        Refuses(ErrorCode.ItemNotUse, ItemOperations.ItemUse, player, change);
    }

    [Fact]
    public void Places_to_wait_are_bought_one_after_the_other()
    {
        var player = NewPlayer();
        player.Stow(new(Diamonds, 1000));
        var diamonds = player.CountOf(Diamonds);
        for (var place = 2; place <= 4; place++)
            RecruitOperations.BuyRecruitQueue(player);
        Assert.Equal((4, 600), (player.Profile.OpenedRecruitQueueNum, diamonds - player.CountOf(Diamonds)));
        // BuyRecruitQueue takes no request and so does not fit Refuses directly; the refusal is
        // caught by hand. Three places cost 600 diamonds together, and a fourth purchase would go
        // beyond the limit of four.
        Assert.Equal(ErrorCode.RecruitQueueLimit, Assert.Throws<Refusal>(() => RecruitOperations.BuyRecruitQueue(player)).Code);
    }

    [Fact]
    public void A_build_becomes_one_piece_at_her_level_unless_the_bag_is_full()
    {
        var player = NewPlayer();
        Stock(player);
        player.Profile.Level = 9;
        player.Profile.OpenedBuildQueueNum = 2;
        BuildOperations.BuildWidget(player, new() { I32_1 = 12, I32_2 = 2 });
        // Two builds of five parts each take ten of the hundred, and they fill both places in the
        // queue.
        Assert.Equal(90, player.CountOf(Part));
        Refuses(ErrorCode.BuildQueueLimit, BuildOperations.BuildWidget, player, new() { I32_1 = 12, I32_2 = 1 });
        // Bool_1 hurries both waiting builds, at one slip each: ten become eight.
        BuildOperations.QuickCompleteBuildWidget(player, new() { Bool_1 = true });
        Assert.Equal(8, player.CountOf(Overtime));
        player.Save();

        // All crates at once, with one place in the bag.
        player = Visit(Start);
        // One free place lets one of the two crates be opened and leaves the other in the queue.
        // The next call, with no place left, is refused.
        while (player.FreeBagPlaces() > 1)
            player.AddPiece(30011, 1, WidgetQualityType.N);
        BuildOperations.CompleteBuildAllWidget(player);
        Assert.Single(player.All<ProtoBuild>());
        Refuses(ErrorCode.PackageNotEnough, (visitor, _) => BuildOperations.CompleteBuildAllWidget(visitor), player, new());

        // The player is fetched again without a Save, which drops the filled bag and the opened
        // crate. That is why both builds are there again and PieceBuilt ends at 1 below, while the
        // two hurried builds were saved earlier.
        player = Visit(Start);
        var job = player.All<ProtoBuild>().First();
        BuildOperations.CompleteBuildWidget(player, new() { Str_1 = job.Id });
        var answer = player.Save();
        // The answer to Save holds just what changed: one new piece, and the finished build marked
        // as deleted.
        var piece = Assert.IsType<ProtoWidget>(Assert.Single(answer[DataTypes.ProtoWidget]));
        Assert.Equal((9, 9), (piece.Level, piece.UseLevel));
        Assert.Equal((2, 1), (Milestones.Times(player, Deed.BuildHurried), Milestones.Times(player, Deed.PieceBuilt)));
        Assert.Equal(ObjState.Deleted, Assert.IsType<ProtoBuild>(Assert.Single(answer[DataTypes.ProtoBuild])).State);
    }

    [Fact]
    public void A_pilots_drawings_make_her_own_gear_once_their_stage_is_won()
    {
        var player = NewPlayer();
        player.Stow(new(Drawing, 9));
        player.Stow(new(Gold, 50_000));
        var row = DatasManager.Gets<RoleDevelopData>()[0];
        var order = new RequestOperation { I32_1 = row.ID, I32_2 = 2 };
        Refuses(ErrorCode.RoleStageNotOpen, BuildOperations.WidgetExchange, player, order);

        player.All<ProtoStage>().FindOrAdd(new() { Id = 10108 }).CompleteCount = 1;
        // One level short first, so that the increment below lands exactly on the required grade
        // and shows that it is enough.
        player.Profile.Level = row.RoleDevelopGrade - 1;
        Refuses(ErrorCode.PlayerLevelLimit, BuildOperations.WidgetExchange, player, order);
        player.Profile.Level++;
        BuildOperations.WidgetExchange(player, order);
        // Two pieces use eight of the nine drawings, four for each.
        Assert.Equal((1, 2), (player.CountOf(Drawing), Milestones.Times(player, Deed.OwnGearMade)));
        var chest = row.RoleDevelopShow[0, 0];
        Assert.Equal(2, player.All<ProtoWidget>().Count(piece => (piece.WidgetConfigId, piece.Level) == (chest, 20)));
        // Within each parent and grade the four positions must appear once each. Order makes the
        // sequence of the rows irrelevant.
        Assert.All(DatasManager.Gets<RoleDevelopData>().GroupBy(row => (row.RoleDevelopParent, row.RoleDevelopGrade)),
            rank => Assert.Equal([1, 2, 3, 4], rank.Select(row => row.RoleDevelopPos).Order()));
    }

    [Fact]
    public void Every_pilot_with_a_story_has_a_set_and_the_key_sheet_makes_the_best_of_it_for_certain()
    {
        var sets = DatasManager.Gets<RoleDevelopFrontData>();
        var tellers = DatasManager.Gets<RoleStoryData>().Select(story => story.ID).Order();
        // Both lists are sorted and compared whole, so a missing, surplus or repeated set fails.
        Assert.Equal(tellers, sets.Select(set => set.RoleStageSub).Order());

        var player = NewPlayer();
        player.Stow(new(Drawing, 40));
        player.Stow(new(Gold, 50_000));
        var hers = Array.Find(DatasManager.Gets<RoleDevelopData>(), row => row.RoleDevelopParent == sets[0].RoleDevelopKeyID)!;
        var order = new RequestOperation { I32_1 = hers.ID, I32_2 = 5 };
        Refuses(ErrorCode.RoleStageNotOpen, BuildOperations.WidgetExchange, player, order);
        player.All<ProtoStage>().FindOrAdd(new() { Id = sets[0].RoleDevelopNeed }).CompleteCount = 1;
        player.Stow(new(ItemIds.KeySheet, 5));
        player.Profile.Level = hers.RoleDevelopGrade;
        // New pieces are added at the end, so skipping this many leaves only those made by the
        // exchange. Five pieces use up the five key sheets.
        var before = player.All<ProtoWidget>().Count;
        BuildOperations.WidgetExchange(player, order);
        Assert.Equal(0, player.CountOf(ItemIds.KeySheet));
        Assert.All(player.All<ProtoWidget>().Skip(before), piece => Assert.Equal(WidgetQualityType.SSR, piece.QualityType));
    }

    [Fact]
    public void The_workshop_refits_once_and_rests_until_it_is_time_or_paid_for()
    {
        var player = NewPlayer();
        Goods[] needed = [new(Gold, 50_000), new(Part, 60), new(ItemIds.GoldPart, 8), new(Diamonds, 1000)];
        foreach (var goods in needed)
            player.Stow(goods);
        var diamonds = player.CountOf(Diamonds);
        var refit = new RequestOperation { I32_1 = 1 };

        // The counter sells the drawing for parts, not for diamonds.
        Assert.Throws<Refusal>(() => RefitOperations.SuitDevelopExecute(player, refit));
        player.Stow(new(3043, 2));
        Refuses(ErrorCode.NotNeedQuick, RefitOperations.SuitDevelopAccelerate, player, refit);
        RefitOperations.SuitDevelopExecute(player, refit);
        // One refit takes 30 of the 60 parts. The rest, with the second drawing, pays for the
        // refit at the end.
        Assert.Equal((30, 1), (player.CountOf(Part), player.All<ProtoWidget>().Count(piece => piece.WidgetConfigId == 30131)));
        Refuses(ErrorCode.TimeNotOver, RefitOperations.SuitDevelopExecute, player, refit);
        player.Save();

        // This is 255,599 seconds, one second short of 71 hours. The workshop still rests then,
        // and ending the rest costs 20 diamonds.
        player = Visit(Start + TimeSpan.FromSeconds((71 * 3600) - 1));
        RefitOperations.SuitDevelopAccelerate(player, refit);
        Assert.Equal(20, diamonds - player.CountOf(Diamonds));
        RefitOperations.SuitDevelopExecute(player, refit);
    }

    [Fact]
    public void Ten_letters_bring_ten_and_the_award_of_their_round()
    {
        var player = NewPlayer();
        player.Stow(new(Letter, 11));
        Offers.Send(player);
        RecruitOperations.TenRecruitAction(player, new() { I32_1 = 1 });
        // Bool_1 asks for ten at once, while the call above drew one. Together they use up the
        // eleven letters.
        RecruitOperations.TenRecruitAction(player, new() { I32_1 = 1, Bool_1 = true });
        var shown = player.Save()[DataTypes.ProtoViewItem].Cast<ProtoViewItem>().ToList();
        // Recruits are shown as items numbered 5000 plus the pilot, so the range leaves out other
        // goods on view, such as the award.
        Assert.Equal(11, shown.Count(item => item.Id is > 5000 and < 6000));
        var rounds = Offers.RoundsOf(player, 1);
        Assert.Equal((0, 1, 11, 10), (player.CountOf(Letter), rounds.Num, rounds.TotalNum, player.CountOf(ItemIds.AnyStub)));
        Assert.Equal((11, 1), (Milestones.Times(player, Deed.PilotRecruited), Milestones.Times(player, Deed.TenDrawn)));
    }

    /// <summary>She comes twice.</summary>
    [Fact]
    public void The_harbour_wants_to_see_a_rare_pilot_who_is_new()
    {
        // The pilot must also be in a library, since the jobs below need an entry that brings her.
        var rare = GirlTools.Crew.First(row => row.GirlQualityType == GirlQualityType.SSR
            && DatasManager.Gets<RecruitLibraryData>().Any(entry => DataTools.PilotOf(entry.StuffID) == row));
        // The argument names who is left out, so everyone but the rare pilot is enlisted here.
        var player = Crewed(rare.ID);
        foreach (var recruits in (int[])[1, 2])
        {
            // Cleared each time, so that the count below belongs to this recruit alone: two
            // announcements when she is new, none when she comes again.
            player.Ledger.Announcements.Clear();
            player.All<ProtoRecruit>().Add(new()
            {
                Id = $"{recruits}",
                RecruitLibraryId = DatasManager.Gets<RecruitLibraryData>().First(entry => DataTools.PilotOf(entry.StuffID) == rare).ID,
            });
            RecruitOperations.CompleteRecruitGirl(player, new() { Str_1 = $"{recruits}" });
            Assert.Equal(recruits, Milestones.Times(player, Deed.PilotRecruited));
            Assert.Equal(recruits == 1 ? 2 : 0, player.Ledger.Announcements.Count);
        }
    }

    /// <summary>
    /// The exceptions are only skipped when enlisting; whoever a new player already has stays
    /// aboard. An empty list enlists the whole crew.
    /// </summary>
    private Player Crewed(params int[] except)
    {
        var player = NewPlayer();
        foreach (var row in GirlTools.Crew.Where(row => !except.Contains(row.ID)))
            player.Enlist(row.ID);
        return player;
    }

    /// <summary>
    /// Several tests expect exact remainders, such as 9 tickets or 90 parts, so changing these
    /// amounts changes their figures.
    /// </summary>
    private static void Stock(Player player)
    {
        player.Stow(new(Gold, 100_000));
        player.Stow(new(Part, 100));
        foreach (var item in new[] { Ticket, HurrySlip, Overtime })
            player.Stow(new(item, 10));
    }

    /// <summary>
    /// Gives percentages by name: 250 hits in 10,000 draws become 2.5. A name that never came up
    /// has no entry, not a 0, and callers rely on that when they compare keys.
    /// </summary>
    private static Dictionary<string, float> Draw(
        int count, Func<RecruitLibraryData> draw, Func<RecruitLibraryData, string> name) =>
        Enumerable.Range(0, count).Select(_ => name(draw())).CountBy(quality => quality)
            .ToDictionary(entry => entry.Key, entry => entry.Value * 100f / count);

    private static void AssertMatches(string printed, Dictionary<string, float> drawn)
    {
        // Expects pairs such as "A,2.5%;B,97.5%", with no semicolon at the end, since an empty
        // pair has no second part to read. The invariant culture keeps the point a decimal sign on
        // any machine.
        var rates = printed.Split(';').Select(line => line.Split(','))
            .ToDictionary(line => line[0], line => float.Parse(line[1].TrimEnd('%'), CultureInfo.InvariantCulture));
        // The names must agree both ways: a printed quality that is never drawn fails, and so does
        // a drawn one that is not printed.
        Assert.Equal(rates.Keys.Order(), drawn.Keys.Order());
        // At 10,000 draws the standard error is at most 0.5 points, so the tolerance is three
        // times that or more.
        Assert.All(rates, rate => Assert.Equal(rate.Value, drawn[rate.Key], tolerance: 1.5f));
    }
}
