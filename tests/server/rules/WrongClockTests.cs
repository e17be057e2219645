/*
 * Checks that a player whose clock jumps forwards or backwards gains and loses nothing in the long
 * run. Many tests lead two lives side by side, an honest one and one with wrong hours, and compare
 * what Life.Taken has counted. Visit collects what renews by the day, and Work runs jobs that take
 * hours. Both first move the life's player with After and keep the player it returns. Other tests
 * follow a single job or purchase through a few jumps, and one searches the records by reflection
 * for whatever time renews.
 */
using System.Reflection;
using System.Text.Json;
using ProtoBuf;

namespace Tideward.Tests;

/// <summary>Lives with and without a wrong clock bring the same in the end.</summary>
public class WrongClockTests : RuleTest
{
    private const int Friend = 101, Abby = 33, Wren = 15;
    private const int Bunks = 6, Radio = 12, Workshop = 20, Gossip = 401;

    /// <summary>How many orders the radio always has.</summary>
    private const int Belt = 2;

    /// <summary>How long each job takes. She is here every hour, and finds it done in the fifth.</summary>
    private int jobMinutes = 290;

    /// <summary>
    /// The condition is the same on each call and the tests leave both values alone, so Worker and
    /// Sail get the same row.
    /// </summary>
    private static ExpeditionMissionData Voyage =>
        DatasManager.Gets<ExpeditionMissionData>().First(row => row is { NeedRoleNum: 1, Weight: > 0 });

    [Theory]
    [InlineData(10, 100)]
    [InlineData(1.5, 2)]
    [InlineData(-3650, 5)]
    public void A_hundred_trips_to_a_wrong_day_bring_one_day_in_advance_and_nothing_in_the_end(double days, int trips)
    {
        const int dayOfTrips = 3, lastDay = 6;
        var (honest, other) = (new Life(NewPlayer(1)), new Life(NewPlayer(2)));
        for (var day = 0; day <= lastDay; day++)
        {
            var noon = Start + TimeSpan.FromDays(day);
            Visit(honest, noon);
            Visit(other, noon);
            // The condition on the day is part of the loop's own, so on other days it does not run
            // at all. Each trip goes to the wrong day and back, a minute later than the one
            // before.
            for (var trip = 1; day == dayOfTrips && trip <= trips; trip++)
            {
                Visit(other, noon + TimeSpan.FromDays(days) + TimeSpan.FromMinutes(trip));
                Visit(other, noon + TimeSpan.FromMinutes(trip));
            }

            if (day == dayOfTrips)
            {
                // The tally covers days 0 to 3, so a third of it, rounded down, allows about one
                // day more. Something taken twice a day stands at 8, and the other life may have
                // up to 10.
                foreach (var (what, count) in honest.Taken)
                    Assert.InRange(other.Taken[what], count, count + (count / day));
            }
        }

        // The days after the trips let the honest life catch up. What was taken in advance must
        // then be missing from the other life's next days.
        Assert.Equal(honest.Taken, other.Taken);
    }

    /// <summary>On those days the clock is wrong all day, or until the machine has asked somebody for the time.</summary>
    [Theory]
    [InlineData(-3650, 2, true)]
    [InlineData(-3650, 3, false)]
    [InlineData(365, 1, true)]
    [InlineData(365, 2, false)]
    public void Who_plays_by_a_wrong_clock_on_some_days_has_as_much_as_anybody(double days, int every, bool isSetRight)
    {
        const int lastDay = 8;
        var (honest, other) = (new Life(NewPlayer(1)), new Life(NewPlayer(2)));
        for (var day = 0; day <= lastDay; day++)
        {
            var noon = Start + TimeSpan.FromDays(day);
            // With every at 3 the clock is wrong on days 2 and 5, and with 1 on all days but the
            // last. The last day is kept right so that both lives can come level before they are
            // compared.
            var isWrong = day % every == every - 1 && day < lastDay;
            Visit(honest, noon);
            if (isWrong)
                Visit(other, noon + TimeSpan.FromDays(days));
            // A wrong day that is not set right ends without a visit at the true time, so what
            // that day brings must come through the wrong clock or later.
            if (!isWrong || isSetRight)
                Visit(other, noon + TimeSpan.FromMinutes(10));
        }

        Assert.Equal(honest.Taken, other.Taken);
    }

