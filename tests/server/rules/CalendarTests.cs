/*
 * Feeds wrong and right clock readings to the game's calendar and checks which time the player
 * gets. The first tests drive a bare Ledger: GoOnTo takes what the machine's clock says and
 * returns the time in the game, which depends on the earlier readings, so their order matters. The
 * season tests move a whole player with After or At, and look at what she keeps, loses or is sent
 * when the clock jumps.
 */
namespace Tideward.Tests;

/// <summary>A player's own time never runs back, whatever the machine's clock says.</summary>
public class CalendarTests : RuleTest
{
    /// <summary>
    /// The season's row, and also the number in the name of its opening letter, Season_2.
    /// </summary>
    private const int Summer = 2;

    /// <summary>Of each visit: the true day, by how many days the clock is wrong, and the day in the game.</summary>
    public static TheoryData<string, (double Day, double Error, double Shown)[]> Lives => new()
    {
        { "25 days ahead for one visit", [(0, 0, 0), (1, 25, 26), (2, 0, 26), (3, 0, 27), (14, 0, 28), (30, 0, 30), (31, 0, 31)] },
        { "A year ahead for one visit", [(0, 0, 0), (1, 365, 366), (2, 0, 366), (3, 0, 367), (33, 0, 368)] },
        { "1970 for two days", [(0, 0, 0), (1, -21900, 0), (2, -21900, 1), (3, 0, 3), (4, 0, 4)] },
        { "Still last year after New Year's Eve", [(0, 0, 0), (1, -365, 0), (2, -365, 1), (3, -365, 2), (4, 0, 4)] },
        { "Six hours ahead, then right, each evening", [(0, 0.25, 0.25), (0.1, 0, 0.25), (1, 0.25, 1.25), (1.1, 0, 1.25), (2, 0, 2)] },
    };

    [Theory]
    [MemberData(nameof(Lives))]
    public void A_wrong_clock_costs_nothing_but_the_days_that_it_showed(
        string life, (double Day, double Error, double Shown)[] visits)
    {
        // One ledger lives through the whole list, since what a visit shows depends on the visits
        // before it.
        var ledger = new Ledger();
        foreach (var (day, error, shown) in visits)
        {
            // In the first life the clock reads 26 on day 1. On day 2 it is right again, but the
            // game stays at 26 and then gains only a day per visit, 27 on day 3 and 28 on day 14,
            // until the true time has caught up on day 30.
            var now = ledger.GoOnTo(Start + TimeSpan.FromDays(day + error));
            Assert.True(now == Start + TimeSpan.FromDays(shown), $"{life}: {now.WallClock} on day {day}");
        }
    }

    /// <summary>
    /// The machine's battery is empty, so that it begins each evening in 2020, or its clock is 13 hours ahead by then. The network
    /// puts it right after five minutes, if there is one.
    /// </summary>
    [Theory]
    [InlineData(null, true, 75, 0)]
    [InlineData(13.0, true, 75, 1)]
    [InlineData(null, false, 200, -1)]
    public void So_many_evenings_are_so_many_days(double? hoursAhead, bool isPutRight, int evenings, int ahead)
    {
        var (ledger, days) = (new Ledger(), new HashSet<int>());
        var (today, now) = (Start, ledger.GoOnTo(Start, isLogin: true));
        for (var evening = 0; evening < evenings; evening++)
        {
            today += TimeSpan.FromDays(1);
            // Without hoursAhead the wrong clock is the same moment every evening, so the ledger
            // can't tell from the date that a day has passed.
            var wrong = hoursAhead is { } hours ? today + TimeSpan.FromHours(hours) : At(new(2020, 1, 1));
            for (var minute = 0; minute < 60; minute++)
            {
                // With a network, minutes 0 to 4 are wrong and the rest are right. The first case
                // thus jumps each evening from 2020 to today, and back again at the next login.
                var clock = isPutRight && minute >= 5 ? today : wrong;
                now = ledger.GoOnTo(clock + TimeSpan.FromMinutes(minute), isLogin: minute == 0);
                days.Add(now.Day);
            }
        }

        // One day more than the evenings is allowed, because a clock that is ahead can touch a
        // further date. Fewer would mean that an evening brought no new day.
        Assert.InRange(days.Count, evenings, evenings + 1);
        // The bounds reach from zero to the permitted error on its own side: 0 to 1 for ahead = 1,
        // and -1 to 0 for ahead = -1.
        Assert.InRange(now.Day - today.Day, Math.Min(ahead, 0), Math.Max(ahead, 0));
    }

