/*
 * Adds one dictionary of values on Hold and removes the same one on Release, so its entries must
 * stay unchanged in between.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Adds to its targets' properties while it runs.</summary>
public sealed class UnitPropertyChange : HoldingAction
{
    public Dictionary<string, float> propertyDatas = [];

    public override string ToString() => "改变角色属性";

    protected override void Hold(BaseUnit unit) => unit.propertys.AddPropertys(propertyDatas);

    protected override void Release(BaseUnit unit) => unit.propertys.RemovePropertys(propertyDatas);
}
