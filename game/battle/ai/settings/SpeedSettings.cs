namespace Tideward.Battles.AI;

/// <summary>Gives the unit a speed that outlasts the task. A negative one only removes an earlier setting.</summary>
public sealed class UnitSetMoveSpeed : UnitTask
{
    internal const string Key = "临时修改移动速度";

    public Shared<float> moveSpeed = -1;

    protected override void OnStart()
    {
        unit.RemoveTempSpeed(Key);
        if (moveSpeed.Value >= 0)
            unit.SetMoveSpeed(Key, moveSpeed.Value);
    }
}

/// <summary>Takes back the speed that <see cref="UnitSetMoveSpeed"/> gave.</summary>
public sealed class UnitRemoveSetMoveSpeed : UnitTask
{
    protected override void OnStart() => unit.RemoveTempSpeed(UnitSetMoveSpeed.Key);
}

/// <summary>Gives the unit a speed for as long as the task runs.</summary>
public sealed class UnitSetTempMoveSpeed : PacedAction
{
    public Shared<float> duration = 0;

    private float time;

    protected override void OnStart()
    {
        base.OnStart();
        time = 0;
    }

    protected override TreeStatus OnTick() => SucceedIf((time += unit.TickDelta) > duration.Value);
}
