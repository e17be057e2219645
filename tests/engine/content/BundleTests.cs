/*
 * Packs small zip archives into a test folder and reads them back through Bundle, to pin down
 * which entries become assets, how damage is reported and when a file is read anew. Pack writes
 * the archive and returns its path. The tests then delete, overwrite or extend that file and
 * compare what Bundle.Open and Sources give. Bundle.DamageFound is static, so a test that counts
 * damage adds a local function and takes it off again.
 */
using System.IO.Compression;

namespace Tideward.Engine.Tests.Content;

public class BundleTests : WorldTest
{
    /// <summary>A game that runs meets this when its content is built anew.</summary>
    [Fact]
    public void An_open_bundle_gives_its_assets_after_its_file_is_gone()
    {
        // Names come from what lies below an assets/resource folder, in upper or lower case and at
        // whatever depth: Old/Assets/Resource/yesterday.txt becomes "yesterday", while
        // elsewhere/tomorrow.txt yields no source.
        var file = Pack(
            CompressionLevel.Optimal, ("assets/resource/today.txt", "fog"), ("Old/Assets/Resource/yesterday.txt", "rain"),
            ("elsewhere/tomorrow.txt", "sun"));

        var bundle = Bundle.Open(file)!;
        // The texts are read only after this, so the open bundle must get at them without the
        // path.
        File.Delete(file);
        Assert.Equal(["today fog", "yesterday rain"], bundle.Sources.Select(source => $"{source.Name} {source.ReadText()}"));
        bundle.Close();
    }

    /// <summary>Each bit of a table is a number that the game would believe.</summary>
    [Fact]
    public void A_file_with_a_single_wrong_bit_is_noticed_and_costs_only_itself()
    {
        var file = Pack(
            CompressionLevel.NoCompression, ("assets/resource/prices.txt", "a lamp costs 100 shells"),
            ("assets/resource/weather.txt", "fog"));

        var bytes = File.ReadAllBytes(file);
        // Stored without compression, the text stands in the archive as it is and can be searched
        // for. The flip turns '1' (0x31) into '0' (0x30), so the price would read 000 while the
        // structure of the zip stays intact.
        bytes[bytes.AsSpan().IndexOf("100"u8)] ^= 1;
        File.WriteAllBytes(file, bytes);
        var found = 0;
        Bundle.DamageFound += Count;
        var bundle = Bundle.Open(file)!;
        var sources = bundle.Sources.ToDictionary(source => source.Name);

        Assert.Contains("prices", Assert.Throws<ContentException>(() => sources["prices"].ReadText()).Message);
        // The tuple is evaluated from left to right, so the count is taken after the intact file
        // was read, which must not raise the event again.
        Assert.Equal(("fog", 1), (sources["weather"].ReadText(), found));
        Bundle.DamageFound -= Count;
        bundle.Close();

        void Count() => found++;
    }

    /// <summary>Its index is read again for the first file that is wanted of it.</summary>
    [Fact]
    public void A_bundle_whose_index_is_lost_while_the_game_runs_is_noticed_too()
    {
        var file = Pack(CompressionLevel.Optimal, ("assets/resource/today.txt", "fog"));
        var bundle = Bundle.Open(file)!;
        // The bundle is still open, hence the generous sharing. The zeros keep the file's length
        // but wipe out the zip's directory along with everything else.
        using (var disk = File.Open(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete))
            disk.Write(new byte[disk.Length]);

        var found = 0;
        Bundle.DamageFound += Count;
        Assert.Throws<ContentException>(() => bundle.Sources[0].ReadText());
        Assert.Equal(1, found);
        Bundle.DamageFound -= Count;
        bundle.Close();

        void Count() => found++;
    }

    [Fact]
    public void A_bundle_is_read_again_only_once_its_file_has_changed()
    {
        var file = Pack(CompressionLevel.Optimal, ("assets/resource/today.txt", "fog"));
        var bundle = Bundle.Open(file)!;
        bundle.Close();
        // A closed bundle is kept, and an unchanged file gives the same object back.
        Assert.Same(bundle, Bundle.Open(file));
        Assert.Equal("fog", bundle.Sources[0].ReadText());
        bundle.Close();

        using (var archive = ZipFile.Open(file, ZipArchiveMode.Update))
            Write(archive, "assets/resource/tomorrow.txt", "sun", CompressionLevel.Optimal);
        var renewed = Bundle.Open(file)!;
        Assert.Equal(["fog", "sun"], renewed.Sources.Select(source => source.ReadText()));
        renewed.Close();

        // Only closed bundles are dropped: the renewed one is gone, so the next Open builds
        // another, while that one is open and outlives the second call.
        Bundle.ForgetClosed();
        var anew = Bundle.Open(file)!;
        Assert.NotSame(renewed, anew);
        Bundle.ForgetClosed();
        Assert.Same(anew, Bundle.Open(file));

        // Whoever has it open the second time keeps it as well as the first.
        anew.Close();
        Bundle.Open(file);
        File.Delete(file);
        Assert.Equal("fog", anew.Sources[0].ReadText());
        anew.Close();
        // Without its file, Open answers with null and one logged error instead of an exception.
        Assert.Null(Bundle.Open(file));
        Assert.Contains("cannot be opened", Assert.Single(TakeErrors()));
    }

    /// <summary>The damage had given a file another name. Some disks count time in steps of two seconds.</summary>
    [Fact]
    public void A_damaged_bundle_is_read_again_once_it_is_mended_even_if_its_file_has_the_same_date()
    {
        var file = Pack(CompressionLevel.NoCompression, ("assets/resource/today.txt", "fog"), ("assets/resource/tomorrow.txt", "sun"));

        var whole = File.ReadAllBytes(file);
        var date = File.GetLastWriteTimeUtc(file);
        var damaged = whole.ToArray();
        // This turns "fog" into "gog", which makes reading the first file fail.
        damaged[whole.AsSpan().IndexOf("fog"u8)] ^= 1;
        // A zip holds each name twice, before the data and in the directory at its end. The last
        // match is the one in the directory, where "tomorrow" becomes "uomorrow".
        damaged[whole.AsSpan().LastIndexOf("tomorrow"u8)] ^= 1;
        Put(damaged);
        var bundle = Bundle.Open(file)!;
        Assert.Throws<ContentException>(() => bundle.Sources[0].ReadText());
        bundle.Close();

        // Length and date equal those of the damaged file, so neither can tell that it was mended.
        // With the old index the second name would still be wrong.
        Put(whole);
        var mended = Bundle.Open(file)!;
        Assert.Equal(["today", "tomorrow"], mended.Sources.Select(source => source.Name));
        mended.Close();

        void Put(byte[] bytes)
        {
            File.WriteAllBytes(file, bytes);
            // Writing sets a new date, so the old one has to be put back afterwards.
            File.SetLastWriteTimeUtc(file, date);
        }
    }

    private static string Pack(CompressionLevel compression, params (string Path, string Text)[] files)
    {
        var file = Path.Combine(TestFolder.Create(), "news.ab");
        // The directory of the zip is written on disposal, which happens before the caller
        // receives the path.
        using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
        foreach (var (path, text) in files)
            Write(archive, path, text, compression);
        return file;
    }

    private static void Write(ZipArchive archive, string path, string text, CompressionLevel compression)
    {
        // An archive that is being created allows one open entry at a time, so the writer must be
        // closed before the next entry is made.
        using var writer = new StreamWriter(archive.CreateEntry(path, compression).Open());
        writer.Write(text);
    }
}
