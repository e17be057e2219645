namespace Tideward.Tests;

public class PassingTimeTests : RuleTest
{
    private const int Town = 1, FirstMission = 900_001;

    /// <summary>More visits in between must not bring more, or other, missions, days and limits.</summary>
    [Fact]
    public void Ten_hours_away_leave_the_same_as_any_ten_visits()
    {
        var offers = OfferMissions();
        var dice = new Random(7);
        for (var id = 1L; id <= 40; id++)
        {
            foreach (var offer in offers)
                offer.LimitTime = dice.Next(0, 400);
            var begin = Start + TimeSpan.FromMinutes(dice.Next(0, 3000));
            Begin(id, begin, dice);

            var end = begin + TimeSpan.FromHours(10);
            var once = Look(id, end, save: false);
            foreach (var minute in Enumerable.Range(0, 9).Select(_ => dice.Next(1, 600)).Order())
                Look(id, begin + TimeSpan.FromMinutes(minute), save: true);
            Assert.Equal(once, Look(id, end, save: true));
        }
    }

    [Fact]
    public void A_day_that_she_was_away_is_not_counted_as_played()
    {
        var player = NewPlayer();
        player.Save();
        foreach (var days in new[] { 0.1, 5, 5.1, 6 })
        {
            player = Visit(Start + TimeSpan.FromDays(days));
            PassingTime.CatchUp(player);
            player.Save();
        }

        Assert.Equal(3, player.Ledger.DaysPlayed);
    }

    [Fact]
    public void What_was_done_under_a_clock_years_ahead_can_be_done_again_the_next_day()
    {
        const string token = "hers";
        var ration = DatasManager.Get<RechargeData>(1)!;
        var friend = new RequestOperation { I64_1 = 101 };
        NewPlayer().Save();

        var player = Visit(Start + TimeSpan.FromDays(3650));
        PassingTime.CatchUp(player);
        Neighbours.Relate(player, Guests.Find(friend.I64_1)!, FriendTypes.Friend, player.Now.Milliseconds);
        FriendOperations.GiveFriendGift(player, friend);
        FriendOperations.RecommendFriend(player);
        FerryCounter.Call(player, token, ration, FerryCounter.WriteSlip(player, token, ration)!.out_trade_no);
        var voyage = player.All<ProtoExpeditionMission>().First();
        (voyage.MissionStatus, voyage.StartTime) = (ExpeditionMissionStatus.Accepted, player.Now.Milliseconds);
        voyage.EndTime = voyage.StartTime + 1000;
        player.Save();

        player = Visit(Start + TimeSpan.FromHours(1));
        PassingTime.CatchUp(player);
        Assert.Equal(player.Now.Milliseconds + 1000, player.All<ProtoExpeditionMission>().Require(voyage.Id).EndTime);
        player.Save();

        player = Visit(Start + TimeSpan.FromDays(1));
        PassingTime.CatchUp(player);
        FriendOperations.GiveFriendGift(player, friend);
        FriendOperations.RecommendFriend(player);
        Assert.NotNull(FerryCounter.WriteSlip(player, token, ration));
    }

    /// <summary>
    /// What she signs for on a trip are her next days, and what she has of a day there is her next day's. An honest month away
    /// changes nothing.
    /// </summary>
    [Theory]
    [InlineData(1.5, 1)]
    [InlineData(10, 1)]
    [InlineData(31, 10)]
    [InlineData(365, 1)]
    [InlineData(-40, 10)]
    public void Each_day_has_one_signature_and_the_same_attempts_wherever_the_clock_has_been(double days, int trips)
    {
        const int dayOfTrips = 3, lastDay = 13;
        var player = NewPlayer();
        var (signatures, attempts) = (0, 0);
        for (var day = 0; day <= lastDay; day++)
        {
            Live(Start + TimeSpan.FromDays(day));
            for (var trip = 1; day == dayOfTrips && trip <= trips; trip++)
            {
                var now = Start + TimeSpan.FromDays(day) + TimeSpan.FromMinutes(trip * 10);
                Live(now + TimeSpan.FromDays(days));
                Assert.Equal(0, Live(now + TimeSpan.FromMinutes(5)));
                Assert.Equal((day + 2) * ExtraAttempts.DungeonsPerDay, attempts);
            }
        }

        Assert.Equal((lastDay + 1, (lastDay + 1) * ExtraAttempts.DungeonsPerDay), (signatures, attempts));
        Assert.Equal(ExtraAttempts.DungeonsPerDay, Live(Start + TimeSpan.FromDays(lastDay + 30)));
        Assert.Equal(lastDay + 2, signatures);

        // Signs and uses up the day's attempts, and says how many there were.
        int Live(Moment now)
        {
            player = After(player, now);
            if (!player.Only<ProtoSignInMonth>().IsSigned(now.WallClock))
            {
                GreetingOperations.FreeSign(player);
                signatures++;
            }

            var left = player.Profile.MaxPersonalCopyDailyCount - player.Profile.PersonalCopyDailyCount;
            player.Profile.PersonalCopyDailyCount += left;
            attempts += left;
            return left;
        }
    }

