/*
 * Casts nodes that change power, rage, properties, buffs, damage, thinking or life, and checks the
 * numbers before, during and after. In most tests the Reefer set up by the constructor is the
 * caster, and the pilot is its enemy, so "own side" means the monsters. Lasting nodes are cast,
 * measured and then stopped to see their change taken back. Steps within a test often build on the
 * values that the earlier ones left, so their order matters.
 */
namespace Tideward.Tests.Battles;

/// <summary>Leaves that change what a unit has or may do, cast by an elite on itself.</summary>
public sealed class StateNodeTests : BattleTest
{
    /// <summary>
    /// ExtraAttack is the number under which the theft test reads the property that it raises by
    /// name.
    /// </summary>
    private const int Mark = 9001, Other = 9002, ExtraAttack = 28;

    private readonly MonsterUnit foe;

    public StateNodeTests()
    {
        StartEmpty(Mio);
        foe = Spawn(Reefer, Pilot.Position.X + 30, Pilot.Position.Z);
        // Both buffs carry no unit state, so they serve as bare marks whose presence on a unit can
        // be checked.
        foreach (var id in new[] { Mark, Other })
            Define(new BuffData { ID = id, BuffState = (int)UnitStates.None });
    }

    [Fact]
    public void Power_and_rage_can_be_raised_given_and_spent()
    {
        foe.powerManager.power = foe.rageManager.rage = 100;
        var raise = Lend(foe, Together(
            new UnitPowerGetChange { powerAddRatio = 0.5f, power = 2 }, new UnitRageGetChange { rageAddRatio = 1, rage = 4 }));
        raise.Cast();
        foe.powerManager.Add(10);
        foe.rageManager.Add(10);
        // Each gain is multiplied first and then raised by the flat part: 100 + 10 × 1.5 + 2 = 117
        // power, and 100 + 10 × 2 + 4 = 124 rage.
        Assert.Equal((117, 124), (foe.powerManager.power, foe.rageManager.rage));
        raise.Stop();

        Lend(foe, Together(new UnitRecoverPower { powerRatio = 3 }, new UnitRecoverRage { rageRatio = 5 })).Cast();
        // The raise has been stopped, so exactly 3 and 5 are added. Were it still in force, the 3
        // would have become 6.5.
        Assert.Equal((120, 129), (foe.powerManager.power, foe.rageManager.rage));

        Lend(foe, new UnitSpendRage { power = 29 }).Cast();
        // The 100 is taken at once, which leaves 20 of the 120 power. At 10 per second that lasts
        // two seconds, so the drain still runs at 1.5 and ends soon after.
        var drain = Lend(foe, new UnitSpendPower { power = 100, spendPerSecond = 10 });
        drain.Cast();
        Assert.Equal((20, 100), (foe.powerManager.power, foe.rageManager.rage));
        Seconds(1.5f);
        Assert.True(drain.IsCasting);
        Until(() => !drain.IsCasting, seconds: 1);
        Assert.Equal(0, foe.powerManager.power, 0.5f);
    }

    [Fact]
    public void A_stolen_share_goes_back_with_the_theft()
    {
        // Gives the pilot something to lose; the thief has none of this property itself, so after
        // the theft it holds exactly the stolen 0.3.
        Pilot.propertys.AddProperty("附加攻击", 100);
        var before = Pilot.propertys.GetProperty(ExtraAttack);
        var theft = Lend(foe, new UnitStealProperty { proName = "附加攻击", ratio = 0.3f, targetType = BattleTargetType.EnemySide });
        theft.Cast();
        Assert.Equal(
            (before * 0.7f, before * 0.3f), (Pilot.propertys.GetProperty(ExtraAttack), foe.propertys.GetProperty(ExtraAttack)));
        theft.Stop();
        Assert.Equal((before, 0), (Pilot.propertys.GetProperty(ExtraAttack), foe.propertys.GetProperty(ExtraAttack)));
    }

