using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <summary>Hears how far a download has come, and after how many seconds of transfers.</summary>
public delegate void DownloadProgress(ulong downloadBytes, ulong totalBytes, float usedTime);

/// <summary>
/// Downloads what a version needs beyond the files that are already here, one after another. Without a progress callback it is
/// silent.
/// </summary>
internal sealed class VersionDownload(IEnumerable<string?> urls, int version, DownloadProgress? progress)
{
    private const int TriesPerServer = 2;
    private const float PauseBetweenTries = 1;

    private readonly ContentServers servers = new(urls, version);
    private readonly ContentInstaller installer = new(ContentFolder.Download);
    private readonly NetworkGate gate = new(silent: progress is null);
    private long totalBytes;
    private long finishedBytes;
    private float usedTime;
    private bool succeeded;

    /// <summary>Set when every file, the list and the manifest are here.</summary>
    public bool IsComplete { get; private set; }

    public IEnumerator<Wait> Run()
    {
        yield return Wait.For(servers.ReadFileList());
        if (servers.Items is not { } items)
        {
            if (progress is not null)
                ContentAlert.Show(ContentAlert.NoServerList);
            yield break;
        }

        var search = Task.Run(() => items.Where(item => !installer.IsInPlace(item)).ToArray());
        yield return Wait.Until(() => search.IsCompleted);
        var need = search.Result;
        Log.Info($"待加载资源个数:{need.Length}");
        totalBytes = need.Sum(item => item.fileSize);
        foreach (var item in need)
        {
            yield return Wait.For(Insist(() => Fetch(item), () => RequestExtends.LengthOf(installer.StagedPath(item))));
            if (!succeeded)
                yield break;
            finishedBytes += item.fileSize;
            Report(0);
        }

        ContentFolder.Download.SaveFileList(version, items);
        yield return Wait.For(Insist(() => servers.DownLoadABList(stored => succeeded = stored), () => 0));
        IsComplete = succeeded;
    }

    /// <summary>
    /// Tries each server in turn; a try that got further than any before is free. When all have failed the player is told
    /// and it begins again, or, if silent, it gives up.
    /// </summary>
    private IEnumerator<Wait> Insist(Func<IEnumerator<Wait>> attempt, Func<long> bytesHere)
    {
        var furthest = bytesHere();
        var failures = 0;
        while (true)
        {
            yield return Wait.For(gate.Pass());
            yield return Wait.For(attempt());
            if (succeeded)
                yield break;

            if (bytesHere() > furthest)
                furthest = bytesHere();
            else if (++failures % TriesPerServer == 0)
                servers.TurnToNext();

            if (failures < TriesPerServer * servers.Count)
            {
                yield return Wait.RealSeconds(PauseBetweenTries);
                continue;
            }

            if (progress is null)
                yield break;
            yield return ContentAlert.Confirm(ContentAlert.NoConnection);
            failures = 0;
        }
    }

    private IEnumerator<Wait> Fetch(ABItem item)
    {
        var file = installer.StagedPath(item);
        if (item.type == ABItem.PatchType)
            Log.Info($"下载FixData {item.path} 到 {file}");
        yield return Wait.For(RequestExtends.ResumeDownload(servers.UrlOf(item.path), file, item.fileSize, bytes =>
        {
            usedTime += Clock.Delta;
            Report(bytes);
        }));

        succeeded = installer.IsStaged(item);
        if (!succeeded && File.Exists(file) && RequestExtends.LengthOf(file) >= item.fileSize)
        {
            Log.Warn($"加载资源 {file} 出错，重新加载！");
            File.Delete(file);
        }
    }

    private void Report(long bytesOfThisFile) =>
        progress?.Invoke((ulong)(finishedBytes + bytesOfThisFile), (ulong)totalBytes, usedTime);
}
