using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Tideward.Harness.Tours.Arrows;

namespace Tideward.Harness.Tours;

/// <summary>The running game of a tour, and the meaning of each step. The game starts with the first step.</summary>
internal sealed class Tour(TourOptions options, string folder) : IDisposable
{
    private const float WaitSeconds = 20;
    private const float GlanceSeconds = 3;
    private const float DragSeconds = 0.3f;
    private const float StrokeSeconds = 0.3f;

    private readonly ConcurrentQueue<LogEntry> errors = new();
    private readonly DirectoryInfo? freshFolder = options.DataFolder is null ? Directory.CreateTempSubdirectory("tideward-tour-") : null;
    private readonly TurnedClock calendar = new();
    private readonly TourFit fit = new();
    private Launcher? launcher;
    private SoundMeter? meter;
    private LaunchOptions launch = null!;
    private TourClock clock = null!;
    private TourHand hand = null!;
    private int filmedFrames, framesPerPicture, filmedPictures, launches;

    /// <summary>
    /// The player's salt crystals before the last step, if that pressed Enter or Space. Steps that only look don't count.
    /// </summary>
    private int? saltAtStroke;

    /// <summary>Hears the milliseconds of own work of every frame.</summary>
    public event Action<double>? FramePassed;

    /// <summary>Hears of each stage of the story that a player who follows has left behind.</summary>
    public event Action<FollowedStage>? StageFollowed;

    /// <summary>What a player who follows has been taught, by the last step that had her follow.</summary>
    public IEnumerable<HeardLesson> LessonsFollowed { get; private set; } = [];

    /// <summary>Where the pictures go.</summary>
    public string Folder { get; set; } = folder;

    public static string OpenPages() =>
        string.Join(", ", OLUIPage.allPages.Where(page => page.isActive()).Select(page => page.GetType().Name));

    /// <summary>Returns why the step failed, or null.</summary>
    public string? Play(string step)
    {
        try
        {
            var words = step.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (launcher is null && Start(words))
                return LoggedError();
            if (!IsLook(words[0]))
                saltAtStroke = words is ["key", "Enter" or "Space", ..] ? Salt : null;
            Do(words, step[words[0].Length..].Trim());
            if (Salt < saltAtStroke)
                throw new TourFailure("a stroke of a key has spent salt crystals");
            return LoggedError();
        }
        catch (Exception failure) when (failure is TourFailure or IOException)
        {
            return LoggedError() is { } cause ? $"{failure.Message}; {cause}" : failure.Message;
        }
    }

    public bool HasReached(string[] goal) => Goal(goal).Mismatch() is null;

    public void Look(string name) => launcher?.Host.SaveScreenshot(Path.Combine(Folder, $"{name}.png"));

    /// <summary>What the window shows, rows from the top down.</summary>
    public Rgba[] ReadPixels() => launcher!.Host.ReadPixels();

    public void Dispose()
    {
        Log.Written -= Note;
        launcher?.Dispose();
        if (meter is not null)
            Console.Write(meter.Report());
        freshFolder?.Delete(recursive: true);
    }

    private static int? Salt => ServerManager.IsPlaying ? DataTools.GetCrystal() : null;

    private static bool IsLook(string step) =>
        step is "wait" or "gone" or "until" or "sees" or "lacks" or "reads" or "fits" or "look" or "seconds";

    /// <summary>Says whether the step did no more than tell how to start.</summary>
    private bool Start(string[] words)
    {
        Log.Written += Note;
        Device.Clock = calendar;
        Rng.Seed(options.Seed);
        Whim.Seed(options.Seed);
        Launch(new LaunchOptions
        {
            Scene = words switch
            {
                ["scene" or "console", var scene] => scene,
                ["widget", _] => "Gallery",
                _ => null,
            },
            HasConsole = words is ["console", _],
            SkipTutorial = words is ["skip-tutorial"],
            Headless = options.Headless,
            Scripted = true,
            Repeatable = options.IsRepeatable,
            Seed = options.Seed,
            DataFolder = options.DataFolder ?? freshFolder!.FullName,
        });
        return words is ["scene" or "console", _] or ["skip-tutorial"];
    }

