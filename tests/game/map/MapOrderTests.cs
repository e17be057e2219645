/*
 * Plays a map by simulated taps, drags and keys and checks which orders reach the squad. A test
 * first brings the map to a known phase: `FromTheChart` stops before the start, `Begin` goes on
 * until one manned squad is live, and other stages are opened through `WinStoryUpTo` and
 * `StageStart.OpenMap`. `Place` then turns a cell name into a world point, which `TapAt` and
 * `DragTo` project through the camera as it stands at that moment. Results are read mainly from
 * the squad's `navTargets`, from `Map.IsLive` and from which buttons can be reached.
 */
using Tideward.Features.Garage;
using Tideward.Features.Items;
using Tideward.Map;

namespace Tideward.Tests.Map;

/// <summary>What a tap, a drag and a key order on a map, whatever lies over it.</summary>
public sealed class MapOrderTests : MapPageTest
{
    /// <summary>
    /// A stage opens only after the story before it is won, so the tests pass the number just below
    /// to `WinStoryUpTo`: 30101 for `Trees`, 20103 for `TwoHearts`.
    /// </summary>
    private const int Trees = 30102, TwoHearts = 20104;

    /// <summary>
    /// Looked up at each use, so it follows whatever map `NavController.instance` holds now. It
    /// throws while that map has no landing place in its list.
    /// </summary>
    private static NavPlayer Squad => Map.navPlayers[0];

    /// <summary>The edge of the screen pulses red meanwhile.</summary>
    [Fact]
    public void While_somebody_is_in_danger_squads_and_help_take_orders()
    {
        WinStoryUpTo(30101);
        StageStart.OpenMap(Stage(Trees));
        // The property pattern is also false while `Map` is null, so the wait may begin before the
        // map has been built.
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Tap("AutoButton");
        Until(() => Squad.IsManned);
        Tap("StartButton");
        // Answers the question that setting out with a landing place left free raises on this
        // stage.
        Tap("Btn01");
        Until(() => Map.IsLive, 20);

        Map.Warn(Map, isInDanger: true);
        Frames(3);
        TapAt(Place("6:9"));
        Assert.Single(Squad.navTargets);
        Hand.Tap(Reachable("Skills/First")!);
        Frames(2);
        Assert.NotNull(Map.AimedSkill);
        // Escape takes back the aim alone: the map page has to stay open behind it.
        InputFeed.Tap(Key.Escape);
        Seconds(0.5f);
        Assert.Equal((null, true), (Map.AimedSkill, IsShown<MapInfoPage>()));
        Hand.Tap(Reachable("Skills/First")!);
        Frames(2);
        TapAt(Place("6:9"));
        // Two aims, one shot: the aim that Escape dropped must cost nothing, or the count would
        // stand at the total minus two.
        Assert.Equal((NavPlayer.totalBulletNumber - 1, null), (Squad.CurBulletNumber, Map.AimedSkill));
    }

    /// <summary>
    /// Four drags must leave the three stops as they are: squad or first stop as the start, the
    /// squad itself or a cell at column -2 as the end. Later drags show which ones do count.
    /// </summary>
    [Fact]
    public void A_drag_that_comes_to_nothing_changes_no_route()
    {
        Begin();
        Map.PauseButton();
        Vector3[] route = [Place("20:10"), Place("20:6"), Place("12:10")];
        Array.ForEach(route, stop => Squad.AddNavTarget(NavTarget.At(stop)));
        // `ToArray` takes a copy. Compared with the live list itself, the stops would match
        // whatever a drag had done to them. The squad's middle is measured once too, which holds
        // only while the map is paused.
        var (squad, stops) = (MapPin.MiddleOf(Squad.Node), Squad.navTargets.ToArray());
        foreach (var from in (Vector3[])[squad, stops[0].Point])
        {
            foreach (var to in (Vector3[])[squad, Map.prefabChecker.Plan.Middle((-2, 5))])
            {
                DragTo(from, to);
                Assert.Equal(stops, Squad.navTargets);
            }
        }

        DragTo(stops[2].Point, stops[0].Point);
        Assert.Equal(stops, Squad.navTargets);
        // Only the number of stops is checked here: laying the second onto the third merges
        // nothing, so three remain.
        DragTo(stops[1].Point, stops[2].Point);
        Assert.Equal(3, Squad.navTargets.Count);
        // 12:10 is where the third stop was set, and dropping the first one there brings the count
        // from three to two.
        DragTo(stops[0].Point, Place("12:10"));
        Assert.Equal(2, Squad.navTargets.Count);
        // A drag from the squad itself starts a new route: the two stops left over give way to a
        // single one whose prey is the enemy.
        DragTo(squad, MapPin.MiddleOf(Map.GetAI("c")!.Node));
        Assert.Equal([Map.GetAI("c")], Squad.navTargets.Select(stop => stop.Prey));
    }

