using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;

namespace Tideward.Core;

/// <summary>Writes every log message, with the calls that led to it, into a file once a frame.</summary>
public sealed class GameLogHandler : Component
{
    private readonly ConcurrentQueue<(LogEntry Entry, string Trace)> unwritten = [];
    private readonly string path = Const.dataPath + "GameLog.txt";
    private int count;

    public static GameLogHandler CreateInstance() =>
        new Node(nameof(GameLogHandler)) { KeepAcrossScenes = true }.Add<GameLogHandler>();

    protected override void OnCreate()
    {
        Directory.CreateDirectory(Folders.Writable);
        File.Delete(path);
    }

    protected override void OnEnable() => Log.Written += Note;

    protected override void OnStep() => WriteOut();

    protected override void OnDisable()
    {
        Log.Written -= Note;
        WriteOut();
    }

    private void Note(LogEntry entry) => unwritten.Enqueue((entry, entry.Exception?.ToString() ?? new StackTrace(1).ToString()));

    private void WriteOut()
    {
        if (unwritten.IsEmpty)
            return;
        var text = new StringBuilder();
        while (unwritten.TryDequeue(out var line))
            text.AppendLine($"{++count} {line.Entry.Level}:{line.Entry.Message}").AppendLine($"    {line.Trace.Trim()}");
        try
        {
            File.AppendAllText(path, text.ToString(), Encoding.UTF8);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // If it went on, the writer would log its own failure again in every frame.
            Node.Destroy();
            Log.Exception(failure, this);
        }
    }
}
