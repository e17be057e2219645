using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Tideward.Server;

/// <summary>The server as a child process, which costs the game no frame time and ends with it.</summary>
public sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(2);

    private readonly Process process;

    /// <summary>
    /// Where the .NET lies that runs the game. By itself the server's program would only look where installers put it.
    /// </summary>
    private static string RuntimeRoot => Path.GetFullPath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "..", "..", ".."));

    /// <summary>Returns at once; the server starts while the caller goes on.</summary>
    /// <exception cref="IOException">Its program is gone or barred. The message is for the player.</exception>
    public ServerProcess(ServerOptions options)
    {
        var program = Path.ChangeExtension(typeof(ServerProcess).Assembly.Location, OperatingSystem.IsWindows() ? ".exe" : null);
        var start = new ProcessStartInfo(program, options.ToArguments())
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            StandardOutputEncoding = Encoding.UTF8,
            CreateNoWindow = true,
            Environment = { ["DOTNET_ROOT"] = RuntimeRoot },
        };
        try
        {
            LetRun(program);
            process = Process.Start(start)!;
        }
        catch (Exception failure) when (failure is Win32Exception or IOException or UnauthorizedAccessException)
        {
            throw new IOException($"「{program}」打不開。防毒軟體擋下了它，就請放行；它不見了，就重新安裝遊戲。", failure);
        }
    }

    /// <summary>Waits until the server listens.</summary>
    /// <exception cref="IOException">It could not start. The message is for the player.</exception>
    public string Gateway => field ??= ReadGateway();

    /// <summary>What the player should know about her save. It comes before the gateway.</summary>
    public string? Notice { get; private set; }

    /// <summary>Ends when the process does, or when the time is up.</summary>
    public async Task WaitForEnd(TimeSpan limit, CancellationToken cancel)
    {
        using var time = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        time.CancelAfter(limit);
        await process.WaitForExitAsync(time.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }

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

    /// <summary>On Linux, some programs that unpack or copy the game's folder take that right away.</summary>
    private static void LetRun(string program)
    {
        if (!OperatingSystem.IsWindows() && File.GetUnixFileMode(program) is var mode && !mode.HasFlag(UnixFileMode.UserExecute))
            File.SetUnixFileMode(program, mode | UnixFileMode.UserExecute);
    }

    private string ReadGateway()
    {
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(Uri.UriSchemeHttp, StringComparison.Ordinal))
                return line;
            Notice = line;
        }

        throw new IOException(Notice ?? "遊戲的伺服器無法啟動。請再試一次；還是不行，就重新安裝遊戲。");
    }
}
