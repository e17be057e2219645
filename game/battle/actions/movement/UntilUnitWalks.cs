namespace Tideward.Battles.ActionTree;

/// <summary>Waits until the unit walks off by itself.</summary>
public sealed class UntilUnitWalks : UnitAction
{
    public override void OnStart() => status = ActionStatus.Running;

    public override ActionStatus OnUpdate() =>
        actionData.Target.moveManager.IsMoving ? ActionStatus.Success : ActionStatus.Running;

    public override string ToString() => "直至角色走动";
}
