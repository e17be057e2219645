/*
 * Starts one child process for each chosen benchmark and turns the children's exit codes into its
 * own. Run matches class names against the given words and starts the harness with MeasureCommand
 * and a name; Measure creates the named benchmark, prints its figures and answers with a code.
 * That code is what Run judges by: 0 if all goals are met, Missed if one is not, and anything else
 * if the measuring itself broke.
 */
namespace Tideward.Harness.Bench;

/// <summary>Runs the benchmarks in turn, each in a fresh process, so that none warms or fills another's memory.</summary>
public static class BenchRunner
{
    public const string MeasureCommand = "measure";

    private const string CheckFlag = "--check";
    private const int Missed = 3;

    private static IEnumerable<Type> Benchmarks =>
        typeof(Benchmark).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract);

    /// <summary>Runs the benchmarks whose class name contains one of the given words, or all of them.</summary>
    public static int Run(string[] arguments)
    {
        var words = arguments.Where(argument => argument != CheckFlag).ToList();
        var names = Benchmarks.Select(type => type.Name).Order().ToList();
        var chosen = words is []
            ? names
            : names.FindAll(name => words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)));
        if (chosen is [])
        {
            Console.Error.WriteLine($"No such benchmark. There are: {string.Join(", ", names)}");
            return 2;
        }

        var failed = false;
        foreach (var name in chosen)
        {
            var start = Processes.Built("Tideward.Harness", MeasureCommand, name);
            // The runtime picks its garbage collector as it starts, so the choice has to be in the
            // child's environment beforehand.
            if (Named(name).KeepsAllCoresBusy)
                start.Environment["DOTNET_gcServer"] = "1";
            var code = Processes.Run(start);
            if (code is not (0 or Missed))
                Console.WriteLine($"FAILED {name} could not be measured");
            // A missed goal fails the run only with --check: code 3 without it still ends in 0.
            // Other codes except 0 fail either way.
            failed |= code == Missed ? arguments.Contains(CheckFlag) : code != 0;
        }

        return failed ? 1 : 0;
    }

    public static int Measure(string name)
    {
        var allMet = true;
        foreach (var figure in Named(name).Measure())
        {
            Console.WriteLine(figure);
            // No early exit: the figures after a missed one are still measured and printed.
            allMet &= figure.IsMet;
        }

        return allMet ? 0 : Missed;
    }

    private static Benchmark Named(string name) =>
        (Benchmark)Activator.CreateInstance(Benchmarks.Single(type => type.Name == name))!;
}
