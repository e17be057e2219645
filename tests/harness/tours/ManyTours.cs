namespace Tideward.Harness.Tours;

/// <summary>
/// Plays tours side by side, each with a game of its own. A few processes share them, since it takes longer to start one than to
/// play many a tour. With a window each has a process of its own: what a game finds loaded already shifts its pictures.
/// </summary>
internal static class ManyTours
{
    /// <summary>What a child process is started with.</summary>
    public const string PlayerCommand = "tour-player";

    /// <summary>The failures come last, and then both counts in the words of <c>dotnet test</c>.</summary>
    public static bool Play(string[] paths, string folder, string[] flags)
    {
        var failures = new List<string>();
        foreach (var (hasPassed, output) in Jobs.Run(paths, path => Ask(new(path, FolderOf(path), flags))))
        {
            if (hasPassed)
                Console.Write(output);
            else
                failures.Add(output);
        }

        failures.ForEach(Console.Write);
        var result = failures.Count == 0 ? "Passed" : "Failed";
        Console.WriteLine($"{result}! - Failed: {failures.Count}, Passed: {paths.Length - failures.Count}, Total: {paths.Length}");
        return failures.Count == 0;

        string FolderOf(string path) => Path.Combine(folder, Path.GetFileNameWithoutExtension(path));
    }

    /// <summary>The child process of a single tour.</summary>
    public static int Serve(string path, string folder, string[] flags) => Jobs.Tell(Play(new(path, folder, flags)));

    /// <summary>The child process of one after the other.</summary>
    public static int Serve() => Jobs.Serve<Question, Answer>(Play);

    private static Answer Ask(Question tour) => tour.Flags.Contains("--headless")
        ? Jobs.AskWorker<Question, Answer>(PlayerCommand, tour)
        : Jobs.Ask<Answer>([PlayerCommand, tour.Path, tour.Folder, .. tour.Flags]);

    private static Answer Play(Question tour)
    {
        var (console, errors) = (Console.Out, Console.Error);
        using var output = new StringWriter();
        var writer = TextWriter.Synchronized(output);
        Console.SetOut(writer);
        Console.SetError(writer);
        try
        {
            return new(TourRunner.Run([tour.Path, tour.Folder, .. tour.Flags]) == 0, $"{output}");
        }
        catch (Exception failure)
        {
            return new(false, $"{output}{tour.Path}: {failure}\n");
        }
        finally
        {
            Console.SetOut(console);
            Console.SetError(errors);
        }
    }

    private sealed record Question(string Path, string Folder, string[] Flags);

    private sealed record Answer(bool HasPassed, string Output);
}
