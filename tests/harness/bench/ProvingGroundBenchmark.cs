namespace Tideward.Harness.Bench;

/// <summary>What a frame of the proving ground costs without a window, with its drawing lists and without.</summary>
public sealed class ProvingGroundBenchmark : Benchmark
{
    private const int Frames = 1000;

    // The shots take half a minute of game time to reach their full number.
    private const int WarmUpFrames = 6000;

    public override IEnumerable<Figure> Measure()
    {
        Rng.Seed(1);
        var options = new LaunchOptions { Scene = LaunchOptions.ProvingGround, Headless = true, DataFolder = "build/bench-data" };
        using var launcher = Launcher.Start(options);
        var ground = World.Find(LaunchOptions.ProvingGround)!.Get<ProvingGround>()!;
        var (fewestShots, effects) = (int.MaxValue, 0.0);
        void Step() => launcher.Host.Step();

        Rendering.ListsWhenHeadless = true;
        var drawn = Samples.Of(Step, Frames, WarmUpFrames);
        Rendering.ListsWhenHeadless = false;
        var simulated = Samples.Of(Step, Frames, WarmUpFrames);
        for (var frame = 0; frame < Frames; frame++)
        {
            Step();
            fewestShots = Math.Min(fewestShots, ground.Shots.Count);
            effects += (double)ground.Props.Count / Frames;
        }

        return
        [
            Figure.AtLeast("proving ground: fewest shots in flight", fewestShots, 300, ""),
            Figure.AtLeast("proving ground: effects and numbers on show", effects, 50, ""),
            Figure.AtMost("proving ground: logic and drawing lists of a frame", drawn.Median, 4, "ms"),

            // In the others a pool grew.
            Figure.AtMost("proving ground: allocated in 999 of 1000 frames", drawn.BytesPercentile(99.9), 0, "bytes"),
            Figure.AtLeast(
                "proving ground: simulated against real time", FramePacer.StepSeconds * 1000 / simulated.Median, 100, "x"),
        ];
    }
}
