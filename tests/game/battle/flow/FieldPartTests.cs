/*
 * Covers small parts of the battlefield one by one: score raters, scene markers, traps, followers,
 * race levels, the test panel, revival, health bars and the story team's leader. Most tests open
 * an empty battle, add the component under test to a node by hand and let some frames pass before
 * they look at the result. The rater and story team tests need no battle.
 */
namespace Tideward.Tests.Battles;

public sealed class FieldPartTests : BattleTest
{
    /// <summary>
    /// Each weight is multiplied by its figure: 1.5 * 3 + 0.25 * 7 = 6.25 gives 6. The negative
    /// case, -1.5 * 3 = -4.5, must give -5, which cutting off the fraction would not.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0.25f, 6)]
    [InlineData(-1.5f, 0, -5)]
    public void A_score_is_rounded_down(float first, float second, int score) =>
        Assert.Equal(score, RaterFactory.CreateRater([first, second], [() => 3, () => 7]).GetScore());

    [Fact]
    public void A_scenes_markers_place_its_figures_and_waypoints()
    {
        StartEmpty(1);
        var scene = new Node("scene");
        // It starts inactive, so finding it active later shows that the born point on the route
        // node switched it on.
        var figure = new Node("Player01", scene) { Active = false };
        var model = DatasManager.Get<MonsterModelData>(DatasManager.Get<MonsterData>(Hermit)!.ModelID)!.prefab;
        var marker = new Node("marker", scene) { Position = new Vector3(30, 0, 5) };
        marker.Add(new MonsterBornPoint { MonsterID = model });
        var route = new Node("route", scene);
        // The point at depth 25 is expected to be pulled to 20, while the one at 40 is too far off
        // and stays where it is.
        Node[] points = [new("beside", route) { Position = new(0, 0, 25) }, new("lost", route) { Position = new(0, 0, 40) }];
        route.Add<WayPointChecker>();
        route.Add<Player01BornPoint>();
        Frames(3);

        Assert.True(figure.Active);
        Assert.False(marker.IsAlive());
        Assert.Equal(new Vector3(30, 0, 5), scene.Find("Monster" + model)!.Position);
        Assert.Equal([20, 40], points.Select(point => MathF.Round(point.Position.Z)));
    }

    [Fact]
    public void A_trap_reports_an_enemy_once_and_no_friend()
    {
        StartEmpty(1);
        var enemy = Spawn(Hermit);
        var trap = new Node("trap");
        trap.Add(new BoxShape { Size = new Vector3(200) });
        List<BaseUnit> caught = [];
        // The shape is 200 wide and the trap belongs to the player's camp, so the list must hold
        // the enemy and not the pilot. Half a second spans many frames, and a hit reported on each
        // of them would fill the list with repeats.
        trap.Add(new ContactPhysicalController { Camp = Camp.Player }).OnHitUnit += (unit, _, _) => caught.Add(unit);
        Seconds(0.5f);
        Assert.Equal([enemy], caught);
    }

    [Fact]
    public void Followers_keep_to_their_own_unit_and_piece()
    {
        StartEmpty(1);
        var enemy = Spawn(Hermit);
        var follower = new Node("follower").Add<BattlePositionFollower>();
        follower.Init(Pilot.eventDispatcher);
        // The same component sits on both halves of the pilot, so that firing can be seen to reach
        // the gun's and not the legs'.
        var (gun, legs) = (Pilot.shootFSM!.Node.Add<EquipAutoFollow>(), Pilot.moveFSM.Node.Add<EquipAutoFollow>());
        Frames(2);
        // Walking makes the follower's check worth something, since a follower that stood still
        // would no longer share the pilot's position.
        InputFeed.Press(Key.D);
        InputFeed.Press(Key.J);
        Until(() => gun.isShooting);
        Frames(3);
        gun.FindTarget();
        Assert.Equal((false, enemy.Node, Pilot.Position), (legs.isShooting, gun.target, follower.Node.Position));

        // D is still held, so the pilot walks on and leaves the removed follower behind.
        follower.Remove();
        InputFeed.Release(Key.J);
        Until(() => !gun.isShooting);
        Frames(5);
        Assert.NotEqual(Pilot.Position, follower.Node.Position);
    }

