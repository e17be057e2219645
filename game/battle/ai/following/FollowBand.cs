namespace Tideward.Battles.AI;

/// <summary>Where a follower is content: between two distances along the field, and about level in depth.</summary>
public readonly record struct FollowBand(float Nearest, float Farthest, float Depth)
{
    public bool Holds(Vector3 follower, Vector3 followed, float tolerance = 0)
    {
        var gap = Vector3.Abs(follower - followed);
        return gap.X >= Nearest - tolerance && gap.X <= Farthest + tolerance && gap.Z <= Depth;
    }

    /// <summary>The nearest such place on the follower's side.</summary>
    public Vector3 PlaceFor(Vector3 follower, Vector3 followed)
    {
        var gap = MathF.Abs(follower.X - followed.X);
        gap = gap < Nearest ? Nearest : MathF.Min(gap, Farthest);
        return followed with { X = followed.X + (followed.X < follower.X ? gap : -gap) };
    }
}
