using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tideward.Tests.Media;

/// <summary>Serves a folder over HTTP, with the bad habits of real servers on request.</summary>
internal sealed class ContentServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly string folder;

    public ContentServer(string folder)
    {
        this.folder = folder;
        listener.Start();
        _ = Task.Run(Serve);
    }

    public string Url => $"http://{listener.LocalEndpoint}";
    public bool IgnoresRange { get; set; }

    /// <summary>Changes what is sent for a path; a shorter body breaks the transfer off.</summary>
    public Func<string, byte[], byte[]> Tamper { get; set; } = (_, body) => body;

    public ConcurrentQueue<(string Path, int From)> Gets { get; } = [];

    public void Dispose() => listener.Dispose();

    private async Task Serve()
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            Answer(client.GetStream());
        }
    }

    private void Answer(NetworkStream stream)
    {
        const string Range = "Range: bytes=";
        var reader = new StreamReader(stream);
        if (reader.ReadLine()?.Split(' ') is not [var method, var path, _])
            return;
        var from = 0;
        while (reader.ReadLine() is { Length: > 0 } header)
            from = header.StartsWith(Range) ? int.Parse(header[Range.Length..^1]) : from;

        var exists = File.Exists(folder + path);
        var whole = exists ? File.ReadAllBytes(folder + path) : [];
        var body = whole[(IgnoresRange ? 0 : from)..];
        var status = !exists ? "404 Not Found"
            : body.Length == whole.Length ? "200 OK"
            : $"206 Partial Content\r\nContent-Range: bytes {from}-{whole.Length - 1}/{whole.Length}";
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"));
        if (method != "GET")
            return;
        Gets.Enqueue((path, from));
        stream.Write(Tamper(path, body));
    }
}
