namespace Tideward.Media;

/// <summary>Lets the texture of the mesh beside it run on, as water does.</summary>
public sealed class UVDONGHUA : Component
{
    /// <summary>Widths and heights of the texture, each second.</summary>
    public Vector2 uvAnimationRate = new(1, 0);

    public Vector2 uvOffset;

    [Part(".")] private MeshDrawer surface = null!;

    protected override void OnLateStep()
    {
        uvOffset += uvAnimationRate * Clock.Delta;
        if (surface.Enabled)
            surface.TextureOffset = uvOffset;
    }
}
