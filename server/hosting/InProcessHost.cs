using Tideward.Engine.Platform;

namespace Tideward.Server;

/// <summary>
/// The same server without a socket or a thread: it answers inside the call, so that tests and headless tours run the same way
/// every time. It shares the game's tables, and must be asked from the game's thread.
/// </summary>
public sealed class InProcessHost(ServerOptions options) : HttpMessageHandler
{
    private readonly GameServer server = new(options, "http://in-process.invalid/");

    public string Gateway => server.Gateway;

    /// <summary>Starts a server and leads the game's requests to it, until it is disposed.</summary>
    public static InProcessHost Attach(ServerOptions options)
    {
        var host = new InProcessHost(options);
        HttpCall.UseTransport(host);
        URLConfig.Gateway = host.Gateway;
        return host;
    }

    protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var body = request.Content?.ReadAsByteArrayAsync(cancellationToken).Result ?? [];
        var reply = server.Answer(new(request.Method.Method, request.RequestUri!, body, null, request.Headers.Range?.ToString()));
        return new(reply.Status) { Content = new ByteArrayContent(reply.Body) };
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        Task.FromResult(Send(request, cancellationToken));

    protected override void Dispose(bool disposing)
    {
        if (URLConfig.Gateway == Gateway)
            HttpCall.UseTransport(null);
        server.Dispose();
        base.Dispose(disposing);
    }
}