    /// <summary>She is here every hour, and begins the next as soon as the last is done.</summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(10, 6)]
    [InlineData(-3650, 1)]
    public void A_hundred_trips_end_one_job_of_each_kind_in_advance_and_save_no_time(double days, int stops)
    {
        // After hour 30 there are 70 hours left. Six jobs in advance, found done every five hours,
        // take the honest life 30 hours to make up.
        const int hourOfTrips = 30, lastHour = 100;
        var (honest, other) = (Worker(1), Worker(2));
        for (var hour = 0; hour <= lastHour; hour++)
        {
            var now = Start + TimeSpan.FromHours(hour);
            Work(honest, now);
            Work(other, now);
            // More stops on a trip mean fewer trips: with 6 stops there are 16 trips and 96 stops.
            // The stops lie 10, 20 and up to 60 days ahead, so each one can end the job that the
            // last one began.
            for (var trip = 1; hour == hourOfTrips && trip <= 100 / stops; trip++)
            {
                for (var stop = 1; stop <= stops; stop++)
                    Work(other, now + TimeSpan.FromDays(days * stop) + TimeSpan.FromSeconds(trip));
                Work(other, now + TimeSpan.FromSeconds(trip));
            }

            foreach (var (what, count) in honest.Taken)
            {
                // Each stop may end one job of a kind, but for orders the whole belt. Six stops
                // allow 12 orders in advance and 6 of anything else. The bound does not grow with
                // the number of trips.
                var early = hour < hourOfTrips ? 0 : stops * (what == "order" ? Belt : 1);
                Assert.InRange(other.Taken[what], count, count + early);
            }
        }

        Assert.Equal(honest.Taken, other.Taken);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(7)]
    public void Who_lives_by_a_wrong_clock_half_of_the_time_does_as_much_as_anybody(int hours)
    {
        // This must be set before Worker, which writes the length into the data rows. The jobs now
        // end exactly on a visit five hours later, with no minutes to spare.
        jobMinutes = 300;
        var (honest, other) = (Worker(1), Worker(2));
        var isWrong = false;
        for (var hour = 0; hour <= 168; hour++)
        {
            var now = Start + TimeSpan.FromHours(hour);
            Work(honest, now);
            Work(other, now + (isWrong ? TimeSpan.FromDays(10) : TimeSpan.Zero));
            if (hour % hours > 0)
                continue;
            // The clock changes sides every so many hours, and from hour 150 on it can only become
            // right. That leaves the last hours to settle what is still open.
            isWrong = !isWrong && hour < 150;
            // The same hour is lived a second time by the new clock, so both clocks see the moment
            // of the change.
            Work(other, now + (isWrong ? TimeSpan.FromDays(10) : TimeSpan.Zero));
        }

        Assert.Equal(honest.Taken, other.Taken);
    }

    [Fact]
    public void Only_the_place_of_a_recruit_who_came_too_early_stays_taken()
    {
        var player = NewPlayer();
        player.Profile.OpenedRecruitQueueNum = 2;
        // By the right clock this recruit is due after five hours, and that time is what her place
        // will stay taken for.
        var due = Recruit(player, minutes: 300);

        player = After(player, Start + TimeSpan.FromDays(10));
        // She has come on the wrong day and was welcomed there, so her record is gone before the
        // clock goes back.
        player.All<ProtoRecruit>().RemoveAll(_ => true);
        player = After(player, Start + TimeSpan.FromHours(1));
        // Of the two places one is free, and its recruit starts at once. The other is taken until
        // the first recruit would have been due, so the next one ends five hours after that.
        Assert.Equal((player.Now + TimeSpan.FromHours(5)).Milliseconds, Recruit(player, minutes: 300));
        Assert.Equal(due + (long)TimeSpan.FromHours(5).TotalMilliseconds, Recruit(player, minutes: 300));

        // The first of them was hurried, and the second still waits.
        player.All<ProtoRecruit>().Remove(player.All<ProtoRecruit>().First());
        // The place that has just become free is used at once. The one taken in advance must not
        // be charged a second time.
        Assert.Equal((player.Now + TimeSpan.FromHours(5)).Milliseconds, Recruit(player, minutes: 300));
    }

