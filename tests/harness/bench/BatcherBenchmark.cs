/*
 * Compares the median time to submit the same 4000 turned sprites through the shared batcher and
 * through SDL's renderer, and asks that the batcher take at most a third. Measure runs one side
 * after the other, each with a window of its own. Both hand a Submit method and a flush to
 * MedianOf, which warms them up and then times the submitting alone.
 */
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Tideward.Harness.Bench;

/// <summary>The processor time to hand over one turned sprite: through our batcher, and through the window library's renderer.</summary>
public sealed class BatcherBenchmark : Benchmark
{
    // Fewer than a buffer holds, so that neither time includes the card's work.
    private const int Sprites = 4000;
    private const int Rounds = 300;

    /// <summary>The compiler optimises what is called often, but only when nothing new has been called for a while.</summary>
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Each sprite gets its own angle in degrees, from 0.37 to 1480, which also serves as its x
    /// position.
    /// </summary>
    private readonly float[] angles = [.. Enumerable.Range(1, Sprites).Select(i => i * 0.37f)];

    public override IEnumerable<Figure> Measure()
    {
        var (ours, theirs) = (MeasureOurs(), MeasureTheirs());
        // Medians are in milliseconds, so 0.2 ms for 4000 sprites is shown as 50 ns each.
        var name = $"sprite: batcher {ours * 1e6 / Sprites:0.0} ns against library {theirs * 1e6 / Sprites:0.0} ns";
        return [Figure.AtMost(name, ours / theirs, 1 / 3.0, "x")];
    }

    private double MeasureOurs()
    {
        using var host = Host.Windowed("bench", 640, 360, scripted: true);
        var sprite = new Sprite(Texture.White);
        return MedianOf(Submit, Batcher.Shared.Flush);

        void Submit()
        {
            var batcher = Batcher.Shared;
            foreach (var angle in angles)
            {
                // Sine and cosine are worked out inside the timed part, because the library is
                // given a bare angle and has to turn the sprite itself.
                var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
                batcher.Use(sprite.Texture);
                // The two edges are one unit long and at right angles, the same size as the 1 by 1
                // rectangle that the library draws.
                batcher.Sprite(sprite, new(angle, 9, 0), new(cos, sin, 0), new(-sin, cos, 0), Rgba.White);
            }
        }
    }

    private unsafe double MeasureTheirs()
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        var window = SDL_CreateWindow("bench", 640, 360, default);
        var renderer = SDL_CreateRenderer(window, (byte*)null);
        var texture = SDL_CreateTexture(
            renderer, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STATIC, 1, 1);
        var median = MedianOf(Submit, () => SDL_FlushRenderer(renderer));
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        return median;

        void Submit()
        {
            foreach (var angle in angles)
            {
                var place = new SDL_FRect { x = angle, y = 9, w = 1, h = 1 };
                SDL_RenderTextureRotated(renderer, texture, null, &place, angle, null, SDL_FlipMode.SDL_FLIP_NONE);
            }
        }
    }

    private static double MedianOf(Action submit, Action flush)
    {
        for (var warming = Stopwatch.StartNew(); warming.Elapsed < WarmUp; flush())
            submit();
        var samples = new Samples();
        // The flush stands in the loop's step, after the sample has ended: it stays out of the
        // time, yet empties the buffer before the next round.
        for (var round = 0; round < Rounds; round++, flush())
            samples.Measure(submit);
        return samples.Median;
    }
}