    [Fact]
    public void A_drawn_buff_is_the_same_for_all_its_targets()
    {
        var friend = Spawn(Hermit, 60);
        // A weight of 0 rules Mark out, which makes the random draw predictable. Whole lists are
        // compared, so each unit must carry Other once and nothing else.
        Lend(foe, new CreateRandomBuff
        {
            buffIDs = [Mark, Other],
            weightCoefficient = [0, 5],
            targetType = BattleTargetType.OwnSide,
        }).Cast();
        Assert.All([foe, friend], unit => Assert.Equal([Other], unit.buffManager.buffs.Select(buff => buff.ID)));
    }

    /// <summary>
    /// The bullet is both Normal and WeaponBullet. A shield against Normal halves its 100 damage,
    /// unless WeaponBullet is excluded, which wins over the match. A shield against Laser does not
    /// match at all.
    /// </summary>
    [Theory]
    [InlineData(BulletFilterType.Normal, BulletFilterType.None, 0.5f)]
    [InlineData(BulletFilterType.Normal, BulletFilterType.WeaponBullet, 1)]
    [InlineData(BulletFilterType.Laser, BulletFilterType.None, 1)]
    public void A_shield_against_a_kind_of_bullet_lets_others_through(
        BulletFilterType against, BulletFilterType except, float passes)
    {
        Lend(foe, new UnitAddReduceSpecialBulletDamageShield
        {
            targetBulletTypes = against,
            excludeBulletTypes = except,
            damageReduceRatio = 0.5f,
            effectDatas = [new() { effectID = PrefabData.Create("AuraShield"), followBoneName = "addon" }],
        }).Cast();
        var hit = new DamageEffect.DamageEffectData
        {
            directDamage = true,
            sourceUnit = Pilot,
            powerData = new() { extraAttack = 100 },
            bulletFilterType = BulletFilterType.Normal | BulletFilterType.WeaponBullet,
        };
        DamageEffect.Deal(hit, foe);
        Assert.Equal(100 * passes, Lost(foe));
        // The look of the shield is expected in all rows, also where the bullet passes unreduced.
        Assert.Contains(Everywhere<DisplayEffect>(), look => look.path == "AuraShield");
    }

