using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Hears what X11 tells and SDL keeps to itself: that the screen is locked, and that the window lies on a workspace at which
/// nobody looks.
/// </summary>
internal static unsafe class X11Watch
{
    private const int Unmapped = 18, Mapped = 19;

    private static readonly Stopwatch clock = Stopwatch.StartNew();
    private static ScreenLock screenLock = new();
    private static nuint window;

    public static bool IsLocked => screenLock.IsOn(clock.Elapsed);

    /// <summary>Whether the window has been taken off the screen. SDL calls it covered, and takes that back at once.</summary>
    public static bool IsUnmapped { get; private set; }

    public static void Begin(SDL_Window* watched)
    {
        (screenLock, IsUnmapped) = (new ScreenLock(), false);
        window = (nuint)SDL3.SDL_GetNumberProperty(
            SDL3.SDL_GetWindowProperties(watched), SDL3.SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        SDL3.SDL_SetX11EventHook(&Hear, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint data, nint happening)
    {
        var told = (Happening*)happening;
        if (told->Window != window)
            return true;
        screenLock.Hear(told->Type, told->Mode, clock.Elapsed);
        if (told->Type is Unmapped or Mapped)
            IsUnmapped = told->Type == Unmapped;
        return true;
    }

    /// <summary>As X11 lays it out. Only a change of the focus has a mode.</summary>
    private readonly record struct Happening(int Type, nuint Serial, int IsSent, nint Display, nuint Window, int Mode);
}