    [Theory]
    [InlineData(365.3)]
    [InlineData(2)]
    [InlineData(-3650.2)]
    public void Who_only_looks_in_on_a_wrong_day_finds_all_jobs_as_they_were(double days)
    {
        var (honest, other) = (Worker(1), Worker(2));
        Work(honest, Start);
        Work(other, Start);
        // The player is only moved there and back, and nothing is collected or begun on the wrong
        // day.
        other.Player = After(other.Player, Start + TimeSpan.FromDays(days));
        var back = Start + TimeSpan.FromHours(1);
        // The kinds and the ends must match in the same order, so a job that was lost, doubled or
        // moved would be found.
        Assert.Equal(Ends(After(honest.Player, back)), Ends(After(other.Player, back)));

        static IEnumerable<(string, long)> Ends(Player player) => Job.AllOf(player).Select(job => (job.Kind, job.End));
    }

    [Fact]
    public void What_begins_by_a_clock_that_is_some_hours_ahead_takes_no_longer_once_it_is_right()
    {
        var player = Worker(1).Player;
        GiveAll(player);
        player = After(player, Start + TimeSpan.FromHours(14));
        RoomOperations.MCVRoomLevelUp(player, new() { I32_1 = Bunks });
        player = After(player, Start);
        // The start lay 14 hours in the future and is pulled back to the present. Left alone, the
        // room would wait those hours on top of its own time.
        Assert.Equal(Start.Milliseconds, player.RequireRoom(Bunks).StartTimestamp);
    }

    [Fact]
    public void A_recruit_who_was_paid_for_on_a_wrong_day_still_stands_there()
    {
        var player = NewPlayer();
        Recruit(player, minutes: 600);
        player = After(player, Start + TimeSpan.FromDays(365));
        player.All<ProtoRecruit>().RemoveAll(_ => true);
        Recruit(player, minutes: 600);
        var recruit = player.All<ProtoRecruit>().Single();
        // Recruit writes only an id and the times, so the record needs a library row before it can
        // be completed.
        recruit.RecruitLibraryId = DatasManager.Gets<RecruitLibraryData>()[0].ID;
        GiveAll(player);
        RecruitOperations.QuickCompleteRecruitGirl(player, new() { Str_1 = recruit.Id });

        player = After(player, Start + TimeSpan.FromHours(1));
        // The end must not lie in the future of the right clock, or she would have to wait for
        // what she has paid for.
        Assert.InRange(player.All<ProtoRecruit>().Single().EndTime, 0, player.Now.Milliseconds);
    }

    /// <summary>By the wrong clock two hours of each job have passed, and she pays for the other eight.</summary>
    [Fact]
    public void What_she_pays_for_on_a_wrong_day_is_not_waited_for_again()
    {
        var player = Worker(1).Player;
        // Worker has just written its own length into these rows, so the ten hours must be set
        // after it.
        foreach (var level in DatasManager.Gets<MCVUpgradeData>())
            level.TimeCostId = 600;
        GiveAll(player);
        player = After(player, Start + TimeSpan.FromHours(10));
        Recruit(player, minutes: 600);
        RoomOperations.MCVRoomLevelUp(player, new() { I32_1 = Bunks });

        // Half a day more than whole days puts the time of day at 12 hours after Start, which is
        // two hours after the jobs began.
        player = After(player, Start + TimeSpan.FromDays(-3650.5));
        var recruit = player.All<ProtoRecruit>().Single();
        recruit.RecruitLibraryId = DatasManager.Gets<RecruitLibraryData>()[0].ID;
        RecruitOperations.QuickCompleteRecruitGirl(player, new() { Str_1 = recruit.Id });
        // The recruit is welcomed, which leaves her place to the next one.
        player.All<ProtoRecruit>().Remove(recruit);
        RoomOperations.FastCompleteMCVRoomLevelUp(player, new() { I32_1 = Bunks });

        // A recruit has one price however late it is paid, a room's level one for each hour.
        player = After(player, Start + TimeSpan.FromHours(10.1));
        // The whole wait of the recruit was paid, so nothing is owed and the next one begins at
        // once, six minutes after the first did.
        Assert.Equal((player.Now + TimeSpan.FromHours(1)).Milliseconds, Recruit(player, minutes: 60));
        RoomOperations.MCVRoomLevelUp(player, new() { I32_1 = Bunks });
        // For the room eight of ten hours were paid. The other two are still owed and run from
        // hour 10, so the next level begins at hour 12.
        Assert.Equal((Start + TimeSpan.FromHours(12)).Milliseconds, player.RequireRoom(Bunks).StartTimestamp);
    }

