using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Tests;

/// <summary>Tells a window of X11 what it would hear from a keyboard, a lock or a desktop.</summary>
internal sealed unsafe partial class X11Voice(SDL_Window* window) : IDisposable
{
    public const int KeyPress = 2, KeyRelease = 3, FocusIn = 9, FocusOut = 10, Unmapped = 18, Mapped = 19;

    private const int MostWords = 24;

    private readonly nint desktop = XOpenDisplay(0);
    private readonly nuint listener =
        (nuint)SDL_GetNumberProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);

    /// <param name="mode">Why the focus changes.</param>
    /// <param name="key">By its number on every PC keyboard.</param>
    public void Tell(int type, int mode = 0, int key = 0)
    {
        var words = stackalloc long[MostWords];
        words[0] = type;
        words[4] = (long)listener;
        words[5] = mode;
        words[10] = (long)key << 32;
        XSendEvent(desktop, listener, 0, 0, words);
        XSync(desktop, 0);
    }

    public void Dispose() => XCloseDisplay(desktop);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint desktop, nuint window, int propagates, nint mask, long* happening);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint desktop, int discards);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint desktop);
}