    /// <summary>By the time her hand strikes it has walked on, by more than its pin is wide.</summary>
    [Fact]
    public void A_squad_that_hurries_is_hit_where_she_has_seen_it()
    {
        Begin();
        Map.FastForward(1);
        var route = NavTarget.At(Place("20:10"));
        foreach (var isDrag in new[] { false, true })
        {
            Squad.AddNavTarget(route);
            Seconds(0.5f);
            // The place is noted first and 0.18 seconds pass before the hand comes down, so the
            // tap or drag aims at where the squad was.
            var seen = MapPin.MiddleOf(Squad.Node);
            Seconds(0.18f);
            if (isDrag)
                DragTo(seen, Place("12:10"));
            else
                TapAt(seen);
            // A tap on the squad clears its route, which leaves 0 stops, and a drag replaces it,
            // which leaves 1.
            Assert.Equal(isDrag ? 1 : 0, Squad.navTargets.Count);
            // Needed for the drag: had it missed the squad, the old route would also count as one
            // stop.
            Assert.DoesNotContain(route, Squad.navTargets);
        }
    }

    /// <summary>However much of the way is left to hands that tremble.</summary>
    [Theory]
    [InlineData(640, 5)]
    [InlineData(1080, 15)]
    [InlineData(2160, 15)]
    public void The_ground_that_she_drags_stays_under_her_hand(int lines, int frames)
    {
        Begin();
        Map.PauseButton();
        // Keeps the picture at 16:9 in whole numbers: 1080 lines give 1920 columns, and 640 give
        // 1137, rounded down.
        Screen.Resize(lines * 16 / 9, lines);
        Map.navCameraController.GlideTo(Place("12:10"), 4);
        Seconds(2);
        // The way is a twentieth of the height, so the hand's pace differs by case: 32 pixels in 5
        // frames at 640 lines, 54 in 15 at 1080, 108 in 15 at 2160.
        var (from, way) = (0.6f * Screen.Size, new Vector2(-0.05f * lines, 0));
        var ground = Map.navCameraController.GroundAt(from);
        Hand.Drag(from, way, frames);
        Seconds(0.1f);
        // Measured before the release, while the hand still holds the ground. The point first
        // touched may lie at most one pixel from the hand.
        Assert.InRange(Vector2.Distance(from + way, SeenAt(ground)), 0, 1);
        Hand.Release();
    }

    /// <summary>Nothing but its face counts where it has been.</summary>
    [Theory]
    [InlineData(1.2f)]
    [InlineData(1.8f)]
    public void A_squad_that_hurries_can_be_sent_back_to_where_it_has_come_from(float cells)
    {
        Begin();
        Map.FastForward(1);
        Squad.Send(Place("20:10"));
        Seconds(0.7f);
        var before = Squad.Position;
        Frames(2);
        // Two frames of movement give the direction, and the tap goes the same line backwards. The
        // squad must have moved in them, since normalizing a zero vector yields no direction.
        var behind = Squad.Position - cells * Vector3.Normalize(Squad.Position - before);
        TapAt(behind);
        // `Single` and the distance together prove that the new goal has replaced 20:10 and was
        // not added behind it.
        Assert.True(Vector3.Distance(behind, Squad.navTargets.Single().Point) < 0.1f);
    }