    [Fact]
    public void Signatures_of_many_wrong_months_fill_the_sheet_and_no_more()
    {
        var player = NewPlayer();
        for (var trip = 0; trip < 40; trip++)
        {
            player = After(player, Start + TimeSpan.FromDays(31));
            GreetingOperations.FreeSign(player);
            player = After(player, Start + TimeSpan.FromMinutes(trip));
        }

        var sheet = player.Only<ProtoSignInMonth>();
        Assert.Equal((SignInSheet.RewardsOf(2030, 1).Count, 0), (sheet.Count, sheet.Missed()));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-2.6)]
    public void The_month_tickets_present_comes_once_for_each_day_wherever_the_clock_has_been(double days)
    {
        const int trips = 4, lastDay = 9;
        var player = NewPlayer();
        player.Profile.MonthCardTimeout = (Start + TimeSpan.FromDays(30)).Milliseconds;
        var presents = 0;
        Take(Start);
        for (var trip = 1; trip <= trips; trip++)
        {
            Take(Start + TimeSpan.FromDays(days) + TimeSpan.FromMinutes(trip * 10));
            Take(Start + TimeSpan.FromMinutes(trip * 10 + 5));
        }

        for (var day = 1; day <= lastDay; day++)
            Take(Start + TimeSpan.FromDays(day));
        Assert.Equal(1 + lastDay, presents);

        void Take(Moment now)
        {
            player = After(player, now);
            try
            {
                MonthCard.Claim(player);
                presents++;
            }
            catch (Refusal)
            {
                // She has had it.
            }
        }
    }

    /// <summary>She plays there every other day.</summary>
    [Theory]
    [InlineData(365)]
    [InlineData(-3650)]
    public void Three_weeks_by_a_wrong_clock_leave_her_the_months_signatures(int days)
    {
        const int end = 21;
        var player = NewPlayer();
        GreetingOperations.FreeSign(player);
        for (var day = 0; day <= end; day += 2)
            player = After(player, Start + TimeSpan.FromDays(day + days));

        player = After(player, Start + TimeSpan.FromDays(end));
        var sheet = player.Only<ProtoSignInMonth>();
        Assert.Equal((Start.WallClock.Month, 1), (sheet.Month, sheet.Count));
    }

    [Fact]
    public void Who_has_always_played_by_a_clock_that_is_ahead_waits_no_longer_once_it_is_right()
    {
        const int refit = 5;
        var player = After(NewPlayer(), TimeSpan.FromHours(1));
        player.Only<ProtoSuitDevelop>().DevelopCoolDown[refit] = (player.Now + TimeSpan.FromHours(2)).Milliseconds;

        player = After(player, TimeSpan.FromDays(-365));
        var dayLater = player.Now + TimeSpan.FromHours(2 - 24);
        Assert.Equal(dayLater.Milliseconds, player.Only<ProtoSuitDevelop>().DevelopCoolDown[refit]);
    }

    /// <summary>In the midst of each season, and from there to other seasons, to next year's, and to the past.</summary>
    [Fact]
    public void A_clock_that_is_set_to_any_year_and_back_changes_nothing()
    {
        var player = Veteran();
        player.Save();
        List<string> changes = [];
        var points = Recurring.All.OfType<LotterySeason>().Select(season => season.Points).Append(DataTools.SummerActivityPowerID).ToHashSet();
        foreach (var day in SeasonDays)
        {
            player = Visit(day);
            PassingTime.CatchUp(player);
            foreach (var item in DatasManager.Gets<ItemData>().Where(item => player.CountOf(item.ID) == 0 && !points.Contains(item.ID)))
                player.Stow(new(item.ID, 3));
            player.Save();
            var soon = day + TimeSpan.FromMinutes(1);
            var expected = Look(soon);
            foreach (var days in new[] { -1.02, 45, 3650, -400, 365 })
            {
                player = Visit(day + TimeSpan.FromDays(days));
                PassingTime.CatchUp(player);
                player.Save();
                var found = Look(soon);
                changes.AddRange(expected.Except(found).Select(record => $"{day.Utc:M/d} {days:+0;-0}: without {record}"));
                changes.AddRange(found.Except(expected).Select(record => $"{day.Utc:M/d} {days:+0;-0}: with {record}"));
            }
        }

        Assert.Empty(changes);

        List<string> Look(Moment now)
        {
            var player = Visit(now);
            PassingTime.CatchUp(player);

            // Numbers are never given twice.
            (player.Ledger.LastSerial, player.Ledger.Posts) = (0, 0);
            return
            [
                .. WrongClock.Kinds.SelectMany(kind => player.ShelfOf(kind).Cast<object>()
                    .Select(record => $"{kind.Name} {System.Text.Json.JsonSerializer.Serialize(record)}")).Order(),
            ];
        }
    }

    /// <summary>Bounties in two blocks of the town, and daily missions.</summary>
    private static RandomMissionData[] OfferMissions()
    {
        var stages = Enumerable.Range(0, 18).Select(index => new StageData
        {
            ID = FirstMission + index,
            AreaID = Town,
            AreaBlockID = 1 + index % 2,
            RegionMapLocation = 100 + index,
            SceneType = index < 12 ? SceneType.NormalBounty : SceneType.DailyMission,
        }).ToArray();
        var offers = stages
            .Select(stage => new RandomMissionData { ID = stage.ID, StageID = stage.ID, RandomWeight = 1 })
            .ToArray();
        DatasManager.ReceiveFromBaseDatas([(StageData[])[.. DatasManager.Gets<StageData>(), .. stages], offers]);
        return offers;
    }

    /// <summary>A player who has used some of everything that is renewed by itself.</summary>
    private void Begin(long id, Moment now, Random dice)
    {
        var player = Visit(now, id);
        Server.NewPlayer.Equip(player, skipTutorial: true);
        player.All<ProtoArea>().FindOrAdd(new() { Id = Town }).AreaBlock = [1, 2];
        PassingTime.CatchUp(player);
        Assert.Equal(3 + 3 + Settings.DailyMissions, player.All<ProtoAreaMission>().Count);

        player.Profile.DailyHotMissionCompleteCount = dice.Next(3);
        player.Profile.PersonalCopyDailyCount = dice.Next(3);
        player.Only<ProtoTodayTotalInfo>().TodayTotalExp = dice.Next(1000);
        player.Count(Deed.StageWon);
        player.Buy(DatasManager.Get<ShopData>(202)!, 0);
        player.Post("letter", [], days: 1).ExpirationTime = (now + TimeSpan.FromMinutes(dice.Next(900))).Milliseconds;
        PassingTime.CatchUp(player);
        player.Save();
    }

    private string Look(long id, Moment now, bool save)
    {
        var player = Visit(now, id, seed: (int)now.Milliseconds);
        PassingTime.CatchUp(player);
        var state = string.Join('\n',
        [
            .. StateOf<ProtoPlayer>(), .. StateOf<ProtoAreaMission>(), .. StateOf<Ledger>(), .. StateOf<ProtoTodayTotalInfo>(),
            .. StateOf<ProtoAreaDailyMission>(), .. StateOf<ProtoWeeklyMission>(),
            .. StateOf<ProtoShopItem>(), .. StateOf<ProtoMail>(), .. StateOf<ProtoSevenLogin>(), .. StateOf<ProtoSignInMonth>(),
        ]);
        if (save)
            player.Save();
        return state;

        IEnumerable<string> StateOf<T>() where T : class, IStoredRecord =>
            player.All<T>().Select(record => $"{typeof(T).Name} {System.Text.Json.JsonSerializer.Serialize(record)}").Order();
    }
}
