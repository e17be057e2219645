namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, the unit gets back a share of each hit it takes, and a number of HP on top.</summary>
public sealed class UnitRecoverLifeOnHurt : HoldingAction
{
    public int lifeRegen;
    public float ratio = 0.01f;

    public override string ToString() => $"受伤恢复:{lifeRegen}/{ratio * 100}%";

    protected override void Hold(BaseUnit unit) => Add(unit.propertys.battleProperty, 1);

    protected override void Release(BaseUnit unit) => Add(unit.propertys.battleProperty, -1);

    private void Add(UnitProperty properties, int sign)
    {
        properties.lifeRecoverRatioOnHurt += ratio * sign;
        properties.lifeRecoverValueOnHurt += lifeRegen * sign;
    }
}
