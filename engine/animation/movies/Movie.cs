namespace Tideward.Engine.Animation;

/// <summary>
/// Pictures in a row with a sound, one line of a file:
/// <c>Dawn fps=12 frames=[dawn_0 dawn_1] sheet=BGM_Dawn cue=BGM_Dawn</c>.
/// </summary>
[AssetKind(".movie", ManyPerFile = true)]
public sealed class Movie : Asset
{
    public Sprite[] Frames { get; set; } = [];
    public float Fps { get; set; } = 12;

    /// <summary>Empty for a silent movie.</summary>
    public string Sheet { get; set; } = "";

    public string Cue { get; set; } = "";

    public float Seconds => Frames.Length / Fps;

    public static Movie Read(AssetSource source) => source.Outline.Fill(new Movie()) is { Frames.Length: > 0, Fps: > 0 } movie
        ? movie
        : throw source.Origin.Error("A movie needs frames, and fps above 0.");

    /// <summary>The last picture stays when the movie is over.</summary>
    public Sprite FrameAt(float seconds) => Frames[Math.Clamp((int)(seconds * Fps), 0, Frames.Length - 1)];
}
