namespace Tideward.Battles.ActionTree;

/// <summary>
/// Lets time pass on the clock of the unit that the tree runs for, which stands still while that unit is frozen.
/// </summary>
public sealed class WaitAction : UnitAction
{
    public float time;

    private float currentTime;

    public override void OnStart()
    {
        currentTime = 0;
        status = ActionStatus.Running;
    }

    public override ActionStatus OnUpdate()
    {
        currentTime += actionData is null ? Clock.Delta : UnitDelta;
        return currentTime <= time ? ActionStatus.Running : ActionStatus.Success;
    }

    public override string ToString() => $"等待{time}秒";
}
