using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <summary>
/// Installs a version into a folder. Its files are collected beside their places, and take them only when all are there and
/// intact, so that an interruption never harms the version in use.
/// </summary>
public sealed class ContentInstaller(ContentFolder folder)
{
    public const string StagedSuffix = ".part";
    private const string PatchPrefix = "FixPatch";

    public string StagedPath(ABItem item) => folder.PathOf(item.StoredPath + StagedSuffix);

    public bool IsStaged(ABItem item) => Matches(StagedPath(item), item);

    /// <summary>Whether it is intact in this folder, or else shipped with the program.</summary>
    public bool IsInPlace(ABItem item) =>
        folder.Has(item.StoredPath) ? Matches(folder.PathOf(item.StoredPath), item) : IsShipped(item);

    /// <summary>The name of a shipped file changes with its bytes, so beyond that its size is enough.</summary>
    public static bool IsShipped(ABItem item) =>
        new FileInfo(ContentFolder.Packaged.PathOf(item.path)) is { Exists: true } found && found.Length == item.fileSize;

    /// <summary>The version's manifest and list must be in the folder already.</summary>
    /// <returns>False, with nothing changed, when a file is missing or differs from the list.</returns>
    public bool TryInstall(ABItem[] items, long version)
    {
        var toMove = items.AsParallel().Where(item => !IsInPlace(item)).ToArray();
        if (!toMove.AsParallel().All(IsStaged))
            return false;

        foreach (var item in toMove)
            File.Move(StagedPath(item), folder.PathOf(item.StoredPath), overwrite: true);
        folder.SaveResourceVersion(version);
        if (!items.Any(item => item.name.StartsWith(PatchPrefix, StringComparison.Ordinal)))
            RemoveCodePatch();
        DeleleUnuseAssetBundleFiles(items, version);
        return true;
    }

    /// <summary>File lists, the version file and the code patch are never stale.</summary>
    public void DeleleUnuseAssetBundleFiles(ABItem[] items, long version)
    {
        var kept = items.Select(item => item.StoredPath).Append(ContentFolder.ManifestName(version))
            .Select(folder.PathOf).ToHashSet();
        var audio = folder.PathOf(CriManager.localPath) + Path.DirectorySeparatorChar;
        foreach (var file in Directory.GetFiles(folder.PathOf("."), "*", SearchOption.AllDirectories))
        {
            var isContent = Path.GetExtension(file) is ContentFolder.BundleExtension or StagedSuffix
                || file.StartsWith(audio, StringComparison.Ordinal);
            if (!isContent || kept.Contains(file))
                continue;
            Log.Info("Delete File " + file);
            File.Delete(file);
        }
    }

    private static bool Matches(string file, ABItem item)
    {
        try
        {
            return new FileInfo(file) is { Exists: true } found
                && found.Length == item.fileSize
                && MD5.md5file(file).Equals(item.md5, StringComparison.OrdinalIgnoreCase);
        }
        catch (IOException)
        {
            // A failing disk doesn't give it back, so it is as good as damaged.
            return false;
        }
    }

    private void RemoveCodePatch()
    {
        if (!folder.Has(PatchPrefix + ".bytes"))
            return;
        folder.Delete(PatchPrefix + ".bytes");
        Log.Info("移除旧版FixData。");
    }
}
