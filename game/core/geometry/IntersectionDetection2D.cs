namespace Tideward.Core;

/// <summary>Whether a point lies in an area, and whether a circle overlaps one. Shapes that only touch do not overlap.</summary>
public static class IntersectionDetection2D
{
    private const float AreaTolerance = 0.01f;
    private const float TurnTolerance = 0.1f;

    /// <summary>On the ground plane; the edges count as inside.</summary>
    public static bool IsInTriangle(TriangleArea area, Vector3 point)
    {
        var (a, b, c) = area;
        var q = point.XZ();
        var parts = MathF.Abs(Span(a, b, q)) + MathF.Abs(Span(a, q, c)) + MathF.Abs(Span(q, b, c));
        return MathF.Abs(MathF.Abs(Span(a, b, c)) - parts) <= AreaTolerance;
    }

    public static bool IsInQuadrangle(QuadrangleArea area, Vector3 point)
    {
        var q = point.XZ();
        var a = area.p1.XZ();
        var b = area.p2.XZ();
        var c = area.p3.XZ();
        var d = area.p4.XZ();
        return Span(q, a, b) * Span(q, d, c) <= 0 && Span(q, d, a) * Span(q, c, b) <= 0
            && point.Y > area.startHeigh && point.Y < area.startHeigh + area.heigh;
    }

    public static bool IsInCylinder(CircleArea area, Vector2 point) => Vector2.DistanceSquared(point, area.o) < Square(area.r);

    public static bool IsInCircle(SphereArea area, Vector3 point) => Vector3.Distance(point, area.o) <= area.r;

    public static bool IsInLine(LineArea area, Vector3 point)
    {
        var offset = point - area.startPoint;
        var along = Vector3.Dot(offset, area.direction);
        return along > 0 && along < area.distance && Vector3.Distance(offset, along * area.direction) < area.r;
    }

    /// <summary>The squared distance of <paramref name="x"/> from the segment that runs from x0 to x0 + u.</summary>
    public static float SegmentPointSqrDistance(Vector2 x0, Vector2 u, Vector2 x) =>
        Vector2.DistanceSquared(x, x0 + Maths.Clamp01(Vector2.Dot(x - x0, u) / u.LengthSquared()) * u);

    public static bool Circle(CircleArea area, CircleArea c) => Vector2.DistanceSquared(area.o, c.o) < Square(area.r + c.r);

    public static bool Capsule(CapsuleArea area, CircleArea c) =>
        SegmentPointSqrDistance(area.X0, area.U, c.o) < Square(c.r + area.d);

    public static bool AABB(AABBArea area, CircleArea c) => Box(area.center - c.o, area.extents, c.r);

    public static bool OBB(OBBArea area, CircleArea c) =>
        Box(Vector2.Transform(area.center - c.o, Matrix3x2.CreateRotation(-area.angle * Maths.ToRadians)), area.extents, c.r);

    public static bool Sector(SectorArea area, CircleArea c)
    {
        var offset = c.o - area.o;
        if (offset.LengthSquared() >= Square(c.r + area.r))
            return false;
        if (MathF.Abs(Turn(area.direction, offset)) < area.angle / 2)
            return true;

        // Mirrored to one side of the axis, only one edge is left to test.
        var folded = new Vector2(Vector2.Dot(offset, area.direction), MathF.Abs(Vector2.Cross(area.direction, offset)));
        var (sin, cos) = MathF.SinCos(area.angle / 2 * Maths.ToRadians);
        return SegmentPointSqrDistance(Vector2.Zero, area.r * new Vector2(cos, sin), folded) <= Square(c.r);
    }

    /// <summary>For convex polygons.</summary>
    public static bool Polygon(PolygonArea area, CircleArea c) => Outline(area.vertexes, c, signed: false);

    /// <summary>For any polygon that does not cross itself.</summary>
    public static bool PolygonS(PolygonArea area, CircleArea c) => Outline(area.vertexes, c, signed: true);

    // Either an edge comes near enough, or the edges go once round the centre.
    private static bool Outline(Vector2[] corners, CircleArea c, bool signed)
    {
        if (corners.Length < 3)
        {
            Log.Info("多边形边数小于3.");
            return false;
        }

        var degrees = 0f;
        var from = corners[^1];
        foreach (var to in corners)
        {
            if (SegmentPointSqrDistance(from, to - from, c.o) < Square(c.r))
                return true;
            var turn = Turn(from - c.o, to - c.o);
            degrees += signed ? turn : MathF.Abs(turn);
            from = to;
        }

        return MathF.Abs(degrees) > 360 - TurnTolerance;
    }

    private static bool Box(Vector2 offset, Vector2 extents, float radius) =>
        Vector2.Max(Vector2.Abs(offset) - extents, Vector2.Zero).LengthSquared() < Square(radius);

    /// <summary>Twice the triangle's area, positive when its corners run anticlockwise.</summary>
    private static float Span(Vector2 a, Vector2 b, Vector2 c) => Vector2.Cross(a - c, b - c);

    private static float Turn(Vector2 from, Vector2 to) =>
        MathF.Atan2(Vector2.Cross(from, to), Vector2.Dot(from, to)) * Maths.ToDegrees;

    private static float Square(float value) => value * value;
}
