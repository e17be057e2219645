/*
 * Exercises the guests who act as neighbours: friendship and presents, loans of the support team,
 * their places on the boards, their growth, their cards and their talk. Guests are rows of
 * GuestData, and their figures are worked out from the player's level, ledger and clock, so most
 * tests set those and then read Guests, Rankings or Gossip. After moves time on and returns the
 * player to go on with, so mechas and friends have to be fetched again afterwards. Player.At lets
 * a test look at another moment inside a callback.
 */
namespace Tideward.Tests;

public class NeighbourTests : RuleTest
{
    /// <summary>A neighbour who brings presents at six in the evening.</summary>
    private const int Tu = 101;

    [Fact]
    public void Somebody_asked_says_yes_after_minutes_brings_a_present_a_day_and_takes_one()
    {
        var player = NewPlayer();
        var request = new RequestOperation { I64_1 = Tu };
        // Asking only sends the request. The friend appears once some time has passed, here within
        // half an hour.
        FriendOperations.RequestAddFriend(player, request);
        Assert.Empty(player.All<ProtoFriend>());

        player = After(player, TimeSpan.FromMinutes(30));
        Assert.Equal(FriendTypes.Friend, player.All<ProtoFriend>().Single().FriendType);
        Assert.Equal(1, Career.Figure(player, DisplayType.FriendsMade));
        // He has become a friend but has not called yet, so there is nothing to collect. What she
        // gives him does not depend on that, and is limited to one present a day.
        Refuses(ErrorCode.FirendGiftNotGet, FriendOperations.GetFriendGift, player, request);
        FriendOperations.GiveFriendGift(player, request);
        Refuses(ErrorCode.DailyAlreadyGiveGift, FriendOperations.GiveFriendGift, player, request);

        player = After(player, TimeSpan.FromHours(7));
        FriendOperations.GetFriendGift(player, request);
        Refuses(ErrorCode.FirendGiftNotGet, FriendOperations.GetFriendGift, player, request);
        Assert.Equal(Settings.FriendPresent.Count, player.CountOf(ItemIds.FriendPoint));

        // After midnight, and before the neighbour comes again.
        player = After(player, TimeSpan.FromHours(8));
        // A new date alone brings no present; he has to have called again.
        Refuses(ErrorCode.FirendGiftNotGet, FriendOperations.GetFriendGift, player, request);
        player = After(player, TimeSpan.FromDays(1));
        // The lists name him twice and contain an id that is no friend. Unlike the single requests
        // these do not refuse, and both counters of the day stand at 1.
        FriendOperations.GiveAllFriendGift(player, new() { Int64_Array = [Tu, Tu, 999] });
        FriendOperations.GetAllFriendGift(player, new() { Int64_Array = [Tu, Tu, 999] });
        Assert.Equal((1, 1), (player.Profile.DailyGiveFriendGiftNum, player.Profile.DailyGetFriendGiftNum));
        Assert.Equal(2 * Settings.FriendPresent.Count, player.CountOf(ItemIds.FriendPoint));
    }

