using System.IO.Compression;
using System.Text;

namespace Tideward.Tools;

/// <summary>Collects the files of one bundle. Equal files give an equal bundle, byte for byte.</summary>
public sealed class BundleWriter(string entryFolder, DigestCache cache)
{
    private static readonly DateTimeOffset EntryTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly List<(string Path, byte[] Bytes)> entries = [];

    public DigestCache Cache => cache;

    /// <summary>Adds an asset; its extension tells its kind. May be called from several threads.</summary>
    public void Add(string fileName, byte[] bytes)
    {
        lock (entries)
            entries.Add((entryFolder + fileName, bytes));
    }

    public void Add(string fileName, string text) => Add(fileName, Encoding.UTF8.GetBytes(text));

    /// <summary>Keeps the path of the source, so that an error in it can name the file to open.</summary>
    public void Add(SourceFile file) => Add(file.Path, file.ReadBytes());

    /// <summary>Entries are stored uncompressed: nearly all bytes are pictures and sounds that are already compressed.</summary>
    internal byte[] ToBytes()
    {
        using var memory = new MemoryStream();
        using (var archive = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, bytes) in entries.OrderBy(entry => entry.Path, StringComparer.Ordinal))
            {
                var entry = archive.CreateEntry(path, CompressionLevel.NoCompression);
                entry.LastWriteTime = EntryTime;
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        }

        return memory.ToArray();
    }
}
