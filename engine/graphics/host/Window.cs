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

    private Task<byte[]?>? icon;

    /// <summary>Pixels to a unit of the desktop, once known. The desktop of a Mac counts in units itself.</summary>
    private float? scale = OperatingSystem.IsMacOS() ? 1 : null;

    public Window(string title, int width, int height, bool waitsForDisplay, bool isExact)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&OnLibraryLog);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (waitsForDisplay ? ConfigFlags.VSyncHint : 0));
        Raylib.InitWindow(width, height, title);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        Raylib.SetExitKey(KeyboardKey.Null);
        Gpu.Open();
        if (isExact)
            scale = 1;
        if (Fitted(width, height) is var fitted && fitted != (width, height))
        {
            Resize(fitted.Width, fitted.Height);
            Centre(fitted.Width, fitted.Height);
        }
    }

    public (int Width, int Height) Size => (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    public bool IsMinimized => Raylib.IsWindowMinimized();
    public bool HasFocus => Raylib.IsWindowFocused();

    /// <summary>Stays set: the library forgets the request at its next poll, and a frame polls many times.</summary>
    public bool IsAskedToClose { get; private set; }

    public void Poll()
    {
        Raylib.PollInputEvents();
        IsAskedToClose |= Raylib.WindowShouldClose();
        if (App.FullScreen != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            Raylib.ToggleBorderlessWindowed();
        if (icon is { IsCompleted: true })
            ShowIcon(icon.Result);
    }

    /// <summary>It is cut from its atlas on another thread, so that the first frame does not wait for it.</summary>
    public void SetIcon(Sprite sprite) => icon = Task.Run(() => sprite.Texture.Thumbnail(sprite.Uv, IconSide));

    public void Present() => Raylib.SwapScreenBuffer();

    /// <summary>That size in pixels, or the largest of its shape that the monitor has room for.</summary>
    public (int Width, int Height) Fitted(int width, int height)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var room = MathF.Min((float)Raylib.GetMonitorWidth(monitor) / width, (float)Raylib.GetMonitorHeight(monitor) / height);
        var wanted = scale ??= MathF.Max(1, Raylib.GetWindowScaleDPI().X);
        var factor = room > 0 ? MathF.Min(room, wanted) : wanted;
        return ((int)(width * factor), (int)(height * factor));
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

    private static void Centre(int width, int height)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var free = new Vector2(Raylib.GetMonitorWidth(monitor) - width, Raylib.GetMonitorHeight(monitor) - height);
        var corner = Raylib.GetMonitorPosition(monitor) + Vector2.Max(free, Vector2.Zero) / 2;
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    public void Dispose()
    {
        Gpu.Close();
        Raylib.CloseWindow();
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

        Log.Warn(message);
    }

    // The system's own message box needs no graphics driver, and also reaches a player who started the game with a click.
    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
