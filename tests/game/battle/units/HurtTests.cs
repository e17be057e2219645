/*
 * Follows hits from the attacker through defences, events and armour to what they change on either
 * side. The constructor starts an empty battle with Mio and puts a Vendor in front of her as the
 * target. Most tests set named properties to make an outcome certain, deal a fixed number through
 * Strike and read hit points or gauges. Hear records what units are told, and has to be called
 * before the hit that is to be heard.
 */
namespace Tideward.Tests.Battles;

/// <summary>A hit on its way through a unit.</summary>
public sealed class HurtTests : BattleTest
{
    /// <summary>
    /// The order in this list does not matter to the tests: Hear notes events in the order in which
    /// they are sent.
    /// </summary>
    private static readonly EventName<UnitEvent>[] HurtEvents =
    [
        UnitEvent.TO_HURT_ENEMY, UnitEvent.CREATE_DAMAGE, UnitEvent.DODGE, UnitEvent.BE_DODGE, UnitEvent.GET_ATTACK,
        UnitEvent.TO_GET_HURT, UnitEvent.CREATE_REAL_HURT, UnitEvent.BE_CRITICAL, UnitEvent.CRITICAL, UnitEvent.HURT_ENEMY,
        UnitEvent.SUMMOR_HURT_ENEMY, UnitEvent.GET_HURT, UnitEvent.HP_CHANGE, UnitEvent.KILL_UNIT, UnitEvent.DIE,
    ];

    private const int FirstPier = 2118;

    private readonly MonsterUnit target;

    public HurtTests()
    {
        StartEmpty(Mio);
        target = Spawn(Vendor, x: 40);
    }

