namespace Tideward.Battles.Units;

/// <summary>An order to play a motion in place of what the unit's pieces would do.</summary>
public abstract class AnimationCommand : UnitCommand
{
    public string animationName = UnitAnimation.IDLE;
    public bool loop;

    protected EquipManager Figure => unitThis!.equipManager;

    protected override void Effect()
    {
        Figure.SetAllEquipFSMEnabled(false);
        Figure.PlayAnimation(animationName, loop);
    }

    protected override void CancelEffect()
    {
        if (!unitThis.IsAlive())
            return;
        Figure.PlayAnimation(UnitAnimation.IDLE, loop: true);
        Figure.SetAllEquipFSMEnabled(true);
    }
}

/// <summary>Plays it once, or again and again for a time.</summary>
public sealed class UnitPlayAnimationCommand : AnimationCommand
{
    public float loopDuration;

    public static UnitPlayAnimationCommand GetInstance(BaseUnit unit, string animationName, bool loop, float loopDuration) =>
        unit.Node.Add(new UnitPlayAnimationCommand { animationName = animationName, loop = loop, loopDuration = loopDuration });

    protected override void Effect()
    {
        base.Effect();
        if (loop)
            Run(FinishLater());
        else if (Figure.HasAnimationInEnyEquip(animationName))
            Figure.eventDispatcher.AddListener(EquipManager.PLAY_END, PlayEndHandler);
        else
            Finish();
    }

    protected override void CancelEffect()
    {
        if (unitThis.IsAlive())
            Figure.eventDispatcher.RemoveListener(EquipManager.PLAY_END, PlayEndHandler);
        base.CancelEffect();
    }

    private IEnumerator<Wait> FinishLater()
    {
        yield return Wait.Seconds(loopDuration);
        Finish();
    }

    private void PlayEndHandler(UnitEquipEvent ended, EquipManager figure)
    {
        if (ended.animationName == animationName)
            Finish();
    }
}

/// <summary>Keeps the unit in it, whatever else it is told to play, until the command is called off.</summary>
public sealed class UnitStayInAnimationCommand : AnimationCommand
{
    public static UnitStayInAnimationCommand GetInstance(BaseUnit unit, string animationName, bool loop) =>
        unit.Node.Add(new UnitStayInAnimationCommand { animationName = animationName, loop = loop });

    protected override void Effect()
    {
        base.Effect();
        Figure.LockAnimation = true;
    }

    protected override void CancelEffect()
    {
        if (unitThis.IsAlive())
            Figure.LockAnimation = false;
        base.CancelEffect();
    }
}

/// <summary>Calls off whatever motion the unit was told to stay in, and gives it back to its machines.</summary>
public sealed class UnitCancelAnimationCommand : UnitCommand
{
    public static UnitCancelAnimationCommand GetInstance(BaseUnit unit) => unit.Node.Add(new UnitCancelAnimationCommand());

    protected override void Effect()
    {
        foreach (var held in Node.GetAll<UnitStayInAnimationCommand>())
            held.Destroy();
        unitThis!.equipManager.PlayAnimation(UnitAnimation.IDLE, loop: true);
        unitThis.equipManager.SetAllEquipFSMEnabled(true);
    }
}
