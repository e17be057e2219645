namespace Tideward.Engine.Content;

/// <summary>
/// Every asset that can be loaded, by its name in any case; a folder or an extension in the request is ignored. Of two assets
/// with the same name and kind, the first wins.
/// </summary>
public static class Assets
{
    private static readonly Dictionary<string, List<Entry>> Index = new(StringComparer.OrdinalIgnoreCase);

    static Assets() => World.Resetting += ForgetRun;

    private static IEnumerable<Entry> Entries => Index.Values.SelectMany(entries => entries);

    public static void Mount(Bundle bundle) => Mount(bundle.Sources);

    public static void Mount(IEnumerable<AssetSource> sources)
    {
        foreach (var source in sources)
            EntriesOf(source.Name).Add(new Entry(source.Kind, source));
    }

    public static void Unmount(Bundle bundle)
    {
        foreach (var source in bundle.Sources)
            EntriesOf(source.Name).RemoveAll(entry => entry.Source == source);
        bundle.Close();
    }

    /// <summary>
    /// Adds the assets of a file given as text; until the world is reset they take the place of their namesakes.
    /// </summary>
    public static void Add(string path, string text)
    {
        foreach (var source in AssetSource.In(path, _ => System.Text.Encoding.UTF8.GetBytes(text)))
            EntriesOf(source.Name).Insert(0, new Entry(source.Kind, source) { IsAdded = true });
    }

    public static void Add(string name, Asset asset)
    {
        asset.Name = name;
        EntriesOf(name).Insert(0, new Entry(asset.GetType(), null) { Asset = asset, IsAdded = true });
    }

    public static bool Has<T>(string name)
        where T : Asset => Has(name, typeof(T));

    public static bool Has(string name, Type kind) => Find(name, kind) is not null;

    /// <summary>Null when it is missing or damaged, which is logged once.</summary>
    public static T? Load<T>(string? name)
        where T : Asset => (T?)Load(name, typeof(T));

    public static Asset? Load(string? name, Type kind) => Find(name, kind)?.Load();

    /// <summary>
    /// Unloads what is not retained, directly or through a living copy of a template. Pictures make room for each other by
    /// themselves.
    /// </summary>
    public static void UnloadUnused()
    {
        var loaded = Entries.Select(entry => entry.Asset).OfType<Asset>().ToArray();
        var living = loaded.OfType<Template>().Where(template => template.References > 0);
        var named = living.SelectMany(template => template.NamedAssets);
        foreach (var asset in loaded.Where(asset => asset is { References: 0, Source: not null } and not Texture).Except(named))
            asset.Unload();
    }

    /// <summary>Forgets every asset and where it came from.</summary>
    public static void Clear()
    {
        foreach (var entry in Entries)
            entry.Asset?.Unload();
        Index.Clear();
    }

    private static void ForgetRun()
    {
        foreach (var entries in Index.Values)
            entries.RemoveAll(entry => entry.IsAdded);
    }

    private static List<Entry> EntriesOf(string name) => Index.TryGetValue(name, out var entries) ? entries : Index[name] = new(1);

    private static Entry? Find(ReadOnlySpan<char> name, Type kind)
    {
        var byName = Index.GetAlternateLookup<ReadOnlySpan<char>>();
        var file = Path.GetFileName(name);
        if (!byName.TryGetValue(file, out var entries)
            && !byName.TryGetValue(Path.GetFileNameWithoutExtension(file), out entries))
            return null;
        foreach (var entry in entries)
        {
            if (kind.IsAssignableFrom(entry.Kind))
                return entry;
        }

        return null;
    }

    private sealed class Entry(Type kind, AssetSource? source)
    {
        private bool wasTried;

        public Type Kind => kind;
        public AssetSource? Source => source;
        public Asset? Asset { get; set; }
        public bool IsAdded { get; init; }

        /// <summary>Tried once: a damaged asset is reported once, and one that refers to itself finds nothing.</summary>
        public Asset? Load()
        {
            if (wasTried || source is null)
                return Asset;
            wasTried = true;
            try
            {
                return Asset = source.Load();
            }
            catch (ContentException exception)
            {
                Log.Error(exception.Message);
                return null;
            }
        }
    }
}
