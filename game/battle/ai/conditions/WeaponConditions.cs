namespace Tideward.Battles.AI;

/// <summary>Holds while any opponent is within the reach of the arm's weapon.</summary>
public sealed class HasTargetInShootRange : UnitConditional
{
    protected override bool Holds() => unit.hasTargetInShootRange;
}

/// <summary>Holds while the fire area of that part has noticed somebody.</summary>
public sealed class HasTargetInEquipFireRange : UnitConditional
{
    public EquipPartType equipType;

    protected override bool Holds() => role.aiManager.HasEquipTarget(equipType);
}

/// <summary>Holds while the target's hit box touches the fire area of the arm.</summary>
public sealed class IsTargetInFireRange : UnitConditional
{
    protected override bool Holds() => unit.target?.GetBounds().Intersects(unit.GetEquipFireBounds(EquipPartType.Arm)) == true;
}

/// <summary>Holds while that weapon's magazine is not empty.</summary>
public sealed class IsWeaponEnableToFire : UnitConditional
{
    public EquipPartType equipType;

    protected override bool Holds() => unit.IsWeaponEquipEnabled(equipType);
}
