namespace Tideward.Core;

// Questions to the ground that units can walk on.
public static partial class GameTools
{
    /// <summary>Whether the straight way leaves the walkable ground before it reaches the target.</summary>
    public static bool IsHitObstacle(Vector3 source, Vector3 target) => GetHitInfo(source, target).Hit;

    public static GroundHit GetHitInfo(Vector3 source, Vector3 target) => Walkable.Raycast(source, target);

    /// <summary>The nearest walkable point within that distance; with none, the point itself.</summary>
    public static Vector3 GetPositionEnableToMoveInRange(Vector3 point, float maxDistance) =>
        Walkable.Nearest(point, maxDistance) ?? point;
}