    [Fact]
    public void Who_comes_back_from_the_same_long_absence_again_and_again_gets_one_pack_for_it()
    {
        const int pack = 3062;
        var (player, packs) = (NewPlayer(), 0);
        for (var trip = 1; trip <= 5; trip++)
        {
            player = After(player, Start + TimeSpan.FromDays(40) + TimeSpan.FromMinutes(trip));
            // The pack comes in a letter, so the letters are opened before it is counted. ToList
            // takes a copy of them, as opening one may change the shelf.
            player.All<ProtoMail>().ToList().ForEach(letter => Letters.Open(player, letter));
            packs += player.CountOf(pack);
            // The items are cleared so that the next trip counts only what it brings itself.
            player.All<ProtoItem>().RemoveAll(_ => true);
            player = After(player, Start + TimeSpan.FromMinutes(trip));
        }

        Assert.Equal(1, packs);
    }

    [Fact]
    public void Each_trip_shows_the_same_shelf_of_the_weekly_shop_which_is_that_of_her_next_day()
    {
        var player = NewPlayer();
        var today = Shelf(Start);
        var next = Shelf(Start + TimeSpan.FromDays(10));
        Assert.NotEqual(today, next);
        Assert.Equal(today, Shelf(Start + TimeSpan.FromMinutes(1)));
        Assert.Equal(next, Shelf(Start + TimeSpan.FromDays(5)));
        Assert.Equal(today, Shelf(Start + TimeSpan.FromMinutes(2)));
        // The true next day shows the shelf that the trips have already seen, so a trip gives no
        // extra look at new goods. The order of these calls matters, for each one moves the same
        // player.
        Assert.Equal(next, Shelf(Start + TimeSpan.FromDays(1)));

        // Moves the player of the test itself, so the calls build on one another.
        string Shelf(Moment now)
        {
            player = After(player, now);
            return WeeklyShops.Visit(player, DatasManager.Gets<WeeklyMapData>()[0]).WeeklyShopList;
        }
    }

