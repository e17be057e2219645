using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Graphics;

/// <summary>
/// What the taskbars of an X11 desktop leave of its screen, if it has only one. The window library takes that for as large as it was
/// when the game started.
/// </summary>
internal static unsafe partial class OnlyScreen
{
    private const string Library = "libX11.so.6";

    /// <summary>Null for other desktops, and for those that do not tell.</summary>
    public static SDL_Rect? Room(SDL_Window* window)
    {
        int screens;
        SDL_free(SDL_GetDisplays(&screens));
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0 || screens != 1)
            return null;

        // The desktop may have several workspaces; each has four numbers, which X11 hands over as wide as a pointer.
        nint* room;
        _ = XGetWindowProperty(
            display, XDefaultRootWindow(display), XInternAtom(display, "_NET_WORKAREA", 0), 0, 4, 0, 0,
            out _, out _, out var count, out _, &room);
        SDL_Rect? area = count == 4
            ? new SDL_Rect { x = (int)room[0], y = (int)room[1], w = (int)room[2], h = (int)room[3] }
            : null;
        if (room is not null)
            _ = XFree(room);
        return area;
    }

    [LibraryImport(Library)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(
        nint display, nuint window, nuint property, nint offset, nint length, int delete, nuint type,
        out nuint actualType, out int format, out nuint count, out nuint bytesAfter, nint** value);

    [LibraryImport(Library)]
    private static partial int XFree(void* data);
}
