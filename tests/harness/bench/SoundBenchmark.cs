using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>
/// How often the sound of fights breaks off, or a sound begins too late, while all cores are busy, all garbage is collected at once now
/// and then, and some frames take seconds. Then the same for thirty sounds that begin at once, which takes the mixer longest.
/// </summary>
public sealed class SoundBenchmark : Benchmark
{
    private const int FramesBetweenCollections = 100, FramesBetweenStalls = 500;
    private const int Crowd = 30, Crowds = 40, FramesBetweenCrowds = 20;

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
        var lost = AudioDevice.LostBeginnings;
        yield return Figure.AtMost("sound: sounds of these fights without their beginning", lost, 0, "");

        PlayCrowds(launcher.Host);
        yield return Figure.AtMost(
            $"sound: of {Crowd * Crowds} sounds, {Crowd} at once, without their beginning", AudioDevice.LostBeginnings - lost, 0, "");
    }

    private static void PlayCrowds(Host host)
    {
        var cues = DatasManager.Gets<CriTableData>().Where(row => row.CueSheet == "UI").DistinctBy(row => row.CueName).Take(Crowd).ToList();
        if (cues.Count < Crowd)
            throw new InvalidOperationException($"There are only {cues.Count} sounds.");
        for (var crowd = 0; crowd < Crowds; crowd++)
        {
            cues.ForEach(cue => Game.instance.criManager.Play(cue));
            for (var frame = 0; frame < FramesBetweenCrowds; frame++)
            {
                host.Step();
                Thread.Sleep(Frame);
            }
        }
    }

    private static void Work(Stopwatch watch)
    {
        while (watch.Elapsed < Fight)
        {
        }
    }
}
