namespace Tideward.Battles.Flow;

/// <summary>Its children are waypoints. Those that were set down a little beside the walkable ground are moved onto it.</summary>
public sealed class WayPointChecker : Component
{
    private const float Reach = 10;

    public void Repair()
    {
        foreach (var point in Node.Children)
            point.Position = Walkable.Nearest(point.Position, Reach) ?? point.Position;
    }

    protected override void OnStart() => Repair();
}
