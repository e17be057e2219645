using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Tideward.Harness.Tours;

namespace Tideward.Harness;

/// <summary>Spreads questions over child processes, each of which holds one game.</summary>
internal static class Jobs
{
    /// <summary>What is reckoned from the rest isn't sent.</summary>
    private static readonly JsonSerializerOptions Wire = new() { IgnoreReadOnlyProperties = true };

    /// <summary>Those that wait for a question, by the command with which they were started.</summary>
    private static readonly ConcurrentDictionary<string, ConcurrentBag<Process>> Workers = new();

    /// <summary>How many run at once.</summary>
    public static int Count { get; set; } = Environment.ProcessorCount;

    /// <summary>The answers in the order of the questions, each as soon as it is there.</summary>
    public static IEnumerable<TAnswer> Run<TQuestion, TAnswer>(
        IEnumerable<TQuestion> questions, Func<TQuestion, TAnswer> ask) =>
        Partitioner.Create(questions, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
            .WithDegreeOfParallelism(Count).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(ask);

    /// <summary>What a process of its own prints for these arguments of the harness.</summary>
    public static string Ask(params string[] arguments) => Processes.Output(Child(arguments));

    /// <summary>The same, from a process that ends with <see cref="Tell"/>.</summary>
    public static TAnswer Ask<TAnswer>(params string[] arguments) => Read<TAnswer>(Ask(arguments));

    /// <returns>The exit code of a process that has told what it was asked for.</returns>
    public static int Tell<TAnswer>(TAnswer answer)
    {
        Console.WriteLine(JsonSerializer.Serialize(answer, Wire));
        return 0;
    }

    /// <summary>
    /// What a process answers that stays for the next question, since it takes as long to start as to fight ten battles.
    /// </summary>
    public static TAnswer AskWorker<TQuestion, TAnswer>(string command, TQuestion question)
    {
        var idle = Workers.GetOrAdd(command, _ => []);
        if (!idle.TryTake(out var worker))
        {
            var start = Child(command);
            start.RedirectStandardInput = start.RedirectStandardOutput = true;
            worker = Process.Start(start)!;
        }

        var line = JsonSerializer.Serialize(question, Wire);
        worker.StandardInput.WriteLine(line);
        var answer = worker.StandardOutput.ReadLine()
            ?? throw new InvalidOperationException($"The {command} process ended at: {line}");
        idle.Add(worker);
        return Read<TAnswer>(answer);
    }

    /// <summary>The other side of <see cref="AskWorker"/>, until no question comes any more.</summary>
    public static int Serve<TQuestion, TAnswer>(Func<TQuestion, TAnswer> answer)
    {
        Garbage.IsWatched = false;
        while (Console.ReadLine() is { } question)
            Tell(answer(Read<TQuestion>(question)));
        return 0;
    }

    private static T Read<T>(string line) => JsonSerializer.Deserialize<T>(line, Wire)!;

    private static ProcessStartInfo Child(params string[] arguments)
    {
        var start = Processes.Built("Tideward.Harness", arguments);

        // Who fights for minutes saves a seventh by what the runtime learns about hot code. A tour opens one page after the other,
        // and would spend a quarter of its time on learning.
        start.Environment["DOTNET_TieredPGO"] = arguments[0] == ManyTours.PlayerCommand ? "0" : "1";
        start.Environment["DOTNET_gcConcurrent"] = "0";
        return start;
    }
}
