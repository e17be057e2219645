using System.Diagnostics;

namespace Tideward.Harness.Tours;

/// <summary>Turns the frames of a tour, all of the same length, and its calendar with them, and keeps their times.</summary>
internal sealed class TourClock(Host host, TurnedClock calendar, float speed)
{
    public const float FrameSeconds = FramePacer.StepSeconds;

    /// <summary>The longest that the game may wait for the work of others before a player loses patience.</summary>
    private const float LongestWork = 60;

    private Samples samples = new();
    private int framesOfWork, framesOfPatience;

    /// <summary>Off, frames are drawn only for a picture: software drawing would take most of a tour's time.</summary>
    public bool DrawsEveryFrame { get; set; }

    /// <summary>Hears the milliseconds of own work of every frame.</summary>
    public event Action<double>? FramePassed;

    /// <summary>
    /// The server and the threads that read tables and decode pictures work in real time, and slowly on a busy machine.
    /// </summary>
    private static bool DoOthersWork =>
        HttpCall.InFlight > 0 || Texture.IsSending || (DatasManager.startLoad && !DatasManager.isInit);

    public void Frame()
    {
        calendar.Now += TimeSpan.FromSeconds(FrameSeconds);
        var start = Stopwatch.GetTimestamp();
        samples.Measure(() => host.Step(DrawsEveryFrame));
        FramePassed?.Invoke(samples.LastOwnWork);

        // A tour that ran ahead of them would give up waiting.
        framesOfWork = DoOthersWork ? framesOfWork + 1 : 0;
        if (framesOfWork == 0 || framesOfWork > LongestWork / FrameSeconds)
            framesOfPatience++;
        var pace = framesOfWork > 0 ? MathF.Min(speed, 1) : speed;
        var rest = TimeSpan.FromSeconds(FrameSeconds / pace) - Stopwatch.GetElapsedTime(start);
        if (rest > TimeSpan.Zero)
            Thread.Sleep(rest);
    }

    public void Pass(float seconds)
    {
        for (var frames = MathF.Round(seconds / FrameSeconds); frames > 0; frames--)
            Frame();
    }

    /// <summary>
    /// Goes on until nothing is in the way any more, and fails with what still is when the time is up. That time stands still while
    /// the game waits for the work of others, so that it means the same on every machine.
    /// </summary>
    /// <param name="meanwhile">Done over and over in place of waiting; it must let frames pass.</param>
    public void Await(Func<string?> obstacle, float seconds, Action? meanwhile = null)
    {
        var last = framesOfPatience + seconds / FrameSeconds;
        while (obstacle() is { } reason)
        {
            if (framesOfPatience >= last)
                throw new TourFailure($"{reason} after {seconds} s");
            (meanwhile ?? Frame)();
        }
    }

    /// <summary>Describes the frames since the last call.</summary>
    public string TakeTimes()
    {
        var taken = samples;
        samples = new Samples();
        return taken.Count == 0
            ? "no frames"
            : $"{taken.Count} frames, median {taken.Median:0.00} ms, 95 % {taken.Percentile(95):0.00} ms, "
                + $"worst {taken.Percentile(100):0.00} ms, {taken.BytesPerRun:0} bytes a frame";
    }
}