    /// <summary>A game that runs already is ended first, with its server; their data stays.</summary>
    private void Launch(LaunchOptions how)
    {
        launcher?.Host.Finish();
        launcher?.Dispose();
        World.Reset();
        if (options.Record)
            AudioDevice.Record(Path.Combine(Folder, $"sound-{++launches}"), meter ??= new SoundMeter());
        launch = how;
        launcher = Launcher.Start(how);
        clock = new TourClock(launcher.Host, calendar, options.Speed);
        clock.FramePassed += work =>
        {
            FramePassed?.Invoke(work);
            Film();
            fit.Watch();
            if (Game.battle is { levelController.levelStatus: LevelStatus.Running } battle)
                hand.Fighter?.Work(battle);
            else
                hand.Fighter?.LetGo();
        };
        hand = new TourHand(clock);
        clock.Frame();
    }

    private void Do(string[] words, string text)
    {
        Action step = words switch
        {
            ["wait", var page, .. var rest] =>
                () => Await(() => TourValues.PageOf(page) is { IsIdle: true } && Pointer.Enabled, rest),
            ["gone", var page, .. var rest] => () => Await(() => TourValues.PageOf(page) is null, rest),
            ["widget", var name] => () => ShowWidget(name),
            ["until", .. var goal] => () => Pursue(goal, meanwhile: null),
            ["tap", var names, "until", .. var goal] => () => Pursue(goal, () => hand.TapAny(names.Split('|'))),
            ["key", var keys, "until", .. var goal] =>
                () => Pursue(goal, () => Array.ForEach(keys.Split('|'), key => hand.StrikeIfHeard(key, StrokeSeconds))),
            ["tap", var name] => () => hand.Hold(name, 0),
            ["dial", var value] => () => Dial(TourValues.Read(value)),
            ["hold", var name, var seconds] => () => hand.Hold(name, Number(seconds)),
            ["press", var name] => () => hand.Press(name),
            ["release"] => hand.Release,
            ["drag", var name, var x, var y, .. var rest] =>
                () => hand.Drag(name, new Vector2(Number(x), Number(y)), Number(rest, DragSeconds)),
            ["pull", var name, var x, var y] => () => hand.Pull(name, new Vector2(Number(x), Number(y)), DragSeconds),
            ["touch", var node] => () => hand.Lead(node, node, 0),
            ["lead", var from, var to] => () => hand.Lead(from, to, DragSeconds),
            ["wheel", var name, var notches] => () => hand.Wheel(name, Number(notches)),
            ["key", var key, .. var rest] => () => hand.StrikeInTurn(key, Number(rest, 0)),
            ["stick", var x, var y, var seconds, .. var button] =>
                () => hand.TiltSticks(new(Number(x), Number(y)), Vector2.Zero, Number(seconds), button.FirstOrDefault()),
            ["aim", var x, var y, var seconds, var button] =>
                () => hand.TiltSticks(Vector2.Zero, new(Number(x), Number(y)), Number(seconds), button),
            ["leap", var name] => () => new TourPad(clock, hand).LeapTo(name),
            ["type", _, ..] => () => hand.Type(text),
            ["sees", _, ..] => () => clock.Await(() => Missing(text), GlanceSeconds),
            ["reads", var name, _, ..] => () => clock.Await(() => Misread(name, text[name.Length..].Trim()), GlanceSeconds),
            ["lacks", _, ..] => () => clock.Await(() => Missing(text) is null ? "it is still there" : null, GlanceSeconds),
            ["won", .. var stages] => () => Array.ForEach(stages, stage => new Shortcut(clock).Win((int)Number(stage))),
            ["give", var goods, var count] => () => new Shortcut(clock).Give((int)Number(goods), (int)Number(count)),
            ["give", var piece, var count, var quality] => () =>
                new Shortcut(clock).Give((int)Number(piece), (int)Number(count), Enum.Parse<WidgetQualityType>(quality)),
            ["harbour"] => () => new Shortcut(clock).OpenHarbour(),
            ["harbour", var level] => () => new Shortcut(clock).OpenHarbour((int)Number(level)),
            ["teams"] => () => new Shortcut(clock).FillTeams(),
            ["crew"] => () => new Shortcut(clock).FillHarbour(),
            ["map", var stage] => () => new Shortcut(clock).OpenMap((int)Number(stage)),
            ["grow"] => Grow,
            ["hands", var name] =>
                () => hand.Fighter = Hands.Named(name) ?? throw new TourFailure("there are no such hands"),
            ["travel", var stage] => () => new TourTraveller(clock, hand).TravelTo((int)Number(stage)),
            ["follow", var stage] => () => Follow((int)Number(stage)),
            ["live", var days] => () => new TourMonth(clock, new(clock), options.Seed).Live((int)Number(days)),
            ["plan"] => () => new TourSquads(clock, hand).Play(),
            ["plan", "hasty"] => () => new TourSquads(clock, hand).Play(isHasty: true),
            ["plan", var order] => () => new TourSquads(clock, hand, (int)Number(order)).Play(),
            ["later", var hours] => () => new Shortcut(clock).SkipHours(Number(hours)),
            ["date", var date] when date.Split('-') is [var month, var day] =>
                () => new Shortcut(clock).SkipTo((int)Number(month), (int)Number(day)),
            ["newcomer"] => () => new Shortcut(clock).BeNewcomer(),
            ["lessons", .. var lessons] => () => TourPupil.Forget(lessons.Select(lesson => (int)Number(lesson))),
            ["learn", var lesson, .. var pad] => () =>
                new TourPupil(clock, hand).Learn((int)Number(lesson), step => Look($"{lesson}-{step}"), pad is ["pad"]),
            ["monkey", var seconds] => () => new TourMonkey(new(options.Seed), Play).Play(Number(seconds)),
            ["dots"] => () => new TourErrands(hand, Play).Run(),
            ["crawl", var seconds] => () => Crawl(seconds, null),
            ["crawl", var seconds, "turns"] => () => Crawl(seconds, TourCrawler.NextDay),
            ["crawl", var seconds, "waits"] => () => Crawl(seconds, TourCrawler.Later),
            ["restart"] => () => Launch(launch),
            ["restart", var days] => () => RestartLater(Number(days)),
            ["crash"] => () => launcher!.Server!.Kill(),
            ["fits"] => () => clock.Await(fit.Fault, GlanceSeconds),
            ["look", var name] => () => Look(name),
            ["film", var seconds] => () => framesPerPicture = (int)MathF.Round(Number(seconds) / TourClock.FrameSeconds),
            ["seconds", var seconds] => () => clock.Pass(Number(seconds)),
            ["away"] => () => App.HasFocus = false,
            ["away", "minimised"] => LeaveMinimised,
            ["back"] => ComeBack,
            ["resize", var width, var height] => () => Resize((int)Number(width), (int)Number(height)),
            ["drawing", ("on" or "off") and var state] => () => clock.DrawsEveryFrame = state == "on",
            ["times", var name] => () => Console.WriteLine($"{name}: {clock.TakeTimes()}"),
            ["uptime"] => () =>
                Console.WriteLine($"uptime {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00}"),
            ["scene" or "console", _] or ["skip-tutorial"] => throw new TourFailure("only as the first step"),
            _ => throw new TourFailure("this is no step; see tests/README.md"),
        };
        step();
    }

