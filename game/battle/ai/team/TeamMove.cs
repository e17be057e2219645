namespace Tideward.Battles.AI;

/// <summary>Sends every member to a place of its own at one speed, and ends when all stand still.</summary>
public abstract class TeamMove : TeamAction
{
    public float formationSpeed = 15;
    public bool faceToMoveDerection;

    /// <summary>The members as they were when the places were given out.</summary>
    protected List<AIUnitAction> ranks { get; } = [];

    protected abstract Vector3 TargetPosition(int index);

    protected override void OnStart() => StartRank();

    protected override void OnMemberLeft() => StartRank();

    protected override TreeStatus OnTick() =>
        ranks.Exists(static member => member.isMoving) ? TreeStatus.Running : TreeStatus.Success;

    protected override void OnEnd() => ranks.Clear();

    protected virtual void StartRank()
    {
        ranks.Clear();
        ranks.AddRange(units);
        StartMove();
    }

    protected virtual void StartMove()
    {
        for (var i = 0; i < ranks.Count; i++)
        {
            var place = TargetPosition(i);
            ranks[i].MoveTo(place);
            if (faceToMoveDerection)
                ranks[i].SetFaceDirection(place);
        }

        team.teamMoveSpeed = formationSpeed;
    }

    protected Vector3 GetCenter()
    {
        var sum = Vector3.Zero;
        foreach (var member in units)
            sum += member.position;
        return sum / Math.Max(1, units.Count);
    }
}

/// <summary>Moves the team as a block.</summary>
public sealed class TeamMoveForward : TeamMove
{
    public Vector3 distance;

    protected override Vector3 TargetPosition(int index) => ranks[index].position + distance;
}
