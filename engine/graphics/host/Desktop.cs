/*
 * Works out the rectangle into which the window code centres or fits the window. RoomAt picks a
 * screen through Raylib, then takes margins off it with Without. On Windows, RoomOnWindows
 * measures those margins from the open window and the system's work area; if a system call there
 * fails, or on another system, fixed shares of the screen serve instead. Nothing is cached, so
 * each call sees the current screens, but the window must already be open.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>How much of a screen a window's picture can take: what the taskbar leaves of it, less the window's frame.</summary>
internal static unsafe partial class Desktop
{
    private const uint NearestMonitor = 2;

    /// <summary>Only Windows tells how large frame and taskbar are. Elsewhere we leave these shares of the screen to them.</summary>
    private const float Side = 0.01f, Title = 0.05f, Taskbar = 0.07f;

    /// <summary>The room on the screen that holds the middle of that place, or else on the window's own.</summary>
    public static WindowPlace RoomAt(WindowPlace? place = null)
    {
        var screen = ScreenOf(Raylib.GetCurrentMonitor());
        for (var monitor = 0; monitor < Raylib.GetMonitorCount() && place is not null; monitor++)
        {
            if (ScreenOf(monitor) is var other && other.HoldsMiddleOf(place.Value))
                screen = other;
        }

        // With the shares, a 1920 by 1080 screen loses 19 on each side, 54 above and 75 below,
        // which leaves 1882 by 951.
        return OperatingSystem.IsWindows() && RoomOnWindows(screen) is { } room
            ? room
            : Without(
                screen, (int)(screen.Width * Side), (int)(screen.Height * Title), (int)(screen.Width * Side),
                (int)(screen.Height * Taskbar));
    }

    private static WindowPlace ScreenOf(int monitor)
    {
        var corner = Raylib.GetMonitorPosition(monitor);
        return new((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
    }

    private static WindowPlace Without(WindowPlace area, int left, int top, int right, int bottom) =>
        new(area.X + left, area.Y + top, area.Width - left - right, area.Height - top - bottom);

    private static WindowPlace? RoomOnWindows(WindowPlace screen)
    {
        var window = (nint)Raylib.GetWindowHandle();
        var monitor = MonitorFromPoint(new(screen.X + screen.Width / 2, screen.Y + screen.Height / 2), NearestMonitor);
        var info = new MonitorInfo { Size = Unsafe.SizeOf<MonitorInfo>() };
        // Starts as the picture's own corner (0, 0); ClientToScreen turns it into desktop
        // coordinates, in which the frame is measured too.
        Corner picture = default;
        if (!GetMonitorInfoW(monitor, ref info) || !GetWindowRect(window, out var frame) || !GetClientRect(window, out var client)
            || !ClientToScreen(window, ref picture))
            return null;
        var work = info.Work;
        // The client rectangle starts at 0, so its Right and Bottom are the picture's width and
        // height. With a frame from 100 to 916 and a picture 800 wide at 108, the left and right
        // margins are 8 each.
        return Without(
            new(work.Left, work.Top, work.Right - work.Left, work.Bottom - work.Top), picture.X - frame.Left,
            picture.Y - frame.Top, frame.Right - picture.X - client.Right, frame.Bottom - picture.Y - client.Bottom);
    }

    [LibraryImport("user32")]
    private static partial nint MonitorFromPoint(Corner point, uint otherwise);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetMonitorInfoW(nint monitor, ref MonitorInfo info);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetWindowRect(nint window, out Edges edges);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetClientRect(nint window, out Edges edges);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool ClientToScreen(nint window, ref Corner point);

    private readonly record struct Corner(int X, int Y);

    private readonly record struct Edges(int Left, int Top, int Right, int Bottom);

    /// <summary>
    /// Must match the system's layout of 40 bytes. Size has to be filled in before the call, or the
    /// system refuses it.
    /// </summary>
    [StructLayout(LayoutKind.Explicit, Size = 40)]
    private struct MonitorInfo
    {
        [FieldOffset(0)] public int Size;
        [FieldOffset(20)] public Edges Work;
    }
}
