namespace Tideward.Battles.ActionTree;

/// <summary>Aims the rest of the tree at the place where the caster sees a unit now, so that it can still step aside.</summary>
public sealed class AutoSelectPosition : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.CasterTarget;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        if (actionData.GetTarget(targetType) is { } unit)
            actionData.TargetPosition = actionData.RecordedPosition = actionData.Caster.aiManager.unitAction.PlaceOf(unit);
    }
}
