namespace Tideward.Battles.AI;

/// <summary>An action during which the unit may have another speed.</summary>
public abstract class PacedAction : UnitTask
{
    /// <summary>Below 0 leaves the unit's speed unchanged.</summary>
    public Shared<float> moveSpeed = -1;

    protected override void OnStart()
    {
        if (moveSpeed.Value >= 0)
            unit.SetMoveSpeed(this, moveSpeed.Value);
    }

    protected override TreeStatus OnTick() => SucceedIf(!unit.isMoving);

    protected override void OnEnd() => unit.RemoveTempSpeed(this);

    /// <summary>Seconds that the way to a point takes.</summary>
    protected float TimeTo(Vector3 point) =>
        unit.DistanceFrom(point) / (moveSpeed.Value > 0 ? moveSpeed.Value : unit.GetMoveSpeed());
}
