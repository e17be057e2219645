/*
 * Casts effects built from data records on units in a running battle, then checks what they do and
 * what is left after they are reversed or stopped. A record goes through
 * EffectData.GetEffectInstance, the instance is cast on a unit's node, and the test moves the
 * clock on before it looks, since waits, walks and animations need battle time. Group tests act
 * mostly on the monster spawned in the constructor, the others on the pilot through the Cast
 * helper.
 */
namespace Tideward.Tests.Battles;

public sealed class EffectGroupTests : BattleTest
{
    private readonly MonsterUnit owner;

    public EffectGroupTests()
    {
        StartEmpty(1);
        owner = Spawn(Hermit, Pilot.Position.X + 30);
    }

    /// <summary>
    /// The group grants one immunity, waits a second and would then grant the other; it is reversed
    /// halfway through the wait.
    /// </summary>
    [Fact]
    public void A_group_waits_for_each_member_and_undoes_only_those_that_are_over()
    {
        var record = new EffectGroup.EffectGroupData
        {
            effectDatas =
            [
                new ChangeUnitStateEffect.ChangeUnitStateEffectData { unitState = UnitStates.DamageImmune },
                new WaitEffect.WaitEffectData { waitTime = 1 },
                new ChangeUnitStateEffect.ChangeUnitStateEffectData { unitState = UnitStates.DeathImmune },
            ],
        };
        var group = EffectData.GetEffectInstance(record, null, owner.Node);
        group.Cast(owner.Node);
        Seconds(0.5f);
        Assert.True(owner.stateManager[UnitStates.DamageImmune]);

        group.Reverse(owner.Node);
        // This brings the clock to 1.5 seconds, past the end of the wait, so a group that had gone
        // on would have granted DeathImmune by now.
        Seconds(1);
        Assert.False(owner.stateManager[UnitStates.DamageImmune] || owner.stateManager[UnitStates.DeathImmune]);
    }

    [Fact]
    public void A_group_can_turn_a_unit_away_move_it_and_leave_another_in_its_place()
    {
        var start = owner.Position.X;
        var record = new EffectGroup.EffectGroupData
        {
            effectDatas =
            [
                new UnitXZMoveEffect.UnitXZMoveEffectData { xDistance = 6, speed = 20 },
                new WaitEffect.WaitEffectData(),
                new UnitSetFaceDirectionEffect.UnitSetFaceDirectionEffectData
                {
                    direction = UnitSetFaceDirectionEffect.Direction.AwayFromTarget,
                },
                new CreateMonsterEffect.CreateMonsterEffectData { monsterID = Hermit, offset = new Float3(10, 0, 0) },
                new UnitDieEffect.UnitDieEffectData { delayTime = 0.5f },
            ],
        };
        EffectData.GetEffectInstance(record, null, owner.Node).Cast(owner.Node);
        // A second enemy shows that the group has got past the move, the wait and the turn, since
        // the new monster comes after them.
        Until(() => Units.CurrentEnemyCount == 2);
        // The monster stands to the right of the pilot and faces her, so six units forward lower
        // its X.
        Assert.Equal(start - 6, owner.Position.X, 1f);
        // Away from the pilot is to the right, and the newcomer must face that way as well as its
        // maker.
        Assert.All(Units.enemys, enemy => Assert.Equal(FaceDirectionType.Right, enemy.Direction));
        Until(() => owner.isDead);
    }

    [Fact]
    public void A_root_group_walks_its_unit_until_it_is_stopped_and_an_aureole_reaches_the_enemy()
    {
        var root = owner.Node.Add<RootEffectContainer>();
        var aureole = new AureoleEffect.AureoleEffectData { effectDatas = [new UnitFreezingEffect.UnitFreezingEffectData()] };
        var walk = new UnitMoveEffect.UnitMoveEffectData { speed = 5 };
        root.InitData(new EffectGroup.EffectGroupData { effectDatas = [walk, aureole] }, null);
        // The facing is kept as a sign, so the distance at the end counts forward whichever way
        // the unit looks.
        var (start, ahead) = (owner.Position.X, (int)owner.Direction);

        Assert.True(root.CheckCondition());
        root.Cast(owner.Node);
        // The freeze is there as soon as the cast returns, although the walk stands before it in
        // the list: a walk does not hold up its group.
        Assert.True(Pilot.BattleTime.GetFreezing());
        Seconds(1);
        // One second at speed 5 gives 5 units. The second after the stop must add nothing, or the
        // distance would be near 10.
        root.Stop();
        Seconds(1);

        Assert.Equal(5, (owner.Position.X - start) * ahead, 1f);
    }

