namespace Tideward.Engine.Scenes;

/// <summary>Game time and real time, in seconds. Both move only when the world is stepped, so tests can turn them.</summary>
public static class Clock
{
    /// <summary>After a stall the game goes on where it was rather than leaping ahead.</summary>
    private const float LongestFrame = 1 / 3f;

    /// <summary>For what is done every few frames.</summary>
    internal const int FramesOfASecond = 60;

    private static double lostSeconds;
    private static float fixedTimeOwed;

    /// <summary>How fast game time runs; 0 pauses it. A change takes effect in the next frame.</summary>
    public static float Scale { get; set => field = MathF.Max(value, 0); } = 1;

    /// <summary>Seconds of game time between fixed steps. Setting it restarts the count.</summary>
    public static float FixedStep
    {
        get;
        set
        {
            field = value;
            fixedTimeOwed = 0;
        }
    } = 1 / 30f;

    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }
    public static int Frame { get; private set; }
    public static float Time => (float)ExactTime;
    public static float RealTime => (float)ExactRealTime;

    /// <summary>
    /// The seconds of the present round of something that sways or repeats in game time, however long the program has run. After
    /// some days <see cref="Time"/> moves in steps that can be seen.
    /// </summary>
    public static float TimeWithin(float round) => (float)(ExactTime % round);

    /// <summary>The same in real time.</summary>
    public static float RealTimeWithin(float round) => (float)(ExactRealTime % round);

    /// <summary>Real time and the stalls that no step made up for: the one to keep a calendar by.</summary>
    public static double WallTime => ExactRealTime + lostSeconds;

    internal static double ExactTime { get; private set; }
    internal static double ExactRealTime { get; private set; }

    internal static void Advance(float realSeconds)
    {
        Frame++;
        RealDelta = realSeconds;
        Delta = MathF.Min(realSeconds, LongestFrame) * Scale;
        ExactTime += Delta;
        ExactRealTime += realSeconds;
        fixedTimeOwed += Delta;
    }

    internal static void Lose(double seconds) => lostSeconds += seconds;

    internal static bool TakeFixedStep()
    {
        if (fixedTimeOwed < FixedStep)
            return false;
        fixedTimeOwed -= FixedStep;
        return true;
    }

    /// <summary>
    /// The frame number goes on counting: caches that are stamped with it stay valid. It does so from a full second, so that
    /// what is done every few frames falls on the same ones in each world.
    /// </summary>
    internal static void Reset()
    {
        Frame += FramesOfASecond - Frame % FramesOfASecond;
        Scale = 1;
        Delta = RealDelta = fixedTimeOwed = 0;
        ExactTime = ExactRealTime = lostSeconds = 0;
    }
}
