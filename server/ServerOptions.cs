using System.Globalization;
using Tideward.Engine.Platform;

namespace Tideward.Server;

/// <summary>How a server is set up: the folder of its database, and the built content that holds its tables.</summary>
public sealed record ServerOptions(string DataFolder, string ContentFolder)
{
    internal const string Usage =
        $"DATA_FOLDER CONTENT_FOLDER [{SeedFlag} N] [{SkipTutorialFlag}] [{RehearsalFlag}] [{ClockFlag} 2030-01-07T12:00+08:00]";
    private const string SeedFlag = "--seed";
    private const string SkipTutorialFlag = "--skip-tutorial";
    private const string RehearsalFlag = "--rehearsal";
    private const string ClockFlag = "--clock";

    /// <summary>Makes drops and missions repeatable. Tokens never depend on it.</summary>
    public int? Seed { get; init; }

    /// <summary>Whether new players start with every guide group behind them.</summary>
    public bool SkipTutorial { get; init; }

    /// <summary>Obeys the script that plays the game: see <see cref="Server.Rehearsal"/>.</summary>
    public bool Rehearsal { get; init; }

    /// <summary>A server in a process of its own begins at the moment that this one shows, and runs on in real time.</summary>
    public TimeProvider Clock { get; init; } = Device.Clock;

    internal static ServerOptions? Parse(string[] args) => args switch
    {
        [.. var rest, ClockFlag, var text] when DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, out var moment) =>
            Parse(rest) is { } options ? options with { Clock = new SetClock(moment) } : null,
        [.. var rest, RehearsalFlag] => Parse(rest) is { } options ? options with { Rehearsal = true } : null,
        [.. var rest, SkipTutorialFlag] => Parse(rest) is { } options ? options with { SkipTutorial = true } : null,
        [var data, var content, SeedFlag, var text] when int.TryParse(text, out var seed) => new(data, content) { Seed = seed },
        [var data, var content] => new(data, content),
        _ => null,
    };

    internal IEnumerable<string> ToArguments()
    {
        List<string> args = [DataFolder, ContentFolder];
        if (Seed is { } seed)
            args.AddRange(SeedFlag, seed.ToString());
        if (SkipTutorial)
            args.Add(SkipTutorialFlag);
        if (Rehearsal)
            args.Add(RehearsalFlag);
        if (Clock != TimeProvider.System)
            args.AddRange(ClockFlag, $"{Clock.GetLocalNow():O}");
        return args;
    }
}
