/*
 * Casts nodes that change how a weapon fires, then shoots and looks at the magazine, the bullets
 * and the enemies that were hurt or marked. FireOnce releases a single shot and returns its
 * bullet, and Ahead puts an enemy at a distance in front. A node must be cast before the shot it
 * is meant to change. The targeting tests fire nothing: they select a target and lay a buff on it,
 * so that the choice can be read from whoever carries the buff.
 */
namespace Tideward.Tests.Battles;

/// <summary>Leaves that lend the harpoon other bullets, more of them, or other targets.</summary>
public sealed class WeaponNodeTests : ArmedTest
{
    private const int Rice = 102, Block = 110, Mark = 9001;

    /// <summary>
    /// Shared by several tests, so none may change it. The nested braces fill the fireData and
    /// bullet list that AttackComData already has and do not create new ones.
    /// </summary>
    private static readonly AttackComData RiceShots = new() { fireData = { bulletDatas = [new() { ID = Rice }] } };

    public WeaponNodeTests() => StartEmpty(Mio);

    [Fact]
    public void A_magazine_can_grow_or_stop_emptying()
    {
        var usual = Weapon.BulletNumber;
        var grow = Lend(Pilot, new UnitWeaponBulletNumChange { weaponBulletNumRatio = 1 });
        grow.Cast();
        // A ratio of 1 adds the whole usual magazine once more.
        Assert.Equal(2 * usual, Weapon.BulletNumber);
        grow.Stop();

        var spare = Lend(Pilot, new UnitWeaponInfiniteBullets());
        spare.Cast();
        // Read after the first node has stopped, so it is the count that the infinite magazine
        // must keep. The same call to ReduceBulletNum takes one bullet as soon as that node is
        // stopped too.
        var full = Weapon.BulletNumber;
        Weapon.ReduceBulletNum();
        Assert.Equal(full, Weapon.BulletNumber);
        spare.Stop();
        Weapon.ReduceBulletNum();
        Assert.Equal(full - 1, Weapon.BulletNumber);
    }

    [Fact]
    public void A_weapon_shoots_something_else_for_a_while()
    {
        var change = Lend(Pilot, new UnitChangeShootData { attackData = RiceShots });
        change.Cast();
        Assert.Equal(Rice, FireOnce().info.data.ID);
        change.Stop();
        Assert.NotEqual(RiceShots, Weapon.currentAttackComData);
    }

    [Fact]
    public void A_shell_that_bursts_beside_nobody_goes_back_into_the_magazine()
    {
        var blocks = new UnitChangeShootData { attackData = new() { fireData = { bulletDatas = [new() { ID = Block }] } } };
        // Both nodes have to be in force together: one supplies the shell that bursts, the other
        // returns it.
        Lend(Pilot, new ParallelSuccess { childActions = [blocks, new UnitTakesBackMisses()] }).Cast();
        var full = Weapon.BulletNumber;
        FireOnce();
        Assert.Equal(full - 1, Weapon.BulletNumber);
        // With nobody in front, the shot is missing at first and comes back once the shell has
        // burst.
        Until(() => Weapon.BulletNumber == full, seconds: 4);

        var crab = Ahead(Reefer, 14);
        Pilot.aiManager.target = crab;
        Weapon.SetEnabled(true);
        FireOnce();
        Until(() => Lost(crab) > 0, seconds: 4);
        // Leaves time for a late return. This shell hurt somebody, so the bullet must stay spent.
        Seconds(1);
        Assert.Equal(full - 1, Weapon.BulletNumber);
    }

    [Fact]
    public void The_motion_of_a_weapon_can_fire_the_bullets_of_a_skill()
    {
        GameAction[] parts =
        [
            new UnitCreateTempBulletCreator { equipType = Weapon.equip.type, attackData = RiceShots },
            new UnitPlayAnimation { animationName = "skill_1", equips = [Weapon.equip.type] },
        ];
        var shots = new List<int>();
        // Listening starts before the cast. The whole list is compared at the end, so the motion
        // must fire exactly one bullet, and of the skill's kind, not the weapon's own.
        OnShot(Pilot, bullet => shots.Add(bullet.info.data.ID));
        var skill = Lend(Pilot, new ParallelSelector { childActions = [.. parts] });
        skill.Cast();
        Until(() => !skill.IsCasting);
        Assert.Equal([Rice], shots);
    }

    [Fact]
    public void A_piece_that_the_unit_lacks_silences_none_of_the_others()
    {
        var crab = Ahead(Reefer, 14);
        Lend(crab, new UnitCreateTempBulletCreator { equipType = EquipPartType.Bag, attackData = RiceShots }).Cast();
        // The missing piece must be reported once by its name, and the crab's own bullet creator
        // must go on working.
        Assert.Contains("Bag", Assert.Single(TakeErrors()));
        Assert.True(crab.Node.GetBelow<BulletCreator>()!.Enabled);
    }

