namespace Tideward.Battles.AI;

/// <summary>
/// All that tree tasks may do to a unit. Orders to act are ignored while the unit is out of control, so no task
/// tests for stuns itself; orders to stop always hold.
/// </summary>
public sealed partial class AIUnitAction : HandleStates
{
    /// <summary>How far the unit has come on its way into attack position.</summary>
    public readonly Approach approach = new();

    public float prevFindTargetTime = float.NegativeInfinity;
    public float prevRelativeMoveTime = float.NegativeInfinity;
    public int unitSequenceSelectSkillIndex;

    private readonly HashSet<string> conditionalFlags = [];
    private AIManager ai = null!;
    private float? stopAttackIn;
    private float secondsInVain;

    public BaseUnit unit => ai.unit;

    /// <summary>The enemy that taunts the unit, else its own choice for as long as that lives.</summary>
    public BaseUnit? target
    {
        get
        {
            if (ai.mockedTarget is { isDead: false } taunter && unit.stateManager[UnitStates.Taunted])
                return taunter;
            if (ai.target is { isDead: true } or { IsRunning: false })
                ai.target = null;
            return ai.target;
        }
        set
        {
            if (value == ai.target)
                return;
            ai.target = value;
            unit.marks.CreateTargetEffect(value);
            approach.Begin();
        }
    }

    public void MoveTo(Vector3 point, bool ignoreCondition = false, float minDistance = 0)
    {
        if (isInControl)
            unit.moveManager.MoveTo(point, ignoreCondition, minDistance);
    }

    /// <summary>Sets out for where the target stands now. False when the unit has none, or is out of control.</summary>
    [OpenToTrees]
    public bool FollowTarget()
    {
        if (!isInControl || target is not { } followed)
            return false;
        MoveTo(followed.Position);
        return true;
    }

    public void StopMove(bool ignoreLock = false)
    {
        approach.StopAvoiding();
        unit.moveManager.StopMove(ignoreLock);
    }

    public void SetMoveSpeed(object key, float speed) => unit.moveManager.SetTempSpeed(key, speed);

    public void RemoveTempSpeed(object key) => unit.moveManager.RemoveTempSpeed(key);

    public bool SetFaceDirection(FaceDirectionType direction, bool isForced = false, float cdTime = 0) =>
        (isForced || isInControl) && unit.faceDirectionManager.SetFaceDirection(direction, isForced, cdTime);

    public bool SetFaceDirection(Vector3 point, bool isForced = false, float cdTime = 0) =>
        point.X != position.X
        && SetFaceDirection(point.X > position.X ? FaceDirectionType.Right : FaceDirectionType.Left, isForced, cdTime);

    public void FaceTarget(bool isForced = false)
    {
        if (target is { } faced)
            SetFaceDirection(faced.Position, isForced);
    }

    /// <summary>Turns to where the pending skill is aimed, else to its target, else to the unit's target.</summary>
    public void FaceSkillAim()
    {
        if (ai.targetPosition is { } aim && ai.moveTargetPosition != aim)
            SetFaceDirection(aim, isForced: true);
        else if ((ai.skillTarget ?? target) is { } faced)
            SetFaceDirection(faced.Position, isForced: true);
    }

    [OpenToTrees]
    public void Attack()
    {
        if (!isInControl || IsDead)
            return;
        stopAttackIn = null;
        unit.equipManager.SetAllEquipFSM(static machine => machine.Fire());
    }

    [OpenToTrees]
    public void StopAttack()
    {
        stopAttackIn = null;
        unit.equipManager.SetAllEquipFSM(static machine => machine.StopFire());
    }

    /// <summary>Stops after some seconds of the unit's own time. The first deadline stands; an attack cancels it.</summary>
    public void DelayStopAttack(float seconds)
    {
        if (seconds == 0 || !IsRunning)
            StopAttack();
        else
            stopAttackIn ??= seconds;
    }

    /// <summary>Fires these parts, or all when none is named.</summary>
    public void Fire(ReadOnlySpan<EquipPartType> parts)
    {
        if (parts.IsEmpty)
            Attack();
        if (!isInControl)
            return;
        foreach (var part in parts)
            unit.equipManager.GetFSMByEquipType(part)?.Fire();
    }

    /// <summary>Stops these parts, or all when none is named.</summary>
    public void StopFire(ReadOnlySpan<EquipPartType> parts)
    {
        if (parts.IsEmpty)
            StopAttack();
        foreach (var part in parts)
            unit.equipManager.GetFSMByEquipType(part)?.StopFire();
    }

    [OpenToTrees]
    public void Idle() => unit.equipManager.SetAllEquipFSMSState(EquipStates.Idle);

    [OpenToTrees]
    public void Burst() => unit.Die(null, forced: true);

    public bool SpellSkill(int index) => isInControl && unit.skillManager.CastSkill(index);

    public void StopSkill(int index) => unit.skillManager.StopSkillByIndex(index);

    public void SetAI(string name) => ai.SetAIBehavior(name);

    public void SetTargetCamp(Camp[] camps) => ai.SetTargetCamp(camps);

    /// <summary>Lets a condition hold only once in the unit's life: false for a key that it has, true for an empty one.</summary>
    public bool AddConditionalFlag(string? key) => string.IsNullOrEmpty(key) || conditionalFlags.Add(key);

    public bool HasConditionalFlag(string? key) => key is not null && conditionalFlags.Contains(key);

    internal void Init(AIManager manager)
    {
        ai = manager;
        unit.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, _ => secondsInVain = 0);
        unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, _ => secondsInVain = 0);
    }

    internal void Reset()
    {
        conditionalFlags.Clear();
        prevFindTargetTime = prevRelativeMoveTime = float.NegativeInfinity;
        unitSequenceSelectSkillIndex = 0;
        secondsInVain = 0;
        approach.avoidAttacking = false;
    }

    protected override void OnStep()
    {
        secondsInVain = ai.target is null ? 0 : secondsInVain + unit.BattleTime.GetDeltaTime();
        if (stopAttackIn <= 0)
            StopAttack();
        else if (stopAttackIn != null)
            stopAttackIn -= unit.BattleTime.GetDeltaTime();
    }
}
