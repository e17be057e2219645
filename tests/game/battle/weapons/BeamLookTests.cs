/*
 * Builds small node trees by hand, the way a template would, and checks what their components make
 * of a battle around them. Rays and missiles are tried against a spawned monster, the stretched
 * beam against a weapon that has really fired. The last two tests watch the pilot's transparency
 * and the darkness of the scene. Components need a few frames after they are added before their
 * results can be read.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>Rays, missiles and other looks that templates can put beside a shot.</summary>
public sealed class BeamLookTests : BattleTest
{
    private const int Netta = 26;

    /// <summary>
    /// The rows differ only in the camp of the target: ray and missile must treat each of the three
    /// as an enemy.
    /// </summary>
    [Theory]
    [InlineData(Camp.Evil)]
    [InlineData(Camp.NeutralEvil)]
    [InlineData(Camp.PVP)]
    public void A_ray_ends_at_the_first_enemy_and_a_missile_finds_whom_its_trigger_has_met(Camp camp)
    {
        StartEmpty();
        var crab = Spawn(Hermit, Pilot.Position.X + 30, Pilot.Position.Z, camp: camp);
        // The ray starts 20 to the left of the monster's centre and at its height, so it should
        // end at the near side: 20 less half the width.
        var emitter = new Node("laser") { Position = crab.GetBounds().Center - 20 * Vector3.UnitX };
        emitter.Add<LaserRayCollider>();
        var line = new Node("beam", emitter).Add<LineDrawer>();
        line.Node.Add<LaserSurface>();
        var burst = new Node("burst", new Node("end", emitter));
        burst.Parent!.Add<LaserImpact>();
        Frames(2);
        Assert.Equal(20 - crab.GetBounds().Size.X / 2, line.Points[1].X, 1f);
        // Points are local to the emitter, while the burst is compared in world space, hence the
        // added position.
        Assert.Equal(emitter.Position.X + line.Points[1].X, burst.Position.X, 0.1f);
        // Raised this far, the ray meets nobody. It then runs to its full length of 100, and the
        // burst at its end is hidden.
        emitter.Position += 100 * Vector3.UnitY;
        Frames(2);
        Assert.Equal(100, line.Points[1].X);
        Assert.False(burst.Active);

        var missile = new Node("missile") { Position = crab.Position };
        // The trigger is a child with a box wide enough to meet the monster at once; the follower
        // on the parent gets its target from it.
        new Node("Trigger", missile).Add(new BoxShape { IsTrigger = true, Size = new(80) });
        missile.FindDeep("Trigger")!.Add<MissileTriger>();
        missile.Add(new MissileFollow { MissileSpeed = 0.5f });
        Seconds(3);
        Assert.InRange(Vector3.Distance(missile.Position, crab.Position), 0, 1);
    }

    [Fact]
    public void A_beam_is_stretched_from_the_muzzle_to_the_point_aimed_at()
    {
        StartEmpty();
        Spawn(Hermit, Pilot.Position.X + 20, Pilot.Position.Z);
        Units.SetAutoFight(true);
        var weapon = (BaseShootFSM)Pilot.equipManager.weapon!.FSM!;
        // The beam begins at the bone that fired last, so it can only be placed once the weapon
        // has fired.
        Until(() => weapon.bulletCreator?.LastFiredBone is not null);
        var beam = new Node("beam");
        var picture = new Node("particle", beam);
        beam.Add<DisplayEffect>().unit = Pilot;
        beam.Add<WeaponEffectLaser>();
        Frames();
        Assert.Equal(weapon.bulletCreator!.LastFiredBone!.WorldPosition.X, beam.Position.X, 0.5f);
        Assert.InRange(picture.LocalScale.X * 5.4f, 5, 30);
    }

    [Fact]
    public void Some_legs_fade_on_the_run_and_come_back_to_sight_when_they_stand()
    {
        StartEmpty(Understudies.Send(Netta));
        InputFeed.Press(Key.D);
        Seconds(0.5f);
        Assert.Equal(0.6f, Pilot.alphaGrab);
        InputFeed.Release(Key.D);
        Seconds(0.5f);
        Assert.Equal(1, Pilot.alphaGrab);
    }

    [Fact]
    public void The_darkest_wish_counts_for_as_long_as_it_is_held()
    {
        StartEmpty();
        _ = new Node("dusk").Add(new SceneDark { value = 0.3f });
        var night = new Node("night").Add(new SceneDark { value = 0.7f });
        Frames(2);
        // The strongest value wins and the two are not added up, which would give 1. Once the
        // stronger is disabled, the weaker one, which was held all along, shows again.
        Assert.Equal(0.7f, Level.scenery.SceneDarkness);
        night.Enabled = false;
        Frames(2);
        Assert.Equal(0.3f, Level.scenery.SceneDarkness);
    }
}
