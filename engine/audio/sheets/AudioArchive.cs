using System.IO.Compression;

namespace Tideward.Engine.Audio;

/// <summary>The form of cue sheets and audio projects: a zip file with an index, and the recordings that it names.</summary>
public sealed class AudioArchive : IDisposable
{
    public const string IndexFile = "index";

    private readonly FileStream file;
    private ZipArchive? zip;

    internal AudioArchive(string path) =>
        file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

    internal Outline Index
    {
        get
        {
            using var reader = new StreamReader(Entry(IndexFile).Open());
            return Outline.Parse(reader.ReadToEnd(), IndexFile);
        }
    }

    public void Dispose() => file.Dispose();

    internal ZipArchiveEntry Entry(string name) =>
        (zip ??= new ZipArchive(file)).GetEntry(name) ?? throw new InvalidDataException($"It holds no \"{name}\".");
}
