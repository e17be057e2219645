using System.Net;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Tideward.Server;

/// <summary>
/// Answers everything the client asks, one call at a time and each in one transaction. All routes lie below a random path
/// that is new at every start, so only the game that was handed the gateway can find them.
/// </summary>
internal sealed class GameServer : IDisposable
{
    public const int LongestBody = 1 << 20;

    private readonly Lock oneAtATime = new();
    private readonly Uri root;
    private readonly Database database;
    private readonly PlatformRoute platform;
    private readonly GameRoute game;
    private readonly ChatRoute chat;
    private readonly ContentRoute content;
    private string? lastFailure;

    public GameServer(ServerOptions options, string origin)
    {
        root = new($"{origin}{Secrets.New()}/");
        database = new(options.DataFolder);
        var accounts = new Accounts(database);
        var rehearsal = options.Rehearsal ? new Rehearsal(options.Clock) : null;
        options = options with { Clock = rehearsal ?? options.Clock };
        game = new(database, accounts, options, rehearsal);
        platform = new(accounts, game, root);
        chat = new(accounts, game);
        content = new(options.ContentFolder);
    }

    public string Gateway => root + "gateway";

    /// <summary>Something about the save that the player should know; usually nothing.</summary>
    public string? Notice => database.Notice;

    /// <summary>
    /// Does ahead of time what the first login would otherwise wait for. If that fails, so does the login; the next server would
    /// fare no better.
    /// </summary>
    public void WarmUp()
    {
        lock (oneAtATime)
            Log.Guard(game.WarmUp);
    }

    public Reply Answer(Call call)
    {
        // Only a browser names an origin, and web pages have no business here.
        if (call.Origin is not null || !root.IsBaseOf(call.Url))
            return new(HttpStatusCode.NotFound);
        if (call.Body.Length > LongestBody)
            return new(HttpStatusCode.RequestEntityTooLarge);

        lock (oneAtATime)
        {
            try
            {
                return database.InTransaction(() => Route(call, call.Url.AbsolutePath[root.AbsolutePath.Length..]));
            }
            catch (Exception failure)
            {
                // The game keeps asking, and would fill the log with the same failure.
                if (failure.Message != lastFailure)
                    Log.Exception(failure);
                lastFailure = failure.Message;
                return failure is SqliteException { SqliteErrorCode: var code } && Database.ObstacleOf(code) is { } obstacle
                    ? new(HttpStatusCode.InsufficientStorage, Encoding.UTF8.GetBytes(obstacle))
                    : new(HttpStatusCode.InternalServerError);
            }
        }
    }

    public void Dispose()
    {
        lock (oneAtATime)
            database.Dispose();
    }

    private Reply Route(Call call, string path) => (call.Method, path.Split('/')) switch
    {
        ("GET", ["gateway"]) => platform.Gateway(),
        ("POST", ["web", ""]) => platform.Answer(call.Query["q"], call.Form),
        ("POST", ["web", "heartbeat", ""]) => platform.Heartbeat(call.Form),
        ("PUT", ["game"]) => game.Answer(call.Body),
        ("PUT", ["chat", "send"]) => chat.Send(call.Body),
        ("PUT", ["chat", "get"]) => chat.Get(call.Body),
        ("GET" or "HEAD", ["content", "Android", .. var names]) => content.File(string.Join('/', names), call.Range),
        _ => new(HttpStatusCode.NotFound),
    };
}
