namespace Tideward.Media;

/// <summary>Moves a perspective camera back until the plane at z = 0 has the wanted size on the screen.</summary>
public sealed class CameraScale : Component
{
    public float value = 740;

    /// <summary>Whether it shows the interface, which adapts itself to the shape of the screen.</summary>
    public bool isUI = true;

    [Part(".")] private Camera mCamera = null!;

    public void UpdateScale()
    {
        var factor = isUI ? 1 : ReferenceScreen.TallerBy;
        var slope = MathF.Tan(mCamera.FieldOfView / 2 * Maths.ToRadians);
        Node.Position = Node.Position with { Z = factor * value * -0.5f * slope };
    }

    protected override void OnStart() => UpdateScale();
}
