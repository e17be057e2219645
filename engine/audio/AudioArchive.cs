using System.IO.Compression;

namespace Tideward.Engine.Audio;

/// <summary>The form of cue sheets and audio projects: a zip file with an index, and the recordings that it names.</summary>
public sealed class AudioArchive : IDisposable
{
    public const string IndexFile = "index";

    private readonly FileStream _file;
    private ZipArchive? _zip;

    internal AudioArchive(string path) =>
        _file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

    internal Outline Index
    {
        get
        {
            using var reader = new StreamReader(Entry(IndexFile).Open());
            return Outline.Parse(reader.ReadToEnd(), IndexFile);
        }
    }

    public void Dispose() => _file.Dispose();

    internal ZipArchiveEntry Entry(string name) =>
        (_zip ??= new ZipArchive(_file)).GetEntry(name) ?? throw new InvalidDataException($"It holds no \"{name}\".");
}
