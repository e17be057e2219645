/*
 * Works out each unit's share once, on Hold, and gives back that stored amount on Release,
 * whatever the property has become since.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Moves a share of a property from its targets to the caster while it runs.</summary>
public sealed class UnitStealProperty : HoldingAction
{
    public string proName = "";
    public float ratio;

    private readonly Dictionary<BaseUnit, float> stolen = [];

    public override string ToString() => "属性偷取";

    protected override void Hold(BaseUnit unit)
    {
        // A property of 200 at ratio 0.1 stores 20: the unit loses 20 and the caster gains 20.
        stolen[unit] = unit.propertys.GetProperty(proName) * ratio;
        Move(unit, stolen[unit]);
    }

    protected override void Release(BaseUnit unit)
    {
        stolen.Remove(unit, out var amount);
        Move(unit, -amount);
    }

    private void Move(BaseUnit unit, float amount)
    {
        unit.propertys.AddProperty(proName, -amount);
        actionData.Caster.propertys.AddProperty(proName, amount);
    }
}
