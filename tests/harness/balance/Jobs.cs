namespace Tideward.Harness.Balance;

/// <summary>Spreads questions over child processes, each of which holds one game.</summary>
internal static class Jobs
{
    /// <summary>How many run at once.</summary>
    public static int Count { get; set; } = Environment.ProcessorCount;

    /// <summary>The answers in the order of the questions, each as soon as it is there.</summary>
    public static IEnumerable<TAnswer> Run<TQuestion, TAnswer>(
        IEnumerable<TQuestion> questions, Func<TQuestion, TAnswer> ask) =>
        questions.AsParallel().AsOrdered().WithDegreeOfParallelism(Count)
            .WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(ask);

    /// <summary>What a process of its own prints for these arguments of the harness.</summary>
    public static string Ask(params string[] arguments)
    {
        var start = Processes.Built("Tideward.Harness", arguments);

        // It lives for a minute or two: what the runtime would learn about hot code costs more than it saves.
        start.Environment["DOTNET_TieredPGO"] = "0";
        start.Environment["DOTNET_gcConcurrent"] = "0";
        return Processes.Output(start);
    }
}