    [Fact]
    public void Who_plays_before_he_calls_finds_a_present_every_day()
    {
        var (player, request) = (NewPlayer(), new RequestOperation { I64_1 = Tu });
        FriendOperations.RequestAddFriend(player, request);
        player = After(player, TimeSpan.FromHours(1));
        // The visits fall before his hour, so each one finds the present from the evening before.
        // It has to outlast midnight, and a second try on the same day finds nothing.
        player = After(player, TimeSpan.FromHours(20));
        for (var day = 0; day < 4; day++)
        {
            FriendOperations.GetFriendGift(player, request);
            Refuses(ErrorCode.FirendGiftNotGet, FriendOperations.GetFriendGift, player, request);
            player = After(player, TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void A_friend_borrows_her_support_team_once_a_day_and_leaves_more_for_a_strong_one()
    {
        var player = NewPlayer();
        FriendOperations.RequestAddFriend(player, new() { I64_1 = Tu });
        player = After(player, TimeSpan.FromHours(7));
        // He is a friend by now, but the support team has no mecha to lend, so no points have come
        // in.
        Assert.Equal(0, player.CountOf(ItemIds.FriendPoint));

        var mecha = player.All<ProtoWidgetGroup>().First();
        player.All<ProtoBattleGroup>().Require(TeamBays.SupportTeam).WidgetGroups[0] = mecha.Id;
        mecha.BattlePower = 1;
        // Two visits an hour apart on the same day bring one loan. The weak team earns the amount
        // of a single present.
        player = After(player, TimeSpan.FromHours(1));
        player = After(player, TimeSpan.FromHours(1));
        Assert.Equal(Settings.FriendPresent.Count, player.CountOf(ItemIds.FriendPoint));
        Assert.Contains(player.Ledger.Announcements, line => line.FromId == Tu);

        // After has replaced the player, so the mecha is fetched anew. The strong team earns five
        // presents, which with the one from before makes 6.
        player.All<ProtoWidgetGroup>().First().BattlePower = 10_000_000;
        player = After(player, TimeSpan.FromDays(1));
        Assert.Equal(6 * Settings.FriendPresent.Count, player.CountOf(ItemIds.FriendPoint));

        // As her friends grow on, the same team is worth as much to them.
        player.Profile.Level = Settings.HighestLevel;
        // The team is made exactly as strong as his at this moment, before the ledger is moved on
        // to day 300. Although he has grown by then, the loan still earns about two presents. The
        // cast to float keeps the fraction.
        player.All<ProtoWidgetGroup>().First().BattlePower = (int)Guests.MightOf(player, Guests.Find(Tu)!);
        var before = player.CountOf(ItemIds.FriendPoint);
        (player.Ledger.DaysPlayed, player.Ledger.DayOfHighestLevel) = (300, 15);
        player = After(player, TimeSpan.FromDays(1));
        Assert.InRange((player.CountOf(ItemIds.FriendPoint) - before) / (float)Settings.FriendPresent.Count, 1.8f, 2.2f);
    }

    [Fact]
    public void Her_friends_borrow_the_team_in_turn()
    {
        var player = NewPlayer();
        foreach (var guest in DatasManager.Gets<GuestData>().Take(3))
            FriendOperations.RequestAddFriend(player, new() { I64_1 = guest.ID });
        var mecha = player.All<ProtoWidgetGroup>().First();
        player.All<ProtoBattleGroup>().Require(TeamBays.SupportTeam).WidgetGroups[0] = mecha.Id;
        mecha.BattlePower = 1;
        player = After(player, TimeSpan.FromHours(11.9));

        HashSet<long> borrowers = [];
        for (var day = 0; day < 3; day++)
        {
            player = After(player, TimeSpan.FromDays(1));
            // The friend with the latest LoanTime is the borrower of the day. Three days must give
            // three different ids, since the set drops repeats.
            borrowers.Add(player.All<ProtoFriend>().MaxBy(friend => friend.LoanTime)!.Id);
        }

        Assert.Equal(3, borrowers.Count);

        // Today's loan is over also for those who are left when she parts with the borrower.
        var favours = player.CountOf(ItemIds.FriendPoint);
        // The day's loan stays spent although its borrower has left the list. Otherwise one of the
        // other two could borrow again a minute later.
        Neighbours.Part(player, player.All<ProtoFriend>().MaxBy(friend => friend.LoanTime)!.Id);
        player = After(player, TimeSpan.FromMinutes(1));
        Assert.Equal(favours, player.CountOf(ItemIds.FriendPoint));
    }

    [Fact]
    public void On_the_second_day_somebody_asks_her()
    {
        var player = After(NewPlayer(), TimeSpan.FromDays(1));
        var stranger = player.All<ProtoFriend>().Single();
        Assert.Equal(FriendTypes.ByRequest, stranger.FriendType);

        FriendOperations.ShieldFriend(player, new() { I64_1 = stranger.Id });
        // Shielding blocks her own request too, not only those of the stranger. Lifting it leaves
        // no entry behind, so the old request does not return.
        Refuses(ErrorCode.PlayerShield, FriendOperations.RequestAddFriend, player, new() { I64_1 = stranger.Id });
        FriendOperations.UnShieldFriend(player, new() { I64_1 = stranger.Id });
        Assert.Empty(player.All<ProtoFriend>());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    [InlineData(60)]
    public void Some_neighbours_stand_before_her_and_some_behind(int level)
    {
        var player = NewPlayer();
        player.Enlist(14);
        player.Enlist(15);
        player.Profile.Level = level;
        foreach (var pilot in player.All<ProtoGirl>())
        {
            pilot.Level = level;
            // Widgets holds the ids of the mounted pieces, which Require turns into the pieces
            // themselves. Power.Update has to come after the levels are set, or the board would
            // rank the old strength.
            foreach (var piece in player.MechaOf(pilot).Widgets.Values.Select(player.All<ProtoWidget>().Require))
                piece.Level = piece.UseLevel = level;
            Power.Update(player, pilot);
        }

        var board = Rankings.Of(player, board: 1);
        // Rows come sorted, and the ranks run from 1 without gaps or ties.
        Assert.Equal(Enumerable.Range(1, board.Count), board.Select(row => row.Rank));
        // Board 2 ranks knots, as the next test shows. She has earned none, and -1 stands for
        // having no place.
        Assert.Equal(-1, Rankings.Of(player, board: 2).Single(row => row.Id == player.Id).Rank);
        Assert.InRange(board.Single(row => row.Id == player.Id).Rank, 2, board.Count - 1);
    }

    /// <summary>What the tour step `live` has brought her by her 6th and by her 30th day.</summary>
    [Theory]
    [InlineData(31, 1_100, 31)]
    [InlineData(60, 17_000, 50)]
    public void Who_plays_half_an_hour_a_day_is_never_last_and_who_plays_more_can_be_first(int level, int filaments, int knots)
    {
        var player = NewPlayer();
        player.Profile.Level = level;
        foreach (var (board, item, brought) in ((int, int, int)[])[(0, ItemIds.Bounty, filaments), (2, ItemIds.Knots, knots)])
        {
            // Stows only the difference, so that she holds exactly what was brought, whatever a
            // new player starts with.
            player.Stow(new(item, brought - player.CountOf(item)));
            // The board holds the guests and her, so its last place is one beyond the number of
            // guests. The upper bound therefore rules out being last.
            Assert.InRange(Place(), 2, DatasManager.Gets<GuestData>().Length);
            // Comes on top of the first amount: 1,100 filaments grow by 1,650 to 2,750, and 31
            // knots by 46 to 77.
            player.Stow(new(item, brought * 3 / 2));
            Assert.Equal(1, Place());

            int Place() => Rankings.Of(player, board).Single(row => row.Id == player.Id).Rank;
        }
    }

    /// <summary>
    /// What half an hour a day has brought by then, as `./balance economy` prints it, is no longer more than anybody has.
    /// </summary>
    [Theory]
    [InlineData(36, 1.57f, 46_000)]
    [InlineData(90, 2.1f, 123_000)]
    [InlineData(365, 2.5f, 514_000)]
    public void Neighbours_grow_on_when_her_level_has_come_to_its_end(int day, float might, int filaments)
    {
        const int reached = 15;
        var player = NewPlayer();
        player.Profile.Level = Settings.HighestLevel - 1;
        player.Ledger.DaysPlayed = reached;
        // Enough experience to reach the highest level while the ledger stands at day 15, so that
        // this day is noted as the one of arrival. DaysPlayed must therefore be set before and
        // moved on only afterwards. Half of int.MaxValue leaves room for adding it to what she
        // has.
        player.GainExp(int.MaxValue / 2);
        var before = DatasManager.Gets<GuestData>().Max(guest => Guests.MightOf(player, guest));

        player.Ledger.DaysPlayed = day;
        var (theirs, bounties) = (Board(Guests.MightOf), Board(Guests.BountyOf));
        // Her might is given as a multiple of the best neighbour's on day 15. On day 36, for
        // example, 1.57 times that must lie between the weakest and 1.05 times the strongest of
        // that day.
        Assert.InRange(might * before, theirs.Min(), theirs.Max() * 1.05);
        Assert.InRange(filaments, bounties.Min(), bounties.Max());

        List<long> Board(Func<Player, GuestData, long> value) =>
            [.. DatasManager.Gets<GuestData>().Select(guest => value(player, guest))];
    }

    /// <summary>She came to the highest level when nobody noted its day. Within a month her neighbours are where they would be.</summary>
    [Fact]
    public void Neighbours_who_have_stood_still_for_two_years_do_not_pass_her_overnight()
    {
        const int yesterday = 730, month = 30;
        var player = NewPlayer();
        (player.Profile.Level, player.Ledger.DaysPlayed) = (Settings.HighestLevel, yesterday);
        // DayOfHighestLevel is left unset here, which is the case under test.
        var (might, bounty) = Best();
        for (var day = 0; day < month; day++)
        {
            player = After(player, TimeSpan.FromDays(1));
            var (before, earned) = (might, bounty);
            (might, bounty) = Best();
            // Each day is measured against the one before, not against the start. A step may lose
            // up to 6 percent; might may gain up to 20 percent and bounty up to 150,000.
            Assert.InRange(might, before * 0.94, before * 1.2);
            Assert.InRange(bounty, earned * 0.94, earned + 150_000);
        }

        player.Ledger.DayOfHighestLevel = 15;
        // Entering a day of arrival now changes nothing, so after a month the catching up has
        // ended at the figures that a noted day would give.
        Assert.Equal((might, bounty), Best());

        (long Might, long Bounty) Best() => (
            DatasManager.Gets<GuestData>().Max(guest => Guests.MightOf(player, guest)),
            DatasManager.Gets<GuestData>().Max(guest => Guests.BountyOf(player, guest)));
    }

    /// <summary>What the teams of half an hour a day deal by then, in one blow and in one fight.</summary>
    [Theory]
    [InlineData(4, 2, 12_000, 290_000)]
    [InlineData(14, 3, 19_000, 680_000)]
    [InlineData(60, 16, 92_000, 3_900_000)]
    [InlineData(60, 59, 200_000, 6_300_000)]
    public void Her_best_blow_and_fight_are_like_her_neighbours(int level, int day, int blow, int fight)
    {
        // Below level 60 no day of arrival is set. The row for day 16 stands on the day of arrival
        // itself, and the one for day 59 lies 43 days later.
        var player = NewPlayer();
        (player.Profile.Level, player.Ledger.DaysPlayed, player.Ledger.DayOfHighestLevel) = (level, day, level < 60 ? 0 : 16);
        var careers = DatasManager.Gets<GuestData>().Select(guest => Guests.Card(player, guest).FriendData!).ToList();
        Assert.InRange(blow, careers.Min(career => career.BattleMaxDamage), careers.Max(career => career.BattleMaxDamage));
        Assert.InRange(fight, careers.Min(career => career.StageMaxDamage), careers.Max(career => career.StageMaxDamage));
    }

    /// <summary>Both stand in one sea book.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(60)]
    public void A_record_counts_the_stages_of_the_story_and_the_rare_pilots_of_the_team(int level)
    {
        var player = NewPlayer();
        player.Profile.Level = level;
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.TellsStory()).Take(level))
            player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID }).CompleteCount = 1;
        Assert.All(DatasManager.Gets<GuestData>().Select(guest => Guests.Card(player, guest)), card =>
        {
            var career = card.FriendData!;
            // The story is part of the missions, so it can never count more than they do. The rare
            // pilots number at least those shown on the card's team and at most those in the whole
            // crew.
            Assert.InRange(career.MissionCompleteCount, career.StoryProgress, int.MaxValue);
            Assert.InRange(
                career.GirlSSRCount, card.Girls.Count(pilot => IsRarest(pilot.GirlId)), GirlTools.Crew.Count(row => IsRarest(row.ID)));
        });

        static bool IsRarest(int pilot) => DatasManager.Get<GirlData>(pilot)!.GirlQualityType == GirlQualityType.SSR;
    }

