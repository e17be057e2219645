using System.Diagnostics;
using Raylib_cs;
using Color = Raylib_cs.Color;

namespace Tideward.Harness.Bench;

/// <summary>The processor time to hand over one turned sprite: through our batcher, and through the library's call.</summary>
public sealed class BatcherBenchmark : Benchmark
{
    // Fewer than either buffer holds, so that neither time includes the card's work.
    private const int Sprites = 4000;
    private const int Rounds = 300;

    /// <summary>The compiler optimises what is called often, but only when nothing new has been called for a while.</summary>
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    public override IEnumerable<Figure> Measure()
    {
        using var host = Host.Windowed("bench", 640, 360, scripted: true);
        var sprite = new Sprite(Texture.White);
        var texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(1, 1, Color.White));
        var angles = Enumerable.Range(1, Sprites).Select(i => i * 0.37f).ToArray();

        Samples ours = new(), theirs = new();
        for (var warming = Stopwatch.StartNew(); warming.Elapsed < WarmUp;)
            Submit();
        (ours, theirs) = (new(), new());
        for (var round = 0; round < Rounds; round++)
            Submit();

        var name = $"sprite: batcher {ours.Median * 1e6 / Sprites:0.0} ns against library {theirs.Median * 1e6 / Sprites:0.0} ns";
        return [Figure.AtMost(name, ours.Median / theirs.Median, 1 / 3.0, "x")];

        void Submit()
        {
            ours.Measure(() => SubmitOurs(sprite, angles));
            Batcher.Shared.Flush();
            theirs.Measure(() => SubmitTheirs(texture, angles));
            Rlgl.DrawRenderBatchActive();
        }
    }

    private static void SubmitOurs(Sprite sprite, float[] angles)
    {
        var batcher = Batcher.Shared;
        foreach (var angle in angles)
        {
            var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
            batcher.Use(sprite.Texture);
            batcher.Sprite(sprite, new(angle, 9, 0), new(cos, sin, 0), new(-sin, cos, 0), Rgba.White);
        }
    }

    private static void SubmitTheirs(Texture2D texture, float[] angles)
    {
        foreach (var angle in angles)
            Raylib.DrawTexturePro(texture, new(0, 0, 1, 1), new(angle, 9, 1, 1), Vector2.Zero, angle, Color.White);
    }
}