    /// <summary>
    /// A wall is cut across the map between the squad and 20:10, while 12:11 stays on the squad's
    /// side. Tap and drag are both refused beyond it, and the near goal shows that the squad still
    /// takes orders.
    /// </summary>
    [Fact]
    public void Nobody_is_sent_where_no_way_leads()
    {
        Begin();
        var wall = new Node("Wall", Map.Node).Add(new Cutout { Size = new(0.5f, 1, 40) });
        wall.Node.Position = Place("14:7");
        Frames(2);
        TapAt(Place("20:10"));
        Assert.Contains("過不去", ScreenQuery.Texts());
        DragTo(MapPin.MiddleOf(Squad.Node), Place("20:10"));
        Assert.Empty(Squad.navTargets);
        DragTo(MapPin.MiddleOf(Squad.Node), Place("12:11"));
        Assert.Single(Squad.navTargets);

        // Whoever is being carried over sets out from where she lands.
        Squad.Stop();
        Squad.SetTargetPosition(Place("20:11"));
        // The very tap that was refused above. Reckoned from 20:11, no wall lies in between.
        TapAt(Place("20:10"));
        Assert.Single(Squad.navTargets);
    }

    /// <summary>
    /// The drag is left hanging without a release, so the first Escape meets a route half drawn.
    /// Letting go afterwards must not complete the order, and the map must still be running. With
    /// nothing left to drop, the second Escape leaves for the main page.
    /// </summary>
    [Fact]
    public void Esc_drops_the_route_that_is_being_drawn_and_only_the_next_one_leaves()
    {
        Begin();
        var stop = NavTarget.At(Place("20:10"));
        Squad.AddNavTarget(stop);
        var from = SeenAt(MapPin.MiddleOf(Squad.Node));
        Hand.Drag(from, SeenAt(Place("12:10")) - from);
        InputFeed.Tap(Key.Escape);
        Frames(2);
        Hand.Release();
        Frames(2);
        Assert.Equal([stop], Squad.navTargets);
        Assert.True(Map.IsLive);

        InputFeed.Tap(Key.Escape);
        Until(IsShown<MainPage>);
    }

    [Fact]
    public void The_map_stands_while_she_reads_about_an_enemy_and_its_loot()
    {
        Begin();
        TapAt(Map.GetAI("c")!.Node.Position);
        Assert.NotNull(Reachable("Foe/CloseButton"));
        Assert.False(Map.IsLive);
        Hand.Tap(Reachable("Foe/dropoutItems/dropoutItemTemplate")!);
        Until(() => OLUIRoot.Create().GetAllPopupObjCount() > 0);
        Seconds(1);
        InputFeed.Tap(Key.Escape);
        Until(() => OLUIRoot.Create().GetAllPopupObjCount() == 0);
        // Gives the map a second in which it could wrongly run on. Closing the loot's popup must
        // not count as closing the enemy's panel.
        Seconds(1);
        Assert.False(Map.IsLive);

        // With the next order she has read it. The panel leaves the foot of the squad's pin free.
        DragTo(Squad.Node.Position, Place("20:10"));
        Assert.Equal((true, false), (Map.IsLive, Reachable("Foe/CloseButton") is not null));
    }

