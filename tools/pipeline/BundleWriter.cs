using System.IO.Compression;
using System.Text;

namespace Tideward.Tools;

/// <summary>Collects the files of one bundle. Equal files give an equal bundle, byte for byte.</summary>
public sealed class BundleWriter(string entryFolder, DigestCache cache)
{
    private static readonly DateTimeOffset EntryTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>What the build has drawn or measured itself is sound, and nothing looks into it.</summary>
    private static readonly string[] Media = [".png", ".sprite", ".ogg"];

    private readonly List<(string Path, byte[] Bytes)> entries = [];

    public DigestCache Cache => cache;

    /// <summary>Stays the same as long as no check could judge the bundle differently: of pictures and sounds it holds the names.</summary>
    internal string Wording => Digests.Of(
        InOrder.Select(entry => Media.Contains(Path.GetExtension(entry.Path)) ? entry.Path : $"{entry.Path} {Digests.Of(entry.Bytes)}"));

    private IEnumerable<(string Path, byte[] Bytes)> InOrder => entries.OrderBy(entry => entry.Path, StringComparer.Ordinal);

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
            foreach (var (path, bytes) in InOrder)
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
