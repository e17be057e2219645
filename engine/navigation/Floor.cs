namespace Tideward.Engine.Navigation;

/// <summary>
/// The walkable ground seen from above: everything inside an outline and outside every hole.
/// Outlines and holes may overlap and run either way round.
/// </summary>
internal sealed class Floor
{
    private readonly List<Vector2> points = [];
    private readonly List<(int Start, int Count, bool IsHole)> polygons = [];
    private readonly List<Border> sides = [];
    private readonly List<Border> borders = [];
    private readonly List<float> shares = [];

    /// <summary>The corners that jut into the ground: the only places where a shortest path bends.</summary>
    public List<Vector2> Corners { get; } = [];

    public IReadOnlyList<Border> Borders => borders;

    public void Clear()
    {
        points.Clear();
        polygons.Clear();
        sides.Clear();
    }

    public void Add(ReadOnlySpan<Vector2> polygon, bool isHole)
    {
        polygons.Add((points.Count, polygon.Length, isHole));
        points.AddRange(polygon);
        for (var i = 0; i < polygon.Length; i++)
            sides.Add(new Border(polygon[i], polygon[(i + 1) % polygon.Length]));
    }

    /// <summary>Finds the borders and corners. Call it after the last <see cref="Add"/>, before any query.</summary>
    public void Trace()
    {
        borders.Clear();
        foreach (var side in sides)
        {
            Split(side, sides);
            for (var i = 1; i < shares.Count; i++)
                KeepIfBorder(new Border(side.At(shares[i - 1]), side.At(shares[i])));
        }

        Corners.Clear();
        foreach (var border in borders)
        {
            if (TurnsOutwardAfter(border))
                Corners.Add(border.To);
        }
    }

    public bool IsClear(Vector2 from, Vector2 to) => Exit(from, to) is null;

    public Vector2? NearestPoint(Vector2 point, float within)
    {
        var nearest = IsInside(point) ? point : NearestBorder(point)?.NearestPoint(point);
        return nearest is { } found && Vector2.Distance(found, point) <= within ? found : null;
    }

    public Border? NearestBorder(Vector2 point)
    {
        Border? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var border in borders)
        {
            var distance = Vector2.DistanceSquared(border.NearestPoint(point), point);
            if (distance < least)
                (nearest, least) = (border, distance);
        }

        return nearest;
    }

    /// <summary>The share (0 to 1) of the straight way at which it leaves the ground, or null when it never does.</summary>
    public float? Exit(Vector2 from, Vector2 to)
    {
        // Judging each stretch by its middle lets a way graze a corner or run along a wall.
        var way = new Border(from, to);
        Split(way, borders);
        for (var i = 1; i < shares.Count; i++)
        {
            if (shares[i] > shares[i - 1] && NearestPoint(way.At((shares[i - 1] + shares[i]) / 2), Border.Tolerance) is null)
                return shares[i - 1];
        }

        return null;
    }

    /// <summary>
    /// The ground as four-sided pieces that do not overlap. It is cut into bands at the height of every corner:
    /// within a band no borders cross, so each piece lies between two neighbouring ones.
    /// </summary>
    public IEnumerable<Vector2[]> Pieces()
    {
        var cuts = borders.SelectMany(border => new[] { border.From.Y, border.To.Y }).Order().ToArray();
        foreach (var (low, high) in cuts.Zip(cuts.Skip(1)).Where(band => band.Second - band.First > Border.Tolerance))
        {
            var middle = (low + high) / 2;
            var crossing = borders.Where(border => border.From.Y > middle != border.To.Y > middle)
                .OrderBy(border => At(border, middle).X).ToArray();
            foreach (var (left, right) in crossing.Zip(crossing.Skip(1)))
            {
                if (left.Inward.X > 0 && right.Inward.X < 0)
                    yield return [At(left, low), At(left, high), At(right, high), At(right, low)];
            }
        }

        static Vector2 At(Border border, float y) => border.At((y - border.From.Y) / (border.To.Y - border.From.Y));
    }

    private void Split(in Border line, List<Border> by)
    {
        shares.Clear();
        shares.Add(0);
        shares.Add(1);
        var margin = new Vector2(Border.Tolerance);
        Vector2 min = Vector2.Min(line.From, line.To) - margin, max = Vector2.Max(line.From, line.To) + margin;
        foreach (var other in by)
        {
            Vector2 otherMin = Vector2.Min(other.From, other.To), otherMax = Vector2.Max(other.From, other.To);
            if (otherMin.X <= max.X && otherMax.X >= min.X && otherMin.Y <= max.Y && otherMax.Y >= min.Y)
                line.AddMeetings(other, shares);
        }

        shares.Sort();
    }

    private void KeepIfBorder(in Border piece)
    {
        if (Vector2.Distance(piece.From, piece.To) < Border.Tolerance / 2)
            return;
        Vector2 middle = piece.At(0.5f), aside = piece.Inward * Border.Tolerance;
        bool left = IsInside(middle + aside), right = IsInside(middle - aside);
        if (left != right)
            borders.Add(left ? piece : new Border(piece.To, piece.From));
    }

    private bool TurnsOutwardAfter(in Border border)
    {
        const float SameCorner = 4 * Border.Tolerance * Border.Tolerance;
        const float LeastTurn = 0.0001f;
        foreach (var next in borders)
        {
            var follows = Vector2.DistanceSquared(next.From, border.To) <= SameCorner;
            if (follows && Border.Cross(border.Inward, next.Inward) < -LeastTurn)
                return true;
        }

        return false;
    }

    private bool IsInside(Vector2 point)
    {
        var inside = false;
        foreach (var (start, count, isHole) in polygons)
        {
            if (!Encloses(start, count, point))
                continue;
            if (isHole)
                return false;
            inside = true;
        }

        return inside;
    }

    private bool Encloses(int start, int count, Vector2 point)
    {
        var inside = false;
        for (int i = start, previous = start + count - 1; i < start + count; previous = i++)
        {
            Vector2 a = points[previous], b = points[i];
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }

        return inside;
    }
}
