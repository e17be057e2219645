/*
 * Runs effect kinds through Cast, which aims a MultiTargetEffect at the unit named in the shared
 * trigger. A test that needs another target changes that trigger first, and keeps the returned
 * effect if it has to cast it again or stop it. Results are read as lost life, as property values,
 * as buff layers through Stacks, or by comparing Blow before and after. Setup and waits depend on
 * each other, so steps cannot be swapped freely.
 */
namespace Tideward.Tests.Battles;

/// <summary>What each kind of game effect does, cast by the pilot on an elite whom she has just hit for 101.</summary>
public sealed partial class EffectKindTests : BattleTest
{
    /// <summary>
    /// Property ids, used both to read a value and inside the number lists given to effects.
    /// </summary>
    private const int MaxHp = 21, Attack = 25, ExtraAttack = 28;
    /// <summary>
    /// Some tests use the same two numbers as ids of skills and special effects as well; each kind
    /// of data is looked up by its own type.
    /// </summary>
    private const int Mark = 9001, Gift = 9002;

    /// <summary>
    /// Effects keep reading this object after they are made, so a new beatedUnit also redirects the
    /// next cast of an existing effect. The thefts and the bans rely on that.
    /// </summary>
    private readonly TriggerInfo hit = new() { damage = 101 };
    private readonly MonsterUnit foe;

    public EffectKindTests()
    {
        StartEmpty(Mio);
        foe = Spawn(Reefer, Pilot.Position.X + 70, 0);
        hit.beatedUnit = foe.Entity;
        DefineBuff(Mark, BuffEffectType.Harmful);
        DefineBuff(Gift, BuffEffectType.Beneficial);
    }

    [Fact]
    public void Damage_by_the_targets_life_is_capped_by_the_casters_attack_and_can_cover_an_area()
    {
        var attack = (int)Pilot.propertys.GetProperty(Attack);
        var (near, far) = (Spawn(Reefer, foe.Position.X + 6, 0), Spawn(Reefer, foe.Position.X - 30, 0));

        Cast(AddEffectType.Damage, 0, 0, MaxHp, 1, 1, 12);

        // A full share of maximum life is more than the pilot's attack, so the attack is what both
        // lose. The neighbour 6 units away is inside the radius of 12, the one 30 units away is
        // not.
        Assert.Equal([attack, attack, 0], [Lost(foe), Lost(near), Lost(far)]);
    }

    /// <summary>
    /// 0.3 of 101 is 30.3, cut to 30. A share of 0.001 comes to about 0.1, which LifeSteal raises
    /// to 1 and AbsorbHeal leaves at 0.
    /// </summary>
    [Theory]
    [InlineData(AddEffectType.ReflectDamage, 0.3, 30, 0)]
    [InlineData(AddEffectType.LifeSteal, 0.3, 0, 30)]
    [InlineData(AddEffectType.LifeSteal, 0.001, 0, 1)]
    [InlineData(AddEffectType.AbsorbHeal, 0.001, 0, 0)]
    public void A_share_of_the_hit_is_dealt_or_healed(AddEffectType kind, double share, int dealt, int healed)
    {
        // The pilot must be missing life first, or healing would have no room to show.
        Pilot.HPData.AddHP(-100);
        Cast(kind, share);
        Assert.Equal((dealt, 100 - healed), (Lost(foe), Lost(Pilot)));
    }

