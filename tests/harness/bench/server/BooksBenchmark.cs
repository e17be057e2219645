using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>
/// Whether the server's books agree after some hundred thousand requests, over the dates of a year, which several players divide
/// among them. Operations that were never accepted are named, each with what it said, since nothing is known of their books.
/// </summary>
public sealed class BooksBenchmark : Benchmark
{
    private const int Players = 8, Rounds = 4, Patience = 30;

    public override bool KeepsAllCoresBusy => true;

    public override IEnumerable<Figure> Measure()
    {
        // Players who ask for anything also ask for rows that are not there, and the log names each.
        Log.ToConsole = false;

        // One after the other, as each loads the tables.
        var accountants = Enumerable.Range(0, Players).Select(_ => new Accountant(Random.Shared.Next(), Patience)).ToList();
        var faults = accountants.AsParallel().WithDegreeOfParallelism(Players)
            .SelectMany((accountant, share) => accountant.Audit(Rounds, share, Players)).Distinct().ToList();
        Log.ToConsole = true;
        foreach (var fault in faults)
            Console.WriteLine(fault);
        var refusals = accountants.SelectMany(accountant => accountant.Refusals).ToLookup(said => said.Key, said => said.Value)
            .Where(said => said.Count() == Players).ToList();
        foreach (var said in refusals)
            Console.WriteLine($"       never accepted: {said.Key} ({said.First()})");
        var (slowest, time) = accountants.SelectMany(accountant => accountant.Quickest).GroupBy(each => each.Key, each => each.Value)
            .Select(each => (each.Key, each.Min())).MaxBy(each => each.Item2);
        accountants.ForEach(accountant => accountant.Dispose());
        return
        [
            Figure.AtMost($"Faults in the books of {accountants.Sum(accountant => accountant.Requests)} visits", faults.Count, 0, ""),
            Figure.AtMost("Operations that were never accepted", refusals.Count, 8, ""),
            Figure.AtMost($"The slowest operation of a finished game: {slowest}", time.TotalMilliseconds, 16, "ms"),
        ];
    }
}
