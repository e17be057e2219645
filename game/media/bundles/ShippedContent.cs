namespace Tideward.Media;

/// <summary>
/// The content version that comes with the program. Its files are read where they are. Only its list is installed, beside the
/// files of later versions.
/// </summary>
public static class ShippedContent
{
    /// <summary>Does nothing when this version or a later one is installed and whole.</summary>
    /// <exception cref="IOException">It cannot be installed. The message is for the player.</exception>
    public static void Install()
    {
        var shipped = ContentFolder.Packaged;
        var target = ContentFolder.Download;
        var version = shipped.ShippedVersion;
        if (IsInstalled(shipped, target, version))
            return;

        // A player who has played before has a new program, or was told of damage. In both cases every byte is checked.
        var damaged = FindDamage(shipped, version, everyByte: target.HasVersionFile);
        if (damaged is not [])
        {
            throw new IOException(
                $"「{shipped.Root}」裡的遊戲檔案損毀了（{string.Join("、", damaged.Take(3))}）。請重新安裝遊戲。");
        }

        try
        {
            Directory.CreateDirectory(target.Root);
            new ContentInstaller(target).TryInstall([], version);

            // The list comes last: until it is there, the next start installs again.
            Copy(ContentFolder.ManifestName(version));
            Copy(ContentFolder.ListName(version));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new FolderNotWritableException(target.Root, fault);
        }

        void Copy(string name) => AtomicFile.Write(target.PathOf(name), File.ReadAllBytes(shipped.PathOf(name)));
    }

    /// <summary>Makes the shipped assets loadable where no game runs: scenes of their own, benchmarks, checks.</summary>
    public static IReadOnlyList<Bundle> Mount(ContentFolder? folder = null)
    {
        folder ??= ContentFolder.Packaged;
        var paths = ContentFolder.ReadManifest(folder.PathOf(ContentFolder.ManifestName(folder.ShippedVersion)))
            ?? throw new FileNotFoundException($"{folder.Root} holds no content. Run the content build first.");
        var bundles = paths.AsParallel().AsOrdered().Select(path => Bundle.Open(folder.PathOf(path))).OfType<Bundle>().ToList();
        bundles.ForEach(Assets.Mount);
        return bundles;
    }

    /// <summary>Content that was built again keeps its number, so both lists are compared too.</summary>
    private static bool IsInstalled(ContentFolder shipped, ContentFolder target, int version)
    {
        if (target.Version is not { } installed || installed < version || !target.Has(ContentFolder.ManifestName(installed)))
            return false;
        var isNewest = installed > version
            || (IsSame(ContentFolder.ListName(version)) && IsSame(ContentFolder.ManifestName(version)));
        return isNewest && target.ReadFileList(installed)?.AsParallel().All(new ContentInstaller(target).IsInPlace) == true;

        bool IsSame(string name) => target.Has(name) && shipped.Has(name)
            && File.ReadAllBytes(target.PathOf(name)).SequenceEqual(File.ReadAllBytes(shipped.PathOf(name)));
    }

    private static string[] FindDamage(ContentFolder shipped, int version, bool everyByte)
    {
        if (ContentFolder.ReadManifest(shipped.PathOf(ContentFolder.ManifestName(version))) is null)
            return [ContentFolder.ManifestName(version)];
        var installer = new ContentInstaller(shipped);
        return shipped.ReadFileList(version)?.AsParallel()
            .Where(item => !(everyByte ? installer.IsInPlace(item) : ContentInstaller.IsShipped(item)))
            .Select(item => item.path).ToArray() ?? [ContentFolder.ListName(version)];
    }
}