    /// <summary>
    /// Enter does three things in turn: it confirms the landing, closes the panel of a team that
    /// has landed, and starts the map. The panel's own button would call that team back, as the
    /// test of the empty landing place shows.
    /// </summary>
    [Fact]
    public void Enter_lands_a_team_and_calls_none_back()
    {
        FromTheChart();
        // `TapAt` projects the pin once, so a camera still on its way would carry the pin from
        // under the finger.
        Until(() => Map is { IsOpening: false, navCameraController.IsBusy: false }, 20);
        TapAt(MapPin.MiddleOf(Squad.Node));
        Assert.NotNull(Reachable("ConfirmButton"));
        Enter();
        Until(() => Squad.IsManned);
        TapAt(MapPin.MiddleOf(Squad.Node));
        Assert.NotNull(Reachable("ConfirmButton"));
        Enter();
        Assert.Equal((null, true, false), (Reachable("ConfirmButton"), Squad.IsManned, MapInfoPage.isBattle));
        Enter();
        Until(() => Map.IsLive, 20);

        static void Enter()
        {
            Seconds(0.5f);
            InputFeed.Tap(Key.Enter);
            Seconds(0.5f);
        }
    }

    /// <summary>
    /// The second tap follows at once and must not switch the pace again. The second between the
    /// pairs keeps a tap on one button from counting towards the next.
    /// </summary>
    [Fact]
    public void A_double_click_on_the_clock_changes_the_pace_once()
    {
        Begin();
        foreach (var (name, pace) in (ReadOnlySpan<(string, float)>)[("fastForwardButton", 2), ("fastestForwardButton", 4)])
        {
            var button = Reachable(name)!;
            Hand.Tap(button);
            Hand.Tap(button);
            Assert.Equal(pace, Map.TempTimeScale);
            Seconds(1);
        }
    }

    [Fact]
    public void From_the_routes_two_quick_steps_lead_back_to_the_chart()
    {
        FromTheChart();
        Tap("AutoButton");
        Until(() => Squad.IsManned);
        Tap("PlanButton");
        InputFeed.Tap(Key.Escape);
        Seconds(0.5f);
        InputFeed.Tap(Key.Escape);
        Until(IsShown<ChapterPage>, 20);
    }

    /// <summary>
    /// Calling a team back hides its route but does not delete it: the stop is still counted once
    /// the place is manned again.
    /// </summary>
    [Fact]
    public void A_landing_place_shows_no_route_until_somebody_stands_there()
    {
        FromTheChart();
        Tap("AutoButton");
        Until(() => Squad.IsManned);
        Squad.AddNavTarget(NavTarget.At(Place("20:10")));
        Tap("Team1");
        Tap("ConfirmButton");
        Assert.Equal((false, false), (Squad.IsManned, Squad.Way.Node.Active));
        Tap("AutoButton");
        Until(() => Squad.IsManned);
        Assert.Equal((1, true), (Squad.navTargets.Count, Squad.Way.Node.Active));
    }

    [Fact]
    public void The_way_back_from_the_routes_leads_to_the_landing_with_all_that_was_drawn()
    {
        WinStoryUpTo(20103);
        StageStart.OpenMap(Stage(TwoHearts));
        Until(() => Map is { IsOpening: false } && Reachable("PlanButton") is not null, 30);
        DrawRoutes();
        // While routes are drawn the list holds only the manned squad. The way back brings the
        // free place in again, hence the count of 2 further down.
        var crew = Assert.Single(Map.navPlayers);
        Array.ForEach([2, 4], way => crew.AddNavTarget(NavTarget.At(crew.Node.Position + way * Vector3.UnitX)));
        Tap("Team1");
        Tap("Team1");
        // A tap on a stop removes it, so one of the two is left for all the checks that follow.
        TapAt(crew.navTargets[0].Point);
        Tap("BackButton");
        Assert.Equal((2, 1), (Map.navPlayers.Count, crew.navTargets.Count));
        Assert.NotNull(Reachable("AutoButton"));
        DrawRoutes();
        Assert.Single(crew.navTargets);

        Tap("BackButton");
        Tap("Team1");
        Tap("HangarButton");
        Until(IsShown<GaragePage>, 20);
        Settle();
        InputFeed.Tap(Key.Escape);
        Until(IsShown<MapInfoPage>, 20);
        Settle();
        // The free place comes first and has no stops. The crew comes second and has kept its one
        // stop through the visit to the hangar.
        Assert.Equal([0, 1], Map.navPlayers.Select(squad => squad.navTargets.Count));

        // One of the two landing places is free.
        void DrawRoutes()
        {
            Tap("PlanButton");
            Tap("Btn01");
        }
    }

