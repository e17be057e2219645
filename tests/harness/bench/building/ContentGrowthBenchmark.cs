using System.Diagnostics;
using System.IO.Compression;
using System.Text;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Harness.Bench;

/// <summary>
/// What a start would pay for ten times the content: it opens a copy in which every asset has nine more of its kind.
/// </summary>
public sealed class ContentGrowthBenchmark : Benchmark
{
    private const int Times = 10;
    private const int Runs = 5;

    public override IEnumerable<Figure> Measure()
    {
        var shipped = Folders.Packaged;
        var scratch = Directory.CreateTempSubdirectory("tideward-growth-").FullName;
        try
        {
            Multiply(ContentFolder.Packaged, new ContentFolder(Path.Combine(scratch, "content", abPath)));
            var today = Open(shipped, Path.Combine(scratch, "today"));
            var later = Open(scratch, Path.Combine(scratch, "later"));
            yield return Figure.AtMost(
                $"start with {Times} times the content, beyond the {today:0.00} s of today's", later - today, 0.5, "s");
        }
        finally
        {
            Directory.Delete(scratch, recursive: true);
        }
    }

    /// <summary>The best of a few starts after the first, which installs.</summary>
    private static double Open(string packaged, string player)
    {
        (Folders.Packaged, Folders.Writable) = (packaged, player);
        return Enumerable.Range(0, Runs + 1).Select(_ => Open()).Skip(1).Min();
    }

    private static double Open()
    {
        assetBundleLoadState = EMPTY;
        var watch = Stopwatch.StartNew();
        var content = new Node("content").Add<AssetBundleManager>();
        var seconds = watch.Elapsed.TotalSeconds;
        if (assetBundleLoadState != COMPLETED)
            throw new InvalidOperationException("The content was not opened.");
        content.Node.Destroy();
        World.Step(1 / 60f);
        return seconds;
    }

    private static void Multiply(ContentFolder from, ContentFolder to)
    {
        var version = from.Version!.Value;
        var items = from.ReadFileList(version)!;
        var copies = items.AsParallel().AsOrdered().SelectMany(item => Copies(from, to, item)).ToArray();
        to.SaveFileList(version, copies);
        to.SaveResourceVersion(version);
        using var manifest = ZipFile.Open(to.PathOf(ContentFolder.ManifestName(version)), ZipArchiveMode.Create);
        using var writer = new StreamWriter(manifest.CreateEntry(Bundle.AssetFolder + ContentFolder.ManifestAsset).Open());
        writer.Write(string.Join('\n', copies.Where(item => item.type == ABItem.BundleType).Select(item => item.path)));
    }

    private static IEnumerable<ABItem> Copies(ContentFolder from, ContentFolder to, ABItem item)
    {
        for (var copy = 0; copy < Times; copy++)
        {
            var suffix = copy == 0 ? "" : $"_copy{copy}";
            var path = Path.ChangeExtension(item.path, null) + suffix + Path.GetExtension(item.path);
            var file = to.PathOf(path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            if (copy > 0 && item.type == ABItem.BundleType)
                CopyRenamed(from.PathOf(item.path), file, suffix);
            else
                File.Copy(from.PathOf(item.path), file);
            yield return new()
            {
                name = item.name + suffix,
                path = path,
                type = item.type,
                fileSize = new FileInfo(file).Length,
                md5 = MD5.md5file(file),
            };
        }
    }

    private static void CopyRenamed(string bundle, string copy, string suffix)
    {
        using var source = ZipFile.OpenRead(bundle);
        using var target = ZipFile.Open(copy, ZipArchiveMode.Create);
        foreach (var entry in source.Entries)
        {
            var extension = Path.GetExtension(entry.FullName);
            var name = Path.ChangeExtension(entry.FullName, null) + suffix + extension;
            using var read = entry.Open();
            using var written = target.CreateEntry(name, CompressionLevel.NoCompression).Open();
            if (AssetSource.KindOf(extension)?.GetCustomAttributes(typeof(AssetKindAttribute),
                false) is [AssetKindAttribute { ManyPerFile: true }])
                WriteRenamed(new StreamReader(read), written, suffix);
            else
                read.CopyTo(written);
        }
    }

    /// <summary>An asset's own line is not indented, and begins with its name.</summary>
    private static void WriteRenamed(StreamReader text, Stream written, string suffix)
    {
        using var writer = new StreamWriter(written, new UTF8Encoding(false));
        while (text.ReadLine() is { } line)
        {
            var end = line.AsSpan().IndexOf(' ') is >= 0 and var blank ? blank : line.Length;
            writer.WriteLine(line is [not (' ' or '#'), ..] ? line[..end] + suffix + line[end..] : line);
        }
    }
}
