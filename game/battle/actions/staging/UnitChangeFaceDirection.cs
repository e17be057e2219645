/*
 * Turns the unit once and succeeds at once, either to a fixed side or by the x of the selected
 * target, else of the closest opponent. With neither of these, it keeps its facing.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Turns the unit.</summary>
public sealed class UnitChangeFaceDirection : UnitAction
{
    public Direction direction = Direction.TowardTarget;

    /// <summary>Left and right also turn a unit that may not turn. Turns by a target always do.</summary>
    public bool isForce;

    public enum Direction
    {
        Left,
        Right,
        TowardTarget,
        AwayFromTarget,
    }

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var unit = actionData.Target;
        if (direction is Direction.Left or Direction.Right)
        {
            var facing = direction == Direction.Left ? FaceDirectionType.Left : FaceDirectionType.Right;
            unit.faceDirectionManager.SetFaceDirection(facing, isForce);
        }
        else if ((actionData.GetSpecPosition(BattleTargetType.SelectedTarget) ?? ClosestOpponent(unit)?.Position) is { X: var x })
        {
            // Away means toward the target's mirror image: with the unit at 10 and the target at
            // 30, it turns to 2 * 10 - 30 = -10.
            unit.faceDirectionManager.SetDirection(direction == Direction.TowardTarget ? x : 2 * unit.Position.X - x, true);
        }
    }

    public override string ToString() => $"设置朝向:{direction}";
}
