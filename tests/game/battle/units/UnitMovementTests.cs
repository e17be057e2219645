/*
 * Drives units through a running battle and checks where they end up: walking, knocks, blasts,
 * turns, crowding and staged entrances. Each test spawns monsters on an emptied field, gives
 * orders to their managers, lets time run with Frames, Seconds or Until, and then reads position
 * and state flags. The entrance tests share Enter, which gives a monster its start movie before
 * showing it.
 */
namespace Tideward.Tests.Battles;

public sealed class UnitMovementTests : BattleTest
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each one, theory rows included, begins on
    /// its own empty field.
    /// </summary>
    public UnitMovementTests() => StartEmpty();

    [Fact]
    public void A_unit_walks_to_its_destination_at_the_speed_of_the_latest_owner_and_its_hit_box_goes_along()
    {
        var monster = Spawn(Hermit, 15);
        var legs = monster.moveManager;
        var orders = new List<Vector3>();
        legs.UnitMove.eventDispatcher.AddListener(UnitEvent.CHANGE_MOVE_TARGET, orders.Add);
        var goal = monster.Position - Vector3.UnitX * 10;
        legs.MoveTo(goal);
        // This goal is only 0.05 away from the first, so it must not be announced as a new target;
        // the list of orders stays at one.
        legs.MoveTo(goal - Vector3.UnitX * 0.05f);
        Assert.Equal([goal], orders);
        Frames(2);
        legs.SetTempSpeed("first", 100);
        legs.SetTempSpeed("second", 10);
        // Setting a speed again under a known key does not make that key the latest. "second"
        // still rules at 10, so half a second takes the monster from 15 to about 10; at 200 it
        // would already stand at 5.
        legs.SetTempSpeed("first", 200);
        Seconds(0.5f);
        Assert.InRange(monster.Position.X, 9, 10.5f);

        Until(() => legs.HasArrived, 1);
        Assert.Equal(5, monster.Position.X, 0.2f);
        // The height is taken from the collider's own centre, so only X and Z decide whether the
        // hit box has come along.
        Assert.True(monster.mainSubCollider.ContainsPoint(monster.Position with { Y = monster.mainSubCollider.center.Y }));
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(0.5f, 1)]
    public void A_knock_slides_less_against_resistance_and_frees_the_unit_at_its_end(float resistance, float distance)
    {
        var monster = Spawn(Hermit, 10);
        var knock = new BeatMoveBackStruct { BackSpeed = new(40, 0, 0), Damping = 500 };
        monster.moveManager.AddMove<MoveBeatBack>().Play(knock, -1, 0);
        // The second knock has to replace the one to the left, since the expected range fits a
        // push to the right alone. Resistance does not cut the distance in proportion: 0.5 leaves
        // 1 of 4, a quarter and not a half.
        monster.moveManager.AddMove<MoveBeatBack>().Play(knock, 1, resistance);
        Assert.False(monster.stateManager[UnitStates.CanMove]);

        Seconds(0.3f);
        Assert.InRange(monster.Position.X - 10, distance * 0.8f, distance);
        Assert.True(monster.stateManager[UnitStates.CanMove]);
    }

    [Theory]
    [InlineData(0, true, false)]
    [InlineData(10, false, true)]
    public void A_blast_lifts_those_at_its_centre_and_throws_those_at_its_rim_aside(float away, bool lifts, bool throws)
    {
        var monster = Spawn(Hermit, 10);
        // The monster stays at 10 and the blast's centre moves: with away at 0 it is right on the
        // monster, with 10 it lies that far to its left, so the throw goes right.
        var blast = new BulletDamage.CollisionInfo { hitBounds = new(monster.Position - Vector3.UnitX * away, new(20)) };
        var knock = new BeatMoveBackStruct { BackSpeed = new(40, 20, 0), Damping = 500, bombMode = true };
        monster.moveManager.AddMove<MoveBeatBack>().Play(knock, -1, collisionInfo: blast);
        Seconds(0.2f);
        Assert.Equal((lifts, throws), (monster.Position.Y > 1, monster.Position.X > 12));
        // A lifted unit gets CanMove back only once it is down, so its height must equal the
        // ground exactly at that moment.
        Until(() => monster.stateManager[UnitStates.CanMove], 1);
        Assert.Equal(Battle.groundY, monster.Position.Y);
    }

    [Fact]
    public void A_turn_waits_for_its_cooldown_and_for_permission()
    {
        var monster = Spawn(Hermit);
        var face = monster.faceDirectionManager;
        Assert.True(face.SetFaceDirection(FaceDirectionType.Right));
        Seconds(0.3f);
        // Only 0.3 of the 0.5 seconds asked for have passed since the last turn, so this one is
        // refused.
        Assert.False(face.SetFaceDirection(FaceDirectionType.Left, cdTime: 0.5f));
        // Adding a holder to CanTurn takes the permission away. The two calls differ only in
        // ignoreStateControl, which shows that the state is what refuses the first.
        monster.stateManager.AddStateFlag(UnitStates.CanTurn, this);
        Assert.Equal((false, true), (face.SetDirection(0), face.SetDirection(0, ignoreStateControl: true)));
    }

    [Fact]
    public void A_ghost_neither_pushes_nor_is_pushed()
    {
        var ghost = Spawn(Hermit, 15);
        ghost.stateManager.AddStateFlag(UnitStates.DisableUnitHit, this);
        var other = Spawn(Hermit, 15.2f);
        Seconds(1);
        // The flag on one of the two is enough to keep both in place: the gap is still the 0.2
        // they were spawned with, where two ordinary units would be pushed apart.
        Assert.Equal(0.2f, other.Position.X - ghost.Position.X, 0.01f);
    }

    [Fact]
    public void A_parachute_from_the_pool_carries_its_second_passenger_like_the_first()
    {
        var monster = Spawn(Vendor, 12);
        monster.SetStartMovie(UnitStartMovie.CreateUnitStartMovie(new() { BornAction = StartMovieType.Vehicle }, monster.Node));
        // ToList runs both entrances here, one after the other. Each must be over before the next
        // starts, so that the second gets a vehicle which has already been used.
        var heights = Enumerable.Range(0, 2).Select(_ =>
        {
            monster.Show();
            Seconds(0.5f);
            var height = monster.Position.Y;
            Seconds(3);
            // By now the vehicle must have let go of the monster; an effect that still names it as
            // its unit would be left over from this entrance.
            Assert.DoesNotContain(EffectManager.Instance.Node.GetAllBelow<DisplayEffect>(), effect => effect.unit == monster);
            return height;
        }).ToList();
        Assert.InRange(heights[0], 5, 15);
        Assert.Equal(heights[0], heights[1], 0.5f);
    }

    [Fact]
    public void Units_that_stand_in_each_other_move_apart()
    {
        var first = Spawn(Hermit, 15);
        var second = Spawn(Hermit, 15.2f);
        Seconds(2);
        // Two units at rest keep one radius each between their centres, so the gap grows from 0.2
        // to twice the radius.
        Assert.Equal(first.moveManager.avoidancer.radius * 2, second.Position.X - first.Position.X, 0.1f);
    }

    [Theory]
    [InlineData(StartMovieType.Animation)]
    [InlineData(StartMovieType.Rush)]
    [InlineData(StartMovieType.Vehicle)]
    public void An_entrance_shields_its_monster_and_ends_where_it_was_placed(StartMovieType kind)
    {
        var monster = Enter(Hermit, 12, kind);
        // The shield is raised by the entrance as it runs, so a few frames pass before it is
        // looked for; its end then marks the end of the entrance.
        Frames(3);
        Assert.True(monster.isInvincible);

        Until(() => !monster.isInvincible, 5);
        Assert.Equal(0, Vector3.Distance(new(12, Battle.groundY, 0), monster.Position), 0.01f);
        Assert.True(monster.equipManager.Visible && monster.isInControl);
    }

    [Theory]
    [InlineData(245)]
    [InlineData(45)]
    public void A_monster_rushes_in_from_beyond_the_picture_and_nobody_waits_for_it(int end)
    {
        // The camera's limit lies far off in one case and close by in the other. The rush must
        // start beyond 45 in both, even when the picture may not move past that point.
        Follower.SetLimitCamera(-40, end);
        var monster = Enter(Hermit, 32, StartMovieType.Rush);
        Frames(3);
        Assert.True(monster.Position.X > 45);
        Until(() => !monster.isInvincible, seconds: 3);
        Assert.Equal(32, monster.Position.X, 0.01f);
    }

    [Fact]
    public void Who_falls_while_it_rushes_in_lies_where_it_fell()
    {
        var monster = Enter(Hermit, 32, StartMovieType.Rush);
        Frames(5);
        var place = monster.Position;
        monster.DieCompel(null, isExplode: true, immediately: false);
        Seconds(0.5f);
        // Exact equality: death has to stop the rush at once, without another step towards 32.
        Assert.Equal(place, monster.Position);
    }

    /// <summary>Its vehicle has it on the hook when the last boss falls, and everybody's lamp goes out.</summary>
    [Fact]
    public void Who_falls_while_it_is_flown_in_comes_down_and_does_not_stand_up()
    {
        var monster = Enter(Vendor, 20, StartMovieType.Vehicle);
        Seconds(0.5f);
        Assert.True(monster.Position.Y > 1);
        monster.DieCompel(null, isExplode: true, immediately: false);
        Frames(3);
        // The animation is checked on each of the 60 frames, because a monster that stood up for a
        // moment and fell again would pass a single check at the end.
        for (var frame = 0; frame < 60; frame++)
        {
            Frames();
            Assert.Equal(UnitAnimation.DEAD, monster.Node.GetBelow<Skeleton>()!.Current()!.Motion.Name);
        }

        Assert.Equal(0, monster.Position.Y);
    }

    /// <summary>
    /// Returns a monster whose entrance has just begun, so callers must let frames pass before they
    /// look at it. The movie is set before Show, which starts it; x is the place where the entrance
    /// should end.
    /// </summary>
    private MonsterUnit Enter(int kind, float x, StartMovieType by)
    {
        var monster = Spawn(kind, x);
        monster.SetStartMovie(UnitStartMovie.CreateUnitStartMovie(new StartMovieData { BornAction = by }, monster.Node));
        monster.Show();
        return monster;
    }
}
