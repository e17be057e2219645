namespace Tideward.Battles.AI;

/// <summary>Where a task turns a unit or a team.</summary>
public enum FaceDirection
{
    Left = -1,
    Unchanged,
    Right,
    Target,
}

/// <summary>Turns the unit. With no target to turn to, it stays as it is.</summary>
public sealed class UnitSetFaceDirection : UnitTask
{
    public FaceDirection direction;
    public bool isForced;

    protected override void OnStart()
    {
        if (direction == FaceDirection.Target)
            unit.FaceTarget(isForced);
        else if (direction != FaceDirection.Unchanged)
            unit.SetFaceDirection((FaceDirectionType)direction, isForced);
    }
}
