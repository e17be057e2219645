namespace Tideward.UI;

/// <summary>Masks what is below it and fades it out towards the edges. Inlays are cut, but not faded.</summary>
public sealed class RectMask2DFade : Component
{
    /// <summary>The width of the fade along each axis. The mask that set it last decides for all.</summary>
    public Vector2 offset;

    public void ManualResetOffset() => ShaderValues.Global.Set("_FadeOffset", offset);

    protected override void OnEnable()
    {
        Node.GetOrAdd<Mask>().Material = Game.Load<Material>("SoftEdges");
        ManualResetOffset();
    }

    protected override void OnDisable() => Node.Get<Mask>()?.Material = null;
}
