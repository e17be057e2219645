using System.Net;
using System.Net.Sockets;

namespace Tideward.Server;

/// <summary>Serves the game on a free port of the loopback address. Requests for any other host name are turned away.</summary>
public sealed class LoopbackHost : IDisposable
{
    private const int PortAttempts = 10;

    /// <summary>On Windows a service listens for us, which can be late after a start of the computer.</summary>
    private static readonly TimeSpan BetweenAttempts = TimeSpan.FromSeconds(0.3);

    private const string NotListening =
        "遊戲的伺服器聽不到遊戲說話。它要靠 Windows 的「HTTP」服務：請重新開機，再啟動遊戲；還是不行，就請人把這個服務打開。";

    private readonly HttpListener listener = Listen();
    private readonly GameServer server;

    public LoopbackHost(ServerOptions options)
    {
        server = new(options, listener.Prefixes.Single());
        Task.Run(Accept);
    }

    public string Gateway => server.Gateway;

    public string? Notice => server.Notice;

    public void WarmUp() => server.WarmUp();

    public void Dispose()
    {
        listener.Close();
        server.Dispose();
    }

    /// <summary>The listener cannot choose a port itself, and another program may take ours before it has bound it.</summary>
    /// <exception cref="IOException">None was to be had. The message is for the player.</exception>
    private static HttpListener Listen()
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                var listener = new HttpListener { Prefixes = { $"http://{IPAddress.Loopback}:{FreePort()}/" } };
                listener.Start();
                return listener;
            }
            catch (HttpListenerException) when (attempt < PortAttempts)
            {
                Thread.Sleep(BetweenAttempts);
            }
            catch (HttpListenerException failure)
            {
                throw new IOException(NotListening, failure);
            }
        }
    }

    private static int FreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    /// <summary>
    /// Reads one byte more than is allowed, so that the server sees a body that is too long without holding all of it.
    /// </summary>
    private static async Task<byte[]> ReadBody(HttpListenerRequest request)
    {
        const int limit = GameServer.LongestBody + 1;
        var body = new byte[request.ContentLength64 is >= 0 and < limit and var stated ? stated : limit];
        return body[..await request.InputStream.ReadAtLeastAsync(body, body.Length, throwOnEndOfStream: false)];
    }

    /// <summary>Ends by the exception that closing the listener raises.</summary>
    private async Task Accept()
    {
        while (true)
        {
            var context = await listener.GetContextAsync();
            _ = Task.Run(() => Serve(context.Request, context.Response));
        }
    }

    private async Task Serve(HttpListenerRequest request, HttpListenerResponse response)
    {
        try
        {
            var body = await ReadBody(request);
            var headers = request.Headers;
            var reply = server.Answer(new(request.HttpMethod, request.Url!, body, headers["Origin"], headers["Range"]));
            response.StatusCode = (int)reply.Status;
            response.ContentLength64 = reply.Body.Length;
            if (reply.ContentRange is { } range)
                response.AddHeader("Content-Range", range);
            if (request.HttpMethod != "HEAD")
                await response.OutputStream.WriteAsync(reply.Body);
            response.Close();
        }
        catch (Exception failure) when (failure is IOException or HttpListenerException)
        {
            // The client has gone. If it still wants the answer it retries, and gets the same one.
            response.Abort();
        }
    }
}
