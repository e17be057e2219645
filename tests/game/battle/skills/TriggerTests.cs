/*
 * Checks when special effects fire, and that they keep still otherwise. The constructor starts an
 * empty battle, spawns the owner and lets Count add its firings to one shared number. A test gives
 * rows through Give or GiveTo, which number them from Id upwards, then brings the event about and
 * compares firings, which runs on through the whole test and is not reset between steps. Where the
 * Pilot holds the effect, Count has to be called for her as well.
 */
namespace Tideward.Tests.Battles;

public sealed class TriggerTests : BattleTest
{
    private const int Id = 9001, Marking = 210400;

    private readonly MonsterUnit owner;
    private int firings;

    public TriggerTests()
    {
        StartEmpty(1);
        owner = Spawn(Reefer, Pilot.Position.X + 60);
        Count(owner);
    }

    /// <summary>
    /// The hits fall at 0, 1, 2, 3, 4 and 5 seconds. A rest of 1500 ms lets those at 0, 2 and 4
    /// through, which makes 3; a limit of 2 stops after the first two.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 6)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(1, 1500, 0, 3)]
    [InlineData(1, 0, 2, 2)]
    public void Chance_cool_down_and_limit_thin_out_six_hits_a_second_apart(float chance, int coolDown, int limit, int expected)
    {
        Give(new SkillSpecialEffectData
        {
            EffectTriggerEvent = EffectTriggerEvent.GetHurt,
            SkillTriggerProb = chance,
            SkillTriggerCD = coolDown,
            TriggerTimes = limit,
        });
        for (var hit = 0; hit < 6; hit++)
        {
            Hurt(owner, 1);
            Seconds(1);
        }

        Assert.Equal(expected, firings);
    }

    /// <summary>Who strikes wears super armour, and the next may not.</summary>
    [Fact]
    public void A_stun_that_nobody_has_taken_costs_neither_rest_nor_its_one_time()
    {
        const int Stun = 1;
        // With a rest of a minute and a single use, the second hit could not fire if the first had
        // spent either of them.
        Give(new SkillSpecialEffectData
        {
            EffectTriggerEvent = EffectTriggerEvent.GetHurt,
            EffectTargetType = EffectTargetType.Attacker,
            AddEffectType = AddEffectType.AddBuff,
            AddEffectPara = [Stun],
            SkillTriggerCD = 60_000,
            TriggerTimes = 1,
        });
        // The Pilot is the one who strikes in Hurt, so the armour goes on her and not on the owner
        // who holds the effect.
        Pilot.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        Hurt(owner, 1);
        Assert.Equal((0, false), (firings, Pilot.stateManager[UnitStates.Stun]));

        Pilot.stateManager.RemoveStateFlag(UnitStates.SuperArmor, this);
        Hurt(owner, 1);
        Assert.Equal((1, true), (firings, Pilot.stateManager[UnitStates.Stun]));
    }

    [Fact]
    public void A_good_deed_is_a_comrades_gift_or_healing()
    {
        const int Gift = 9002, Harm = 9003;
        Define(new BuffData { ID = Gift, BuffState = (int)UnitStates.None, BuffEffectType = BuffEffectType.Beneficial });
        Define(new BuffData { ID = Harm, BuffState = (int)UnitStates.None, BuffEffectType = BuffEffectType.Harmful });
        Give(new SkillSpecialEffectData { EffectTriggerEvent = EffectTriggerEvent.GoodDeed });
        // The number runs on from case to case, so the one gift that counts comes last. Removing
        // the buff after each turn makes the next one arrive as new.
        foreach (var (id, giver, expected) in new[] { (Gift, (BaseUnit)owner, 0), (Harm, Pilot, 0), (Gift, Pilot, 1) })
        {
            owner.buffManager.Add(id, giver.Entity);
            owner.buffManager.RemoveBuffByID(id);
            Assert.Equal(expected, firings);
        }

        // A full hull has nothing to thank for.
        Life.Heal(owner, 5, Pilot);
        // Nine leaves room for both heals: the owner's own 5 still leaves 4 missing, so the
        // Pilot's heal has something to mend.
        Hurt(owner, 9);
        Life.Heal(owner, 5, owner);
        Assert.Equal(1, firings);
        Life.Heal(owner, 5, Pilot);
        Assert.Equal(2, firings);
    }

