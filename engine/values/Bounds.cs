/*
 * Box arithmetic on a centre and a full size, with the corners computed on each read. Growing a
 * box goes through Min and Max and back through Between, while Contains and Intersects compare
 * distances between centres with half sizes. Sizes must not be negative: with one below zero,
 * Contains is false for every point.
 */
namespace Tideward.Engine.Values;

/// <summary>An axis-aligned box. Its faces count as inside.</summary>
public record struct Bounds(Vector3 Center, Vector3 Size)
{
    public readonly Vector3 Extents => Size / 2;
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public readonly bool Contains(Vector3 point) => Vector3.LessThanOrEqualAll(Vector3.Abs(point - Center), Extents);

    public readonly bool Intersects(Bounds other) =>
        Vector3.LessThanOrEqualAll(Vector3.Abs(other.Center - Center), (Size + other.Size) / 2);

    public readonly Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public readonly Bounds Including(Vector3 point) => Between(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public readonly Bounds Including(Bounds other) => Between(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The smallest axis-aligned box around this one after it was moved, turned and scaled.</summary>
    public readonly Bounds Transformed(in Matrix4x4 m)
    {
        // Each matrix row is where one axis of the box goes, and the absolute values add up its
        // reach: a quarter turn about z makes (4, 2, 1) into (2, 4, 1).
        var size = Vector3.Abs(new Vector3(m.M11, m.M12, m.M13) * Size.X)
            + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23) * Size.Y)
            + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33) * Size.Z);
        return new Bounds(Vector3.Transform(Center, m), size);
    }

    /// <summary>A ray that starts inside meets the box at distance 0.</summary>
    public readonly bool Meets(Ray ray, out float distance)
    {
        var far = float.PositiveInfinity;
        var (min, max) = (Min - ray.Origin, Max - ray.Origin);
        distance = 0;
        for (var axis = 0; axis < 3; axis++)
        {
            var step = ray.Direction[axis];
            // A parallel ray never crosses these two faces, and dividing would give 0 / 0 on a
            // face.
            if (step == 0)
            {
                if (min[axis] > 0 || max[axis] < 0)
                    return false;
                continue;
            }

            var (a, b) = (min[axis] / step, max[axis] / step);
            // The ray is inside from its latest entry to its earliest exit; a negative direction
            // swaps a and b.
            distance = MathF.Max(distance, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }

        return distance <= far;
    }
}
