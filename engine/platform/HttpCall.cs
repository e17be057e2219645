using System.Buffers;
using System.Collections.Immutable;
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Tideward.Engine.Platform;

/// <summary>
/// One HTTP exchange that runs in the background from its creation. Poll <see cref="IsDone"/> each frame, then read the rest;
/// it never throws and never calls back.
/// </summary>
public sealed class HttpCall
{
    private const int ChunkSize = 64 * 1024;

    private static readonly HttpClient Client = new(new SocketsHttpHandler { UseCookies = false, Proxy = new LoopbackBypass() })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private static HttpClient? inProcess;
    private static ImmutableList<(string From, string To)> moves = [];
    private static int inFlight;

    private readonly CancellationTokenSource abort = new();
    private readonly Dictionary<string, string> answerHeaders = new(StringComparer.OrdinalIgnoreCase);
    private readonly Task exchange;
    private long bytesReceived;

    private HttpCall(HttpMethod method, string url, HttpOptions? options, HttpContent? content = null, FileTarget? file = null)
    {
        Url = moves.Aggregate(url, Follow);
        Interlocked.Increment(ref inFlight);
        if (options?.TimeLimit is { } limit)
            abort.CancelAfter(limit);
        exchange = inProcess is { } direct
            ? Exchange(direct, method, options, content, file)
            : Task.Run(() => Exchange(Client, method, options, content, file));
    }

    /// <summary>How many calls are not done yet.</summary>
    public static int InFlight => Volatile.Read(ref inFlight);

    public string Url { get; }
    public bool IsDone => exchange.IsCompleted;

    /// <summary>For code that does not run in frames. It never faults.</summary>
    public Task Completion => exchange;

    /// <summary>The answer's status code; 0 when none came.</summary>
    public int Status { get; private set; }

    /// <summary>No complete answer came: no connection, a broken one, the time limit, an abort, or an unwritable file.</summary>
    public bool NetworkError { get; private set; }

    public bool HttpError => Status >= 400;
    public bool Failed => NetworkError || HttpError;

    /// <summary>What went wrong; null after a success.</summary>
    public string? Error { get; private set; }

    /// <summary>Empty for a download, whose body is in its file.</summary>
    public byte[] Body { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Bytes of the body so far; for a resumed download, with those the file already had. Safe while running.</summary>
    public long BytesReceived => Interlocked.Read(ref bytesReceived);

    /// <summary>The length that the server announced for this answer's body.</summary>
    public long? ContentLength { get; private set; }

    /// <summary>
    /// Hands every later call to this handler on the calling thread, so that a test gets its answers in the same frames on every
    /// run. Null goes back to the network.
    /// </summary>
    public static void UseTransport(HttpMessageHandler? handler) => inProcess = handler is null ? null : new(handler);

    /// <summary>A server has moved: from now on every address that begins like the old one leads to the new one.</summary>
    public static void Redirect(string from, string to) => ImmutableInterlocked.Update(ref moves, all => all.Add((from, to)));

    public static HttpCall Get(string url, HttpOptions? options = null) => new(HttpMethod.Get, url, options);

    public static HttpCall Head(string url, HttpOptions? options = null) => new(HttpMethod.Head, url, options);

    public static HttpCall Put(string url, byte[] body, HttpOptions? options = null) =>
        new(HttpMethod.Put, url, options, Content(body, options));

    public static HttpCall Post(string url, byte[] body, HttpOptions? options = null) =>
        new(HttpMethod.Post, url, options, Content(body, options));

    public static HttpCall Post(string url, IEnumerable<KeyValuePair<string, string>> form, HttpOptions? options = null) =>
        new(HttpMethod.Post, url, options, new FormUrlEncodedContent(form));

    /// <summary>Streams the body into a file. Resumed, it asks for the rest, and starts over if it gets the whole.</summary>
    public static HttpCall Download(string url, string file, bool resume = false, HttpOptions? options = null) =>
        new(HttpMethod.Get, url, options, file: new FileTarget(file, resume));

    public string? Header(string name) => IsDone ? answerHeaders.GetValueOrDefault(name) : null;

    /// <summary>Ends the call as a network error. When this returns, a download's file is closed.</summary>
    public void Abort()
    {
        abort.Cancel();
        exchange.Wait();
    }

    private static string Follow(string url, (string From, string To) move) =>
        url.StartsWith(move.From, StringComparison.Ordinal) ? move.To + url[move.From.Length..] : url;

    private static ByteArrayContent Content(byte[] body, HttpOptions? options) =>
        new(body) { Headers = { ContentType = MediaTypeHeaderValue.Parse(options?.ContentType ?? "application/octet-stream") } };

    private async Task Exchange(
        HttpClient client, HttpMethod method, HttpOptions? options, HttpContent? content, FileTarget? file)
    {
        try
        {
            using var request = new HttpRequestMessage(method, Url) { Content = content };
            foreach (var (name, value) in options?.Headers ?? [])
                request.Headers.Add(name, value);
            var alreadyHere = file is { Resume: true } && File.Exists(file.Path) ? new FileInfo(file.Path).Length : 0;
            if (alreadyHere > 0)
                request.Headers.Range = new RangeHeaderValue(alreadyHere, null);

            using var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, abort.Token);
            ReadHead(answer);
            if (file is null || HttpError)
                await ReceiveBody(answer);
            else
                await ReceiveFile(answer, file.Path, BytesToKeep(answer, file.Path, alreadyHere));
        }
        catch (Exception failure)
        {
            NetworkError = true;
            Error = failure is OperationCanceledException ? "The request was aborted or ran out of time." : failure.Message;
        }
        finally
        {
            Interlocked.Decrement(ref inFlight);
        }
    }

