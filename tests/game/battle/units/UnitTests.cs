/*
 * Checks the rules that govern a unit's condition: state flags, life and death, bonuses to damage,
 * staggering, and who is in control of the squad. Each test starts a battle with StartEmpty, acts
 * on Pilot or on spawned monsters through their managers, and reads the result at once or after
 * waiting with Until. Damage that should not depend on a weapon goes through Strike, which names
 * the pilot as its source.
 */
namespace Tideward.Tests.Battles;

public sealed class UnitTests : BattleTest
{
    [Fact]
    public void A_state_holds_until_its_last_holder_lets_go_even_when_one_key_holds_two_parents()
    {
        StartEmpty();
        var states = Pilot.stateManager;
        states.AddStateFlag(UnitStates.Rooted, "net");
        states.AddStateFlag(UnitStates.Controllable, "net");
        // A key counts once per state. The repeated call returns false and adds nothing, so a
        // single removal below is enough to free the state.
        Assert.False(states.AddStateFlag(UnitStates.Rooted, "net"));

        states.RemoveStateFlag(UnitStates.Controllable, "net");
        // CanMove hangs on both Rooted and Controllable, CanAttack only on the latter. With
        // Controllable let go, the pilot may attack again but is still rooted.
        Assert.Equal((false, true), (states[UnitStates.CanMove], states[UnitStates.CanAttack]));
        states.RemoveStateFlag(UnitStates.Rooted, "net");
        Assert.True(states[UnitStates.CanMove]);
    }

    [Fact]
    public void Who_has_lost_here_before_fights_on_a_lunch()
    {
        // The losses must be on record before the battle starts, because the pilot gets her extra
        // tenth of life while it is set up.
        DataCenter.Data.Stages[FirstStage] = new() { Losses = 3 };
        StartEmpty();

        var own = Pilot.propertys.battleProperty;
        Assert.Equal(1.1f, own.TotalHP / own.GetProperty("总耐久"), 0.001f);
    }

    [Fact]
    public void A_monster_that_is_stunned_and_paralysed_thinks_again_only_when_both_have_ended()
    {
        StartEmpty();
        var crab = Spawn(Hermit, thinks: true);
        crab.stateManager.AddStateFlag(UnitStates.Stun, this);
        crab.stateManager.AddStateFlag(UnitStates.Paralysis, this);
        crab.stateManager.RemoveStateFlag(UnitStates.Stun, this);
        // Paralysis still holds the mind although the stun has ended; switching it on at the first
        // removal would be wrong.
        Assert.False(crab.aiManager.isAIEnabled);
        crab.stateManager.RemoveStateFlag(UnitStates.Paralysis, this);
        Assert.True(crab.aiManager.isAIEnabled);
    }

    [Fact]
    public void An_execution_inside_a_hit_kills_once_and_spares_bosses()
    {
        StartEmpty();
        // Chance, cap and life threshold of the execution all stand at 1, so a hit executes
        // whatever life is left. The strikes below deal only 1, which rules out death by plain
        // damage.
        foreach (var property in new[] { "斩杀几率", "斩杀几率上限", "斩杀血线" })
            Pilot.propertys.AddProperty(property, 1);
        var kills = 0;
        Pilot.eventDispatcher.AddListener(UnitEvent.KILL_UNIT, _ => kills++);
        var (crab, boss) = (Spawn(Hermit), Spawn(Boss, x: 40));

        Strike(crab, 1);
        Strike(boss, 1);
        // The execution happens while the hit is still being worked out, so the kill could be
        // reported by both; the count must stay at 1.
        Assert.Equal((1, true, false), (kills, crab.isDead, boss.isDead));
        Until(() => crab.IsGone);
        Assert.DoesNotContain(crab, Units.allUnits);
    }

    /// <summary>
    /// A bonus of 0.5 turns 100 into 150 when the kind matches. The last row hits an ordinary
    /// monster with the bonus against elites and gets the bare 100.
    /// </summary>
    [Theory]
    [InlineData(2010, "对精英增伤百分比", 150)]
    [InlineData(Boss, "对BOSS增伤百分比", 150)]
    [InlineData(Hermit, "对精英增伤百分比", 100)]
    public void A_bonus_against_a_kind_of_monster_raises_the_damage_to_that_kind(int monsterID, string bonus, int expected)
    {
        StartEmpty();
        Pilot.propertys.AddProperty(bonus, 0.5f);
        var monster = Spawn(monsterID);
        Strike(monster, 100);
        Assert.Equal(expected, Lost(monster));
    }