    [Fact]
    public void A_neighbour_has_no_more_than_there_is_and_stands_where_the_story_does()
    {
        const int earlier = 10105, furthest = 20101;
        var player = NewPlayer();
        player.Profile.Level = Settings.HighestLevel;
        var elsewhere = DatasManager.Gets<StageData>().First(stage => stage.SceneType == SceneType.WeekdayDungeon).ID;
        // The wins are entered out of order and the weekday dungeon last. Neither the latest win
        // nor one outside the story may pass for the furthest stage.
        foreach (var won in (int[])[furthest, earlier, elsewhere])
            player.All<ProtoStage>().FindOrAdd(new() { Id = won }).CompleteCount = 1;
        foreach (var guest in DatasManager.Gets<GuestData>())
        {
            var card = Guests.Card(player, guest);
            var career = card.FriendData!;
            Assert.Equal((furthest, 2), (career.StageProgress, career.StoryProgress));
            Assert.InRange(career.CollectWidgetCount, 1, DataTools.GetSystemId("部件数量上限"));
            Assert.InRange(
                career.WeaponCount, 1, DatasManager.Gets<WidgetData>().Count(piece => piece.EquipType == EquipType.Weapon));
            Assert.InRange(career.GirlCount, 1, DataTools.GetSystemId("机师数量上限"));
            // Three figures for one strength must agree: MightOf, the card's own and the sum over
            // its pilots. A change to one of them has to reach the others.
            Assert.Equal(Guests.MightOf(player, guest), card.Girls.Sum(pilot => pilot.BattlePower));
            Assert.Equal(card.BattlePower, card.Girls.Sum(pilot => pilot.BattlePower));
        }

        // The wins stay while the level drops. The title on each card must still be one that its
        // bounty points have earned.
        player.Profile.Level = 5;
        Assert.All(DatasManager.Gets<GuestData>().Select(guest => Guests.Card(player, guest)), card => Assert.True(
            DatasManager.Get<BountyLevelData>(card.PlayerTitle)!.Bouty <= card.FriendData!.BountyPoint, card.Name));
    }

