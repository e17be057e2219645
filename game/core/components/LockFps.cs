namespace Tideward.Core;

/// <summary>Sets the frame rate of its scene, until the player's setting is applied again.</summary>
public sealed class LockFps : Component
{
    public int TargetFPS = Const.TARGET_FRAME_RATE;

    protected override void OnCreate() => App.TargetFrameRate = TargetFPS;
}
