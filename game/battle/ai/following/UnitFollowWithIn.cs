namespace Tideward.Battles.AI;

/// <summary>Walks until the target is at the right distance, facing it all the way.</summary>
public sealed class UnitFollowWithIn : BandFollower
{
    public Shared<bool> onlyMoveOnZ = false;
    public float deviation = 0.1f;

    protected override bool KeepsApart => base.KeepsApart && !onlyMoveOnZ.Value;

    protected override TreeStatus OnTick()
    {
        if (unit.targetPlace is not { } followed)
            return TreeStatus.Failure;
        if (onlyMoveOnX.Value)
            followed.Z = unit.position.Z;
        else if (onlyMoveOnZ.Value)
            followed.X = unit.position.X;
        unit.SetFaceDirection(followed);
        return Band.Holds(unit.position, followed, deviation) ? TreeStatus.Success : WalkIntoBand(followed);
    }
}