    [Fact]
    public void The_question_about_a_free_landing_place_can_be_switched_off()
    {
        WinStoryUpTo(20103);
        StageStart.OpenMap(Stage(TwoHearts));
        Until(() => Map is { IsOpening: false } && Reachable("PlanButton") is not null, 30);
        Tap("PlanButton");
        // Ticked before the answer is given. Without it the question comes back each time, as the
        // test above relies on.
        Tap("btn_tip");
        Tap("Btn01");
        Tap("BackButton");
        Tap("PlanButton");
        Assert.False(IsShown<GeneralAlertPage>());
    }

    /// <summary>Its face waits at the edge of the picture.</summary>
    [Theory]
    [InlineData("22:3")]
    [InlineData("1:3")]
    public void A_squad_out_of_sight_is_chosen_and_led_by_its_face_at_the_edge(string sight)
    {
        Begin();
        LookAt(sight);
        // With nobody chosen, only the tap on the face can be what selects the squad.
        Map.SelectedNavPlayer = null;
        TapAt(FaceOf(Squad));
        Assert.Equal((Squad, 0), (Map.SelectedNavPlayer, Squad.navTargets.Count));
        var goal = NavTarget.At(Map.navCameraController.Target).Point;
        DragTo(FaceOf(Squad), goal);
        Assert.True(Vector3.Distance(goal, Assert.Single(Squad.navTargets).Point) < 0.5f);
        // Unlike a tap on the pin in the field, one on the face at the edge leaves the route
        // alone.
        TapAt(FaceOf(Squad));
        Assert.Single(Squad.navTargets);
    }

    [Fact]
    public void So_does_an_empty_landing_place_before_the_start()
    {
        FromTheChart();
        Until(() => Map is { IsOpening: false, navCameraController.IsBusy: false }, 20);
        LookAt("22:3");
        TapAt(FaceOf(Squad));
        Settle();
        Assert.NotNull(Reachable("ConfirmButton"));
    }

    /// <summary>
    /// Each round presses one button until it turns grey. Nine presses are the limit, so a button
    /// that never does fails the assertion instead of hanging the test. The second round begins at
    /// the far end of the first.
    /// </summary>
    [Fact]
    public void A_zoom_that_can_go_no_further_is_grey()
    {
        Begin();
        foreach (var (pressed, other) in new[] { ("zoomInButton", "zoomOutButton"), ("zoomOutButton", "zoomInButton") })
        {
            for (var presses = 0; presses < 9 && IsLit(pressed); presses++)
                Tap(pressed);
            Assert.Equal((false, true), (IsLit(pressed), IsLit(other)));
        }

        static bool IsLit(string button) => World.Find(button)!.Get<Button>()!.Interactable;
    }

    /// <summary>
    /// Starts from the pin's tip and not from the squad's node, since the two part when the squad
    /// is out of sight. The height grows with the pin: at a growth of 2 the face sits twice as
    /// high.
    /// </summary>
    private static Vector3 FaceOf(NavPlayer squad) => squad.Pin.Tip + MapPin.FaceHeight * squad.Pin.Growth * Vector3.UnitZ;

    /// <summary>
    /// Moves in as close as the camera goes, so that the squad drops out of the picture. The
    /// assertion guards the callers' premise: the pin's tip has left the squad, or the tests would
    /// tap an ordinary pin.
    /// </summary>
    private static void LookAt(string place)
    {
        Map.navCameraController.GlideTo(Place(place), NavCameraController.minCameraSize);
        Seconds(1.5f);
        Assert.NotEqual(Squad.Node.Position, Squad.Pin.Tip);
    }
}
