namespace Tideward.Battles.AI;

/// <summary>Holds the trigger for some seconds; that of a charging weapon until the charge is full.</summary>
public sealed class UnitAttack : WaitTask
{
    /// <summary>An empty list fires everything.</summary>
    public EquipPartType[] equips = [EquipPartType.Arm];

    private AIUnitAction unit = null!;

    protected override void OnWake() => unit = Node.Get<AIUnitAction>()!;

    protected override TreeStatus OnTick()
    {
        unit.Fire(equips);
        if (unit.GetShooter(EquipPartType.Arm) is not { HasAccumulatingState: true } charging)
            return base.OnTick();
        return charging.AccumulatingRatio < 1 ? TreeStatus.Running : TreeStatus.Success;
    }

    protected override void OnEnd()
    {
        if (Seconds.Value > 0)
            unit.StopFire(equips);
    }
}

/// <summary>Lets go of the trigger of these parts, or of all.</summary>
public sealed class UnitStopAttack : UnitTask
{
    public EquipPartType[] equips = [];

    protected override void OnStart() => unit.StopFire(equips);
}
