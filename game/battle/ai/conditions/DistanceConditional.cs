/*
 * Takes the gap between the unit and its target's place on X and Z separately, and holds when each
 * axis that is switched on passes its own comparison.
 */
namespace Tideward.Battles.AI;

/// <summary>Compares the distance to the target along the field and in depth.</summary>
public sealed class DistanceConditional : UnitConditional
{
    public Shared<bool> compareX = true;
    public CompareType xCompareType;
    public Shared<float> distanceX = 10;
    public Shared<bool> compareZ = true;
    public CompareType zCompareType;
    public Shared<float> distanceZ = 10;
    public Shared<bool> returnSuccessWhenLostTarget = false;

    protected override bool Holds()
    {
        if (unit.targetPlace is not { } place)
            return returnSuccessWhenLostTarget.Value;
        var gap = Vector3.Abs(place - unit.position);
        // An axis that is switched off passes by itself, so with both off this holds wherever the
        // target is.
        return (!compareX.Value || AIBehaviorTools.CompareNumber(gap.X, xCompareType, distanceX.Value))
            && (!compareZ.Value || AIBehaviorTools.CompareNumber(gap.Z, zCompareType, distanceZ.Value));
    }
}
