using System.Diagnostics;

namespace Tideward.Harness;

/// <summary>Runs other programs to their end.</summary>
public static class Processes
{
    /// <summary>How one of the project's built programs is started, such as "Tideward.Tools".</summary>
    public static ProcessStartInfo Built(string program, params string[] arguments) =>
        new("dotnet", [Path.Combine(AppContext.BaseDirectory, "..", "..", program, "current", program + ".dll"), .. arguments]);

    /// <summary>Of all that this process has started and that still run, in bytes. Only Linux tells.</summary>
    public static long MemoryOfChildren() => !OperatingSystem.IsLinux() ? 0 : Directory.GetDirectories("/proc/self/task")
        .SelectMany(thread => File.ReadAllText(Path.Combine(thread, "children")).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Sum(id => Process.GetProcessById(int.Parse(id)).WorkingSet64);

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
}
