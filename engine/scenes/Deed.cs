namespace Tideward.Engine.Scenes;

/// <summary>
/// Something that the player has begun with a click or a key. Routines carry it on past their waits, so that what comes of it can be
/// told from what comes by itself. The default stands for what nobody has begun.
/// </summary>
public readonly struct Deed
{
    /// <summary>Once input has been free for so long, she may have turned to something else.</summary>
    private const double FreshSeconds = 0.5;

    /// <summary>For how long input has been free since the start. It begins here, so that the default is never fresh.</summary>
    private static double freeSeconds = FreshSeconds;

    private readonly double began;

    private Deed(double began) => this.began = began;

    /// <summary>What the present code follows from.</summary>
    public static Deed Current { get; private set; }

    /// <summary>Whether she still waits for what comes of it. The time during which input is locked doesn't count.</summary>
    public bool IsFresh => freeSeconds - began < FreshSeconds;

    /// <summary>All until the scope ends follows from what she does now.</summary>
    public static Scope Begin() => new Deed(freeSeconds).GoOn();

    /// <summary>The same for what has waited its turn.</summary>
    public Scope GoOn()
    {
        var before = Current;
        Current = this;
        return new Scope(before);
    }

    /// <summary>In each frame in which input is free.</summary>
    internal static void Pass() => freeSeconds += Clock.RealDelta;

    public readonly ref struct Scope(Deed before)
    {
        public void Dispose() => Current = before;
    }
}