    /// <summary>
    /// Both units are heard in one list, so each text shows their events interleaved. A dodge ends
    /// with a change of hit points being told though none are lost. Immunity ends the chain after
    /// the attack is told. A quiet hit still takes life but leaves out the events of hurting and
    /// being hurt.
    /// </summary>
    [Theory]
    [InlineData("plain", "即将伤害敌人 生成伤害 受到攻击 即将受到伤害 生成实际伤害 伤害敌人 受到伤害 血量变化", true)]
    [InlineData("critical", "即将伤害敌人 生成伤害 受到攻击 即将受到伤害 生成实际伤害 被暴击 暴击 伤害敌人 受到伤害 血量变化", true)]
    [InlineData("dodged", "即将伤害敌人 生成伤害 闪避 被闪避 血量变化", false)]
    [InlineData("immune", "即将伤害敌人 生成伤害 受到攻击", false)]
    [InlineData("quiet", "生成伤害 受到攻击 生成实际伤害 血量变化", true)]
    public void Both_sides_are_told_step_by_step(string kind, string told, bool takesLife)
    {
        // A chance of exactly 1 or 0 takes luck out of the order of events.
        Pilot.propertys.SetProperty("总暴击几率", kind == "critical" ? 1 : 0);
        target.propertys.SetProperty("总闪避几率", kind == "dodged" ? 2 : 0);
        if (kind == "immune")
            target.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        var heard = Hear(Pilot, target);
        var hit = new DamageEffect.DamageEffectData { sourceUnit = Pilot, triggerHurtEvent = kind != "quiet" };
        hit.SetPower(Pilot.propertys, new() { powers = [0.1f] });
        DamageEffect.Deal(hit, target);
        Assert.Equal((told, takesLife), (string.Join(' ', heard), target.HPData.HpRatio < 1));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void Only_a_hit_that_lands_gives_its_debuff(float dodge, bool isStunned)
    {
        target.propertys.SetProperty("总闪避几率", dodge);
        // Debuff 1 is the one that stuns, so the state of the target tells whether it was given.
        var hit = new DamageEffect.DamageEffectData { sourceUnit = Pilot, debuffIDs = { new(1) } };
        hit.SetPower(Pilot.propertys, new() { powers = [0.1f] });

        DamageEffect.Deal(hit, target);

        Assert.Equal(isStunned, target.stateManager[UnitStates.Stun]);
    }

    /// <summary>
    /// Of 100, a quarter less leaves 75, but the defence against bosses does nothing against a
    /// Hermit. A reduction of 2 would take more than the whole hit, and 1 still gets through. A
    /// certain block leaves 90.
    /// </summary>
    [Theory]
    [InlineData(Reefer, "受精英伤害减少百分比", 0.25f, 75)]
    [InlineData(Boss, "受BOSS伤害减少百分比", 0.25f, 75)]
    [InlineData(Hermit, "受BOSS伤害减少百分比", 0.25f, 100)]
    [InlineData(Hermit, "整体减伤", 2, 1)]
    [InlineData(Hermit, "格挡率", 1, 90)]
    public void A_pilots_defences_lower_what_she_takes(int monsterID, string defence, float value, int taken)
    {
        var attacker = Spawn(monsterID);
        // Blocking is switched off before the defence is set; the other way round the row that
        // tests blocking would lose its value.
        Pilot.propertys.SetProperty("格挡率", 0);
        Pilot.propertys.SetProperty(defence, value);
        Strike(attacker, Pilot, 100);
        Assert.Equal(taken, Lost(Pilot));
    }

    /// <summary>
    /// The bonus of 0.5 turns 100 into 150 when the source is Driver and leaves 100 when it is
    /// Weapon.
    /// </summary>
    [Theory]
    [InlineData("技能伤害提升百分比", SourceType.Driver, 150)]
    [InlineData("技能伤害提升百分比", SourceType.Weapon, 100)]
    public void A_bonus_for_skills_is_none_for_weapons(string bonus, SourceType source, int taken)
    {
        Pilot.propertys.AddProperty(bonus, 0.5f);
        Strike(Pilot, target, 100, source: source);
        Assert.Equal(taken, Lost(target));
    }

    [Fact]
    public void To_interrupt_one_who_stands_twice_as_firm_takes_twice_the_power()
    {
        // Read before the resistance is raised. The limit is then twice this value, between the
        // 1.9 and the 2.1 tried below.
        var usual = Pilot.equipManager.Solidness;
        Pilot.propertys.SetProperty("硬直抗性提高", 1);
        var state = Pilot.Node.Get<UnitHurtState>()!;
        Assert.Equal((false, true), (state.IsHeavyAttack(1.9f * usual), state.IsHeavyAttack(2.1f * usual)));
    }

    [Theory]
    [InlineData(Hermit, 0.3f, 1, true)]
    [InlineData(FirstPier, 0.001f, 0.05f, false)]
    public void A_body_that_fills_much_of_the_picture_only_shimmers_when_it_is_hit_and_seldom(
        int monsterID, float least, float most, bool isOften)
    {
        var body = Spawn(monsterID, x: 30);
        Assert.InRange(LightOfBlow(), least, most);
        // The second blow comes 0.2 seconds after the first: the Hermit lights up again, while the
        // pier must stay dark.
        Seconds(0.2f);
        Assert.Equal(isOften, LightOfBlow() > 0);

        float LightOfBlow()
        {
            body.equipManager.Flinch(1);
            return body.Node.GetAllBelow<SkeletonDrawer>().Max(static part => part.AddedColor.R);
        }
    }

    [Fact]
    public void A_shot_that_lands_after_its_shooters_fall_does_not_heal_her()
    {
        Pilot.propertys.AddProperty("吸血概率", 1);
        Pilot.propertys.AddProperty("吸血比例", 1);
        // She would win back all 100 of the next hit, were she still alive to be healed.
        Strike(target, Pilot, 999_999);
        Strike(Pilot, target, 100, source: SourceType.Weapon);
        Assert.Equal((true, 0), (Pilot.isDead, Pilot.HPData.HP));
    }

    [Fact]
    public void A_pilots_skill_charges_as_she_is_hurt()
    {
        var skill = Pilot.skillManager.ActiveSkill!;
        skill.Power = 0;
        Strike(target, Pilot, Pilot.HPData.MaxHP / 2);
        var once = skill.Power;
        Assert.True(once > 0);
        Strike(target, Pilot, Pilot.HPData.MaxHP / 4);
        // A quarter of the hull adds half of what half the hull gave, so the total is 1.5 times
        // the first gain, within two percent of it.
        Assert.Equal(once * 1.5f, skill.Power, once * 0.02f);
    }

    [Fact]
    public void What_a_summons_summon_does_counts_for_the_pilot_and_feeds_her()
    {
        var (middle, striker) = (Spawn(Hermit), Spawn(Hermit, x: 25));
        // The striker belongs to middle and middle to the Pilot, so the hit has to climb two
        // steps.
        middle.SetLifeTime(0, Pilot);
        striker.SetLifeTime(0, middle);
        Pilot.propertys.AddProperty("吸血概率", 1);
        Pilot.propertys.AddProperty("吸血比例", 0.01f);
        Pilot.HPData.SetCurrentHP(100);
        // Listening starts after the hit points are set, which keeps that change out of the list.
        var (top, between) = (Hear(Pilot), Hear(middle));
        Strike(striker, target, 20_000);
        Assert.Equal("生成伤害 生成实际伤害 伤害敌人 召唤物造成伤害 血量变化 杀死单位", string.Join(' ', top));
        // One percent of 20,000 is 200, on top of the 100 she had. The summon in between is told
        // nothing.
        Assert.Equal((0, 300), (between.Count, Pilot.HPData.HP));
    }

    [Fact]
    public void A_monsters_armour_breaks_once_and_a_pilots_absorbs_and_grows_back()
    {
        var breaks = 0;
        Pilot.eventDispatcher.AddListener(UnitEvent.BREAK_ENEMY_ARMOR, _ => breaks++);
        // Three hits of 30 go on past the break, which must still be told once.
        for (var hits = 0; hits < 3; hits++)
            Strike(Pilot, target, 1, armorBreak: 30);
        Assert.Equal(1, breaks);

        var armor = Pilot.armorEnduranceManagerPlayer;
        armor.Init(1000, recovery: 3, recoveryOnBreak: 5, showArmorBar: true);
        // Nothing of the 300 passes through, and 700 remain. After 3.5 seconds, half a second past
        // the recovery time of 3, it has grown back to about 800.
        Assert.Equal(0, armor.LoseArmorEndurance(0, 300));
        Seconds(3.5f);
        Assert.Equal(800, armor.CurrentEnduranceValue, 10f);
        // The loss is 100 more than the armour holds, and that rest is returned as what it could
        // not absorb.
        Assert.Equal(100, armor.LoseArmorEndurance(0, armor.CurrentEnduranceValue + 100), 0.01f);
        // Broken armour is still down at 4.9 seconds and whole again at 5.1, as the 5 given to
        // Init asks.
        Seconds(4.9f);
        Assert.True(armor.IsBreaked);
        Seconds(0.2f);
        Assert.Equal((false, 1000), (armor.IsBreaked, armor.CurrentEnduranceValue));
    }

    [Fact]
    public void Hurts_feed_power_and_rage_and_spending_holds_the_gains_up_for_a_second()
    {
        var (power, rage) = (target.powerManager, target.rageManager);
        Strike(Pilot, target, 1);
        Assert.Equal((201, 350), (power.power, rage.rage));
        // 500 is more than the 201 there are, so it is refused and takes nothing. The 200 then
        // leave 1, and rage falls from 350 to 300.
        Assert.Equal((false, true, true), (power.Spend(500), power.Spend(200), rage.Spend(50)));
        Strike(Pilot, target, 1);
        // Power stays at 1 because it was spent a moment ago, while rage gains its 350 again. Once
        // the second is over, the next hit brings 200 power.
        Assert.Equal((1, 650), (power.power, rage.rage));
        Seconds(1.1f);
        Strike(Pilot, target, 1);
        Assert.Equal(201, power.power);
    }

    [Fact]
    public void A_combo_counts_hits_until_five_seconds_pass_without_one()
    {
        var combo = Pilot.Node.Add<ComboManager>();
        combo.OnUnitStart();
        for (var hits = 0; hits < 3; hits++)
        {
            Strike(Pilot, target, 1);
            // The waits are 0, 3 and 6 seconds. The gap of 3 keeps the combo alive up to 3 hits,
            // and the last wait ends it, so the count is 0 while the statistic keeps 3.
            Seconds(hits * 3);
        }

        Assert.Equal((0, 3), (combo.count, Battle.instance.battleStatistic.GetComboTime()));
    }

    [Fact]
    public void One_who_is_kept_standing_falls_later_to_the_one_who_struck_her()
    {
        target.stateManager.AddStateFlag(UnitStates.CorpseHit, this);
        Strike(Pilot, target, 99_999);
        Assert.Equal((false, false), (target.isDead, target.isInControl));
        // Listening begins only now, so the kill that is heard comes from lifting the flag and not
        // from the strike.
        var heard = Hear(Pilot);
        target.stateManager.RemoveStateFlag(UnitStates.CorpseHit, this);
        Assert.Equal([UnitEvent.KILL_UNIT], heard);
    }

    [Fact]
    public void Repair_ticks_at_its_interval_and_a_snapshot_brings_the_old_numbers_back()
    {
        var before = target.propertys.GetPropertysState();
        var attack = target.propertys.GetProperty("总攻击");
        target.propertys.AddProperty("基础攻击", 100);
        // The snapshot goes back before the repair is added, since it would otherwise wipe that
        // out too.
        target.propertys.SetPropertysState(before);
        target.propertys.AddProperty("自我修复", 0.1f);
        target.HPData.SetCurrentHP(1);
        Seconds(2.5f * Battle.configData.lifeRegenInterval);
        // In 2.5 intervals repair ticks twice, each time for a tenth of the full hull, on top of
        // the 1 that was left. The tenth is rounded down before it is doubled.
        Assert.Equal((attack, 1 + target.HPData.MaxHP / 10 * 2), (target.propertys.GetProperty("总攻击"), target.HPData.HP));
    }

    /// <summary>
    /// Deals the number as it stands, without the attacker's attack power, so tests can reckon with
    /// exact losses. Bonuses and defences still apply, and the source decides which of them do.
    /// </summary>
    private static void Strike(
        BaseUnit attacker, BaseUnit victim, int damage, float armorBreak = 0, SourceType source = SourceType.None)
    {
        var hit = new DamageEffect.DamageEffectData
        {
            directDamage = true,
            powerData = new() { extraAttack = damage },
            armorBreak = armorBreak,
            sourceUnit = attacker,
            sourceData = new() { sourceType = source },
        };
        DamageEffect.Deal(hit, victim);
    }

    /// <summary>
    /// The list is returned empty and fills as events arrive, so callers read it after the hit. One
    /// list serves all the units given, which keeps the order between them.
    /// </summary>
    private static List<string> Hear(params BaseUnit[] units)
    {
        List<string> heard = [];
        foreach (var (unit, name) in units.SelectMany(unit => HurtEvents.Select(name => (unit, name))))
            unit.eventDispatcher.AddListener(name, _ => heard.Add(name));
        return heard;
    }
}
