using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tideward.Engine.Platform;

/// <summary>
/// Keeps the display lit while <see cref="App.KeepsDisplayOn"/>, unless the player has turned to another window: a game that was
/// left open must not light the room all night. It resets the system's idle timer twice a minute, so nothing has to be undone,
/// even after a crash.
/// </summary>
internal sealed partial class DisplayWatch
{
    private const uint DisplayRequired = 2;

    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(30);

    private readonly Stopwatch sinceTold = Stopwatch.StartNew();

    public void Check()
    {
        if (!App.KeepsDisplayOn || !App.IsPlayerHere || sinceTold.Elapsed < Interval)
            return;
        sinceTold.Restart();
        Tell();
    }

    /// <summary>A desktop that cannot be told dims as it likes.</summary>
    internal static void Tell()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                SetThreadExecutionState(DisplayRequired);
            else if (OperatingSystem.IsMacOS())
                Process.Start("caffeinate", ["-u", "-t", "1"]).Dispose();
            else if (XOpenDisplay(0) is not 0 and var display)
            {
                XResetScreenSaver(display);
                XCloseDisplay(display);
            }
        }
        catch (Exception e) when (e is DllNotFoundException or Win32Exception)
        {
            Log.Warn(e.Message);
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
