namespace Tideward.Map;

/// <summary>A barrier across a cell. Agents wait at it until the switches of its group open it.</summary>
public sealed class NavObstacle : Component
{
    private const float HalfWidth = 0.5f, OpenAlpha = 0.25f;

    private static readonly List<NavObstacle> Standing = [];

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

    /// <summary>Open while its switches are pressed.</summary>
    public bool SwitchOn
    {
        get => switchOn;
        set
        {
            switchOn = value;
            bar.Color = bar.Color.WithAlpha(value ? OpenAlpha : 1);
        }
    }

    private Bounds Area => new(Node.Position, new Vector3(2 * HalfWidth, 1, 2 * HalfWidth));

    /// <summary>How far a straight way leads before it meets a closed barrier; null when it is free.</summary>
    public static float? FirstOnTheWay(Vector3 from, Vector3 to)
    {
        float? nearest = null;
        var length = Vector3.Distance(from, to);
        foreach (var barrier in Standing)
        {
            if (!barrier.switchOn && barrier.Area.Meets(new Ray(from, to - from), out var distance) && distance <= length
                && !(distance > nearest))
                nearest = distance;
        }

        return nearest;
    }

    public static void Recheck() => ObstacleRechecker?.Invoke();

    protected override void OnEnable() => Standing.Add(this);

    protected override void OnDisable() => Standing.Remove(this);
}
