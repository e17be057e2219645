using System.Globalization;

namespace Tideward.Harness.Bench;

/// <summary>How long a returning player waits from the first moment, with a window and the server in its own process.</summary>
public sealed class StartBenchmark : Benchmark
{
    private const string Mark = "uptime ";

    public override IEnumerable<Figure> Measure()
    {
        var data = Directory.CreateTempSubdirectory("tideward-start-");
        Play("sign-up", data);
        var title = Play("untouched-start", data);
        var home = Play("hasty-start", data);
        data.Delete(recursive: true);
        return
        [
            Figure.AtMost($"second start, to the title (it logs in by itself at {title[1]:0.00} s)", title[0], 3, "s"),
            Figure.AtMost("second start, with one tap to the home page", home[0], 5, "s"),
        ];
    }

    private static double[] Play(string steps, DirectoryInfo data)
    {
        var output = Processes.Output(Processes.Built(
            "Tideward.Harness", "tour", $"tests/tours/steps/{steps}.steps", data.FullName,
            "--data", data.FullName, "--speed", "1"));
        return
        [
            .. output.Split('\n')
                .Where(line => line.StartsWith(Mark, StringComparison.Ordinal))
                .Select(line => double.Parse(line[Mark.Length..], CultureInfo.InvariantCulture)),
        ];
    }
}
