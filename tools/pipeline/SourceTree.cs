namespace Tideward.Tools;

/// <summary>All files of the content folder, in a fixed order.</summary>
public sealed class SourceTree(string root)
{
    public string Root => root;

    public IReadOnlyList<SourceFile> All { get; } =
    [
        .. new DirectoryInfo(root).EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(file => new SourceFile(file, root))
            .OrderBy(file => file.Path, StringComparer.Ordinal),
    ];

    /// <summary>The files in a folder and its subfolders, of any kind when no extension is given.</summary>
    public IReadOnlyList<SourceFile> Below(string folder, string? extension = null) =>
    [
        .. All.Where(file => file.Path.StartsWith(folder + "/", StringComparison.Ordinal))
            .Where(file => extension is null || file.Extension == extension),
    ];

    public SourceFile? Find(string path) => All.FirstOrDefault(file => file.Path == path);
}