    /// <summary>
    /// Finds by itself what begins anew in any of her records: it is as it was some days after she has changed it. Used up on a
    /// trip to a wrong day, it must not be there again on the next.
    /// </summary>
    [Fact]
    public void Whatever_time_renews_is_used_up_on_the_next_trip_if_it_was_on_the_last()
    {
        // The month's sheet, the base, the posts and the ledger have rules of their own.
        string[] others =
        [
            nameof(ProtoSignInMonth), nameof(ProtoMCVRoom), nameof(Ledger), nameof(ProtoSeriesLogin), nameof(ProtoExpeditionMission),
        ];
        var player = Veteran();
        player.Save();

        HashSet<Type> known = [];
        List<string> renewed = [], again = [];
        // The season days are there so that records which exist only at certain times get their
        // turn.
        foreach (var now in SeasonDays.Prepend(Start + TimeSpan.FromHours(1)))
        {
            player = Visit(now);
            PassingTime.CatchUp(player);
            // The pages are opened and the player saved before the search, because Try makes its
            // own visit a minute later and has to find these records.
            OpenAllPages(player);
            player.Save();
            var news = WrongClock.Kinds.Where(kind => !others.Contains(kind.Name) && player.ShelfOf(kind).Copy().Count > 0);
            // HashSet.Add returns true only the first time, so a kind is tried on the first of the
            // days on which it has a record and passed over later.
            foreach (var part in news.Where(known.Add).SelectMany(kind => kind.GetProperties()))
            {
                if (!part.IsDefined(typeof(ProtoMemberAttribute)))
                    continue;
                try
                {
                    Try(now + TimeSpan.FromMinutes(1), part.ReflectedType!, part);
                }
                catch (Exception failure) when (failure is ArgumentException or NullReferenceException)
                {
                    // It is no count, and cannot have any other value.
                }
            }
        }

        // The hour of the day has done that task.
        Assert.Empty(again.Except(["ProtoAreaDailyMission.Process"]));
        string[] some =
        [
            "ProtoPlayer.PersonalCopyDailyCount", "ProtoWeeklyStage.CompleteCount", "ProtoCharge.Times",
            "ProtoChristmas.ReFreshCount",
        ];
        // These are known to renew and must have been found. Without this check a search that
        // finds nothing would pass as well.
        Assert.Empty(some.Except(renewed));

        // Uses up one property, goes some days ahead to see whether it is as it was, uses it up
        // there, comes back and goes again. It lands in renewed if the first trip found it fresh,
        // and in again if the second did too.
        void Try(Moment now, Type kind, PropertyInfo part)
        {
            // Two days are enough for what renews daily, and eight for what renews weekly. The
            // longer trip is made only if the shorter one renewed nothing.
            foreach (var days in new[] { 2, 8 })
            {
                var player = Visit(now);
                var id = player.ShelfOf(kind).Copy().Keys.First();
                var (fresh, there, next) = (Read(player), "", "");
                // A value that cannot be changed would not change on the longer trip either, so
                // the search of this property ends here.
                if (!Use(player))
                    return;
                player.At(now + TimeSpan.FromDays(days), then =>
                {
                    PassingTime.CatchUp(then);
                    there = Read(then);
                    Use(then);
                });
                if (there != fresh)
                    continue;
                renewed.Add($"{kind.Name}.{part.Name}");
                // The way back to the right time lies between the two trips, as it does for a
                // player whose clock is wrong again and again.
                player.At(now + TimeSpan.FromMinutes(1), PassingTime.CatchUp);
                player.At(now + TimeSpan.FromDays(days), then =>
                {
                    PassingTime.CatchUp(then);
                    next = Read(then);
                });
                if (next == fresh)
                    again.Add(renewed[^1]);
                return;

                // Looks the record up anew on the player at hand, since the one from an earlier
                // moment may be another object. The ids are compared as text because their types
                // differ between kinds.
                object? Record(Player player) => player.ShelfOf(kind).Cast<object>()
                    .FirstOrDefault(record => $"{kind.GetProperty("Id")?.GetValue(record)}" == id);
                // The value is kept as JSON, so a dictionary is compared by its contents and a
                // later change cannot reach the copy. A record that is gone gives an empty text.
                string Read(Player player) => Record(player) is { } record ? JsonSerializer.Serialize(part.GetValue(record)) : "";
                bool Use(Player player)
                {
                    if (Record(player) is not { } record || Changed(part.GetValue(record)) is not { } used)
                        return false;
                    part.SetValue(record, used);
                    return true;
                }
            }
        }
    }

