/*
 * Compares the engine's text state with what was last sent to Windows at each call of Follow,
 * detaching or reattaching the window's input context when text entry switches, and moving the
 * composition window when the caret does.
 */
using System.Runtime.InteropServices;

namespace Tideward.Engine.Graphics;

/// <summary>Takes the method from the window, and gives it back for a field. Its own window opens at the caret.</summary>
internal sealed partial class WindowsInputMethod(nint window) : InputMethod
{
    private const uint AtPoint = 2;

    private nint context;
    private bool isOn = true;
    private Vector2 caret;

    public override void Follow()
    {
        if (isOn != Input.TakesText)
        {
            isOn = Input.TakesText;
            // The call returns the context it replaces: switching off stores the window's own one
            // here, and switching on hands it back.
            context = ImmAssociateContext(window, isOn ? context : 0);
            caret = default;
        }

        if (!isOn || caret == Input.Caret)
            return;
        caret = Input.Caret;
        // Input.Caret counts up from the bottom, Windows down from the top: at height 1080, a y of
        // 100 becomes 980.
        var form = new CompositionForm { Style = AtPoint, X = (int)caret.X, Y = (int)(Screen.Height - caret.Y) };
        var shown = ImmGetContext(window);
        ImmSetCompositionWindow(shown, in form);
        ImmReleaseContext(window, shown);
    }

    [LibraryImport("imm32")]
    private static partial nint ImmAssociateContext(nint window, nint context);

    [LibraryImport("imm32")]
    private static partial nint ImmGetContext(nint window);

    [LibraryImport("imm32")]
    private static partial int ImmReleaseContext(nint window, nint context);

    [LibraryImport("imm32")]
    private static partial int ImmSetCompositionWindow(nint context, in CompositionForm form);

    // The area that follows counts for another style only.
    [StructLayout(LayoutKind.Sequential, Size = 28)]
    private struct CompositionForm
    {
        public uint Style;
        public int X, Y;
    }
}
