using System.Diagnostics;

namespace Tideward.Harness.Tours;

/// <summary>Turns the frames of a tour, all of the same length, and its calendar with them, and keeps their times.</summary>
internal sealed class TourClock(Host host, TurnedClock calendar, float speed)
{
    public const float FrameSeconds = FramePacer.StepSeconds;

    private Samples samples = new();
    private int frameCount;

    /// <summary>Off, frames are drawn only for a picture: software drawing would take most of a tour's time.</summary>
    public bool DrawsEveryFrame { get; set; }

    /// <summary>Hears the milliseconds of own work of every frame.</summary>
    public event Action<double>? FramePassed;

    public void Frame()
    {
        frameCount++;
        calendar.Now += TimeSpan.FromSeconds(FrameSeconds);
        var start = Stopwatch.GetTimestamp();
        samples.Measure(() => host.Step(DrawsEveryFrame));
        FramePassed?.Invoke(samples.LastOwnWork);

        // The server and the threads that decode pictures work in real time. A tour that ran ahead of them would give up waiting.
        var pace = HttpCall.InFlight > 0 || Texture.IsSending ? MathF.Min(speed, 1) : speed;
        var rest = TimeSpan.FromSeconds(FrameSeconds / pace) - Stopwatch.GetElapsedTime(start);
        if (rest > TimeSpan.Zero)
            Thread.Sleep(rest);
    }

    public void Pass(float seconds)
    {
        for (var frames = MathF.Round(seconds / FrameSeconds); frames > 0; frames--)
            Frame();
    }

    /// <summary>Goes on until nothing is in the way any more, and fails with what still is when the time is up.</summary>
    /// <param name="meanwhile">Done over and over in place of waiting; it must let frames pass.</param>
    public void Await(Func<string?> obstacle, float seconds, Action? meanwhile = null)
    {
        var last = frameCount + seconds / FrameSeconds;
        while (obstacle() is { } reason)
        {
            if (frameCount >= last)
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
