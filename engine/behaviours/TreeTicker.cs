namespace Tideward.Engine.Behaviours;

/// <summary>Ticks all running behaviour trees together, in the order in which their runners were made.</summary>
public static class TreeTicker
{
    private static readonly List<TreeRunner> Runners = [];
    private static float waited;
    private static bool isTicking;

    static TreeTicker()
    {
        World.Hook(FramePhase.Animation, Advance);
        World.Resetting += Reset;
    }

    /// <summary>Seconds of game time between ticks; 0 ticks every frame. Setting it restarts the count.</summary>
    public static float Interval
    {
        get;
        set
        {
            field = value;
            waited = 0;
        }
    }

    /// <summary>Trees then advance only when <see cref="Tick"/> is called.</summary>
    public static bool ByHand { get; set; }

    public static void Tick()
    {
        if (isTicking)
            return;
        isTicking = true;
        try
        {
            Runners.RemoveAll(static runner => runner.IsGone);
            for (int i = 0, count = Runners.Count; i < count && i < Runners.Count; i++)
                Runners[i].Tick();
        }
        finally
        {
            isTicking = false;
        }
    }

    internal static void Add(TreeRunner runner) => Runners.Add(runner);

    private static void Advance()
    {
        // Six frames of 1/60 s add up to a hair less than 0.1 s.
        const float Rounding = 0.0001f;
        if (ByHand || Clock.Delta == 0)
            return;
        waited += Clock.Delta;
        if (waited < Interval - Rounding)
            return;
        waited = Math.Min(waited - Interval, Interval);
        Tick();
    }

    private static void Reset()
    {
        Runners.Clear();
        Interval = 0;
        ByHand = false;
    }
}