    [Fact]
    public void Falling_through_a_share_fires_once_and_a_condition_asks_each_time()
    {
        Give(
            new() { EffectTriggerEvent = EffectTriggerEvent.HpRatioBelow, SkillTriggerrPara = [0.85] },
            new()
            {
                EffectTriggerEvent = EffectTriggerEvent.GetHurt,
                EffectImpactCondition = EffectImpactCondition.SelfHp,
                SkillTriggerrPara = [0, 0.85],
            });
        // The hits leave 0.9, 0.8, 0.7 and 0.6 of the hull. The share of 0.85 is crossed once, by
        // the second hit. The condition is asked while the hurt is told, before the hit points
        // change, so it sees 1, 0.9, 0.8 and 0.7 and passes on the third and fourth. That gives 0,
        // 1, 2 and 3 in all.
        foreach (var expected in new[] { 0, 1, 2, 3 })
        {
            Hurt(owner, owner.HPData.MaxHP / 10);
            Assert.Equal(expected, firings);
        }
    }

    [Fact]
    public void An_effect_that_follows_itself_does_not_run_away()
    {
        // The second row gets the ID Id + 1 and so follows the first row and itself. The hurt
        // fires the first, that fires the second, and the count must stop at 2.
        Give(
            new() { EffectTriggerEvent = EffectTriggerEvent.GetHurt },
            new() { EffectTriggerEvent = EffectTriggerEvent.FollowEffect, SkillTriggerrPara = [Id, Id + 1] });
        Hurt(owner, 1);
        Assert.Equal(2, firings);
    }

    [Theory]
    [InlineData(EffectTriggerEvent.GetAttack)]
    [InlineData(EffectTriggerEvent.HpChange, 0.0, 0.5)]
    [InlineData(EffectTriggerEvent.GetDeadlyAttack)]
    [InlineData(EffectTriggerEvent.SelfDie)]
    [InlineData(EffectTriggerEvent.HitTarget)]
    [InlineData(EffectTriggerEvent.HurtEnemy)]
    [InlineData(EffectTriggerEvent.Critical)]
    [InlineData(EffectTriggerEvent.GetCritical)]
    [InlineData(EffectTriggerEvent.Dodge)]
    [InlineData(EffectTriggerEvent.KillUnit)]
    [InlineData(EffectTriggerEvent.EnemyUnitDie)]
    [InlineData(EffectTriggerEvent.SummonHurtEnemy)]
    [InlineData(EffectTriggerEvent.AllyDead)]
    [InlineData(EffectTriggerEvent.AllyGetAttack)]
    [InlineData(EffectTriggerEvent.AllyBuffEnd)]
    [InlineData(EffectTriggerEvent.AddBuff)]
    [InlineData(EffectTriggerEvent.BuffChange)]
    [InlineData(EffectTriggerEvent.BuffEnd)]
    [InlineData(EffectTriggerEvent.BuffNumChange)]
    [InlineData(EffectTriggerEvent.TreatTarget)]
    [InlineData(EffectTriggerEvent.SkillAnimationNode)]
    [InlineData(EffectTriggerEvent.TimeInterval, 1500.0)]
    public void A_kind_waits_for_its_own_event(EffectTriggerEvent kind, params double[] numbers)
    {
        // The foe is put in the player's camp to be an enemy of the owner, while the ally keeps
        // the camp a spawned monster has.
        var ally = Spawn(Vendor, owner.Position.X, z: 15);
        var foe = Spawn(Vendor, owner.Position.X, z: -15, camp: Camp.Player);
        Give(new SkillSpecialEffectData { EffectTriggerEvent = kind, SkillTriggerrPara = numbers });
        // A quiet second first shows that the trigger does not fire just for being given. It is
        // also short of the 1500 ms of TimeInterval, which falls due in the further second that
        // BringAbout waits.
        Seconds(1);
        Assert.Equal(0, firings);

        // BringAbout only picks the deed and returns it; the second pair of brackets carries it
        // out.
        BringAbout(kind, ally, foe)();

        // A new buff is two changes: its first stack, and its coming.
        Assert.Equal(kind == EffectTriggerEvent.BuffChange ? 2 : 1, firings);
    }

    [Fact]
    public void Whom_she_protects_does_not_fall_as_an_enemy()
    {
        Count(Pilot);
        GiveTo(Pilot, new SkillSpecialEffectData { EffectTriggerEvent = EffectTriggerEvent.EnemyUnitDie });
        // The friendly one falls first and must leave the count at 0, so the 1 after the second
        // death belongs to the evil one alone.
        foreach (var (camp, expected) in new[] { (Camp.NeutralFriendly, 0), (Camp.Evil, 1) })
        {
            Spawn(Vendor, camp: camp).DieCompel(null, false, false);
            Frames(2);
            Assert.Equal(expected, firings);
        }
    }

