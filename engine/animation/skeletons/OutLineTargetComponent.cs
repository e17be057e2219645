namespace Tideward.Engine.Animation;

/// <summary>
/// A line around all figures below its node. They are drawn behind themselves in one colour, shifted all round, which needs
/// no picture of the screen; switched off it costs nothing.
/// </summary>
public sealed class OutLineTargetComponent : Drawer
{
    private const int Sides = 8;

    private static readonly Vector3[] Ways =
        [.. Enumerable.Range(0, Sides)
            .Select(side => new Vector3(float.CosPi(2f * side / Sides), float.SinPi(2f * side / Sides), 0))];

    private SkeletonDrawer[] figures = [];

    static OutLineTargetComponent() => World.Resetting += () => staticEnabled = true;

    /// <summary>The player's switch.</summary>
    public static bool staticEnabled { get; set; } = true;

    /// <summary>It tells the player more than what is aimed at, so her switch doesn't take it.</summary>
    public bool IsAlwaysShown { get; init; }

    public Color Color { get; set; } = new(1, 1, 0.5f);

    /// <summary>In units.</summary>
    public float Width { get; set; } = 0.16f;

    protected internal override void Draw(Batcher batcher)
    {
        if (!staticEnabled && !IsAlwaysShown)
            return;

        foreach (var figure in figures)
        {
            if (!figure.IsAlive() || !figure.IsRunning)
                continue;
            foreach (var way in Ways)
                figure.DrawSilhouette(batcher, way * Width, Color);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        figures = Node.GetAllBelow<SkeletonDrawer>();
    }
}
