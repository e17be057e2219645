/*
 * Works triangle by triangle, with corners brought into the world at each question, so the cost
 * grows with the number of triangles. Rays, closest points and texture points share LineMeets,
 * which treats the ray as a line running both ways; each caller decides what a negative distance
 * means. One or two indices left over at the end of the triangle list are ignored by these loops.
 */
namespace Tideward.Engine.Physics;

/// <summary>Triangles without an inside, for the ground. Overlaps and sweeps take it by its world bounds.</summary>
public sealed class SurfaceShape : HitShape
{
    /// <summary>Keeps a ray from slipping through the seam between two triangles.</summary>
    private const float Seam = 0.00001f;

    /// <summary>In the node's own space. To change the shape, assign another array.</summary>
    public Vector3[] Points { get; set => Reshape(ref field, value); } = [];

    /// <summary>Three indices into <see cref="Points"/> for each triangle, either way round.</summary>
    public int[] Triangles { get; set; } = [];

    /// <summary>One for each of <see cref="Points"/>, or none.</summary>
    public Vector2[] TexturePoints { get; set; } = [];

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var nearest = Triangles.Length == 0 ? Node.Position : Corner(0);
        for (var i = 0; i + 2 < Triangles.Length; i += 3)
        {
            Vector3 a = Corner(i), b = Corner(i + 1), c = Corner(i + 2);
            var across = new Ray(point, Vector3.Cross(b - a, c - a));
            // The nearest point of a triangle is the foot of the perpendicular if that falls
            // inside it, and otherwise lies on a side.
            if (LineMeets(across, a, b, c) is { } foot)
                Consider(across.At(foot.Distance));
            Consider(OnSide(a, b));
            Consider(OnSide(b, c));
            Consider(OnSide(c, a));
        }

        return nearest;

        Vector3 OnSide(Vector3 from, Vector3 to) =>
            Vector3.Lerp(from, to, Math.Clamp(Vector3.Dot(point - from, to - from) / Vector3.DistanceSquared(from, to), 0, 1));

        void Consider(Vector3 candidate)
        {
            // A side of length zero divides 0 by 0 and yields NaN, for which this comparison is
            // false, so the nearest point so far is kept.
            if (Vector3.DistanceSquared(candidate, point) < Vector3.DistanceSquared(nearest, point))
                nearest = candidate;
        }
    }

    internal Vector2 TexturePointAt(Vector3 point)
    {
        var (found, least) = (Vector2.Zero, float.PositiveInfinity);
        // Unless there is one texture point for each point, the loop never runs and the answer is
        // zero.
        for (var i = 0; i + 2 < Triangles.Length && TexturePoints.Length == Points.Length; i += 3)
        {
            Vector3 a = Corner(i), b = Corner(i + 1), c = Corner(i + 2);
            var across = new Ray(point, Vector3.Cross(b - a, c - a));
            if (LineMeets(across, a, b, c) is not { } foot || Math.Abs(foot.Distance) >= least)
                continue;
            least = Math.Abs(foot.Distance);
            // The weights that place the foot between the corners also blend their texture points:
            // (0, 0), (1, 0) and (0, 1) with weights 0.25 and 0.5 give (0.25, 0.5).
            found = At(i) + (At(i + 1) - At(i)) * foot.TowardsB + (At(i + 2) - At(i)) * foot.TowardsC;
        }

        return found;

        Vector2 At(int index) => TexturePoints[Triangles[index]];
    }

    private protected override Bounds Measure()
    {
        // Starts at the first point, since starting at zero would stretch the box to the node's
        // origin.
        var bounds = new Bounds(Points is [var first, ..] ? first : Vector3.Zero, Vector3.Zero);
        foreach (var point in Points)
            bounds = bounds.Including(point);
        return bounds.Transformed(Node.WorldMatrix);
    }

    private protected override float? DistanceAlong(Ray ray)
    {
        float? nearest = null;
        for (var i = 0; i + 2 < Triangles.Length; i += 3)
        {
            // Triangles behind the origin are dropped here, as a ray runs only forwards.
            if (LineMeets(ray, Corner(i), Corner(i + 1), Corner(i + 2)) is { Distance: >= 0 and var distance })
                nearest = Math.Min(nearest ?? distance, distance);
        }

        return nearest;
    }

    private Vector3 Corner(int index) => Node.ToWorld(Points[Triangles[index]]);

    /// <summary>The distance is negative when the triangle lies behind the ray's origin.</summary>
    private static (float Distance, float TowardsB, float TowardsC)? LineMeets(Ray ray, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 toB = b - a, toC = c - a, toOrigin = ray.Origin - a;
        Vector3 p = Vector3.Cross(ray.Direction, toC), q = Vector3.Cross(toOrigin, toB);
        // Zero when the line runs parallel to the triangle or the triangle has no area. Its sign
        // depends on the side the line comes from and is not tested, so both sides are met.
        var facing = Vector3.Dot(toB, p);
        if (facing == 0)
            return null;
        float u = Vector3.Dot(toOrigin, p) / facing, v = Vector3.Dot(ray.Direction, q) / facing;
        return u >= -Seam && v >= -Seam && u + v <= 1 + Seam ? (Vector3.Dot(toC, q) / facing, u, v) : null;
    }
}
