using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>
/// The X library shows each key of a window to one filter, the latest, before the game. That is the input method's, so we put one before
/// it, which asks it only while a field takes text.
/// </summary>
internal sealed unsafe class LinuxInputMethod : InputMethod
{
    private const int Nothing = 0, KeyPress = 2, KeyRelease = 3, FocusIn = 9, FocusOut = 10;

    /// <summary>The method gets in front again with the focus, which the desktop may also give to a new window late.</summary>
    private static readonly TimeSpan PauseBetweenLooks = TimeSpan.FromSeconds(1);

    private static readonly delegate* unmanaged[Cdecl]<nint, nuint, Stroke*, nint, int> Filter = &Show;

    /// <summary>There is one window, and so one method.</summary>
    private static LinuxInputMethod? open;

    private readonly Stopwatch sinceLook = new();
    private nint display;
    private delegate* unmanaged[Cdecl]<nint, nuint*, int*, int> getFocus;
    private delegate* unmanaged[Cdecl]<nint, FocusChange*, int> putBack;
    private delegate* unmanaged[Cdecl]<nint, nuint, int, int, void*, nint, void> addFilter;
    private delegate* unmanaged[Cdecl]<nint, nuint, void*, nint, void> removeFilter;
    private delegate* unmanaged[Cdecl]<Stroke*, nuint, int> askFilters;

    /// <summary>The one whose keys we see first; 0 before it has had the focus.</summary>
    private nuint window;
    private bool hadFocus, hasWritten;

    /// <summary>The server's time of the last stroke that the method has kept, in milliseconds; 0 before there was one.</summary>
    private uint lastTaken;

    private LinuxInputMethod()
    {
    }

    /// <returns>Null if the window was not opened by the X library.</returns>
    public static LinuxInputMethod? Find()
    {
        if (!NativeLibrary.TryLoad("libGL.so.1", out var driver) || !NativeLibrary.TryLoad("libX11.so.6", out var library)
            || !NativeLibrary.TryGetExport(driver, "glXGetCurrentDisplay", out var getDisplay)
            || !NativeLibrary.TryGetExport(library, "XGetInputFocus", out var getFocus)
            || !NativeLibrary.TryGetExport(library, "XPutBackEvent", out var putBack)
            || !NativeLibrary.TryGetExport(library, "_XRegisterFilterByType", out var addFilter)
            || !NativeLibrary.TryGetExport(library, "_XUnregisterFilter", out var removeFilter)
            || !NativeLibrary.TryGetExport(library, "XFilterEvent", out var askFilters)
            || ((delegate* unmanaged[Cdecl]<nint>)getDisplay)() is not (not 0 and var display))
            return null;
        return open = new LinuxInputMethod
        {
            display = display,
            getFocus = (delegate* unmanaged[Cdecl]<nint, nuint*, int*, int>)getFocus,
            putBack = (delegate* unmanaged[Cdecl]<nint, FocusChange*, int>)putBack,
            addFilter = (delegate* unmanaged[Cdecl]<nint, nuint, int, int, void*, nint, void>)addFilter,
            removeFilter = (delegate* unmanaged[Cdecl]<nint, nuint, void*, nint, void>)removeFilter,
            askFilters = (delegate* unmanaged[Cdecl]<Stroke*, nuint, int>)askFilters,
        };
    }

    public override void Follow()
    {
        var hasFocus = Raylib.IsWindowFocused();
        var isDue = !hadFocus || window == 0 || sinceLook.Elapsed > PauseBetweenLooks;
        hadFocus = hasFocus;
        if (hasFocus && isDue)
            GetInFront();
        if (Input.TakesText)
            hasWritten = true;
        else if (hasWritten)
            CloseItsWindow(hasFocus);
    }

    private void GetInFront()
    {
        sinceLook.Restart();
        StepAside();
        window = FocusedWindow();
        addFilter(display, window, KeyPress, KeyRelease, Filter, 0);
    }

    private void StepAside()
    {
        if (window != 0)
            removeFilter(display, window, Filter, 0);
    }

    /// <summary>
    /// A word that she has not finished would stay on the screen. The method hands it over or drops it as the window loses the focus, so
    /// we say that it does, and has it back at once. The library lets go of all keys then, and would hear them anew if they were still held.
    /// </summary>
    private void CloseItsWindow(bool hasFocus)
    {
        if (hasFocus && Input.IsAnythingHeld && !Input.AwaitsWord)
            return;
        hasWritten = false;
        if (!hasFocus)
            return;

        // The last comes first.
        var change = new FocusChange { Type = FocusIn, Display = display, Window = FocusedWindow() };
        _ = putBack(display, &change);
        change.Type = FocusOut;
        _ = putBack(display, &change);
        hadFocus = false;
    }

    private nuint FocusedWindow()
    {
        nuint focused;
        int whereItReverts;
        _ = getFocus(display, &focused, &whereItReverts);
        return focused;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Show(nint display, nuint window, Stroke* stroke, nint data) =>
        (Input.TakesText || open!.IsFromMethod(stroke)) && open!.IsTaken(stroke) ? 1 : 0;

    /// <summary>
    /// A word, or a stroke that it has no use for, may come after the field was left. Unless the method sees it again, it lets the next
    /// stroke pass in its place.
    /// </summary>
    private bool IsFromMethod(Stroke* stroke) => stroke->Key == 0 || (lastTaken != 0 && (int)(lastTaken - (uint)stroke->Time) >= 0);

    /// <summary>
    /// The game would be told of a stroke even if the method takes it, and Enter in its list of words would also send what is written so
    /// far. So nothing is left of the stroke. One that the method has no use for comes once more.
    /// </summary>
    private bool IsTaken(Stroke* stroke)
    {
        StepAside();
        var time = (uint)stroke->Time;
        var isTaken = askFilters(stroke, 0) != 0;
        addFilter(display, window, KeyPress, KeyRelease, Filter, 0);
        if (!isTaken)
            return false;
        lastTaken = time;
        if (stroke->Type == KeyPress)
            stroke->Type = Nothing;
        return true;
    }

    /// <summary>The library copies as much as its longest event has, which is 24 words.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct FocusChange
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(24)] public nint Display;
        [FieldOffset(32)] public nuint Window;
    }

    /// <summary>What we look at of the library's event for a key.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct Stroke
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(56)] public ulong Time;

        /// <summary>0 for a word that the method hands over.</summary>
        [FieldOffset(84)] public int Key;
    }
}
