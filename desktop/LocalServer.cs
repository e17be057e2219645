using Tideward.Net;
using Tideward.Server;

namespace Tideward.Desktop;

/// <summary>The server that belongs to one run of the game. Its database lies in the game's data folder.</summary>
public sealed class LocalServer : IDisposable
{
    private readonly IDisposable server;

    /// <summary>
    /// A headless game turns its frames faster than any process could answer, so it keeps the server in its own.
    /// </summary>
    public LocalServer(LaunchOptions launch)
    {
        var options = new ServerOptions(Path.Combine(Folders.Writable, "server"), ContentFolder.Packaged.Root)
        {
            Seed = launch.Seed,
            SkipTutorial = launch.SkipTutorial,
        };
        server = launch.Headless ? InProcessHost.Attach(options) : new ServerProcess(options);
    }

    /// <summary>Waits until it listens. Call it late: the server starts while the window opens.</summary>
    public void HandToGame()
    {
        if (server is ServerProcess process)
            URLConfig.Gateway = process.Gateway;
    }

    public void Dispose() => server.Dispose();
}
