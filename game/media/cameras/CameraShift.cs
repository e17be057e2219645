namespace Tideward.Media;

/// <summary>Views that do not look straight ahead.</summary>
internal static class CameraShift
{
    /// <summary>Shifts the centre of the view by this much, measured on the near plane.</summary>
    public static void ShiftView(this Camera camera, Vector2 by)
    {
        camera.CustomFrustum = null;
        var (left, right, bottom, top, near, far) = camera.Frustum;
        camera.CustomFrustum = new Frustum(left + by.X, right + by.X, bottom + by.Y, top + by.Y, near, far);
    }
}
