using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>How soon the program shows the proving ground, and how much memory it holds there.</summary>
public sealed class WindowBenchmark : Benchmark
{
    private const int Frames = 300;

    public override IEnumerable<Figure> Measure()
    {
        var data = Path.Combine("build", "bench-data");
        var start = Processes.Built("Tideward.Desktop", "--proving-ground", "--one-frame", "--data", data);
        Processes.Time(start);
        var secondStart = Processes.Time(start);

        var options = new LaunchOptions { Scene = LaunchOptions.ProvingGround, Scripted = true, DataFolder = data };
        using var launcher = Launcher.Start(options);
        var frames = Samples.Of(() => launcher.Host.Step(), Frames, Frames);
        var megabytes = Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
        return
        [
            Figure.AtMost("second start, to the first frame and out again", secondStart, 1.5, "s"),
            Figure.AtMost($"proving ground: memory in a window, at {frames.Median:0.0} ms a frame", megabytes, 350, "MB"),
        ];
    }
}
