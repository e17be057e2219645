using Tideward.Net;
using Tideward.Tools;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Tests.Media;

/// <summary>A server offers the shipped version with one bundle more, and holds only that bundle.</summary>
public sealed class ContentDownloadTests : GameTest
{
    private const int Shipped = 1140000;
    private const int Next = 1140001;
    private const string NewsPath = "news/news_1.ab";

    private readonly ContentFolder _offer;
    private readonly ContentServer _server;
    private readonly byte[] _news = BundleOf("news.txt", new string('x', 200_000));
    private readonly List<(ulong Done, ulong Total)> _progress = [];
    private bool _completed;

    public ContentDownloadTests()
    {
        ShippedContent.InPlace = false;
        TestFolder.UseNew();
        Restart();

        var root = TestFolder.Create();
        _offer = new ContentFolder(Path.Combine(root, abPath));
        _server = new ContentServer(root);
        Offer();
    }

    private static AssetBundleManager Bundles => Game.instance.assetBundleManager;

    public override void Dispose()
    {
        ShippedContent.InPlace = true;
        Device.Network = NetworkState.Local;
        _server.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_broken_transfer_goes_on_and_the_version_is_installed(bool ignoresRange)
    {
        var cuts = 0;
        _server.IgnoresRange = ignoresRange;
        _server.Tamper = (path, body) => path.EndsWith(NewsPath) && cuts++ == 0 ? body[..1000] : body;
        Start(["", _server.Url + "/nowhere", _server.Url]);
        Await(() => _completed);

        Assert.Equal([0, 1000], _server.Gets.Where(get => get.Path.EndsWith(NewsPath)).Select(get => get.From));
        Assert.Equal(((ulong)_news.Length, (ulong)_news.Length), _progress[^1]);
        Assert.False(ContentFolder.Download.Has(ContentFolder.ManifestName(Shipped)));
        Assert.Equal(Next, Restart().assetBundleManager.version);
        Assert.Equal(200_000, Game.Load<DataAsset>("NEWS")?.Text.Length);
    }

    [Fact]
    public void A_file_that_differs_from_its_digest_is_never_installed_and_the_player_is_told()
    {
        _server.Tamper = (path, body) => path.EndsWith(NewsPath) ? new byte[body.Length] : body;
        Start([_server.Url]);
        Await(() => Shows(ContentAlert.NoConnection));
        Assert.Equal((false, Shipped, false), (_completed, (int)Bundles.version, Bundles.IsPreLoadComplete(Next)));

        _server.Tamper = (_, body) => body;
        AnswerAlert("確定");
        Await(() => _completed);
    }

    [Theory]
    [InlineData("../outside.ab")]
    [InlineData("news/../../outside.ab")]
    [InlineData("/outside.ab")]
    [InlineData(@"C:\outside.ab")]
    public void A_list_that_leaves_the_folder_is_refused(string path)
    {
        _offer.SaveFileList(Next, [new ABItem { name = "news", path = path, fileSize = 1, md5 = "" }]);
        Start([_server.Url]);
        Await(() => Shows(ContentAlert.NoServerList));

        Assert.Contains("leaves the content folder", Assert.Single(TakeErrors()));
        Assert.Single(_server.Gets);
    }

    [Fact]
    public void A_silent_download_waits_for_a_local_network_and_changes_nothing_until_it_is_installed()
    {
        Device.Network = NetworkState.Metered;
        Bundles.StartLoad([_server.Url], Next, null, null);
        Await(() => !_server.Gets.IsEmpty && Clock.RealTime > 5);
        Assert.Single(_server.Gets);

        Device.Network = NetworkState.Local;
        Await(() => Bundles.IsPreLoadComplete(Next));
        Assert.Equal(Shipped, Restart().assetBundleManager.version);
        Assert.False(Game.HasResource("news"));

        Bundles.Install(Next, () => _completed = true);
        Assert.True(_completed && Game.HasResource("news"));
    }

    [Fact]
    public void The_check_finds_a_cut_file_and_the_next_start_mends_it()
    {
        var items = ContentFolder.Download.ReadFileList(Shipped)!;
        var victim = items.First(item => item.name.Contains("BGM_Boss"));
        _offer.SaveFileList(Shipped, items);
        File.WriteAllText(ContentFolder.Download.PathOf(victim.path), "cut");
        ServerManager.versionRsp = new VersionRsp { CheckResource = 1, ResourceVer = Shipped, ABAddr = _server.Url };

        Bundles.CheckAssetBundle(() => _completed = true);
        Await(() => Shows(ContentAlert.DamagedFiles));
        Assert.Equal((false, 0), (_completed, ContentFolder.Download.Version));

        Assert.Equal(Shipped, Restart().assetBundleManager.version);
        Assert.Equal(victim.fileSize, new FileInfo(ContentFolder.Download.PathOf(victim.path)).Length);
    }

    [Fact]
    public void A_damaged_bundle_is_named_and_the_game_goes_on()
    {
        var victim = ContentFolder.Download.ReadFileList(Shipped)!.First(item => item.name == "atlas/map.ab");
        World.Reset();
        File.WriteAllText(ContentFolder.Download.PathOf(victim.path), "torn");

        Restart();
        Assert.Contains(TakeErrors(), error => error.Contains(victim.path));
        Assert.True(Game.HasResource("pin_foe"), "The packaged copy stands in.");
    }

    [Fact]
    public void An_install_package_is_resumed_and_marked()
    {
        AtomicFile.Write(_offer.PathOf("game.apk"), _news);
        AtomicFile.Write(Path.Combine(Folders.Writable, "game.apk"), _news.AsSpan(0, 500));
        ServerManager.versionRsp = new VersionRsp { ResourceDownAddr = $"{_server.Url}/{abPath}/game.apk" };

        DownloadPage.StartDownLoad();
        Await(DownloadPage.IsPreLoadComplete);
        Assert.Equal(500, Assert.Single(_server.Gets).From);
        Assert.Equal(_news, File.ReadAllBytes(Path.Combine(Folders.Writable, "game.apk")));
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
        var news = new ABItem { name = "news", path = NewsPath, fileSize = _news.Length, md5 = MD5.md5(_news) };
        ABItem[] items = [.. ContentFolder.Packaged.ReadFileList(Shipped)!, news];
        var bundles = items.Where(item => item.type == ABItem.BundleType).Select(item => item.path);
        AtomicFile.Write(_offer.PathOf(NewsPath), _news);
        AtomicFile.Write(
            _offer.PathOf(ContentFolder.ManifestName(Next)), BundleOf(ContentFolder.ManifestAsset, string.Join('\n', bundles)));
        _offer.SaveFileList(Next, items);
    }

    private void Start(string[] urls) =>
        Bundles.StartLoad(urls, Next, () => _completed = true, (done, total, _) => _progress.Add((done, total)));

    /// <summary>Leaves the network some wall time in every frame.</summary>
    private void Await(Func<bool> condition) => Until(() => SpinWait.SpinUntil(condition, 1), seconds: 120);
}