    /// <summary>The story looks for her until the seventh area.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(60)]
    public void Nobody_goes_to_sea_with_a_pilot_who_has_not_been_found(int level)
    {
        const int nea = 35;
        var player = NewPlayer();
        player.Profile.Level = level;
        Assert.DoesNotContain(nea, Teams().SelectMany(team => team));
        // Enlisting her is the only change between the two looks, so it alone lets her into the
        // teams. Teams builds the cards anew on each call.
        player.Enlist(nea);
        Assert.Contains(nea, Teams().SelectMany(team => team));

        IEnumerable<int[]> Teams()
        {
            int[][] teams = [.. DatasManager.Gets<GuestData>()
                .Select(guest => Guests.Card(player, guest).Girls.Select(pilot => pilot.GirlId).ToArray())];
            // A pilot who is left out has to be replaced: each team fills its places, and nobody
            // stands in it twice.
            Assert.All(teams, team => Assert.Equal(DataCenter.TeamPlaces, team.Distinct().Count()));
            return teams;
        }
    }

    [Fact]
    public void What_happens_to_her_is_talked_about_a_little_later()
    {
        var player = NewPlayer();
        player.Count(Deed.BattleLost);
        Assert.Empty(Said());
        player = After(player, TimeSpan.FromMinutes(1));
        var line = Assert.Single(Said());
        // A line carries only its text, so its moment is found by looking the text up. Single
        // requires that no two rows share it.
        Assert.Equal("player_lost", DatasManager.Gets<GuestLineData>().Single(each => each.Text == line.Content).Moment);

        player.GainExp(1_000);
        player = After(player, TimeSpan.FromMinutes(1));
        Assert.Equal(2, Said().Count);
        // The first step is the return after four days, and the second gives the talk about it
        // time to be heard. The two older lines are gone by then, and only player_back is left.
        player = After(player, TimeSpan.FromDays(4));
        player = After(player, TimeSpan.FromMinutes(1));
        Assert.Equal(
            "player_back", DatasManager.Gets<GuestLineData>().Single(each => each.Text == Said().Single().Content).Moment);

        // Ordinary talk is filtered out by the prefix of the moment, so only lines about her
        // remain.
        List<ProtoChatMessage> Said() => [.. Gossip.Since(player, 0).Where(said =>
            DatasManager.Gets<GuestLineData>().Any(each => each.Text == said.Content && each.Moment.StartsWith("player_")))];
    }

