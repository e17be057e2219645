namespace Tideward.Core;

/// <summary>How much a device can be asked to draw.</summary>
public enum Quality
{
    High,
    Medium,
    Low,
}