    [Fact]
    public void A_death_can_be_put_off_or_answered_with_life()
    {
        StartEmpty();
        var (saved, doomed) = (Spawn(Hermit), Spawn(Hermit, x: 30));
        // GOING_TO_DIE is raised before the death is settled, and a listener that restores life
        // calls it off.
        saved.eventDispatcher.AddListener(UnitEvent.GOING_TO_DIE, dying => dying.HP = 100);
        doomed.stateManager.AddStateFlag(UnitStates.DeathImmune, this);
        Strike(saved, 99_999);
        Strike(doomed, 99_999);
        Assert.Equal((100, false, false), (saved.HPData.HP, saved.isDead, doomed.isDead));

        // No second blow is needed: the death that was held back takes place as soon as the flag's
        // last holder lets go.
        doomed.stateManager.RemoveStateFlag(UnitStates.DeathImmune, this);
        Assert.True(doomed.isDead);
    }

    [Fact]
    public void More_life_keeps_the_share_that_is_left_and_a_boss_loses_its_bars_one_by_one()
    {
        StartEmpty();
        var life = Spawn(Boss).HPData;
        life.SetHpCount(3);
        life.InitHP(900);
        // Three bars share 900, so each is worth 300. A bar is gone when life reaches its lower
        // edge: 601 still shows 3, 600 shows 2, and 1 still shows the last.
        Assert.Equal([3, 2, 1], new[] { 601, 600, 1 }.Select(left =>
        {
            life.SetCurrentHP(left);
            return life.currentHpCount;
        }));

        var crab = Spawn(Hermit);
        var full = crab.HPData.MaxHP;
        crab.HPData.SetCurrentHP(full / 2);
        // A bonus of 1 doubles the maximum. Half of it was left before, so half is left after,
        // which equals the old full life.
        crab.propertys.AddProperty("耐久加成", 1);
        Assert.Equal((full * 2, full), (crab.HPData.MaxHP, crab.HPData.HP));

        // Nobody hears of a full life in between, or a boss would lose a bar that no shot has taken. A gift counts too.
        crab.HPData.AddMaxHp(full);
        // The maximum is now three times full: twice through the bonus, plus the flat gift that
        // the bonus does not multiply. Half of that is set before the listener is added, so that
        // this change is not among those told.
        crab.HPData.SetCurrentHP(3 * full / 2);
        List<float> told = [];
        crab.eventDispatcher.AddListener<UnitEvent>(UnitEvent.HP_CHANGE, _ => told.Add(crab.HPData.HpRatio));
        crab.propertys.AddProperty("耐久加成", 1);
        // Single also demands that the change is told only once, with the final share and not a
        // passing one.
        Assert.Equal(0.5f, Assert.Single(told), 0.01f);
    }

    [Fact]
    public void Who_falls_while_she_is_stunned_has_her_mind_back_when_she_is_revived()
    {
        StartEmpty();
        var crab = Spawn(Hermit, thinks: true);
        // Buff 1 stuns, as the next line shows. It is never removed here, so the revival itself
        // has to undo its hold on the mind.
        crab.buffManager.Add(1, Pilot.Entity);
        Assert.False(crab.aiManager.isAIEnabled);
        crab.Die(null, true);
        crab.HPData.Reset();
        crab.Revive();
        Assert.True(crab.aiManager.isAIEnabled);
    }

