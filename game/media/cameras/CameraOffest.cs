namespace Tideward.Media;

/// <summary>Looks past the middle of its view, the higher the wider the screen is. It stops at 16:9.</summary>
public sealed class CameraOffest : Component
{
    private const float WidestAspect = 16f / 9;

    /// <summary>
    /// On the near plane: the shift on a square screen, and what is added for each unit of aspect ratio beyond that.
    /// </summary>
    public float test1 = 4, test2 = 4;

    /// <summary>Y depends on the screen.</summary>
    public Vector2 offests;

    [Part(".")] private Camera mCamera = null!;

    public void UpdateOffests() =>
        offests.Y = test1 + test2 * (MathF.Min(Screen.Aspect, WidestAspect) - 1);

    public void Refresh()
    {
        UpdateOffests();
        mCamera.ShiftView(offests);
    }

    protected override void OnEnable() => Refresh();

    protected override void OnLateStep() => Refresh();

    protected override void OnDisable() => mCamera.CustomFrustum = null;
}
