namespace Tideward.Features.Main;

/// <summary>A greeting for a player who drums on the top left corner of the home page.</summary>
public sealed class CornerTaps : Component
{
    private const int TapsNeeded = 30;
    private const float LongestPause = 0.33f;
    private const float CornerShare = 0.1f;

    private int taps;
    private float lastTap;

    private static bool IsMouseInArea =>
        Input.Pointer.X < Screen.Width * CornerShare && Input.Pointer.Y > Screen.Height * (1 - CornerShare);

    protected override void OnStep()
    {
        if (!Input.PointerWentDown || !IsMouseInArea)
            return;
        taps = Clock.RealTime - lastTap > LongestPause ? 1 : taps + 1;
        lastTap = Clock.RealTime;
        if (taps % TapsNeeded == 0)
            UGUITools.ShowGeneralAlter("岑 ~ 绫 ！霂 % 珂", "", "OK", "OK！");
    }
}
