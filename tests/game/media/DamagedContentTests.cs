namespace Tideward.Tests.Media;

public sealed class DamagedContentTests : OnlineTest
{
    /// <summary>Of a single bit nothing tells but its checksum.</summary>
    [Theory]
    [InlineData("data_tables", 0.25f, 0xFF)]
    [InlineData("data_tables", 0.5f, 1)]
    [InlineData("assets/views/battle_", 0.5f, 1)]
    public void The_title_screen_says_so_and_the_next_start_has_mended_it(string start, float place, byte bits)
    {
        Game.instance.assetBundleManager.UnLoadAllAssetBundles();
        var bundle = ContentFolder.Packaged.ReadFileList(ContentFolder.Packaged.ShippedVersion)!
            .Single(item => item.path.StartsWith(start, StringComparison.Ordinal)).path;
        var bytes = File.ReadAllBytes(ContentFolder.Packaged.PathOf(bundle));
        bytes[(int)(place * bytes.Length)] ^= bits;
        var damaged = ContentFolder.Download.PathOf(bundle);
        Directory.CreateDirectory(Path.GetDirectoryName(damaged)!);
        File.WriteAllBytes(damaged, bytes);

        Game.instance.assetBundleManager.LoadAllAssetBundles();
        Game.OpenLoginScene();
        Until(() => ScreenQuery.Texts().Contains("檔案損毀"));

        AnswerAlert("確定");
        Until(() => DatasManager.isInit && !File.Exists(damaged));
        Assert.Contains(TakeErrors(), error => error.Contains("damaged"));
    }

    /// <summary>The question would show numbers in place of its words.</summary>
    [Fact]
    public void Without_its_texts_the_game_starts_anew_and_asks_nothing()
    {
        Game.OpenLoginScene();
        Until(IsShown<LoginPage>);
        LanguageDatas.instance.datas = null;
        Game.instance.assetBundleManager.OfferReinstall();
        Until(() => IsShown<GeneralAlertPage>() || LanguageDatas.instance.datas is not null);
        Assert.False(IsShown<GeneralAlertPage>());
    }
}
