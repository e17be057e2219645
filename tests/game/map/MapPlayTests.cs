using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPlayTests : MapTest
{
    private const int Queue = 10131, Station = 20101, Ferry = 30105, Bank = 40105, SecondFleet = 60105;
    private const int SeventhDish = 60106, KnownHand = 70105;

    public static TheoryData<int, string, string> Ways
    {
        get
        {
            var ways = new TheoryData<int, string, string>();
            foreach (var (stage, plan, firstIdea) in MapWays.All())
                ways.Add(stage, plan, firstIdea);
            return ways;
        }
    }

    public static TheoryData<int> Maps => [.. MapWays.All().Select(way => way.Stage)];

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_plan_wins_every_map_with_all_stars_and_beats_the_first_idea(int stage, string plan, string firstIdea)
    {
        var planned = Walk(stage, plan);
        Assert.Equal((true, Stage(stage).StarRequest1 == StarRequestType.None ? 0 : 0b111), (planned.IsWon, planned.Stars));

        var hasty = Walk(stage, firstIdea);
        Assert.True(
            !hasty.IsWon || hasty.Life <= planned.Life - 0.09f || hasty.Seconds >= planned.Seconds * 1.25f,
            $"{planned} is no better than {hasty}");
    }

    [Fact]
    public void A_map_without_a_target_is_won_once_nobody_is_left()
    {
        Play(Queue);
        Follow("1 X");
        Assert.Null(Result);
        Follow("a|b");
        Assert.True(Result);

        // The server has not heard of it yet, and the player goes away and comes back.
        Again();
        Walk();
        Assert.True(Result);
    }

    [Fact]
    public void A_map_goes_on_when_the_last_of_those_who_hold_it_lets_go()
    {
        Play(Queue);
        Walk(1);
        object page = new(), story = new();
        Map.SystemPause(page);
        Map.SystemPause(story);
        Map.SystemResume(story);
        Map.PauseButton();
        Assert.False(Map.IsLive);
        Map.SystemResume(page);
        Assert.True(Map.IsLive);

        Again();
        Map.SystemPause(page);
        Frames(180);
        Assert.False(Map.IsLive);
        Map.SystemResume(page);
        Frames(2);
        Assert.True(Map.IsLive);
    }

    [Fact]
    public void Who_goes_for_an_enemy_on_a_post_takes_the_post()
    {
        Play(Station);
        Follow("4|@10.5|driver|+8");
        Assert.True(Result);
    }

    [Fact]
    public void Whoever_goes_for_a_post_shows_which()
    {
        Play(SecondFleet);
        Walk(until: 9);
        var raider = Assert.IsType<NavEnemy>(Map.GetAI("a"));
        var line = Assert.Single(raider.Pin.Node.GetAllBelow<LineDrawer>(), drawer => drawer.Node.Name == "line");
        Assert.Equal(Place("P").XZ(), line.Points[^1].XZ());
    }

    [Fact]
    public void Where_doors_need_two_squads_the_last_one_has_lost_unless_it_is_through()
    {
        Play(Bank);
        Squad.PlaceAt(Place("D") + Vector3.UnitX * -2);
        Map.GetPlayer(1)!.RemoveMe();
        Assert.Null(Result);

        Play(Bank);
        Map.GetPlayer(1)!.RemoveMe();
        Assert.False(Result);
    }

    [Fact]
    public void Squads_that_are_shut_in_with_nobody_left_outside_have_lost()
    {
        Play(KnownHand);
        Map.GetPlayer(0)!.PlaceAt(Place("12:4"));
        Map.GetPlayer(1)!.PlaceAt(Place("12:4"));
        Assert.Null(Result);
        Map.GetPlayer(2)!.RemoveMe();
        Assert.False(Result);

        Play(KnownHand);
        Map.GetPlayer(0)!.PlaceAt(Place("12:4"));
        Map.GetPlayer(1)!.RemoveMe();
        Assert.Null(Result);
    }

    [Fact]
    public void A_shutter_is_down_for_as_long_as_somebody_stands_on_its_plate()
    {
        Play(SeventhDish);
        Send(2, "S");
        Walk(30);
        Assert.True(Map.GetAI("guest")!.Node.Position.X > Place("14:7").X);

        Send(2, "C");
        Walk(45);
        Assert.True(Map.GetAI("guest")!.Node.Position.X < Place("14:7").X);
    }

    [Fact]
    public void What_waits_for_its_hour_still_waits_after_a_battle()
    {
        Play(Ferry);
        Follow("K.1|+4|K.3|+4");
        Assert.NotEmpty(Fought);
        Assert.Equal(Fought.Count, Map.navPlayers.Sum(squad => NavPlayer.totalBulletNumber - squad.CurBulletNumber));
        Assert.Equal(Place("V"), Map.GetAI("boat")!.Node.Position);
        var clock = Map.prefabChecker.Node.GetBelow<MapCountdown>()!;
        Frames(2);
        Assert.Equal($"{MathF.Ceiling(40 - Map.navTime)}", clock.Node.GetBelow<WorldText>()!.Text);
        Follow("K.2|+4|V|@50");
        Assert.NotEqual(Place("V"), Map.GetAI("boat")!.Node.Position);
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void Every_map_comes_back_from_its_save_as_it_was(int stage)
    {
        Play(stage);
        Walk(20);
        var (pieces, time, held) = (Map.navAIs.Count, Map.navTime, Map.navTriggers.Count(post => post.Occupied));
        if (Map.workingPeriod != MapPeriod.Running)
            return;
        Map.Save();
        Map.Node.Destroy();
        Frames();

        var again = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        again.LoadLevel(Stage(stage), NavController.RunCode);
        Assert.Equal((pieces, time, held), (again.navAIs.Count, again.navTime, again.navTriggers.Count(post => post.Occupied)));
    }

    [Fact]
    public void A_run_stays_while_somebody_else_on_the_machine_plays_a_map()
    {
        var her = Model.User.UserId;
        Play(Queue);
        Walk(20);
        Map.Save();
        var (time, code) = (Map.navTime, NavController.RunCode);
        Model.User.UserId = her + 1;
        Seconds(1);
        Play(Queue);
        Walk(5);
        Map.Save();
        Map.Node.Destroy();

        Model.User.UserId = her;
        var again = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        again.LoadLevel(Stage(Queue), code);
        Assert.Equal(time, again.navTime);
    }

    /// <summary>Stars for the pilots that a team brings count as won, since another team has them.</summary>
    private Walked Walk(int stage, string way)
    {
        Play(stage);
        Follow(way);
        var row = Stage(stage);
        StarRequestType[] kinds = [row.StarRequest1, row.StarRequest2, row.StarRequest3];
        var brought = kinds.Index()
            .Where(kind => kind.Item is StarRequestType.CarryPilot or StarRequestType.CarryProfession)
            .Sum(kind => 1 << kind.Index);
        return new(
            Result == true, Map.GetStarCount(Result == true) | brought, Map.navTime + NavController.battleTime,
            Map.navPlayers.Count < row.NeedNumTeam ? 0 : Map.navPlayers.Min(squad => squad.CurHP));
    }

    /// <param name="Life">What is left of the squad that has suffered most.</param>
    private sealed record Walked(bool IsWon, int Stars, float Seconds, float Life);
}
