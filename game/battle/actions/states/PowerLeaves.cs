namespace Tideward.Battles.ActionTree;

/// <summary>Raises every gain of power of the unit while it runs.</summary>
public sealed class UnitPowerGetChange : HoldingAction
{
    public float power;

    /// <summary>A share of the gain, on top of <see cref="power"/>.</summary>
    public float powerAddRatio;

    private Action<UnitEvent> OnGain => field ??= gain => gain.Float = (1 + powerAddRatio) * gain.Float + power;

    public override string ToString() => $"能量回复增加{power}+{powerAddRatio}%";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener(UnitEvent.TO_GET_POWER, OnGain);

    protected override void Release(BaseUnit unit) => unit.eventDispatcher.RemoveListener(UnitEvent.TO_GET_POWER, OnGain);
}

/// <summary>Raises every gain of rage of the unit while it runs.</summary>
public sealed class UnitRageGetChange : HoldingAction
{
    public float rage;

    /// <summary>A share of the gain, on top of <see cref="rage"/>.</summary>
    public float rageAddRatio;

    private Action<UnitEvent> OnGain => field ??= gain => gain.Float = (1 + rageAddRatio) * gain.Float + rage;

    public override string ToString() => $"怒气回复增加{rage}+{rageAddRatio}%";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener(UnitEvent.TO_GET_RAGE, OnGain);

    protected override void Release(BaseUnit unit) => unit.eventDispatcher.RemoveListener(UnitEvent.TO_GET_RAGE, OnGain);
}

/// <summary>Gives the unit power.</summary>
public sealed class UnitRecoverPower : UnitAction
{
    /// <summary>Points, not a share.</summary>
    public float powerRatio;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.powerManager.Add(powerRatio);
    }

    public override string ToString() => $"回复power{powerRatio}";
}

/// <summary>Gives the unit rage.</summary>
public sealed class UnitRecoverRage : UnitAction
{
    /// <summary>Points, not a share.</summary>
    public float rageRatio;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.rageManager.Add(rageRatio);
    }

    public override string ToString() => $"回复怒气{rageRatio}";
}

/// <summary>Costs the unit something at the start, and more while it runs. It fails when the unit cannot pay.</summary>
public abstract class SpendAction : UnitAction
{
    public float power = 100;

    /// <summary>0 ends it with the first payment.</summary>
    public float spendPerSecond;

    public override void OnStart() =>
        status = !Spend(power) ? ActionStatus.Failure : spendPerSecond > 0 ? ActionStatus.Running : ActionStatus.Success;

    public override ActionStatus OnUpdate() =>
        Spend(spendPerSecond * UnitDelta) ? ActionStatus.Running : ActionStatus.Failure;

    protected abstract bool Spend(float amount);
}

/// <summary>Costs power.</summary>
public sealed class UnitSpendPower : SpendAction
{
    public override string ToString() => $"消耗能量{power}/{spendPerSecond}";

    protected override bool Spend(float amount) => actionData.Target.powerManager.Spend(amount);
}

/// <summary>Costs rage.</summary>
public sealed class UnitSpendRage : SpendAction
{
    public override string ToString() => $"消耗怒气{power}/{spendPerSecond}";

    protected override bool Spend(float amount) => actionData.Target.rageManager.Spend(amount);
}
