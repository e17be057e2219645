namespace Tideward.Engine.UI;

/// <summary>How a sprite covers a box.</summary>
public enum ImageMode
{
    /// <summary>Its borders keep their size; a sprite without any is simply stretched.</summary>
    Sliced,
    Simple,
    Tiled,
}

/// <summary>
/// Shows a sprite, or a plain colour without one. The box is the shape that one sees: the sprite's padding, which
/// holds its rim and shadow, lies outside.
/// </summary>
public class Image : Graphic
{
    private static readonly UIMesh Whole = new();

    private Sprite? sprite;
    private Sprite? stateSprite;
    private ImageMode mode;
    private Fill fill;
    private float fillAmount = 1;
    private bool keepAspect;
    private bool hollow;

    public Sprite? Sprite
    {
        get => sprite;
        set => Change(ref sprite, value);
    }

    public ImageMode Mode
    {
        get => mode;
        set => Change(ref mode, value);
    }

    public Fill Fill
    {
        get => fill;
        set => Change(ref fill, value);
    }

    public float FillAmount
    {
        get => fillAmount;
        set => Change(ref fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    public bool KeepAspect
    {
        get => keepAspect;
        set => Change(ref keepAspect, value);
    }

    /// <summary>Leaves out the middle of a sliced sprite.</summary>
    public bool Hollow
    {
        get => hollow;
        set => Change(ref hollow, value);
    }

    /// <summary>Shown in place of the sprite while a control is pressed, chosen or switched off.</summary>
    internal Sprite? StateSprite
    {
        set => Change(ref stateSprite, value);
    }

    protected internal override Texture? MainTexture => Shown?.Texture;

    protected Sprite? Shown => stateSprite ?? sprite;

    public virtual void SetNativeSize()
    {
        if (sprite is not null)
        {
            Box.Width = ShapeOf(sprite).X;
            Box.Height = ShapeOf(sprite).Y;
        }
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (fillAmount <= 0 || rect.Width <= 0 || rect.Height <= 0)
            return;
        if (keepAspect && Shown is { } shown)
        {
            var shape = ShapeOf(shown);
            var half = shape * MathF.Min(rect.Width / shape.X, rect.Height / shape.Y) / 2;
            rect = Rect.Between(rect.Center - half, rect.Center + half);
        }

        if (fillAmount >= 1 || fill == Fill.Grow)
        {
            Cover(mesh, rect with { Width = rect.Width * fillAmount });
            return;
        }

        Whole.Clear();
        Cover(Whole, rect);
        mesh.AddFilled(Whole, rect, fill, fillAmount);
    }

    /// <summary>The size that one sees, without the padding.</summary>
    protected static Vector2 ShapeOf(Sprite picture) => picture.Size - new Vector2(2 * picture.Padding);

    private void Cover(UIMesh mesh, Rect rect)
    {
        if (Shown is not { } shown)
        {
            mesh.AddQuad(rect, new Rect(0, 0, 1, 1), Color);
        }
        else if (mode == ImageMode.Tiled)
        {
            Tile(mesh, rect, shown);
        }
        else if (mode == ImageMode.Sliced && shown.Border != Vector4.Zero)
        {
            Slice(mesh, rect, shown);
        }
        else
        {
            var padding = rect.Size / ShapeOf(shown) * shown.Padding;
            mesh.AddQuad(Rect.Between(rect.Min - padding, rect.Max + padding), shown.Uv, Color);
        }
    }

    private void Slice(UIMesh mesh, Rect rect, Sprite shown)
    {
        // A box too small for the borders squeezes them, and the padding with them.
        var border = shown.Border;
        var padding = shown.Padding;
        var uv = shown.Uv;
        var least = new Vector2(border.X + border.Z, border.Y + border.W) - new Vector2(2 * padding);
        var squeeze = Vector2.Min(Vector2.One, rect.Size / Vector2.Max(least, new Vector2(0.01f)));
        var min = rect.Min - squeeze * padding;
        var max = rect.Max + squeeze * padding;
        var texel = uv.Size / shown.Size;

        // A middle squeezed hard would be read from a small mipmap and smear; the borders take its room instead.
        // Along an axis without borders the picture is only scaled, so that a slanted edge stays straight.
        var borders = least + new Vector2(2 * padding);
        var middle = max - min - borders * squeeze;
        var givesWay = Vector2.LessThan(middle * 1.5f, shown.Size - borders) & Vector2.GreaterThan(least, Vector2.Zero);
        var taken = Vector2.ConditionalSelect(givesWay, middle / 2, Vector2.Zero);
        border += new Vector4(taken.X, taken.Y, taken.X, taken.Y);

        ReadOnlySpan<float> x = [min.X, min.X + border.X * squeeze.X, max.X - border.Z * squeeze.X, max.X];
        ReadOnlySpan<float> y = [min.Y, min.Y + border.Y * squeeze.Y, max.Y - border.W * squeeze.Y, max.Y];
        ReadOnlySpan<float> u = [uv.Min.X, uv.Min.X + border.X * texel.X, uv.Max.X - border.Z * texel.X, uv.Max.X];
        ReadOnlySpan<float> v = [uv.Min.Y, uv.Min.Y + border.Y * texel.Y, uv.Max.Y - border.W * texel.Y, uv.Max.Y];
        for (var corner = 0; corner < 16; corner++)
            mesh.Add(new UIVertex(new Vector2(x[corner % 4], y[corner / 4]), Color, new Vector2(u[corner % 4], v[corner / 4])));

        for (var patch = 0; patch < 9; patch++)
        {
            if (hollow && patch == 4)
                continue;
            var first = patch / 3 * 4 + patch % 3;
            mesh.AddTriangle(first, first + 1, first + 5);
            mesh.AddTriangle(first, first + 5, first + 4);
        }
    }

    private void Tile(UIMesh mesh, Rect rect, Sprite shown)
    {
        for (var top = rect.Max.Y; top > rect.Min.Y; top -= shown.Size.Y)
        {
            for (var left = rect.Min.X; left < rect.Max.X; left += shown.Size.X)
            {
                var size = Vector2.Min(shown.Size, new Vector2(rect.Max.X - left, top - rect.Min.Y));
                var part = shown.Uv.Size * size / shown.Size;
                var uv = new Rect(shown.Uv.X, shown.Uv.YMax - part.Y, part.X, part.Y);
                mesh.AddQuad(new Rect(left, top - size.Y, size.X, size.Y), uv, Color);
            }
        }
    }
}