    [Fact]
    public void Time_never_runs_back_and_an_honest_day_always_brings_the_next()
    {
        // Both lists are in hours. Four of the ten errors are zero, so that about two visits in
        // five have a right clock; the largest, 24 * 365, is a year ahead.
        int[] absences = [0, 1, 8, 24, 30, 72, 700], errors = [0, 0, 0, 0, 8, -8, -30, 24 * 25, 24 * 365, -24 * 900];
        for (var seed = 0; seed < 5000; seed++)
        {
            // The seed fixes the whole life, and the failure message names it, so a failed one can
            // be played again. The default Moment lets the first comparison pass.
            var (dice, ledger, today, last) = (new Random(seed), new Ledger(), Start, default(Moment));
            for (var visit = 0; visit < 40; visit++)
            {
                today += TimeSpan.FromHours(absences[dice.Next(absences.Length)]);
                var now = ledger.GoOnTo(today + TimeSpan.FromHours(errors[dice.Next(errors.Length)]));
                Assert.True(now >= last, $"{seed}");
                last = now;
            }

            // So many true days never bring many more, whatever the clock showed for a moment.
            Assert.True(last <= today + TimeSpan.FromDays(errors.Max() / 24 + 10), $"{seed}");

            // Half a day at most may still be missing.
            ledger.GoOnTo(today += TimeSpan.FromDays(1));
            // Two visits with a right clock let the ledger settle before the count begins; only
            // from here on must each day bring a later one.
            last = ledger.GoOnTo(today += TimeSpan.FromDays(1));
            for (var day = 0; day < 5; day++)
            {
                var now = ledger.GoOnTo(today += TimeSpan.FromDays(1));
                Assert.True(now.Day > last.Day, $"{seed}");
                last = now;
            }
        }
    }

    [Fact]
    public void An_hour_of_play_is_an_hour_also_after_the_clock_was_set_back_by_eight()
    {
        var ledger = new Ledger();
        // The clock starts eight hours ahead and then falls back to Start. The fall itself must
        // add nothing, and the sixty steps of a minute after it must all count: 8 hours and 60
        // minutes make 9 hours.
        var now = ledger.GoOnTo(Start + TimeSpan.FromHours(8));
        for (var minute = 0; minute <= 60; minute++)
            now = ledger.GoOnTo(Start + TimeSpan.FromMinutes(minute));
        Assert.Equal(Start + TimeSpan.FromHours(9), now);
    }

    [Theory]
    [InlineData(-21900)]
    [InlineData(-1.2)]
    public void A_season_goes_on_through_a_clock_that_says_the_past(double days)
    {
        var july = At(new(2030, 7, 12, 12, 0, 0));
        var player = After(Veteran(), july);
        player.Stow(new(DataTools.SummerActivityPowerID, 5));
        // The seasons are copied before the clock goes wrong, so that later changes to the ledger
        // can't alter what is expected.
        var (seasons, power) = (player.Ledger.Seasons.ToDictionary(), player.CountOf(DataTools.SummerActivityPowerID));
        Assert.True(Season.IsRunning(player, Summer));

        // First comes the visit in the past, then one with a right clock a day after the start.
        // The season must survive both the jump back and the return.
        player = After(player, july + TimeSpan.FromDays(days));
        player = After(player, july + TimeSpan.FromDays(1));
        Assert.Equal(seasons, player.Ledger.Seasons);
        // Tokens may be added by the visits, but none may be gone.
        Assert.InRange(player.CountOf(DataTools.SummerActivityPowerID), power, int.MaxValue);
    }

    /// <summary>Who comes at weekends is asked for the date only before something of hers ends.</summary>
    [Fact]
    public void A_season_in_which_she_has_no_part_takes_nothing_by_its_end()
    {
        var player = Veteran();
        foreach (var each in Recurring.All.OfType<Season>())
        {
            var entry = DatasManager.Get<ActivityListData>(each.Row)!;
            var (opens, closes) = player.Now.WindowAt(entry.ActivityOpenTime, entry.ActivityCloseTime);
            // The difference to the present moment puts her one day after the opening, so that the
            // season is surely running when the deeds are done.
            player = After(player, player.Now + (opens.AddDays(1) - player.Now.Utc));
            Assert.True(Season.IsRunning(player, each.Row));

            // What she does anyway is a task in some of them, and letters bring their tokens the next day.
            foreach (var deed in new[] { Deed.PilotRecruited, Deed.PieceBuilt, Deed.VoyageFinished })
                player.Count(deed, 3);
            player = After(player, TimeSpan.FromDays(1));
            // Two days after the close the season is over, and her letters are opened first, since
            // a token in one of them would count as something to lose.
            player.At(player.Now + (closes.AddDays(2) - player.Now.Utc), then =>
            {
                foreach (var letter in then.All<ProtoMail>().ToList())
                    Letters.Open(then, letter);
                Assert.Equal((true, false), (each.IsOver(then), Recurring.All.Any(other => other.TakesAway(then))));
                // The counter-check: a single token is enough for the end to take something away.
                // It is paid back at once, which leaves her count as it was.
                then.Stow(new(each.Tokens[0], 1));
                Assert.True(each.TakesAway(then));
                then.Pay(new Goods(each.Tokens[0], 1));
            });
        }
    }

    /// <summary>In June, and again and again in July.</summary>
    [Fact]
    public void A_season_begins_once_however_often_the_clock_goes_there_and_back()
    {
        var june = At(new(2030, 6, 10, 12, 0, 0));
        var player = After(Veteran(), june);
        for (var trip = 0; trip < 10; trip++)
        {
            // July 10, inside the season, and then back to June 10, a minute later on each trip.
            // Ten crossings of the opening must count as one.
            player = After(player, june + TimeSpan.FromDays(30));
            player = After(player, june + TimeSpan.FromMinutes(trip));
        }

        var opening = DatasManager.Gets<MailTemplateData>().Single(letter => letter.Name == $"Season_{Summer}").Title;
        // A second opening letter would show that the season had begun again. It must still be
        // running although the last clock reading was in June.
        Assert.Single(player.All<ProtoMail>(), letter => letter.Title == opening);
        Assert.True(Season.IsRunning(player, Summer));
    }
}
