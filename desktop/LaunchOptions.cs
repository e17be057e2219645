namespace Tideward.Desktop;

/// <summary>What the program is started with.</summary>
public sealed record LaunchOptions
{
    public const string ProvingGround = "ProvingGround";

    public const string Usage = """
        Options:
          --proving-ground   show the proving ground in place of the game
          --scene NAME       show any one scene in place of the game
          --size 1920x1080   the size of the window
          --data FOLDER      where settings and saves are kept
          --skip-tutorial    a new player starts with the tutorial behind her
          --console          a button opens the developers' console
          --one-frame        end after the first drawn frame
        """;

    /// <summary>A scene to show alone, without starting the game.</summary>
    public string? Scene { get; init; }

    public int Width { get; init; } = 1136;
    public int Height { get; init; } = 640;

    /// <summary>Whether the game opens in the size that the player chose, whatever the two above say.</summary>
    public bool SizeFromSettings { get; init; }

    public string? DataFolder { get; init; }
    public bool OneFrame { get; init; }
    public bool HasConsole { get; init; }
    public bool Headless { get; init; }
    public bool SkipTutorial { get; init; }

    /// <summary>Makes the server's drops and missions repeatable.</summary>
    public int? Seed { get; init; }

    /// <summary>A script plays, not a person: see <see cref="Host.Windowed"/>.</summary>
    public bool Scripted { get; init; }

    /// <summary>The server lives in this process and answers within the frame, and nothing else is left to threads either.</summary>
    public bool Repeatable { get; init; }

    /// <summary>Null when the arguments are not understood.</summary>
    public static LaunchOptions? Parse(ReadOnlySpan<string> arguments) => arguments switch
    {
        [] => new LaunchOptions { SizeFromSettings = true },
        ["--proving-ground", .. var rest] when Parse(rest) is { } others => others with { Scene = ProvingGround },
        ["--scene", var name, .. var rest] when Parse(rest) is { } others => others with { Scene = name },
        ["--data", var folder, .. var rest] when Parse(rest) is { } others => others with { DataFolder = folder },
        ["--console", .. var rest] when Parse(rest) is { } others => others with { HasConsole = true },
        ["--one-frame", .. var rest] when Parse(rest) is { } others => others with { OneFrame = true },
        ["--skip-tutorial", .. var rest] when Parse(rest) is { } others => others with { SkipTutorial = true },
        ["--size", var size, .. var rest] => Parse(rest)?.Sized(size),
        _ => null,
    };

    private LaunchOptions? Sized(string size) =>
        size.Split('x') is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height)
            && width > 0 && height > 0
            ? this with { Width = width, Height = height, SizeFromSettings = false }
            : null;
}
