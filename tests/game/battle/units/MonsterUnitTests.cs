/*
 * Plays out how monsters, summons and walls live and leave the field: dying one by one, lying as
 * corpses, running out of summon time, being confused, barring the way and passing through unit
 * filters. The constructor opens an empty battle with one pilot before each test. A test then
 * spawns its units, lets battle time run through Until, Seconds or Frames, and asserts on what the
 * unit lists and managers hold. Tests that change the shared Hermit record do so before they
 * spawn, so that the new unit is built from it.
 */
namespace Tideward.Tests.Battles;

public sealed class MonsterUnitTests : BattleTest
{
    public MonsterUnitTests() => StartEmpty(Mio);

    /// <summary>
    /// Looked up anew at each access; writes through it add up only because the manager hands back
    /// the same record each time.
    /// </summary>
    private static MonsterModelData Model => DatasManager.Get<MonsterModelData>(Hermit)!;

    [Fact]
    public void Those_who_die_together_go_one_after_another()
    {
        MonsterUnit[] doomed = [Spawn(Hermit, 20), Spawn(Hermit, 30), Spawn(Hermit, 40)];
        Units.KillAllMonsters();
        // ToList runs the waits once, in kill order. Left lazy, Zip would walk the sequence twice
        // and wait again for monsters already gone.
        var times = doomed.Select(monster =>
        {
            Until(() => !Units.allUnits.Contains(monster), seconds: 2);
            return Battle.Time;
        }).ToList();
        var interval = Battle.configData.displayEffectConfigData!.deadExplodeIntervalTime;
        // Three times give two gaps, first to second and second to third, and each may miss the
        // configured interval by 0.04 seconds.
        Assert.All(times.Zip(times.Skip(1)), pair => Assert.Equal(interval, pair.Second - pair.First, 0.04f));
    }

    [Fact]
    public void A_beaten_monster_sits_there_with_its_lamp_out_before_it_goes()
    {
        var crab = Spawn(Hermit);
        var lamp = crab.Node.GetAllBelow<Skeleton>().Single().FindBone("lamp")!;
        Units.KillAllMonsters();
        Seconds(1.2f);
        // At 1.2 seconds the lamp bone has shrunk to nothing while the body is still fully opaque;
        // the fade starts only later and must end in removal.
        Assert.Equal((Vector2.Zero, 1), (lamp.Scale, crab.equipManager.movies[0].alphaGrab));
        Until(() => crab.equipManager.movies[0].alphaGrab < 0.5f, seconds: 1);
        Until(() => !Units.allUnits.Contains(crab), seconds: 0.3f);
    }

    [Fact]
    public void A_corpse_stays_until_its_kind_is_cleared_away()
    {
        Model.isDispearOnDead = false;
        var (crab, vendor) = (Spawn(Hermit), Spawn(Vendor, x: 30));
        // The crab stays because of its model record, the vendor because of its own spawn point,
        // so both ways of keeping a corpse are covered.
        vendor.bornPoint!.DispearOnDead = DisappearMode.No;
        Units.KillAllMonsters();
        Seconds(2);
        Assert.Equal([crab, vendor], Units.corpses);
        Units.RemoveCorpse(Hermit);
        // Clearing goes by model id: the vendor is just as dead, yet remains among the units.
        Assert.Equal([Pilot, vendor], Units.allUnits);
    }

    [Fact]
    public void A_summon_lives_its_time_and_its_summoners_extra_and_the_oldest_makes_room()
    {
        Pilot.propertys.AddProperty("召唤物存在时间", 1);
        Pilot.propertys.AddProperty("召唤物个数上限", 2);
        var (oldest, younger) = (Spawn(Hermit), Spawn(Hermit, x: 30));
        oldest.SetLifeTime(9, Pilot);
        // Her own 1 second and the summoner's extra 1 make 2: still alive after 1.9 seconds, dead
        // after 2.1.
        younger.SetLifeTime(1, Pilot);
        Assert.True(Pilot.SummonManager.IsOverLimit);
        Pilot.SummonManager.RemoveOldestSummon();
        Assert.True(oldest.isDead);
        Seconds(1.9f);
        Assert.False(younger.isDead);
        Seconds(0.2f);
        Assert.Equal((true, 0), (younger.isDead, Pilot.SummonManager.CurrentSummonsNumber));
    }

