namespace Tideward.Map;

/// <summary>A stop of a squad's route: a place on the ground, or a piece to follow for as long as it is there.</summary>
public readonly record struct NavTarget(Vector3 Point, NavAI? Prey = null)
{
    public bool IsChase => Prey is not null;

    public static NavTarget At(Vector3 point) => new(Walkable.Nearest(point) ?? point);

    /// <summary>A chase ends where its piece was last, if that has left the map.</summary>
    public NavTarget Now() => Prey is null ? this
        : Prey.IsOnMap ? this with { Point = Walkable.Nearest(Prey.Node.Position) ?? Point }
        : new(Point);
}
