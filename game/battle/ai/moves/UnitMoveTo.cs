namespace Tideward.Battles.AI;

/// <summary>Goes to a point, or after a node that code has put into a variable. It takes a second at least.</summary>
public sealed class UnitMoveTo : PacedAction
{
    public Shared<Vector3> destination = Vector3.Zero;
    public Shared<Node?> destinationTarget = new();
    public Shared<bool> faceToTargetPosition = false;

    private float startTime;

    protected override void OnStart()
    {
        base.OnStart();
        startTime = Battle.Time;
    }

    protected override TreeStatus OnTick()
    {
        var point = destinationTarget.Value is { IsGone: false } followed ? followed.Position : destination.Value;
        if (faceToTargetPosition.Value)
            unit.SetFaceDirection(point);
        unit.MoveTo(point);
        return SucceedIf(Battle.Time - startTime >= 1 && (!unit.isMoving || unit.DistanceFrom(point) < 1));
    }
}
