namespace Tideward.Engine.Audio;

/// <summary>Hears a recording while it is made, each of its sounds by itself.</summary>
public interface IRecordingEar
{
    /// <param name="take">Its sheet and its file.</param>
    /// <param name="part">What it adds to the frame, left and right, before the limiter.</param>
    void Hear(string take, ReadOnlySpan<Vector2> part);

    /// <summary>All sounds of the frame were heard.</summary>
    void EndFrame();
}