    [Fact]
    public void A_weapon_fires_another_bullet_until_the_effect_is_reversed()
    {
        const int shell = 104;
        var weapon = Pilot.shootFSM!;
        var usual = weapon.currentAttackComData;
        var other = Cast(new ChangeBulletTypeEffect.ChangeBulletTypeEffectData { bulletID = shell });
        Assert.Equal(shell, weapon.currentAttackComData!.fireData.FirstBulletID);
        other.Reverse(Pilot.Node);
        // The very same object must come back, not merely one with equal values.
        Assert.Same(usual, weapon.currentAttackComData);

        var creators = Pilot.equipManager.bulletCreators;
        var extra = Cast(new AddEquipFireDataEffect.AddEquipFireDataEffectData
        {
            equipType = EquipPartType.All,
            attackData = weapon.currentAttackComData!,
        });
        // While the extra fire is in force, the weapon's usual creators are off and the node holds
        // one new creator for each piece of equipment.
        Assert.DoesNotContain(creators, creator => creator.Enabled);
        Assert.Equal(Pilot.equipManager.equips.Length, Pilot.Node.GetAll<BulletCreator>().Length);
        extra.Reverse(Pilot.Node);
        // A frame has to pass after the reversal before the node is checked for leftover creators.
        Frames(1);
        Assert.All(creators, creator => Assert.True(creator.Enabled));
        Assert.Empty(Pilot.Node.GetAll<BulletCreator>());
    }

    [Fact]
    public void A_motion_tells_its_group_when_it_is_over()
    {
        // The equipment's state machines are switched off first, so that they take no part while
        // the motion plays.
        Pilot.equipManager.SetAllEquipFSMEnabled(false);
        var motion = Cast(new ChangeUnitAnimationEffect.ChangeUnitAnimationEffectData { animationName = "skill_1" });
        // The group learns of the end by polling: the motion answers Inactive while it plays and
        // Success once it is over.
        Assert.Equal(EffectStatus.Inactive, motion.OnCasting());
        Until(() => motion.OnCasting() == EffectStatus.Success, seconds: 5);
    }

    [Fact]
    public void A_unit_that_is_laid_down_stands_up_with_the_life_that_the_effect_names()
    {
        // She loses half her hull first, which leaves room for the gain to show in full.
        Hurt(Pilot, Pilot.HPData.MaxHP / 2);
        var before = Pilot.HPData.HP;
        Cast(new Tideward.Battles.Skills.UnitReviveEffect.UnitReviveEffectData { delayTime = 2, reviveHP = 100, reviveHPRatio = 0.1f });
        Assert.True(Pilot.isDead);
        // After 1.5 of the 2 seconds she must still lie; one second more takes her past the delay.
        Seconds(1.5f);
        Assert.True(Pilot.isDead);
        Seconds(1);
        Assert.False(Pilot.isDead);
        // The gain is the fixed 100 plus a tenth of the full hull, on top of what she had. With a
        // full hull of 5000 she goes from 2500 to about 3100; one point either way is allowed.
        Assert.InRange(Pilot.HPData.HP - before - Pilot.HPData.MaxHP / 10, 99, 101);
    }

    [Fact]
    public void A_shield_rises_again_only_after_its_rest()
    {
        var shield = Cast(new ShieldEffect.ShieldEffectData { shieldValue = 100, coolDownTime = 2 });
        // The rest lasts two seconds, so 2.1 is enough and 1.5 is not. The first call leaves the
        // shield up, as the second one needs.
        Assert.True(RisesAgainAfter(2.1f));
        Assert.False(RisesAgainAfter(1.5f));

        bool RisesAgainAfter(float seconds)
        {
            // The reversal takes the shield down and starts its rest, so it has to come before the
            // wait.
            shield.Reverse(Pilot.Node);
            Seconds(seconds);
            shield.Cast(Pilot.Node);
            return shield.IsCasting;
        }
    }

    [Fact]
    public void A_shields_time_begins_when_it_has_risen()
    {
        // Displays that already exist are noted before the cast, so the shield's own can be told
        // from them.
        var others = Everywhere<DisplayEffect>().ToHashSet();
        var rise = new ShieldEffectDisplayData { effectID = PrefabData.Create("AuraBuff"), followBoneName = "addon" };
        var shield = (ShieldEffect)Cast(new ShieldEffect.ShieldEffectData
        {
            shieldValue = 100,
            shieldDuration = 0.5f,
            preEffectDatas = [rise],
        });
        Seconds(1);
        // One second is twice the shield's duration, yet its power is whole because the display of
        // its rise is still alive.
        Assert.Equal(100, shield.currentPower);
        // Ends the rise by hand. Single throws unless exactly one new display is alive, so the
        // wrong one cannot be destroyed unnoticed.
        Everywhere<DisplayEffect>().Single(effect => !effect.isDead && !others.Contains(effect)).DestroySelf(true);
        // Counted from the end of the rise, 0.4 seconds lie within the duration of 0.5, and 0.6
        // lie beyond it.
        Seconds(0.4f);
        Assert.Equal(100, shield.currentPower);
        Seconds(0.2f);
        Assert.Equal(0, shield.currentPower);
    }

    /// <summary>
    /// Casts on the pilot and returns the instance, because only that instance can be reversed or
    /// polled later.
    /// </summary>
    private static IEffect Cast(EffectData data)
    {
        var effect = EffectData.GetEffectInstance(data, null, Pilot.Node);
        effect.Cast(Pilot.Node);
        return effect;
    }

    [Fact]
    public void A_unit_can_be_made_to_die_with_its_animation()
    {
        EffectData.GetEffectInstance(new UnitDieOnAnimationEnd.UnitDieOnAnimationEndData(), null, owner.Node).Cast(owner.Node);
        // The cast alone must not kill; death has to follow within five seconds.
        Assert.False(owner.isDead);
        Until(() => owner.isDead, seconds: 5);
    }
}