    /// <summary>
    /// Makes a life in which all kinds of jobs take jobMinutes and there is one place for a voyage
    /// and one for a recruit. The lengths are written into the shared data rows, so both lives of a
    /// test work by the same ones.
    /// </summary>
    private Life Worker(long id)
    {
        var voyage = Voyage;
        var refit = DatasManager.Gets<SuitDevelopData>()[0];
        // These two are counted in seconds and the rows below in minutes, so 290 minutes become
        // 17400 here.
        voyage.NeedTime = refit.RecruitCoolDown = jobMinutes * 60;
        DatasManager.Get<MCVOrderData>(Gossip)!.TimeLength = jobMinutes;
        foreach (var level in DatasManager.Gets<MCVCenterData>())
            (level.TimeCostId, level.UnlockCond) = (jobMinutes, 0);
        foreach (var level in DatasManager.Gets<MCVUpgradeData>())
            (level.TimeCostId, level.UnlockCond) = (jobMinutes, 0);
        foreach (var plan in DatasManager.Gets<MCVReformData>())
            plan.TimeCostId = jobMinutes;
        foreach (var area in DatasManager.Gets<AreaData>())
            area.ExpeditionQueue = 1;
        var player = NewPlayer(id);
        foreach (var pilot in (int[])[14, 15, 21, Abby])
            player.Enlist(pilot);
        player.Profile.OpenedRecruitQueueNum = 1;
        // The first voyage would keep its area to itself. It is counted as finished and its post
        // removed, so that Sail can use the chosen voyage.
        player.Count(Deed.VoyageFinished);
        player.All<ProtoExpeditionMission>().RemoveAll(_ => true);
        // A mecha in a team is refused for a voyage, and Abby's has to sail.
        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattleGroupId = 0;
        Harbour.Open(player);
        RoomOperations.DispatchGirl(player, new() { I32_1 = Radio, Int32_Array = [Wren] });
        return new(player);
    }

    private void Work(Life life, Moment now)
    {
        life.Player = After(life.Player, now);
        Sail(life);
        Welcome(life);
        Build(life);
        var refit = DatasManager.Gets<SuitDevelopData>()[0];
        var rests = life.Player.Only<ProtoSuitDevelop>().DevelopCoolDown;
        // Still cooling down by the present clock, so there is nothing to take. An entry that is
        // missing reads as 0 and lets the first refit begin.
        if (rests.GetValueOrDefault(refit.ID) > now.Milliseconds)
            return;
        var rest = TimeSpan.FromMinutes(jobMinutes);
        // Begin gives the start, which can lie after the present if the place was used in advance,
        // and the length is added to it. Unlike the other jobs, a refit is counted when it begins.
        rests[refit.ID] = TakenPlace.Begin(life.Player, Job.RefitOf(refit.ID), rest) + (long)rest.TotalMilliseconds;
        life.Take("refit");
    }

    /// <summary>The base, a room and its kind grow, and the radio works off its orders. Nothing is ever missing.</summary>
    private static void Build(Life life)
    {
        var (player, harbour) = (life.Player, life.Player.RequireBase());
        GiveAll(player);
        player.All<ProtoGirl>().Require(Wren).Energy = 100;

        if (IsDone("next level", (each, _) => HarbourOperations.CompleteMCVLevelUp(each), harbour.CurStatus, new()))
        {
            // The level is put back to 1 so that the same step can be taken again and again and
            // never runs into the top.
            harbour.CurLevel = 1;
            HarbourOperations.MCVLevelUp(player);
        }

        var room = player.RequireRoom(Bunks);
        var request = new RequestOperation { I32_1 = Bunks };
        if (IsDone("room's level", RoomOperations.CompleteMCVRoomLevelUp, room.CurStatus, request))
        {
            room.RoomLevel = 1;
            RoomOperations.MCVRoomLevelUp(player, request);
        }

        room = player.RequireRoom(Workshop);
        request = new() { I32_1 = Workshop };
        if (IsDone("rebuilt room", RoomOperations.CompleteMCVReformRoom, room.CurStatus, request))
        {
            // The plan is looked up by the kind the room has now, after the last rebuilding was
            // completed. Single needs exactly one plan that starts from it.
            request.I32_2 = DatasManager.Gets<MCVReformData>().Single(plan => plan.SrcRoom == room.RoomID).DesRoom;
            RoomOperations.MCVReformRoom(player, request);
        }

        var orders = player.RequireRoom(Radio).ProduceOrderInfo!.OrderList;
        // Finished orders are counted before Collect clears them away. A count of 0 is entered
        // too, so the kind stands in the tally from the first hour on.
        life.Take("order", orders.Count(order => order.OrderStatus == (int)OrderStatus.Done));
        Orders.Collect(player, player.RequireRoom(Radio), _ => true);
        // Collect and PlaceOrder work on this same list, so its count shows how many places are
        // free.
        while (orders.Count < Belt)
            OrderOperations.PlaceOrder(player, new() { I32_1 = Radio, I32_2 = Gossip });

        // True means that the next job can begin. A place where nothing runs gives that without a
        // count, a job that can be completed is counted, and a refusal means that it is not over
        // yet.
        bool IsDone(string what, Action<Player, RequestOperation> complete, int status, RequestOperation request)
        {
            if (status == (int)MCVBaseStatus.Normal)
                return true;
            try
            {
                complete(player, request);
            }
            catch (Refusal)
            {
                return false;
            }

            life.Take(what);
            return true;
        }
    }

