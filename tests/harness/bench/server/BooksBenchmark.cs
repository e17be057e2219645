using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>
/// Whether the server's books agree after some hundred thousand requests, over the dates of a year. Operations that were never
/// accepted are named, each with what it said, since nothing is known of their books.
/// </summary>
public sealed class BooksBenchmark : Benchmark
{
    private const int Rounds = 4, Patience = 30;

    public override IEnumerable<Figure> Measure()
    {
        using var accountant = new Accountant(Random.Shared.Next(), Patience);
        var faults = accountant.Audit(Rounds);
        foreach (var fault in faults)
            Console.WriteLine(fault);
        foreach (var (code, verdicts) in accountant.Refusals)
            Console.WriteLine($"       never accepted: {code} ({verdicts})");
        var (slowest, time) = accountant.Quickest.MaxBy(each => each.Value);
        return
        [
            Figure.AtMost($"Faults in the books of {accountant.Requests} visits", faults.Count, 0, ""),
            Figure.AtMost("Operations that were never accepted", accountant.Refusals.Count, 8, ""),
            Figure.AtMost($"The slowest operation of a finished game: {slowest}", time.TotalMilliseconds, 16, "ms"),
        ];
    }
}
