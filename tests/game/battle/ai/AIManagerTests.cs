/*
 * Checks how a unit's AI is held off and resumed, how it keeps track of targets and attackers, and
 * what it offers to behaviour trees. Each test starts an empty field and spawns the monsters it
 * needs, which think only if asked to.
 */
namespace Tideward.Tests.Battles;

public sealed class AIManagerTests : BattleTest
{
    [Fact]
    public void A_unit_thinks_only_while_nobody_holds_it_off()
    {
        StartEmpty();
        var crab = Spawn(Hermit, x: 25, thinks: true);
        var ai = crab.aiManager;
        Until(() => crab.moveManager.IsMoving);

        ai.DisableAI("stun");
        // Holds are kept by their key and not counted: one removal lifts both "stun" holds, and
        // only "story" still keeps the AI off.
        ai.DisableAI("stun");
        ai.DisableAI("story");
        ai.RemoveDisable("stun");
        Assert.Equal(AIManager.AIState.NotRunning, ai.BehaviorState);
        ai.RemoveDisable("story");
        Assert.Equal(AIManager.AIState.Running, ai.BehaviorState);
    }

    [Fact]
    public void A_target_knows_its_attackers_and_is_forgotten_when_it_falls()
    {
        StartEmpty();
        var (first, second) = (Spawn(Hermit), Spawn(Hermit, z: 8));
        var mind = Pilot.aiManager.unitAction;
        mind.target = first;
        // A new target must also take the pilot off the old target's list of attackers, or the
        // first crab would still count her.
        mind.target = second;
        Assert.Empty(first.aiManager.enemys);
        Assert.Equal([Pilot], second.aiManager.enemys);

        second.DieCompel(null, false, false);
        Assert.Null(mind.target);
        Assert.Empty(second.aiManager.enemys);
    }

    [Fact]
    public void A_monster_that_is_used_again_can_do_its_once_only_deeds_again()
    {
        StartEmpty();
        var ai = Spawn(Hermit).aiManager;
        Assert.True(ai.unitAction.AddConditionalFlag("wild"));
        Assert.False(ai.unitAction.AddConditionalFlag("wild"));
        // Reset must clear the flags, since adding one that is already set returns false.
        ai.Reset();
        Assert.True(ai.unitAction.AddConditionalFlag("wild"));
    }

    [Fact]
    public void A_weapon_that_was_turned_on_its_own_side_finds_the_enemy_again()
    {
        StartEmpty();
        var crab = Spawn(Hermit, x: 20);
        crab.Node.Add(new FireArea { aiAttackbounds = new(Vector3.Zero, new(200)) });
        crab.aiManager.OnUnitStart();

        // The crab is itself of the evil camp and alone in it, so its weapon finds no target. Null
        // brings back its usual enemies.
        crab.aiManager.SetTargetCamp([Camp.Evil]);
        Assert.False(crab.aiManager.HasEquipTarget(EquipPartType.Arm));
        crab.aiManager.SetTargetCamp(null);
        Assert.True(crab.aiManager.HasEquipTarget(EquipPartType.Arm));
    }

    [Fact]
    public void Trees_reach_only_what_is_open_to_them()
    {
        StartEmpty();
        var mind = Spawn(Hermit).aiManager.unitAction;
        mind.SetState(nameof(mind.Idle));
        // States are looked up by name at run time. This method is visible to C# code, yet a tree
        // must not be able to call it.
        Assert.Throws<MissingMethodException>(() => mind.SetState(nameof(mind.StopRoutines)));
    }
}
