/*
 * Feeds made-up desktop reports to a WindowJudge and checks the place, the full-screen flag and
 * the astray flag it draws from them. OnHigh, OnLow and Alone build the reports from two screens
 * side by side, High from column 0 to 1920 and Low from there to 3286. The judge carries state
 * from one call to the next, so the order of reports is part of each case. xUnit creates the class
 * anew for each case, which gives each a fresh judge.
 */
namespace Tideward.Engine.Tests.Hosting;

/// <summary>What desktops have told of a window, one after the other, and what is to become of it.</summary>
public sealed class WindowJudgeTests
{
    private static readonly DesktopScreen High = new(new(0, 0, 1920, 1080), new(0, 0, 1920, 1050));
    private static readonly DesktopScreen Low = new(new(1920, 0, 1366, 768), new(1920, 0, 1366, 738));
    /// <summary>
    /// The frame takes 1 column at either side, 20 rows on top and 5 below, so a window in the
    /// corner of High has its place at 1, 20.
    /// </summary>
    private static readonly WindowFrame Frame = new(1, 20, 1, 5);
    private static readonly WindowPlace Left = new(101, 60, 1700, 950), Right = new(2001, 120, 1000, 560);

    /// <summary>
    /// Told lists the reports in order, and the verdict is what must hold after the last. A window
    /// brought back from the right ends inside the frame's edge: 1920 - 1 - 1000 = 919. One too
    /// large for its new screen shrinks in proportion: Low leaves 738 - 20 - 5 = 713 rows, and 1700
    /// * 713 / 950 gives 1275 columns.
    /// </summary>
    private static readonly Dictionary<string, (DesktopView[] Told, Verdict Verdict)> Stories = new()
    {
        ["She moves it"] = ([OnHigh(Left), OnLow(Right)], new(Right)),
        ["She maximises it"] = ([OnHigh(Left), OnHigh(High.Room, WindowState.Maximised)], new(Left with { IsMaximised = true })),
        ["She drops it maximised at the edge of the other screen"] =
            ([OnHigh(Left), OnLow(Low.Room, WindowState.Maximised)], new(new(1921, 20, 1275, 713, IsMaximised: true))),
        ["She minimises it"] = ([OnLow(Right), OnLow(default, WindowState.Minimised)], new(Right)),
        ["A key of the desktop leads into the full screen"] =
            ([OnLow(Right), OnLow(Low.Bounds, WindowState.FullScreen)], new(Right, FillsScreen: true)),
        ["The same key leads out again"] =
            ([OnLow(Right), OnLow(Low.Bounds, WindowState.FullScreen), OnLow(Right)], new(Right)),
        ["Its screen is unplugged, and the desktop leaves twenty columns in sight"] =
            ([OnLow(Right), Alone(Right with { X = 1900 })], new(new(919, 120, 1000, 560), IsAstray: true)),
        ["Another screen than its own is unplugged"] = ([OnHigh(Left), Alone(Left)], new(Left)),
        ["It was minimised when its screen was unplugged"] =
            ([OnLow(Right), Alone(default, WindowState.Minimised), Alone(Right)], new(new(919, 120, 1000, 560), IsAstray: true)),
        ["It was maximised when its screen was unplugged, and goes back to where that was"] =
        (
            [OnLow(Right), OnLow(Low.Room, WindowState.Maximised), Alone(High.Room, WindowState.Maximised), Alone(Right)],
            new(new(919, 120, 1000, 560), IsAstray: true)),
        ["The desktop ends the full screen with its screen"] =
        (
            [OnLow(Right), OnLow(Low.Bounds, WindowState.FullScreen), Alone(Right)],
            new(Right, FillsScreen: true, IsAstray: true)),
        ["Its screen is unplugged, and only later does the same key end the full screen"] =
        (
            [
                OnLow(Right), OnLow(Low.Bounds, WindowState.FullScreen), Alone(High.Bounds, WindowState.FullScreen),
                Alone(Right with { X = 1900 }),
            ],
            new(new(919, 120, 1000, 560), IsAstray: true)),
        ["All screens go dark, and a maximised window shrinks meanwhile"] =
        (
            [OnHigh(Left), OnHigh(High.Room, WindowState.Maximised), new([], default, WindowState.Maximised)],
            new(Left with { IsMaximised = true })),
        ["All screens go dark, and the full screen ends with them"] =
        (
            [OnHigh(Left), OnHigh(High.Bounds, WindowState.FullScreen), new([], default, WindowState.Plain), OnHigh(Left)],
            new(Left, FillsScreen: true, IsAstray: true)),
    };

    private readonly WindowJudge judge = new();

    public static TheoryData<string> Titles => [.. Stories.Keys];

    [Theory]
    [MemberData(nameof(Titles))]
    public void The_window_stays_as_she_left_it_and_follows_no_screen_that_goes(string title)
    {
        var (told, expected) = Stories[title];
        var isAstray = false;
        // Only the answer to the last report is compared, while Place and FillsScreen build up
        // inside the judge.
        foreach (var seen in told)
            isAstray = judge.Judge(seen);
        Assert.Equal(expected, new(judge.Place, judge.FillsScreen, isAstray));
    }