    [Fact]
    public void Heavy_hits_stagger_a_pilot_until_she_has_steadied_herself()
    {
        StartEmpty();
        var hurt = Pilot.hurtManager;
        hurt.SetHurtProtectData(new() { stableValuePerHit = 5000 });
        // Strikes once and reports whether it staggered. The answer is taken before the wait, and
        // the wait lets the stagger end, so that each call starts with a pilot who stands firm.
        bool Staggers()
        {
            hurt.hurtState.Hurt(12_000);
            var staggered = hurt.IsHurting && !Pilot.stateManager[UnitStates.CanMove];
            Until(() => !hurt.IsHurting, seconds: 1);
            return staggered;
        }

        Pilot.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        Assert.False(Staggers());
        Pilot.stateManager.RemoveStateFlag(UnitStates.SuperArmor, this);
        // The initialiser runs its calls from left to right, so this is a series of four equal
        // hits. Her steadiness grows with the hits until 12,000 no longer suffices from the third
        // on; five seconds of rest take that growth away again.
        Assert.Equal([true, true, false, false], new[] { Staggers(), Staggers(), Staggers(), Staggers() });
        Seconds(5);
        Assert.True(Staggers());
    }

    [Fact]
    public void A_staggered_monster_can_be_turned_by_force_and_a_pilot_cannot()
    {
        StartEmpty();
        foreach (var unit in new BaseUnit[] { Spawn(Hermit), Pilot })
        {
            unit.hurtManager.hurtState.StartHurt();
            // Direction is 1 or -1 as a number, so this is a point ten units behind the unit's
            // back.
            var behind = unit.Position.X - 10 * (int)unit.Direction;
            Assert.Equal((false, unit != Pilot), (
                unit.faceDirectionManager.SetDirection(behind),
                unit.faceDirectionManager.SetDirection(behind, ignoreStateControl: true)));
        }
    }

    [Fact]
    public void The_next_pilot_takes_over_from_a_fallen_one_and_a_revived_squad_can_fall_again()
    {
        StartEmpty(1, 2, 3);
        var squad = Units.players.ToArray();
        // The reserve falls first, so the takeover has to skip her and choose the third.
        squad[1].Die(null, forced: true);
        squad[0].Die(null, forced: true);
        Until(() => Pilot == squad[2], seconds: 3);

        // The second round shows that a revival also resets the failed level, and does not only
        // put the pilots back on their feet.
        foreach (var _ in Enumerable.Range(0, 2))
        {
            Array.ForEach(squad, pilot => pilot.Die(null, forced: true));
            Until(() => Level.levelStatus == LevelStatus.Failed, seconds: 1);
            Level.RevivePlayer();
            Until(() => squad.All(pilot => pilot is { isDead: false, HPData.HpRatio: 1 }), seconds: 2);
            Assert.True(Pilot.isInvincible);
            Until(() => !Pilot.isInvincible, seconds: 3.1f);
        }
    }

    [Fact]
    public void The_player_keeps_whom_she_has_chosen_after_a_fall()
    {
        StartEmpty(1, 2, 3);
        Pilot.Die(null, forced: true);
        // She chooses during the pause before the automatic takeover. Two seconds later that
        // takeover must not have replaced her choice.
        var chosen = Pilot.playerManager!.SetCurrentPlayer(2);

        Seconds(2);

        Assert.Same(chosen, Pilot);
    }

    [Fact]
    public void A_pilot_who_fires_backs_away_without_turning_and_turns_again_once_she_stops()
    {
        StartEmpty();
        var input = Battle.instance.playerInput;
        var page = Battle.instance.battleUI;
        var start = Pilot.Position.X;
        page.UIButtonDownEvent(BattleButtonType.Attack);
        input.DoSetSpeed(-1, 0);
        Seconds(0.6f);
        Assert.True(Pilot.Position.X < start - 1);
        Assert.Equal(FaceDirectionType.Right, Pilot.Direction);

        // The stick is still held to the left, so letting go of the trigger is all it takes to
        // make her turn.
        page.UIButtonUpEvent(BattleButtonType.Attack);
        Until(() => Pilot.Direction == FaceDirectionType.Left, seconds: 1);
    }

    /// <summary>
    /// Deals damage without a bullet, so nothing has to fly or hit. The pilot is the source, which
    /// brings her bonuses and her kill events into play; with no bonus that fits, the target loses
    /// exactly the given amount.
    /// </summary>
    private static void Strike(BaseUnit target, int damage) => DamageEffect.Deal(new()
    {
        directDamage = true,
        powerData = new() { extraAttack = damage },
        sourceUnit = Pilot,
    }, target);
}