    [Theory]
    [InlineData(EffectTriggerEvent.NormalAttack)]
    [InlineData(EffectTriggerEvent.ContinuousAttack, 300.0)]
    [InlineData(EffectTriggerEvent.SkillCastEnd)]
    [InlineData(EffectTriggerEvent.HitAlly)]
    public void A_pilots_kind_fires_only_once_she_fights(EffectTriggerEvent kind, params double[] numbers)
    {
        Count(Pilot);
        // HitAlly needs a comrade whom she can hit, so one stands 40 ahead of her at her own
        // depth.
        Spawn(Vendor, Pilot.Position.X + 40, Pilot.Position.Z, camp: Camp.Player);
        GiveTo(Pilot, new SkillSpecialEffectData { EffectTriggerEvent = kind, SkillTriggerrPara = numbers });
        Seconds(1);
        Assert.Equal(0, firings);

        // A skill that is ready at once keeps SkillCastEnd from having to wait out the cool-down.
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        // When she first strikes or casts depends on how she fights by herself, so the test waits
        // for the first firing and does not count them.
        Until(() => firings > 0, seconds: 30);
    }

    [Theory]
    [InlineData(Id, 1)]
    [InlineData(Id + 1, 0)]
    public void A_trigger_on_skill_damage_means_its_own_skill(int struckWith, int expected)
    {
        Define(new SkillSpecialEffectData
        {
            ID = Id,
            EffectTriggerEvent = EffectTriggerEvent.HurtEnemy,
            EffectTriggerTypeCondition = EffectTriggerTypeCondition.Skill,
        });
        Define(new TrunkSkillData { ID = Id, TrunkSkillType = TrunkSkillType.Passive, SkillSpecialEffectID = [Id] });
        // The effect comes in through a skill here and not through AddSkillEffect, because the
        // trigger compares the skill that owns it with the skillID of the damage. Damage from Id
        // fires it, the same damage from Id + 1 does not.
        owner.skillManager.CreateSkills([Id]);

        DamageEffect.Deal(
            new()
            {
                directDamage = true,
                powerData = new() { extraAttack = 1 },
                sourceUnit = owner,
                sourceData = new() { sourceType = SourceType.Driver, skillID = struckWith },
            },
            Pilot);

        Assert.Equal(expected, firings);
    }

    [Fact]
    public void The_start_of_the_battle_is_not_waited_for_by_who_comes_later()
    {
        // The battle has been running since the constructor, so the effect must fire at the moment
        // it is given.
        Give(new SkillSpecialEffectData { EffectTriggerEvent = EffectTriggerEvent.BattleStart });
        Assert.Equal(1, firings);
    }

    [Fact]
    public void A_bonus_holds_only_while_its_trigger_does_and_takes_its_extra_along()
    {
        const int ExtraAttack = 28;
        var bonus = new SkillSpecialEffectData
        {
            EffectTriggerEvent = EffectTriggerEvent.HpChange,
            SkillTriggerrPara = [0, 0.5],
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.PassivePropertyBonus,
            AddEffectPara = [ExtraAttack, 10],
        };
        // The effect is built straight from the row, without an ID or a definition, so the test
        // itself can add the extra and switch it on.
        var effect = SkillSpecialEffect.Create(new(bonus, 0, new()), owner.Node, owner.Entity);
        // The extra uses the same row again, so the 20 below is 10 from the effect and 10 from its
        // extra.
        effect.AddExtraGameEffect(new(bonus, 0, new()));
        effect.Enable = true;

        // Losing two thirds leaves about a third of the hull, inside the range of 0 to 0.5. The
        // repair afterwards lifts it out again, and both tens must go.
        Hurt(owner, owner.HPData.MaxHP * 2 / 3);
        Assert.Equal(20, owner.propertys.GetProperty(ExtraAttack));
        owner.HPData.AddHP(owner.HPData.MaxHP);
        Assert.Equal(0, owner.propertys.GetProperty(ExtraAttack));
    }

    [Fact]
    public void Kinds_that_are_built_in_code_hear_a_cast_a_shot_and_a_fall()
    {
        // Watch, at the end of the method, fills this list. Each trigger may fire once, so the
        // length of the list tells how far the sequence has come.
        var heard = new List<string>();
        Watch(new CastActiveSkillTrigger(), Pilot);
        Watch(new EquipEnterStateTrigger(), Pilot, (int)EquipPartType.Arm, (int)EquipStates.ShootFire);
        Watch(new CampUnitNumerChangeTrigger(), owner);

        // The target is set by hand, since nothing else here has made her pick one before the
        // cast.
        Pilot.aiManager.target = owner;
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Pilot.skillManager.CastSkill(0);
        Until(() => heard.Count == 1);
        InputFeed.Press(Key.J);
        Until(() => heard.Count == 2);
        // A trigger's text is built from its numbers, so this also checks that Arm and ShootFire
        // were read from the parameters in that order.
        Assert.Equal(["释放主动技能触发", "Arm进入状态ShootFire触发"], heard);

        Pilot.DieCompel(null, false, true);
        Assert.Equal("指定阵营单位数量变化触发", heard[^1]);

        void Watch(AbstractUnitTrigger trigger, BaseUnit unit, params double[] numbers)
        {
            trigger.Init(new TriggerCreation { conditionParams = numbers, triggerTimes = 1 }, unit.Entity).Enabled = true;
            trigger.OnTrigger += _ => heard.Add($"{trigger}");
        }
    }

