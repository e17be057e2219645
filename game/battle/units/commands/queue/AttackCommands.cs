namespace Tideward.Battles.Units.Commands;

/// <summary>An order in a unit's queue.</summary>
public abstract class QueuedCommand(BaseUnit unit) : ICommand, IDestroy
{
    public event Action? onComplete;

    protected BaseUnit unit { get; } = unit;

    protected List<BaseShootFSM> Weapons => unit.equipManager.AttackFSMs;

    public abstract void Excute();

    public virtual void Destroy() => onComplete = null;

    protected void Complete() => onComplete?.Invoke();
}

/// <summary>Pulls the trigger of all weapons, and does not wait.</summary>
public sealed class UnitAttackCommand(BaseUnit unit) : QueuedCommand(unit)
{
    public override void Excute()
    {
        Weapons.ForEach(static weapon => weapon.Fire());
        Complete();
    }
}

/// <summary>Lets go of all triggers.</summary>
public sealed class UnitStopAttackCommand(BaseUnit unit) : QueuedCommand(unit)
{
    public override void Excute()
    {
        Weapons.ForEach(static weapon => weapon.StopFire());
        Complete();
    }
}

/// <summary>Fires for as long as it stands in the queue. Only its removal completes it.</summary>
public sealed class UnitKeepAttackingCommand(BaseUnit unit) : QueuedCommand(unit), ISustainedCommand, IUpdate
{
    public bool IsExcuting { get; private set; }

    public override void Excute() => IsExcuting = true;

    public void Update()
    {
        foreach (var weapon in Weapons)
        {
            if (IsExcuting && !weapon.IsFiring)
                weapon.Fire();
        }
    }

    public void Stop()
    {
        IsExcuting = false;
        foreach (var weapon in Weapons)
        {
            if (weapon.IsFiring)
                weapon.StopFire();
        }
    }

    public override void Destroy()
    {
        if (IsExcuting)
            Stop();
        Complete();
        base.Destroy();
    }
}

/// <summary>Turns the unit, if its state lets it turn.</summary>
public sealed class UnitSetFaceDirectionCommand(BaseUnit unit, FaceDirectionType faceDirection) : QueuedCommand(unit)
{
    public override void Excute()
    {
        unit.faceDirectionManager.SetFaceDirection(faceDirection);
        Complete();
    }
}

/// <summary>
/// Casts the unit's first skill, and completes when that ends. With a skill that is not ready it completes at once.
/// </summary>
public sealed class UnitCastSkillCommand(BaseUnit unit) : QueuedCommand(unit), ISustainedCommand
{
    public bool IsExcuting { get; private set; }

    public override void Excute()
    {
        IsExcuting = true;
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_END, OnSkillEnd);
        if (!unit.skillManager.CastSkill(0))
            End();
    }

    public void Stop()
    {
        StopListening();
        unit.skillManager.StopCurrentSkills();
    }

    public override void Destroy()
    {
        if (IsExcuting)
            Stop();
        base.Destroy();
    }

    private void OnSkillEnd(SkillEvent end) => End();

    private void End()
    {
        StopListening();
        Complete();
    }

    private void StopListening()
    {
        IsExcuting = false;
        unit.eventDispatcher.RemoveListener(SkillEvent.SKILL_END, OnSkillEnd);
    }
}
