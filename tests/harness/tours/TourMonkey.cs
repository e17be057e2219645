/*
 * Drives the game with random input for a stretch of game time, in outings that each end with a
 * walk back to the main page. Act draws one gesture, which goes through InputFeed, App or a tour
 * step. Pass is where the time in passed advances: it plays a "seconds" step and then checks that
 * the game still takes taps and that no item count is negative. The choices come from the shared
 * dice, so one more draw anywhere changes all that follows. A failure throws with the trail of the
 * latest actions.
 */
using Tideward.Features.Garage;

namespace Tideward.Harness.Tours;

/// <summary>
/// Plays without sense: taps, drags, keys, windows of any size, and a game that is ended at any moment. It fails when the game
/// stops answering, when the player owes something, and when she can't get home any more.
/// </summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
internal sealed class TourMonkey(Random dice, Func<string, string?> play)
{
    private const float TouchSeconds = 0.05f, LongSeconds = 0.8f;
    /// <summary>
    /// In seconds of passed: how long taps may stay impossible, how long the way home may take, and
    /// how long an outing lasts before it.
    /// </summary>
    private const float DeafSeconds = 60, ReturnSeconds = 900, OutingSeconds = 240;
    private const int Remembered = 60, Curiosity = 6, DeepestPage = 8;

    /// <summary>
    /// Repeated keys are weights: Escape comes up 3 times in 25, and Enter twice.
    /// </summary>
    private static readonly Key[] KnownKeys =
    [
        Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Space, Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.U,
        Key.I, Key.O, Key.H, Key.R, Key.Q, Key.P, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Tab,
    ];

    private static readonly string[] Sizes = ["1136 640", "800 600", "1920 1080", "2560 1080", "640 480", "1024 1366"];

    private readonly Queue<string> trail = [];
    /// <summary>
    /// Counted by node path, so controls with the same path share a count.
    /// </summary>
    private readonly Dictionary<string, int> taps = [];
    private readonly HashSet<string> pages = [];
    /// <summary>
    /// Both are in seconds that Pass has played; deafSince is the value of passed when the pointer
    /// was last seen free.
    /// </summary>
    private float passed, deafSince;

    private static bool IsHome =>
        OLUIPage.GetUIPage<MainPage>() is { IsIdle: true } home && OLUIPage.GetLastPage() == home && Pointer.Enabled;

    /// <summary>
    /// The field passed is not set back here, so the limit counts from the creation of the monkey.
    /// The last outing is cut at the limit, but the way home after it may go beyond.
    /// </summary>
    public void Play(float seconds)
    {
        while (passed < seconds)
        {
            var outing = passed + OutingSeconds;
            while (passed < Math.Min(outing, seconds))
                Act();
            GoHome();
        }

        Console.WriteLine($"The monkey has tapped {taps.Count} things, on {string.Join(", ", pages.Order())}.");
    }

    /// <summary>The back key leads home, except where the game wants an answer first.</summary>
    private void GoHome()
    {
        // The start stays the same through all rounds, so the limit covers the whole way. Each
        // round tries the back key up to 8 times, then up to 8 taps for a page that the key
        // doesn't close.
        for (var start = passed; !IsHome;)
        {
            if (passed > start + ReturnSeconds)
                Fail($"no way leads home from [{Tour.OpenPages()}], which reads [{string.Join(" | ", ScreenQuery.Texts())}]");
            for (var depth = 0; depth < DeepestPage && !IsHome; depth++)
            {
                Strike(OLUIPage.GetLastPage() is LoginPage ? Key.Enter : Key.Escape);
                Pass(1);
            }

            // The hangar cannot be left while a mecha lacks a piece.
            if (OLUIPage.GetLastPage() is GaragePage)
                DataCenter.Data.WidgetGroup.Keys.ToList().ForEach(mecha => ServerManager.AutoEquip(mecha));
            for (var answers = 0; answers < DeepestPage && !IsHome; answers++)
                TapSomething();
        }

        Note("home");
    }

    private void Act()
    {
        // Each bound takes what those above it left: rolls 550 to 599 are a double tap, 5 % of
        // all.
        switch (dice.Next(1000))
        {
            case < 550:
                TapSomething();
                break;
            case < 600:
                // Chosen once, so both taps land on the same spot even if the first one moved or
                // closed the control.
                var twice = Choose();
                Tap(twice, TouchSeconds);
                Tap(twice, TouchSeconds);
                break;
            case < 640:
                Tap(Choose(), LongSeconds);
                break;
            case < 720:
                Drag();
                break;
            case < 900:
                Strike(KnownKeys[dice.Next(KnownKeys.Length)]);
                break;
            case < 930:
                Strike(Enum.GetValues<Key>()[dice.Next(Enum.GetValues<Key>().Length)]);
                break;
            case < 950:
                Note("wheel");
                InputFeed.Scroll(dice.Next(-5, 6));
                break;
            case < 965:
                Note("type");
                InputFeed.Type(dice.Next(2) == 0 ? "海 <b>'\";--" : "-99999999999");
                break;
            case < 980:
                Step($"resize {Sizes[dice.Next(Sizes.Length)]}");
                break;
            case < 985:
                Note("away");
                App.SendToBackground();
                Pass(1);
                App.BringBack();
                break;
            // When the guard fails, rolls 985 to 991 drop to the next case, so without a user or
            // away from home they restart or crash the game.
            case < 992 when DataCenter.Data.User is not null && IsHome:
                Step($"later {dice.Next(1, 40)}");
                break;
            case < 994:
                Step(dice.Next(2) == 0 ? "restart" : "crash");
                break;
            default:
                Pass(dice.Next(10));
                break;
        }

        Pass(dice.Next(4) == 0 ? dice.NextSingle() * 3 : dice.NextSingle() * 0.3f);
    }

