namespace Tideward.Map;

/// <summary>A barrier. Agents wait at it until the switches of its group open it.</summary>
public sealed class NavObstacle : Component
{
    private const float Depth = 1, OpenAlpha = 0.25f;

    private static readonly List<NavObstacle> Standing = [];

    /// <summary>Whether it is the other way round: open, until somebody stands on one of its switches.</summary>
    public bool defaultOn;

    private bool switchOn;

    /// <summary>A long one looks like several side by side.</summary>
    private SpriteDrawer[] bars = [];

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
            Paint();
        }
    } = 1;

    /// <summary>In cells, from its left end to its right one.</summary>
    public int Lenth { get; set; } = 1;

    /// <summary>Whether its switches are pressed.</summary>
    public bool SwitchOn
    {
        get => switchOn;
        set
        {
            switchOn = value;
            Paint();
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

    protected override void OnCreate()
    {
        bars = [bar, .. Enumerable.Range(1, Lenth - 1).Select(_ => bar.Node.Copy(Node).Get<SpriteDrawer>()!)];
        foreach (var (place, each) in bars.Index())
            each.Node.LocalPosition = Vector3.UnitX * (place - (Lenth - 1) / 2f);
        Paint();
    }

    protected override void OnEnable() => Standing.Add(this);

    protected override void OnDisable() => Standing.Remove(this);

    private void Paint()
    {
        foreach (var each in bars)
            each.Color = GuideLine.ColorOf(GroupIndex).WithAlpha(IsClosed ? 1 : OpenAlpha);
    }
}
