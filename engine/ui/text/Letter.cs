namespace Tideward.Engine.UI;

/// <summary>One character of a text after its mark-up has been read, and where the layout put it.</summary>
internal struct Letter
{
    /// <summary>Stands for the empty box of a quad tag.</summary>
    public const int Placeholder = 0xFFFC;

    public int CodePoint;

    /// <summary>Position in the string, mark-up included.</summary>
    public int Index;

    public Glyph Glyph;

    /// <summary>Height in units before the text is shrunk to fit.</summary>
    public float Size;

    /// <summary>Set by a colour tag; the label's colour otherwise.</summary>
    public Color? Color;

    /// <summary>The pen on the baseline, from the upper left corner of the text, y up.</summary>
    public Vector2 Pen;

    public readonly bool IsDrawn => CodePoint != Placeholder && !LineBreaks.IsBlank(CodePoint);
}
