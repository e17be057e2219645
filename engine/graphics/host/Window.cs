using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>The desktop window and its graphics context.</summary>
internal sealed unsafe partial class Window : IDisposable
{
    private const int SmallestWidth = 640;
    private const int SmallestHeight = 360;
    private const int IconSide = 128;

    private static readonly string[] FatalReports = ["GLFW: Failed to initialize", "GLX:", "WGL:", "EGL:", "NSGL:"];

    private static readonly TimeSpan PauseBetweenNotes = TimeSpan.FromSeconds(1);

    private readonly Stopwatch sinceNote = Stopwatch.StartNew();
    private readonly InputMethod? inputMethod;
    private readonly bool isExact;
    private Task<byte[]?>? icon;
    private WindowPlace place;

    /// <param name="place">Where it lay last; it opens there if that is still on a screen.</param>
    public Window(string title, int width, int height, bool waitsForDisplay, bool isExact, WindowPlace? place)
    {
        this.isExact = isExact;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&OnLibraryLog);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (waitsForDisplay ? ConfigFlags.VSyncHint : 0));
        Raylib.InitWindow(width, height, title);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        Raylib.SetExitKey(KeyboardKey.Null);
        Gpu.Open();
        inputMethod = InputMethod.OfSystem();
        if (isExact)
            return;
        if (place is { } last)
            MoveTo(last.FittedInto(Desktop.RoomAt(last)));
        else
            Open(width, height);
    }

    public (int Width, int Height) Size => (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    public bool IsMinimized => Raylib.IsWindowMinimized();
    public bool HasFocus => Raylib.IsWindowFocused();

    /// <summary>Where the player has left it, not counting the full screen; null if its size was ordered.</summary>
    public WindowPlace? LastPlace
    {
        get
        {
            NotePlace();
            return isExact ? null : place;
        }
    }

    private static bool IsFullScreen => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>Pixels to a unit of the desktop. That of a Mac counts in units itself.</summary>
    private static float Scale => OperatingSystem.IsMacOS() ? 1 : MathF.Max(1, Raylib.GetWindowScaleDPI().X);

    /// <summary>Stays set: the library forgets the request at its next poll, and a frame polls many times.</summary>
    public bool IsAskedToClose { get; private set; }

    public void Poll()
    {
        inputMethod?.Follow();
        Raylib.PollInputEvents();
        IsAskedToClose |= Raylib.WindowShouldClose();
        if (App.FullScreen != IsFullScreen)
            ToggleFullScreen();
        else if (sinceNote.Elapsed > PauseBetweenNotes)
            NotePlace();
        if (icon is { IsCompleted: true })
            ShowIcon(icon.Result);
    }

    /// <summary>It is cut from its atlas on another thread, so that the first frame does not wait for it.</summary>
    public void SetIcon(Sprite sprite) => icon = Task.Run(() => sprite.Texture.Thumbnail(sprite.Uv, IconSide));

    public void Present() => Raylib.SwapScreenBuffer();

    /// <summary>Makes it as much larger than that as the desktop shows everything, and puts it into the middle of its screen.</summary>
    public void Open(int width, int height)
    {
        if (Raylib.IsWindowMaximized())
            Raylib.RestoreWindow();
        MoveTo(Desktop.RoomAt().Centre((int)(width * Scale), (int)(height * Scale)));
    }

    public void Resize(int width, int height)
    {
        Raylib.SetWindowSize(width, height);

        // The desktop answers in its own time, and the driver makes its new buffer only at a swap.
        for (var tries = 0; tries < 100 && (tries < 2 || Size != (width, height)); tries++)
        {
            Thread.Sleep(10);
            Poll();
            Present();
        }
    }

    public void Dispose()
    {
        Gpu.Close();
        Raylib.CloseWindow();
    }

    private void MoveTo(WindowPlace wanted)
    {
        if (Size != (wanted.Width, wanted.Height))
            Resize(wanted.Width, wanted.Height);
        Raylib.SetWindowPosition(wanted.X, wanted.Y);
        if (wanted.IsMaximised)
            Raylib.MaximizeWindow();
        place = wanted;
    }

    private void ToggleFullScreen()
    {
        NotePlace();
        Raylib.ToggleBorderlessWindowed();

        // The library also keeps it above all others, so that the player could never see to which window she turns.
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    private void NotePlace()
    {
        sinceNote.Restart();
        if (IsFullScreen || IsMinimized)
            return;
        var corner = Raylib.GetWindowPosition();
        place = Raylib.IsWindowMaximized()
            ? place with { IsMaximised = true }
            : new WindowPlace((int)corner.X, (int)corner.Y, Size.Width, Size.Height);
    }

    private void ShowIcon(byte[]? rgba)
    {
        icon = null;
        if (rgba is null)
            return;
        fixed (byte* pixels = rgba)
        {
            Raylib.SetWindowIcon(new Raylib_cs.Image
            {
                Data = pixels,
                Width = IconSide,
                Height = IconSide,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnLibraryLog(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)arguments);

        // The library would go on without a context and crash, and no exception can pass through it.
        if (!Gpu.IsReady && Array.Exists(FatalReports, message.Contains))
        {
            Console.Error.WriteLine(App.NoWindowText);
            if (OperatingSystem.IsWindows())
                _ = MessageBoxW(0, App.NoWindowText, "", 0);
            Environment.Exit(1);
        }

        if (!AudioDevice.IsTryingAgain || !message.StartsWith("AUDIO:", StringComparison.Ordinal))
            Log.Warn(message);
    }

    // The system's own message box needs no graphics driver, and also reaches a player who started the game with a click.
    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
