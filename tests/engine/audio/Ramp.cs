using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

/// <summary>A recording of which each frame is one step louder than the one before, so that what is heard tells its place.</summary>
/// <param name="happening">Done as the first of them is mixed.</param>
internal sealed class Ramp(Action? happening = null) : Reel("")
{
    private Action? happening = happening;

    public bool HasHappened => happening is null;

    /// <summary>Which frame it was, from 1 on, that is heard at full volume in the middle.</summary>
    public static float PlaceOf(Vector2 heard) => heard.X * MathF.Sqrt(2) / StereoSample.Scale;

    public override ReadOnlySpan<StereoSample> From(long frame, bool loops, Span<StereoSample> room)
    {
        Interlocked.Exchange(ref happening, null)?.Invoke();
        for (var index = 0; index < room.Length; index++)
            room[index] = new((short)(frame + index + 1), (short)(frame + index + 1));
        return room;
    }

    protected override bool Decode() => true;
}