    [Fact]
    public void In_a_race_new_waves_sweep_the_field_and_the_rivals_fall_wins()
    {
        var script = Script(Wave(Hermit));
        script.Nodes.Insert(script.Nodes.Count - 1, new StagePartData.Delay { Sec = 5 });
        Start(script);
        Level.Node.Add<PVPLevelKillMonsters>();
        // Spawned by hand, outside the script. Its death shows the sweep, and the one enemy
        // counted later is the wave's own.
        var leftOver = Spawn(Hermit);
        Until(() => leftOver.isDead);
        Seconds(3);
        Assert.Equal(1, Units.CurrentEnemyCount);

        var rival = Spawn(Hermit);
        // The event makes this monster count as the rival. Its death alone must then win, within a
        // second.
        BattleEvent.Send(Units.eventDispatcher, BattleEvent.CREATE_PVP_PLAYERS, rival);
        rival.DieCompel(null, true, false);
        Until(() => Level.levelStatus == LevelStatus.Won, seconds: 1);
    }

    [Fact]
    public void A_test_stages_panel_hides_everyone_but_the_controlled_pilot()
    {
        var script = Script(Wave(Hermit));
        script.isTest = true;
        Start(script, 1, 2, 3);
        var panel = Level.Node.Get<TestLevelComponent>()!;
        // Only two of the three pilots may be hidden, so the third press must change nothing. If
        // it counted, the single ShowPlayer below would not bring back the second pilot.
        for (var press = 0; press < 3; press++)
            panel.HidePlayer();
        Seconds(1);
        panel.ShowPlayer();
        Seconds(1);
        Assert.Equal([true, true, false], Units.players.Select(pilot => pilot.Node.Active));
    }

    [Fact]
    public void A_revival_brings_the_colours_back()
    {
        StartEmpty(1);
        Seconds(3);
        // Counts the screen volumes below the level. A fall adds at least one, and the revival has
        // to take the count back to what it was.
        int Looks() => Level.Node.GetAllBelow<ScreenVolume>().Length;
        var before = Looks();
        Pilot.DieCompel(null, true, false);
        Until(() => Looks() > before);
        Level.RevivePlayer();
        Seconds(3);
        Assert.Equal((before, false), (Looks(), Pilot.isDead));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(20, false)]
    public void An_enemys_bar_passes_behind_a_pilots_face(float aside, bool isBehind)
    {
        StartEmpty(1);
        var enemy = Spawn(Hermit, Pilot.Position.X + 30, Pilot.Position.Z);
        enemy.hpBar!.Visible = true;
        Frames(2);
        var bar = enemy.hpBar.Node.GetBelow<SceneBar>()!;
        var face = Pilot.equipManager.GetBone("head")!.WorldPosition;
        // Adding the gap between head bone and bar puts the bar right over the face. With aside =
        // 20 it ends up 20 to the right, clear of it, and must stay on the overlay layer.
        enemy.hpBar.OffsetPosition += face - bar.Node.Position + Vector3.UnitX * aside;
        Frames(2);
        Assert.Equal(isBehind ? SortingLayer.Scene : SortingLayer.Overlay, bar.fill.SortingLayer);
    }

    [Fact]
    public void The_story_team_speaks_only_when_it_is_deployed()
    {
        var client = new ClientData { dummyIndices = [[3, 1]] };
        Assert.Null(client.GetLeaderGirlSkin());
        // The dummy team alone gives no leader. Only with this entry does the first id of the
        // team, 3, supply the skin.
        client.fixedDeployDictionary[7] = 0;
        Assert.Equal(DatasManager.Get<StoryGirlData>(3)!.GirlSkin, client.GetLeaderGirlSkin()!.ID);
    }
}
