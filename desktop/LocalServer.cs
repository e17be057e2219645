using System.Diagnostics;
using Tideward.Net;
using Tideward.Server;

namespace Tideward.Desktop;

/// <summary>
/// The server that belongs to one run of the game. Its database lies in the game's data folder. One that ends or falls silent is
/// replaced; the new one knows the sessions of the old, so that the game merely waits a little longer for its answer.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private static readonly TimeSpan PauseBetweenLooks = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);

    /// <summary>Whatever ends a server sooner than this mostly ends the next one too.</summary>
    private static readonly TimeSpan ShortLife = TimeSpan.FromSeconds(10);

    private static readonly TimeSpan LongestRest = TimeSpan.FromMinutes(1);

    /// <summary>A script may play on a very busy machine, and another server would not know the hours that it has skipped.</summary>
    private static readonly TimeSpan LongestScriptedSilence = TimeSpan.FromMinutes(2);

    private readonly ServerOptions options;
    private readonly InProcessHost? inProcess;
    private readonly CancellationTokenSource end = new();
    private ServerProcess? process;
    private string address = "";
    private TimeSpan longestSilence;
    private Task watch = Task.CompletedTask;

    /// <summary>
    /// A script turns its frames faster than any process could answer, so it keeps the server in its own.
    /// </summary>
    public LocalServer(LaunchOptions launch)
    {
        options = new ServerOptions(DataFolder, ContentFolder.Packaged.Root)
        {
            Seed = launch.Seed,
            SkipTutorial = launch.SkipTutorial,
            Rehearsal = launch.Scripted,
        };
        longestSilence = launch.Scripted ? LongestScriptedSilence : LongestSilence;
        if (launch.Repeatable)
            inProcess = InProcessHost.Attach(options);
        else
            process = new ServerProcess(options);
    }

    /// <summary>Whether somebody has played here before.</summary>
    public static bool HasPlayers => Directory.Exists(DataFolder);

    private static string DataFolder => Path.Combine(Folders.Writable, "server");

    /// <summary>Waits until it listens. Call it late: the server starts while the window opens.</summary>
    public void HandToGame()
    {
        if (process is null)
            return;
        URLConfig.Gateway = process.Gateway;
        address = RootOf(process);
        if (process.Notice is { } notice)
            UGUITools.ShowGeneralAlter(notice);
        watch = Task.Run(Watch);
    }

    /// <summary>Ends it as a crash would, for a script that watches what becomes of the game.</summary>
    public void Kill() => process?.Kill();

    public void Dispose()
    {
        end.Cancel();
        watch.Wait();
        process?.Dispose();
        inProcess?.Dispose();
        end.Dispose();
    }

    private async Task Watch()
    {
        var (began, rest) = (Stopwatch.GetTimestamp(), TimeSpan.Zero);
        while (!end.IsCancellationRequested)
        {
            await process!.WaitForEnd(PauseBetweenLooks, end.Token);

            // The second look is for a computer that has slept through the first.
            if (end.IsCancellationRequested || (!process.HasEnded && (await Answers(process) || await Answers(process))))
                continue;

            // A silent one may only be slow. On such a machine the next would not get to answer in the same time either.
            if (!process.HasEnded)
                longestSilence *= 2;
            rest = Stopwatch.GetElapsedTime(began) > ShortLife ? TimeSpan.Zero
                : rest < LongestRest ? rest + PauseBetweenLooks
                : LongestRest;
            if (end.Token.WaitHandle.WaitOne(rest))
                return;
            began = Stopwatch.GetTimestamp();
            Replace(process);
        }
    }

    private async Task<bool> Answers(ServerProcess server)
    {
        var call = HttpCall.Get(server.Gateway, new() { TimeLimit = longestSilence });
        await call.Completion.WaitAsync(end.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        return !call.IsDone || !call.NetworkError;
    }

    private void Replace(ServerProcess old)
    {
        Log.Warn("The server has ended or fallen silent; another takes its place.");
        old.Kill();
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        try
        {
            process = new ServerProcess(options);
            old.Dispose();

            // One that never gets to listen would be waited for without end, even by a game that closes.
            limit.CancelAfter(longestSilence);
            using var late = limit.Token.Register(process.Kill);
            var next = RootOf(process);
            HttpCall.Redirect(address, next);
            address = next;
        }
        catch (IOException failure)
        {
            // The next look finds that it has ended.
            Log.Warn(failure.Message);
            process!.Kill();
            if (limit.IsCancellationRequested)
                longestSilence *= 2;
        }
    }

    private static string RootOf(ServerProcess server) => new Uri(new(server.Gateway), ".").ToString();
}