    private void TapSomething() => Tap(Choose(), TouchSeconds);

    /// <summary>Mostly the control that was tapped least of a few within reach, now and then any spot of the window.</summary>
    private Vector2 Choose()
    {
        var graphics = ScreenQuery.Graphics().Where(graphic => graphic.Hittable).ToArray();
        // Shuffled before a few are taken, so that chance picks the candidates and settles ties:
        // of six with the counts 2, 0, 1, 0, 3 and 1, the first with 0 is chosen.
        dice.Shuffle(graphics);
        var controls = graphics.Where(graphic => graphic.Node.GetAbove<IClickHandler>() is not null
            && ScreenQuery.Obstacle(graphic.Box) is null);
        // With nothing within reach MinBy gives null, and a random spot is used, as it is in one
        // roll of 8 anyway.
        if (dice.Next(8) > 0 && controls.Take(Curiosity).MinBy(control => taps.GetValueOrDefault(control.Node.Path)) is { } found)
        {
            var path = found.Node.Path;
            taps[path] = taps.GetValueOrDefault(path) + 1;
            Note(path);
            return ScreenQuery.VisibleRect(found.Box).Center;
        }

        var spot = new Vector2(dice.Next(Screen.Width), dice.Next(Screen.Height));
        Note($"{spot} {HitTest.Top(spot)?.Node.Path}");
        return spot;
    }

    private void Tap(Vector2 spot, float seconds)
    {
        // Time passes while the pointer is down, so the game has frames in which it is held, and
        // again after the release, before the next gesture begins.
        InputFeed.MovePointer(spot);
        InputFeed.PressPointer();
        Pass(seconds);
        InputFeed.ReleasePointer();
        Pass(TouchSeconds);
    }

    private void Drag()
    {
        var from = Choose();
        var way = new Vector2(dice.Next(-400, 401), dice.Next(-300, 301));
        Note($"drag by {way}");
        InputFeed.MovePointer(from);
        InputFeed.PressPointer();
        // The way is covered in sixths, so 300 to the right is 50 every 0.05 s, and the last move
        // ends at the full distance.
        for (var part = 1; part <= 6; part++)
        {
            Pass(TouchSeconds);
            InputFeed.MovePointer(from + way * part / 6);
        }

        if (dice.Next(10) == 0)
            Strike(Key.Escape);
        InputFeed.ReleasePointer();
        Pass(TouchSeconds);
    }

    private void Strike(Key key)
    {
        Note(key.ToString());
        InputFeed.Press(key);
        Pass(dice.Next(6) == 0 ? LongSeconds : TouchSeconds);
        InputFeed.Release(key);
        Pass(TouchSeconds);
    }

    private void Step(string step)
    {
        // Noted before it is played, so that the trail of a failure ends with the step that caused
        // it. The time that a step takes is not added to passed.
        Note(step);
        if (play(step) is { } failure)
            Fail(failure);
    }

    private void Pass(float seconds)
    {
        // A gesture may have made the game ask to quit, so it is started again before more time is
        // played.
        if (App.QuitRequested)
            Step("restart");
        // Invariant, so that the fraction has a point under any culture. It is played without a
        // note, or the waits would push the actions out of the trail.
        if (play(FormattableString.Invariant($"seconds {seconds}")) is { } failure)
            Fail(failure);
        passed += seconds;
        pages.UnionWith(OLUIPage.allPages.Where(page => page.isActive()).Select(page => page.name));
        // Looked at only when a pass ends. If the pointer was last free at 100 s, the first pass
        // that ends later than 160 s without finding it free fails.
        if (Pointer.Enabled && !OLUIRoot.Create().hidingTransition.isRunning)
            deafSince = passed;
        if (passed > deafSince + DeafSeconds)
            Fail($"nothing can be tapped for {DeafSeconds} s on [{Tour.OpenPages()}]");
        if (DataCenter.Data.Items.Values.FirstOrDefault(item => item.Num < 0) is { } debt)
            Fail($"the player owes {debt.Num} of {debt.Id}");
    }

    private void Note(string action)
    {
        if (trail.Count == Remembered)
            trail.Dequeue();
        trail.Enqueue($"{passed:0.0} {action}");
    }

    private void Fail(string failure) => throw new TourFailure($"{failure}\nafter\n  {string.Join("\n  ", trail)}\n");
}
