using Tideward.Server;

namespace Tideward.Harness.Bench;

/// <summary>From the wrapper's call over loopback to the server's process and back into the player model.</summary>
public sealed class OperationBenchmark : Benchmark
{
    private const int Runs = 400;

    public override IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("bench");
        Folders.Writable = folder.FullName;
        using (var server = new ServerProcess(new(folder.FullName, ContentFolder.Packaged.Root)))
        {
            _ = Game.instance;
            LogIn(server.Gateway);

            var step = 0;
            var saved = Samples.Of(() => Finish(ServerManager.SaveGuide(1, ++step)), Runs, Runs);
            var fought = Samples.Of(Fight, Runs, Runs);
            yield return Figure.AtMost("A small operation on loopback, median", saved.Median, 5, "ms");
            yield return Figure.AtMost("A battle's start or rewarded end on loopback, median", fought.Median / 2, 5, "ms");
        }

        folder.Delete(recursive: true);
    }

    private static void LogIn(string gateway)
    {
        var client = new Tests.WireClient(new(new SocketsHttpHandler { UseProxy = false }), () => gateway, "bench");
        client.LogIn();
        ServerManager.userToken = client.Token;
        ServerManager.requestManager.ServerURL = new Uri(new(gateway), "game?r=0").ToString();
        Finish(ServerManager.GetDataByOperationCode(OperationCode.Login, waitLoading: false));
    }

    private static void Fight()
    {
        Finish(ServerManager.BattleStart(stageId: 1, battleId: 103, battleGroupId: 1));
        Finish(ServerManager.BattleEnd(win: true, star: 7, []));
    }

    /// <summary>Frames follow each other without a pause, so that no waiting for the next one is measured.</summary>
    private static void Finish(HttpManager.Operation operation)
    {
        while (!operation.finish)
            World.Step(0);
        if (!operation.IsSuccess())
            throw new InvalidOperationException($"{operation.request.OpCode}: {operation.response!.ErrorCode}");
    }
}
