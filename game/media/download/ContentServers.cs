using static Tideward.Media.AssetBundleManager;

namespace Tideward.Media;

/// <summary>The servers that offer one content version, in the order in which they are tried.</summary>
internal sealed class ContentServers(IEnumerable<string?> urls, int version)
{
    private readonly string[] roots =
        [.. urls.Where(url => !string.IsNullOrEmpty(url)).Select(url => $"{url!.TrimEnd('/')}/{abPath}")];
    private int current;

    public int Count => roots.Length;

    /// <summary>The file list; none until a server has delivered it.</summary>
    public ABItem[]? Items { get; private set; }

    public string UrlOf(string path) => $"{roots[current]}/{string.Join('/', path.Split('/').Select(Uri.EscapeDataString))}";

    public void TurnToNext() => current = (current + 1) % Count;

    /// <summary>Stays with the first server that delivers.</summary>
    public IEnumerator<Wait> ReadFileList()
    {
        for (var tried = 0; tried < Count; tried++)
        {
            var call = HttpCall.Get(UrlOf(ContentFolder.ListName(version)), RequestExtends.Brief);
            yield return Wait.Until(() => call.IsDone);
            Items = call.Failed ? null : ContentFolder.DecodeList(call.Body);
            if (Items is not null)
                yield break;
            TurnToNext();
        }
    }

    /// <summary>Stores the manifest when it names only bundles of the list; else the file that is there stays.</summary>
    public IEnumerator<Wait> DownLoadABList(Action<bool> stored)
    {
        var name = ContentFolder.ManifestName(version);
        var call = HttpCall.Get(UrlOf(name), RequestExtends.Brief);
        yield return Wait.Until(() => call.IsDone);
        stored(!call.Failed && TryStore(call.Body, ContentFolder.Download.PathOf(name)));
    }

    private bool TryStore(byte[] manifest, string file)
    {
        var draft = file + ContentInstaller.StagedSuffix;
        try
        {
            AtomicFile.Write(draft, manifest);
            if (ContentFolder.ReadManifest(draft)?.Except(Items!.Select(item => item.path)).Any() != false)
                return false;
            File.Move(draft, file, overwrite: true);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"加载资源出现错误:{fault.Message}");
            return false;
        }
    }
}
