namespace Tideward.Engine.UI;

/// <summary>
/// Lies over what has come by itself, and takes the presses that are still meant for what was there before. It goes once the player has
/// paused. Who never does is let through after a second in full sight, and only what has to be read first goes on waiting.
/// </summary>
public sealed class Lull : Catcher
{
    private static readonly List<Lull> All = [];

    private readonly TimeInSight sight = new();
    private Moment pressed = Moment.Now, held = Moment.Now;

    /// <summary>How many pictures hide what lies behind them, or still fade.</summary>
    public static int Veils { get; set; }

    /// <summary>
    /// The share of the pause that has passed. Whatever she merely holds delays it for no longer than the full sight.
    /// </summary>
    private float Quiet =>
        (sight.IsFull ? pressed.RealSecondsAgo : MathF.Min(pressed.RealSecondsAgo, held.RealSecondsAgo)) / PressTimes.Pause;

    /// <summary>Whether one keeps presses from the view or a part of it.</summary>
    public static bool IsOver(Node view)
    {
        foreach (var lull in All)
        {
            if (lull.Hittable && lull.Node.IsWithin(view))
                return true;
        }

        return false;
    }

    /// <summary>
    /// For what has to be read first: the share of the pause that has passed, below 1 while it has to wait. Each press begins it
    /// anew.
    /// </summary>
    public static float ReadinessOf(Node node)
    {
        var least = 1f;
        foreach (var lull in All)
        {
            if (node.IsWithin(lull.Node.Parent!))
                least = MathF.Min(least, lull.Quiet);
        }

        return least;
    }

    /// <param name="isCalled">She waits for the view, and needs none. One that is left of an earlier time goes.</param>
    public static void Begin(Node view, bool isCalled = false)
    {
        view.Find(nameof(Lull))?.Destroy();
        if (!isCalled)
            new Node(nameof(Lull), view).Add(new Lull());
    }

    protected override void OnEnable() => All.Add(this);

    protected override void OnDisable() => All.Remove(this);

    protected override void OnStep()
    {
        if (Input.AnyWentDown)
            pressed = Moment.Now;
        if (Input.IsAnythingHeld)
            held = Moment.Now;
        sight.Count();
        Hittable = !sight.IsFull;
        if (Quiet >= 1)
            Node.Destroy();
    }
}
