namespace Tideward.Media;

/// <summary>
/// Shows what a camera sees on the drawer beside it. It owns the texture between them for as long as it is enabled.
/// </summary>
public sealed class RTAutoDestory : Component
{
    public int width = 512, height = 512;
    public RenderFormat format;

    [Part(Optional = true)] private Camera? targetCamera = null;
    [Part(".")] private MeshDrawer surface = null!;

    private RenderTexture? tex;

    protected override void OnEnable()
    {
        tex = surface.OwnMaterial.MainTexture as RenderTexture ?? new RenderTexture(width, height, format);
        surface.OwnMaterial.MainTexture = tex;
        targetCamera?.Target = tex;
    }

    protected override void OnDisable()
    {
        targetCamera?.Target = null;
        surface.OwnMaterial.MainTexture = null;
        tex?.Unload();
        tex = null;
    }
}
