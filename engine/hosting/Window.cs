using System.Diagnostics;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_GLAttr;
using static SDL.SDL3;

namespace Tideward.Engine.Hosting;

/// <summary>The desktop window and its graphics context.</summary>
internal sealed unsafe class Window : IDisposable
{
    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;
    private const int IconSide = 128;

    /// <summary>The desktop tells one by one what becomes of a window, and not always in the same order.</summary>
    private static readonly TimeSpan LongestChange = TimeSpan.FromSeconds(1);

    private readonly Stopwatch sinceChange = Stopwatch.StartNew();
    private readonly bool isExact;
    private readonly SDL_GLContextState* context;
    private bool isFullScreen, hasLostScreen;
    private Task<byte[]?>? icon;
    private WindowPlace place;

    /// <param name="place">Where it lay last; it opens there if that is still on a screen.</param>
    /// <exception cref="NoWindowException">There is no desktop, or no driver for what the game draws.</exception>
    public Window(string title, int width, int height, bool waitsForDisplay, bool isExact, WindowPlace? place)
    {
        this.isExact = isExact;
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

        SDL_GL_SetSwapInterval(waitsForDisplay ? 1 : 0);
        if (isExact)
        {
            SDL_ShowWindow(Handle);
            SDL_SyncWindow(Handle);
            return;
        }

        SDL_SetWindowMinimumSize(Handle, SmallestWidth, SmallestHeight);
        if (place is { } last)
            MoveTo(last.FittedInto(RoomAt(last)));
        else
            Open(width, height);

        // A window that first shows its frame can leave room for it at the edge of the full screen.
        isFullScreen = App.FullScreen;
        if (isFullScreen)
            ShowFullScreen();
        SDL_ShowWindow(Handle);
        SDL_SyncWindow(Handle);
        if (isFullScreen || this.place.IsMaximised)
            return;

        // Only now does the desktop say how large its frame is. Wayland also chooses the screen, once there is a picture.
        Present();
        SDL_SyncWindow(Handle);
        if (place is null)
            Open(width, height);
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
    public bool IsVisible => Is(SDL_WINDOW_INPUT_FOCUS) || !Is(SDL_WINDOW_OCCLUDED);

    public bool HasFocus => Is(SDL_WINDOW_INPUT_FOCUS) && !ScreenLock.IsOn;

    /// <summary>Where the player has left it, not counting the full screen; null if its size was ordered.</summary>
    public WindowPlace? LastPlace
    {
        get
        {
            NotePlace();
            return isExact ? null : place;
        }
    }

    public bool IsAskedToClose { get; private set; }

    public void Hear(in SDL_Event happening)
    {
        sinceChange.Restart();
        IsAskedToClose |= happening.Type is SDL_EVENT_QUIT or SDL_EVENT_WINDOW_CLOSE_REQUESTED;
        hasLostScreen |= happening.Type == SDL_EVENT_DISPLAY_REMOVED;
    }

    /// <summary>Follows what the game has asked for, and notes what the player has done with it.</summary>
    public void Follow()
    {
        // A game that was left open must not light the room all night.
        var staysLit = App.KeepsDisplayOn && App.IsPlayerHere;
        if (staysLit == SDL_ScreenSaverEnabled())
            _ = staysLit ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        if (App.FullScreen != isFullScreen)
        {
            NotePlace();
            isFullScreen = App.FullScreen;
            ShowFullScreen();
        }
        else if (sinceChange.Elapsed > LongestChange)
        {
            // Some desktops end the full screen with the screen that was unplugged.
            if (hasLostScreen && isFullScreen && !Is(SDL_WINDOW_FULLSCREEN))
                ShowFullScreen();
            hasLostScreen = false;
            NotePlace();
        }

        if (icon is { IsCompleted: true })
            ShowIcon(icon.Result);
    }

    /// <summary>It is cut from its atlas on another thread, so that the first frame does not wait for it.</summary>
    public void SetIcon(Sprite sprite) => icon = Task.Run(() => sprite.Texture.Thumbnail(sprite.Uv, IconSide));

    public void Present() => SDL_GL_SwapWindow(Handle);

    /// <summary>Makes it as much larger than that as the desktop shows everything, and puts it into the middle of its screen.</summary>
    public void Open(int width, int height)
    {
        if (Is(SDL_WINDOW_MAXIMIZED))
            SDL_RestoreWindow(Handle);

        // Where the desktop counts in pixels, it says how much larger it shows everything. Elsewhere its units already are.
        var scale = SDL_GetWindowDisplayScale(Handle) / SDL_GetWindowPixelDensity(Handle);
        MoveTo(RoomAt(null).Centre((int)(width * scale), (int)(height * scale)));
    }

    public void Resize(int width, int height)
    {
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

        // A window manager that focuses by click hands it on a second time, which only the old way of hearing the mouse leaves out.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);

        // The field shows the word that an input method has not finished.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);

        // Where no compositor runs, looking for one prints an error.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        SDL_SetAppMetadata(title, null, Folders.ProgramName);
    }

    private bool Is(ulong state) => ((ulong)SDL_GetWindowFlags(Handle) & state) != 0;

    /// <summary>
    /// What taskbar and window frame leave of the <see cref="ScreenAt"/>. On X11, SDL learns only at its next start that a desktop
    /// has grown.
    /// </summary>
    private WindowPlace RoomAt(WindowPlace? place)
    {
        SDL_Rect area;
        int top, left, bottom, right;
        SDL_GetDisplayUsableBounds(ScreenAt(place), &area);
        SDL_GetWindowBordersSize(Handle, &top, &left, &bottom, &right);
        return new(area.x + left, area.y + top, area.w - left - right, area.h - top - bottom);
    }

    /// <summary>The screen that shows most of that place, or the window's own.</summary>
    private SDL_DisplayID ScreenAt(WindowPlace? place)
    {
        if (place is not { } at)
            return SDL_GetDisplayForWindow(Handle);
        var area = new SDL_Rect { x = at.X, y = at.Y, w = at.Width, h = at.Height };
        return SDL_GetDisplayForRect(&area);
    }

    private void MoveTo(WindowPlace wanted)
    {
        SDL_SetWindowSize(Handle, wanted.Width, wanted.Height);
        SDL_SetWindowPosition(Handle, wanted.X, wanted.Y);
        if (wanted.IsMaximised)
            SDL_MaximizeWindow(Handle);
        place = wanted;
    }

    private void ShowFullScreen()
    {
        // From the full screen straight to a maximised window, the frame comes too late on Wayland. The desktop ends the game for that.
        if (isFullScreen && place.IsMaximised && SDL_GetCurrentVideoDriver() == "wayland")
            SDL_RestoreWindow(Handle);
        SDL_SetWindowFullscreen(Handle, isFullScreen);
        if (isFullScreen)
            return;
        SDL_SyncWindow(Handle);
        if (place.IsMaximised)
            SDL_MaximizeWindow(Handle);
        else
            ComeIntoSight();
    }

    /// <summary>The screen on which it lay may have gone, or become smaller.</summary>
    private void ComeIntoSight()
    {
        if (place.FittedInto(RoomAt(null)) is var fitted && fitted != place)
            MoveTo(fitted);
    }

    private void NotePlace()
    {
        sinceChange.Reset();
        if (isFullScreen || Is(SDL_WINDOW_FULLSCREEN) || IsMinimized)
            return;
        if (Is(SDL_WINDOW_MAXIMIZED))
        {
            // Whoever drops it at the edge of another screen does both at once.
            if (ScreenAt(place) != ScreenAt(null))
                place = place.FittedInto(RoomAt(null));
            place = place with { IsMaximised = true };
            return;
        }

        int x, y, width, height;
        SDL_GetWindowPosition(Handle, &x, &y);
        SDL_GetWindowSize(Handle, &width, &height);
        place = new WindowPlace(x, y, width, height);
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
