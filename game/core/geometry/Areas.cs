namespace Tideward.Core;

// The shapes of IntersectionDetection2D. Angles are in degrees, directions have length 1.

/// <summary>A circle around <c>o</c>.</summary>
public record struct CircleArea(Vector2 o, float r);

/// <summary>Everything within <c>d</c> of the segment from <c>X0</c> to <c>X0 + U</c>.</summary>
public record struct CapsuleArea(Vector2 X0, Vector2 U, float d);

/// <summary>A slice of a circle; <c>angle</c> is its full opening.</summary>
public record struct SectorArea(Vector2 o, float r, Vector2 direction, float angle);

/// <summary>Corners in order around the shape.</summary>
public record struct PolygonArea(Vector2[] vertexes);

/// <summary>An upright box; <c>extents</c> are half its sizes.</summary>
public record struct AABBArea(Vector2 center, Vector2 extents);

/// <summary>A box turned from x toward y.</summary>
public record struct OBBArea(Vector2 center, Vector2 extents, float angle);

/// <summary>A triangle on the ground, its corners as (x, z).</summary>
public record struct TriangleArea(Vector2 p1, Vector2 p2, Vector2 p3);

/// <summary>Four corners on the ground, in order, and a band of heights above them.</summary>
public record struct QuadrangleArea(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, float startHeigh, float heigh)
{
    public QuadrangleArea(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, float heigh = 1.5f) : this(p1, p2, p3, p4, p1.Y, heigh)
    {
    }
}

/// <summary>A ball around <c>o</c>.</summary>
public record struct SphereArea(Vector3 o, float r = 0.2f);

/// <summary>A rod of radius <c>r</c> and length <c>distance</c>.</summary>
public record struct LineArea(Vector3 startPoint, Vector3 direction, float r = 0.2f, float distance = 100);