    [Fact]
    public void Thefts_add_up_on_the_thief()
    {
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.DrainProperty });
        foe.propertys.AddProperty("附加攻击", 100);
        var before = Pilot.propertys.GetProperty(ExtraAttack);
        var theft = Cast(AddEffectType.StealProperty, ExtraAttack, 0.2, Mark);
        Assert.Equal(80, foe.propertys.GetProperty(ExtraAttack));

        hit.beatedUnit = Spawn(Hermit, 60).Entity;
        theft.Cast();
        // The foe gave 20, a fifth of its 100, and the second victim adds 1. If a new theft
        // replaced the old one, the gain would be 1 and not 21.
        Assert.Equal(before + 21, Pilot.propertys.GetProperty(ExtraAttack));
    }

    /// <summary>
    /// The foe holds two Marks and the pilot one Gift. Counting Marks gives 2 * 50 = 100, and
    /// counting Gifts on the foe gives 0. DamageByOtherParams counts the pilot's own Gift and gives
    /// 50.
    /// </summary>
    [Theory]
    [InlineData(AddEffectType.LivePropertyBonus, 50, new double[] { Attack, 50 })]
    [InlineData(AddEffectType.LiveMultiPropertyBonus, 100, new double[] { 1, Mark, Attack, 50 })]
    [InlineData(AddEffectType.LiveMultiPropertyBonus, 0, new double[] { 1, Gift, Attack, 50 })]
    [InlineData(AddEffectType.DamageByOtherParams, 50, new double[] { 1, Gift, Attack, 50 })]
    public void A_bonus_for_one_hit_grows_with_stacks_and_is_spent_by_it(AddEffectType kind, float bonus, double[] numbers)
    {
        Cast(AddEffectType.AddBuff, Mark, Mark);
        Pilot.buffManager.Add(Gift, Pilot.Entity);
        var (plain, attack) = (Blow(), Pilot.propertys.GetProperty(Attack));

        Cast(kind, numbers);

        // A blow has power 1 and grows in proportion to attack, so a bonus of 50 scales it by 1 +
        // 50 / attack. The tolerance of 2 covers rounding.
        Assert.Equal(plain * (1 + bonus / attack), Blow(), 2f);
        Assert.Equal(plain, Blow());
    }

    [Fact]
    public void A_bonus_against_the_afflicted_counts_only_while_both_last()
    {
        var plain = Blow();
        // The bonus has to sit on the pilot, who deals the blows, while the harmful buff is looked
        // for on the foe.
        hit.beatedUnit = Pilot.Entity;
        var bonus = Cast(AddEffectType.TargetStatePropertyBonus, (int)BuffEffectType.Harmful, Attack, 50);
        Assert.Equal(plain, Blow());

        foe.buffManager.Add(Mark, Pilot.Entity);
        Assert.True(Blow() > plain);
        bonus.Stop();
        // The foe still carries its Mark here, so it is stopping the effect that ends the bonus.
        Assert.Equal(plain, Blow());
    }

    /// <summary>
    /// Each ban lasts 1 s. The foe is banned at 0 s and again at 0.8 s, the other one at 0.8 s
    /// only. At 1.6 s both are still banned, which the foe owes to the renewal, and at 2 s both are
    /// free, so the two bans on the foe did not pile up.
    /// </summary>
    [Fact]
    public void A_passive_that_is_banned_twice_is_banned_once_on_each_unit()
    {
        Define(new SkillSpecialEffectData
        {
            ID = Gift,
            EffectTriggerEvent = EffectTriggerEvent.GetAttack,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.AddBuff,
            AddEffectPara = [Mark],
        });
        var other = Spawn(Hermit, 60);
        BaseUnit[] both = [foe, other];
        Array.ForEach(both, unit => unit.skillManager.AddSkillEffect(Gift));
        var ban = Cast(AddEffectType.ForbidPassive, 1, Gift);
        Seconds(0.8f);
        ban.Cast();
        hit.beatedUnit = other.Entity;
        ban.Cast();

        Assert.Equal([0, 0], MarksAfterAHit());
        Seconds(0.8f);
        Assert.Equal([0, 0], MarksAfterAHit());
        Seconds(0.4f);
        Assert.Equal([1, 1], MarksAfterAHit());

        // Reading has a side effect: it hurts each unit by 1 to set off the passive, and then
        // counts the Marks.
        int[] MarksAfterAHit() => Array.ConvertAll(both, unit =>
        {
            Hurt(unit, 1);
            return Stacks(unit, Mark);
        });
    }

    [Fact]
    public void Peace_brings_a_buff_and_a_hit_takes_it()
    {
        // The 1.9 works as one whole second: nothing at 0.9 s, Gift at 1.1 s.
        var peace = Cast(AddEffectType.DamageLinkedBuff, 1.9, Gift);
        // With duration 0 Gift does not run out by itself, so it is still there at 3.1 s.
        DatasManager.Get<BuffData>(Gift)!.BuffDuration = 0;
        foreach (var (wait, held) in new[] { (0.9f, 0), (0.2f, 1), (2, 1) })
        {
            Seconds(wait);
            Assert.Equal(held, Stacks(foe, Gift));
        }

        Hurt(foe, 1);
        Assert.Equal(0, Stacks(foe, Gift));
        // The hit has restarted the wait, so Gift returns after another second without one.
        Seconds(1.1f);
        Assert.Equal(1, Stacks(foe, Gift));
        peace.Stop();
        Assert.Equal(0, Stacks(foe, Gift));
    }

    [Fact]
    public void The_life_that_is_left_chooses_the_buff()
    {
        // Each pair is an upper bound of life and a buff: up to 0.8 Mark, up to 0.5 Gift, up to
        // 0.2 none. A share of 0.4 fits two bounds and takes the lower one.
        var link = Cast(AddEffectType.HpRatioLinkedBuff, 0.8, Mark, 0.5, Gift, 0.2, 0);
        // Select is lazy, so life changes only while the assertion below walks the list. The link
        // must not be stopped before that.
        var held = new[] { 0.9f, 0.6f, 0.4f, 0.1f, 0.3f }.Select(share =>
        {
            foe.HPData.SetCurrentHP((int)(foe.HPData.MaxHP * share));
            return (Stacks(foe, Mark), Stacks(foe, Gift));
        });
        Assert.Equal([(0, 0), (1, 0), (0, 1), (0, 0), (0, 1)], held);
        link.Stop();
        Assert.Equal(0, Stacks(foe, Gift));
    }

    [Fact]
    public void A_linked_bonus_follows_what_it_is_linked_to_and_goes_without_a_trace()
    {
        // The cases share one battle and run in order. A unit spawned in one is the last enemy
        // that the next one kills, so moving a row changes the counts. For life, 30 percent
        // missing at 1 per percent gives 30.
        float Bonus() => foe.propertys.GetProperty(ExtraAttack);
        (AddEffectType Kind, Action Change, float Before, float After)[] cases =
        [
            (AddEffectType.HpLinked, () => foe.HPData.SetCurrentHP((int)(foe.HPData.MaxHP * 0.7f)), 0, 30),
            (AddEffectType.EnemyCountLinked, () => Spawn(Hermit, 60, camp: Camp.Player), 1, 2),
            (AddEffectType.AllyCountLinked, () => Spawn(Hermit, 65), 1, 2),
            (AddEffectType.AllyCountLinked, () => Units.enemys[^1].Die(null, forced: true), 2, 1),
            (AddEffectType.SummonCountLinkedProperty, Summon, 0, 1),
            (AddEffectType.SummonCountLinkedProperty, () => Units.enemys[^1].Die(null, forced: true), 1, 0),
        ];
        Assert.All(cases, link =>
        {
            var effect = Cast(link.Kind, ExtraAttack, 1);
            Assert.Equal(link.Before, Bonus(), 0.1f);
            link.Change();
            Assert.Equal(link.After, Bonus(), 0.1f);
            effect.Stop();
            Assert.Equal(0, Bonus(), 0.001f);
        });

        void Summon()
        {
            Lend(foe, new CreateMonsterForUnit { monsterID = Hermit }).Cast();
            // The summon does not count until it is registered, so the bonus may only be read
            // after this wait.
            Until(() => foe.SummonManager.Summons.Count == 1);
        }
    }

    [Fact]
    public void The_weak_are_hit_harder_for_each_percent_that_they_miss()
    {
        hit.beatedUnit = Pilot.Entity;
        var (plain, attack) = (Blow(), Pilot.propertys.GetProperty(Attack));
        // The bonus is attack / 50 for each missing percent. At half life that is 50 * attack /
        // 50, one whole attack more, so the blow doubles.
        var hunt = Cast(AddEffectType.TargetHpLinkedProperty, Attack, attack / 50);
        foe.HPData.SetCurrentHP(foe.HPData.MaxHP / 2);
        Assert.Equal(2 * plain, Blow(), plain * 0.05f);
        hunt.Stop();
        Assert.Equal(plain, Blow());
    }

    /// <summary>
    /// The share is taken off before the flat amount: 100 * 0.7 - 20 = 50, whereas the other order
    /// would give 56. With 80 the result would be negative and stops at 0.
    /// </summary>
    [Theory]
    [InlineData(AddEffectType.DamageMultiply, 3, 1, 300)]
    [InlineData(AddEffectType.ReduceCurrentDamage, 0.3, 20, 50)]
    [InlineData(AddEffectType.ReduceCurrentDamage, 0.3, 80, 0)]
    public void An_announced_hit_can_still_be_changed(AddEffectType kind, double first, double second, int taken)
    {
        // The effect is cast from inside the hit, on the attacker's event or the victim's, both
        // raised before life is taken.
        if (kind == AddEffectType.DamageMultiply)
            Pilot.eventDispatcher.AddListener(UnitEvent.TO_HURT_ENEMY, _ => Cast(kind, first, second));
        else
            foe.eventDispatcher.AddListener(UnitEvent.GET_ATTACK, _ => Cast(kind, first, second));
        Hurt(foe, 100);
        Assert.Equal(taken, Lost(foe));
    }

    [Fact]
    public void The_last_pilot_can_stand_up_again_with_her_passives_and_a_monster_is_an_enemy_as_before()
    {
        // Brings its owner back at half life with a Gift, once only because of TriggerTimes.
        Define(new SkillSpecialEffectData
        {
            ID = Gift,
            EffectTriggerEvent = EffectTriggerEvent.SelfDie,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.Revive,
            AddEffectPara = [0.5, 0, Gift],
            TriggerTimes = 1,
        });
        Define(new TrunkSkillData { ID = Gift, TrunkSkillType = TrunkSkillType.Passive, SkillSpecialEffectID = [Gift, Mark] });
        Define(new SkillSpecialEffectData
        {
            ID = Mark,
            EffectTriggerEvent = EffectTriggerEvent.GetHurt,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.AddBuff,
            AddEffectPara = [Mark],
        });
        foreach (var unit in new BaseUnit[] { Pilot, foe })
        {
            unit.skillManager.CreateSkills([Gift]);
            Hurt(unit, 999_999, by: unit == foe ? Pilot : foe);
            Seconds(1);
            Assert.Equal((false, 1), (unit.isDead, Stacks(unit, Gift)));
            Assert.Equal(0.5f, unit.HPData.HpRatio, 0.01f);
            // Layers gained up to here are cleared, so the single Mark after the next hit proves
            // that the passive works after the revival.
            unit.buffManager.Clear();
            Hurt(unit, 1, by: unit == foe ? Pilot : foe);
            Assert.Equal(1, Stacks(unit, Mark));
        }

        // She was the only pilot, yet her death must not have ended the level, and the foe must be
        // listed as an enemy exactly once.
        Assert.Equal(LevelStatus.Running, Level.levelStatus);
        Assert.Equal([foe], Units.enemys);
        // Its one revival is spent, so this time it stays dead.
        Hurt(foe, 999_999);
        Assert.True(foe.isDead);
    }

    /// <summary>
    /// Protection lasts 1500 ms from the first hit. The second hit at 1.4 s still leaves 1 HP and
    /// does not prolong it, as it is over at 1.6 s.
    /// </summary>
    [Fact]
    public void A_deadly_hit_can_be_outlived_for_a_moment()
    {
        foe.eventDispatcher.AddListener<UnitEvent>(UnitEvent.TO_GET_HURT, _ => Cast(AddEffectType.ImmuneDeath, 1500));
        Hurt(foe, 999_999);
        Seconds(1.4f);
        Hurt(foe, 999_999);
        Assert.Equal((false, 1), (foe.isDead, foe.HPData.HP));
        Seconds(0.2f);
        Assert.False(foe.isInvincible);
    }

    [Fact]
    public void The_oldest_summons_go_first()
    {
        MonsterUnit[] summons = [Spawn(Hermit, 40), Spawn(Hermit, 50), Spawn(Hermit, 60)];
        // SetLifeTime also names the owner, which makes these the foe's summons, in order of
        // spawning.
        Array.ForEach(summons, summon => summon.SetLifeTime(0, foe));
        Cast(AddEffectType.RemoveSummons, 2);
        Assert.Equal([true, true, false], summons.Select(summon => summon.isDead));
    }

    /// <summary>
    /// A buff that is not held counts as 0 layers.
    /// </summary>
    private static int Stacks(BaseUnit unit, int buff) => unit.buffManager.GetBuffByID(buff)?.OverlayNumber ?? 0;

    /// <summary>
    /// Both last 2 s and gain a layer when added again. Only the harmful kind is marked as
    /// dispellable.
    /// </summary>
    private static void DefineBuff(int id, BuffEffectType type) => Define(new BuffData
    {
        ID = id,
        BuffState = (int)UnitStates.None,
        BuffEffectType = type,
        BuffDuration = 2000,
        SameBuffType = SameBuffType.Stack,
        IfDispel = type == BuffEffectType.Harmful,
    });

    /// <summary>What a hit of the pilot takes, without spread and without luck.</summary>
    private int Blow()
    {
        var before = foe.HPData.HP;
        var damage = new DamageEffect.DamageEffectData { sourceUnit = Pilot, isDot = true, triggerHurtEvent = false };
        damage.SetPower(Pilot.propertys, new InjuryData { powers = [1] });
        // The same seed before each blow gives the same draws, so two blows can be compared for
        // equality.
        Rng.Seed(1);
        DamageEffect.Deal(damage, foe);
        // This is the life really lost, so the foe needs more left than the blow takes.
        return before - foe.HPData.HP;
    }

    /// <summary>
    /// Returns the effect after its first cast, so that a test can cast it again or stop it.
    /// </summary>
    private MultiTargetEffect Cast(AddEffectType kind, params double[] numbers)
    {
        var creation = new GameEffectCreation
        {
            skillAssistType = kind,
            targetType = BattleTargetType.HitTarget,
            paramArray = numbers,
            triggerInfo = hit,
        };
        var effect = new MultiTargetEffect(creation, new(), Pilot.Entity, new SourceData());
        effect.Cast();
        return effect;
    }
}
