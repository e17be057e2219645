namespace Tideward.Engine.Audio;

/// <summary>
/// A file of cues. Each line of its index is one: its name, <c>takes=[files]</c>, and the members of <see cref="Cue"/>.
/// </summary>
public sealed class CueSheet : IDisposable
{
    private readonly string name;
    private readonly AudioArchive archive;
    private readonly Dictionary<string, Cue> cues;

    private CueSheet(string name, AudioArchive archive)
    {
        this.name = name;
        this.archive = archive;
        cues = archive.Index.Children.DistinctBy(line => line.Name).ToDictionary(line => line.Name, ReadCue);
    }

    /// <param name="name">By which its recordings are told from those of other sheets.</param>
    public static CueSheet Open(string name, string path)
    {
        var archive = new AudioArchive(path);
        try
        {
            return new CueSheet(name, archive);
        }
        catch
        {
            archive.Dispose();
            throw;
        }
    }

    public Cue? Find(string name) => cues.GetValueOrDefault(name);

    /// <summary>What is playing plays on.</summary>
    public void Dispose()
    {
        foreach (var cue in cues.Values)
            Array.ForEach(cue.Takes, take => take.Close(isHeard: cue.Heard.Count > 0));
        cues.Clear();
        archive.Dispose();
    }

    private Cue ReadCue(Outline line) => new()
    {
        Takes = line.Get<string[]>("takes") is { Length: > 0 } files
            ? [.. files.Select(file => new Take(name, archive.Entry(file)))]
            : throw line.Error("A cue needs a take."),
        Seconds = line.Get<float>("seconds"),
        Loop = line.Get("loop", false),
        PitchSpread = line.Get("pitchSpread", 0f),
        VolumeSpread = line.Get("volumeSpread", 0f),
        FadeIn = line.Get("fadeIn", 0f),
        FadeOut = line.Get("fadeOut", 0f),
        Selector = line.Get<string?>("selector", null),
        Labels = line.Get<string[]>("labels", []),
    };
}
