using Tideward.Net;
using Tideward.Server;

namespace Tideward.Desktop;

/// <summary>The server that belongs to one run of the game. Its database lies in the game's data folder.</summary>
public sealed class LocalServer : IDisposable
{
    private readonly ServerOptions options;
    private IDisposable server;

    /// <summary>
    /// A headless game turns its frames faster than any process could answer, so it keeps the server in its own.
    /// </summary>
    public LocalServer(LaunchOptions launch)
    {
        options = new ServerOptions(Path.Combine(Folders.Writable, "server"), ContentFolder.Packaged.Root)
        {
            Seed = launch.Seed,
            SkipTutorial = launch.SkipTutorial,
            Rehearsal = launch.Scripted,
        };
        server = launch.Headless ? InProcessHost.Attach(options) : new ServerProcess(options);
        World.Resetting += ReviveIfEnded;
    }

    /// <summary>Waits until it listens. Call it late: the server starts while the window opens.</summary>
    public void HandToGame()
    {
        if (server is ServerProcess process)
            URLConfig.Gateway = process.Gateway;
    }

    public void Dispose()
    {
        World.Resetting -= ReviveIfEnded;
        server.Dispose();
    }

    /// <summary>A game that has lost its server goes back to the title screen, and finds a new one there.</summary>
    private void ReviveIfEnded()
    {
        if (server is not ServerProcess { HasEnded: true })
            return;
        server.Dispose();
        server = new ServerProcess(options);
        HandToGame();
    }
}