    [Fact]
    public void Whom_she_has_passed_on_the_board_says_so_once()
    {
        var (player, look) = (NewPlayer(), new RequestOperation { I32_1 = Rankings.Might });
        // The first look has nothing to compare with and sets the place from which she later
        // rises.
        ProfileOperations.GetRanking(player, look);
        Assert.Empty(player.Ledger.Announcements);

        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattlePower = 1_000_000;
        ProfileOperations.GetRanking(player, look);
        ProfileOperations.GetRanking(player, look);
        // The board is sorted, so index 1 is the neighbour directly behind her. Just one speaks,
        // however many she has passed, and the second look adds nothing.
        Assert.Equal(Rankings.Of(player, Rankings.Might)[1].Id, Assert.Single(player.Ledger.Announcements).FromId);
    }

    [Fact]
    public void What_a_neighbour_has_earned_never_grows_less()
    {
        var player = NewPlayer();
        (player.Profile.Level, player.Ledger.DaysPlayed, player.Ledger.DayOfHighestLevel) = (Settings.HighestLevel, 60, 15);
        foreach (var guest in DatasManager.Gets<GuestData>())
        {
            var (filaments, knots) = (0L, 0L);
            for (var day = 0; day < 10; day++)
            {
                // The days played and the clock are moved on together, since both can enter the
                // figures.
                player.Ledger.DaysPlayed = 60 + day;
                player.At(Start + TimeSpan.FromDays(day), then =>
                {
                    // Bounty must rise each day, and on the first be more than 0, while knots may
                    // stand still. The variables keep the day's figures for the next round.
                    Assert.True(Guests.BountyOf(then, guest) > filaments && Guests.KnotsOf(then, guest) >= knots);
                    (filaments, knots) = (Guests.BountyOf(then, guest), Guests.KnotsOf(then, guest));
                });
            }
        }
    }

