using System.Text;

namespace Tideward.Engine.UI;

/// <summary>
/// A text in a box, which it never leaves unless told to. Its mesh holds one quad for each letter, blanks included;
/// with an outline, as many quads of outline come before them.
/// </summary>
public class Label : Graphic, IMeasured
{
    private static readonly TextLayout Scratch = new();

    private readonly TextBuffer buffer = new();
    private readonly TextLayout layout = new();
    private Font? font;
    private int textId;
    private float size = 17;
    private float minSize = 11;
    private float lineHeight = 1.5f;
    private float spacing;
    private Align align = Align.Left;
    private Overflow overflow;
    private bool wrap = true;
    private bool markup = true;
    private float outlineWidth;
    private Color outlineColor = TextMesh.Ink;
    private int revealed = int.MaxValue;

    private Vector2? laidOutFor;
    private float? preferredWidth;
    private (float Width, float Height)? preferredHeight;
    private (float PixelsPerUnit, int Atlas) drawnFor;

    static Label() => World.Resetting += () => TextResolver = null;

    public Label() => Hittable = false;

    /// <summary>Turns a <see cref="TextId"/> into its text. The game sets it.</summary>
    public static Func<int, string>? TextResolver { get; set; }

    public string Text
    {
        get => buffer.ToString();
        set => Written(buffer.Set(value ?? ""));
    }

    /// <summary>
    /// A fixed text by its id, looked up now and whenever the label is switched on; 0 once another text is set.
    /// </summary>
    public int TextId
    {
        get => textId;
        set
        {
            if (value != 0)
                Text = TextResolver?.Invoke(value) ?? $"#{value}";
            textId = value;
        }
    }

    /// <summary>The standard font when null.</summary>
    public Font? Font
    {
        get => font;
        set => Restyle(ref font, value);
    }

    public float Size
    {
        get => size;
        set => Restyle(ref size, value);
    }

    /// <summary>How far it may shrink.</summary>
    public float MinSize
    {
        get => minSize;
        set => Restyle(ref minSize, value);
    }

    /// <summary>From one line to the next, as a multiple of the size.</summary>
    public float LineHeight
    {
        get => lineHeight;
        set => Restyle(ref lineHeight, value);
    }

    /// <summary>Extra room after each letter.</summary>
    public float Spacing
    {
        get => spacing;
        set => Restyle(ref spacing, value);
    }

    public Align Align
    {
        get => align;
        set => Restyle(ref align, value);
    }

    public Overflow Overflow
    {
        get => overflow;
        set => Restyle(ref overflow, value);
    }

    public bool Wrap
    {
        get => wrap;
        set => Restyle(ref wrap, value);
    }

    /// <summary>Whether colour, size and quad tags are obeyed. Switch it off for what players type.</summary>
    public bool Markup
    {
        get => markup;
        set => Restyle(ref markup, value);
    }