    [Fact]
    public void A_confused_monster_attacks_its_neighbour_not_itself_and_can_be_found_in_the_lane_afterwards()
    {
        var (confused, neighbour) = (Spawn(Hermit, x: 40, thinks: true), Spawn(Vendor, x: 48));
        // The flag is held under the object that set it, so removal below has to pass the same
        // one.
        confused.stateManager.AddStateFlag(UnitStates.Confusion, this);
        Until(() => neighbour.HPData.HpRatio < 1);
        Assert.Equal(1, confused.HPData.HpRatio);

        confused.stateManager.RemoveStateFlag(UnitStates.Confusion, this);
        Assert.Equal(Camp.Evil, confused.camp);
        Assert.Contains(confused, Units.unitFinder.GetUnitsOnZ(Pilot, 60, 0, 30, RangeData.SelectUnitType.Enemies));
    }

    [Fact]
    public void An_obstacle_is_no_enemy_and_bars_the_way_until_it_is_broken()
    {
        Model.prefab = "UnitBarricade";
        Model.unitModelType = UnitModelType.Obstacle;
        Model.useAvoid = false;
        var obstacle = Spawn(Hermit, x: 15);
        bool IsBarred() => !Walkable.Contains(obstacle.Position);
        Units.KillAllMonsters();
        Frames(2);
        // The kill order passes the obstacle by: it counts as no enemy and still bars its spot
        // afterwards.
        Assert.Equal((true, 0, true), (obstacle is UnitObstacle, Units.CurrentEnemyCount, IsBarred()));
        Hurt(obstacle, 99_999);
        Seconds(2);
        // Breaking it frees the ground but leaves its node active.
        Assert.Equal((true, false), (obstacle.Node.Active, IsBarred()));
    }

    [Fact]
    public void Walls_across_the_whole_field_are_walked_up_to()
    {
        const int wall = 4002;
        var crab = Spawn(Hermit, x: 40);
        // Three walls side by side in z close the crab's way from x 40 to the origin, so it has to
        // halt just short of x 20.
        Array.ForEach([-13, 0, 13], z => Spawn(wall, x: 20, z, camp: Camp.Player));
        Frames(2);
        crab.moveManager.MoveTo(Vector3.Zero);
        Until(() => !crab.moveManager.IsMoving, seconds: 10);
        Assert.Equal(22, crab.Position.X, 1f);
        crab.moveManager.MoveTo(Vector3.Zero);
        Assert.Equal(22, crab.Position.X, 1f);
    }

    [Fact]
    public void A_summoned_wall_goes_when_its_time_is_up_and_the_next_builds_on_the_newest()
    {
        const int Wall = 4002;
        MonsterUnit[] walls = [Spawn(Wall, 20, camp: Camp.Player), Spawn(Wall, 40, camp: Camp.Player)];
        walls[0].SetLifeTime(1, Pilot);
        walls[1].SetLifeTime(9, Pilot);
        var targets = Pilot.Entity.GetComponent<EffectTarget>()!;
        // Summons come newest first, so walls[1] precedes walls[0], the reverse of the order in
        // which SetLifeTime bound them to the pilot.
        using (var all = targets.GetTargets(BattleTargetType.AllSummons, null))
            Assert.Equal([walls[1].Entity, walls[0].Entity], all.Items);

        Until(() => walls[0].isDead, seconds: 1.1f);
        // A wall whose time is up leaves the summon list at once, but the unit list only after its
        // death has played out.
        Assert.Equal([walls[1]], Pilot.SummonManager.Summons);
        Until(() => !Units.allUnits.Contains(walls[0]), seconds: 2);
    }

    [Fact]
    public void Filters_combine_in_order_and_leave_their_list_alone()
    {
        var (near, far, ghost) = (Spawn(Hermit, 10), Spawn(Hermit, 40), Spawn(Hermit, 20));
        ghost.stateManager.AddStateFlag(UnitStates.Selectable, this);
        far.stateManager.AddStateFlag(UnitStates.Invincible, this);
        List<BaseUnit> all = [Pilot, near, far, ghost];
        var close = new UnitInRangeFilter(Pilot.Position, 30);

        Assert.Equal([near], new UnitAndFilter(new UnitCampFilter(Camp.Evil), close).Filter(all));
        // The first filter's matches come first, in list order, then whatever only the second
        // adds: Pilot moves from first to last, and near, matched by both, appears once.
        Assert.Equal([near, far, ghost, Pilot], new UnitOrFilter(new UnitOpponentFilter(Camp.Player), close).Filter(all));
        Assert.Equal([near, ghost], UnitFilter.FilteExclude(UnitFilter.FilterInvincible([.. all], false), [Pilot]));
        // A distance of 0 sets no limit, as far is still found; ghost is left out because of its
        // Selectable flag.
        Assert.Equal([near, far], Units.unitFilter.GetAliveOpponentUnitsByCampAndDistanceInRange(default, 0, Camp.Player));
    }
}
