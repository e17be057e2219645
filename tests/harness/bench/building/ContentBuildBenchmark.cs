using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>
/// Builds a copy of the content from nothing, after one changed drawing, and again; then installs it as a first start does.
/// </summary>
public sealed class ContentBuildBenchmark : Benchmark
{
    public override IEnumerable<Figure> Measure()
    {
        var scratch = Directory.CreateTempSubdirectory("tideward-bench-").FullName;
        var sources = Path.Combine(scratch, "sources");
        try
        {
            CopyFolder("content", sources);
            yield return Figure.AtMost("content build, full", Build(), 60, "s");

            var drawing = Path.Combine(sources, "art", "ui", "ui_panel.svg");
            File.WriteAllText(drawing, File.ReadAllText(drawing).Replace("</svg>", """<circle cx="9" cy="9" r="4"/></svg>"""));
            yield return Figure.AtMost("content build, one changed drawing", Build(), 2, "s");
            yield return Figure.AtMost("content build, nothing changed", Build(), 1, "s");

            Folders.Packaged = scratch;
            Folders.Writable = Path.Combine(scratch, "player");
            var watch = Stopwatch.StartNew();
            ShippedContent.Install();
            if (ContentFolder.Download.Version is null)
                throw new InvalidOperationException("The content was not installed.");
            yield return Figure.AtMost("content install at first start", watch.Elapsed.TotalSeconds, 2, "s");
        }
        finally
        {
            Directory.Delete(scratch, recursive: true);
        }

        double Build() =>
            Processes.Time(
                Processes.Built("Tideward.Tools", sources, Path.Combine(scratch, "content"), Path.Combine(scratch, "cache")));
    }

    private static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
