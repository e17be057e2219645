namespace Tideward.Core;

// Hands the device's settings to the engine: all at the start, and each again when the player changes it.
public sealed partial class Game
{
    /// <summary>Seconds for a frame at the chosen rate.</summary>
    public static float frameTime { get; set; }

    public static void RefreshFrameRate()
    {
        var fullRate = LocalStorage.vSyncCount == 0;
        App.VSyncInterval = LocalStorage.vSyncCount + 1;
        App.TargetFrameRate = fullRate ? Const.TARGET_FRAME_RATE : Const.TARGET_FRAME_RATE / 2;
        App.KeepScreenAwake = fullRate;
        frameTime = 1f / App.TargetFrameRate;
    }

    private static void ApplySettings()
    {
        RefreshFrameRate();
    }
}
