using System.Globalization;
using System.Runtime.InteropServices;

namespace Tideward.Engine.Platform;

/// <summary>
/// Keeps warnings and worse in a file, for a player whose program has no console. It begins with the first of them, so that a run
/// without any leaves the file of the last failure alone; the file before it is kept too.
/// </summary>
public static class LogFile
{
    public const string Name = "log.txt";
    public const string LastName = "log-before.txt";

    /// <summary>One fault may repeat itself in every frame.</summary>
    private const int MostLetters = 1_000_000;

    private static readonly Lock Gate = new();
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
            (folder, written) = (path, 0);
    }

    private static void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            Write(entry.ToString());
    }

    private static void Write(string words)
    {
        lock (Gate)
        {
            if (folder is null || written > MostLetters)
                return;
            try
            {
                var path = Path.Combine(folder, Name);
                if (written == 0)
                {
                    if (File.Exists(path))
                        File.Move(path, Path.Combine(folder, LastName), overwrite: true);
                    words = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.FrameworkDescription}\n{words}";
                }

                written += words.Length;
                File.AppendAllText(path, $"{Device.Clock.GetLocalNow().ToString("s", CultureInfo.InvariantCulture)} {words}\n");
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A full disk is told elsewhere, and must not stop the game here.
                folder = null;
            }
        }
    }
}
