/*
 * Plays a content update through from offer to use, against a local peer that can spoil what it
 * sends. Publish builds the offer from the packaged content: one bundle with changed words, a
 * manifest and a file list under the next version number. The test then lets the download fail
 * twice, restarts the game in between, and accepts the update again once the peer sends honest
 * bytes. AcceptUpdate is called for both attempts and returns the tables loaded before the update,
 * so that the test can tell whether they were replaced.
 */
using System.IO.Compression;
using Tideward.Tests.Media;
using Tideward.Tools;
using static Tideward.Data.DataTools;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Tests.Account;

/// <summary>The platform announces a content version whose title screen has other words, and a peer holds it.</summary>
public sealed class ContentUpdateTests : OnlineTest
{
    private const string OldWords = "點擊畫面，追上潮線";
    private const string NewWords = "新的潮線";
    private const string NewBundle = "assets/views/account_new.ab";

    [Fact]
    public void An_update_at_the_login_outlasts_a_wrong_digest_and_a_restart_and_is_then_played()
    {
        var next = (int)Game.instance.assetBundleManager.version + 1;
        var root = TestFolder.Create();
        Publish(new ContentFolder(Path.Combine(root, abPath)), next);
        using var peer = new ContentServer(root);
        Pretend("getresver", () => new VersionRsp { ResourceVer = next, ABAddr = peer.Url, CheckResource = 1 });

        // Zeros of the full length pass any check of size, so only the digest can give this body
        // away.
        peer.Tamper = (path, body) => path.EndsWith(NewBundle) ? new byte[body.Length] : body;
        AcceptUpdate();
        Await(() => Shows(LanguageTools.GetTextByID(ContentAlert.NoConnection)));
        // A body cut to 1000 bytes leaves a staged part on disk, which the resumed download after
        // the restart depends on.
        peer.Tamper = (path, body) => path.EndsWith(NewBundle) ? body[..1000] : body;
        AnswerAlert("確定");
        Await(() => RequestExtends.LengthOf(ContentFolder.Download.PathOf(NewBundle + ContentInstaller.StagedSuffix)) > 0);

        Assert.Equal(next - 1, Restart().assetBundleManager.version);
        peer.Tamper = (_, body) => body;
        var oldTables = AcceptUpdate();
        Await(() => ServerManager.startGameEnable && Shows(NewWords));
        Until(() => DatasManager.isInit);
        Assert.NotSame(oldTables, DatasManager.Tables);

        // The last request for the bundle must start past byte 0, which shows that the staged part
        // was continued and not fetched afresh.
        Assert.NotEqual(0, peer.Gets.Last(get => get.Path.EndsWith(NewBundle)).From);
        Assert.True(Shows($"RES {Const.GetVersionString(next)}"));
        GoToHomePage();
    }

    private static bool Shows(string text) => ScreenQuery.Texts().Contains(text);

    private static void Publish(ContentFolder offer, int version)
    {
        var items = ContentFolder.Packaged.ReadFileList(version - 1)!;
        // The ref makes the later assignment to account change the array itself, and so the saved
        // file list. Without a matching path the index is -1 and the access throws.
        ref var account = ref items[Array.FindIndex(items, item => item.path.StartsWith("assets/views/account"))];
        var bundle = new BundleWriter("", new DigestCache(TestFolder.Create()));
        using var old = ZipFile.OpenRead(ContentFolder.Packaged.PathOf(account.path));
        foreach (var entry in old.Entries)
            bundle.Add(entry.FullName, new StreamReader(entry.Open()).ReadToEnd().Replace(OldWords, NewWords));
        var bytes = bundle.ToBytes();
        (account.path, account.fileSize, account.md5) = (NewBundle, bytes.Length, MD5.md5(bytes));

        var manifest = new BundleWriter(Bundle.AssetFolder, bundle.Cache);
        // This query runs only when the manifest joins it. By then account.path is already the new
        // one, so the manifest names the new bundle.
        var bundles = items.Where(item => item.type == ABItem.BundleType).Select(item => item.path);
        manifest.Add(ContentFolder.ManifestAsset, string.Join('\n', bundles));
        AtomicFile.Write(offer.PathOf(NewBundle), bytes);
        AtomicFile.Write(offer.PathOf(ContentFolder.ManifestName(version)), manifest.ToBytes());
        offer.SaveFileList(version, items);
    }

    /// <returns>The tables that the title has read before.</returns>
    private TableSet AcceptUpdate()
    {
        var update = GetLanguageString(AccountTexts.Update);
        Game.OpenLoginScene();
        Await(() => Shows(update) && DatasManager.isInit);
        var tables = DatasManager.Tables;
        AnswerAlert(update);
        return tables;
    }
}