    /// <summary>A part that does not begin where the file ends is of no use, and the next try must start over.</summary>
    private static long BytesToKeep(HttpResponseMessage answer, string path, long alreadyHere)
    {
        var start = answer.StatusCode == HttpStatusCode.PartialContent ? answer.Content.Headers.ContentRange?.From : 0;
        if (start == 0 || start == alreadyHere)
            return start.Value;
        File.Delete(path);
        throw new IOException($"The server sent a part from byte {start}, not from {alreadyHere}.");
    }

    private void ReadHead(HttpResponseMessage answer)
    {
        Status = (int)answer.StatusCode;
        ContentLength = answer.Content.Headers.ContentLength;
        foreach (var (name, values) in answer.Headers.Concat(answer.Content.Headers))
            answerHeaders[name] = string.Join(", ", values);
        if (HttpError)
            Error = $"HTTP {Status} {answer.ReasonPhrase}";
    }

    private async Task ReceiveBody(HttpResponseMessage answer)
    {
        using var body = new MemoryStream();
        await Copy(answer, body);
        Body = body.ToArray();
    }

    private async Task ReceiveFile(HttpResponseMessage answer, string path, long keep)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        await using var file = new FileStream(path, keep > 0 ? FileMode.Append : FileMode.Create, FileAccess.Write);
        Interlocked.Exchange(ref bytesReceived, keep);
        await Copy(answer, file);
    }

    private async Task Copy(HttpResponseMessage answer, Stream target)
    {
        await using var source = await answer.Content.ReadAsStreamAsync(abort.Token);
        var chunk = ArrayPool<byte>.Shared.Rent(ChunkSize);
        try
        {
            while (await source.ReadAsync(chunk, abort.Token) is > 0 and var count)
            {
                target.Write(chunk, 0, count);
                Interlocked.Add(ref bytesReceived, count);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(chunk);
        }
    }

    private sealed record FileTarget(string Path, bool Resume);

    /// <summary>The system's proxy, except for this machine: a proxy elsewhere cannot reach a server that runs here.</summary>
    private sealed class LoopbackBypass : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}

/// <summary>What a call may add to its address and body.</summary>
public sealed record HttpOptions
{
    public Dictionary<string, string> Headers { get; init; } = [];
    public string? ContentType { get; init; }

    /// <summary>For the whole exchange, in real time.</summary>
    public TimeSpan? TimeLimit { get; init; }
}
