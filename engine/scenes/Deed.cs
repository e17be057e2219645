namespace Tideward.Engine.Scenes;

/// <summary>
/// Something that the player has begun with a click or a key. Routines carry it on past their waits, so that what comes of it can be
/// told from what comes by itself. The default stands for what nobody has begun.
/// </summary>
public readonly struct Deed
{
    /// <summary>For how long input has been free since the start. It begins here, so that the default is never fresh.</summary>
    private static double freeSeconds = PressTimes.Waiting;

    private static double lastPress;
    private static Deed latest;
    private static int latestFrame = -1;

    private readonly double began;

    static Deed() => World.Resetting += () => latestFrame = -1;

    private Deed(double began) => this.began = began;

    /// <summary>What the present code follows from.</summary>
    public static Deed Current { get; private set; }

    /// <summary>
    /// Whether she still waits for what comes of it. Who has pressed something else since has turned to that. The time during
    /// which input is locked doesn't count.
    /// </summary>
    public bool IsFresh => freeSeconds - began < (lastPress > began ? PressTimes.Pause : PressTimes.Waiting);

    /// <summary>All until the scope ends follows from what she does now, and so does whatever has waited for that.</summary>
    public static Scope Begin()
    {
        (latest, latestFrame) = (new Deed(freeSeconds), Clock.Frame);
        return latest.GoOn();
    }

    /// <summary>The same for a press that may still become a click or a drag, for which nothing waits.</summary>
    public static Scope BeginPress() => new Deed(freeSeconds).GoOn();

    /// <summary>The same for what has waited its turn.</summary>
    public Scope GoOn()
    {
        var before = Current;
        Current = this;
        return new Scope(before);
    }

    /// <summary>What she does in this frame, if anything: a condition that holds from now on does so because of that.</summary>
    internal Deed OrOfThisFrame() => latestFrame == Clock.Frame ? latest : this;

    internal Deed OrLater(Deed other) => other.began > began ? other : this;

    /// <summary>In each frame in which input is free.</summary>
    internal static void Pass(bool isPressed)
    {
        freeSeconds += Clock.RealDelta;
        if (isPressed)
            lastPress = freeSeconds;
    }

    public readonly ref struct Scope(Deed before)
    {
        public void Dispose() => Current = before;
    }
}
