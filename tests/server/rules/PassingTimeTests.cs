/*
 * Checks that time which passes while a player is away is made up for correctly at her next visit.
 * The larger test plays the same ten hours twice for each of 40 players, once in one leap and once
 * with nine saved visits between, and compares the texts that Look makes of the stored records.
 * OfferMissions must run first, as Begin relies on its missions being there to draw from. Look
 * leaves the stored player alone unless told to save, which is what allows the two runs to share
 * one beginning.
 */
namespace Tideward.Tests;

public class PassingTimeTests : RuleTest
{
    private const int Town = 1, FirstMission = 900_001;

    /// <summary>More visits in between must not bring more, or other, missions, days and limits.</summary>
    [Fact]
    public void Ten_hours_away_leave_the_same_as_any_ten_visits()
    {
        var offers = OfferMissions();
        // The fixed seed makes each run draw the same numbers, so a failure can be repeated.
        var dice = new Random(7);
        for (var id = 1L; id <= 40; id++)
        {
            foreach (var offer in offers)
                offer.LimitTime = dice.Next(0, 400);
            // Beginnings are spread over 50 hours, so that the ten hours away cross different
            // times of the day.
            var begin = Start + TimeSpan.FromMinutes(dice.Next(0, 3000));
            Begin(id, begin, dice);

            var end = begin + TimeSpan.FromHours(10);
            // This look comes first and is not saved; otherwise the visits below would start from
            // its result instead of from the beginning.
            var once = Look(id, end, save: false);
            // The minutes are sorted so that time only moves forward, and they end at 599, before
            // the last look at 600.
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
        // Days 5 and 5.1 count as one, so with the first day and day 6 the sum is three; the days
        // between are left out.
        foreach (var days in new[] { 0.1, 5, 5.1, 6 })
        {
            player = Visit(Start + TimeSpan.FromDays(days));
            PassingTime.CatchUp(player);
            player.Save();
        }

        Assert.Equal(3, player.Ledger.DaysPlayed);
    }

    /// <summary>Bounties in two blocks of the town, and daily missions.</summary>
    private static RandomMissionData[] OfferMissions()
    {
        // Twelve bounties and six daily missions, dealt in turn to blocks 1 and 2, which gives
        // each block six bounties and three daily missions.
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

        // Whoever looks in at noon has earned its gun.
        DailyMissionData[] work =
            [.. DatasManager.Gets<DailyMissionData>().Where(task => task.DailyMissionType != DailyMissionType.TimeReached)];
        DatasManager.ReceiveFromBaseDatas([(StageData[])[.. DatasManager.Gets<StageData>(), .. stages], offers, work]);
        return offers;
    }

    /// <summary>A player who has used some of everything that is renewed by itself.</summary>
    private void Begin(long id, Moment now, Random dice)
    {
        var player = Visit(now, id);
        Server.NewPlayer.Equip(player, skipTutorial: true);
        // Both blocks have to be open before CatchUp, which fills them with missions.
        player.All<ProtoArea>().FindOrAdd(new() { Id = Town }).AreaBlock = [1, 2];
        PassingTime.CatchUp(player);
        // Three of the six bounties on offer in each block, and the daily missions on top.
        Assert.Equal(3 + 3 + Settings.DailyMissions, player.All<ProtoAreaMission>().Count);

        player.Profile.DailyHotMissionCompleteCount = dice.Next(3);
        player.Profile.PersonalCopyDailyCount = dice.Next(3);
        player.Only<ProtoTodayTotalInfo>().TodayTotalExp = dice.Next(1000);
        player.Count(Deed.StageWon);
        player.Buy(DatasManager.Get<ShopData>(202)!, 0);
        // The letter runs out up to 899 minutes from now and the last look comes after 600, so it
        // may or may not expire in between.
        player.Post("letter", [], days: 1).ExpirationTime = (now + TimeSpan.FromMinutes(dice.Next(900))).Milliseconds;
        PassingTime.CatchUp(player);
        player.Save();
    }

    private string Look(long id, Moment now, bool save)
    {
        // The seed follows from the moment, so two looks at the same moment draw alike and a
        // difference can only come from the visits before.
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

        // Sorting the texts keeps the order in which records are stored out of the comparison.
        IEnumerable<string> StateOf<T>() where T : class, IStoredRecord =>
            player.All<T>().Select(record => $"{typeof(T).Name} {System.Text.Json.JsonSerializer.Serialize(record)}").Order();
    }
}
