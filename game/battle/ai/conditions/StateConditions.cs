namespace Tideward.Battles.AI;

/// <summary>Holds while the unit has the buff, of its own or from an aura.</summary>
public sealed class BuffConditional : UnitConditional
{
    public Shared<int> buffId = 0;

    protected override bool Holds() =>
        role.buffManager.GetBuffByID(buffId.Value, false) != null || role.buffManager.GetBuffByID(buffId.Value, true) != null;
}

/// <summary>Holds while the unit is berserk.</summary>
public sealed class IsUnitFurious : UnitConditional
{
    protected override bool Holds() => role.stateManager[UnitStates.Berserk];
}