    [Fact]
    public void Neither_a_piece_without_a_gun_nor_the_gait_of_a_shooter_holds_a_sequence_up()
    {
        // The first child concerns the gait, the second a piece that has no gun to fire. Neither
        // has anything to wait for, so the sequence must be over within three frames and no forced
        // walk may be left behind.
        var skill = Lend(Pilot, new Sequence
        {
            childActions = [new UnitStartFireMove(), new UnitEquipFire { equipType = EquipPartType.Pilot }],
        });
        skill.Cast();
        Assert.False(Pilot.moveManager.isForceWalk);
        Frames(3);
        Assert.False(skill.IsCasting);
    }

    [Fact]
    public void A_figure_that_is_only_an_effect_shoots_with_the_skills_power()
    {
        var crab = Ahead(Reefer, 14);
        var phantom = new CreateDisplay
        {
            effectData = { path = PrefabData.Create("PhantomHarpoon") },
            fireEventEnabled = true,
            bulletAttackData = RiceShots,
        };
        // FireOnce is not called, so the damage has to come from the displayed figure, which fires
        // with the attack data given to it.
        Lend(Pilot, phantom).Cast();
        Until(() => Lost(crab) > 0, 2);
    }

    /// <summary>
    /// A bullet hits one enemy by itself; with the chance at 100, two more are added, and all three
    /// in the line are hurt.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(100, 3)]
    public void Some_bullets_pierce_further(int probability, int expected)
    {
        MonsterUnit[] line = [Ahead(Hermit, 20), Ahead(Hermit, 28), Ahead(Hermit, 36)];
        Lend(Pilot, new UnitProbabilityBulletHitTimesChangeOnCreateBullet
        {
            probability = probability,
            attackTimesIncrease = 2,
        }).Cast();
        var fired = FireOnce();
        // Counting waits for the bullet to be gone, since it reaches the three enemies one after
        // another.
        Until(() => fired.isDead);
        Assert.Equal(expected, line.Count(foe => foe.HPData.HpRatio < 1));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void The_next_target_is_somebody_new(bool differs, int expected)
    {
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.None });
        MonsterUnit[] foes = [Ahead(Hermit, 20), Ahead(Hermit, 30)];
        GameAction[] hunt =
        [
            new UnitSelectTarget { differentFirst = differs },
            new CreateBuff { buffID = Mark, targetType = BattleTargetType.SelectedTarget },
        ];
        // Each round selects first and marks second, as the buff goes to the selected target. If
        // the second choice may repeat the first, one foe is marked; if it must differ, both are.
        Lend(Pilot, new Repeater { count = 2, childActions = [new Sequence { childActions = [.. hunt] }] }).Cast();
        Seconds(0.5f);
        Assert.Equal(expected, foes.Count(foe => foe.buffManager.buffs.Count > 0));
    }

    /// <summary>
    /// The number is an index into foes. Strongest picks the Reefer at 60, beyond the skill's reach
    /// of 30; Random within range leaves just the Hermit at 20; MarkedOrStrongest takes the foe
    /// marked for the group. FindIndex gives -1 if nobody is marked, which fails in all rows.
    /// </summary>
    [Theory]
    [InlineData(TargetSelectType.Strongest, false, 1)]
    [InlineData(TargetSelectType.Random, true, 0)]
    [InlineData(TargetSelectType.MarkedOrStrongest, false, 2)]
    public void The_strongest_is_found_anywhere_and_others_within_reach(TargetSelectType type, bool isNear, int expected)
    {
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.None });
        MonsterUnit[] foes = [Ahead(Hermit, 20), Ahead(Reefer, 60), Ahead(Hermit, 60)];
        // Marked in all rows, so the other two kinds must also show that they ignore the mark.
        Units.playerManager.ChangeGroupTarget(foes[2]);
        GameAction[] hunt =
        [
            new UnitSelectTarget { selectType = type, inSkillRange = isNear },
            new CreateBuff { buffID = Mark, targetType = BattleTargetType.SelectedTarget },
        ];
        Lend(Pilot, new Sequence { childActions = [.. hunt] }, new() { rangeData = new() { rangeX = 30, rangeZ = 5 } }).Cast();
        Seconds(0.2f);
        Assert.Equal(expected, Array.FindIndex(foes, foe => foe.buffManager.buffs.Count > 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_blank_shot_is_only_acted(bool isBlank)
    {
        var crab = Ahead(Reefer, 20);
        Lend(Pilot, new UnitPlayAnimation { animationName = "fire", blank = isBlank }).Cast();
        Seconds(1);
        // One comparison serves both rows: a blank leaves the crab unhurt, and the same motion
        // without it must hurt.
        Assert.Equal(isBlank, Lost(crab) == 0);
        // Acting a blank must not leave the weapon blank; the next real shot has to do damage.
        FireOnce();
        Until(() => Lost(crab) > 0, 2);
    }
}
