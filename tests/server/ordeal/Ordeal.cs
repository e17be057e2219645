using System.Collections.Concurrent;
using System.Diagnostics;
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>
/// Many players send sense and nonsense to a server process that is killed again and again. At the end each logs in again and
/// must find exactly what she was told: nothing lost, nothing done twice, nothing half done.
/// </summary>
public sealed class Ordeal(string contentFolder, int players)
{
    private const int Hands = 4;
    private const int AnswersBetweenKills = 300;

    private readonly ConcurrentQueue<string> faults = [];
    private volatile string gateway = "";
    private volatile bool isOver;
    private int answers;

    public int Answers => answers;

    public int Repeats { get; private set; }

    public int Kills { get; private set; }

    /// <summary>Runs until both the kills are done and the time is over, and returns the faults.</summary>
    public IReadOnlyCollection<string> Run(int kills, TimeSpan time = default)
    {
        var watch = Stopwatch.StartNew();
        var folder = Directory.CreateTempSubdirectory("ordeal");
        var options = new ServerOptions(folder.FullName, contentFolder);
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        var crowd =
            Enumerable.Range(0, players).Select(i => new OrdealPlayer(new(http, () => gateway, $"p{i}"), new(i))).ToList();

        var server = Start(options);
        try
        {
            var hands = crowd.Chunk((players + Hands - 1) / Hands)
                .Select(some => Task.Factory.StartNew(() => Play(some), TaskCreationOptions.LongRunning))
                .ToArray();
            for (; Kills < kills || watch.Elapsed < time; Kills++)
            {
                var enough = answers + Random.Shared.Next(1, AnswersBetweenKills * 2);
                SpinWait.SpinUntil(() => Volatile.Read(ref answers) >= enough || hands.Any(hand => hand.IsCompleted));
                server.Kill();
                server.Dispose();
                server = Start(options);
            }

            isOver = true;
            Task.WaitAll(hands);
            Repeats = crowd.Sum(player => player.Client.Repeats);
            return [.. faults, .. crowd.SelectMany(player => player.Audit())];
        }
        finally
        {
            server.Dispose();
            folder.Delete(recursive: true);
        }
    }

    private ServerProcess Start(ServerOptions options)
    {
        var server = new ServerProcess(options);
        gateway = server.Gateway;
        return server;
    }

    private void Play(OrdealPlayer[] some)
    {
        foreach (var player in some)
            player.Client.LogIn();

        while (!isOver)
        {
            foreach (var answer in some.Select(player => player.Act()))
            {
                if (answer.ErrorCode is not ErrorCode.OK and (< ErrorCode.IpLimit or ErrorCode.ServerError))
                    faults.Enqueue($"{answer.Operation} was answered with {answer.ErrorCode}.");
                Interlocked.Increment(ref answers);
            }
        }
    }
}
