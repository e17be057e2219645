namespace Tideward.Engine.UI;

/// <summary>A straight cut through a point, which keeps the side that its second vector points to.</summary>
public readonly record struct HalfPlane(Vector2 Point, Vector2 Inward)
{
    /// <summary>Cuts a convex polygon and returns how many corners are left.</summary>
    internal int Apply(ReadOnlySpan<UIVertex> polygon, Span<UIVertex> kept)
    {
        var count = 0;
        for (var i = 0; i < polygon.Length; i++)
        {
            var next = polygon[(i + 1) % polygon.Length];
            var depth = Vector2.Dot(polygon[i].Position - Point, Inward);
            var nextDepth = Vector2.Dot(next.Position - Point, Inward);
            if (depth >= 0 && count < kept.Length)
                kept[count++] = polygon[i];
            if (depth * nextDepth < 0 && count < kept.Length)
                kept[count++] = UIVertex.Lerp(polygon[i], next, depth / (depth - nextDepth));
        }

        return count;
    }
}
