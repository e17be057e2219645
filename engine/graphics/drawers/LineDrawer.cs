using System.Runtime.InteropServices;

namespace Tideward.Engine.Graphics;

/// <summary>A line through a list of points; with fewer than two nothing is drawn.</summary>
public sealed class LineDrawer : RibbonDrawer
{
    private const int UsualPoints = 32;

    private readonly List<Vector3> inWorld = new(UsualPoints);

    public List<Vector3> Points { get; set; } = new(UsualPoints);

    /// <summary>Whether the points are in the world or in the node's own space.</summary>
    public bool WorldSpace { get; set; } = true;

    public bool Closed { get; set; }

    /// <summary>Copies the points, so that the caller may use its buffer again.</summary>
    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        Points.Clear();
        Points.AddRange(points);
    }

    protected override ReadOnlySpan<Vector3> WorldPoints()
    {
        inWorld.Clear();
        foreach (var point in Points)
            inWorld.Add(WorldSpace ? point : Node.ToWorld(point));

        if (Closed && inWorld.Count > 2)
            inWorld.Add(inWorld[0]);

        return CollectionsMarshal.AsSpan(inWorld);
    }
}
