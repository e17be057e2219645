/*
 * Covers the life of a cast: when it is refused, what it costs, which states it lends its caster,
 * how it ends or is broken off, and how its marks on the ground behave. Tests cast either real
 * skills by slot through the skill manager, or skills made up on the spot with Lend, whose waiting
 * time and break rules they choose. Time then moves by Seconds, Frames or Until, and the order
 * matters: power has to be filled before a player's cast, and listeners added before the event
 * they count.
 */
namespace Tideward.Tests.Battles;

public sealed class SkillCastTests : BattleTest
{
    /// <summary>
    /// The first two are slots in the boss's skill manager, counted from 0; the last is a unit's
    /// ID.
    /// </summary>
    private const int Whiteout = 2, Leap = 3, BoilerCrab = 2621;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void Each_pilots_skill_spends_its_power_hurts_and_gives_her_back(int storyPilot)
    {
        StartEmpty(storyPilot);
        var target = Spawn(Boss, Pilot.Position.X + 20, Pilot.Position.Z);
        var (skills, ends) = (Pilot.skillManager, 0);
        // Counts the ends rather than noting one, since a second would be a fault too.
        Pilot.eventDispatcher.AddListener(SkillEvent.SKILL_END, _ => ends++);
        Pilot.aiManager.target = target;
        // She starts without enough power, so the cast is refused even with a target.
        Assert.False(skills.CastSkill(0));

        skills.ActiveSkill!.CoolDownImmediately();
        Assert.True(skills.CastSkill(0));
        // The end alone is not enough: the cast may still hold time paused.
        Until(() => ends > 0 && !Battle.IsTimePaused, seconds: 12);

        Assert.Equal(1, ends);
        Assert.InRange(skills.AcitveSkillCDRatio, 0, 0.2f);
        Assert.True(Lost(target) > 3 * Pilot.propertys.GetProperty("总攻击"));
        // All that the cast took from her or lent her has to be undone: control, the readiness for
        // skills and her immunity.
        Assert.True(skills.InControl && skills.Skillable && !Pilot.stateManager[UnitStates.DamageImmune]);
        Assert.True(Pilot.canBeatBack);
        Assert.Null(SkillManager.staticActiveSkill);
    }

    /// <summary>
    /// Nothing is cast by hand: the near crab has to be called within 15 seconds, while the far
    /// one, 50 away, keeps its attack and serves as the measure.
    /// </summary>
    [Fact]
    public void Ruby_weakens_and_calls_the_enemy_and_closes_her_window_when_low()
    {
        StartEmpty(7);
        var near = Spawn(Hermit, Pilot.Position.X + 15);
        var far = Spawn(Hermit, Pilot.Position.X + 50);
        Until(() => near.stateManager[UnitStates.Taunted], seconds: 15);
        Assert.Same(Pilot, near.aiManager.mockedTarget);
        Assert.True(near.propertys.GetProperty("总攻击") < far.propertys.GetProperty("总攻击"));

        Hurt(Pilot, (int)(Pilot.HPData.MaxHP * 0.7));
        // The window has to close within a second of the hit and open again within five.
        Until(() => Pilot.isInvincible, seconds: 1);
        Until(() => !Pilot.isInvincible, seconds: 5);
    }

    /// <summary>
    /// At 0.6 of the power a full price is out of reach. Half off makes it 0.5, so the cast is
    /// allowed and leaves 0.1.
    /// </summary>
    [Fact]
    public void A_cheaper_skill_is_ready_earlier_and_spends_less()
    {
        StartEmpty(Mio);
        var skill = Pilot.skillManager.ActiveSkill!;
        skill.PowerRatio = 0.6f;
        Assert.False(skill.IsEnableToCast);
        Pilot.propertys.AddProperty("能量消耗减少百分比", 0.5f);
        Assert.True(skill.IsEnableToCast);
        skill.Cast();
        Assert.Equal(0.1f, skill.PowerRatio, 0.001f);
    }

    [Fact]
    public void An_aimed_skill_without_a_target_keeps_its_power()
    {
        StartEmpty(6);
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Assert.False(Pilot.skillManager.CastSkill(0));
        // 1 is a full charge, so the refused cast has spent nothing.
        Assert.Equal(1, Pilot.skillManager.AcitveSkillCDRatio);
    }

