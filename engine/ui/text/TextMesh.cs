namespace Tideward.Engine.UI;

/// <summary>Turns laid-out letters into quads, for a surface with that many pixels to the unit.</summary>
internal readonly record struct TextMesh(TextLayout Layout, Vector2 TopLeft, float PixelsPerUnit, int LetterCount = int.MaxValue)
{
    /// <summary>The colour of outlines that name none.</summary>
    public static readonly Color Ink = Color.FromHex(0x1A2138);

    /// <summary>The letters before it get empty quads.</summary>
    public int FirstDrawn { get; init; }

    public void AddOutline(UIMesh mesh, Color color, float width) => Add(mesh, color, width);

    public void AddLetters(UIMesh mesh, Color color) => Add(mesh, color, 0);

    private void Add(UIMesh mesh, Color color, float rim)
    {
        var letters = Layout.Letters;
        for (var i = 0; i < Math.Min(LetterCount, letters.Length); i++)
        {
            ref var letter = ref letters[i];

            // Glyphs are drawn at half-pixel sizes on whole pixels, so that texels meet pixels one to one.
            var pixels = MathF.Round(letter.Size * Layout.Scale * PixelsPerUnit * 2) / 2;
            var isDrawn = letter.IsDrawn && i >= FirstDrawn && pixels > 0;
            var slot = isDrawn ? GlyphAtlas.Get(letter.Glyph, pixels, rim * PixelsPerUnit) : default;
            var pen = Vector2.Round((TopLeft + letter.Pen) * PixelsPerUnit);
            var quad = Rect.Between(
                (pen + slot.Bounds.Min * pixels) / PixelsPerUnit,
                (pen + slot.Bounds.Max * pixels) / PixelsPerUnit);
            mesh.AddQuad(quad, slot.Uv, rim == 0 && letter.Color is { } own ? own with { A = own.A * color.A } : color);
        }
    }
}