    [Fact]
    public void It_judges_once_the_desktop_has_told_all()
    {
        Assert.True(judge.HasNews(At(1.1)));
        judge.Hear(At(5));
        judge.Hear(At(5.9));
        // The wait counts from the latest report: 6.5 is 1.5 seconds after the first but only 0.6
        // after the second.
        Assert.False(judge.HasNews(At(6.5)));
        Assert.True(judge.HasNews(At(7)));
        judge.Judge(OnHigh(Left));
        // Judging uses up the news, so time alone brings none.
        Assert.False(judge.HasNews(At(60)));

        // She presses the desktop's key for the full screen, and closes the window at once.
        judge.Hear(At(61));
        Assert.False(judge.HasNews(At(61.2)));
        // A report that the window closes ends the wait, as no later moment would come to judge
        // in.
        judge.Hear(At(61.2), closes: true);
        Assert.True(judge.HasNews(At(61.2)));

        static TimeSpan At(double seconds) => TimeSpan.FromSeconds(seconds);
    }

    /// <summary>X11 tells one work area for both, which ends above the taskbar of the low screen.</summary>
    [Fact]
    public void A_low_screen_takes_no_room_from_a_high_one()
    {
        var seen = OnHigh(default) with { SharesWorkArea = true };
        // OnHigh builds a new list on each call, so this change reaches no other report.
        seen.Screens[0] = High with { Room = new(0, 0, 1920, 738) };
        judge.Return(Left, seen);
        // Left reaches down to row 60 + 950 = 1010, far below 738, and must still be neither moved
        // nor shrunk.
        Assert.Equal(Left, judge.Place);
        Assert.False(judge.ComeIntoSight(seen));
        judge.Centre(1920, 1080, seen);
        Assert.InRange(judge.Place.Height, 900, 960);
    }

    [Fact]
    public void A_window_has_a_wanted_size_until_she_draws_it_or_fills_the_screen()
    {
        // With its frame, 1920 by 1080 cannot fit the room of 1920 by 1050; the place the judge
        // chooses instead must still count as the wanted size.
        foreach (var (width, height) in new[] { (854, 480), (1920, 1080) })
        {
            judge.Centre(width, height, OnHigh(default));
            Assert.True(judge.HasSize(width, height, OnHigh(judge.Place)));
            Assert.True(judge.HasSize(width, height, OnHigh(judge.Place with { X = 7 })));
            Assert.False(judge.HasSize(width, height, OnHigh(Left)));
            Assert.False(judge.HasSize(width, height, OnHigh(High.Room, WindowState.Maximised)));
            Assert.False(judge.HasSize(width, height, OnHigh(High.Bounds, WindowState.FullScreen)));
        }
    }

    /// <summary>Wayland tells neither what a taskbar covers nor how large the frame is.</summary>
    [Fact]
    public void Where_only_the_desktop_moves_it_a_window_that_takes_the_whole_room_is_maximised()
    {
        DesktopView seen = new([High with { Room = High.Bounds }], default, default) { KeepsPlacesToItself = true };
        var maximised = seen with { State = WindowState.Maximised, Window = High.Room };
        foreach (var (width, height, isLarge) in new[] { (1920, 1080, true), (1280, 720, false) })
        {
            judge.Centre(width, height, seen);
            Assert.Equal(isLarge, judge.Place.IsMaximised);
            // A maximised window has the wanted size only if that size fills the whole room, as
            // 1920 by 1080 does here.
            Assert.Equal(isLarge, judge.HasSize(width, height, maximised));
            Assert.True(judge.HasSize(width, height, seen with { Window = judge.Place }));

            // As it was left before.
            judge.Return(new(0, 0, width, height), seen);
            Assert.Equal(isLarge, judge.Place.IsMaximised);
        }

        // She has drawn it herself.
        judge.Return(Left with { Height = 1000 }, seen);
        // Row 60 + 1000 = 1060 lies past the usual room of 1050 but within the 1080 of this
        // report, so the place is kept.
        Assert.Equal(Left with { Height = 1000 }, judge.Place);

        // What she restores lies as it lay before.
        judge.Centre(1920, 1080, seen);
        Assert.Equal(Left with { Height = 1000, IsMaximised = true }, judge.Place);
    }

    /// <summary>
    /// With 19 columns in sight a window is pulled back to 1920 - 1 - 800 = 1119, but one that
    /// merely overhangs the room, down to 570 + 500 = 1070, stays. From row 700 it rises to 1050 -
    /// 5 - 500 = 545. The oversized one shrinks in proportion to 1050 - 25 = 1025 rows and 2560 *
    /// 1025 / 1440 = 1822 columns.
    /// </summary>
    [Theory]
    [InlineData("1901 60 800 500", "1119 60 800 500")]
    [InlineData("5000 60 800 500", "1119 60 800 500")]
    [InlineData("100 570 800 500", "100 570 800 500")]
    [InlineData("100 700 800 500", "100 545 800 500")]
    [InlineData("0 0 2560 1440", "1 20 1822 1025")]
    public void It_opens_where_it_was_left_if_that_is_in_sight(string last, string expected)
    {
        judge.Return(WindowPlace.Parse(last + " 0")!.Value, Alone(default));
        Assert.Equal(expected + " 0", judge.Place.ToText());
    }

    /// <summary>
    /// The screen the window lies on comes first in the list; OnLow differs only in that order.
    /// </summary>
    private static DesktopView OnHigh(WindowPlace place, WindowState state = default) => new([High, Low], place, state, Frame);

    private static DesktopView OnLow(WindowPlace place, WindowState state = default) => new([Low, High], place, state, Frame);

    private static DesktopView Alone(WindowPlace place, WindowState state = default) => new([High], place, state, Frame);

    private sealed record Verdict(WindowPlace Place, bool FillsScreen = false, bool IsAstray = false);
}
