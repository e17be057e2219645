namespace Tideward.Map;

/// <summary>Walks its node along the shortest way, as far as the first barrier that is closed.</summary>
public sealed class CustomNavMeshAgent : Component
{
    private const int UsualCorners = 16;

    private readonly List<Vector3> corners = new(UsualCorners);

    /// <summary>The way from the start to each corner.</summary>
    private readonly List<float> cornerDistances = new(UsualCorners);

    private Vector3? destination;
    private float walkDistance;
    private int cornerIndex;

    /// <summary>Where a barrier stands on the way; null when the way is free.</summary>
    private float? obstacleDistance;

    /// <summary>In units a second on the game's clock, with the map's own pace included.</summary>
    public float speed { get; set; }

    public bool isStopped { get; set; } = true;

    /// <summary>The last step.</summary>
    public Vector3 desiredVelocity { get; private set; }

    public Vector3 Destination => destination ?? Node.Position;
    public bool hasPath => corners.Count > 0 && !isStopped;
    public float remainingDistance => cornerDistances is [.., var whole] ? whole - walkDistance : 0;

    /// <summary>An unchanged destination keeps the way and what was walked of it.</summary>
    public void SetDestination(Vector3 point)
    {
        isStopped = false;
        if (destination == point)
            return;
        destination = point;
        (walkDistance, cornerIndex) = (0, 0);
        Walkable.FindPath(Node.Position, point, corners);
        MeasurePath();
        CheckObstacle();
    }

    /// <summary>The ground on its way may have changed.</summary>
    public void Replan()
    {
        if (isStopped || destination is not { } goal)
            return;
        destination = null;
        SetDestination(goal);
    }

    /// <summary>Forgets the way, as after a leap.</summary>
    public void Reset()
    {
        isStopped = true;
        destination = null;
        corners.Clear();
        cornerDistances.Clear();
        walkDistance = 0;
        desiredVelocity = Vector3.Zero;
    }

    /// <summary>Adds where it stands and the corners that are still ahead.</summary>
    public void FillCurrentPathPoint(List<Vector3> points)
    {
        points.Add(Node.Position);
        for (var i = cornerIndex + 1; i < corners.Count; i++)
            points.Add(corners[i]);
    }

    protected override void OnCreate() => NavObstacle.ObstacleRechecker += CheckObstacle;

    protected override void OnDestroy() => NavObstacle.ObstacleRechecker -= CheckObstacle;

    protected override void OnStep()
    {
        desiredVelocity = Vector3.Zero;
        if (isStopped || speed == 0)
            return;
        walkDistance = MathF.Min(walkDistance + speed * Clock.Delta, obstacleDistance ?? float.PositiveInfinity);
        var position = GetCurrentPosition();
        desiredVelocity = position - Node.Position;
        Node.Position = position;
    }

    private void MeasurePath()
    {
        cornerDistances.Clear();
        for (var i = 0; i < corners.Count; i++)
            cornerDistances.Add(i == 0 ? 0 : cornerDistances[i - 1] + Vector3.Distance(corners[i - 1], corners[i]));
    }

    private void CheckObstacle()
    {
        obstacleDistance = null;
        for (var i = cornerIndex; i < corners.Count - 1 && obstacleDistance is null; i++)
        {
            var start = i == cornerIndex ? Node.Position : corners[i];
            if (NavObstacle.FirstOnTheWay(start, corners[i + 1]) is { } free)
                obstacleDistance = MathF.Max(cornerDistances[i], MathF.Max(walkDistance, cornerDistances[i]) + free);
        }
    }

    private Vector3 GetCurrentPosition()
    {
        for (; cornerIndex < corners.Count - 1; cornerIndex++)
        {
            var (from, to) = (cornerDistances[cornerIndex], cornerDistances[cornerIndex + 1]);
            if (walkDistance < to)
                return Vector3.Lerp(corners[cornerIndex], corners[cornerIndex + 1], (walkDistance - from) / (to - from));
        }

        var last = corners is [.., var end] ? end : Node.Position;
        isStopped = true;
        walkDistance = cornerDistances is [.., var whole] ? whole : 0;
        return last;
    }
}
