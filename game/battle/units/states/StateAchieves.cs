/*
 * UpdateState is told of each switch of a state and picks the reaction. Stun and paralysis share
 * one reaction that halts the body, mind and skills, and undoes this when both are over. CorpseHit
 * and DeathImmune share a counter on the unit that puts off its death; when one ends and no life
 * is left, the death is carried out. Flags and AI locks are set with this object as their owner,
 * so they must be released with it too.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// What happens to a unit at the moment a state turns on or off. Most states need nothing: they are read where they matter.
/// </summary>
public sealed class StateAchieves(BaseUnit unit)
{
    private static readonly UnitStates[] LostWhileStandingDead =
        [UnitStates.Controllable, UnitStates.CanMove, UnitStates.CanAttack, UnitStates.CanCastSkill];

    /// <summary>
    /// The attacker whose blow has not felled a unit yet, because it is under <see cref="UnitStates.CorpseHit"/>.
    /// </summary>
    private BaseUnit? killer;

    /// <summary>
    /// Both tests are needed: a unit whose death is put off can have no life left without being
    /// dead.
    /// </summary>
    private bool IsStanding => !unit.isDead && unit.HPData.HP > 0;

    public void UpdateState(UnitStates state, bool value)
    {
        switch (state)
        {
            case UnitStates.AnimationPlay:
                unit.equipManager.FreezeFrame = !value;
                unit.moveManager.StopMove();
                break;
            case UnitStates.Confusion:
                // The camp changes before the target is dropped and the AI restarted, so that the
                // new choice of target is made under the new camp.
                unit.camp = value ? Camp.ChaoticEvil : unit.DefaultCamp;
                unit.aiManager.ClearTarget();
                unit.aiManager.Restart();
                // The restart above is taken back for a unit whose AI is not enabled.
                if (!value && !unit.aiManager.isAIEnabled)
                    unit.aiManager.StopAI();
                break;
            case UnitStates.CanAttack
                when !value && unit.equipManager.GetFSMByEquipType(EquipPartType.Arm) is BaseShootFSM weapon:
                weapon.StopFire();
                weapon.Idle();
                break;
            case UnitStates.Stun or UnitStates.Paralysis:
                // Reads both states instead of the value passed in: when a stun ends during a
                // paralysis, the unit must stay held. The state manager must therefore already
                // hold the new state when this is called.
                Stun(unit.stateManager[UnitStates.Stun] || unit.stateManager[UnitStates.Paralysis]);
                break;
            case UnitStates.Rooted when value && IsStanding:
                StandStill();
                break;
            case UnitStates.CorpseHit:
                WhiplashBody(value);
                break;
            case UnitStates.DeathImmune:
                // Nobody is credited if the unit dies as this state ends.
                PutOffDeath(value, null);
                break;
        }
    }

    private void Stun(bool isStunned)
    {
        if (isStunned)
        {
            // A fallen unit gets no lock and no stun animation.
            if (!IsStanding)
                return;
            StandStill();
            unit.aiManager.DisableAI(this);
            unit.aiManager.StopAI(paused: true);
            unit.skillManager.StopCurrentSkills();
            unit.equipManager.SetAllEquipFSMEnabled(false);
            unit.equipManager.PlayAnimation(UnitAnimation.XUANYUN, loop: true);
            unit.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        }
        else
        {
            // Whoever falls while she is stunned must have her mind back when she is revived.
            if (IsStanding)
            {
                unit.equipManager.PlayAnimation(UnitAnimation.IDLE, loop: true);
                unit.equipManager.SetAllEquipFSMEnabled(true);
            }

            unit.aiManager.RemoveDisable(this);
            unit.stateManager.RemoveStateFlag(UnitStates.SuperArmor, this);
        }
    }

    /// <summary>
    /// Legs are stopped through their own StopMove; the other machines go to idle.
    /// </summary>
    private void StandStill()
    {
        foreach (var machine in unit.equipManager.equipFSMs)
        {
            if (machine is BaseMoveFSM legs)
                legs.StopMove();
            else
                machine.Idle();
        }
    }

    private void WhiplashBody(bool isOn)
    {
        if (isOn)
            unit.eventDispatcher.AddListener(UnitEvent.GOING_TO_DIE, StandDead);
        else
            unit.eventDispatcher.RemoveListener(UnitEvent.GOING_TO_DIE, StandDead);
        // If the blow was deadly, the killer noted by StandDead gets the credit once the state
        // ends.
        PutOffDeath(isOn, killer);
    }

    /// <summary>
    /// Runs when the unit is about to die under CorpseHit: it notes whom to credit, ends skills, AI
    /// and movement, then plays the hit animation from its start.
    /// </summary>
    private void StandDead(UnitEvent dying)
    {
        killer = dying.unit;
        unit.skillManager.StopCurrentSkills();
        unit.aiManager.StopAI();
        unit.moveManager.StopMove();
        foreach (var permission in LostWhileStandingDead)
            unit.stateManager.AddStateFlag(permission, this);
        unit.equipManager.PlayAnimation(UnitAnimation.HIT, loop: false, restart: true);
    }

    private void PutOffDeath(bool isOn, BaseUnit? credited)
    {
        // A count, not a switch, because both states can overlap: two give +2, and ending one
        // leaves +1. Each turning on must be matched by one turning off, or the count drifts.
        unit.enableToDie += isOn ? 1 : -1;
        // The hold is taken off before the death is tried again. A unit that has life left, for
        // instance after healing, just goes on.
        if (!isOn && unit.HPData.HP <= 0)
            unit.Die(credited);
    }
}
