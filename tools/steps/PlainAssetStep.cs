namespace Tideward.Tools;

/// <summary>
/// Packs every file that the game can read as it is, one bundle for each folder: views, graphs, shaders, fonts.
/// </summary>
internal sealed class PlainAssetStep : ContentStep
{
    /// <summary>The sources of other steps, and notes for writers.</summary>
    private static readonly string[] SourceFolders = ["art", "sound", "tables", "texts", "world"];

    public override IEnumerable<BundleJob> Plan(SourceTree sources) =>
        sources.All
            .Where(file => IsPacked(file) && AssetSource.KindOf(file.Extension) is not null)
            .GroupBy(file => file.Folder)
            .Select(folder => new BundleJob("assets/" + folder.Key, [.. folder], bundle =>
            {
                foreach (var file in folder)
                    bundle.Add(file);
            }));

    private static bool IsPacked(SourceFile file) => file.Folder.Length > 0 && !SourceFolders.Contains(file.Folder.Split('/')[0]);
}
