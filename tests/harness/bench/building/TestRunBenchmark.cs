using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>How long a developer waits for <c>./test</c> once everything is built.</summary>
public sealed class TestRunBenchmark : Benchmark
{
    public override IEnumerable<Figure> Measure() =>
        [Figure.AtMost("./test from a warm checkout", Processes.Time(new ProcessStartInfo("bash", ["test"])), 180, "s")];
}
