using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <param name="usedTime">Game seconds spent in transfers.</param>
public delegate void DownloadProgress(ulong downloadBytes, ulong totalBytes, float usedTime);

/// <summary>
/// Fetches what a version needs beyond the files that are here, one after another. Without a progress callback it is silent.
/// </summary>
internal sealed class VersionDownload(IEnumerable<string?> urls, int version, DownloadProgress? progress)
{
    private const int TriesPerServer = 2;
    private const float PauseBetweenTries = 1;

    private readonly ContentServers _servers = new(urls, version);
    private readonly ContentInstaller _installer = new(ContentFolder.Download);
    private readonly NetworkGate _gate = new(silent: progress is null);
    private long _totalBytes;
    private long _finishedBytes;
    private float _usedTime;
    private bool _succeeded;

    /// <summary>Set when every file, the list and the manifest are here.</summary>
    public bool IsComplete { get; private set; }

    public IEnumerator<Wait> Run()
    {
        yield return Wait.For(_servers.ReadFileList());
        if (_servers.Items is not { } items)
        {
            if (progress is not null)
                ContentAlert.Show(ContentAlert.NoServerList);
            yield break;
        }

        var search = Task.Run(() => items.Where(item => !_installer.IsInPlace(item)).ToArray());
        yield return Wait.Until(() => search.IsCompleted);
        var need = search.Result;
        Log.Info($"待加载资源个数:{need.Length}");
        _totalBytes = need.Sum(item => item.fileSize);
        foreach (var item in need)
        {
            yield return Wait.For(Insist(() => Fetch(item), () => RequestExtends.LengthOf(_installer.StagedPath(item))));
            if (!_succeeded)
                yield break;
            _finishedBytes += item.fileSize;
            Report(0);
        }

        ContentFolder.Download.SaveFileList(version, items);
        yield return Wait.For(Insist(() => _servers.DownLoadABList(stored => _succeeded = stored), () => 0));
        IsComplete = _succeeded;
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
            yield return Wait.For(_gate.Pass());
            yield return Wait.For(attempt());
            if (_succeeded)
                yield break;

            if (bytesHere() > furthest)
                furthest = bytesHere();
            else if (++failures % TriesPerServer == 0)
                _servers.TurnToNext();

            if (failures < TriesPerServer * _servers.Count)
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
        var file = _installer.StagedPath(item);
        if (item.type == ABItem.PatchType)
            Log.Info($"下载FixData {item.path} 到 {file}");
        yield return Wait.For(RequestExtends.ResumeDownload(_servers.UrlOf(item.path), file, item.fileSize, bytes =>
        {
            _usedTime += Clock.Delta;
            Report(bytes);
        }));

        _succeeded = _installer.IsStaged(item);
        if (!_succeeded && File.Exists(file) && RequestExtends.LengthOf(file) >= item.fileSize)
        {
            Log.Warn($"加载资源 {file} 出错，重新加载！");
            File.Delete(file);
        }
    }

    private void Report(long bytesOfThisFile) =>
        progress?.Invoke((ulong)(_finishedBytes + bytesOfThisFile), (ulong)_totalBytes, _usedTime);
}
