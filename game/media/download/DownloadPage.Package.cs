namespace Tideward.Media;

// The download of a newer program's install package. It runs on the game's root, so it needs no page and outlives them all.
public sealed partial class DownloadPage
{
    private const string PackageExtension = ".apk";
    private const float PauseBetweenTries = 3;

    private static Routine? download;

    /// <summary>Hands an install package to the system.</summary>
    public static Action<string>? Installer { get; set; }

    /// <summary>
    /// Null when the address does not name a package. Its last part comes from a server, and must not select just any file.
    /// </summary>
    private static string? PackageFile =>
        Uri.TryCreate(ServerManager.downloadURL, UriKind.Absolute, out var address)
        && Path.GetFileName(address.AbsolutePath) is var name
        && Path.GetExtension(name) == PackageExtension
            ? Path.Combine(Folders.Writable, name)
            : null;

    private static string? DoneMarker => Path.ChangeExtension(PackageFile, ".txt");

    /// <param name="updateHandler">Gets the share that is here, from 0 to 1. Without it the download is silent.</param>
    public static void StartDownLoad(Action<float>? updateHandler = null, Action? completeHandler = null)
    {
        StopDownLoad();
        if (PackageFile is { } file)
            download = Game.instance.Run(Download(ServerManager.downloadURL, file, DoneMarker!, updateHandler, completeHandler));
        else
            Log.Error($"\"{ServerManager.downloadURL}\" is not the address of an install package.");
    }

    public static void StopDownLoad()
    {
        download?.Stop();
        download = null;
    }

    public static bool IsPreLoadComplete() => File.Exists(DoneMarker);

    public static void ClearApkFiles()
    {
        foreach (var file in Directory.GetFiles(Folders.Writable, "*" + PackageExtension))
        {
            Log.Info("Delete File " + file);
            File.Delete(file);
        }
    }

    public static void DownloadAPK() => Browser.Open(ServerManager.downloadURL);

    public static void Install()
    {
        if (PackageFile is { } file)
            Installer?.Invoke(file);
    }

    private static IEnumerator<Wait> Download(string url, string file, string marker, Action<float>? progress, Action? complete)
    {
        var gate = new NetworkGate(silent: progress is null);
        while (true)
        {
            long? measured = null;
            yield return Wait.For(gate.Pass());
            yield return Wait.For(RequestExtends.GetContentLength(url, length => measured = length));
            if (measured is > 0 and { } size)
            {
                yield return Wait.For(
                    RequestExtends.ResumeDownload(url, file, size, bytes => progress?.Invoke((float)bytes / size)));
                if (RequestExtends.LengthOf(file) >= size)
                    break;
            }

            yield return Wait.RealSeconds(PauseBetweenTries);
        }

        progress?.Invoke(1);
        AtomicFile.WriteText(marker, Path.GetFileName(file));
        complete?.Invoke();
    }
}