    /// <summary>
    /// A fifth of the boss's HP breaks the skill off and the pilot goes unhurt; a hundredth does
    /// not, so it strikes and counts as a missed break. In both cases it ends just once.
    /// </summary>
    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(0.01f, true)]
    public void Enough_damage_breaks_the_whiteout_off(float share, bool strikes)
    {
        StartEmpty(1);
        var (boss, ends) = (Spawn(Boss, Pilot.Position.X + 60), 0);
        boss.eventDispatcher.AddListener(SkillEvent.SKILL_END, _ => ends++);
        Assert.True(boss.skillManager.CastSkill(Whiteout));

        Hurt(boss, (int)(boss.HPData.MaxHP * share));
        Seconds(7);

        Assert.Equal(1, ends);
        Assert.Equal(strikes, Pilot.HPData.HpRatio < 1);
        Assert.Equal((false, strikes), (Hud.breakBar.Node.Active, Outcome.Of(Battle.instance, isWon: false).HasMissedBreak));
    }

    /// <summary>A song may end the fight in the very frame in which its time is up.</summary>
    [Fact]
    public void A_skill_that_has_come_to_its_end_was_not_broken_off()
    {
        StartEmpty(Mio);
        var caster = Spawn(Hermit, 70);
        // The break window of 2 seconds outlasts the skill's single one, so the skill ends by
        // itself before the window does.
        Lend(caster, new WaitAction { time = 1 }, new() { abortData = new() { damageRequareValue = 10, duration = 2 } }).Cast();
        Seconds(1.5f);
        Assert.True(Outcome.Of(Battle.instance, isWon: false).HasMissedBreak);
    }

    /// <summary>
    /// 20 damage is twice what is needed, so only the time decides: the window lasts 1 second of a
    /// cast of 3, and a blow at 1.5 comes too late.
    /// </summary>
    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(1.5f, true)]
    public void A_skill_can_be_broken_off_only_in_time(float seconds, bool goesOn)
    {
        StartEmpty(Mio);
        var caster = Spawn(Hermit, 70);
        var row = new SkillEffectData { abortData = new() { damageRequareValue = 10, duration = 1 } };
        var skill = Lend(caster, new WaitAction { time = 3 }, row);
        skill.Cast();
        Seconds(seconds);
        Hurt(caster, 20);
        Assert.Equal(goesOn, skill.IsCasting);
    }

    /// <summary>
    /// With 0 the action succeeds at once, so the cast completes and ends inside Cast, and Stop
    /// adds nothing. With 60 it is still running, and Stop brings an end without a completion.
    /// </summary>
    [Theory]
    [InlineData(0, "complete end")]
    [InlineData(60, "end")]
    public void A_cast_ends_once_and_leaves_its_caster_mortal(float seconds, string expected)
    {
        StartEmpty(Mio);
        var caster = Spawn(Hermit, 70);
        var row = new SkillEffectData { abortData = new() { damageRequareValue = 1000000, lockHP = true } };
        var skill = Lend(caster, seconds > 0 ? new WaitAction { time = seconds } : new ReturnSuccess(), row);
        var heard = new List<string>();
        skill.ActionSkill!.OnCastComplete += _ => heard.Add("complete");
        skill.OnCastEnd += _ => heard.Add("end");

        skill.Cast();
        // The lock on its HP holds only while the cast runs; the instant one has already lifted it
        // here.
        Assert.Equal(seconds > 0, caster.stateManager[UnitStates.DeathImmune]);
        skill.Stop();

        Assert.Equal(expected, string.Join(' ', heard));
        Assert.False(caster.stateManager[UnitStates.DeathImmune]);
    }

    [Fact]
    public void A_cast_is_refused_without_an_action_and_while_the_last_still_runs()
    {
        StartEmpty(Mio);
        var caster = Spawn(Hermit, 70);
        Assert.False(caster.skillManager.CastActiveSkillBySkillID(Lend(caster, null).ID));

        // Moving freely during the cast does not allow a second one beside it.
        var aside = Lend(caster, new WaitAction { time = 1 }, new() { canMoveWhenCasting = true });
        Assert.True(caster.skillManager.CastActiveSkillBySkillID(aside.ID));
        Assert.False(caster.skillManager.CastActiveSkillBySkillID(aside.ID));
    }

    /// <summary>
    /// The state's 2 seconds are shorter than the cast's 5, so it has to go at its own time and not
    /// with the cast: still there at 1.9, gone at 2.1.
    /// </summary>
    [Fact]
    public void The_states_of_a_cast_are_lifted_after_their_time()
    {
        StartEmpty(Mio);
        var skill = Lend(Pilot, new WaitAction { time = 5 }, new() { states = [UnitStates.DamageImmune], stateTime = 2 });
        skill.Cast();
        Seconds(1.9f);
        Assert.True(Pilot.stateManager[UnitStates.DamageImmune]);
        Seconds(0.2f);
        Assert.Equal((false, true), (Pilot.stateManager[UnitStates.DamageImmune], skill.IsCasting));
    }

    [Fact]
    public void The_beam_shows_a_way_out_and_spares_whoever_takes_it()
    {
        StartEmpty(1);
        var boss = Spawn(Boss, Pilot.Position.X + 30, Pilot.Position.Z);
        boss.faceDirectionManager.SetDirection(Pilot.Position.X, true);
        Assert.True(boss.skillManager.CastSkill(0));

        var area = Assert.Single(Level.enemySkillAreas);
        Assert.True(area.IsNeedAvoid(Pilot));
        // The vector is added to her position as it is, so it has to lead all the way out in one
        // step.
        Pilot.moveManager.MoveToPositionImmediately(Pilot.Position + area.GetAvoidVector(Pilot));
        Until(() => !boss.skillManager.IsSkillCasting(0));

        Assert.Equal(1, Pilot.HPData.HpRatio);
        Assert.Empty(Level.enemySkillAreas);
    }

    /// <summary>The lane of a toad that spits.</summary>
    [Theory]
    [InlineData(-0.2f, true)]
    [InlineData(0.2f, false)]
    public void A_lane_strikes_exactly_those_whose_feet_are_in_its_red(float beyondItsEdge, bool isHit)
    {
        const int Pumptoad = 2007;
        StartEmpty(Mio);
        var toad = Spawn(Pumptoad, Pilot.Position.X + 20, Pilot.Position.Z);
        toad.faceDirectionManager.SetDirection(Pilot.Position.X, true);
        Assert.True(toad.skillManager.CastSkill(0));
        // Gives the mark a frame to be laid out before its edge is measured.
        Frames();

        var red = toad.marks.skillArea!.Node.Find("square")!;
        // The sprite's height lies along Z on the ground, so the edge is the middle plus half of
        // it. The pilot is set 0.2 inside or outside.
        var edge = red.Position.Z + red.Get<SpriteDrawer>()!.Size.Y / 2;
        Pilot.moveManager.MoveToPositionImmediately(Pilot.Position with { Z = edge + beyondItsEdge });
        Until(() => !toad.skillManager.IsSkillCasting(0));
        Assert.Equal(isHit, Lost(Pilot) > 0);
    }

    [Fact]
    public void The_player_can_do_without_the_marks_of_her_own_skills_but_neither_her_aim_nor_her_enemies()
    {
        StartEmpty(Yun);
        var crab = Spawn(Hermit);
        LocalStorage.showSkillArea = false;
        var range = new RangeData { rangeX = 20, rangeZ = 4 };
        foreach (var unit in (BaseUnit[])[Pilot, crab])
            unit.marks.ShowSkillArea(range);
        Assert.Equal((false, true), (IsSeen(Pilot), IsSeen(crab)));

        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Seconds(1);
        Hud.changeButtonManage.iconList[0].AimAt(crab.PointOnScreen);
        Assert.True(IsSeen(Pilot));

        // A mark may count as shown and still be invisible, so some part of it must have colour
        // too.
        static bool IsSeen(BaseUnit unit) =>
            unit.skillArea!.isShow && unit.skillArea.Node.GetAllBelow<SpriteDrawer>().Any(fill => fill.Color.A > 0);
    }

    /// <summary>She is asked again while she is on her way.</summary>
    [Fact]
    public void Whether_the_player_sees_those_marks_leaves_all_to_the_same_chance()
    {
        StartEmpty(Mio, Ruby);
        Spawn(Reefer, x: 80);
        var comrade = Units.players[1]!;
        comrade.skillManager.ActiveSkill!.CoolDownImmediately();
        Assert.Equal(NextChance(isShown: true), NextChance(isShown: false));

        // Both runs start from the same seed, so the next value matches only if equally many
        // numbers were drawn on the way. Stopping the skill lets the second run start out like the
        // first.
        float NextChance(bool isShown)
        {
            LocalStorage.showSkillArea = isShown;
            Rng.Seed(1);
            for (var call = 0; call < 3; call++)
                comrade.CastActiveSkill();
            // The enemy is far off, so she is still on her way and the asking really was repeated.
            Assert.True(comrade.aiManager.needToCastActiveSkill);
            comrade.StopActiveSkill();
            return Rng.Value;
        }
    }

    [Fact]
    public void Marked_ground_stays_where_it_is_when_its_caster_leaps()
    {
        StartEmpty(1);
        var boss = Spawn(Boss, Pilot.Position.X + 40, Pilot.Position.Z);
        boss.aiManager.target = Pilot;
        var start = boss.Position;
        // Asks again until the boss is ready to cast.
        Until(() => boss.skillManager.CastSkill(Leap));
        // Only a boss that has gone far from its start can show that the disc did not go along.
        Until(() => Vector3.Distance(start, boss.Position) > 20);

        var area = boss.marks.skillArea!;
        Assert.Equal(area.bounds!.Value.Center.X, area.Node.Find("disc")!.Position.X, 0.01f);
    }

    /// <summary>
    /// The aim is dropped and the crab moved by 10 after the mark was drawn, so a mark that
    /// followed either would leave the pilot's spot.
    /// </summary>
    [Fact]
    public void Marked_ground_stays_where_it_is_when_its_caster_is_thrown_and_forgets_its_aim()
    {
        StartEmpty(Mio);
        var crab = Spawn(Hermit, Pilot.Position.X + 20);
        crab.aiManager.targetPosition = Pilot.Position;
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 4, circle = true });
        Frames();
        crab.aiManager.targetPosition = null;
        crab.moveManager.Position += 10 * Vector3.UnitX;
        Frames(2);
        Assert.Equal(Pilot.Position.X, crab.skillArea!.Node.Find("disc")!.Position.X, 0.01f);
    }

    [Fact]
    public void A_blow_whose_target_has_fallen_meanwhile_means_the_next_one()
    {
        StartEmpty(Mio);
        var crab = Spawn(BoilerCrab, Pilot.Position.X + 20);
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 4, circle = true });
        // Without a target, the marked area threatens nobody here.
        Assert.False(crab.skillArea!.IsNeedAvoid(Pilot));
        Assert.True(crab.skillManager.CastSkill(0));
        Frames(2);
        // The cast has found the pilot by itself and moved the mark to her.
        Assert.Equal(Pilot.Position.X, crab.skillArea.Node.Find("disc")!.Position.X, 0.01f);
        Until(() => Lost(Pilot) > 0, seconds: 4);
    }

    [Fact]
    public void The_boss_turns_fierce_at_half_its_hull_and_can_call_jellies()
    {
        StartEmpty(1);
        var boss = Spawn(Boss, Pilot.Position.X + 60);
        var attack = boss.propertys.GetProperty("总攻击");
        // 55 percent, just enough to get past the half.
        Hurt(boss, (int)(boss.HPData.MaxHP * 0.55f));
        Assert.True(boss.propertys.GetProperty("总攻击") > attack);

        Until(() => boss.skillManager.CastSkill(1));
        Until(() => Units.CurrentEnemyCount == 3);
    }

    [Fact]
    public void Skills_built_anew_do_not_give_their_bonus_twice()
    {
        StartEmpty(6);
        var skills = Pilot.skillManager;
        var attack = Pilot.propertys.GetProperty("总攻击");
        // A copy, made before Clear empties the list.
        var ids = skills.skills.ConvertAll(skill => skill.ID);

        skills.Clear();
        Assert.Null(skills.ActiveSkill);
        Assert.True(Pilot.propertys.GetProperty("总攻击") < attack);

        // A 0 and a second set of the same IDs are thrown in; neither may raise her attack above
        // what it was.
        skills.CreateSkills([0, .. ids, .. ids]);
        Assert.Equal(attack, Pilot.propertys.GetProperty("总攻击"), 0.01f);
    }
}
