namespace Tideward.Battles.AI;

/// <summary>Compares how far ahead of the unit its target or a fixed point lies; behind it counts as negative.</summary>
public sealed class PositionConditional : UnitConditional
{
    public Shared<bool> useScenePosition = false;
    public Vector3 targetPosition;
    public Shared<bool> compareX = true;
    public CompareType xCompareType;
    public Shared<float> distanceX = 10;
    public Shared<bool> compareZ = true;
    public CompareType zCompareType;
    public Shared<float> distanceZ = 10;

    protected override bool Holds()
    {
        if (unit.target is not { } target)
            return false;
        var gap = (useScenePosition.Value ? targetPosition : target.Position) - unit.position;
        return (!compareX.Value || AIBehaviorTools.CompareNumber(gap.X * unit.faceDirection, xCompareType, distanceX.Value))
            && (!compareZ.Value || AIBehaviorTools.CompareNumber(MathF.Abs(gap.Z), zCompareType, distanceZ.Value));
    }
}
