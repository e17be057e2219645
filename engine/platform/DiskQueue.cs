namespace Tideward.Engine.Platform;

/// <summary>
/// Small files for which no frame waits: another thread writes them, each in one step. Whoever reads one here gets what was last
/// handed in, whether the disk has it yet or not. If the disk takes a file no more, it keeps the old one, and the log tells.
/// </summary>
public static class DiskQueue
{
    /// <summary>In the order of their last changes. Null stands for a file that is to go.</summary>
    private static readonly OrderedDictionary<string, byte[]?> Waiting = [];

    private static Task writing = Task.CompletedTask;
    private static bool isWriting;

    /// <summary>What a slow disk does before each file, in a test.</summary>
    internal static Action? Delay { get; set; }

    /// <summary>A file that still waits with older content is written once, with this.</summary>
    public static void Write(string path, byte[] bytes) => Add(path, bytes);

    public static void Delete(string path) => Add(path, null);

    /// <summary>Null if there is no such file.</summary>
    public static byte[]? Read(string path)
    {
        lock (Waiting)
        {
            if (Waiting.TryGetValue(path, out var bytes))
                return bytes;
        }

        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Waits until the disk has everything: for the way out.</summary>
    public static void Finish()
    {
        Task last;
        lock (Waiting)
            last = writing;
        last.Wait();
    }

    private static void Add(string path, byte[]? bytes)
    {
        lock (Waiting)
        {
            // It goes behind the others, or a file that changes all the time would keep them waiting.
            Waiting.Remove(path);
            Waiting.Add(path, bytes);
            if (isWriting)
                return;
            isWriting = true;

            // On a thread of its own: while much is being loaded, a pooled one could keep it waiting.
            writing = Task.Factory.StartNew(WriteAll, default, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        }
    }

    private static void WriteAll()
    {
        while (Next() is var (path, bytes))
        {
            try
            {
                Delay?.Invoke();
                if (bytes is null)
                    File.Delete(path);
                else
                    AtomicFile.Write(path, bytes);
            }
            catch (Exception failure)
            {
                Log.Warn($"{path} cannot be saved: {failure.Message}");
            }

            // Until now it could be read here. What has come meanwhile stays.
            lock (Waiting)
            {
                if (Waiting[path] == bytes)
                    Waiting.Remove(path);
            }
        }
    }

    private static (string Path, byte[]? Bytes)? Next()
    {
        lock (Waiting)
        {
            isWriting = Waiting.Count > 0;
            return isWriting ? (Waiting.GetAt(0).Key, Waiting.GetAt(0).Value) : null;
        }
    }
}
