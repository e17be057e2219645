namespace Tideward.Core;

/// <summary>Turns its node toward a camera: the main one, unless it is given another.</summary>
public sealed class LookAtCamera : Component
{
    public Camera? lookAtCamera;
    public bool lookOnlyOnAwake;

    public void LookCam()
    {
        lookAtCamera ??= Camera.Main;
        if (lookAtCamera.IsAlive())
            Node.LookAt(lookAtCamera.Node.Position);
    }

    protected override void OnStart() => LookCam();

    protected override void OnStep()
    {
        if (!lookOnlyOnAwake)
            LookCam();
    }
}
