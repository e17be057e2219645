namespace Tideward.Battles.AI;

/// <summary>Walks to the left end of the field.</summary>
public sealed class UnitMoveToEdge : PacedAction
{
    public Shared<float> arriveDistance = 0.5f;

    /// <summary>A unit that stands nearer than this does not set out.</summary>
    public Shared<float> triggerDistance = 2;

    protected override TreeStatus OnTick()
    {
        var edge = Battle.GetCameraViewX().X;
        var gap = MathF.Abs(unit.position.X - edge);
        if (unit.isMoving && gap < arriveDistance.Value)
            unit.StopMove();
        else if (unit.isMoving || gap > triggerDistance.Value)
            unit.MoveTo(unit.position with { X = edge });
        return base.OnTick();
    }
}
