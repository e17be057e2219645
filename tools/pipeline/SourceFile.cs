namespace Tideward.Tools;

/// <summary>A file below the content folder.</summary>
public sealed class SourceFile(FileInfo file, string root)
{
    /// <summary>The path below the content folder, with forward slashes.</summary>
    public string Path { get; } = System.IO.Path.GetRelativePath(root, file.FullName).Replace('\\', '/');

    public string FullPath => file.FullName;
    public string FileName => file.Name;
    public string Name => System.IO.Path.GetFileNameWithoutExtension(file.Name);
    public string Extension => file.Extension;
    public string Folder => Path[..Math.Max(0, Path.LastIndexOf('/'))];

    /// <summary>Changes whenever the file is written, and costs no reading.</summary>
    internal string Stamp => $"{Path} {file.Length} {file.LastWriteTimeUtc.Ticks}";

    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);

    public string ReadText() => File.ReadAllText(FullPath);
}
