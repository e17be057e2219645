using System.Diagnostics;

namespace Tideward.Harness;

/// <summary>Runs other programs to their end.</summary>
public static class Processes
{
    /// <summary>How one of the project's built programs is started, such as "Tideward.Tools".</summary>
    public static ProcessStartInfo Built(string program, params string[] arguments) =>
        new("dotnet", [Path.Combine(AppContext.BaseDirectory, "..", "..", program, "current", program + ".dll"), .. arguments]);

    /// <summary>
    /// What all that this process has started and that still runs takes beside it, in bytes: the pages of files that both have read,
    /// such as the runtime, lie in memory only once. Only Linux tells.
    /// </summary>
    public static long MemoryOfChildren() => !OperatingSystem.IsLinux() ? 0 : Directory.GetDirectories("/proc/self/task")
        .SelectMany(thread => File.ReadAllText(Path.Combine(thread, "children")).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Sum(id => OwnMemory(File.ReadLines($"/proc/{id}/smaps_rollup")));

    public static double Time(ProcessStartInfo start)
    {
        var watch = Stopwatch.StartNew();
        Output(start);
        return watch.Elapsed.TotalSeconds;
    }

    /// <summary>The output of a program. If the program fails, this throws an exception with the output.</summary>
    public static string Output(ProcessStartInfo start)
    {
        start.RedirectStandardOutput = true;
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? output
            : throw new InvalidOperationException($"{start.FileName} {string.Join(' ', start.ArgumentList)} failed:\n{output}");
    }

    /// <summary>Returns its exit code.</summary>
    public static int Run(ProcessStartInfo start)
    {
        using var process = Process.Start(start)!;
        process.WaitForExit();
        return process.ExitCode;
    }

    private static long OwnMemory(IEnumerable<string> rollup) =>
        rollup.Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Sum(words => words switch
            {
                ["Rss:", var kilobytes, _] => long.Parse(kilobytes),
                ["Shared_Clean:", var kilobytes, _] => -long.Parse(kilobytes),
                _ => 0,
            }) << 10;
}
