namespace Tideward.Map;

/// <summary>Shows what it is after, for as long as this runs beside something else and there is such a place.</summary>
public sealed class DrawLineAction : NavTask
{
    /// <summary>Whether it needs no place.</summary>
    public bool targetLock;

    public Shared<string> wayPoint = "";
    public Color lineColor = Palette.Foe;

    protected override TreeStatus OnTick()
    {
        if (!targetLock && !Map.TryGetWayPoint(wayPoint.Value, out _))
            return TreeStatus.Failure;
        NavAI.ShowLine(lineColor);
        return TreeStatus.Running;
    }

    protected override void OnEnd() => NavAI.ShowLine(null);
}

/// <summary>Shows the way that it is walking, for as long as it runs beside the walk.</summary>
public class DrawWayLineAction : NavTask
{
    private static readonly Color Ours = Palette.Friend, Theirs = Palette.Foe;

    private readonly List<Vector3> points = [];

    protected override TreeStatus OnTick()
    {
        points.Clear();
        if (!NavAI.NavMeshAgent.isStopped)
        {
            NavAI.NavMeshAgent.FillCurrentPathPoint(points);
            AddLegs(points);
        }

        NavAI.Pin.Way(points, NavAI.IsFoe ? Theirs : Ours);
        return TreeStatus.Running;
    }

    protected override void OnEnd()
    {
        points.Clear();
        NavAI.Pin.Way(points, Ours);
    }

    /// <summary>The way beyond the next stop.</summary>
    protected virtual void AddLegs(List<Vector3> points) { }
}

/// <summary>The same as far as the last of its places, with a mark at each, so that the player can clear the way.</summary>
public sealed class DrawEscortWayAction : DrawWayLineAction
{
    private readonly List<Vector3> legs = [], leg = [];
    private int drawnFrom = -1;

    public Shared<string> wayPoints = "";

    protected override void OnEnd()
    {
        base.OnEnd();
        drawnFrom = -1;
        (NavAI as NavEscort)?.MarkStops([]);
    }

    protected override void AddLegs(List<Vector3> points)
    {
        if (drawnFrom != NavAI.nextWayPoint)
            Measure();
        points.AddRange(legs);
    }

    private void Measure()
    {
        drawnFrom = NavAI.nextWayPoint;
        legs.Clear();
        var places = wayPoints.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var stop = Math.Max(1, drawnFrom + 1); stop < places.Length; stop++)
        {
            if (Map.TryGetWayPoint(places[stop - 1], out var from) && Map.TryGetWayPoint(places[stop], out var to)
                && Walkable.FindPath(from, to, leg))
                legs.AddRange(leg);
        }

        (NavAI as NavEscort)?.MarkStops(places.Skip(drawnFrom)
            .Select(place => Map.TryGetWayPoint(place, out var point) ? point : (Vector3?)null).OfType<Vector3>());
    }
}
