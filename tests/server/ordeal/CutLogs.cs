/*
 * Plays a fixed run of requests against an in-process host, copies its database files while the
 * host still runs, then opens one damaged copy after another. Try makes the material once. Open
 * cuts the write-ahead log at a random length, sometimes adds random bytes, and reports a database
 * that gives a notice or fails with an IOException.
 */
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>
/// A machine that stops suddenly leaves only a part of the log, and sometimes other bytes after it. Whatever is left must open
/// without a backup.
/// </summary>
public static class CutLogs
{
    private const int Requests = 60;

    /// <summary>Returns the faults.</summary>
    public static IReadOnlyCollection<string> Try(string contentFolder, int cuts)
    {
        var folder = Directory.CreateTempSubdirectory("cuts");
        var played = folder.CreateSubdirectory("played").FullName;
        var log = Path.Combine(folder.FullName, "log");
        using (var host = new InProcessHost(new(played, contentFolder)))
        {
            var client = new WireClient(new(host, disposeHandler: false), () => host.Gateway, "cut");
            client.LogIn();
            for (var i = 0; i < Requests; i++)
                client.Do(new() { OpCode = OperationCode.SaveGuide, I32_1 = 50, I32_2 = i });

            // Copied before the host is disposed, since closing a database may fold its log into
            // the main file and leave nothing to cut.
            File.Copy(Path.Combine(played, Database.FileName + "-wal"), log);
            foreach (var file in Directory.GetFiles(played, Database.FileName + "*").Where(file => !file.EndsWith("-shm")))
                File.Copy(file, Path.Combine(folder.FullName, Path.GetFileName(file)));
        }

        var bytes = File.ReadAllBytes(log);
        // The fixed seed makes the same cuts come again when the log has the same length.
        var dice = new Random(1);
        // Cuts 0, 3, 6 and so on get foreign bytes. ToList runs them all before the folder is
        // deleted.
        var faults = Enumerable.Range(0, cuts)
            .Select(cut => Open(folder, bytes, dice, addsBytes: cut % 3 == 0))
            .OfType<string>().ToList();
        folder.Delete(recursive: true);
        return faults;
    }

    private static string? Open(DirectoryInfo source, byte[] log, Random dice, bool addsBytes)
    {
        var folder = source.CreateSubdirectory("cut");
        foreach (var file in source.GetFiles(Database.FileName + "*"))
            file.CopyTo(Path.Combine(folder.FullName, file.Name));
        // Ranges from 0, an empty log, to one byte short of the whole.
        var length = dice.Next(log.Length);
        var foreign = new byte[addsBytes ? dice.Next(9000) : 0];
        dice.NextBytes(foreign);
        // Replaces the whole log that was copied along with the other files.
        File.WriteAllBytes(Path.Combine(folder.FullName, Database.FileName + "-wal"), [.. log[..length], .. foreign]);
        try
        {
            using var database = new Database(folder.FullName);
            return database.Notice is { } notice ? $"cut at {length}: {notice}" : null;
        }
        catch (IOException failure)
        {
            return $"cut at {length}: {failure.Message}";
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
