namespace Tideward.Engine.Audio;

/// <summary>The cue sheets that are loaded, by name. A file that cannot be read is logged, and its cues are missing.</summary>
public static class CueSheets
{
    private static readonly Dictionary<string, CueSheet> Loaded = [];

    static CueSheets() => World.Resetting += () =>
    {
        Clear();
        PathResolver = null;
        Rules = new MixRules();
    };

    /// <summary>Gives the full path of a data file, or null when there is no such file.</summary>
    public static Func<string, string?>? PathResolver { get; set; }

    public static MixRules Rules { get; private set; } = new();

    /// <summary>Takes the <see cref="Rules"/> from an audio project file.</summary>
    public static bool LoadProject(string file) => TryRead(file, path =>
    {
        using var project = new AudioArchive(path);
        Rules = project.Index.Children.Find(line => line.Name == "mix")?.Fill(new MixRules()) ?? new MixRules();
    });

    /// <summary>A sheet that is loaded already is kept.</summary>
    public static bool Add(string name, string file) => Has(name) || TryRead(file, path => Loaded[name] = CueSheet.Open(name, path));

    public static bool Has(string name) => Loaded.ContainsKey(name);

    public static Cue? Find(string sheet, string cue) => Loaded.GetValueOrDefault(sheet)?.Find(cue);

    public static void Remove(string name)
    {
        if (Loaded.Remove(name, out var sheet))
            sheet.Dispose();
    }

    private static void Clear() => Loaded.Keys.ToList().ForEach(Remove);

    private static bool TryRead(string file, Action<string> read)
    {
        if ((PathResolver is null ? file : PathResolver(file)) is not { } path)
            return false;
        try
        {
            read(path);
            return true;
        }
        catch (Exception fault)
            when (fault is IOException or InvalidDataException or UnauthorizedAccessException or ContentException)
        {
            Log.Error($"{path}: the audio file cannot be read: {fault.Message}");
            return false;
        }
    }
}
