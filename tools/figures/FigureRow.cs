namespace Tideward.Tools;

/// <summary>The settings of a piece or a monster in art/figures.list.</summary>
internal sealed class FigureRow
{
    private const float KitPixelsPerUnit = 40;

    /// <summary>The SVG to cut, when it is not named as the figure is.</summary>
    public string? Drawing { get; set; }

    /// <summary>The plate that a body wears.</summary>
    public string? Armor { get; set; }

    /// <summary>The figures of pilots that sit in a suit; each makes a rig of its own.</summary>
    public string[] Pilots { get; set; } = [];

    /// <summary>Sets to play on top of those of the figure's kind.</summary>
    public string[] Motions { get; set; } = [];

    /// <summary>Degrees round the colour wheel.</summary>
    public float Hue { get; set; }

    public float Size { get; set; } = 1;

    /// <summary>Multiplies the moves of the motions, for a drawing much larger than those they were made for.</summary>
    public float Stride { get; set; } = 1;

    /// <summary>Multiplies the speed of the motions.</summary>
    public float Pace { get; set; } = 1;

    /// <summary>The bone that carries a monster's socket, where that is not "body".</summary>
    public Dictionary<string, string> Sockets { get; set; } = [];

    public float Unit => KitPixelsPerUnit / Size;
}
