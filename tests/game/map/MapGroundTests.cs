/*
 * Plays real maps on their own clock and checks what the ground does to squads and foes: tides,
 * buoys, posts, repairs, barracks, burning, wires and the camera. A test starts with Play, lets
 * time pass with Walk, Frames or Seconds, and then reads the state of Squad or Map. Walk takes a
 * moment on the map's clock, not a duration, which is why many calls add to Map.navTime. Again
 * leaves the map and comes back with that clock running on, so objects fetched from Map before it
 * may be dead afterwards.
 */
using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapGroundTests : MapTest
{
    private const int Meeting = 91201, Shores = 30131, Fairway = 30103, Hearts = 20104, Ferry = 30105, Steamers = 60103;

    [Fact]
    public void An_opening_leads_two_squads_to_the_battle_that_decides_it()
    {
        Play(Meeting);
        Walk(60);
        // Assert.Single also fails if no battle or more than one was fought, so the pair proves
        // both the result and that 72001 alone decided it.
        Assert.Equal((true, 72001), (Result, Assert.Single(Fought)));

        // Only one of them was chosen at a time.
        Assert.Equal(2, NavController.navSceneData!.walkedWays.Count(way => way.places.Count > 10));
    }

    [Fact]
    public void The_tide_carries_a_squad_ashore_and_a_crane_to_the_other_side()
    {
        Play(Shores);
        var camera = Map.navCameraController;
        var start = Squad.Node.Position;
        Walk(16);
        // No order was sent, so only the tide can have moved the squad this far.
        Assert.True(Squad.Node.Position.Z > start.Z + 0.5f);
        Assert.True(Walkable.Contains(Squad.Node.Position));
        Assert.False(Walkable.Contains(start));

        Again();
        Walk(17);
        Assert.False(Walkable.Contains(start));
        Send(0, "V");
        Walk();
        Walk(Map.navTime + 4);
        // The camera fetched before Again is dead by now, so it has to be taken from Map anew
        // before its area is asked.
        Assert.False(camera.IsAlive());
        camera = Map.navCameraController;
        Assert.True(camera.Area.InVisual(Squad.Node.Position));
        Walk(40);
        Assert.True(Walkable.Contains(start));
    }

    [Fact]
    public void A_map_that_is_left_while_the_water_comes_in_is_under_it_on_the_same_side()
    {
        Play(Shores);
        var start = Squad.Node.Position;
        Walk(12);
        // The view is switched to the other area before leaving. Coming back must still find the
        // start under water and the squad on ground it can walk on.
        Map.navCameraController.ExchangeTotalArea();
        Again();
        Assert.False(Walkable.Contains(start));
        Assert.True(Walkable.Contains(Squad.Node.Position));
    }

    [Fact]
    public void An_event_that_waits_for_a_visitor_is_where_he_has_to_stand()
    {
        Play(Shores);
        var trap = new NavEventTrigger
        {
            eventName = "trap",
            navEventTriggerCondition = NavEventTriggerCondition.Collision,
            referenceName = "X",
        };
        // The node gets no position of its own, so a point equal to Place("X") can only come from
        // referenceName.
        new Node("Trap", Map.Node).Add(trap);
        Map.navEventTriggers.Add(trap);
        Assert.True(new PositionIdentifier { pointType = PointType.Event, name = "trap" }.TryGetPoint(Squad.Node, out var place));
        Assert.Equal(Place("X"), place);
    }

    [Fact]
    public void Where_the_circles_of_two_buoys_overlap_a_squad_keeps_its_speed()
    {
        Play(Fairway);
        Send(0, "R.4", "R.5", "R.6", "R.3");
        Walk(1);
        // Sixty samples 0.1 apart cover six units of map time, so a brief change of speed between
        // the circles would show up.
        for (var pace = 0; pace < 60; pace++)
        {
            Walk(Map.navTime + 0.1f);
            Assert.Equal(1.5f, Squad.Speed);
        }
    }

    /// <summary>Counted down, whichever side takes it.</summary>
    [Fact]
    public void The_seconds_at_a_post_run_out_as_it_changes_hands()
    {
        Play(Steamers);
        var post = Map.navTriggers.OfType<NavTrigger_StrongHoldBase>().First();
        var slider = post.Sign.Node.FindDeep("slider")!;
        var guard = Map.navAIs.First(piece => piece.IsFoe);
        // With the other pieces gone nobody else can contest the post. ToList copies the selection
        // first, so removing pieces cannot disturb the enumeration of navAIs.
        Map.navAIs.Where(piece => piece != guard).ToList().ForEach(piece => piece.RemoveMe());
        // The squad takes the post from its holder first, then the guard takes it back, so the
        // countdown is checked in both directions.
        foreach (var (taker, other) in new (NavAgent, NavAgent)[] { (Squad, guard), (guard, Squad) })
        {
            // The full latencyTime is the ceiling for the first reading; after that, a reading may
            // not exceed the one before it.
            var (held, last) = (post.Occupied, post.latencyTime);
            // The limit of 60 on the map clock, shared by both rounds, ends the loop if the post
            // never changes hands.
            while (post.Occupied == held && Map.navTime < 60)
            {
                // Both are put in place again before each frame, so neither can wander onto or off
                // the post.
                other.PlaceAt(Place("A"));
                taker.PlaceAt(post.Node.Position);
                if (slider.Active)
                {
                    var left = float.Parse(slider.GetBelow<WorldText>()!.Text);
                    Assert.True(left <= last, $"{left} after {last}");
                    last = left;
                }

                Frames(1);
            }

            Assert.InRange(last, 0, 0.2f);
        }
    }

    [Fact]
    public void A_station_with_a_limit_repairs_once()
    {
        Play(Hearts);
        var station = Map.navTriggers.OfType<NavTrigger_RechargeStation>().First();
        (station.rechargeCountLimit, station.latencyTime) = (1, 0.5f);
        Squad.PlaceAt(station.Node.Position);
        Squad.CurHP = 0.5f;
        // Three gaps would leave time for more than one repair, but with a limit of 1 only a
        // single rechargeHpCount may be added to 0.5.
        Walk(Map.navTime + 3 * station.rechargeGapTime);
        Assert.Equal(0.5f + station.rechargeHpCount, Squad.CurHP, 0.001f);
    }

    [Theory]
    [InlineData(80, true)]
    [InlineData(0, false)]
    public void A_squad_shines_green_only_if_somebody_is_repaired(int life, bool shines)
    {
        Play(Hearts);
        // The stored Hp decides the case: with 80 the face must take on an added colour after the
        // hurt, with 0 its alpha must stay at zero.
        NavController.States[Squad.KeyOf(Squad.Pilots[0])] = new() { Hp = life };
        Squad.Hurt(10);
        Frames(2);
        Assert.Equal(shines, FaceOf(Squad).AddedColor.A > 0);
    }

    [Fact]
    public void Barracks_let_nobody_out_while_enough_are_about()
    {
        Play(Ferry);
        Walk(3);
        // The limit lies two above the present count, so the barracks must first let foes out and
        // then stop exactly there.
        var most = Map.CountFoes() + 2;
        foreach (var barracks in Map.navTriggers.OfType<NavTrigger_Barracks>())
            (barracks.time, barracks.maxAICount) = (1, most);
        Walk(Map.navTime + 6);
        Assert.Equal(most, Map.CountFoes());
    }

    [Fact]
    public void A_wound_that_goes_on_bleeding_does_its_harm_once_although_the_map_was_left()
    {
        const int wound = 900;
        Define(new NavBuffData { ID = wound, NavBuffType = NavBuffType.Bleeding, Params = [5, 0.1f], ConsistTime = 60 });
        Play(Shores);
        Squad.CurHP = 1;
        Squad.BuffContainer.AddNavBuff(wound);
        Walk(Map.navTime + 1);
        Assert.Equal(0.9f, Squad.CurHP, 0.001f);
        Again();
        // ConsistTime is 60, so the wound is still open here. One harm of 0.1 takes 1 to 0.9; a
        // second one on return would give 0.8.
        Walk(Map.navTime + 1);
        Assert.Equal(0.9f, Squad.CurHP, 0.001f);
    }

    [Fact]
    public void Hot_ground_burns_whoever_stands_on_it_until_the_stove_is_out()
    {
        Play(Steamers);
        Walk(1);
        var once = Squad.CurHP;
        Again();
        Walk(3);
        // Coming back must not burn the squad at once: its life is unchanged at 3 and has dropped
        // again by 5.
        Assert.Equal(once, Squad.CurHP);
        Walk(5);
        Assert.True(once < 1 && Squad.CurHP < once);
        Map.navTriggers.OfType<NavTrigger_PowerPlant>().Single().Occupied = true;
        // One unit of time passes before life is noted, so a burn already under way does not count
        // against the longer wait that follows.
        Walk(Map.navTime + 1);
        var left = Squad.CurHP;
        Walk(Map.navTime + 9);
        Assert.Equal(left, Squad.CurHP);
    }

    [Fact]
    public void Whoever_comes_back_to_a_map_does_not_see_for_a_moment_who_hides_in_the_reeds()
    {
        Play(Steamers);
        Walk(1);
        Again();
        Frames(2);
        var hidden = Map.navAIs.FindAll(piece => piece.OpticInvisible);
        // The count also keeps the next check from passing on an empty list.
        Assert.Equal(6, hidden.Count);
        Assert.All(hidden, piece => Assert.Equal(0, FaceOf(piece).Color.A));
    }

    /// <summary>
    /// A pin holds several drawers, so the one showing the pin's Face sprite is picked; First
    /// throws if there is none.
    /// </summary>
    private static SpriteDrawer FaceOf(NavAgent agent) =>
        agent.Pin.Node.GetAllBelow<SpriteDrawer>().First(picture => picture.Sprite == agent.Pin.Face);

    [Fact]
    public void A_live_wire_holds_the_first_squad_for_a_while()
    {
        Play(Shores);
        Squad.PlaceAt(Place("33:7"));
        Walk(1);
        Assert.True(Squad.CannotMove);
        Walk(5);
        Assert.False(Squad.CannotMove);
    }

    /// <summary>She has just read that it comes.</summary>
    [Fact]
    public void Whoever_looks_closely_sees_the_whole_shore_as_the_water_comes()
    {
        Play(Shores);
        var view = Map.navCameraController;
        view.GlideTo(Squad.Node.Position, NavCameraController.minCameraSize);
        Seconds(1);
        // Makes sure the view really is at its closest, so that reaching maxCameraSize below is
        // the work of Resize.
        Assert.True(view.IsMinZoom);
        view.Area.Resize(MapEdge.Bottom, 0.35f, 2);
        Seconds(1.5f);
        Assert.Equal(view.maxCameraSize, view.Save().cameraSize);
    }

    [Fact]
    public void On_the_other_shore_no_squad_seems_to_stand_at_the_edge()
    {
        Play(Shores);
        Seconds(0.5f);
        Map.navCameraController.ExchangeTotalArea();
        Seconds(0.5f);
        // Only the ground plane is compared, since the tip of a pin may differ in height from its
        // squad.
        Assert.All(Map.navPlayers, squad => Assert.Equal(squad.Node.Position.XZ(), squad.Pin.Tip.XZ()));
    }
}
