namespace Tideward.Engine.Navigation;

/// <summary>A straight piece of the edge of the walkable ground, seen from above, with the ground on its left.</summary>
internal readonly record struct Border(Vector2 From, Vector2 To)
{
    /// <summary>Points closer than this to a border are on it.</summary>
    public const float Tolerance = 0.001f;

    /// <summary>The unit vector that points away from the border, onto the ground.</summary>
    public Vector2 Inward => Vector2.Normalize(new Vector2(From.Y - To.Y, To.X - From.X));

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public Vector2 At(float share) => From + (To - From) * share;

    public Vector2 NearestPoint(Vector2 point) => At(ShareNearest(point));

    /// <summary>Adds where along this piece (0 to 1) the other one crosses it, or begins or ends on it.</summary>
    public void AddMeetings(in Border other, List<float> shares)
    {
        Vector2 along = To - From, across = other.To - other.From, offset = other.From - From;
        var slant = Cross(along, across);
        if (slant != 0)
        {
            float here = Cross(offset, across) / slant, there = Cross(offset, along) / slant;
            if (here is >= 0 and <= 1 && there is >= 0 and <= 1)
                shares.Add(here);
        }

        AddIfTouching(other.From, shares);
        AddIfTouching(other.To, shares);
    }

    private void AddIfTouching(Vector2 point, List<float> shares)
    {
        var share = ShareNearest(point);
        if (Vector2.DistanceSquared(At(share), point) <= Tolerance * Tolerance)
            shares.Add(share);
    }

    private float ShareNearest(Vector2 point)
    {
        var along = To - From;
        var squared = along.LengthSquared();
        return squared == 0 ? 0 : Math.Clamp(Vector2.Dot(point - From, along) / squared, 0, 1);
    }
}
