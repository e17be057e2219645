namespace Tideward.Engine.Controls;

/// <summary>A key by its place on the keyboard, named after what stands there on an American one.</summary>
public enum Key
{
    Space = 1, Quote, Comma, Minus, Period, Slash,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Semicolon, Equals,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    LeftBracket, Backslash, RightBracket, Backquote,
    Escape, Enter, Tab, Backspace, Insert, Delete, Right, Left, Down, Up, PageUp, PageDown, Home, End,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    KeypadEnter,
    LeftShift, LeftControl, LeftAlt, LeftSuper, RightShift, RightControl, RightAlt, RightSuper,

    /// <summary>From here on the buttons of the gamepad.</summary>
    PadUp, PadRight, PadDown, PadLeft, PadY, PadB, PadA, PadX, PadL1, PadL2, PadR1, PadR2,
}
