namespace Tideward.Media;

/// <summary>Enlarges the picture of a camera on a screen that is taller than the one it was composed for.</summary>
public sealed class CameraContentScale : Component
{
    /// <summary>On the screen that it was composed for.</summary>
    public Vector3 baseScale = Vector3.One;

    /// <summary>A wider screen enlarges it too.</summary>
    public bool twoDirect;

    public void UpdateScale()
    {
        var factor = ReferenceScreen.TallerBy;
        Node.LocalScale = baseScale * (factor == 1 && twoDirect ? ReferenceScreen.WiderBy : factor);
    }

    protected override void OnStart() => UpdateScale();
}
