using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>
/// How often the sound of fights breaks off while all cores are busy, all garbage is collected at once now and then, and some
/// frames take seconds.
/// </summary>
public sealed class SoundBenchmark : Benchmark
{
    private const int FramesBetweenCollections = 100, FramesBetweenStalls = 500;

    private static readonly TimeSpan
        Fight = TimeSpan.FromSeconds(20), Frame = TimeSpan.FromSeconds(1 / 60.0), Stall = TimeSpan.FromSeconds(2);

    public override IEnumerable<Figure> Measure()
    {
        using var launcher =
            Launcher.Start(new LaunchOptions { Scene = "TrialCrowd", Headless = true, DataFolder = "build/bench-data" });
        AudioDevice.Open();
        var watch = Stopwatch.StartNew();
        for (var core = 0; core < Environment.ProcessorCount; core++)
            new Thread(() => Work(watch)) { IsBackground = true }.Start();
        for (var frame = 1; watch.Elapsed < Fight; frame++)
        {
            var due = watch.Elapsed + (frame % FramesBetweenStalls == 0 ? Stall : Frame);
            if (Battle.HasInstance)
                Battle.IsAutoFight = Battle.IsAutoSkill = true;
            launcher.Host.Step();
            if (frame % FramesBetweenCollections == 0)
                GC.Collect();
            if (due > watch.Elapsed)
                Thread.Sleep(due - watch.Elapsed);
        }

        if (!AudioDevice.IsOpen)
            throw new InvalidOperationException("There is no sound device.");
        yield return Figure.AtMost(
            $"sound: gaps in {Fight.TotalSeconds} s of fights with all cores busy", AudioDevice.Gaps, 0, "");
    }

    private static void Work(Stopwatch watch)
    {
        while (watch.Elapsed < Fight)
        {
        }
    }
}
