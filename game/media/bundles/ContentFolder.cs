using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <summary>A folder of content versions: for each a manifest and a file list, and the files that these name.</summary>
public sealed record ContentFolder(string Root)
{
    public const string BundleExtension = ".ab";

    /// <summary>The asset of a manifest bundle: the paths of the version's bundles, one a line.</summary>
    public const string ManifestAsset = "manifest.txt";

    private const string VersionFile = "version.txt";

    /// <summary>From where the packaged content was looked for last, and where it was.</summary>
    private static Tuple<string, ContentFolder>? found;

    public static ContentFolder Download => new(Path.Combine(Folders.Writable, abPath));

    /// <summary>
    /// In "content" beside the program; in a checkout the content build leaves it some folders further up. Each start asks for it
    /// hundreds of times, so the way there is walked once.
    /// </summary>
    public static ContentFolder Packaged
    {
        get
        {
            if (found is var (from, known) && from == Folders.Packaged)
                return known;
            var relative = Path.Combine("content", abPath);
            var folder = new DirectoryInfo(Folders.Packaged);
            while (folder is not null && !Directory.Exists(Path.Combine(folder.FullName, relative)))
                folder = folder.Parent;
            if (folder is null)
                return new ContentFolder(Path.Combine(Folders.Packaged, relative));
            found = Tuple.Create(Folders.Packaged, new ContentFolder(Path.Combine(folder.FullName, relative)));
            return found.Item2;
        }
    }

    public bool HasVersionFile => Has(VersionFile);

    /// <summary>The number in the version file; null when the file is missing, cannot be read or holds no number.</summary>
    public int? Version
    {
        get
        {
            try
            {
                return HasVersionFile && int.TryParse(File.ReadAllText(PathOf(VersionFile)), out var version) ? version : null;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        }
    }

    /// <summary>The version of a folder that came with a program: the program's own, unless the version file names another.</summary>
    public int ShippedVersion => Version ?? Const.GetScriptClientVersion();

    public static string ManifestName(long version) => version + BundleExtension;

    public static string ListName(long version) => version + ".txt";

    /// <returns>Null when the bytes are no file list, or one that names a place outside the content folder.</returns>
    public static ABItem[]? DecodeList(byte[] bytes)
    {
        if (bytes.Length == 0)
            return null;
        try
        {
            var items = BinaryObjects.Read(bytes) as ABItem[] ?? throw new InvalidDataException("This is no file list.");
            foreach (var item in items.Where(item => !StaysInside(item.path) || !StaysInside(item.name)))
                throw new InvalidDataException($"The file list leaves the content folder: \"{item.name}\" at \"{item.path}\".");
            return items;
        }
        catch (InvalidDataException fault)
        {
            Log.Error(fault.Message);
            return null;
        }
    }

    /// <returns>The paths of the bundles; null when the file is no manifest.</returns>
    public static string[]? ReadManifest(string file)
    {
        var bundle = File.Exists(file) ? Bundle.Open(file) : null;
        try
        {
            var manifest = bundle?.Sources.FirstOrDefault(source => source.Path == ManifestAsset);
            var paths = manifest?.ReadText().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            return paths?.All(StaysInside) == true ? paths : null;
        }
        catch (Exception fault) when (fault is ContentException or IOException)
        {
            Log.Error($"{file}: {fault.Message}");
            return null;
        }
        finally
        {
            bundle?.Close();
        }
    }

    public string PathOf(string relative) => Path.GetFullPath(relative, Path.GetFullPath(Root));

    public bool Has(string relative) => File.Exists(PathOf(relative));

    public void Delete(string relative)
    {
        if (Has(relative))
            File.Delete(PathOf(relative));
    }

    public ABItem[]? ReadFileList(long version) =>
        Has(ListName(version)) ? DecodeList(File.ReadAllBytes(PathOf(ListName(version)))) : null;

    public void SaveFileList(long version, ABItem[] files) =>
        AtomicFile.Write(PathOf(ListName(version)), BinaryObjects.ToBytes([files]));

    public void SaveResourceVersion(long version) => AtomicFile.WriteText(PathOf(VersionFile), version.ToString());

    /// <summary>Judged alike on every system, since one list serves them all.</summary>
    private static bool StaysInside(string? path) =>
        !string.IsNullOrEmpty(path)
        && !path.Any(letter => letter is ':' or '\\' || char.IsControl(letter))
        && path.Split('/').All(piece => piece.Trim('.', ' ').Length > 0);
}
