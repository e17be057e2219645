using Tideward.Engine.Tests.Graphics;

namespace Tideward.Engine.Tests;

/// <summary>A test of what the engine asks of Linux alone.</summary>
public sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute(bool opensWindow = false)
    {
        if (!OperatingSystem.IsLinux())
            Skip = "This is not Linux.";
        else if (opensWindow)
            Skip = new WindowFactAttribute().Skip;
    }
}