    public float OutlineWidth
    {
        get => outlineWidth;
        set => Change(ref outlineWidth, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Change(ref outlineColor, value);
    }

    /// <summary>Only that many letters are drawn, where they will stand in the end: a text that types itself.</summary>
    public int Revealed
    {
        get => revealed;
        set => Change(ref revealed, value);
    }

    public int LetterCount => LaidOut(Box.Rect).Letters.Length;

    /// <summary>Whether the end of the text had to give way to an ellipsis, or its start must scroll away.</summary>
    public bool IsCut => LaidOut(Box.Rect).IsCut || Scrolls(Box.Rect);

    /// <summary>The text as a player reads it: without mark-up, and cut where it is cut.</summary>
    public string PlainText
    {
        get
        {
            var plain = new StringBuilder();
            foreach (var letter in LaidOut(Box.Rect).Letters)
                plain.Append(char.ConvertFromUtf32(letter.CodePoint));
            return plain.ToString();
        }
    }

    public float PreferredWidth => preferredWidth ??= Measure(buffer.Span).X;

    public float PreferredHeight
    {
        get
        {
            var width = wrap ? Box.Width : float.PositiveInfinity;
            if (preferredHeight?.Width != width)
                preferredHeight = (width, Measure(buffer.Span, width).Y);
            return preferredHeight.Value.Height;
        }
    }

    protected internal override Texture? MainTexture => GlyphAtlas.Texture;

    protected internal override bool SnapsToPixels => true;

    private TextStyle Style => new(font ?? Font.Standard, size, lineHeight, spacing, markup);

    /// <summary>Sets the text without allocating.</summary>
    public void SetText(ReadOnlySpan<char> text) => Written(buffer.Set(text));

    /// <summary>Shows a number without allocating. The format may hold fixed text: "'×'0", "N0", "0.0's'".</summary>
    public void SetNumber<T>(T number, ReadOnlySpan<char> format = default) where T : ISpanFormattable =>
        Written(buffer.SetNumber(number, format));

    /// <summary>The size that any text would take in this label's style, broken at that width.</summary>
    public Vector2 Measure(ReadOnlySpan<char> text, float width = float.PositiveInfinity)
    {
        Scratch.Read(text, Style);
        Scratch.Break(width);
        return Scratch.Size;
    }

    /// <summary>Adds the local rectangles of a range of the string, mark-up counted, one for each line that it touches.</summary>
    public void GetRects(int start, int length, List<Rect> rects)
    {
        var corner = TopLeftIn(Box.Rect);
        float? baseline = null;
        foreach (var letter in layout.Letters)
        {
            if (letter.Index < start || letter.Index >= start + length)
                continue;
            var rect = layout.RectOf(letter);
            var (min, max) = (rect.Min + corner, rect.Max + corner);
            if (baseline == letter.Pen.Y)
                rects[^1] = Rect.Between(Vector2.Min(rects[^1].Min, min), Vector2.Max(rects[^1].Max, max));
            else
                rects.Add(Rect.Between(min, max));
            baseline = letter.Pen.Y;
        }
    }

    /// <summary>How far along its line the pen is before that index of the string.</summary>
    internal float PenAt(int index)
    {
        var pen = 0f;
        foreach (var letter in LaidOut(Box.Rect).Letters)
        {
            if (letter.Index < index)
                pen = letter.Pen.X + layout.AdvanceOf(letter);
        }

        return pen;
    }

    internal override UIMesh MeshFor(Rect rect, float pixelsPerUnit)
    {
        Change(ref drawnFor, (pixelsPerUnit, GlyphAtlas.Version));
        return base.MeshFor(rect, pixelsPerUnit);
    }

    protected override void OnEnable() => TextId = textId;

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var quads = new TextMesh(layout, TopLeftIn(rect), drawnFor.PixelsPerUnit, revealed)
        {
            FirstDrawn = ScrolledOut(rect).Letters,
        };
        if (outlineWidth > 0)
            quads.AddOutline(mesh, outlineColor with { A = outlineColor.A * Color.A }, outlineWidth);
        quads.AddLetters(mesh, Color);
    }

    private Vector2 TopLeftIn(Rect rect)
    {
        var corner = rect.Min + (rect.Size - LaidOut(rect).Size) * align.Shares() + layout.Size with { X = 0 };
        return Scrolls(rect) ? corner with { Y = rect.Max.Y + ScrolledOut(rect).Height } : corner;
    }

    private bool Scrolls(Rect rect) =>
        overflow == Overflow.Scroll && rect.Height > 0 && LaidOut(rect).ScrolledOut(int.MaxValue, rect.Height).Letters > 0;

    private (int Letters, float Height) ScrolledOut(Rect rect) =>
        Scrolls(rect) ? layout.ScrolledOut(revealed, rect.Height) : default;

    private TextLayout LaidOut(Rect rect)
    {
        if (laidOutFor == rect.Size)
            return layout;

        laidOutFor = rect.Size;
        layout.Read(buffer.Span, Style);
        var smallest = overflow == Overflow.Cut ? size : minSize;
        var room = new Vector2(rect.Width, rect.Height > 0 ? rect.Height : float.MaxValue);
        if (overflow == Overflow.Spill || rect.Width <= 0)
            layout.Break(wrap && rect.Width > 0 ? rect.Width : float.PositiveInfinity);
        else
            layout.Fit(room, wrap, smallest, mayCut: overflow != Overflow.Scroll);
        layout.Place(align.Shares().X);
        return layout;
    }

    private void Written(bool changed)
    {
        textId = 0;
        if (changed)
            ForgetLayout();
    }

    private void Restyle<T>(ref T stored, T value)
    {
        if (Change(ref stored, value))
            ForgetLayout();
    }

    private void ForgetLayout()
    {
        laidOutFor = null;
        preferredWidth = null;
        preferredHeight = null;
        MarkDirty();
    }
}
