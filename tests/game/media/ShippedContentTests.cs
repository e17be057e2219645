/*
 * Checks how installed content stands up to damage: a cut list, flipped bits, a missing version
 * file, an unreadable file and an empty package. The tests work on the packaged content or on
 * copies in fresh folders, harm one thing, and look at what the installer, the manifest reader or
 * the start of the game makes of it.
 */
namespace Tideward.Tests.Media;

public sealed class ShippedContentTests : GameTest
{
    [Fact]
    public void A_damaged_list_of_bundles_is_installed_again()
    {
        // Makes sure the download folder holds a whole list, which is then cut in half.
        ShippedContent.Install();
        var list = ContentFolder.Download.PathOf(ContentFolder.ManifestName(ContentFolder.Packaged.Version!.Value));
        var whole = File.ReadAllBytes(list);
        File.WriteAllBytes(list, whole[..(whole.Length / 2)]);

        ShippedContent.Install();
        Assert.Equal(whole, File.ReadAllBytes(list));
    }

    /// <summary>The player is told which file it is, whatever has happened to it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5f)]
    [InlineData(1)]
    public void A_manifest_with_a_single_wrong_bit_is_none(float place)
    {
        var file = Path.Combine(TestFolder.Create(), "manifest.ab");
        var whole = ContentFolder.Packaged;
        var bytes = File.ReadAllBytes(whole.PathOf(ContentFolder.ManifestName(whole.ShippedVersion)));
        // The flipped bit lies between the first "assets/views" and the last ".ab": place 0 hits
        // the first letter of the one, place 1 the dot of the other.
        var text = bytes.AsSpan().IndexOf("assets/views"u8);
        bytes[(int)(text + (place * (bytes.AsSpan().LastIndexOf(".ab"u8) - text)))] ^= 1;
        File.WriteAllBytes(file, bytes);
        Assert.Null(ContentFolder.ReadManifest(file));
        Assert.Single(TakeErrors());
    }

    /// <summary>
    /// Null leaves the version file out, the empty string writes an empty one.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    public void Content_without_a_version_file_is_that_of_its_program(string? left)
    {
        var (whole, folder) = (ContentFolder.Packaged, new ContentFolder(TestFolder.Create()));
        var manifest = ContentFolder.ManifestName(whole.ShippedVersion);
        File.Copy(whole.PathOf(manifest), folder.PathOf(manifest));
        foreach (var path in ContentFolder.ReadManifest(folder.PathOf(manifest))!)
        {
            // Only tables and texts are copied, which is enough for LoadNow.
            if (!path.StartsWith(DatasManager.TableBundle) && !path.StartsWith(DatasManager.TextBundle))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(folder.PathOf(path))!);
            File.Copy(whole.PathOf(path), folder.PathOf(path));
        }

        if (left is not null)
            File.WriteAllText(folder.PathOf("version.txt"), left);
        // Starts from no tables, so that isInit below tells about this load.
        DatasManager.Clear();

        DatasManager.LoadNow(folder);

        Assert.True(DatasManager.isInit);
    }

    /// <summary>It has its size, but nobody can read it, as on a failing disk. The player is then told its name.</summary>
    [Fact]
    public void A_file_that_cannot_be_read_counts_as_damaged()
    {
        var folder = new ContentFolder(TestFolder.Create());
        var file = folder.PathOf("news.ab");
        File.WriteAllText(file, "fog");
        var item = new AssetBundleManager.ABItem { path = "news.ab", fileSize = 3, md5 = MD5.md5("fog") };
        // Size and sum are right here, so the later refusal is due to the lock alone.
        Assert.True(new ContentInstaller(folder).IsInPlace(item));

        using var heldByAnother = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Assert.False(new ContentInstaller(folder).IsInPlace(item));
    }

    [Fact]
    public void Damage_that_no_new_start_of_the_game_could_mend_ends_it()
    {
        var packaged = Folders.Packaged;
        Folders.Packaged = TestFolder.Create();
        try
        {
            Restart();
            Assert.Contains("請重新安裝遊戲", App.Failure?.Message);
            Assert.True(App.QuitRequested);
        }
        finally
        {
            // The path is static and would otherwise point later tests at the empty folder.
            Folders.Packaged = packaged;
            App.Shutdown();
            TakeErrors();
        }
    }
}
