namespace Tideward.Engine.Hosting;

internal enum WindowState
{
    Plain,
    Maximised,
    FullScreen,
    Minimised,
}

/// <param name="Room">What taskbars leave of it.</param>
internal readonly record struct DesktopScreen(WindowPlace Bounds, WindowPlace Room);

/// <summary>How far the frame of a window reaches beyond its picture.</summary>
internal readonly record struct WindowFrame(int Left, int Top, int Right, int Bottom);

/// <summary>What the desktop tells of its screens and of the window, at one moment.</summary>
/// <param name="Screens">Those that are on, the window's own first.</param>
internal sealed record DesktopView(DesktopScreen[] Screens, WindowPlace Window, WindowState State, WindowFrame Frame = default)
{
    /// <summary>The share of a screen's height that a taskbar may take, above or below.</summary>
    private const float TaskbarShare = 1 / 20f;

    /// <summary>X11 knows one work area for all screens, so the taskbar of a low one also cuts the high one beside it.</summary>
    public bool SharesWorkArea { get; init; }

    /// <summary>Wayland tells no work area, nor where the window lies, nor how large its frame is. Only the desktop moves it.</summary>
    public bool KeepsPlacesToItself { get; init; }

    /// <summary>Where the whole picture of a window is in sight, though perhaps below a taskbar.</summary>
    public WindowPlace SightOn(DesktopScreen screen) => PictureIn(screen.Bounds);

    /// <summary>Where a window may open.</summary>
    public WindowPlace RoomOn(DesktopScreen screen)
    {
        if (!KeepsPlacesToItself && (!SharesWorkArea || Screens.Length < 2))
            return PictureIn(screen.Room);
        var bar = (int)(screen.Bounds.Height * TaskbarShare);
        return PictureIn(screen.Bounds with { Y = screen.Bounds.Y + bar, Height = screen.Bounds.Height - 2 * bar });
    }

    /// <summary>The screen that shows most of that place. Its own may have gone.</summary>
    public DesktopScreen? ScreenAt(WindowPlace place)
    {
        DesktopScreen? best = null;
        var most = 0L;
        foreach (var screen in Screens)
        {
            if (screen.Bounds.AreaWithin(place) is var area && area > most)
                (best, most) = (screen, area);
        }

        return best;
    }

    private WindowPlace PictureIn(WindowPlace room) => new(
        room.X + Frame.Left, room.Y + Frame.Top, room.Width - Frame.Left - Frame.Right, room.Height - Frame.Top - Frame.Bottom);
}
