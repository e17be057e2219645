using System.Diagnostics;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_GLAttr;
using static SDL.SDL3;

namespace Tideward.Engine.Hosting;

/// <summary>The desktop window and its graphics context. Where it belongs is for <see cref="WindowJudge"/> to say.</summary>
internal sealed unsafe class Window : IDisposable
{
    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;
    private const int IconSide = 128;

    private readonly Stopwatch clock = Stopwatch.StartNew();
    private readonly WindowJudge judge = new();
    private readonly HashSet<SDL_DisplayID> roomy = [];
    private readonly bool isExact;
    private readonly SDL_GLContextState* context;
    private Task<byte[]?>? icon;

    /// <summary>What the game has wanted last, before the desktop shows it larger; null for a size that was ordered.</summary>
    private (int Width, int Height)? wanted;

    /// <param name="place">Where it lay last; it opens there if that is still on a screen.</param>
    /// <exception cref="NoWindowException">There is no desktop, or no driver for what the game draws.</exception>
    public Window(string title, int width, int height, bool waitsForDisplay, bool isExact, WindowPlace? place)
    {
        this.isExact = isExact;
        wanted = isExact ? null : (width, height);
        Prepare(title);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoWindowException(SDL_GetError() ?? "");
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        Handle = SDL_CreateWindow(
            title, width, height,
            (SDL_WindowFlags)(SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WINDOW_HIDDEN));
        context = Handle is null ? null : SDL_GL_CreateContext(Handle);
        if (context is null || !Gpu.Open())
        {
            var reason = SDL_GetError() ?? "";
            Dispose();
            throw new NoWindowException(reason);
        }

        X11Watch.Begin(Handle);
        SDL_GL_SetSwapInterval(waitsForDisplay ? 1 : 0);
        if (isExact)
        {
            SDL_ShowWindow(Handle);
            SDL_SyncWindow(Handle);
            return;
        }

        SDL_SetWindowMinimumSize(Handle, SmallestWidth, SmallestHeight);
        if (place is { } last)
        {
            judge.Return(last, Look());
            TakePlace();
        }
        else
        {
            Centre(width, height);
        }

        // A window that first shows its frame can leave room for it at the edge of the full screen.
        if (App.FullScreen)
            FillScreen();
        SDL_ShowWindow(Handle);
        SDL_SyncWindow(Handle);
        if (App.FullScreen || judge.Place.IsMaximised)
            return;

        // Only now does the desktop say how large its frame is. Wayland also chooses the screen, once there is a picture.
        Present();
        SDL_SyncWindow(Handle);
        if (place is null)
            Centre(width, height);
        else
            ComeIntoSight();
    }

    public SDL_Window* Handle { get; }

