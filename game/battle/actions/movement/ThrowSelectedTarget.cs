namespace Tideward.Battles.ActionTree;

/// <summary>
/// Lifts the selected enemy, holds it there and throws it to where the skill is aimed. Ends when the enemy has landed, and fails
/// if nothing can move it.
/// </summary>
public sealed class ThrowSelectedTarget : UnitAction
{
    public float height = 7;

    /// <summary>The seconds of each part: up, still, and away.</summary>
    public float liftTime = 0.35f, holdTime = 0.35f, flyTime = 0.3f;

    private ThrownMove? flight;

    public override void OnStart()
    {
        status = ActionStatus.Failure;
        if (actionData.TargetEnemy is not { hitBackResist: < 1 } victim || !victim.IsAlive())
            return;
        status = ActionStatus.Running;
        flight = victim.moveManager.AddMove<ThrownMove>();
        flight.Start(
            Battle.LimitPositionInScene(actionData.TargetPosition ?? victim.Position), height, liftTime, holdTime, flyTime);
    }

    public override ActionStatus OnUpdate()
    {
        if (flight is { IsGone: false, Enabled: true })
            return ActionStatus.Running;
        flight = null;
        return ActionStatus.Success;
    }

    public override string ToString() => "举起投掷";
}
