using Tideward.Server;
using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>Whether the server's books agree after hundreds of thousands of requests, and whether they ask for all it can do.</summary>
public sealed class BooksBenchmark : Benchmark
{
    private const int Rounds = 3;

    public override IEnumerable<Figure> Measure()
    {
        using var accountant = new Accountant(Random.Shared.Next());
        var faults = accountant.Audit(Rounds);
        foreach (var fault in faults)
            Console.WriteLine(fault);
        var missing = accountant.Refusals;
        foreach (var (code, verdicts) in missing)
            Console.WriteLine($"never accepted: {code}: {verdicts}");
        return
        [
            Figure.AtMost($"Faults in the books of {accountant.Requests} visits", faults.Count, 0, ""),
            Figure.AtMost("never", missing.Count, 20, ""),
        ];
    }
}
