namespace Tideward.Engine.Tests;

/// <summary>A test that opens a window. <c>./test</c> always brings a display; a bare test run without one skips it.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute(bool onX11 = false)
    {
        if (OperatingSystem.IsMacOS())
            Skip = "Only the main thread may open a window here.";
        else if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            Skip = "There is no display.";
        else if (onX11 && (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null))
            Skip = "There is no X11.";
    }
}
