namespace Tideward.Battles.ActionTree;

/// <summary>Hits every enemy in the range ahead of the unit, so that what a skill's area shows is what it hits.</summary>
public sealed class DamageEnemysInRange : DamageAction
{
    public override void OnStart()
    {
        status = ActionStatus.Success;
        var unit = actionData.Target;
        var area = actionData.AttackRangeData!.GetFaceBounds(unit.Position, (int)unit.Direction);
        var power = actionData.GetPower(powerData);
        var finder = Battle.Finder;
        HitAll(finder.GetUnitsOnWorldArea(area.Center, area.Extents, unit, RangeData.SelectUnitType.Enemies), power);
    }

    public override string ToString() => "技能范围伤害";
}
