/*
 * Follows a damaged table bundle from the alert on the title screen to a successful load after the
 * player confirms.
 */
namespace Tideward.Tests;

public sealed class DamagedTablesTests : OnlineTest
{
    [Fact]
    public void The_title_screen_says_so_and_the_next_start_has_mended_them()
    {
        // Unloaded first, so that the load below reads the bundles again and meets the damaged
        // copy. That copy goes to the download folder; the packaged bundle stays whole.
        Game.instance.assetBundleManager.UnLoadAllAssetBundles();
        var bundle = Directory.GetFiles(ContentFolder.Packaged.Root, DatasManager.TableBundle + "*").Single();
        var bytes = File.ReadAllBytes(bundle);
        bytes.AsSpan(bytes.Length / 4, bytes.Length / 4).Fill(0xFF);
        File.WriteAllBytes(ContentFolder.Download.PathOf(Path.GetFileName(bundle)), bytes);

        Game.instance.assetBundleManager.LoadAllAssetBundles();
        Game.OpenLoginScene();
        Until(() => ScreenQuery.Texts().Contains("檔案損毀"));
        Assert.False(DatasManager.isInit);
        Assert.Contains(TakeErrors(), error => error.Contains("cannot be read"));

        AnswerAlert("確定");
        Until(() => DatasManager.isInit);
    }
}
