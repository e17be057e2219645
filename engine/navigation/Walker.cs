namespace Tideward.Engine.Navigation;

/// <summary>
/// Moves its node over the walkable ground along the shortest way to a destination.
/// It takes up its speed at once, and neither turns, avoids others nor looks for a new way by itself.
/// </summary>
public sealed class Walker : Component
{
    private static readonly List<Walker> Running = [];

    private readonly List<Vector3> path = [];
    private int nextCorner;

    static Walker()
    {
        World.Hook(FramePhase.Agents, MoveAll);
        World.Resetting += () => BeforeMove = null;
    }

    /// <summary>Raised once a frame, before any walker moves.</summary>
    public static event Action? BeforeMove;

    public float Speed { get; set; } = 3.5f;

    /// <summary>It comes to rest this far before its destination.</summary>
    public float StoppingDistance { get; set; } = 0.1f;

    /// <summary>A stopped walker keeps its path.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnGround => IsRunning && Walkable.Contains(Node.Position);

    /// <summary>Along the path; 0 without one.</summary>
    public float RemainingDistance
    {
        get
        {
            var distance = 0f;
            for (var i = nextCorner; i < path.Count; i++)
                distance += Vector3.Distance(i == nextCorner ? Node.Position : path[i - 1], path[i]);
            return distance;
        }
    }

    /// <summary>The path is ready when this returns. False, and no path, when the walker is off or there is no way.</summary>
    public bool SetDestination(Vector3 destination)
    {
        nextCorner = 0;
        return IsRunning && Walkable.FindPath(Node.Position, destination, path);
    }

    /// <summary>Puts it at a place, on the ground if that is near, and forgets its path.</summary>
    public void Warp(Vector3 position)
    {
        path.Clear();
        Node.Position = Walkable.Nearest(position, Walkable.SnapDistance) ?? position;
    }

    protected override void OnEnable()
    {
        Running.Add(this);
        Node.Position = Walkable.Nearest(Node.Position) ?? Node.Position;
    }

    protected override void OnDisable()
    {
        Running.Remove(this);
        path.Clear();
    }

    private static void MoveAll()
    {
        Log.Guard(BeforeMove);
        foreach (var walker in Running)
            walker.Move();
    }

    private void Move()
    {
        if (IsStopped || nextCorner >= path.Count)
            return;
        var position = Node.Position;
        var reach = Math.Min(Speed * Clock.Delta, RemainingDistance - StoppingDistance);
        while (reach > 0 && nextCorner < path.Count)
        {
            var distance = Vector3.Distance(position, path[nextCorner]);
            var target = distance <= reach ? path[nextCorner++] : Vector3.Lerp(position, path[nextCorner], reach / distance);
            if (Walkable.Contains(position) && Walkable.Raycast(position, target) is { Hit: true } wall)
            {
                // Something was put in the way since the path was found: the walk ends there.
                target = wall.Position;
                path.Clear();
            }

            position = target;
            reach -= distance;
        }

        Node.Position = position;
    }
}
