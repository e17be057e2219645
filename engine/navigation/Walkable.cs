namespace Tideward.Engine.Navigation;

/// <summary>Where a straight way over the ground ends: at its goal, or at the border that it hit first.</summary>
public readonly record struct GroundHit(bool Hit, Vector3 Position, Vector3 Normal, float Distance);

/// <summary>
/// The ground that can be walked on: every running <see cref="WalkableArea"/>, less every <see cref="Cutout"/>.
/// It is flat, and answers for the scene as it is at the moment of the question.
/// </summary>
public static class Walkable
{
    /// <summary>How far beside the ground the ends of a path may lie.</summary>
    public const float SnapDistance = 2;

    /// <summary>
    /// Well above what a path may cut off a corner, so that a node that follows one never counts as off the ground.
    /// </summary>
    private const float Slack = 5 * Border.Tolerance;

    internal static readonly List<WalkableArea> Areas = [];
    internal static readonly List<Cutout> Cutouts = [];

    private static readonly Floor Ground = new();
    private static readonly PathFinder Finder = new(Ground);
    private static readonly List<Vector2> FlatPath = [];
    private static bool isStale;
    private static float height;

    /// <summary>Whether the point is on the ground, seen from above.</summary>
    public static bool Contains(Vector3 point) => Snap(point, Slack) is not null;

    /// <summary>The nearest point of the ground, or null when there is none within that distance.</summary>
    public static Vector3? Nearest(Vector3 point, float within = float.PositiveInfinity) =>
        Snap(point, within) is { } flat && Vector3.Distance(Lift(flat), point) <= within ? Lift(flat) : null;

    /// <summary>Goes straight over the ground. A way that begins off the ground is a hit where it begins.</summary>
    public static GroundHit Raycast(Vector3 from, Vector3 to)
    {
        Vector2 start = Snap(from, Slack) ?? from.XZ(), goal = to.XZ();
        if (Ground.Exit(start, goal) is not { } share)
            return new GroundHit(false, Lift(goal), Vector3.Zero, Vector2.Distance(start, goal));

        var end = Vector2.Lerp(start, goal, share);
        var inward = Ground.NearestBorder(end)?.Inward ?? Vector2.Zero;
        return new GroundHit(true, Lift(end), new Vector3(inward.X, 0, inward.Y), Vector2.Distance(start, end));
    }

    /// <summary>Fills the list with the corners of the shortest way, both ends included; empties it when there is none.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        if (Snap(from, SnapDistance) is not { } start || Snap(to, SnapDistance) is not { } goal)
            return false;
        Finder.Find(start, goal, FlatPath);
        foreach (var corner in FlatPath)
            corners.Add(Lift(corner));
        return corners.Count > 0;
    }

    /// <summary>The ground as triangles, in the world. Built by each call.</summary>
    public static Mesh Triangulate()
    {
        var mesh = new Mesh();
        foreach (var piece in Current().Pieces())
        {
            var first = mesh.Vertices.Count;
            mesh.Vertices.AddRange(piece.Select(corner => new Vertex(Lift(corner), Vector2.Zero, Rgba.White)));
            mesh.Indices.AddRange(first, first + 1, first + 2, first, first + 2, first + 3);
        }

        return mesh;
    }

    /// <summary>Where the ground ends, each piece with the ground on its left: what walls stand on.</summary>
    public static (Vector3 From, Vector3 To)[] Edges() => [.. Current().Borders.Select(edge => (Lift(edge.From), Lift(edge.To)))];

    internal static void Invalidate() => isStale = true;

    private static Vector3 Lift(Vector2 point) => new(point.X, height, point.Y);

    private static Vector2? Snap(Vector3 point, float within) => Current().NearestPoint(point.XZ(), within);

    private static Floor Current()
    {
        foreach (var area in Areas)
            isStale |= area.CatchUp();
        foreach (var cutout in Cutouts)
            isStale |= cutout.CatchUp();
        if (!isStale)
            return Ground;

        isStale = false;
        Ground.Clear();
        foreach (var area in Areas)
        {
            area.AddTo(Ground);
            height = area.Node.Position.Y;
        }

        foreach (var cutout in Cutouts)
            cutout.AddTo(Ground);
        Ground.Trace();
        Finder.FloorChanged();
        return Ground;
    }
}
