using Tideward.Tools;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Tests.Media;

/// <summary>A server offers the shipped version with one bundle more, and holds only that bundle.</summary>
public sealed class ContentDownloadTests : GameTest
{
    private const int Shipped = 1140000;
    private const int Next = 1140001;
    private const string NewsPath = "news/news_1.ab";

    private readonly ContentFolder offer;
    private readonly ContentServer server;
    private readonly byte[] news = BundleOf("news.txt", new string('x', 200_000));
    private readonly List<(ulong Done, ulong Total)> progress = [];
    private bool completed;

    public ContentDownloadTests()
    {
        TestFolder.UseNew();
        Restart();

        var root = TestFolder.Create();
        offer = new ContentFolder(Path.Combine(root, abPath));
        server = new ContentServer(root);
        Offer();
    }

    private static AssetBundleManager Bundles => Game.instance.assetBundleManager;

    public override void Dispose()
    {
        Device.Network = NetworkState.Local;
        server.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_broken_transfer_goes_on_and_the_version_is_installed(bool ignoresRange)
    {
        var cuts = 0;
        server.IgnoresRange = ignoresRange;
        server.Tamper = (path, body) => path.EndsWith(NewsPath) && cuts++ == 0 ? body[..1000] : body;
        Start(["", server.Url + "/nowhere", server.Url]);
        Await(() => completed);

        Assert.Equal([0, 1000], server.Gets.Where(get => get.Path.EndsWith(NewsPath)).Select(get => get.From));
        Assert.Equal(((ulong)news.Length, (ulong)news.Length), progress[^1]);
        Assert.False(ContentFolder.Download.Has(ContentFolder.ManifestName(Shipped)));
        Assert.Equal(Next, Restart().assetBundleManager.version);
        Assert.Equal(200_000, Game.Load<DataAsset>("NEWS")?.Text.Length);
    }

    [Fact]
    public void A_file_that_differs_from_its_digest_is_never_installed_and_the_player_is_told()
    {
        server.Tamper = (path, body) => path.EndsWith(NewsPath) ? new byte[body.Length] : body;
        Start([server.Url]);
        Await(() => Shows(ContentAlert.NoConnection));
        Assert.Equal((false, Shipped, false), (completed, (int)Bundles.version, Bundles.IsPreLoadComplete(Next)));

        server.Tamper = (_, body) => body;
        AnswerAlert("確定");
        Await(() => completed);
    }

    [Theory]
    [InlineData("../outside.ab")]
    [InlineData("news/../../outside.ab")]
    [InlineData("/outside.ab")]
    [InlineData(@"C:\outside.ab")]
    public void A_list_that_leaves_the_folder_is_refused(string path)
    {
        offer.SaveFileList(Next, [new ABItem { name = "news", path = path, fileSize = 1, md5 = "" }]);
        Start([server.Url]);
        Await(() => Shows(ContentAlert.NoServerList));

        Assert.Contains("leaves the content folder", Assert.Single(TakeErrors()));
        Assert.Single(server.Gets);
    }

    [Fact]
    public void A_silent_download_waits_for_a_local_network_and_changes_nothing_until_it_is_installed()
    {
        Device.Network = NetworkState.Metered;
        Bundles.StartLoad([server.Url], Next, null, null);
        Await(() => !server.Gets.IsEmpty && Clock.RealTime > 5);
        Assert.Single(server.Gets);

        Device.Network = NetworkState.Local;
        Await(() => Bundles.IsPreLoadComplete(Next));
        Assert.Equal(Shipped, Restart().assetBundleManager.version);
        Assert.False(Game.HasResource("news"));

        Bundles.Install(Next, () => completed = true);
        Assert.True(completed && Game.HasResource("news"));
    }

    [Theory]
    [InlineData(NewsPath)]
    [InlineData(null)]
    public void A_later_version_that_has_lost_a_file_or_its_list_gives_way_to_the_shipped_one(string? file)
    {
        Start([server.Url]);
        Await(() => completed);
        Bundles.UnLoadAllAssetBundles();
        ContentFolder.Download.Delete(file ?? ContentFolder.ListName(Next));

        Assert.Equal(Shipped, Restart().assetBundleManager.version);
    }

    [Fact]
    public void The_check_finds_a_cut_file_and_the_next_start_mends_it()
    {
        var items = ContentFolder.Download.ReadFileList(Shipped)!;
        var victim = items.First(item => item.name.Contains("BGM_Boss"));
        offer.SaveFileList(Shipped, items);
        AtomicFile.WriteText(ContentFolder.Download.PathOf(victim.path), "cut");
        ServerManager.versionRsp = new VersionRsp { CheckResource = 1, ResourceVer = Shipped, ABAddr = server.Url };

        Bundles.CheckAssetBundle(() => completed = true);
        Await(() => Shows(ContentAlert.DamagedFiles));
        Assert.Equal((false, 0), (completed, ContentFolder.Download.Version));

        Assert.Equal(Shipped, Restart().assetBundleManager.version);
        Assert.False(ContentFolder.Download.Has(victim.path), "The shipped file is read in place.");
    }

    [Fact]
    public void A_damaged_bundle_is_named_and_the_game_goes_on_and_the_next_start_mends_it()
    {
        var victim = ContentFolder.Download.ReadFileList(Shipped)!.First(item => item.name == "atlas/map.ab");
        Bundles.UnLoadAllAssetBundles();
        AtomicFile.Write(ContentFolder.Download.PathOf(victim.path), new byte[victim.fileSize]);

        Bundles.LoadAllAssetBundles();
        Assert.Contains(TakeErrors(), error => error.Contains(victim.path));
        Assert.True(Game.HasResource("pin_foe"), "The packaged copy stands in.");

        Restart();
        Assert.True(new ContentInstaller(ContentFolder.Download).IsInPlace(victim));
    }

    [Fact]
    public void An_install_package_is_resumed_marked_and_handed_to_the_player()
    {
        AtomicFile.Write(offer.PathOf("game.apk"), news);
        AtomicFile.Write(Path.Combine(Folders.Writable, "game.apk"), news.AsSpan(0, 500));
        ServerManager.versionRsp = new VersionRsp { ResourceDownAddr = $"{server.Url}/{abPath}/game.apk" };

        DownloadPage.StartDownLoad();
        Await(DownloadPage.IsPreLoadComplete);
        Assert.Equal(500, Assert.Single(server.Gets).From);
        Assert.Equal(news, File.ReadAllBytes(Path.Combine(Folders.Writable, "game.apk")));

        DownloadPage.Install();
        Assert.EndsWith(Path.Combine(Folders.Writable, "game.apk"), Assert.Single(Game.instance.alertQueue).Msg);
    }

    [Fact]
    public void The_download_page_fills_its_bar_and_then_offers_the_install()
    {
        AtomicFile.Write(offer.PathOf("game.apk"), news);
        ServerManager.versionRsp = new VersionRsp { ResourceDownAddr = $"{server.Url}/{abPath}/game.apk" };
        OLUIPage.ShowPage<DownloadPage>(callback: () => OLUIPage.GetUIPage<DownloadPage>()!.Down());
        Await(DownloadPage.IsPreLoadComplete);

        var view = OLUIPage.GetUIPage<DownloadPage>()!.gameObject!;
        Assert.Equal(1, view.Require<Image>("Container/progress").FillAmount);
        Assert.True(view.Require<Button>("Container/btn").Interactable);
        DownloadPage.ClearApkFiles();
        Assert.Equal((false, true), (File.Exists(Path.Combine(Folders.Writable, "game.apk")), DownloadPage.IsPreLoadComplete()));
    }

    [Fact]
    public void A_damaged_manifest_is_given_up_and_the_next_start_installs_the_shipped_content_again()
    {
        AtomicFile.WriteText(ContentFolder.Download.PathOf(ContentFolder.ManifestName(Shipped)), "damaged");
        Bundles.LoadAllAssetBundles();
        Assert.Equal(0, Bundles.version);
        Assert.Contains(TakeErrors(), error => error.StartsWith("读取文件列表失败"));

        Restart();
        Assert.Equal(Shipped, Bundles.version);
    }

    private static byte[] BundleOf(string file, string text)
    {
        var bundle = new BundleWriter(Bundle.AssetFolder, new DigestCache(TestFolder.Create()));
        bundle.Add(file, text);
        return bundle.ToBytes();
    }

    private static bool Shows(int textId) => ScreenQuery.Texts().Contains(LanguageTools.GetTextByID(textId));

    private void Offer()
    {
        var added = new ABItem { name = "news", path = NewsPath, fileSize = news.Length, md5 = MD5.md5(news) };
        ABItem[] items = [.. ContentFolder.Packaged.ReadFileList(Shipped)!, added];
        var bundles = items.Where(item => item.type == ABItem.BundleType).Select(item => item.path);
        AtomicFile.Write(offer.PathOf(NewsPath), news);
        AtomicFile.Write(
            offer.PathOf(ContentFolder.ManifestName(Next)), BundleOf(ContentFolder.ManifestAsset, string.Join('\n', bundles)));
        offer.SaveFileList(Next, items);
    }

    private void Start(string[] urls) =>
        Bundles.StartLoad(urls, Next, () => completed = true, (done, total, _) => progress.Add((done, total)));
}
