using System.Runtime.CompilerServices;

namespace Tideward.Engine.Audio;

/// <summary>
/// Keeps the sum of all sounds within what the card can put out. It sees a peak a few milliseconds early and turns both
/// sides down for it smoothly, where the card would cut it off with a crack. A copy goes on from the same place.
/// </summary>
public struct Limiter()
{
    public const float Ceiling = 0.89f;
    public const int ForesightFrames = 192;

    /// <summary>How much of the remaining way the gain covers in each frame: down within the foresight, up in 0.2 s.</summary>
    private const float Attack = 6f / ForesightFrames, Release = 0.0001f;

    private Foresight delayed;
    private int next;
    private int holdFrames;
    private float goal = 1;
    private float gain = 1;

    /// <param name="frames">Left and right; they are changed in place.</param>
    public void Process(Span<Vector2> frames)
    {
        foreach (ref var frame in frames)
        {
            var allowed = Ceiling / MathF.Max(Ceiling, MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y)));
            if (allowed <= goal)
                (goal, holdFrames) = (allowed, ForesightFrames);
            else if (holdFrames > 0)
                holdFrames--;
            else
                goal += (1 - goal) * Release;

            gain += (goal - gain) * Attack;
            (frame, delayed[next]) = (delayed[next] * gain, frame);
            next = (next + 1) % ForesightFrames;
        }
    }

    [InlineArray(ForesightFrames)]
    private struct Foresight
    {
        private Vector2 first;
    }
}
