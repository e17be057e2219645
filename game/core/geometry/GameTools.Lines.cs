namespace Tideward.Core;

// Aiming lines and the outlines of areas.
public static partial class GameTools
{
    private const float SecondsPerArcPoint = 0.05f;
    private const int EllipseSegments = 30;
    private const int DebugCircleSegments = 10;

    /// <summary>Indexes of <see cref="Corner"/>: round the floor, round the top, and down a second edge.</summary>
    private static ReadOnlySpan<byte> BoxPath => [0, 1, 5, 4, 0, 3, 2, 6, 7, 3, 2, 1];

    public static void DrawParabola(Vector3 start, Vector3 end, float g, float t, float charge, float alpha, LineDrawer line)
    {
        var count = (int)MathF.Ceiling(t / SecondsPerArcPoint);
        line.Points.Clear();
        for (var i = 0; i < count - 1; i++)
            line.Points.Add(ParabolaCalculateCurrentPosition(start, end, g, t, t / count * i));
        line.Points.Add(end);
        SetLineAlpha(charge, alpha, line);
    }

    public static void DrawStraightLine(Vector3 start, Vector3 end, float charge, float alpha, LineDrawer line)
    {
        // A line is coloured only at its points, so the edge of the fill needs two of its own.
        var (from, to) = ChargeFill.EdgeAt(charge);
        line.SetPoints(start, Vector3.Lerp(start, end, from), Vector3.Lerp(start, end, to), end);
        SetLineAlpha(charge, alpha, line);
    }

    /// <summary>Colours the line from its start as far as a charge from 0 to 1 has come.</summary>
    public static void SetLineAlpha(float charge, float alpha, LineDrawer line) =>
        line.Gradient = line.Node.GetOrAdd<ChargeFill>().Show(charge, alpha);

    /// <summary>The near face anticlockwise from the smallest corner, then the far face.</summary>
    public static Vector3[] GetBoundsPositions(Bounds bounds) => [.. Enumerable.Range(0, 8).Select(i => Corner(bounds, i))];

    public static void DrawBounds(Bounds bounds, LineDrawer line)
    {
        line.Points.Clear();
        foreach (var corner in BoxPath)
            line.Points.Add(Corner(bounds, corner));
    }

    /// <summary>The ellipse on the ground that touches the sides of the box.</summary>
    public static void DrawCircle(Bounds bounds, LineDrawer line) =>
        DrawEllipse(bounds.Center, bounds.Extents * Vector3.UnitX, bounds.Extents * Vector3.UnitZ, EllipseSegments, line);

    public static void DrawDebugBounds(Bounds bounds, Color color, float duration = 0)
    {
        ReadOnlySpan<byte> everyEdge = [0, 1, 2, 3, 0, 4, 5, 1, 5, 6, 2, 6, 7, 3, 7, 4];
        var line = DebugLine(color, duration);
        foreach (var corner in everyEdge)
            line.Points.Add(Corner(bounds, corner));
    }

    /// <summary>Upright, for one frame.</summary>
    public static void DrawDebugCircle(Vector3 centre, float radius, Color color) =>
        DrawEllipse(centre, Vector3.UnitX * radius, Vector3.UnitY * radius, DebugCircleSegments, DebugLine(color, 0));

    private static Vector3 Corner(Bounds bounds, int index) =>
        bounds.Min + bounds.Size * new Vector3(index % 4 is 1 or 2 ? 1 : 0, index % 4 / 2, index / 4);

    private static void DrawEllipse(Vector3 centre, Vector3 across, Vector3 along, int segments, LineDrawer line)
    {
        line.Points.Clear();
        for (var i = 1; i <= segments; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / segments);
            line.Points.Add(centre + across * cos + along * sin);
        }

        line.Points.Add(line.Points[0]);
    }

    private static LineDrawer DebugLine(Color color, float duration)
    {
        var node = new Node("DebugLine");
        node.Destroy(duration);
        return node.Add(new LineDrawer { StartColor = color, EndColor = color, Width = 0.03f, Order = short.MaxValue });
    }
}
