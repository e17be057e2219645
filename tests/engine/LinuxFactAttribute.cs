namespace Tideward.Engine.Tests;

/// <summary>A test of what the engine asks of Linux alone.</summary>
public sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute()
    {
        if (!OperatingSystem.IsLinux())
            Skip = "This is not Linux.";
    }
}
