/*
 * Compares the versions in a VersionRsp with those of the running program and its content bundles.
 * Check settles the program first and, unless a newer one holds up the login, hands the same
 * answer to CheckResourceVersion for the content. A stage ends by going on, by starting a
 * download, or in a dialog that has a cancel button only where the old version may still be used.
 * GoOn is the step that tells LoginUI the check is complete.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>
/// Acts on a version answer: offers a newer program, then newer content, and lets the login go on when neither stands in its way.
/// </summary>
internal static class Updates
{
    /// <summary>Versions that agree above their last two digits belong to one release line and work together.</summary>
    private const int ReleaseLine = 100;

    private static AssetBundleManager Bundles => Game.instance.assetBundleManager;

    public static void Check(VersionRsp rsp)
    {
        var client = Const.GetScriptClientVersion();
        var hasPackage = rsp.ResourceDownAddr.Length > 0;
        if (client < rsp.ClientVer && hasPackage)
        {
            var message = $"{GetLanguageString(AccountTexts.NewClient)}{rsp.ClientVer})";
            // Putting off needs equal hundreds: client 1203 may put off 1250 (both give 12), but
            // 1199 may not put off 1203 (11 against 12), and the dialog then has no cancel button.
            Offer(message, FetchByHand, AccountTexts.Later, IsOneLine(client, rsp.ClientVer) ? FetchMeanwhile : null);
            return;
        }

        if (client < rsp.ClientVer2 && hasPackage && !DownloadPage.IsPreLoadComplete())
            DownloadPage.StartDownLoad();
        else
            DownloadPage.ClearApkFiles();
        CheckResourceVersion(rsp);

        static void FetchByHand()
        {
            DownloadPage.DownloadAPK();
            LoginUI.Current?.ResetButton();
        }

        void FetchMeanwhile()
        {
            // Putting off the program does not put off the content, so the same answer still goes
            // through the second stage.
            DownloadPage.StartDownLoad();
            CheckResourceVersion(rsp);
        }
    }

    private static void CheckResourceVersion(VersionRsp rsp)
    {
        if (!IsNeedDownLoad(rsp))
        {
            // Content that is good enough for now may still be fetched ahead for ResourceVer2; the
            // login does not wait for it.
            if (Bundles.version < rsp.ResourceVer2 && rsp.ABAddr.Length > 0)
                FetchAhead(rsp, rsp.ResourceVer2);
            GoOn();
            return;
        }

        var version = rsp.ResourceVer;
        // Without a local version the content cannot be put off, whatever the numbers say.
        var maySkip = Bundles.hasLocalVersion && IsOneLine(Bundles.version, version);
        if (Bundles.IsPreLoadComplete(version))
        {
            var message = GetLanguageString(AccountTexts.ContentReady) + version
                + GetLanguageString(AccountTexts.ContentReadyEnd);
            Offer(message, () => Bundles.Install(version, ServerManager.Logout), AccountTexts.NextTime, maySkip ? GoOn : null);
        }
        else if (!maySkip && Device.Network == NetworkState.Local)
        {
            // With no choice to offer and a local network, the download starts unasked. Otherwise
            // the player is asked first, even when she cannot refuse.
            LoadingPage.Download(rsp);
        }
        else
        {
            var message = $"{GetLanguageString(AccountTexts.NewContent)}{version})";
            Offer(message, () => LoadingPage.Download(rsp), AccountTexts.Later, maySkip ? FetchMeanwhile : null);
        }

        void FetchMeanwhile()
        {
            FetchAhead(rsp, version);
            GoOn();
        }
    }

    /// <summary>
    /// Equal versions still need a download while the package is incomplete. An empty ABAddr means
    /// no download, however old the content is.
    /// </summary>
    private static bool IsNeedDownLoad(VersionRsp rsp) =>
        rsp.ABAddr.Length > 0 && (Bundles.version < rsp.ResourceVer || (Bundles.version == rsp.ResourceVer && IsIncomplete()));

    /// <summary>The package was built without all of its content, and the rest has not been fetched.</summary>
    private static bool IsIncomplete() =>
        AssetBundleManager.assetMode is PackageAssetMode.PartInPackage or PackageAssetMode.AllOnServer
        && !Bundles.useDownloadVersion;

    private static bool IsOneLine(long version, long other) => version / ReleaseLine == other / ReleaseLine;

    private static void GoOn() => LoginUI.Current?.CheckVersionComplete();

    private static void FetchAhead(VersionRsp rsp, int version)
    {
        if (!Bundles.IsPreLoadComplete(version))
            Bundles.StartLoad(rsp.ContentServers(), version, null, null);
    }

    /// <summary>Without a <paramref name="skip"/> the update is the only way on.</summary>
    private static void Offer(string message, Action update, int skipText, Action? skip) => UGUITools.ShowGeneralAlter(
        message,
        ok: GetLanguageString(AccountTexts.Update),
        cancel: skip is null ? null : GetLanguageString(skipText),
        okEvent: _ => update(),
        cancelEvent: _ => skip!());
}
