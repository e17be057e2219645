namespace Tideward.Battles.Units;

/// <summary>The stagger after a heavy hit: the whole body flinches, and the unit can do nothing until that has played.</summary>
public abstract class UnitHurtState : BaseUnitController
{
    public const string HURT_STATE_FLAG = "角色受伤标志";

    private const string HurtingFlag = "Hurting";

    /// <summary>The flinch starts near its height, and never at exactly the same point.</summary>
    private const float EarliestStart = 0.1f, LatestStart = 0.2f;

    protected static readonly UnitStates[] Abilities =
        [UnitStates.CanAttack, UnitStates.CanMove, UnitStates.CanTurn, UnitStates.TurnOnAnimationChange, UnitStates.CanCastSkill];

    private readonly List<BaseEquipFSM> flinching = [];
    private float secondsLeft;

    public HurtProtect HurtProtect { get; private set; } = null!;
    public bool IsHurting { get; private set; }

    /// <summary>The hurt event that the kind flinches at.</summary>
    protected abstract EventName<UnitEvent> Trigger { get; }

    /// <summary>Held for as long as it lasts.</summary>
    protected virtual UnitStates[] HeldStates => Abilities;

    public bool IsHeavyAttack(float power) => power >= unit.equipManager.Solidness;

    public void Hurt(float power)
    {
        var states = unit.stateManager;
        if (unit.isDead || states[UnitStates.SuperArmor] || states[UnitStates.StaggerImmune] || states[UnitStates.StaggerProtect])
            return;
        if (IsHeavyAttack(power) && !HurtProtect.Hurt(power))
            StartHurt();
    }

    public void StartHurt()
    {
        EndHurt();
        IsHurting = true;
        var startTime = Rng.Range(EarliestStart, LatestStart);
        foreach (var machine in unit.equipManager.equipFSMs)
        {
            if (!machine.enableToHurt)
                continue;
            flinching.Add(machine);
            machine.SetBool(HurtingFlag, true);
            machine.equip.PlayAnimation(UnitAnimation.HIT, loop: false, restart: true, startTime: startTime);
        }

        unit.eventDispatcher.DispatchEvent(UnitEvent.BE_HEAVY_HURTED);
        foreach (var state in HeldStates)
            unit.stateManager.AddStateFlag(state, HURT_STATE_FLAG);
        secondsLeft = unit.equipManager.GetAnimationLength(UnitAnimation.HIT, useTimeScale: true);
    }

    protected override void OnCreate()
    {
        HurtProtect = Node.Add<HurtProtect>();
        unit.eventDispatcher.AddListener(Trigger, hit => Hurt(hit.hurtData!.DamageData.powerLevel));
    }

    protected override void OnStep()
    {
        if (!IsHurting)
            return;
        secondsLeft -= unit.BattleTime.GetDeltaTime();
        if (secondsLeft <= 0)
            EndHurt();
    }

    private void EndHurt()
    {
        if (!IsHurting)
            return;
        IsHurting = false;
        flinching.ForEach(machine => machine.SetBool(HurtingFlag, false));
        flinching.Clear();
        foreach (var state in HeldStates)
            unit.stateManager.RemoveStateFlag(state, HURT_STATE_FLAG);
    }
}

/// <summary>A monster flinches only at hits that take life.</summary>
public sealed class MonsterHurtState : UnitHurtState
{
    protected override EventName<UnitEvent> Trigger => UnitEvent.GET_HURT;
}

/// <summary>
/// A pilot flinches even behind a shield, but her legs protect her from flinching again and again. Nothing turns her meanwhile.
/// </summary>
public sealed class PlayerHurtState : UnitHurtState
{
    private static readonly UnitStates[] AbilitiesAndFacing = [.. Abilities, UnitStates.Hurting];

    protected override UnitStates[] HeldStates => AbilitiesAndFacing;

    protected override EventName<UnitEvent> Trigger => UnitEvent.GET_ATTACK;
}
