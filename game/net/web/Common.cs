namespace Tideward.Net;

/// <summary>Plain HTTP requests with a time limit in milliseconds, for code that does not run in frames.</summary>
public static class Common
{
    private static HttpCall Ask(string url, int timeout) =>
        HttpCall.Get(url, new() { TimeLimit = TimeSpan.FromMilliseconds(timeout) });

    /// <summary>Calls back with the answer on a pool thread, and not at all when none comes.</summary>
    public sealed class HttpClient(string url, Action<HttpCall> callback, int timeout)
    {
        public string Url => url;

        public int Timeout => timeout;

        public async Task Start()
        {
            var call = Ask(url, timeout);
            await call.Completion.ConfigureAwait(false);
            if (!call.NetworkError)
                callback(call);
        }
    }

    /// <summary>Blocks until the answer is in.</summary>
    public static class HttpUtil
    {
        private const int Timeout = 5000;

        /// <summary>The text of an answer with status 200, otherwise null.</summary>
        public static string? Get(string url)
        {
            var call = Ask(url, Timeout);
            call.Completion.Wait();
            return call is { Status: 200, Failed: false } ? call.Text : null;
        }
    }
}