    /// <summary>That of its picture, in pixels.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return (width, height);
        }
    }

    public bool IsMinimized => Is(SDL_WINDOW_MINIMIZED);

    /// <summary>Whether anybody may see it. Some desktops tell that much, but not whether it is minimised.</summary>
    public bool IsVisible => Is(SDL_WINDOW_INPUT_FOCUS) || !(Is(SDL_WINDOW_OCCLUDED) || X11Watch.IsUnmapped);

    public bool HasFocus => Is(SDL_WINDOW_INPUT_FOCUS) && !X11Watch.IsLocked;

    /// <summary>Where the player has left it, not counting the full screen; null if its size was ordered.</summary>
    public WindowPlace? LastPlace
    {
        get
        {
            judge.Note(Look());
            return isExact ? null : judge.Place;
        }
    }

    public bool IsAskedToClose { get; private set; }

    public void Hear(in SDL_Event happening)
    {
        IsAskedToClose |= happening.Type is SDL_EVENT_QUIT or SDL_EVENT_WINDOW_CLOSE_REQUESTED;
        judge.Hear(clock.Elapsed, IsAskedToClose);
    }

    /// <summary>Follows what the game has asked for, and notes what the player has done with it.</summary>
    public void Follow()
    {
        // A game that was left open must not light the room all night.
        var staysLit = App.KeepsDisplayOn && App.IsPlayerHere;
        if (staysLit == SDL_ScreenSaverEnabled())
            _ = staysLit ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        if (App.FullScreen != judge.FillsScreen)
        {
            judge.Note(Look());
            if (App.FullScreen)
                FillScreen();
            else
                LeaveFullScreen();
        }
        else if (judge.HasNews(clock.Elapsed))
        {
            var seen = Look();
            var isAstray = judge.Judge(seen);
            if (isAstray && judge.FillsScreen)
                FillScreen();
            else if (isAstray)
                TakePlace();
            App.FullScreen = judge.FillsScreen;
            App.HasWantedSize = wanted is var (width, height) && judge.HasSize(Scaled(width), Scaled(height), seen);
        }

        if (icon is { IsCompleted: true })
            ShowIcon(icon.Result);
    }

    /// <summary>It is cut from its atlas on another thread, so that the first frame does not wait for it.</summary>
    public void SetIcon(Sprite sprite) => icon = Task.Run(() => sprite.Texture.Thumbnail(sprite.Uv, IconSide));

    public void Present() => SDL_GL_SwapWindow(Handle);

    /// <summary>
    /// Makes it as much larger than that as the desktop shows everything, and puts it into the middle of its screen, which it no
    /// longer fills.
    /// </summary>
    public void Open(int width, int height)
    {
        if (judge.FillsScreen || Is(SDL_WINDOW_FULLSCREEN))
        {
            SDL_SetWindowFullscreen(Handle, false);
            SDL_SyncWindow(Handle);
        }

        App.FullScreen = judge.FillsScreen = false;
        if (Is(SDL_WINDOW_MAXIMIZED))
            SDL_RestoreWindow(Handle);
        Centre(width, height);
        wanted = (width, height);
        App.HasWantedSize = true;
    }

    public void Resize(int width, int height)
    {
        wanted = (width, height);
        SDL_SetWindowSize(Handle, width, height);
        SDL_SyncWindow(Handle);

        // The driver makes buffers of that size only now.
        Present();
    }

    public void Dispose()
    {
        Gpu.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(Handle);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>What the library must know before it begins.</summary>
    private static void Prepare(string title)
    {
        // The host hears of signals by way of the runtime.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);

        // A window manager that focuses by click hands on each click a second time. Only the old way of hearing the mouse leaves
        // that out; else a quick tap counts twice. The library doesn't publish this hint: tap under openbox after each update.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);

        // The field shows the word that an input method has not finished.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);

        // Where no compositor runs, looking for one prints an error.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        SDL_SetAppMetadata(title, null, Folders.ProgramName);
    }

    private bool Is(ulong state) => ((ulong)SDL_GetWindowFlags(Handle) & state) != 0;

    /// <summary>What the desktop tells now. On X11, SDL learns only at its next start that a desktop has grown.</summary>
    private DesktopView Look()
    {
        SDL_Rect bounds, room;
        var screens = new List<DesktopScreen>();
        var own = SDL_GetDisplayForWindow(Handle);
        using var known = SDL_GetDisplays();
        for (var i = 0; i < known?.Count; i++)
        {
            SDL_GetDisplayBounds(known[i], &bounds);
            SDL_GetDisplayUsableBounds(known[i], &room);

            // One that is plugged in but switched off has lost its room. Some desktops never give one to a screen that is on.
            var hasRoom = room.w >= SmallestWidth && room.h >= SmallestHeight;
            if (hasRoom)
                roomy.Add(known[i]);
            else if (roomy.Contains(known[i]))
                continue;
            screens.Insert(known[i] == own ? 0 : screens.Count, new(PlaceOf(bounds), PlaceOf(room)));
        }

        SDL_Rect lies;
        SDL_GetWindowPosition(Handle, &lies.x, &lies.y);
        SDL_GetWindowSize(Handle, &lies.w, &lies.h);
        int top, left, bottom, right;
        SDL_GetWindowBordersSize(Handle, &top, &left, &bottom, &right);
        var state = IsMinimized ? WindowState.Minimised
            : Is(SDL_WINDOW_FULLSCREEN) ? WindowState.FullScreen
            : Is(SDL_WINDOW_MAXIMIZED) ? WindowState.Maximised
            : WindowState.Plain;
        return new([.. screens], PlaceOf(lies), state, new(left, top, right, bottom))
        {
            SharesWorkArea = SDL_GetCurrentVideoDriver() == "x11",
            KeepsPlacesToItself = SDL_GetCurrentVideoDriver() == "wayland",
        };

        static WindowPlace PlaceOf(in SDL_Rect area) => new(area.x, area.y, area.w, area.h);
    }

    private void Centre(int width, int height)
    {
        judge.Centre(Scaled(width), Scaled(height), Look());
        TakePlace();
    }

    /// <summary>Where the desktop counts in pixels, it says how much larger it shows everything. Elsewhere its units already are.</summary>
    private int Scaled(int length) => (int)(length * SDL_GetWindowDisplayScale(Handle) / SDL_GetWindowPixelDensity(Handle));

    private void TakePlace()
    {
        SDL_SetWindowSize(Handle, judge.Place.Width, judge.Place.Height);
        SDL_SetWindowPosition(Handle, judge.Place.X, judge.Place.Y);
        if (judge.Place.IsMaximised)
            SDL_MaximizeWindow(Handle);
    }

    private void ComeIntoSight()
    {
        if (judge.ComeIntoSight(Look()))
            TakePlace();
    }

    private void FillScreen()
    {
        judge.FillsScreen = true;

        // From the full screen straight to a maximised window, the frame comes too late on Wayland, whose desktop then ends the
        // game.
        if (judge.Place.IsMaximised && SDL_GetCurrentVideoDriver() == "wayland")
            SDL_RestoreWindow(Handle);
        SDL_SetWindowFullscreen(Handle, true);
    }

    private void LeaveFullScreen()
    {
        judge.FillsScreen = false;
        SDL_SetWindowFullscreen(Handle, false);
        SDL_SyncWindow(Handle);
        if (judge.Place.IsMaximised)
            SDL_MaximizeWindow(Handle);
        else
            ComeIntoSight();
    }

    private void ShowIcon(byte[]? rgba)
    {
        icon = null;
        if (rgba is null)
            return;
        fixed (byte* pixels = rgba)
        {
            var picture = SDL_CreateSurfaceFrom(
                IconSide, IconSide, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, IconSide * sizeof(Rgba));
            SDL_SetWindowIcon(Handle, picture);
            SDL_DestroySurface(picture);
        }
    }
}
