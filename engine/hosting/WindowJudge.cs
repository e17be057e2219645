namespace Tideward.Engine.Hosting;

/// <summary>
/// Judges from what the desktop tells where the window belongs, and whether it fills its screen. <see cref="Window"/> asks it,
/// and acts.
/// </summary>
internal sealed class WindowJudge
{
    /// <summary>The desktop tells one by one what becomes of a window, and not always in the same order.</summary>
    private static readonly TimeSpan LongestChange = TimeSpan.FromSeconds(1);

    /// <summary>When the desktop last told anything; null once that has been judged.</summary>
    private TimeSpan? toldAt = TimeSpan.Zero;

    private bool isClosing;

    /// <summary>The bounds of the screen on which she has seen it last. They are empty once all screens have been off.</summary>
    private WindowPlace? home;

    /// <summary>Where it lies whenever it doesn't fill its screen.</summary>
    public WindowPlace Place { get; private set; }

    /// <summary>The game sets it, and so may the player, by a key of her desktop.</summary>
    public bool FillsScreen { get; set; }

    /// <param name="closes">She closes the window. What she did with it just before counts for the next start.</param>
    public void Hear(TimeSpan now, bool closes = false) => (toldAt, isClosing) = (now, isClosing || closes);

    /// <summary>Whether the desktop has told something new, and all of it, or as much as there is time for.</summary>
    public bool HasNews(TimeSpan now) => now - toldAt > (isClosing ? TimeSpan.MinValue : LongestChange);

    /// <summary>Takes the window as the player has left it. What befell it because its screen has gone wasn't her wish.</summary>
    /// <returns>Whether the window must be put where it belongs.</returns>
    public bool Judge(DesktopView seen)
    {
        toldAt = null;
        if (seen.Screens.Length == 0)
            home = default(WindowPlace);
        if (seen.Screens.Length == 0 || seen.State == WindowState.Minimised)
            return false;

        var hasLostScreen = home is { } last && !Array.Exists(seen.Screens, screen => screen.Bounds == last);
        if (hasLostScreen && FillsScreen && seen.State != WindowState.FullScreen)
        {
            home = seen.Screens[0].Bounds;
            return true;
        }

        var hasLeftFullScreen = FillsScreen && seen.State != WindowState.FullScreen;
        FillsScreen = seen.State == WindowState.FullScreen;
        Note(seen);

        // The desktop may still mean to put it back onto the screen on which she maximised it.
        if (seen.State == WindowState.Maximised)
            return false;
        home = seen.Screens[0].Bounds;
        return (hasLostScreen || hasLeftFullScreen) && !FillsScreen && ComeIntoSight(seen);
    }

    /// <summary>Notes where the player has left it. Neither the full screen nor the taskbar is such a place.</summary>
    public void Note(DesktopView seen)
    {
        if (FillsScreen || seen.Screens is not [var own, ..])
            return;
        if (seen.State == WindowState.Plain)
            Place = seen.Window;
        if (seen.State != WindowState.Maximised)
            return;

        // Whoever drops it at the edge of another screen moves and maximises it at once.
        if (seen.ScreenAt(Place) != own)
            Place = Place.FittedInto(seen.RoomOn(own));
        Place = Place with { IsMaximised = true };
    }

    /// <summary>Its place becomes the middle of its screen, for a picture of that size.</summary>
    public void Centre(int width, int height, DesktopView seen)
    {
        if (seen.Screens is not [var own, ..])
            return;
        var middle = Middle(width, height, own, seen);

        // Its corner stays where only the desktop moves it, so a larger one would go back to a place beyond the screen.
        Place = middle.IsMaximised && Place.Width > 0 ? Place with { IsMaximised = true } : middle;
    }

    /// <summary>Whether it is as large as <see cref="Centre"/> would make it.</summary>
    public bool HasSize(int width, int height, DesktopView seen) =>
        seen.Screens is [var own, ..] && Middle(width, height, own, seen) is var wanted
        && (seen.State == WindowState.Plain
            ? (wanted.Width, wanted.Height) == (seen.Window.Width, seen.Window.Height)
            : seen.State == WindowState.Maximised && wanted.IsMaximised);

    /// <summary>Its place becomes that of the last start, as far as that is still on a screen.</summary>
    public void Return(WindowPlace last, DesktopView seen) => Place = InSight(last, seen.ScreenAt(last), seen);

    /// <summary>The screen on which it lay may have gone, or become smaller. Its place is then the next one in sight.</summary>
    /// <returns>Whether that is another one.</returns>
    public bool ComeIntoSight(DesktopView seen)
    {
        var before = Place;
        Place = InSight(Place, null, seen);
        return Place != before;
    }

    /// <summary>
    /// What would take the whole room is maximised where the desktop keeps places to itself: only it can then have all of the window in
    /// sight.
    /// </summary>
    private static WindowPlace Middle(int width, int height, DesktopScreen screen, DesktopView seen)
    {
        var middle = seen.RoomOn(screen).Centre(width, height);
        return middle with { IsMaximised = seen.KeepsPlacesToItself && middle.Width < width };
    }

    /// <summary>A place that she has chosen herself may lie below a taskbar. One that is chosen for her may not.</summary>
    private static WindowPlace InSight(WindowPlace place, DesktopScreen? screen, DesktopView seen)
    {
        if (seen.Screens is not [var own, ..])
            return place;
        var sight = seen.SightOn(screen ?? own);
        if (seen.KeepsPlacesToItself)
        {
            return place.Width <= sight.Width && place.Height < sight.Height
                ? place
                : Middle(place.Width, place.Height, screen ?? own, seen);
        }

        return place.FittedInto(sight) == place ? place : place.FittedInto(seen.RoomOn(screen ?? own));
    }
}
