using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>
/// The input method that the desktop gives the window. One for Chinese takes every letter and digit for itself, so it is only on while
/// a field takes text, and otherwise the keys steer the game.
/// </summary>
internal abstract class InputMethod
{
    /// <summary>The open window's; null where it can't be switched.</summary>
    public static unsafe InputMethod? OfSystem() =>
        OperatingSystem.IsWindows() ? new WindowsInputMethod((nint)Raylib.GetWindowHandle())
        : OperatingSystem.IsLinux() ? LinuxInputMethod.Find()
        : null;

    /// <summary>Call it before each look at the keyboard.</summary>
    public abstract void Follow();
}
