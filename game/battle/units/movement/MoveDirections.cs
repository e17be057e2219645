namespace Tideward.Battles.Units;

/// <summary>A way along the stage.</summary>
public enum UnitXMoveDirection
{
    None,
    Left,
    Right,
    TowardTarget,
    AwayFromTarget,

    /// <summary>Where the unit looks.</summary>
    Ahead,
    Behind,
}

/// <summary>A way into its depth.</summary>
public enum UnitZMoveDirection
{
    None,
    Up,
    Down,
    TowardTarget,
    AwayFromTarget,
}

public static class MoveDirections
{
    /// <returns>1 or -1 on each axis; 0 for none, and where there is no target to go by.</returns>
    public static Vector3 Heading(this BaseUnit unit, UnitXMoveDirection x, UnitZMoveDirection z, BaseUnit? target)
    {
        var toTarget = target?.Position - unit.Position;
        return new(
            x switch
            {
                UnitXMoveDirection.Left => -1,
                UnitXMoveDirection.Right => 1,
                UnitXMoveDirection.TowardTarget => Sign(toTarget?.X),
                UnitXMoveDirection.AwayFromTarget => -Sign(toTarget?.X),
                UnitXMoveDirection.Ahead => (int)unit.Direction,
                UnitXMoveDirection.Behind => -(int)unit.Direction,
                _ => 0,
            },
            0,
            z switch
            {
                UnitZMoveDirection.Up => 1,
                UnitZMoveDirection.Down => -1,
                UnitZMoveDirection.TowardTarget => Sign(toTarget?.Z),
                UnitZMoveDirection.AwayFromTarget => -Sign(toTarget?.Z),
                _ => 0,
            });
    }

    private static int Sign(float? way) => way is null ? 0 : way > 0 ? 1 : -1;
}
