/*
 * Checks the buffs that pilots and monsters carry according to their situation: who is steered,
 * which group order holds, whether the fight is automatic, who is badly hurt and who is winding
 * up. Tests change one condition at a time and ask the buff manager again, mostly through
 * StanceOf. Whether a pilot avoids danger is tested with real ground marks: MarkBelow puts one
 * under her and gives her time, and StepsAside turns the outcome into a yes or no and clears the
 * field. The remaining tests watch justRight, which names the enemy against whom a main skill
 * would be best cast now.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class StanceTests : BattleTest
{
    private const int CrossingRay = 2430;
    private const float MostNoticed = 0.9f;
    /// <summary>
    /// Buff ids as the buff manager knows them; none is 0, which StanceOf returns for no stance.
    /// </summary>
    private const int WindUp = 4, Open = 2, AtTheHelm = 6, Gathered = 8, Avoiding = 9, Leading = 10, Grit = 11, Engaging = 13;

    [Fact]
    public void The_lift_of_the_helm_goes_with_the_controls_and_each_order_brings_its_own()
    {
        StartEmpty(Mio, Sable);
        var (first, second) = (Units.players[0], Units.players[1]);
        Assert.Equal((AtTheHelm, Engaging), (StanceOf(first), StanceOf(second)));

        Units.playerManager.SetCurrentPlayer(1);
        Assert.Equal((Engaging, AtTheHelm), (StanceOf(first), StanceOf(second)));

        // An order reaches only the pilot who is not steered; the one at the helm keeps her own
        // buff.
        Units.playerManager.mode = GroupActionMode.Avoid;
        Assert.Equal((Avoiding, AtTheHelm), (StanceOf(first), StanceOf(second)));

        Units.SetAutoFight(true);
        Units.playerManager.mode = GroupActionMode.Gather;
        // In an automatic fight nobody is at the helm: the order now shows on the first pilot,
        // while the second, last steered, holds none of the four.
        Assert.Equal((Gathered, 0), (StanceOf(first), StanceOf(second)));
    }

    [Fact]
    public void Who_leads_an_automatic_fight_is_lifted_whatever_the_order_until_the_player_takes_over()
    {
        StartEmpty(Mio, Sable);
        var (first, second) = (Units.players[0]!, Units.players[1]!);
        Units.SetAutoFight(true);
        Units.playerManager.mode = GroupActionMode.Avoid;
        // Leading lies outside the ids that StanceOf searches, so it can be held beside an order's
        // buff and is asked for directly.
        Assert.True(first.buffManager.HoldsAny([Leading]));
        Assert.False(second.buffManager.HoldsAny([Leading]));

        Units.SetAutoFight(false);
        Assert.False(first.buffManager.HoldsAny([Leading]));
        Assert.Equal(AtTheHelm, StanceOf(first));
    }

    [Fact]
    public void A_badly_hurt_comrade_of_the_steered_pilot_grits_her_teeth_and_watches_the_ground()
    {
        StartEmpty(Mio, Sable);
        // Sets its own watchfulness, so that the outcome rests on these numbers and not on the
        // game's configuration.
        Battle.configData.watchfulness = new() { engage = 0.5f, avoid = 1, hurt = 2, calm = 0.5f };
        foreach (var pilot in Units.players)
            pilot.HPData.SetCurrentHP(1);
        // Both are down to 1 point of health, so steering alone makes the difference: the steered
        // one gets no Grit.
        Assert.Equal([false, true], Units.players.Select(pilot => pilot.buffManager.HoldsAny([Grit])));
        Assert.True(StepsAside(Units.players[1]));

        // Full health takes away the buff and the caution together, which ties both to being hurt.
        Units.players[1].HPData.Reset();
        Assert.False(Units.players[1].buffManager.HoldsAny([Grit]));
        Assert.False(StepsAside(Units.players[1]));

        // Whoever is told to need not be hurt first.
        Units.playerManager.mode = GroupActionMode.Avoid;
        Assert.True(StepsAside(Units.players[1]));
    }

    /// <summary>Where one mark follows another, whoever left all of them would never strike.</summary>
    [Theory]
    [InlineData(Hermit, true)]
    [InlineData(CrossingRay, false)]
    public void In_an_automatic_fight_the_hurt_leave_most_of_the_ground_that_common_enemies_mark(int monster, bool leavesIt)
    {
        const int Marks = 30;
        StartEmpty(Mio, Sable);
        Battle.configData.watchfulness = new() { engage = 0, hurt = 2, calm = 0.5f, alone = 1 };
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        var pilot = Units.players[1];
        // The baseline: unhurt, she stays on the mark, so any leaving below comes from her injury.
        Assert.False(StepsAside(pilot, monster));

        pilot.HPData.SetCurrentHP(1);
        var left = 0;
        // One mark proves little, since she may leave one and stay on the next; the test judges by
        // the count over many.
        for (var count = 0; count < Marks; count++)
        {
            var mark = MarkBelow(pilot, monster);
            var hasLeft = !mark.IsNeedAvoid(pilot);
            // A mark she left must also count as noticed at the 0.9 limit; one she stayed on is
            // under no condition.
            Assert.True(!hasLeft || mark.IsNoticed(place: 1, MostNoticed));
            left += hasLeft ? 1 : 0;
            // Clears the foe and its mark before the next round, because MarkBelow accepts only a
            // single enemy area.
            Units.KillAllMonsters();
        }

        // For Hermit 15 to 30 of the 30 marks must be left; for CrossingRay the range is 0 to 0,
        // so leaving even one fails.
        Assert.InRange(left, leavesIt ? Marks / 2 : 0, leavesIt ? Marks : 0);
    }

    [Fact]
    public void Who_is_badly_hurt_grits_her_teeth_only_while_the_player_steers_a_comrade()
    {
        Start(new DuelSortie([Mio, Sable], [Oda], relay: false));
        // The opponent is not there from the start, and the array below must include her.
        Until(() => Units.enemys.Count == 1);
        BaseUnit[] all = [.. Units.players, .. Units.enemys];
        Array.ForEach(all, pilot => pilot.HPData.SetCurrentHP(1));
        // The flags follow the order of the array: Mio, Sable, then the enemy Oda, who never gains
        // the buff although she is hurt as well.
        Assert.Equal([false, true, false], Gritted());

        Units.playerManager.SetCurrentPlayer(1);
        Assert.Equal([true, false, false], Gritted());

        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Assert.Equal([false, false, false], Gritted());

        Battle.IsAutoFight = false;
        Units.SetAutoFight(false);
        // Ending the automatic fight hands control back to the second pilot, so the first grits
        // her teeth again.
        Assert.Equal([true, false, false], Gritted());

        bool[] Gritted() => Array.ConvertAll(all, pilot => pilot.buffManager.HoldsAny([Grit]));
    }

    [Fact]
    public void Whom_the_player_takes_over_badly_hurt_is_protected_as_before_until_she_is_better()
    {
        StartEmpty(Mio, Sable);
        var (first, second) = (Units.players[0]!, Units.players[1]!);
        // Taken while she is steered and unhurt, this is the reference for plain protection at the
        // helm.
        var atTheHelm = ProtectionOf(first);
        first.HPData.SetCurrentHP(1);
        second.HPData.SetCurrentHP(1);
        Assert.Equal(atTheHelm, ProtectionOf(first));

        // Protection of a hurt pilot who is not steered. Taking her over must keep this value, so
        // that the change does not make her easier to hurt.
        var before = ProtectionOf(second);
        Units.playerManager.SetCurrentPlayer(1);
        // The 3 is a number of decimals, not a tolerance of 3; it absorbs rounding as bonuses are
        // added and taken away.
        Assert.Equal(before, ProtectionOf(second), 3);

        // Who was hurt at the helm gains nothing there by letting go of it.
        Units.playerManager.SetCurrentPlayer(0);
        Assert.Equal(atTheHelm, ProtectionOf(first), 3);
        Units.playerManager.SetCurrentPlayer(1);
        Assert.Equal(before, ProtectionOf(second), 3);

        // Nor does a moment of automatic fight change anything.
        Array.ForEach([true, false], SwitchAuto);
        Assert.Equal(before, ProtectionOf(second), 3);
        Units.playerManager.SetCurrentPlayer(0);
        Assert.Equal(atTheHelm, ProtectionOf(first), 3);
        Units.playerManager.SetCurrentPlayer(1);
        second.HPData.Reset();
        // Recovery ends what she carried over. Hurt again while already steered, she gets the helm
        // value only, since the carry comes from the takeover and not from the wound.
        Assert.Equal(atTheHelm, ProtectionOf(second), 3);
        second.HPData.SetCurrentHP(1);
        Assert.Equal(atTheHelm, ProtectionOf(second), 3);

        void SwitchAuto(bool isOn)
        {
            Battle.IsAutoFight = isOn;
            Units.SetAutoFight(isOn);
        }

        static float ProtectionOf(BaseUnit pilot) => pilot.propertys.GetProperty("减伤加成");
    }

    [Fact]
    public void Whoever_stands_up_again_is_at_the_helm_again()
    {
        StartEmpty(Mio);
        Pilot.Die(null, forced: true);
        // With the only pilot down the battle is lost; the test waits for that state before it
        // revives her.
        Until(() => Level.levelStatus == LevelStatus.Failed, seconds: 3);
        // Death strips the stance, so the one found after the revival must have been granted anew.
        Assert.Equal(0, StanceOf(Pilot));
        Level.RevivePlayer();
        Until(() => !Pilot.isDead, seconds: 3);
        Assert.Equal(AtTheHelm, StanceOf(Pilot));
    }

    [Fact]
    public void A_monster_is_marked_while_it_winds_up_and_lies_open_after_the_blow()
    {
        StartEmpty(Mio);
        var crab = Spawn(Hermit, Pilot.Position.X + 8, thinks: true);

        Until(() => crab.buffManager.HoldsAny([WindUp]), seconds: 10);
        Assert.False(crab.buffManager.HoldsAny([Open]));
        // No health is lost yet, so the mark comes ahead of the blow and can serve as a warning.
        Assert.Equal(0, Lost(Pilot));
        Until(() => crab.buffManager.HoldsAny([Open]), seconds: 3);
    }

    [Fact]
    public void A_main_skill_is_just_right_against_an_enemy_who_winds_up()
    {
        StartEmpty(Mio);
        // This crab does not think, so it winds up only when the test adds the buff by hand.
        var crab = Spawn(Hermit, Pilot.Position.X + 20);
        Seconds(0.2f);
        Assert.Null(Pilot.justRight.Target);

        crab.buffManager.Add(WindUp, crab.Entity);
        // The target is not read right after a change; each time 0.2 seconds pass first, so that
        // it can be brought up to date.
        Seconds(0.2f);
        Assert.Same(crab, Pilot.justRight.Target);
        // Sixty units away the crab still winds up but is no longer a target, so distance counts
        // as well as the buff.
        crab.moveManager.Position += Vector3.UnitX * 60;
        Seconds(0.2f);
        Assert.Null(Pilot.justRight.Target);
        crab.moveManager.Position -= Vector3.UnitX * 60;
        Seconds(0.2f);

        Pilot.skillManager.ActiveSkill!.PowerRatio = 1;
        // The skill needs its target chosen before the cast; the buff then has to turn up while
        // the cast plays.
        Assert.True(Pilot.aiManager.AutoSelectSkillTarget());
        Pilot.CastActiveSkill();
        Until(() => Pilot.buffManager.HoldsAny([JustRight.Buff]), seconds: 4);
    }

    [Fact]
    public void The_best_moment_is_called_out_once_however_often_a_cast_hits()
    {
        StartEmpty(Mio);
        // Elements are evaluated from left to right, and the order matters: the first hit calls
        // the word out, the second stays silent, and a new cast allows it once more.
        Assert.Equal([1, 0, 1], [Hit(), Hit(), Cast()]);

        int Cast()
        {
            Seconds(3);
            // Only the event of a starting cast is sent, without a real cast, so nothing but the
            // hit below can add a word.
            Pilot.eventDispatcher.DispatchEvent(UnitEvent.START_CAST_ACTIVE_SKILL);
            return Hit();
        }

        int Hit()
        {
            // Counts before and after with no battle time in between, so no older word can fade
            // and spoil the difference. Stopping the buff lets the next hit add it afresh.
            var before = Words();
            Pilot.buffManager.Add(JustRight.Buff, Pilot.Entity);
            Pilot.buffManager.GetBuffByID(JustRight.Buff)!.Stop();
            return Words() - before;
        }

        static int Words() => Everywhere<WorldText>().Count(text => text.Text == DatasManager.Get<BuffData>(JustRight.Buff)!.Name);
    }

    [Fact]
    public void The_disc_rings_for_the_enemy_whom_the_player_has_pointed_out()
    {
        StartEmpty(Mio);
        var (near, far) = (Spawn(Hermit, Pilot.Position.X + 15), Spawn(Hermit, Pilot.Position.X + 25));
        // A crab winding up this near would ring by itself; pointing out the other must silence
        // it.
        near.buffManager.Add(WindUp, near.Entity);
        Units.playerManager.ChangeGroupTarget(far);
        Seconds(0.2f);
        Assert.Null(Pilot.justRight.Target);

        far.buffManager.Add(WindUp, far.Entity);
        Seconds(0.2f);
        Assert.Same(far, Pilot.justRight.Target);
    }

    /// <summary>Her block strikes a circle of 9, and then one of 14, which is what the ground shows.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(11, false)]
    public void A_block_is_just_right_where_its_first_blow_strikes_three(float apart, bool rings)
    {
        const int Poma = 16;
        StartEmpty(Understudies.Send(Poma));
        // The lanes put the outer two 7 or 11 from the middle one: 7 lies within the first circle
        // of 9, while 11 is reached only by the later 14 and must not ring.
        foreach (var lane in new[] { -apart, 0, apart })
            Spawn(Hermit, Pilot.Position.X + 20, lane);
        Seconds(0.2f);
        Assert.Equal(rings, Pilot.justRight.Target is not null);
    }

    [Fact]
    public void A_net_waits_until_there_are_enough_for_it()
    {
        const int Netta = 26;
        StartEmpty(Understudies.Send(Netta));
        Spawn(Hermit, Pilot.Position.X + 18);
        Spawn(Hermit, Pilot.Position.X + 25, 4);
        Seconds(0.2f);
        // Two foes are too few for the net; the third, spawned below, makes the difference.
        Assert.Null(Pilot.justRight.Target);

        Spawn(Hermit, Pilot.Position.X + 25, -4);
        Seconds(0.2f);
        Assert.NotNull(Pilot.justRight.Target);
    }

    /// <summary>
    /// Returns the first id in this order that the pilot holds. Array.Find yields 0 when none
    /// matches, which the tests read as no stance.
    /// </summary>
    private static int StanceOf(BaseUnit pilot) =>
        Array.Find([AtTheHelm, Gathered, Avoiding, Engaging], id => pilot.buffManager.GetBuffByID(id) is not null);

    /// <summary>
    /// Reads the mark before killing the monsters, since it belongs to one of them, and leaves the
    /// field empty for the next call.
    /// </summary>
    private bool StepsAside(PlayerUnit pilot, int monster = Hermit)
    {
        var hasLeft = !MarkBelow(pilot, monster).IsNeedAvoid(pilot);
        Units.KillAllMonsters();
        return hasLeft;
    }

    /// <summary>Marked ground below a pilot who has had the time to leave it.</summary>
    private SkillArea MarkBelow(PlayerUnit pilot, int monster)
    {
        var foe = Spawn(monster, pilot.Position.X + 22);
        // The foe must outlive the two seconds below, or its mark could go with it.
        foe.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        // Set before the area is shown, so that the chosen spot is the ground she stands on.
        foe.aiManager.targetPosition = pilot.Position;
        foe.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });
        Seconds(2);
        // Single throws when another enemy area is open, so callers have to clear the field
        // between marks.
        return Level.enemySkillAreas.Single();
    }
}
