namespace Tideward.Battles.ActionTree;

/// <summary>Turns the unit on the caster. Its AI keeps to that for as long as it is in the taunted state.</summary>
public sealed class UnitBeMocked : UnitAction
{
    public override void OnStart()
    {
        status = ActionStatus.Running;
        actionData.Target.aiManager.mockedTarget = actionData.Caster;
        actionData.Target.aiManager.unitAction.target = actionData.Caster;
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override string ToString() => "被嘲讽";
}
