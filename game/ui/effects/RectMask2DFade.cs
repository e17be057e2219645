namespace Tideward.UI;

/// <summary>Masks what is below it, and tells the shaders of that content how wide to fade its edges.</summary>
public sealed class RectMask2DFade : Component
{
    public Vector2 offset;

    public void ManualResetOffset() => ShaderValues.Global.Set("_FadeOffset", new Vector4(offset, 0, 0));

    protected override void OnCreate() => Node.GetOrAdd<Mask>();

    protected override void OnEnable() => ManualResetOffset();
}