    private static void GiveAll(Player player)
    {
        foreach (var item in DatasManager.Gets<ItemData>().Where(item => item.ID is > 1000 and < 3000))
            player.All<ProtoItem>().FindOrAdd(new() { Id = item.ID }).Num = 9999;
    }

    private static void Sail(Life life)
    {
        var player = life.Player;
        if (player.All<ProtoExpeditionMission>()
            .FirstOrDefault(post => post.MissionStatus == ExpeditionMissionStatus.Accepted) is { } running)
        {
            // The clock has gone back to before the crew left. It is called back without a count
            // and sent out again below.
            if (running.StartTime > player.Now.Milliseconds)
            {
                // To call a crew back and send it out again must make no difference.
                VoyageOperations.CancelExpeditionMission(player, new() { I32_1 = running.Id });
            }
            else if (running.EndTime > player.Now.Milliseconds)
            {
                return;
            }
            else
            {
                VoyageOperations.CompleteExpeditionMission(player, new() { I32_1 = running.Id });
                life.Take("voyage");
            }
        }

        // The voyage may have left the board by now, and then it is put up again.
        var post = Board.Find(player, Voyage.ID) ?? Board.Add(player, Voyage, ExpeditionMissionTypes.RefreshMission);
        var mecha = player.All<ProtoWidgetGroup>().Single(each => each.GirlId == Abby);
        VoyageOperations.AccetpExpeditionMission(player, new() { I32_1 = post.Id, Str_Array = [mecha.Id] });
    }

    private void Welcome(Life life)
    {
        var (player, jobs) = (life.Player, life.Player.All<ProtoRecruit>());
        // Her place is free only when nobody is still on the way by the present clock.
        if (jobs.Any(job => job.EndTime > player.Now.Milliseconds))
            return;
        if (jobs.Count > 0)
            life.Take("recruit");
        jobs.RemoveAll(_ => true);
        Recruit(player, jobMinutes);
    }

    /// <returns>When she comes.</returns>
    private static long Recruit(Player player, int minutes)
    {
        var id = player.Ledger.NewId('r');
        var (start, end) = Waits.Plan(player, Job.Recruit, id, new() { Minutes = minutes }, isFirst: false, place: 0);
        player.All<ProtoRecruit>().Add(new() { Id = id, StartTime = start, EndTime = end });
        return end;
    }

    /// <summary>
    /// Gives a value that differs from the one it gets, or null for types that are not tried. The
    /// short is cast back because reflection would not put an int into it. The dictionary is a copy
    /// with the count under 1 raised, so 2 becomes 3 and the record's own stays as it was.
    /// </summary>
    private static object? Changed(object? value) => value switch
    {
        int number => number + 1,
        short number => (short)(number + 1),
        bool flag => !flag,
        RewardGetState state => state + 1,
        Dictionary<int, int> counts => new Dictionary<int, int>(counts) { [1] = counts.GetValueOrDefault(1) + 1 },
        _ => null,
    };

    /// <summary>Some records are laid out only when a page asks for them.</summary>
    private static void OpenAllPages(Player player)
    {
        foreach (var page in Operations.Built.Where(code => $"{code}".StartsWith("Get") && code != OperationCode.GetOrderStatus))
        {
            try
            {
                // The request names number 1 for whatever page wants one.
                Operations.Perform(player, new() { OpCode = page, I32_1 = 1 });
            }
            catch (Refusal)
            {
                // It is closed.
            }
        }
    }

