/*
 * Walks the formation from point to point by moving its centre and letting the base classes place
 * the members. OnTick ends the patrol when any member sees a target, and otherwise starts the next
 * leg once all stand still.
 */
namespace Tideward.Battles.AI;

/// <summary>Marches the formation along points until an opponent shows.</summary>
public sealed class TeamPatrol : TeamRectFormation
{
    /// <summary>Relative to <see cref="startCenter"/>.</summary>
    public Vector3[] pointsDistance = [Vector3.Zero];

    /// <summary>When zero, where the team stands at its first patrol.</summary>
    public Vector3 startCenter;

    private int pointIndex;

    public TeamPatrol() => faceToMoveDerection = true;

    protected override void OnStart()
    {
        if (startCenter == Vector3.Zero)
            startCenter = GetCenter();
        // Must precede the base call, which runs StartMove and so reads the index.
        pointIndex = 0;
        base.OnStart();
    }

    protected override void StartMove()
    {
        center = (startCenter + pointsDistance[pointIndex]) with { Y = center.Y };
        base.StartMove();
    }

    protected override TreeStatus OnTick()
    {
        if (units.Exists(static member => member.hasTargetInView))
        {
            units.ForEach(static member => member.StopMove());
            return TreeStatus.Success;
        }

        var answer = base.OnTick();
        // With three points, the index goes from 0 to 2, and standing still at 2 ends the patrol.
        if (answer != TreeStatus.Success || pointIndex >= pointsDistance.Length - 1)
            return answer;
        pointIndex++;
        StartMove();
        return TreeStatus.Running;
    }
}
