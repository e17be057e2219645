/*
 * Reads the command line, plays the tours it names and returns an exit code: 0 when all passed, 1
 * when one failed, 2 when the words or paths can't be used. Several paths go to ManyTours, the
 * files of one folder share games, and a single file gets its own. A failure travels up as a
 * string, with null for success, from PlayLine through Play to Passes, which prints it. An
 * included file goes through Play in the same Tour, so it carries on from where the lines before
 * it left the game.
 */
using System.Globalization;

namespace Tideward.Harness.Tours;

/// <summary>Plays a tour file line by line. The first step that fails, or logs an error, ends it.</summary>
public static class TourRunner
{
    public const string Usage = "tour FILE|FOLDER… OUT [--data DIR] [--seed N] [--speed N] [--headless] [--record] [--jobs N]";

    private const int MostRounds = 30;

    public static int Run(string[] words)
    {
        // The last word before the flags is the output folder: "a.tour out --seed 3" gives the
        // path a.tour, the folder out and two words of flags.
        string[] places = [.. words.TakeWhile(word => !word.StartsWith("--"))];
        var flags = words[places.Length..];
        if (places.Length < 2 || !TourOptions.TryParse(flags, out var options))
        {
            Console.Error.WriteLine($"usage: {Usage}");
            return 2;
        }

        var (paths, folder) = (places[..^1], places[^1]);
        if (Array.Find(paths, path => !Path.Exists(path)) is { } missing)
        {
            Console.Error.WriteLine($"There is no tour {missing}.");
            return 2;
        }

        if (paths is not [var path])
        {
            Jobs.Count = options.Jobs;
            // The flags go on as words, not as the parsed options.
            return ManyTours.Play(paths, folder, flags) ? 0 : 1;
        }

        if (Directory.Exists(path))
            return PlayFolder(path, folder, options) ? 0 : 1;
        using var tour = new Tour(options, folder);
        return Passes(tour, path) ? 0 : 1;
    }

    /// <summary>Returns where and why it failed, or null.</summary>
    internal static string? Play(Tour tour, string file) => !File.Exists(file) ? $"there is no {file}" : File.ReadLines(file)
        .Select((line, index) => PlayLine(tour, file, line.Trim()) is { } failure ? $"{file}:{index + 1}: {failure}" : null)
        .FirstOrDefault(failure => failure is not null);

    /// <summary>The tours of a folder share a game until one fails, since a start takes longer than a widget's tour.</summary>
    private static bool PlayFolder(string path, string folder, TourOptions options)
    {
        // Ordinal order doesn't depend on the culture, which matters because files that share a
        // game build on each other's state.
        Queue<string> files = new(Directory.GetFiles(path, "*.tour", SearchOption.AllDirectories).Order(StringComparer.Ordinal));
        var allPassed = true;
        while (files.Count > 0)
        {
            // Disposed of at the end of each turn, before the next game starts. If the second of
            // three files fails, the first two shared a game and the third gets a new one.
            using var tour = new Tour(options, folder);
            var passed = true;
            while (passed && files.TryDequeue(out var file))
            {
                tour.Folder = Path.Combine(folder, Path.GetFileNameWithoutExtension(file));
                passed = Passes(tour, file);
            }

            allPassed &= passed;
        }

        return allPassed;
    }

    private static bool Passes(Tour tour, string file)
    {
        Directory.CreateDirectory(tour.Folder);
        // Play reads lazily, so no line after the failed one is played. A failure in an included
        // file names both places, as in "a.tour:3: b.tour:7: …".
        if (Play(tour, file) is { } failure)
        {
            // Printed before Look, so the reason is out even if that throws.
            Console.Error.WriteLine(failure);
            tour.Look("failed");
            return false;
        }

        Console.WriteLine($"{Path.GetFileName(file)}: played to its end");
        return true;
    }

    /// <summary>
    /// The forms are tried in order, and what fits none of the first three goes to the tour as a
    /// step. Words are split at single spaces, so an include with two spaces or a name with a space
    /// in it is not taken as one.
    /// </summary>
    private static string? PlayLine(Tour tour, string file, string line) => line.Split(' ') switch
    {
        [""] or [['#', ..], ..] => null,
        ["include", var name] => Play(tour, Beside(file, name)),
        ["include", var name, "until", .. var goal] => Repeat(tour, Beside(file, name), goal),
        _ => tour.Play(line) is { } failure ? $"{line}: {failure}" : null,
    };

    private static string? Repeat(Tour tour, string file, string[] goal)
    {
        // The goal is tested before each round: one already reached plays nothing, and one reached
        // by the 30th round still counts.
        for (var round = 0; !tour.HasReached(goal); round++)
        {
            if (round == MostRounds)
                return $"{string.Join(' ', goal)} was not reached in {MostRounds} rounds";
            if (Play(tour, file) is { } failure)
                return failure;
        }

        return null;
    }

    /// <summary>
    /// Names are relative to the including file, not to the working directory; a rooted name is
    /// taken as it is.
    /// </summary>
    private static string Beside(string file, string name) => Path.Combine(Path.GetDirectoryName(file)!, name);
}

/// <summary>The flags of a tour. Without a folder it begins with a new player, and without a speed it runs as fast as it can.</summary>
internal sealed record TourOptions(
    string? DataFolder = null, bool Headless = false, bool Record = false, int Seed = 1, float Speed = float.MaxValue, int Jobs = 4)
{
    /// <summary>At the speed of a player the server and the threads work beside the frames, as they do for her.</summary>
    public bool IsRepeatable => Headless || Speed == float.MaxValue;

    /// <summary>
    /// Takes one flag from the front and leaves the rest to itself, then sets its own value on the
    /// result. So the first of two equal flags wins: "--seed 1 --seed 2" gives 1. One unknown flag
    /// or bad value makes the whole parse fail. Speed must be above 0 because the clock divides by
    /// it.
    /// </summary>
    public static bool TryParse(ReadOnlySpan<string> flags, out TourOptions options)
    {
        var parsed = flags switch
        {
            [] => new TourOptions(),
            ["--data", var folder, .. var rest] when TryParse(rest, out var others) => others with { DataFolder = folder },
            ["--headless", .. var rest] when TryParse(rest, out var others) => others with { Headless = true },
            ["--record", .. var rest] when TryParse(rest, out var others) => others with { Record = true },
            ["--seed", var text, .. var rest] when int.TryParse(text, out var seed) && TryParse(rest, out var others) =>
                others with { Seed = seed },
            ["--speed", var text, .. var rest] when float.TryParse(text, CultureInfo.InvariantCulture, out var speed)
                && speed > 0 && TryParse(rest, out var others) => others with { Speed = speed },
            ["--jobs", var text, .. var rest] when int.TryParse(text, out var jobs) && jobs > 0
                && TryParse(rest, out var others) => others with { Jobs = jobs },
            _ => null,
        };
        // After a failure the caller gets the defaults, never null, and must go by the returned
        // value.
        options = parsed ?? new TourOptions();
        return parsed is not null;
    }
}
