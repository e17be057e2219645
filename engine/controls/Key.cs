namespace Tideward.Engine.Controls;

/// <summary>A key by its place on the keyboard. The numbers are those of the window library.</summary>
public enum Key
{
    Space = 32, Quote = 39, Comma = 44, Minus, Period, Slash,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Semicolon = 59, Equals = 61,
    A = 65, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    LeftBracket = 91, Backslash, RightBracket, Backquote = 96,
    Escape = 256, Enter, Tab, Backspace, Insert, Delete, Right, Left, Down, Up, PageUp, PageDown, Home, End,
    F1 = 290, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    KeypadEnter = 335,
    LeftShift = 340, LeftControl, LeftAlt, LeftSuper, RightShift, RightControl, RightAlt, RightSuper,

    // The gamepad's buttons are our own numbers.
    PadUp = 350, PadRight, PadDown, PadLeft, PadY, PadB, PadA, PadX, PadL1, PadL2, PadR1, PadR2,
}
