/*
 * Plays maps from start to outcome and checks the rules of winning, losing, pausing, saving and
 * steering. A test starts a stage with Play, gives orders with Follow, Send or the squad's own
 * methods, lets time pass with Walk, which takes a moment on the map's clock and not a duration,
 * and then reads Map, Squad and Result. Result is null while the map is undecided, so
 * Assert.False(Result) demands a real loss. Again breaks the run off and restores it, after which
 * pieces have to be fetched anew. The save tests compare snapshots from Stand and StandAround
 * through AssertAlike.
 */
using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPlayTests : MapTest
{
    private const int Queue = 10131, Station = 20101, Ferry = 30105, Bank = 40105, SecondFleet = 60105;
    private const int SeventhDish = 60106, KnownHand = 70105, Robbery = 20103, Lodger = 40103, Shores = 30131;
    private const int Gantry = 10108, Midnight = 30106;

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

    /// <summary>Maps, and when they are left: all of them at some time, and these in the midst of a turn and of a rest.</summary>
    public static TheoryData<int, float> Breaks
    {
        get
        {
            var breaks = new TheoryData<int, float> { { Station, 4.5f }, { Bank, 1.5f }, { Lodger, 3 } };
            foreach (var (stage, _, _) in MapWays.All())
                breaks.Add(stage, 20);
            return breaks;
        }
    }

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_plan_wins_every_map_with_all_stars_and_beats_the_first_idea(int stage, string plan, string firstIdea)
    {
        var planned = Walk(stage, plan);
        // Stars are a bit mask: 0b111 is all three. A stage whose first request is None has no
        // stars to give, so 0 is expected there.
        Assert.Equal((true, Stage(stage).StarRequest1 == StarRequestType.None ? 0 : 0b111), (planned.IsWon, planned.Stars));

        var hasty = Walk(stage, firstIdea);
        // The first idea has to be clearly worse in one respect. If the plan ends with 0.8 life
        // after 100 seconds, a hasty win must end with about 0.71 life or less, or take 125
        // seconds or more.
        Assert.True(
            !hasty.IsWon || hasty.Life <= planned.Life - 0.09f || hasty.Seconds >= planned.Seconds * 1.25f,
            $"{planned} is no better than {hasty}");
        AssertPromises();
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
        // The win has to come out of the restored run again, since the earlier result was not yet
        // reported.
        Walk();
        Assert.True(Result);
    }

    [Fact]
    public void A_map_goes_on_when_the_last_of_those_who_hold_it_lets_go()
    {
        Play(Queue);
        Walk(1);
        // Two bare objects differ by reference alone, so they count as separate holders: letting
        // go of one must leave the other's hold in place.
        object page = new(), story = new();
        Map.SystemPause(page);
        Map.SystemPause(story);
        Map.SystemResume(story);
        Map.PauseButton();
        Assert.False(Map.IsLive);

        // She lets it go again, but the page doesn't.
        Map.PauseButton();
        Assert.False(Map.IsLive);
        Map.SystemResume(page);
        Assert.True(Map.IsLive);

        Again();
        Map.SystemPause(page);
        // The long wait gives a restored map time to set off by itself, which the page's hold must
        // prevent. Once that is released, two frames have to be enough.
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
        // The end of the drawn line names the target. XZ leaves the height out, so it doesn't
        // matter how far above the ground the line is drawn.
        Assert.Equal(Place("P").XZ(), line.Points[^1].XZ());

        // So nobody takes it by surprise.
        Assert.True(raider.exclamatoryed);
    }

    [Fact]
    public void Where_doors_need_two_squads_the_last_one_has_lost_unless_it_is_through()
    {
        Play(Bank);
        // Two units towards negative x from D counts as through, so losing the other squad leaves
        // the map undecided. The second half repeats the loss without this step, and the map is
        // lost.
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
        // Squads 0 and 1 are shut in at 12:4, so this removes the last one outside and decides the
        // map.
        Map.GetPlayer(2)!.RemoveMe();
        Assert.False(Result);

        Play(KnownHand);
        Map.GetPlayer(0)!.PlaceAt(Place("12:4"));
        // With squad 0 alone shut in, squad 2 is still outside after this loss, and the map goes
        // on.
        Map.GetPlayer(1)!.RemoveMe();
        Assert.Null(Result);
    }

    [Fact]
    public void A_shutter_is_down_for_as_long_as_somebody_stands_on_its_plate()
    {
        Play(SeventhDish);
        Send(2, "S");
        Walk(30);
        // The shutter is judged by its effect: the guest gets beyond the x of cell 14:7 by second
        // 30 while squad 2 is on S, and is back on the near side by second 45 once the squad has
        // been sent to C.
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
        // A battle costs one round of ammunition, whichever squad fights it. After two battles,
        // the rounds missing from all squads together must come to 2.
        Assert.Equal(Fought.Count, Map.navPlayers.Sum(squad => NavPlayer.totalBulletNumber - squad.CurBulletNumber));
        Assert.Equal(Place("V"), Map.GetAI("boat")!.Node.Position);
        var clock = Map.prefabChecker.Node.GetBelow<MapCountdown>()!;
        Frames(2);
        // The label rounds the time left until second 40 upwards: at 12.3 seconds 27.7 remain, and
        // it has to read 28.
        Assert.Equal($"{MathF.Ceiling(40 - Map.navTime)}", clock.Node.GetBelow<WorldText>()!.Text);
        Follow("K.2|+4|V|@50");
        Assert.NotEqual(Place("V"), Map.GetAI("boat")!.Node.Position);
    }

    [Theory]
    [MemberData(nameof(Breaks))]
    public void Every_map_comes_back_from_its_save_as_it_was(int stage, float moment)
    {
        Play(stage);
        // The undisturbed run comes first and serves as the measure. The second run is broken off
        // at the given moment and then goes on to the same time, so the comparison relies on a
        // stage playing out alike twice.
        var undisturbed = StandAround(moment + 20);

        Play(stage);
        Walk(moment);
        // A map that is no longer running by then has no run to restore, so the case ends here.
        if (Map.workingPeriod != MapPeriod.Running)
            return;
        var (pieces, time, held) = (Map.navAIs.Count, Map.navTime, Map.navTriggers.Count(post => post.Occupied));
        Again();
        // The time is compared exactly: restoring must not move the clock, nor lose a piece or the
        // hold on a post.
        Assert.Equal((pieces, time, held), (Map.navAIs.Count, Map.navTime, Map.navTriggers.Count(post => post.Occupied)));
        Walk(moment + 20);
        AssertAlike(undisturbed, Stand());
    }

    [Fact]
    public void A_thief_flees_on_after_a_break()
    {
        Flee();
        // Both runs go through Flee, so they reach the break with the same time and the same turn
        // behind them.
        var undisturbed = StandAround(Map.navTime + 6);

        Flee();
        Again();
        Walk(Map.navTime + 6);
        AssertAlike(undisturbed, Stand());

        // She comes up in front of it, and it has just turned.
        void Flee()
        {
            Play(Robbery);
            Walk(3);
            var thief = Map.GetAI("a")!;
            Squad.PlaceAt(thief.Node.Position + thief.Eye.Forward * 3);
            // Read before the clock moves, so it keeps the direction from which the thief has to
            // turn away.
            var heading = thief.Eye.Forward;
            Walk(Map.navTime + 0.7f);
            // A negative product means a turn of more than 90 degrees; straight back would give
            // -1.
            Assert.True(Vector3.Dot(heading, thief.Eye.Forward) < 0);
        }
    }

    [Fact]
    public void A_guard_turns_round_and_does_not_flip()
    {
        const float MostInAFrame = 16;
        Play(Gantry);
        Walk(0.1f);
        // Holds the last direction of the pieces present now. A piece that joined later would have
        // no entry, and the lookup below would throw.
        var eyes = Map.navAIs.ToDictionary(piece => piece, piece => piece.Eye.Forward);
        var turned = 0f;
        while (Map.navTime < 20)
        {
            // Asking for a moment just past the present moves the clock by the smallest step it
            // can take, so a sudden flip can't hide between two readings.
            Walk(Map.navTime + 0.001f);
            foreach (var piece in Map.navAIs)
            {
                turned = MathF.Max(turned, Maths.Angle(eyes[piece], piece.Eye.Forward));
                eyes[piece] = piece.Eye.Forward;
            }
        }

        // The lower bound matters as much as the upper: without it the test would pass on a map
        // where nobody turns at all.
        Assert.InRange(turned, 1, MostInAFrame);
    }

    [Fact]
    public void Whoever_is_taken_from_behind_has_noticed_nothing()
    {
        Play(Gantry);
        Walk(1);
        var guard = (NavEnemy)Map.GetAI("c")!;
        Encounter? met = null;
        // Subscribed before the squad is moved, since the meeting happens within the next two
        // frames. If none came, met would still be null and the last line would throw.
        Map.Met += encounter => met = encounter;
        Squad.PlaceAt(guard.Node.Position - guard.Eye.Forward * 0.7f);
        Frames(2);
        Assert.Equal((false, false), (met!.IsSurprise, guard.exclamatoryed));
    }

    [Fact]
    public void Nobody_sits_out_the_night_in_the_reeds()
    {
        Play(Midnight);
        Map.GetPlayer(0)!.RemoveMe();
        Walk(71);
        Assert.False(Result);
    }

    [Fact]
    public void A_map_that_she_has_stopped_stands_until_she_lets_it_go()
    {
        Play(Queue);
        Walk(1);
        Map.PauseButton();
        Map.SystemPause(this);
        Map.SystemResume(this);
        // The same button switches the pace to 4 and then back to 1, and neither press may set a
        // stopped map going.
        Map.FastForward(1);
        Assert.Equal((false, 4), (Map.IsLive, Map.TempTimeScale));
        Map.FastForward(1);
        Assert.Equal((false, 1), (Map.IsLive, Map.TempTimeScale));

        Again();
        Frames(180);
        Assert.False(Map.IsLive);
        Map.PauseButton();
        Assert.True(Map.IsLive);

        // She reads the aims, and wants to plan after that.
        Map.SystemPause(this);
        // Pressed while the system holds the map, the button adds a pause of her own, which has to
        // outlast the system's.
        Map.PauseButton();
        Map.SystemResume(this);
        Assert.False(Map.IsLive);
    }

    [Fact]
    public void A_route_on_a_stopped_map_outlives_the_program()
    {
        Play(Queue);
        Walk(1);
        Map.PauseButton();
        Squad.AddNavTarget(NavTarget.At(Squad.Node.Position + Vector3.UnitX));
        // No map time passes between the order and the shutdown, so the stop must be saved
        // although the map stands still.
        App.Shutdown();
        Reopen();
        Assert.Single(Squad.navTargets);
        // Her pause has to survive too: the reopened map is given time to start and must not.
        Frames(180);
        Assert.False(Map.IsLive);
    }

    [Fact]
    public void A_tap_replaces_what_a_tap_has_ordered_also_after_a_break()
    {
        Play(Queue);
        Walk(1);
        var (first, second) = (Squad.Node.Position + Vector3.UnitX, Squad.Node.Position + 2 * Vector3.UnitX);
        Squad.Send(first);
        Again();
        Squad.Send(second);
        // The restored squad must still know that its stop came from a tap, or the second tap
        // would not be allowed to replace it.
        Assert.Equal([NavTarget.At(second)], Squad.navTargets);
        Squad.AddNavTarget(NavTarget.At(first));
        Squad.Send(first);
        // After a stop has been added to the route, a tap must neither clear it down to one stop
        // nor lengthen it to three.
        Assert.Equal(2, Squad.navTargets.Count);

        // Starts from two stops and adds one fewer than the limit, which is one too many: with a
        // limit of eight, seven more would make nine. The last has to be refused, with the message
        // that eight stops are the most.
        for (var stop = 2; stop <= NavPlayer.maxNavTargetCount; stop++)
            Squad.AddNavTarget(NavTarget.At(first));
        Assert.Equal(NavPlayer.maxNavTargetCount, Squad.navTargets.Count);
        Seconds(0.3f);
        Assert.Contains("最多八站", ScreenQuery.Texts());
    }

    [Fact]
    public void A_map_that_is_new_to_her_begins_at_the_usual_pace()
    {
        LocalUserStorage.accelerate = 4;
        Play(Queue);
        // The stored pace of 4 is left alone, though it isn't applied to a map she has not yet
        // completed.
        Assert.Equal((1, 4), (Map.TempTimeScale, LocalUserStorage.accelerate));
        Map.FastForward(0);
        Again();
        Assert.Equal(2, Map.TempTimeScale);
        // One completion makes the map familiar, so it now starts at the pace chosen last, 2, and
        // not at 1.
        Model.Stages[Queue] = new() { Id = Queue, CompleteCount = 1 };
        Play(Queue);
        Assert.Equal(2, Map.TempTimeScale);
    }

    [Fact]
    public void A_map_stands_while_the_player_is_away_and_keeps_her_routes_if_she_closes_the_game_from_there()
    {
        Play(Queue);
        Walk(1);
        // Nine units are far enough that the squad is still on its way when the focus goes, and
        // that this stop is still open at the end.
        Squad.AddNavTarget(NavTarget.At(Squad.Node.Position + Vector3.UnitX * 9));
        App.HasFocus = false;
        Frames();
        var (time, place) = (Map.navTime, Squad.Node.Position);
        Seconds(60);
        Assert.Equal((time, place), (Map.navTime, Squad.Node.Position));

        // She looks where everybody is before they move.
        App.HasFocus = true;
        Seconds(1);
        Assert.Equal(time, Map.navTime);
        Seconds(1);
        // The map stands for the whole first second and gains between 0.5 and 1 in the next, so it
        // sets off 1 to 1.5 seconds after the focus returns.
        Assert.InRange(Map.navTime, time + 0.5f, time + 1);

        App.HasFocus = false;
        Seconds(1);
        // Ordered while the map stands without focus, so the shutdown has to store it along with
        // the first stop.
        Squad.AddNavTarget(NavTarget.At(Squad.Node.Position));
        App.Shutdown();
        Reopen();
        Assert.Equal(2, Squad.navTargets.Count);
    }

    [Fact]
    public void Whom_a_meeting_has_called_need_not_come_again_for_the_map_to_be_won()
    {
        Play(Queue);
        Map.EventTriggerOperatioin("Quarrel", NavEventOpertion.On);
        Assert.Equal(5, Map.navAIs.Count);
        // Goes through a copy, because removing pieces may change the list under the loop.
        foreach (var piece in Map.navAIs.ToList())
            piece.RemoveMe();
        Assert.True(Result);
    }

    [Fact]
    public void A_crane_lifts_one_squad_at_a_time_and_goes_on_counting_after_a_break()
    {
        Play(Shores);
        var (first, second) = (Map.GetPlayer(0)!, Map.GetPlayer(1)!);
        first.PlaceAt(Place("V"));
        Walk(1);
        second.PlaceAt(Place("V"));
        Walk(2.5f);
        Again();
        (first, second) = (Map.GetPlayer(0)!, Map.GetPlayer(1)!);
        // The first squad arrived at the start and must be gone by second 4, despite the break at
        // 2.5. The second came at second 1, has to wait for its turn, and must be gone by second
        // 7.
        Walk(4);
        Assert.Equal((false, true), (IsWaiting(first), IsWaiting(second)));
        Walk(7);
        Assert.False(IsWaiting(second));

        bool IsWaiting(NavPlayer squad) => Vector3.Distance(squad.Node.Position, Place("V")) < 1;
    }

    /// <summary>The pins of the smallest pieces, however far away the camera is.</summary>
    [Fact]
    public void A_pin_is_never_smaller_than_a_finger_needs()
    {
        foreach (var (stage, _, _) in MapWays.All())
        {
            Play(stage);
            foreach (var aside in (float[])[0, 0.3f])
            {
                Map.navCameraController.Aside = aside;
                for (var press = 0; press < 4; press++)
                {
                    Map.navCameraController.ZoomOut();
                    // Gives the camera time to reach the new zoom before the pins are measured.
                    Seconds(0.5f);
                    var pins = Map.navPlayers.Concat<NavAgent>(Map.navAIs);
                    Assert.All(
                        pins.Where(agent => agent is not NavEnemy102 && agent.Pin.Face is not null),
                        agent => Assert.True(Pixels(agent) >= 55.9f, $"{stage} {agent.Node.Name}: {Pixels(agent)}"));
                }
            }
        }

        // The disc of a pin is 54 of the 64 pixels of its drawing.
        float Pixels(NavAgent agent)
        {
            var face = agent.Pin.Node.GetAllBelow<SpriteDrawer>().First(drawer => drawer.Sprite == agent.Pin.Face);
            // TransformNormal ignores the position, so the length of the transformed unit vector
            // is the scale of the face, and the product its width in the world.
            var across = face.Sprite!.Area.Width * Vector3.TransformNormal(Vector3.UnitX, face.Node.WorldMatrix).Length();
            // The view is twice HalfHeight tall and is taken to fill 720 pixels. A face 1 wide at
            // a HalfHeight of 5 gives 54 / 64 * 720 / 10, or 60.75 pixels, which passes.
            return across * 54 / 64 * 720 / (2 * Map.navCameraController.Lens.HalfHeight);
        }
    }

    [Fact]
    public void A_run_stays_while_somebody_else_on_the_machine_plays_a_map()
    {
        var her = Model.User.UserId;
        Play(Queue);
        Walk(20);
        Map.Save();
        // RunCode belongs to the class and not to a map, so it is read before the other user
        // starts a run.
        var (time, code) = (Map.navTime, NavController.RunCode);
        Model.User.UserId = her + 1;
        Seconds(1);
        Play(Queue);
        Walk(5);
        Map.Save();
        Map.Node.Destroy();

        Model.User.UserId = her;
        var again = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        // Loaded by her own code after the other user has saved the same stage: an equal time
        // shows that her run was not overwritten.
        again.LoadLevel(Stage(Queue), code);
        Assert.Equal(time, again.navTime);
    }

    /// <summary>
    /// Names may repeat between pieces, so uniqueIndex is part of the key; ToDictionary throws on a
    /// duplicate.
    /// </summary>
    private Dictionary<string, Stance> Stand() => Map.navPlayers.Concat<NavAgent>(Map.navAIs).ToDictionary(
        agent => $"{agent.Node.Name} {agent.uniqueIndex}",
        agent => new Stance(agent.Node.Position, agent.Eye.Forward, agent.CurHP));

    /// <summary>How everybody stands in turn. A tree thinks ten times a second, and so a piece may be a little late.</summary>
    private List<Dictionary<string, Stance>> StandAround(float moment)
    {
        var found = new List<Dictionary<string, Stance>>();
        Walk(moment - 0.1f);
        // Takes at least one snapshot, even if the map is already decided, so AssertAlike has a
        // last entry to read. After that it goes on in the smallest steps until 0.1 seconds past
        // the moment.
        do
        {
            found.Add(Stand());
            Walk(Map.navTime + 0.001f);
        }
        while (Map.navTime < moment + 0.1f && Result is null);

        return found;
    }

    private static void AssertAlike(List<Dictionary<string, Stance>> undisturbed, Dictionary<string, Stance> found)
    {
        const float Step = 0.1f, Glance = 10, Scratch = 0.01f;
        // Has to come first: the failure message below is built for passing agents too, and looks
        // up their keys in the last snapshot.
        Assert.Equal(undisturbed[^1].Keys.Order(), found.Keys.Order());
        // Agents are matched one by one, and two of them may match different snapshots. Place,
        // direction and life of one agent must agree within the same snapshot, though.
        Assert.All(found, agent => Assert.True(
            undisturbed.Exists(stand => stand.TryGetValue(agent.Key, out var expected)
                && Vector3.Distance(agent.Value.Place, expected.Place) < Step
                && Maths.Angle(agent.Value.Eye, expected.Eye) < Glance
                && MathF.Abs(agent.Value.Life - expected.Life) < Scratch),
            $"{agent.Key}: {agent.Value} in place of {undisturbed[^1][agent.Key]}"));
    }

    /// <summary>Stars for the pilots that a team brings count as won, since another team has them.</summary>
    private Walked Walk(int stage, string way)
    {
        Play(stage);
        Follow(way);
        var row = Stage(stage);
        StarRequestType[] kinds = [row.StarRequest1, row.StarRequest2, row.StarRequest3];
        // Request 1 is bit 0, request 2 bit 1 and request 3 bit 2. CarryPilot as the second
        // request gives 2, which fills up an earned 0b101 to 0b111.
        var brought = kinds.Index()
            .Where(kind => kind.Item is StarRequestType.CarryPilot or StarRequestType.CarryProfession)
            .Sum(kind => 1 << kind.Index);
        // Fighting time is added to the map's clock, so a plan can't look quicker by fighting
        // longer. A team short of squads gets life 0, because Min sees the survivors alone.
        return new(
            Result == true, Map.GetStarCount(Result == true) | brought, Map.navTime + NavController.battleTime,
            Map.navPlayers.Count < row.NeedNumTeam ? 0 : Map.navPlayers.Min(squad => squad.CurHP));
    }

    /// <param name="Life">What is left of the squad that has suffered most.</param>
    private sealed record Walked(bool IsWon, int Stars, float Seconds, float Life);

    /// <summary>
    /// Where she stops at a door, or is as it closes, depends on the last digit. She must be able to turn back from everywhere,
    /// and get through from nowhere.
    /// </summary>
    [Theory]
    [InlineData(Bank)]
    [InlineData(SeventhDish)]
    [InlineData(KnownHand)]
    public void From_a_closed_door_she_can_always_turn_back(int stage)
    {
        const float face = 0.5f, cell = 1;
        Play(stage);
        Map.navAIs.ToList().ForEach(piece => piece.RemoveMe());
        foreach (var door in Map.navObstacles)
        {
            door.SwitchOn = door.defaultOn;
            // Ground on both sides along z means that the way leads through the door along z;
            // otherwise it is tested along x.
            var isOpenAhead = Map.prefabChecker.Plan.IsGround(door.Node.Position + Vector3.UnitZ * cell)
                && Map.prefabChecker.Plan.IsGround(door.Node.Position - Vector3.UnitZ * cell);
            foreach (var away in isOpenAhead ? [Vector3.UnitZ, -Vector3.UnitZ] : (Vector3[])[Vector3.UnitX, -Vector3.UnitX])
            {
                // Most ways lead through it on a slant, and from a corner.
                var side = new Vector3(away.Z, 0, away.X);
                // Distances from the middle of the door, from 0.6 in front of its face down to
                // 0.21, deep inside. The steps of a millionth lie just before and just behind the
                // face, where rounding could tip the answer.
                foreach (var place in (float[])[face + 0.1f, face + 1e-6f, face, face - 1e-6f, face - 0.1f, face - 0.29f])
                {
                    foreach (var slant in (float[])[0, 1, -1])
                    {
                        var start = door.Node.Position + away * place;
                        var corner = start - 0.45f * slant * side;
                        // The way back gains 0.3 outwards, so even from 0.21 it ends at 0.51, just
                        // clear of the face.
                        var back = NavObstacle.FirstOnTheWay(corner, corner + 0.3f * (away + slant * side));
                        var through = NavObstacle.FirstOnTheWay(start, start - 2 * (away + slant * side));
                        // The factor 1.5 leaves room for slanted ways: from 0.6 the face is 0.1
                        // away straight and 0.141 on the diagonal, within the allowed 0.151. If
                        // nothing blocks the way, through is null, the comparison is false and the
                        // test fails.
                        Assert.True(
                            back is null && through <= 1.5f * MathF.Max(0, place - face) + 1e-3f,
                            $"{place} and {slant} from {door.Node.Position}: {back}, {through}");
                    }
                }

                // Shut in, she leaves by either side.
                Assert.Null(NavObstacle.FirstOnTheWay(door.Node.Position, door.Node.Position + 0.8f * away));
            }
        }
    }

    [Fact]
    public void A_squad_that_has_walked_up_to_a_closed_door_goes_back_when_it_is_told_to()
    {
        Play(Bank);
        Send(0, "D");
        Walk(40);
        var door = Squad.Node.Position;
        // The squad must have been held up short of D; otherwise the way back would prove nothing
        // about the door.
        Assert.True(Vector3.Distance(door, Place("D")) > 1);
        Send(0, "A");
        Walk();
        Assert.True(Vector3.Distance(Place("A"), Squad.Node.Position) < 0.5f, $"{Squad.Node.Position} from {door}");
    }

    private readonly record struct Stance(Vector3 Place, Vector3 Eye, float Life);
}
