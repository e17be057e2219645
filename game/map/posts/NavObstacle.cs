namespace Tideward.Map;

/// <summary>A barrier. Agents wait at it until the switches of its group open it.</summary>
public sealed class NavObstacle : Component
{
    private const float Depth = 1, OpenAlpha = 0.25f;

    private static readonly List<NavObstacle> Standing = [];

    /// <summary>Whether it is the other way round: open, until somebody stands on one of its switches.</summary>
    public bool defaultOn;

    private bool switchOn;

    [Part] private SpriteDrawer bar = null!;

    static NavObstacle() => World.Resetting += () =>
    {
        Standing.Clear();
        ObstacleRechecker = null;
    };

    /// <summary>Raised when barriers have opened or closed.</summary>
    public static event Action? ObstacleRechecker;

    public int GroupIndex
    {
        get;
        set
        {
            field = value;
            bar.Color = GuideLine.ColorOf(value);
        }
    } = 1;

    /// <summary>In cells, from its left end to its right one.</summary>
    public float Lenth
    {
        get;
        set
        {
            field = value;
            bar.Node.LocalScale = bar.Node.LocalScale with { X = value * bar.Node.LocalScale.Y };
        }
    } = 1;

    /// <summary>Whether its switches are pressed.</summary>
    public bool SwitchOn
    {
        get => switchOn;
        set
        {
            switchOn = value;
            bar.Color = bar.Color.WithAlpha(IsClosed ? 1 : OpenAlpha);
        }
    }

    public bool IsClosed => switchOn == defaultOn;

    private Bounds Area => new(
        Node.Position, Vector3.Abs(Node.Right) * Lenth + Vector3.Abs(Node.Forward) * Depth + Vector3.UnitY);

    /// <summary>How far a straight way leads before it meets a closed barrier; null when it is free.</summary>
    public static float? FirstOnTheWay(Vector3 from, Vector3 to)
    {
        float? nearest = null;
        var length = Vector3.Distance(from, to);
        foreach (var barrier in Standing)
        {
            if (barrier.IsClosed && barrier.Area.Meets(new Ray(from, to - from), out var distance) && distance <= length
                && !(distance > nearest))
                nearest = distance;
        }

        return nearest;
    }

    /// <summary>Whether this point of the ground lies under it.</summary>
    public bool Covers(Vector3 place) => Area.Contains(place);

    public static void Recheck() => ObstacleRechecker?.Invoke();

    protected override void OnEnable() => Standing.Add(this);

    protected override void OnDisable() => Standing.Remove(this);
}