    /// <summary>She takes all that she can have at that moment, and spends everything.</summary>
    private void Visit(Life life, Moment now)
    {
        var player = life.Player = After(life.Player, now);
        // The friendship must stand before the later steps, which read the friend's record for the
        // present.
        if (player.All<ProtoFriend>().Find(Friend) is null)
            Neighbours.Relate(player, Guests.Find(Friend)!, FriendTypes.Friend, since: 0);

        // Its friends leave something for it, so each leap brings items.
        player.All<ProtoBattleGroup>().Require(TeamBays.SupportTeam).WidgetGroups[0] = player.All<ProtoWidgetGroup>().First().Id;

        // The items were cleared at the end of the last visit, so this counts only what has come
        // since.
        life.Take("friend's thanks", player.CountOf(ItemIds.FriendPoint));

        var profile = player.Profile;
        // What is left is counted and used up at once, so a second visit on the same day adds 0.
        life.Take("dungeon", profile.MaxPersonalCopyDailyCount - profile.PersonalCopyDailyCount);
        profile.PersonalCopyDailyCount = profile.MaxPersonalCopyDailyCount;

        var tasks = player.All<ProtoAreaDailyMission>();
        // Drawn tasks are advanced by the full value they ask for, so one step can finish them.
        // The copy is needed because their records change on the way.
        foreach (var task in tasks.Where(task => DailyTasks.IsDrawn(task.Id)).ToList())
        {
            var row = DatasManager.Get<DailyMissionData>(task.Id)!;
            DailyTasks.Advance(player, row.DailyMissionType, row.DailyMissionValue);
        }

        foreach (var task in tasks.Where(task => task.RewardState == RewardGetState.Completed).ToList())
        {
            TaskOperations.GetAreaDailyMissionReward(player, new() { I32_2 = task.Id });
            life.Take("task");
        }

        var missions = player.All<ProtoAreaMission>();
        foreach (var mission in missions.Where(mission => mission.SceneType == SceneType.DailyMission).ToList())
        {
            var stage = DatasManager.Get<StageData>(mission.Id)!;
            // Won is called directly, so the fight itself is left out and only its result is
            // booked.
            StageKind.Of(stage).Won(player, stage, stars: 0);
            life.Take("mission");
        }

        var ration = DatasManager.Get<RechargeData>(1)!;
        // No slip is written when the ration cannot be had again yet, and then nothing is counted.
        if (FerryCounter.WriteSlip(player, "hers", ration) is { } slip)
        {
            FerryCounter.Call(player, "hers", ration, slip.out_trade_no);
            life.Take("ration");
        }

        var good = DatasManager.Gets<ShopData>()
            .First(good => good is { BuyLimitType: BuyLimitType.Periodic, BuyLimitPara: "1", Price: 0 });
        // Takes all that the day's limit still allows, which is 0 on a second visit.
        var left = Purchases.Left(good, player.Bought(good.ID));
        player.Buy(good, left);
        life.Take("free pack", left);

        if (player.All<ProtoFriend>().Find(Friend)!.FriendGiftState == RewardGetState.Completed)
        {
            FriendOperations.GetFriendGift(player, new() { I64_1 = Friend });
            life.Take("friend's present");
        }

        // Must stay last. Items kept from this visit would be counted again as friend's thanks on
        // the next.
        player.All<ProtoItem>().RemoveAll(_ => true);
    }

    /// <summary>
    /// One player's course through a test. Player is replaced at each step by the one that After
    /// returns, and Taken goes on counting across all of them.
    /// </summary>
    private sealed class Life(Player player)
    {
        public Player Player { get; set; } = player;

        public SortedDictionary<string, int> Taken { get; } = [];

        /// <summary>
        /// A count of 0 still makes an entry, so two lives can be compared kind by kind even before
        /// anything was taken.
        /// </summary>
        public void Take(string what, int count = 1) => Taken[what] = Taken.GetValueOrDefault(what) + count;
    }
}
