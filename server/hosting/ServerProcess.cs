using System.Diagnostics;

namespace Tideward.Server;

/// <summary>The server as a child process, which costs the game no frame time and ends with it.</summary>
public sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);

    private readonly Process process;

    /// <summary>Returns at once; the server starts while the caller goes on.</summary>
    public ServerProcess(ServerOptions options)
    {
        var program = Path.ChangeExtension(typeof(ServerProcess).Assembly.Location, OperatingSystem.IsWindows() ? ".exe" : null);
        process = Process.Start(new ProcessStartInfo(program, options.ToArguments())
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            CreateNoWindow = true,
        })!;
    }

    /// <summary>Waits until the server listens.</summary>
    public string Gateway => field ??= process.StandardOutput.ReadLine()
        ?? throw new IOException("The game's server could not start. Its reason stands above.");

    public bool HasEnded => process.HasExited;

    /// <summary>Ends it in the middle of whatever it is doing.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(Grace))
            Kill();
        process.Dispose();
    }
}