    /// <summary>
    /// Returns the deed that should set off the given kind exactly once. HpChange and the deadly
    /// kinds first strike for 1, which must not fire, and then for enough. Critical hits and dodges
    /// are made certain through a named property, so chance plays no part. Kinds without a line of
    /// their own, such as TimeInterval, merely let a second pass.
    /// </summary>
    private Action BringAbout(EffectTriggerEvent kind, MonsterUnit ally, MonsterUnit foe) => kind switch
    {
        EffectTriggerEvent.GetAttack => () => Strike(foe, owner),
        EffectTriggerEvent.HpChange => () => Array.ForEach([1, owner.HPData.MaxHP * 2 / 3], damage => Strike(foe, owner, damage)),
        EffectTriggerEvent.GetDeadlyAttack or EffectTriggerEvent.SelfDie =>
            () => Array.ForEach([1, owner.HPData.MaxHP], damage => Strike(foe, owner, damage)),
        EffectTriggerEvent.HitTarget or EffectTriggerEvent.HurtEnemy => () => Strike(owner, foe),
        EffectTriggerEvent.Critical => () => Strike(owner, foe, certain: "附加暴击几率"),
        EffectTriggerEvent.GetCritical => () => Strike(foe, owner, certain: "附加暴击几率"),
        EffectTriggerEvent.Dodge => () => Strike(foe, owner, certain: "附加闪避几率", of: owner),
        EffectTriggerEvent.KillUnit or EffectTriggerEvent.EnemyUnitDie => () => Strike(owner, foe, foe.HPData.MaxHP),
        EffectTriggerEvent.SummonHurtEnemy => () => Strike(AsSummon(ally), foe),
        EffectTriggerEvent.AllyDead => () => Strike(foe, ally, ally.HPData.MaxHP),
        EffectTriggerEvent.AllyGetAttack => () => Strike(foe, ally),
        EffectTriggerEvent.AllyBuffEnd => () => ally.buffManager.Add(Marking, ally.Entity)!.Stop(),
        EffectTriggerEvent.AddBuff or EffectTriggerEvent.BuffChange => () => owner.buffManager.Add(Marking, ally.Entity),
        EffectTriggerEvent.BuffEnd => () => owner.buffManager.Add(Marking, ally.Entity)!.Stop(),
        EffectTriggerEvent.BuffNumChange => () => ally.buffManager.Add(Marking, owner.Entity),
        EffectTriggerEvent.TreatTarget => () => Heal(ally),
        EffectTriggerEvent.SkillAnimationNode => () => Lend(owner, new ExcelEffects()).Cast(),
        _ => () => Seconds(1),
    };

    /// <summary>
    /// The owner gives the same heal twice, once with a skill as its source and once without.
    /// TreatTarget is expected to fire for one of the two, not for both.
    /// </summary>
    private void Heal(BaseUnit patient)
    {
        Define(new BuffData { ID = Id, BuffState = (int)UnitStates.FixedHeal, BuffEffectPara = [5] });
        patient.buffManager.Add(Id, owner.Entity, new SourceData { skillID = Id });
        patient.buffManager.Add(Id, owner.Entity, new SourceData());
    }

    /// <summary>
    /// Naming the owner in SetLifeTime is what makes the unit a summon, so that its hits are also
    /// told to the owner.
    /// </summary>
    private MonsterUnit AsSummon(MonsterUnit unit)
    {
        unit.SetLifeTime(0, owner);
        return unit;
    }

    /// <summary>
    /// Counts the IDs from Id to Id + 8, so effects that a unit brings along do not disturb the
    /// number. Every unit counted adds to the same firings.
    /// </summary>
    private void Count(BaseUnit unit) => unit.eventDispatcher.AddListener(
        UnitEvent.TRIGGER_SPECIAL_EFFECT, fired => firings += fired.skillSpecialEffectID is >= Id and < Id + 9 ? 1 : 0);

    private void Give(params SkillSpecialEffectData[] rows) => GiveTo(owner, rows);

    /// <summary>
    /// Replaces the ID of each row with Id plus its place, so the second row is 9002. More than
    /// nine rows would run past what Count listens for.
    /// </summary>
    private static void GiveTo(BaseUnit unit, params SkillSpecialEffectData[] rows)
    {
        foreach (var (index, row) in rows.Index())
        {
            row.ID = Id + index;
            Define(row);
        }

        // Effects are added only after the whole set is defined, since one row may name another by
        // its ID, as FollowEffect does.
        foreach (var row in rows)
            unit.skillManager.AddSkillEffect(row.ID);
    }
}