    [Fact]
    public void Minds_are_paused_and_casts_broken_off()
    {
        var crab = Spawn(Hermit, 60, thinks: true);
        Frames(3);
        var halt = Lend(Pilot, new StopAllUnitAI());
        halt.Cast();
        // Stopping the minds also takes away the right to move, and Stop has to give back both.
        Assert.Equal((false, false), (crab.aiManager.isAIEnabled, crab.stateManager[UnitStates.CanMove]));
        halt.Stop();
        Assert.Equal((true, true), (crab.aiManager.isAIEnabled, crab.stateManager[UnitStates.CanMove]));

        var pause = Lend(crab, new UnitPauseAI());
        pause.Cast();
        Assert.False(crab.aiManager.isAIEnabled);
        // Mark is defined again, now tied to an effect that stops skills. Once the crab receives
        // it, its running pause is broken off and the thinking that the pause had switched off
        // must come back.
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.None, BuffArtEffectID = Mark });
        Define(new BuffEffectData { ID = Mark, action = new Tideward.Battles.ActionTree.UnitStopSkill() });
        crab.buffManager.Add(Mark, Pilot.Entity);
        Assert.Equal((true, false), (crab.aiManager.isAIEnabled, pause.IsCasting));
    }

    [Fact]
    public void A_skill_can_fill_its_own_gauge_again()
    {
        var skill = Lend(foe, new ResetActiveSkillCD());
        DatasManager.Get<TrunkSkillData>(skill.ID)!.PowerNeed = 100;
        // The gauge holds just what the skill needs, and it must read full again right after the
        // cast.
        skill.Power = 100;
        skill.Cast();
        Assert.Equal(100, skill.Power);
    }

    [Fact]
    public void A_ban_on_buffs_fails_without_anybody_to_lay_it_on()
    {
        // Nobody has died at this point, so no target can be found. The skill must end by itself
        // instead of waiting for one.
        var skill = Lend(foe, new FobidUnitBuffs { targetType = BattleTargetType.RandomDeadAlly });
        skill.Cast();
        Frames(2);
        Assert.False(skill.IsCasting);
    }

    /// <summary>
    /// One unit goes through all the stages, so each must leave it fit for the next: sheltered at 7
    /// HP, killed and revived at half, filled up by the larger maximum, and killed at last.
    /// </summary>
    [Fact]
    public void Deadly_hits_are_outlived_answered_or_dealt()
    {
        var shelter = Lend(foe, new DeathImmune { minHP = 7 });
        shelter.Cast();
        Hurt(foe, 999_999);
        Assert.Equal((false, 7), (foe.isDead, foe.HPData.HP));
        // The shelter has to end first, or the next hit would not kill and there would be nothing
        // to revive from.
        shelter.Stop();

        Lend(foe, new UnitRevive { delayTime = 1, reviveHPRatio = 0.5f }).Cast();
        Hurt(foe, 999_999);
        Seconds(0.9f);
        Assert.True(foe.isDead);
        Seconds(0.2f);
        Assert.False(foe.isDead);
        Assert.Equal(0.5f, foe.HPData.HpRatio, 0.01f);

        Lend(foe, new UnitChangeMaxLife { ratio = 0.2f, life = 50 }).Cast();
        Assert.Equal(1, foe.HPData.HpRatio);
        Lend(foe, new UnitDie()).Cast();
        Frames(2);
        Assert.True(foe.isDead);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_comes_back_so_often_falls_for_good_the_next_time(int times)
    {
        Lend(foe, new UnitRevive { delayTime = 0.5f, maxReviveTimes = times }).Cast();
        // Runs one fall more than there are revivals. With two allowed, falls 0 and 1 are undone
        // within the 0.7 seconds, and after fall 2 the unit stays dead.
        for (var fall = 0; fall <= times; fall++)
        {
            Hurt(foe, 999_999);
            Seconds(0.7f);
            Assert.Equal(fall == times, foe.isDead);
        }
    }

    [Fact]
    public void A_boss_that_is_half_beaten_hits_harder_and_takes_less()
    {
        var boss = Spawn(Boss, 60);
        var answer = Lend(Pilot, new PVPBossBuff());
        answer.Cast();
        // At 55 percent the boss is changed by two fifths both ways: of 100 damage it takes 60,
        // and its hit of 10 costs the pilot 14.
        boss.HPData.SetCurrentHP((int)(boss.HPData.MaxHP * 0.55f));
        // Losses so far are kept, because lowering the boss's HP already counts as lost. After
        // Stop the next 100 comes in full, 60 + 100 = 160.
        var (mine, its) = (Lost(Pilot), Lost(boss));
        Hurt(boss, 100);
        Hurt(Pilot, 10, by: boss);
        Assert.Equal((14, 60), (Lost(Pilot) - mine, Lost(boss) - its));

        answer.Stop();
        Hurt(boss, 100);
        Assert.Equal(160, Lost(boss) - its);
    }

    [Fact]
    public void Summons_are_dismissed_together()
    {
        MonsterUnit[] summons = [Spawn(Hermit, 40), Spawn(Hermit, 50)];
        // Ties both units to the foe as their summoner, so that its dismissal reaches them.
        Array.ForEach(summons, summon => summon.SetLifeTime(0, foe));
        Lend(foe, new RemoveAllSummons()).Cast();
        Assert.All(summons, summon => Assert.True(summon.isDead));
    }

    /// <summary>
    /// The leaves run side by side, so one that lasts does not hold back the next, as it would in a
    /// sequence.
    /// </summary>
    private static ParallelSuccess Together(params List<GameAction> leaves) => new() { childActions = leaves };
}
