namespace Tideward.Battles.AI;

/// <summary>Puts the unit's equipment to rest for some seconds.</summary>
public sealed class UnitIdle : WaitTask
{
    private AIUnitAction unit = null!;

    protected override void OnWake() => unit = Node.Get<AIUnitAction>()!;

    protected override void OnStart()
    {
        base.OnStart();
        unit.Idle();
    }
}

/// <summary>Halts the unit.</summary>
public sealed class UnitStopMove : UnitTask
{
    protected override void OnStart() => unit.StopMove();
}
