using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Whether the player has locked her screen. X11 leaves the focus to the window behind the lock; but whoever locks the screen grabs
/// the keyboard. So do the keys for volume and light, for a moment. Other desktops take the focus away by themselves.
/// </summary>
internal static unsafe class ScreenLock
{
    private const int FocusIn = 9, FocusOut = 10, Grab = 1;

    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(1);

    private static long? grabbedAt;

    public static bool IsOn => grabbedAt is { } since && Stopwatch.GetElapsedTime(since) > Moment;

    public static void Watch() => SDL3.SDL_SetX11EventHook(&Hear, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint data, nint happening)
    {
        var focus = (FocusChange*)happening;
        if (focus->Type == FocusOut && focus->Mode == Grab)
            grabbedAt = Stopwatch.GetTimestamp();
        else if (focus->Type is FocusIn or FocusOut)
            grabbedAt = null;
        return true;
    }

    /// <summary>As X11 lays it out.</summary>
    private readonly record struct FocusChange(int Type, nuint Serial, int IsSent, nint Display, nuint Window, int Mode);
}