    /// <summary>Somebody has set the machine's clock meanwhile.</summary>
    private void RestartLater(float days)
    {
        launcher?.Dispose();
        launcher = null;
        calendar.Now = calendar.Now.AddDays(days);
        Launch(launch);
    }

    private void Await(Func<bool> condition, string[] seconds) =>
        clock.Await(() => condition() ? null : $"the open pages are [{OpenPages()}]", Number(seconds, WaitSeconds));

    private void Pursue(string[] words, Action? meanwhile)
    {
        var (mismatch, seconds) = Goal(words);
        clock.Await(mismatch, seconds, meanwhile);
    }

    private void ShowWidget(string name)
    {
        if (!GalleryView.Widgets.Contains(name))
            throw new TourFailure("the gallery has no such widget");
        // The ripples and effects of the tour before it fade meanwhile.
        clock.Pass(1);
        Await(() => OLUIPage.GetUIPage<GalleryPage>() is { IsIdle: true } && Pointer.Enabled, []);
        OLUIPage.GetUIPage<GalleryPage>()!.ui.Show(name);
        clock.Frame();
    }

    private void Grow()
    {
        using var growth = new TourGrowth(new(clock));
        growth.Grow();
    }

    private void Follow(int stage)
    {
        if (DataCenter.Data.User is null)
            throw new TourFailure("nobody has signed in yet");
        var road = new FollowedRoad();
        road.Passed += Console.WriteLine;
        road.Passed += StageFollowed;
        var follower = new TourFollower(clock, hand, road);
        LessonsFollowed = follower.Lessons.All;
        follower.FollowTo(stage);
        Console.WriteLine(follower.Lessons);
    }

