namespace Tideward.Engine.Physics;

/// <summary>Where a ray or a swept box met a shape.</summary>
public readonly record struct ShapeHit(HitShape Shape, Vector3 Point, float Distance)
{
    public Node Node => Shape.Node;

    /// <summary>Where on its picture a surface was met; zero for every other shape.</summary>
    public Vector2 TexturePoint => (Shape as SurfaceShape)?.TexturePointAt(Point) ?? Vector2.Zero;
}

/// <summary>
/// Questions to all running shapes, as they stand at the moment of asking. Layers are given as a mask, one bit for each.
/// Lists are emptied and filled, so a caller that keeps its list allocates nothing.
/// </summary>
public static class HitShapes
{
    /// <summary>What rays and sweeps meet unless they are given a mask.</summary>
    public const int RayLayers = ~(1 << Layers.IgnoreRays);

    private const float Endless = float.PositiveInfinity;

    /// <summary>The shapes that touch the box, in no particular order.</summary>
    public static void Overlap(in Bounds box, List<HitShape> found, int layers = Layers.All)
    {
        found.Clear();
        Vector4 min = box.Min.AsVector4(), max = box.Max.AsVector4();
        var corners = ShapeIndex.CurrentCorners();
        for (var i = 0; i < corners.Length; i++)
        {
            if (!Vector4.LessThanOrEqualAll(Vector4.MaxNative(corners[i].Min, min), Vector4.MinNative(corners[i].Max, max)))
                continue;
            var shape = ShapeIndex.Shapes[i];
            if (IsAsked(shape, layers) && shape.Touches(box))
                found.Add(shape);
        }
    }

    public static ShapeHit? Raycast(Ray ray, float length = Endless, int layers = RayLayers)
    {
        ShapeHit? nearest = null;
        foreach (var shape in ShapeIndex.Shapes)
        {
            if (IsAsked(shape, layers) && shape.Raycast(ray, length) is { } hit)
                nearest = nearest is { } best && Compare(best, hit) <= 0 ? best : hit;
        }

        return nearest;
    }

    /// <summary>Nearest first; equally near ones in the order of the node tree.</summary>
    public static void RaycastAll(Ray ray, List<ShapeHit> hits, float length = Endless, int layers = RayLayers)
    {
        hits.Clear();
        foreach (var shape in ShapeIndex.Shapes)
        {
            if (IsAsked(shape, layers) && shape.Raycast(ray, length) is { } hit)
                hits.Add(hit);
        }

        hits.Sort(Compare);
    }

    /// <summary>
    /// Pushes the box along a direction and lists what it meets, nearest first. What it touches at its start counts, at distance
    /// 0.
    /// </summary>
    public static void Sweep(Bounds box, Vector3 direction, List<ShapeHit> hits, float length = Endless, int layers = RayLayers)
    {
        hits.Clear();
        var ray = new Ray(box.Center, direction);
        foreach (var shape in ShapeIndex.Shapes)
        {
            var widened = new Bounds(shape.Bounds.Center, shape.Bounds.Size + box.Size);
            if (IsAsked(shape, layers) && widened.Meets(ray, out var distance) && distance <= length)
                hits.Add(new ShapeHit(shape, shape.ClosestPoint(ray.At(distance)), distance));
        }

        hits.Sort(Compare);
    }

    private static bool IsAsked(HitShape shape, int layers) => (layers >> shape.Node.Layer & 1) != 0;

    private static int Compare(ShapeHit a, ShapeHit b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : CompareInTree(a.Node, Depth(a.Node), b.Node, Depth(b.Node));

    private static int CompareInTree(Node a, int depthOfA, Node b, int depthOfB)
    {
        if (depthOfA < depthOfB)
            return -CompareInTree(b, depthOfB, a, depthOfA);
        if (depthOfA > depthOfB)
            return a.Parent == b ? 1 : CompareInTree(a.Parent!, depthOfA - 1, b, depthOfB);
        return a.Parent == b.Parent
            ? a.SiblingIndex.CompareTo(b.SiblingIndex)
            : CompareInTree(a.Parent!, depthOfA - 1, b.Parent!, depthOfB - 1);
    }

    private static int Depth(Node node) => node.Parent is null ? 0 : 1 + Depth(node.Parent);
}
