namespace Tideward.Engine.Animation;

/// <summary>
/// Pictures in a row with a sound, one line of a file:
/// <c>Dawn fps=12 frames=[dawn_0 dawn_1] sheet=BGM_Dawn cue=BGM_Dawn</c>. Or a view that a graph on it moves:
/// <c>Dusk stage=DuskStage length=8</c>.
/// </summary>
[AssetKind(".movie", ManyPerFile = true)]
public sealed class Movie : Asset
{
    public Sprite[] Frames { get; set; } = [];
    public float Fps { get; set; } = 12;

    /// <summary>Plays in place of frames, for as long as <see cref="Length"/> says.</summary>
    public Template? Stage { get; set; }

    public float Length { get; set; }

    /// <summary>Empty for a silent movie.</summary>
    public string Sheet { get; set; } = "";

    public string Cue { get; set; } = "";

    public float Seconds => Stage is null ? Frames.Length / Fps : Length;

    public static Movie Read(AssetSource source)
    {
        var movie = source.Outline.Fill(new Movie());
        return movie is { Frames.Length: > 0, Fps: > 0 } or { Stage: not null, Length: > 0 }
            ? movie
            : throw source.Origin.Error("A movie needs frames, and fps above 0; or a stage, and a length above 0.");
    }

    /// <summary>The last picture stays when the movie is over. A stage has none.</summary>
    public Sprite? FrameAt(float seconds) =>
        Stage is null ? Frames[Math.Clamp((int)(seconds * Fps), 0, Frames.Length - 1)] : null;
}
