/*
 * Measures how far the unit itself, not its target, stands from the chosen edge, with side edges
 * taken from the camera's limits and the others from the ground height.
 */
namespace Tideward.Battles.AI;

/// <summary>An edge of the field.</summary>
public enum EdgeType
{
    Left,
    Right,
    Top,
    Bottom,
    LeftOrRight,
    TopOrBottom,
}

/// <summary>Compares the distance to an edge of the field. It needs a target, and a camera with limits.</summary>
public sealed class DistanceToSceneEdge : UnitConditional
{
    public EdgeType edgeType;
    public CompareType xCompareType;
    public Shared<float> distance = 5;

    protected override bool Holds()
    {
        var camera = Battle.instance.cameraManager.cameraFollower;
        // Zero stands for missing limits, and then even Top and Bottom fail, though they use no
        // camera value.
        var edges = camera is { limitCamera: true, isSceneCameraInit: true } ? camera.areaPointCamera : Vector2.Zero;
        if (unit.target == null || edges == Vector2.Zero)
            return false;
        var at = unit.position;
        return edgeType switch
        {
            EdgeType.Left => Fits(at.X - edges.X),
            EdgeType.Right => Fits(at.X - edges.Y),
            EdgeType.Top => Fits(at.Z - Battle.groundHeight),
            EdgeType.Bottom => Fits(at.Z + Battle.groundHeight),
            EdgeType.LeftOrRight => Fits(at.X - edges.X) || Fits(at.X - edges.Y),
            _ => Fits(at.Z - Battle.groundHeight) || Fits(at.Z + Battle.groundHeight),
        };
    }

    /// <summary>
    /// The sign is dropped, so 3 beyond an edge counts like 3 inside it.
    /// </summary>
    private bool Fits(float gap) => AIBehaviorTools.CompareNumber(MathF.Abs(gap), xCompareType, distance.Value);
}
