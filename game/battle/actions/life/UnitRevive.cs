namespace Tideward.Battles.ActionTree;

/// <summary>Lets the unit lie as if dead after a deadly hit, and stand up again. It ends after a given number of times.</summary>
public sealed class UnitRevive : UnitAction
{
    /// <summary>Seconds that it lies there.</summary>
    public float delayTime = 3;

    public int reviveHP;

    /// <summary>A share of its whole life, on top of <see cref="reviveHP"/>.</summary>
    public float reviveHPRatio = 1;

    /// <summary>0 is no limit.</summary>
    public int maxReviveTimes = 1;

    private int revivals;
    private float time;
    private bool isLying;

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        revivals = 0;
        isLying = false;
        Unit.eventDispatcher.AddListener(UnitEvent.GOING_TO_DIE, LieDown);
        Unit.eventDispatcher.AddListener(UnitEvent.FIGHT_WON, StandUpEarly);
    }

    public override ActionStatus OnUpdate()
    {
        if (maxReviveTimes > 0 && revivals >= maxReviveTimes)
            return ActionStatus.Success;
        time += UnitDelta;
        if (isLying && time >= delayTime)
            StandUp();
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        Unit.eventDispatcher.RemoveListener(UnitEvent.GOING_TO_DIE, LieDown);
        Unit.eventDispatcher.RemoveListener(UnitEvent.FIGHT_WON, StandUpEarly);
        if (!isLying || !Unit.IsAlive())
            return;

        // Without this action nothing would revive the unit any more.
        isLying = false;
        Unit.stateManager.RemoveStateFlag(UnitStates.Dead, this);
        Unit.DieCompel(null, isExplode: true, immediately: false);
    }

    public override string ToString() => $"复活{delayTime}";

    private void LieDown(UnitEvent dying)
    {
        dying.isDead = false;
        isLying = true;
        time = 0;
        Unit.stateManager.AddStateFlag(UnitStates.Dead, this);
        Unit.aiManager.DisableAI(this, paused: false);
        Unit.moveManager.StopMove(true);
        Unit.equipManager.SetAllEquipFSM(static machine => machine.Die());
    }

    private void StandUpEarly(UnitEvent won)
    {
        if (isLying)
            StandUp();
    }

    private void StandUp()
    {
        isLying = false;
        revivals++;
        Unit.HPData.AddHP((int)(Unit.HPData.MaxHP * reviveHPRatio) + reviveHP);
        Unit.Revive();
        Unit.aiManager.RemoveDisable(this);
    }
}
