/*
 * Acts at random on the running game for a given time, and lets its checks find what breaks. Play
 * alternates outings of about 240 seconds, filled by Act, with GoHome, which must reach the main
 * page again. Taps and drags get their spot from Choose. Time moves through Pass, which looks
 * after each wait whether the game still answers and whether an item count has gone below zero.
 * Tap counts and the trail of last steps live in the base class, so a failure can tell what led to
 * it.
 */
using Tideward.Features.Garage;

namespace Tideward.Harness.Tours;

/// <summary>
/// Plays without sense: taps, drags, keys, windows of any size, looks into other windows, and a game that is ended at any moment. It
/// fails when the game stops answering, when the player owes something, and when she can't get home any more.
/// </summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
internal sealed class TourMonkey(Random dice, Func<string, string?> play) : TourWanderer(play)
{
    private const float LongSeconds = 0.8f;
    private const float DeafSeconds = 60, ReturnSeconds = 900, OutingSeconds = 240;
    private const int Curiosity = 6, DeepestPage = 8, LongestAway = 60;

    /// <summary>
    /// Repeats are weights: Escape stands here 3 times among 25 entries, so it makes up 12 in 100
    /// of the strokes drawn from this list.
    /// </summary>
    private static readonly Key[] KnownKeys =
    [
        Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Space, Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.U,
        Key.I, Key.O, Key.H, Key.R, Key.Q, Key.P, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Tab,
    ];

    private static readonly string[] Sizes = ["1136 640", "800 600", "1920 1080", "2560 1080", "640 480", "1024 1366"];

    /// <summary>
    /// The value of Passed when the game could last be tapped, or the player was away. Pass fails
    /// once Passed lies more than DeafSeconds beyond it.
    /// </summary>
    private float deafSince;

    protected override float StrokeSeconds => dice.Next(6) == 0 ? LongSeconds : TouchSeconds;

    private static bool IsHome =>
        OLUIPage.GetUIPage<MainPage>() is { IsIdle: true } home && OLUIPage.GetLastPage() == home && Pointer.Enabled;

    public void Play(float seconds)
    {
        while (Passed < seconds)
        {
            // The way home takes play time too, so the last outing may be cut short by seconds,
            // and the run may end later than seconds because GoHome still follows.
            var outing = Passed + OutingSeconds;
            while (Passed < Math.Min(outing, seconds))
                Act();
            GoHome();
        }

        Console.WriteLine($"The monkey has tapped {Taps.Count} things, on {string.Join(", ", Pages)}.");
    }

    protected override void Pass(float seconds)
    {
        // A game that has asked to quit is started again before more time is played. Step calls
        // play and not Pass, so this cannot recurse.
        if (App.QuitRequested)
            Step("restart");
        base.Pass(seconds);
        if (!App.IsPlayerHere || (Pointer.Enabled && !OLUIRoot.Create().hidingTransition.isRunning))
            deafSince = Passed;
        if (Passed > deafSince + DeafSeconds)
            Fail($"nothing can be tapped for {DeafSeconds} s on [{Tour.OpenPages()}]");
        if (DataCenter.Data.Items.Values.FirstOrDefault(item => item.Num < 0) is { } debt)
            Fail($"the player owes {debt.Num} of {debt.Id}");
    }

    /// <summary>The back key leads home, except where the game wants an answer first.</summary>
    private void GoHome()
    {
        // One round is up to 8 back keys and then up to 8 taps, for pages that want an answer. The
        // time limit is looked at only between rounds.
        for (var start = Passed; !IsHome;)
        {
            if (Passed > start + ReturnSeconds)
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
        // The bounds add up to shares of 1000: below 550 is a tap, 550 to 599 a double tap, and so
        // on. A roll of 985 to 991 away from home, or without a user, fails its guard and falls to
        // the next case, a restart or a crash.
        switch (dice.Next(1000))
        {
            case < 550:
                TapSomething();
                break;
            case < 600:
                // Chosen once, because a second Choose would mostly land elsewhere and make two
                // single taps.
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
                LookElsewhere(dice.Next(1, LongestAway), minimises: dice.Next(2) == 0);
                break;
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
        dice.Shuffle(graphics);
        // Stays lazy, so the costly look for obstacles ends as soon as Take has its few controls.
        var controls = graphics.Where(graphic => graphic.Node.GetAbove<IClickHandler>() is not null
            && ScreenQuery.Obstacle(graphic.Box) is null);
        // Seven times in eight a control is wanted. The shuffle above makes the six candidates
        // random, and settles ties between equal counts. If nothing is in reach, the random spot
        // below serves instead.
        if (dice.Next(8) > 0 && controls.Take(Curiosity).MinBy(control => Taps.GetValueOrDefault(control.Node.Path)) is { } found)
        {
            var path = found.Node.Path;
            Taps[path] = Taps.GetValueOrDefault(path) + 1;
            Note(path);
            return ScreenQuery.VisibleRect(found.Box).Center;
        }

        var spot = new Vector2(dice.Next(Screen.Width), dice.Next(Screen.Height));
        Note($"{spot} {HitTest.Top(spot)?.Node.Path}");
        return spot;
    }

    private void Drag()
    {
        var from = Choose();
        var way = new Vector2(dice.Next(-400, 401), dice.Next(-300, 301));
        Note($"drag by {way}");
        InputFeed.MovePointer(from);
        InputFeed.PressPointer();
        // Moves in six equal parts with a wait before each, so the game sees a path and not a
        // jump: a way of 300 goes by 50, 100, up to 300.
        for (var part = 1; part <= 6; part++)
        {
            Pass(TouchSeconds);
            InputFeed.MovePointer(from + way * part / 6);
        }

        // Now and then a key comes while the pointer is still down, which may close the page under
        // the drag.
        if (dice.Next(10) == 0)
            Strike(Key.Escape);
        InputFeed.ReleasePointer();
        Pass(TouchSeconds);
    }
}
