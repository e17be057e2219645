namespace Tideward.Media;

/// <summary>Fetches large files over HTTP so that an interrupted transfer goes on from the bytes on disk.</summary>
public static class RequestExtends
{
    private const long StallMilliseconds = 20_000;

    /// <summary>For lists, manifests and sizes, which are small.</summary>
    public static HttpOptions Brief { get; } = new() { TimeLimit = TimeSpan.FromMilliseconds(StallMilliseconds) };

    /// <summary>
    /// Runs until the server has sent the rest or the transfer has failed; the file's length tells which. Stopping the
    /// routine closes the file and keeps what has arrived.
    /// </summary>
    /// <param name="progress">Called every frame with the bytes that the file holds.</param>
    public static IEnumerator<Wait> ResumeDownload(string url, string filePath, long contentLength, Action<long> progress)
    {
        var length = LengthOf(filePath);
        if (length >= contentLength && File.Exists(filePath))
            yield break;

        var call = HttpCall.Download(url, filePath, resume: true);
        try
        {
            var lastByteAt = Environment.TickCount64;
            while (!call.IsDone && Environment.TickCount64 - lastByteAt < StallMilliseconds)
            {
                if (call.BytesReceived is > 0 and var received && received != length)
                {
                    length = received;
                    lastByteAt = Environment.TickCount64;
                }

                progress(Math.Min(length, contentLength));
                yield return Wait.Frame;
            }
        }
        finally
        {
            call.Abort();
        }
    }

    /// <param name="result">Gets null when the server does not say.</param>
    public static IEnumerator<Wait> GetContentLength(string url, Action<long?> result)
    {
        var call = HttpCall.Head(url, Brief);
        yield return Wait.Until(() => call.IsDone);
        result(call.Failed ? null : call.ContentLength);
    }

    public static long LengthOf(string filePath) => new FileInfo(filePath) is { Exists: true } file ? file.Length : 0;
}
