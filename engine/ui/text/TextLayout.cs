using System.Runtime.InteropServices;

namespace Tideward.Engine.UI;

/// <summary>Breaks a text into lines and places its letters. It keeps its buffers, so a new text allocates nothing.</summary>
internal sealed class TextLayout
{
    /// <summary>The height of a line that has none above it, in ems.</summary>
    public const float LineBox = 1.15f;

    /// <summary>From the baseline up to the middle of a Chinese character or a capital, in ems.</summary>
    public const float Middle = 0.37f;

    private const float Slack = 0.01f;

    /// <summary>In the last line of a paragraph that has several.</summary>
    private const int FewestLetters = 3;

    private const char Ellipsis = '…';

    private readonly List<Letter> letters = new(8);
    private readonly List<Line> lines = [];
    private TextStyle style;

    public Span<Letter> Letters => CollectionsMarshal.AsSpan(letters);

    /// <summary>Below 1 when the text was shrunk to fit.</summary>
    public float Scale { get; private set; } = 1;

    public Vector2 Size { get; private set; }

    public bool IsCut { get; private set; }

    public void Read(ReadOnlySpan<char> text, in TextStyle textStyle)
    {
        style = textStyle;
        letters.Clear();
        IsCut = false;
        new Markup(style.Font, style.Size, letters).Read(text, style.Markup);
    }

    public void Break(float width, float scale = 1)
    {
        Scale = scale;
        Size = default;
        lines.Clear();
        for (var start = 0; start < letters.Count;)
        {
            var end = LeaveCompany(start, EndOfLine(start, width));
            AddLine(start, end);
            start = end;
        }
    }

    /// <summary>Breaks the text so that it stays inside the room: smaller by whole units, and cut when even that fails.</summary>
    public void Fit(Vector2 room, bool wrap, float smallest, bool mayCut)
    {
        var width = wrap ? room.X : float.PositiveInfinity;
        Break(width);
        for (var size = style.Size - 1; !Fits(room) && size >= smallest; size--)
            Break(width, size / style.Size);
        if (mayCut && !Fits(room))
            Cut(room, width);
    }

    /// <summary>Gives every letter its pen position; each line has that share of its free room on its left.</summary>
    public void Place(float share)
    {
        foreach (var line in lines)
        {
            var pen = new Vector2((Size.X - line.Width) * share, -line.Bottom + line.Size * (LineBox / 2 - Middle));
            foreach (ref var letter in Letters[line.Start..line.End])
            {
                letter.Pen = pen;
                pen.X += AdvanceOf(letter);
            }
        }
    }

    /// <summary>
    /// What must scroll out at the top so that this many letters fit within a height: how many letters, and their height.
    /// </summary>
    public (int Letters, float Height) ScrolledOut(int shown, float height)
    {
        var last = 0;
        while (last + 1 < lines.Count && lines[last].End < shown)
            last++;
        var first = 0;
        while (first < last && lines[last].Bottom - TopOf(lines[first]) > height + Slack)
            first++;
        return first == 0 ? default : (lines[first].Start, TopOf(lines[first]));

        static float TopOf(Line line) => line.Bottom - line.Size * LineBox;
    }

    public float AdvanceOf(in Letter letter) => (letter.Glyph.Advance * letter.Size + style.Spacing) * Scale;

    public Rect RectOf(in Letter letter)
    {
        var size = letter.Size * Scale;
        return new Rect(letter.Pen.X, letter.Pen.Y + size * (Middle - 0.5f), AdvanceOf(letter), size);
    }

    private bool Fits(Vector2 room) => Size.X <= room.X + Slack && Size.Y <= room.Y + Slack;

    private int EndOfLine(int start, float room)
    {
        var all = Letters;
        var width = 0f;
        var lastBreak = start;
        for (var i = start; i < all.Length; i++)
        {
            if (all[i].CodePoint == '\n')
                return i + 1;
            if (i > start && LineBreaks.Allowed(all[i - 1].CodePoint, all[i].CodePoint))
                lastBreak = i;
            width += AdvanceOf(all[i]);
            if (width > room + Slack && i > start && !LineBreaks.IsBlank(all[i].CodePoint))
                return lastBreak > start ? lastBreak : i;
        }

        return all.Length;
    }

    /// <summary>
    /// One or two letters never stand alone in the last line of a paragraph: they take some along from the line before.
    /// </summary>
    private int LeaveCompany(int start, int end)
    {
        var all = Letters;
        if (end == all.Length || all[end - 1].CodePoint == '\n')
            return end;
        var last = end;
        while (last < all.Length && all[last].CodePoint != '\n')
            last++;
        for (var i = end; i > (start + end) / 2 && last - end < FewestLetters; i--)
        {
            if (last - i >= FewestLetters && LineBreaks.Allowed(all[i - 1].CodePoint, all[i].CodePoint))
                return i;
        }

        return end;
    }

    private void AddLine(int start, int end)
    {
        float pen = 0, width = 0, size = 0;
        foreach (ref var letter in Letters[start..end])
        {
            pen += AdvanceOf(letter);
            size = MathF.Max(size, letter.Size * Scale);
            if (!LineBreaks.IsBlank(letter.CodePoint))
                width = pen;
        }

        var bottom = Size.Y + size * (lines.Count == 0 ? LineBox : style.LineHeight);
        lines.Add(new Line(start, end, width, size, bottom));
        Size = new Vector2(MathF.Max(Size.X, width), bottom);
    }

    private void Cut(Vector2 room, float width)
    {
        var last = 0;
        while (last + 1 < lines.Count && lines[last].Width <= room.X + Slack && lines[last + 1].Bottom <= room.Y + Slack)
            last++;
        var line = lines[last];
        if (last == lines.Count - 1 && line.Width <= room.X + Slack)
            return;

        var mark = letters[line.End - 1] with { CodePoint = Ellipsis, Glyph = style.Font.GlyphOf(Ellipsis) };
        var free = room.X - AdvanceOf(mark);
        var end = line.Start;
        while (end < line.End && letters[end].CodePoint != '\n' && (free -= AdvanceOf(letters[end])) >= 0)
            end++;
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(mark);
        IsCut = true;
        Break(width, Scale);
    }

    private record struct Line(int Start, int End, float Width, float Size, float Bottom);
}
