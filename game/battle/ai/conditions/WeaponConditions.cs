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

    protected override bool Holds() => unit.HasEquipTarget(equipType);
}

/// <summary>Holds while the target's hit box touches the fire area of the arm.</summary>
public sealed class IsTargetInFireRange : UnitConditional
{
    protected override bool Holds()
    {
        if (unit.target is not { } target)
            return false;

        // The area is measured from the unit as it faces right, the hit box in the world.
        var area = unit.GetEquipFireBounds(EquipPartType.Arm);
        var centre = unit.position + area.Center with { X = area.Center.X * (int)role.Direction };
        return target.GetBounds().Intersects(new Bounds(centre, area.Size));
    }
}

/// <summary>Holds while that weapon's magazine is not empty.</summary>
public sealed class IsWeaponEnableToFire : UnitConditional
{
    public EquipPartType equipType;

    protected override bool Holds() => unit.IsWeaponEquipEnabled(equipType);
}
