namespace Tideward.Tests.Battles;

/// <summary>What each kind of game effect does, cast by the pilot on an elite whom she has just hit for 101.</summary>
public sealed class EffectKindTests : BattleTest
{
    private const int MaxHp = 21, Attack = 25, ExtraAttack = 28;
    private const int Mark = 9001, Gift = 9002;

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

        Assert.Equal([attack, attack, 0], [Lost(foe), Lost(near), Lost(far)]);
    }

    [Theory]
    [InlineData(AddEffectType.ReflectDamage, 0.3, 30, 0)]
    [InlineData(AddEffectType.LifeSteal, 0.3, 0, 30)]
    [InlineData(AddEffectType.LifeSteal, 0.001, 0, 1)]
    [InlineData(AddEffectType.AbsorbHeal, 0.001, 0, 0)]
    public void A_share_of_the_hit_is_dealt_or_healed(AddEffectType kind, double share, int dealt, int healed)
    {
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
        Assert.Equal(before + 21, Pilot.propertys.GetProperty(ExtraAttack));
    }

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

        Assert.Equal(plain * (1 + bonus / attack), Blow(), 2f);
        Assert.Equal(plain, Blow());
    }

    [Fact]
    public void A_bonus_against_the_afflicted_counts_only_while_both_last()
    {
        var plain = Blow();
        hit.beatedUnit = Pilot.Entity;
        var bonus = Cast(AddEffectType.TargetStatePropertyBonus, (int)BuffEffectType.Harmful, Attack, 50);
        Assert.Equal(plain, Blow());

        foe.buffManager.Add(Mark, Pilot.Entity);
        Assert.True(Blow() > plain);
        bonus.Stop();
        Assert.Equal(plain, Blow());
    }

    [Theory]
    [InlineData(AddEffectType.PurgeNegative, new double[0], 0, 1)]
    [InlineData(AddEffectType.DispelPositive, new double[0], 1, 0)]
    [InlineData(AddEffectType.RemoveBuff, new double[] { Gift }, 1, 0)]
    [InlineData(AddEffectType.AddBuffRandomTimes, new double[] { Mark }, 2, 1)]
    [InlineData(AddEffectType.AddRandomBuffs, new double[] { 1, 0, 3, 5, Gift }, 1, 4)]
    public void Buffs_come_and_go(AddEffectType kind, double[] numbers, int marks, int gifts)
    {
        Cast(AddEffectType.AddBuff, Mark, Gift);
        Cast(kind, numbers);
        Assert.Equal((marks, gifts), (Stacks(foe, Mark), Stacks(foe, Gift)));
    }

    [Fact]
    public void Enough_stacks_bring_a_second_buff_and_a_harmful_one_can_be_sent_back()
    {
        var stacking = Cast(AddEffectType.AddBuffByLayers, Mark, 2, Gift);
        Assert.Equal(0, Stacks(foe, Gift));
        stacking.Cast();
        Assert.Equal(1, Stacks(foe, Gift));

        foe.buffManager.Clear();
        (hit.eventType, hit.buff) = (UnitEvent.ADD_BUFF, Pilot.buffManager.Add(Mark, foe.Entity));
        Cast(AddEffectType.ReflectDebuff);
        Assert.Equal((0, 1), (Stacks(Pilot, Mark), Stacks(foe, Mark)));
    }

    [Theory]
    [InlineData(AddEffectType.RefreshDebuff)]
    [InlineData(AddEffectType.RefreshBuff)]
    public void A_refreshed_buff_lasts_its_whole_time_again(AddEffectType kind)
    {
        Cast(AddEffectType.AddBuff, Mark, Gift);
        Seconds(1.5f);
        Cast(kind, Mark);
        Seconds(1.5f);
        Assert.Equal((1, 0), (Stacks(foe, Mark), Stacks(foe, Gift)));
    }

    private static int Stacks(BaseUnit unit, int buff) => unit.buffManager.GetBuffByID(buff)?.OverlayNumber ?? 0;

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
        Rng.Seed(1);
        DamageEffect.Deal(damage, foe);
        return before - foe.HPData.HP;
    }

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
