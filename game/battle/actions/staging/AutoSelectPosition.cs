namespace Tideward.Battles.ActionTree;

/// <summary>Aims the rest of the tree at the place where the caster sees a unit now, so that it can still step aside.</summary>
public sealed class AutoSelectPosition : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.CasterTarget;

    public override void OnStart()
    {
        status = ActionStatus.Running;

        // Its target may have fallen while the caster wound up. The blow then means the next, and not where the last one fell.
        if (targetType == BattleTargetType.CasterTarget)
        {
            var caster = actionData.Caster;
            caster.aiManager.unitAction.target ??= Battle.Finder.GetClosestOpponentUnitInRange(caster.Position, caster.camp);
        }

        if (actionData.GetTarget(targetType) is { } unit)
            actionData.TargetPosition = actionData.RecordedPosition = actionData.Caster.aiManager.unitAction.PlaceOf(unit);
    }
}