    /// <summary>With days that turn it goes another way.</summary>
    private void Crawl(string seconds, Func<DateTime, DateTime>? staysUntil) =>
        new TourCrawler(new(options.Seed + (staysUntil is null ? 0 : 1)), hand, Play, staysUntil).Crawl(Number(seconds));

    private void Film()
    {
        if (framesPerPicture > 0 && filmedFrames++ % framesPerPicture == 0)
            Look($"film-{++filmedPictures:0000}");
    }

    private static void LeaveMinimised()
    {
        App.HasFocus = false;
        App.SendToBackground();
    }

    private static void ComeBack()
    {
        App.BringBack();
        App.HasFocus = true;
    }

    private void Resize(int width, int height)
    {
        launcher!.Host.Resize(width, height);
        clock.Frame();
    }

    private void Dial(double? number)
    {
        foreach (var digit in $"{number:0}")
            hand.Hold($"Key{digit}", 0);
    }

    private void Note(LogEntry entry)
    {
        if (entry.IsFailure)
            errors.Enqueue(entry);
    }

    private string? LoggedError() => errors.TryPeek(out var entry) ? $"the game logged an error: {entry.Message}" : null;

    /// <summary>Reads <c>VALUE [&gt;= N] [SECONDS]</c>.</summary>
    private static (Func<string?> Mismatch, float Seconds) Goal(string[] words) => words switch
    {
        [var name, [('=' or '!' or '<' or '>'), ..] sign, var value, .. var rest] =>
            (() => TourValues.Mismatch(name, sign, Number(value)), Number(rest, WaitSeconds)),
        [var name, .. var rest] => (() => TourValues.Mismatch(name, "!=", 0), Number(rest, WaitSeconds)),
        [] => throw new TourFailure("until what?"),
    };

    private static string? Missing(string text) =>
        ScreenQuery.Texts().Any(shown => shown.Contains(text)) ? null : $"it reads [{string.Join(" | ", ScreenQuery.Texts())}]";

    private static string? Misread(string name, string text) =>
        ScreenQuery.Find(name).FirstOrDefault()?.Node.Get<Label>()?.PlainText is var shown && shown == text
            ? null
            : $"it reads [{shown}]";

    private static float Number(string[] words, float otherwise) => words is [] ? otherwise : Number(string.Join(' ', words));

    private static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new TourFailure($"\"{word}\" is no number");
}
