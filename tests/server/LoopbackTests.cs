/*
 * Tests the server behind a real loopback port: which requests it answers, how it serves content
 * files, and how it starts with a damaged database or without tables. These tests start hosts of
 * their own beside the one in the base class. The longer trials at the end are run by CutLogs,
 * Ordeal and Accountant, which return the faults they found, so an empty list is a pass.
 */
using System.Net;

namespace Tideward.Tests;

public sealed class LoopbackTests : ServerTest
{
    /// <summary>
    /// A proxy that is set on the machine must not come between the test and the loopback address.
    /// </summary>
    private readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });

    [Fact]
    public void Only_the_game_that_was_handed_the_gateway_is_answered()
    {
        using var host = new LoopbackHost(Options);
        var gateway = new Uri(host.Gateway);
        HttpStatusCode StatusOf(HttpRequestMessage request) => http.Send(request).StatusCode;

        Assert.True(gateway.IsLoopback);
        Assert.Equal(HttpStatusCode.OK, StatusOf(new(HttpMethod.Get, gateway)));
        // The leading slash replaces the whole path of the gateway, so knowing the port alone is
        // not enough.
        Assert.Equal(HttpStatusCode.NotFound, StatusOf(new(HttpMethod.Get, new Uri(gateway, "/gateway"))));
        Assert.Equal(
            HttpStatusCode.NotFound, StatusOf(new(HttpMethod.Get, gateway) { Headers = { { "Origin", "http://a.example" } } }));
        // The listener itself rejects a foreign host, and leaves that connection unusable for another request.
        var foreign = new HttpRequestMessage(HttpMethod.Get, gateway)
        {
            Headers = { Host = "a.example", ConnectionClose = true },
        };
        Assert.NotEqual(HttpStatusCode.OK, StatusOf(foreign));
        Assert.Equal(HttpStatusCode.BadRequest, StatusOf(Game([0xFF, 0xFF])));
        // One byte over the limit is refused for its size, while the two bytes above are few
        // enough but make no request.
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, StatusOf(Game(new byte[GameServer.LongestBody + 1])));

        HttpRequestMessage Game(byte[] body) =>
            new(HttpMethod.Put, new Uri(gateway, "game")) { Content = new ByteArrayContent(body) };
    }

    [Fact]
    public async Task Content_files_can_be_sized_and_resumed_and_nothing_else_can_be_fetched()
    {
        using var host = new LoopbackHost(Options);
        var root = new Uri(new(host.Gateway), "content/Android/");

        var size = await http.SendAsync(new(HttpMethod.Head, root + "version.txt"));
        var rest = await http.SendAsync(new(HttpMethod.Get, root + "version.txt") { Headers = { Range = new(2, null) } });
        // The slashes are escaped because Uri would fold plain "../" segments before anything was
        // sent.
        var outside = await http.GetAsync(root + "..%2F..%2F..%2FTideward.slnx");

        var version = await File.ReadAllTextAsync(ContentFolder.Packaged.PathOf("version.txt"));
        // Characters are compared with bytes here, which holds as long as version.txt is plain
        // ASCII.
        Assert.Equal(version.Length, size.Content.Headers.ContentLength);
        Assert.Equal((HttpStatusCode.PartialContent, version[2..]), (rest.StatusCode, await rest.Content.ReadAsStringAsync()));
        Assert.Equal(HttpStatusCode.NotFound, outside.StatusCode);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4096)]
    public void A_damaged_database_is_named_to_the_player_and_left_as_it_is(int damagedFrom)
    {
        var options = Options with { DataFolder = Path.Combine(Options.DataFolder, "other") };
        // Starting and disposing a host leaves a database file to damage. It has a folder of its
        // own, as the base class's host still has the other one open.
        new LoopbackHost(options).Dispose();
        var file = Path.Combine(options.DataFolder, Database.FileName);
        var bytes = File.ReadAllBytes(file);
        // The 100 bytes begin either at offset 0, in the header of the SQLite file, or at 4096,
        // which leaves the header whole.
        bytes.AsSpan(damagedFrom, 100).Fill(0xFF);
        File.WriteAllBytes(file, bytes);

        Assert.Contains($"「{file}」損壞", Assert.Throws<IOException>(() => new InProcessHost(options)).Message);
        Assert.Equal(bytes, File.ReadAllBytes(file));
    }

    [Fact]
    public void A_server_without_tables_goes_on_since_the_next_would_have_none_either()
    {
        using var host = new LoopbackHost(Options with { ContentFolder = Options.DataFolder });
        // The base constructor has loaded the tables into static state, so they are dropped for
        // WarmUp to start with none.
        DatasManager.Clear();

        host.WarmUp();

        Assert.Equal(HttpStatusCode.OK, http.Send(new(HttpMethod.Get, host.Gateway)).StatusCode);
    }

    [Fact]
    public void A_log_that_is_cut_anywhere_opens() => Assert.Empty(CutLogs.Try(ContentFolder.Packaged.Root, cuts: 30));

    [Fact]
    public void A_server_that_is_killed_at_any_moment_loses_nothing_and_does_nothing_twice()
    {
        var ordeal = new Ordeal(ContentFolder.Packaged.Root, players: 12);

        Assert.Empty(ordeal.Run(kills: 3));
        // Without a single repeated request the run would prove nothing about doing things twice.
        Assert.True(ordeal.Repeats > 0);
    }

    [Fact]
    public void What_comes_in_is_told_what_goes_out_was_there_and_nothing_pays_for_ever()
    {
        // Each takes a share of the year, or this test would last longer than all others.
        var accountants = Enumerable.Range(0, 4).Select(_ => new Accountant(seed: 1, patience: 4)).ToList();

        // The index serves as the share, so accountants 0 to 3 divide the year between them and
        // each is used by one thread at a time.
        var faults = accountants.AsParallel()
            .SelectMany((accountant, share) => accountant.Audit(rounds: 1, share, accountants.Count)).ToList();

        Assert.Empty(faults);
        Assert.All(accountants, accountant => Assert.True(accountant.Accepted.Count > 100));
        accountants.ForEach(accountant => accountant.Dispose());
    }
}
