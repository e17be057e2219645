namespace Tideward.Map;

/// <summary>A barrier. Agents wait at it until the switches of its group open it.</summary>
public sealed class NavObstacle : Component
{
    private const float Depth = 1, OpenAlpha = 0.25f;

    /// <summary>A closed one stops whoever is no further in than this. From deeper in she may leave it on either side.</summary>
    private const float Sill = 0.3f;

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

    /// <summary>
    /// The way through it. A barrier of one cell looks the same from everywhere, so the ground on either side tells.
    /// </summary>
    private Vector3 Across
    {
        get
        {
            if (field == default)
            {
                var plan = NavController.instance!.prefabChecker.Plan;
                var isOpenAhead = plan.IsGround(Node.Position + Vector3.UnitZ) && plan.IsGround(Node.Position - Vector3.UnitZ);
                field = isOpenAhead ? Vector3.UnitZ : Vector3.UnitX;
            }

            return field;
        }
    }

    /// <summary>
    /// How far a straight way leads before it meets a closed barrier; null when it is free. It is 0 for whoever stands on the sill
    /// and wants to go through.
    /// </summary>
    public static float? FirstOnTheWay(Vector3 from, Vector3 to)
    {
        float? nearest = null;
        var length = Vector3.Distance(from, to);
        var way = new Ray(from, to - from);
        foreach (var barrier in Standing)
        {
            if (barrier.IsClosed && barrier.Area.Meets(way, out var distance) && distance <= length && !(distance > nearest)
                && (distance > 0 || barrier.Holds(way)))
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

    /// <summary>Whether it stops somebody who stands in it: on the sill, and on her way further in.</summary>
    private bool Holds(Ray way)
    {
        var offset = Vector3.Dot(way.Origin - Node.Position, Across);
        return MathF.Abs(offset) >= Depth / 2 - Sill && Vector3.Dot(way.Direction, Across) * offset < 0;
    }

    private void Paint()
    {
        foreach (var each in bars)
            each.Color = GuideLine.ColorOf(GroupIndex).WithAlpha(IsClosed ? 1 : OpenAlpha);
    }
}
