namespace Tideward.Core;

/// <summary>Lets the camera of its node draw one frame each time it is switched on.</summary>
public sealed class DisableCameraAfterRender : Component
{
    protected override void OnCreate() => Node.GetOrAdd<Camera>().AfterDraw += camera => camera.Enabled = false;
}
