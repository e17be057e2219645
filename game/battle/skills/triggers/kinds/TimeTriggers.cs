namespace Tideward.Battles.Skills;

/// <summary>
/// Fires at a fixed interval in milliseconds, and ends when its gate is shut. A pilot's trigger rests between fights.
/// </summary>
public sealed class TimeIntervalTrigger : AbstractUnitTrigger
{
    private float interval, time;

    public override string ToString() => $"每隔{interval}秒触发";

    protected override void OnInit(TriggerCreation creation) => interval = (float)creation.conditionParams[0] / 1000;

    protected override void OnUpdate()
    {
        if (!IsTimeFlowing || Unit.isDead || Unit.DefaultCamp == Camp.Player && Battle.IsOutBattle)
            return;
        time += Unit.BattleTime.GetDeltaTime(true);
        if (time < interval)
            return;
        time = 0;
        if (!CallOnTrigger())
            CallOnDisTrigger();
    }
}

/// <summary>Fires after the owner's weapon has fired or charged for a number of milliseconds without a break.</summary>
public sealed class ContinuousAttackTrigger : AbstractUnitTrigger
{
    private float timeLimit;

    public float Time { get; private set; }

    public override string ToString() => $"持续攻击{timeLimit}秒触发";

    protected override void OnInit(TriggerCreation creation) => timeLimit = (int)creation.conditionParams[0] / 1000f;

    protected override void OnUpdate()
    {
        var attacks = Unit.equipManager.GetFSMByEquipType(EquipPartType.Arm)
            is BaseShootFSM { isInFiringState: true } or { state: EquipStates.ShootCharge };
        Time = attacks ? Time + Unit.BattleTime.GetDeltaTime(false) : 0;
        if (Time <= timeLimit)
            return;
        CallOnTrigger();
        Time = 0;
    }
}
