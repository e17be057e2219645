/*
 * Checks on Linux that key strokes reach an input method only while a field takes text, and that
 * strokes the method takes stay hidden from the game. The tests register a filter with Xlib, put
 * made-up key events back into the display's queue and let the host step through them. The filter
 * counts its calls in one static field and answers by another, so a test has to set what it relies
 * on before it strikes. A window must be open first, because the display is that of the current GL
 * context.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Tests.Graphics;

/// <summary>A filter of ours stands in for the input method, and listens where it would.</summary>
public sealed class InputMethodTests : WorldTest
{
    private const string Library = "libX11.so.6";
    private const int KeyPress = 2, LetterA = 38;

    /// <summary>
    /// Xlib keeps only a native pointer to this delegate. The static field keeps the garbage
    /// collector from freeing it while events may still call it.
    /// </summary>
    private static readonly Filter Method = (_, _, _, _) =>
    {
        heard++;
        // One tells Xlib that the event has been used up, and zero lets it go on to the window.
        return takes ? 1 : 0;
    };

    private static int heard;
    private static bool takes;

    private delegate int Filter(nint display, nuint window, nint happening, nint data);

    [LinuxFact(opensWindow: true)]
    public void It_hears_keys_only_while_a_field_takes_text()
    {
        (heard, takes) = (0, true);
        using var host = Host.Windowed("test", 640, 360, scripted: true);
        Raylib.SetWindowFocused();
        // The count rises only in the rounds where a field takes text. The second visit shows that
        // listening starts again after it has stopped.
        foreach (var (takesText, strokes) in new[] { (true, 1), (false, 1), (true, 2), (false, 2) })
        {
            Input.TakesText = takesText;
            host.Step();
            GiveFocus(host);
            Strike(host);
            Assert.Equal(strokes, heard);
        }

        // A word of its own may come late. If the method did not see it again, it would let the next letter pass.
        Strike(host, key: 0);
        // No field takes text at this point, so the rise from 2 to 3 is due to the key code of
        // zero alone.
        Assert.Equal(3, heard);
        Assert.True(Raylib.IsWindowFocused());
    }

    [LinuxFact(opensWindow: true)]
    public void What_it_takes_never_reaches_the_game()
    {
        using var host = Host.Windowed("test", 640, 360, scripted: true);
        Raylib.SetWindowFocused();
        // A field is entered and left before the method registers, so the game has to deal with a
        // filter that turns up afterwards.
        foreach (var takesText in new[] { true, false })
        {
            Input.TakesText = takesText;
            host.Step();
        }

        GiveFocus(host);
        Input.TakesText = takes = true;
        Strike(host);
        Assert.False(Raylib.IsKeyDown(KeyboardKey.A));
        takes = false;
        Strike(host);
        Assert.True(Raylib.IsKeyDown(KeyboardKey.A));
    }

    /// <summary>The method then begins to listen, and the game gets in front of it once a field has been left.</summary>
    private static void GiveFocus(Host host)
    {
        var display = GetDisplay();
        _ = GetFocus(display, out var window, out _);
        Listen(display, window, KeyPress, KeyPress, Method, 0);
        // The step gives the game its turn to react to the new filter before any key is struck.
        host.Step();
    }

    private static void Strike(Host host, int key = LetterA)
    {
        var display = GetDisplay();
        _ = GetFocus(display, out var window, out _);
        var stroke = new Stroke { Type = KeyPress, Display = display, Window = window, Key = key };
        // The event goes to the head of the queue, so the next step meets it first.
        _ = PutBack(display, in stroke);
        host.Step();
    }

    [DllImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static extern nint GetDisplay();

    [DllImport(Library, EntryPoint = "XGetInputFocus")]
    private static extern int GetFocus(nint display, out nuint window, out int whereItReverts);

    [DllImport(Library, EntryPoint = "_XRegisterFilterByType")]
    private static extern void Listen(nint display, nuint window, int first, int last, Filter filter, nint data);

    [DllImport(Library, EntryPoint = "XPutBackEvent")]
    private static extern int PutBack(nint display, in Stroke stroke);

    /// <summary>
    /// Follows the key event of Xlib on 64-bit systems, where the key code lies at byte 84. The
    /// size is that of the whole XEvent union, because Xlib copies that much whatever the type.
    /// </summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Stroke
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(24)] public nint Display;
        [FieldOffset(32)] public nuint Window;
        [FieldOffset(84)] public int Key;
    }
}
