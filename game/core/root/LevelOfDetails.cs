namespace Tideward.Core;

/// <summary>The class of the device, and how many frames it has been managing.</summary>
public static class LevelOfDetails
{
    private static float lastMeasured;
    private static int framesSince;

    static LevelOfDetails() => World.Resetting += () =>
    {
        TotalFrames = 0;
        FPS = 0;
        lastMeasured = 0;
        framesSince = 0;
    };

    /// <summary>Every device counts as a medium one; the player's settings decide the rest.</summary>
    public static Quality DeviceCapability => Quality.Medium;

    public static bool IsLowDevice => DeviceCapability == Quality.Low;
    public static bool IsHighDevice => DeviceCapability == Quality.High;
    public static int TotalFrames { get; private set; }

    /// <summary>Over the last second or so, to one decimal.</summary>
    public static float FPS { get; private set; }

    public static float AverageFrameRate => Clock.RealTime > 0 ? TotalFrames / Clock.RealTime : 0;

    public static void CheckDevices() => Game.Log(
        $"设备信息：内存：{Device.MemoryMegabytes}  显存:{Device.GraphicsMemoryMegabytes} 设备性能：{DeviceCapability}", "FF8C00");

    public static void CheckFrameRate()
    {
        TotalFrames++;
        framesSince++;
        var elapsed = Clock.RealTime - lastMeasured;
        if (elapsed <= 1)
            return;
        FPS = MathF.Truncate(framesSince / elapsed * 10) / 10;
        framesSince = 0;
        lastMeasured = Clock.RealTime;
    }
}
