using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <summary>The content version that comes with the program. It is installed like a downloaded one, without a server.</summary>
public static class ShippedContent
{
    /// <summary>
    /// Installs only manifest, list and version, and reads the rest where it lies: for tests, which start often.
    /// </summary>
    public static bool InPlace { get; set; }

    /// <summary>Does nothing when a later version is installed, or the same one and undamaged.</summary>
    public static void Install()
    {
        var shipped = ContentFolder.Packaged;
        var target = ContentFolder.Download;
        if (shipped.Version is not { } version || IsInstalled(shipped, target, version))
            return;
        try
        {
            var items = shipped.ReadFileList(version);
            if (items is not null && TryInstall(shipped, target, items, version))
                return;
            var installer = new ContentInstaller(shipped);
            var damaged = items?.Where(item => !installer.IsInPlace(item)).Select(item => item.path);
            var names = string.Join(", ", damaged ?? [ContentFolder.ListName(version)]);
            Log.Error($"The content in {shipped.Root} is damaged: {names}. Install the game again.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The content cannot be installed in {target.Root}: {fault.Message}");
        }
    }

    /// <summary>Makes the shipped assets loadable where no game runs: scenes of their own, benchmarks, checks.</summary>
    public static IReadOnlyList<Bundle> Mount(ContentFolder? folder = null)
    {
        folder ??= ContentFolder.Packaged;
        var paths = ContentFolder.ReadManifest(folder.PathOf(ContentFolder.ManifestName(folder.Version ?? 0)))
            ?? throw new FileNotFoundException($"{folder.Root} holds no content. Run the content build first.");
        var bundles = paths.AsParallel().AsOrdered().Select(path => Bundle.Open(folder.PathOf(path))).OfType<Bundle>().ToList();
        bundles.ForEach(Assets.Mount);
        return bundles;
    }

    /// <summary>Content that was built again keeps its number, so the lists are compared too.</summary>
    private static bool IsInstalled(ContentFolder shipped, ContentFolder target, int version)
    {
        if (target.Version is not { } installed || !target.Has(ContentFolder.ManifestName(installed)))
            return false;
        var list = ContentFolder.ListName(version);
        return installed > version
            || (installed == version && target.Has(list) && shipped.Has(list)
                && File.ReadAllBytes(target.PathOf(list)).SequenceEqual(File.ReadAllBytes(shipped.PathOf(list)))
                && (InPlace || IsWhole(target, version)));
    }

    /// <summary>Bytes that change inside a bundle go unnoticed when it is opened, and would spoil every later start.</summary>
    private static bool IsWhole(ContentFolder target, int version) =>
        target.ReadFileList(version)?.AsParallel().All(new ContentInstaller(target).IsInPlace) == true;

    private static bool TryInstall(ContentFolder shipped, ContentFolder target, ABItem[] items, int version)
    {
        var installer = new ContentInstaller(target);
        var toCopy = InPlace ? [] : items;
        foreach (var item in toCopy.Where(item => !installer.IsInPlace(item)))
            Copy(shipped.PathOf(item.path), installer.StagedPath(item));

        var manifest = ContentFolder.ManifestName(version);
        var list = ContentFolder.ListName(version);
        Directory.CreateDirectory(target.Root);
        if (!installer.TryInstall(toCopy, version))
            return false;

        // The list comes last: until it is there, the next start installs again.
        Copy(shipped.PathOf(manifest), target.PathOf(manifest));
        Copy(shipped.PathOf(list), target.PathOf(list));
        return true;
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to, overwrite: true);
        new FileInfo(to).IsReadOnly = false;
    }
}
