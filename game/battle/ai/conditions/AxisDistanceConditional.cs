namespace Tideward.Battles.AI;

/// <summary>Compares the distance to the target along one axis.</summary>
public abstract class AxisDistanceConditional(Vector3 axis) : UnitConditional
{
    public CompareType compareType;
    public Shared<float> distance = 10;
    public Shared<bool> returnSuccessWhenLostTarget = false;

    protected override bool Holds() => unit.target is { } target
        ? AIBehaviorTools.CompareNumber(((target.Position - unit.position) * axis).Length(), compareType, distance.Value)
        : returnSuccessWhenLostTarget.Value;
}

/// <summary>The distance along the battle line.</summary>
public sealed class XDistanceConditional() : AxisDistanceConditional(Vector3.UnitX);

/// <summary>The distance in depth.</summary>
public sealed class ZDistanceConditional() : AxisDistanceConditional(Vector3.UnitZ);
