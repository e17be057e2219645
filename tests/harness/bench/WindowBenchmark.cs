using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>How soon the program shows the proving ground, how much memory it holds there, and that drawing it allocates nothing.</summary>
public sealed class WindowBenchmark : Benchmark
{
    private const int Frames = 300;

    // The shots take half a minute of game time to reach their full number, and pools grow with them.
    private const int WarmUpFrames = 6000;

    public override IEnumerable<Figure> Measure()
    {
        var data = Path.Combine("build", "bench-data");
        var start = Processes.Built("Tideward.Desktop", "--proving-ground", "--one-frame", "--data", data);

        // The device of a silent service takes a second to close again, if it was only just opened.
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        Processes.Time(start);
        var secondStart = Processes.Time(start);

        var options = new LaunchOptions { Scene = LaunchOptions.ProvingGround, Scripted = true, DataFolder = data };
        using var launcher = Launcher.Start(options);
        var frames = Samples.Of(() => launcher.Host.Step(), Frames, Frames);
        var megabytes = Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
        Rendering.LeavesOutDrawing = true;
        var handedOver = Samples.Of(() => launcher.Host.Step(), Frames, WarmUpFrames);
        Rendering.LeavesOutDrawing = false;
        return
        [
            Figure.AtMost("second start, to the first frame and out again", secondStart, 1.5, "s"),
            Figure.AtMost($"proving ground: memory in a window, at {frames.Median:0.0} ms a frame", megabytes, 350, "MB"),
            Figure.AtMost("proving ground: allocated in 99 of 100 frames in a window", handedOver.BytesPercentile(99), 0, "bytes"),
        ];
    }
}
