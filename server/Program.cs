using System.Runtime;
using Tideward.Engine.Hosting;
using Tideward.Engine.Platform;

namespace Tideward.Server;

/// <summary>
/// The server as a program. It prints the address of its gateway, after anything that the player should know, and runs until its
/// standard input is closed. That also happens when the process that started it is killed.
/// </summary>
internal static class Program
{
    private static readonly TimeSpan BetweenCollections = TimeSpan.FromSeconds(30);

    private static int Main(string[] args)
    {
        if (ServerOptions.Parse(args) is not { } options)
        {
            Console.Error.WriteLine($"Usage: Tideward.Server {ServerOptions.Usage}");
            return 2;
        }

        try
        {
            Serve(options);
            return 0;
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Say(failure.Message);
            return 1;
        }
    }

    /// <summary>In a fixed encoding, which a console does not guarantee.</summary>
    private static void Say(string line)
    {
        using var output = new StreamWriter(Console.OpenStandardOutput());
        output.WriteLine(line);
    }

    private static void Serve(ServerOptions options)
    {
        // The runtime notes which methods a login needs, and at the next start compiles them before the player asks.
        ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(options.DataFolder).FullName);
        ProfileOptimization.StartProfile("start.profile");

        LogFile.KeepIn(options.DataFolder);
        Log.ToConsole = false;
        Log.Written += entry =>
        {
            if (entry.IsFailure)
                Console.Error.WriteLine($"Server: {entry}");
        };

        // The game may still have something to say when the session ends.
        using var sessionEnd = new SessionEnd(() => { });
        using var host = new LoopbackHost(options);
        if (host.Notice is { } notice)
            Say(notice);
        Say(host.Gateway);
        host.WarmUp();

        // The files that the tables were read from, and what each answer leaves behind, would otherwise keep their room: a server has
        // so little to do that it hardly ever collects by itself.
        var end = Task.Run(Console.In.ReadToEnd);
        do
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        while (!end.Wait(BetweenCollections));
    }
}
