namespace Tideward.Battles.Weapons;

/// <summary>On a model, tells the AI where a weapon reaches, in place of the range in the weapon's row.</summary>
public sealed class FireArea : Component
{
    public EquipPartType equipType = EquipPartType.All;

    /// <summary>Measured from the unit, as it faces right.</summary>
    public Bounds aiAttackbounds;

    public Camp[]? targetCamps;

    /// <summary>The nearest enemy, if it stands in the area.</summary>
    public BaseUnit? target
    {
        get
        {
            if (Node.GetAbove<BaseUnit>() is not { } unit
                || Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp) is not { } enemy)
            {
                return null;
            }

            var offset = enemy.Position - unit.Position;
            var seen = new Vector3(offset.X * (int)unit.Direction, aiAttackbounds.Center.Y, offset.Z);
            return aiAttackbounds.Contains(seen) && targetCamps?.Contains(enemy.camp) != false ? enemy : null;
        }
    }
}
