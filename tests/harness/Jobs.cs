using System.Collections.Concurrent;
using System.Diagnostics;
using Tideward.Harness.Tours;

namespace Tideward.Harness;

/// <summary>Spreads questions over child processes, each of which holds one game.</summary>
internal static class Jobs
{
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

    /// <summary>
    /// The line with which a process answers a line. It stays for the next question, since it takes as long to start as to fight
    /// ten battles.
    /// </summary>
    public static string AskWorker(string command, string question)
    {
        var idle = Workers.GetOrAdd(command, _ => []);
        if (!idle.TryTake(out var worker))
        {
            var start = Child(command);
            start.RedirectStandardInput = start.RedirectStandardOutput = true;
            worker = Process.Start(start)!;
        }

        worker.StandardInput.WriteLine(question);
        var answer = worker.StandardOutput.ReadLine()
            ?? throw new InvalidOperationException($"The {command} process ended at: {question}");
        idle.Add(worker);
        return answer;
    }

    /// <summary>The other side of <see cref="AskWorker"/>, until no question comes any more.</summary>
    public static int Serve(Func<string, string> answer)
    {
        Garbage.IsWatched = false;
        while (Console.ReadLine() is { } question)
            Console.WriteLine(answer(question));
        return 0;
    }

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
