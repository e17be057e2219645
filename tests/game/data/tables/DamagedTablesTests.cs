namespace Tideward.Tests;

public sealed class DamagedTablesTests : OnlineTest
{
    public override void Dispose()
    {
        ShippedContent.InPlace = true;
        base.Dispose();
    }

    [Fact]
    public void The_title_screen_says_so_and_the_next_start_has_mended_them()
    {
        ShippedContent.InPlace = false;
        Game.instance.assetBundleManager.ResetResourceVersion();
        Restart();
        Game.instance.assetBundleManager.UnLoadAllAssetBundles();
        var bundle = Directory.GetFiles(ContentFolder.Download.Root, DatasManager.TableBundle + "*").Single();
        var bytes = File.ReadAllBytes(bundle);
        bytes.AsSpan(bytes.Length / 4, bytes.Length / 4).Fill(0xFF);
        File.WriteAllBytes(bundle, bytes);

        Game.instance.assetBundleManager.LoadAllAssetBundles();
        Game.OpenLoginScene();
        Until(() => ScreenQuery.Texts().Contains("檔案損毀"));
        Assert.False(DatasManager.isInit);
        Assert.Contains(TakeErrors(), error => error.Contains("cannot be read"));

        AnswerAlert("確定");
        Until(() => DatasManager.isInit);
    }
}
