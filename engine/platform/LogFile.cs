using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Tideward.Engine.Platform;

/// <summary>
/// Keeps warnings and worse in a file, for a player whose program has no console. An error begins it, with the warnings before that,
/// so that a run without one leaves the file of the last failure alone; the file before it is kept too.
/// </summary>
public static class LogFile
{
    public const string Name = "log.txt";
    public const string LastName = "log-before.txt";

    /// <summary>One fault may repeat itself in every frame.</summary>
    private const int MostLetters = 1_000_000;

    private static readonly Lock Gate = new();
    private static readonly StringBuilder Warnings = new();
    private static string? folder;
    private static int written;

    static LogFile()
    {
        Log.Written += Note;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Write($"Crash: {crash.ExceptionObject}");
    }

    /// <summary>From now on, as another run of the program.</summary>
    public static void KeepIn(string path)
    {
        lock (Gate)
        {
            (folder, written) = (path, 0);
            Warnings.Clear();
        }
    }

    private static void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            Write(entry.ToString(), isFailure: entry.Level != LogLevel.Warning);
    }

    private static void Write(string words, bool isFailure = true)
    {
        lock (Gate)
        {
            if (folder is null || written > MostLetters)
                return;

            var line = $"{Device.Clock.GetLocalNow().ToString("s", CultureInfo.InvariantCulture)} {words}\n";
            if (written == 0 && !isFailure)
            {
                if (Warnings.Length <= MostLetters)
                    Warnings.Append(line);
                return;
            }

            try
            {
                var path = Path.Combine(folder, Name);
                if (written == 0)
                {
                    if (File.Exists(path))
                        File.Move(path, Path.Combine(folder, LastName), overwrite: true);
                    line = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription}\n{Warnings}{line}";
                    Warnings.Clear();
                }

                written += line.Length;
                File.AppendAllText(path, line);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A full disk is told elsewhere, and must not stop the game here.
                folder = null;
            }
        }
    }
}
