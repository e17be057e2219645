namespace Tideward.Engine.UI;

/// <summary>A text that stands in the scene without a canvas: damage numbers, names on a map. It never wraps.</summary>
public sealed class WorldText : Drawer
{
    /// <summary>One size in the atlas serves every distance.</summary>
    private const float GlyphPixels = 48;

    /// <summary>Room from the start, so that a pooled number does not grow in the middle of a battle.</summary>
    private const int UsualLetters = 8;

    private readonly TextBuffer buffer = new();
    private readonly TextLayout layout = new();
    private readonly UIMesh outline = new(UsualLetters);
    private readonly UIMesh letters = new(UsualLetters);
    private (Font? Font, Align Align, float Outline, int Atlas)? builtFor;

    public string Text
    {
        get => buffer.ToString();
        set => Written(buffer.Set(value ?? ""));
    }

    public Font? Font { get; set; }

    /// <summary>The height of a character in world units.</summary>
    public float Size { get; set; } = 1;

    /// <summary>The point of the text that lies on the node.</summary>
    public Align Align { get; set; } = Align.Center;

    public Color Color { get; set; } = Color.White;

    /// <summary>As a share of the size.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; } = TextMesh.Ink;

    /// <summary>In world units.</summary>
    public float Width => LaidOut().Size.X * Size / GlyphPixels;

    /// <summary>Sets the text without allocating.</summary>
    public void SetText(ReadOnlySpan<char> text) => Written(buffer.Set(text));

    public void SetNumber<T>(T number, ReadOnlySpan<char> format = default) where T : ISpanFormattable =>
        Written(buffer.SetNumber(number, format));

    protected internal override void Draw(Batcher batcher)
    {
        var look = (Font, Align, OutlineWidth, GlyphAtlas.Version);
        if (builtFor != look)
            Build();
        builtFor = look;

        var world = Matrix4x4.CreateScale(Size / GlyphPixels) * Node.WorldMatrix;
        batcher.Use(GlyphAtlas.Texture, Material, Values);
        outline.Draw(batcher, world, OutlineColor.WithAlpha(OutlineColor.A * Color.A));
        letters.Draw(batcher, world, Color);
    }

    private void Written(bool changed)
    {
        if (changed)
            builtFor = null;
    }

    private TextLayout LaidOut()
    {
        layout.Read(buffer.Span, new TextStyle(Font ?? Font.Standard, GlyphPixels, TextLayout.LineBox, 0, Markup: true));
        layout.Break(float.PositiveInfinity);
        layout.Place(Align.Shares().X);
        return layout;
    }

    private void Build()
    {
        var quads = new TextMesh(LaidOut(), layout.Size * (Vector2.UnitY - Align.Shares()), 1);
        outline.Clear();
        letters.Clear();
        if (OutlineWidth > 0)
            quads.AddOutline(outline, Color.White, OutlineWidth * GlyphPixels);
        quads.AddLetters(letters, Color.White);
    }
}
