/*
 * Runs HttpCall against a local TcpListener that replies with hand-written text. A test starts a
 * call, lets Answer take the connection, read the request and reply, and then waits in Finish.
 * Answer blocks the test's own thread, so the call has to proceed without it.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tideward.Engine.Tests.Platform;

public sealed class HttpCallTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one; Url can read it from LocalEndpoint only after Start.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);

    public HttpCallTests() => server.Start();

    private string Url => $"http://{server.LocalEndpoint}/file?q=1";

    public void Dispose() => server.Dispose();

    [Fact]
    public void Sends_body_and_headers_and_reads_the_answer()
    {
        var call = HttpCall.Put(Url, "ping"u8.ToArray(), new HttpOptions { Headers = { ["X-Asked"] = "yes" } });
        var request = Answer("200 OK\r\nX-Told: no\r\nContent-Length: 4\r\n\r\npong", after: "ping");
        Finish(call);

        Assert.StartsWith("PUT /file?q=1 ", request);
        Assert.Contains("X-Asked: yes", request);
        Assert.Equal((false, "pong", "no"), (call.Failed, call.Text, call.Header("x-told")));
    }

    /// <summary>
    /// The file already holds 3 bytes. A fitting 206 is appended, a 200 replaces the file, and a
    /// 404 leaves it alone. An answer cut short keeps the byte that came, while a range from byte 1
    /// does not fit and costs the file.
    /// </summary>
    [Theory]
    [InlineData("206 Partial Content\r\nContent-Range: bytes 3-5/6\r\nContent-Length: 3\r\n\r\ndef", "abcdef", false)]
    [InlineData("200 OK\r\nContent-Length: 6\r\n\r\nABCDEF", "ABCDEF", false)]
    [InlineData("404 Not Found\r\nContent-Length: 4\r\n\r\ngone", "abc", true)]
    [InlineData("206 Partial Content\r\nContent-Range: bytes 3-5/6\r\nContent-Length: 3\r\n\r\nd", "abcd", true)]
    [InlineData("206 Partial Content\r\nContent-Range: bytes 1-5/6\r\nContent-Length: 5\r\n\r\nbcdef", null, true)]
    public void A_resumed_download_keeps_only_bytes_of_the_file(string answer, string? content, bool fails)
    {
        var file = Path.Combine(TestFolder.Create(), "bundle");
        File.WriteAllText(file, "abc");

        var call = HttpCall.Download(Url, file, resume: true);
        Assert.Contains("Range: bytes=3-", Answer(answer));
        Finish(call);

        Assert.Equal((content, fails), (File.Exists(file) ? File.ReadAllText(file) : null, call.Failed));
    }

    [Fact]
    public void Silence_an_abort_and_a_bad_address_are_network_errors()
    {
        // The listener lets clients connect but nobody replies, so the first call ends by Abort
        // and the second by its time limit.
        HttpCall[] calls =
        [
            HttpCall.Get(Url),
            HttpCall.Get(Url, new HttpOptions { TimeLimit = TimeSpan.FromMilliseconds(50) }),
            HttpCall.Get("nowhere"),
        ];
        calls[0].Abort();

        Array.ForEach(calls, Finish);
        Assert.All(calls, call => Assert.True(call is { NetworkError: true, HttpError: false, Error: not null }));
    }

    private static void Finish(HttpCall call) => Assert.True(SpinWait.SpinUntil(() => call.IsDone, 20_000));

    private string Answer(string answer, string after = "\r\n\r\n")
    {
        using var client = server.AcceptSocket();
        client.ReceiveTimeout = 20_000;
        var request = "";
        // Reads until the request ends with after, as one Receive may bring only part of it; zero
        // bytes mean that the client has closed.
        for (var buffer = new byte[1024]; !request.EndsWith(after) && client.Receive(buffer) is > 0 and var count;)
            request += Encoding.ASCII.GetString(buffer, 0, count);
        client.Send(Encoding.ASCII.GetBytes("HTTP/1.1 " + answer));
        return request;
    }
}
