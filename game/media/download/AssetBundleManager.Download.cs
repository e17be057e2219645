namespace Tideward.Media;

// Fetching, installing and checking content versions. One download or install runs at a time, and one check beside it.
public sealed partial class AssetBundleManager
{
    private Routine? _task;
    private Routine? check;

    /// <summary>Fetches a version and installs it. Without a progress callback it only fetches, silently.</summary>
    /// <param name="urls">The content servers, in the order in which they are tried.</param>
    public void StartLoad(
        IEnumerable<string?> urls, int newVersion, Action? completeHandler, DownloadProgress? updateProgressHandler)
    {
        StopLoad();
        _task = Run(Download());

        IEnumerator<Wait> Download()
        {
            var download = new VersionDownload(urls, newVersion, updateProgressHandler);
            yield return Wait.For(download.Run());
            if (download.IsComplete && updateProgressHandler is not null)
                InstallFetched(newVersion, completeHandler);
        }
    }

    /// <summary>What has arrived is kept, and the next download continues from there.</summary>
    public void StopLoad() => _task?.Stop();

    /// <summary>Switches to a version that has been fetched.</summary>
    public void Install(int newVersion, Action? completeHandler)
    {
        StopLoad();
        InstallFetched(newVersion, completeHandler);
    }

    /// <summary>Compares the installed files with the server's list, if the version answer asks for that.</summary>
    public void CheckAssetBundle(Action? completeHandler)
    {
        check?.Stop();
        if (ServerManager.versionRsp is { CheckResource: 1 } answer && answer.ResourceVer == version && useDownloadVersion)
            check = Run(Check(new ContentServers(answer.ContentServers(), answer.ResourceVer), completeHandler));
        else
            completeHandler?.Invoke();
    }

    /// <summary>
    /// For damage that shows only when a file is read. The next start compares every file and downloads those that differ.
    /// </summary>
    public void OfferReinstall()
    {
        if (isReinstallOffered)
            return;
        isReinstallOffered = true;
        ResetResourceVersion();

        // Without texts or letters nobody could read the question. A start that fails has a sentence of its own.
        if (LanguageDatas.instance.datas is null || !Font.Standard.HasLetters)
        {
            Run(LogOut());
            return;
        }

        Game.ShowResetGameAlert(
            DataTools.GetLanguageString(ContentAlert.DamagedFiles), DataTools.GetLanguageString(ContentAlert.DamagedFilesTitle));
    }

    /// <summary>A set that is not whole is not installed, and no longer counts as fetched.</summary>
    private void InstallFetched(int newVersion, Action? completeHandler)
    {
        var folder = ContentFolder.Download;
        if (!IsPreLoadComplete(newVersion) || folder.ReadFileList(newVersion) is not { } items)
        {
            ContentAlert.Show(ContentAlert.NoLocalList);
        }
        else if (InstallNewABItems(items, newVersion))
        {
            completeHandler?.Invoke();
        }
        else
        {
            folder.Delete(ContentFolder.ListName(newVersion));
            ContentAlert.Show(ContentAlert.DamagedFiles, ContentAlert.DamagedFilesTitle);
        }
    }

    private bool InstallNewABItems(ABItem[] newABItems, int newVersion)
    {
        UnLoadAllAssetBundles();
        try
        {
            return new ContentInstaller(ContentFolder.Download).TryInstall(newABItems, newVersion);
        }
        finally
        {
            LoadAllAssetBundles();
        }
    }

    private IEnumerator<Wait> Check(ContentServers servers, Action? completeHandler)
    {
        yield return Wait.For(servers.ReadFileList());
        if (servers.Items is not { } items)
        {
            ContentAlert.Show(ContentAlert.NoServerList);
            yield break;
        }

        var damaged = items.Where(item => item.type != ABItem.PatchType && IsDamaged(item)).ToList();
        Log.Info($"错误资源数目:{damaged.Count}");
        if (damaged.Count > 0)
        {
            damaged.ForEach(item => ContentFolder.Download.Delete(item.path));
            ResetResourceVersion();
            yield return ContentAlert.Confirm(
                ContentAlert.DamagedFiles, ContentAlert.DamagedFilesTitle, ContentAlert.DownloadButton);
            assetBundleLoadState = ERROR;
            Game.ResetGame();
        }

        completeHandler?.Invoke();
    }

    /// <summary>By size alone: digests were compared at the install, and this runs at every login.</summary>
    private static bool IsDamaged(ABItem item)
    {
        var file = new FileInfo(Locate(item.path));
        if (!file.Exists)
            Log.Warn("资源在本地不存在:" + item.path);
        else if (file.Length != item.fileSize)
            Log.Warn($"资源大小不正确，应有大小：{item.fileSize}  实际大小：{file.Length}");
        return !file.Exists || file.Length != item.fileSize;
    }
}
