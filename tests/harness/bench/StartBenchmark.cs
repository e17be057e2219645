namespace Tideward.Harness.Bench;

/// <summary>
/// How long a returning player waits, with a window and the server in its own process. The way out is counted in.
/// </summary>
public sealed class StartBenchmark : Benchmark
{
    public override IEnumerable<Figure> Measure()
    {
        var data = Directory.CreateTempSubdirectory("tideward-start-");
        double Play(string steps) => Processes.Time(Processes.Built(
            "Tideward.Harness", "tour", $"tests/tours/steps/{steps}.steps", data.FullName,
            "--data", data.FullName, "--speed", "1"));

        Play("sign-up");
        var (title, home) = (Play("title"), Play("return"));
        data.Delete(recursive: true);
        return [Figure.AtMost("second start, to the title", title, 3, "s"),
            Figure.AtMost("second start, to the home page", home, 5, "s")];
    }
}
