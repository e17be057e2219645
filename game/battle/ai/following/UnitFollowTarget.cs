namespace Tideward.Battles.AI;

/// <summary>Sets out for the target and succeeds at once; the walk goes on without the task.</summary>
public class UnitStartFollowTarget : UnitTask
{
    public Shared<bool> followX = true;
    public Shared<bool> followZ = true;

    protected override void OnStart() => unit.FaceTarget();

    protected override TreeStatus OnTick()
    {
        if (unit.target?.Position is { } goal)
        {
            var at = unit.position;
            unit.MoveTo(new(followX.Value ? goal.X : at.X, at.Y, followZ.Value ? goal.Z : at.Z));
        }

        return TreeStatus.Success;
    }
}

/// <summary>Walks after the target until it is reached or gone.</summary>
public sealed class UnitFollowTarget : UnitStartFollowTarget
{
    protected override TreeStatus OnTick()
    {
        base.OnTick();
        return SucceedIf(unit.target == null || !unit.isMoving);
    }

    protected override void OnEnd() => unit.StopMove();
}