    /// <summary>She listens for as long as it takes to read what was said in the last hour, also past midnight.</summary>
    [Theory]
    [InlineData(0.4)]
    [InlineData(12)]
    [InlineData(20)]
    public void Who_comes_at_the_same_hour_each_day_hears_other_talk(double hour)
    {
        var player = NewPlayer();
        HashSet<string> heard = [];
        HashSet<(string, string)> inTurn = [];
        var lines = 0;
        for (var day = 0; day < 10; day++)
        {
            player.At(At(new DateTime(2030, 1, 7).AddDays(day).AddHours(hour)), then =>
            {
                var said = Gossip.Since(then, 0).Select(line => line.Content ?? "").ToList();
                // Nothing is said twice within one visit. Across the days repeats are allowed and
                // only limited by the sums below.
                Assert.Distinct(said);
                lines = said.Count;
                heard.UnionWith(said);
                // Pairs each line with the next: A, B, C gives (A, B) and (B, C). This also
                // notices days on which the same lines come in the same order.
                inTurn.UnionWith(said.Zip(said.Skip(1)));
            });
        }

        // With 20 lines a day this asks for 60 different ones in ten days. The check after it asks
        // for 140 different pairs out of at most 190. The measure is the number of lines on the
        // last day.
        Assert.True(heard.Count >= 3 * lines, $"{heard.Count} lines in ten days, {lines} on one");
        Assert.True(inTurn.Count >= 7 * lines, $"{inTurn.Count} follow each other in ten days, {lines} on one");
    }

    [Fact]
    public void Everybody_hears_the_same_talk_however_often_she_listens()
    {
        var player = NewPlayer();
        var whole = Gossip.Since(player, 0).Select(line => (line.ChatMessageId, line.Content)).ToList();
        Assert.InRange(whole.Count, 5, 60);

        // A starting point in the future yields nothing and no error.
        Assert.Empty(Gossip.Since(player, (player.Now + TimeSpan.FromDays(80)).Milliseconds));

        var middle = (player.Now + -TimeSpan.FromMinutes(20)).Milliseconds;
        var later = Gossip.Since(player, middle).Select(line => (line.ChatMessageId, line.Content)).ToList();
        // Listening twenty minutes ago to the half hour before, and then to the rest, must give
        // the same lines as listening once now. The ids are compared too, so they have to follow
        // from the moment of a line and not from when she asks.
        player.At(player.Now with { Milliseconds = middle }, then =>
            Assert.Equal(whole, Gossip.Since(then, (then.Now + -TimeSpan.FromMinutes(30)).Milliseconds)
                .Select(line => (line.ChatMessageId, line.Content)).Concat(later)));
    }
}
