namespace Tideward.Engine.UI;

/// <summary>Shows a texture, or a part of one, stretched over its box.</summary>
public class RawImage : Graphic
{
    private Rect uv = new(0, 0, 1, 1);

    public Texture? Texture { get; set; }

    /// <summary>
    /// The part shown, from the picture's lower left corner. Beyond 0 and 1 the texture starts over if it repeats.
    /// </summary>
    public Rect Uv
    {
        get => uv;
        set => Change(ref uv, value);
    }

    protected internal override Texture? MainTexture => Texture;

    public void SetNativeSize()
    {
        if (Texture is not null)
        {
            Box.Width = Texture.Width * uv.Width;
            Box.Height = Texture.Height * uv.Height;
        }
    }

    protected override void Build(UIMesh mesh, Rect rect) => mesh.AddQuad(rect, uv, Color);
}
