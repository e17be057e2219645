namespace Tideward.Battles.AI;

/// <summary>Gives each monster around a target a place of its own, so that none hides another.</summary>
internal static class ElbowRoom
{
    /// <summary>
    /// A unit that comes this near to strike may stand as far aside as a blow is deep. A shot keeps to its lane.
    /// </summary>
    private const float BlowReach = 10, BlowDepth = 2.4f;

    /// <summary>The share of both half widths, and the depth, within which two are one shape to the eye.</summary>
    private const float Shoulders = 0.65f, Depth = 2;

    private const int PlacesInARow = 3;

    /// <summary>The first free place of the band: on the follower's own side, then behind the target.</summary>
    public static Vector3 Find(BaseUnit follower, Vector3 followed, FollowBand band)
    {
        var first = band.PlaceFor(follower.Position, followed);
        var (near, side) = (MathF.Abs(first.X - followed.X), first.X < followed.X ? -1 : 1);
        var aside = band.Farthest <= BlowReach ? MathF.Max(band.Depth, BlowDepth) : band.Depth;
        var step = 2 * Shoulders * follower.GetBounds().Extents.X;
        foreach (var way in (ReadOnlySpan<int>)[side, -side])
        {
            for (var place = 0; place < PlacesInARow; place++)
            {
                var gap = MathF.Min(near + place * step, band.Farthest);
                foreach (var depth in (ReadOnlySpan<float>)[0, aside, -aside])
                {
                    var spot = followed + new Vector3(way * gap, 0, depth);
                    if (Battle.IsInSceneLimit(spot.X) && !IsTaken(spot, follower))
                        return Battle.LimitPositionInScene(spot);
                }
            }
        }

        return first;
    }

    private static bool IsTaken(Vector3 spot, BaseUnit follower)
    {
        foreach (var other in Battle.instance.unitManager.units[follower.camp])
        {
            if (other == follower || other.isDead)
                continue;
            var goal = other.moveManager.IsMoving ? other.moveManager.destination : null;
            var gap = Vector3.Abs((goal ?? other.Position) - spot);
            if (gap.Z < Depth && gap.X < Shoulders * (follower.GetBounds().Extents.X + other.GetBounds().Extents.X))
                return true;
        }

        return false;
    }
}
