using System.IO.Compression;

namespace Tideward.Engine.Tests.Content;

public class BundleTests : WorldTest
{
    /// <summary>A game that runs meets this when its content is built anew.</summary>
    [Fact]
    public void An_open_bundle_gives_its_assets_after_its_file_is_gone()
    {
        var file = Path.Combine(TestFolder.Create(), "news.ab");
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
        {
            Write(archive, "assets/resource/today.txt", "fog");
            Write(archive, "Old/Assets/Resource/yesterday.txt", "rain");
            Write(archive, "elsewhere/tomorrow.txt", "sun");
        }

        var bundle = Bundle.Open(file)!;
        File.Delete(file);
        Assert.Equal(["today fog", "yesterday rain"], bundle.Sources.Select(source => $"{source.Name} {source.ReadText()}"));
        bundle.Close();
    }

    private static void Write(ZipArchive archive, string path, string text)
    {
        using var writer = new StreamWriter(archive.CreateEntry(path).Open());
        writer.Write(text);
    }
}
