/*
 * Works in two stages: Rewrite turns image tags into quad placeholders and registers a picture for
 * each, and Build reshapes the mesh that the base class makes. Build shades the letters first,
 * then moves them, and adds the shadow or outline last, so that the copies follow the moved
 * letters. The static Letters list is a scratch buffer shared by all instances, and its content
 * counts only within one Underlay call.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Tideward.UI;

/// <summary>What is drawn behind the letters to set them off.</summary>
public enum TextEffectType
{
    NONE,
    SHADOW,
    OUTLINE4,
    OUTLINE8,

    /// <summary>Left to the text's material, whose shader is told the bounds of each letter.</summary>
    MATERIAL,
}

/// <summary>
/// A text with pictures, <c>&lt;image src=name height=20/&gt;</c>, a gradient, a shadow or outline, and letters that move singly.
/// </summary>
public sealed partial class AdvancedText : InlinePictureText
{
    /// <summary>
    /// The length of (1, 1), so that before scaling the copies along the axes lie as far out as the
    /// diagonal ones.
    /// </summary>
    private const float Root2 = 1.4142135f;

    /// <summary>In units of the effect's distance; each kind of effect takes the first few.</summary>
    private static readonly Vector2[] Copies =
        [new(1, 1), new(1, -1), new(-1, -1), new(-1, 1), new(0, Root2), new(0, -Root2), new(Root2, 0), new(-Root2, 0)];

    private static readonly List<UIVertex> Letters = [];

    private readonly Dictionary<int, CharOffest> charOffests = [];

    public TextEffectType effectType { get; set => Change(ref field, value); }
    public Color effectColor { get; set => Change(ref field, value); } = Color.Black;
    public Vector2 effectDistance { get; set => Change(ref field, value); } = new(1, -1);

    /// <summary>The effect fades with the text.</summary>
    public bool useGraphicAlpha { get; set => Change(ref field, value); }

    public bool enabledGradient { get; set => Change(ref field, value); }

    /// <summary>The colour at the bottom; the top has the label's.</summary>
    public Color gradientColor { get; set => Change(ref field, value); } = Color.White;

    /// <summary>Moves, turns (in radians) and scales a letter; what is not given stays. Blanks do not count.</summary>
    public void SetCharOffest(int index, Vector2 position, float? rotation = null, Vector2? scale = null)
    {
        // Position replaces the former one rather than adding to it; a letter not set before
        // starts with no turn and full size.
        var before = charOffests.GetValueOrDefault(index, new CharOffest(Vector2.Zero, 0, Vector2.One));
        charOffests[index] = new CharOffest(position, rotation ?? before.Rotation, scale ?? before.Scale);
        MarkDirty();
    }

    protected override string Rewrite(string source)
    {
        var output = new StringBuilder();
        var copied = 0;
        foreach (var tag in Markup ? ImageTag().Matches(source).AsEnumerable() : [])
        {
            output.Append(source, copied, tag.Index - copied);
            copied = tag.Index + tag.Length;
            // A tag whose sprite is not found vanishes from the text, as copied already points
            // past it.
            if (Game.Load<Sprite>(tag.Groups[1].Value) is not { } sprite)
                continue;
            var aspect = sprite.Size.X / sprite.Size.Y;
            // For a sprite of 40 by 20, width=60 alone gives a height of 30, height=30 alone a
            // width of 60, and neither takes the label's Size as height.
            var height = Number(tag.Groups[3]) ?? Number(tag.Groups[2]) / aspect ?? Size;
            var width = Number(tag.Groups[2]) ?? height * aspect;
            // Must come before the append, while the length is still the index where the
            // placeholder will stand.
            AddPicture(output.Length, sprite, new Vector2(width, height));
            output.Append($"<quad size={height} width={width} height={height}/>");
        }

        return output.Append(source, copied, source.Length - copied).ToString();

        static float? Number(System.Text.RegularExpressions.Group group) => group.Success ? float.Parse(group.ValueSpan) : null;
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        base.Build(mesh, rect);
        var letters = LetterQuads.Of(mesh, this);
        if (enabledGradient)
            Shade(letters);
        for (int quad = 0, drawn = 0; quad < letters.Count; quad++)
        {
            // The && skips the increment for blanks: if the second quad is blank, index 1 means
            // the third quad.
            if (letters.IsDrawn(quad) && charOffests.TryGetValue(drawn++, out var offset))
                letters.Transform(quad, offset.Matrix);
        }

        if (effectType == TextEffectType.MATERIAL)
            mesh.MarksCorners = true;
        else if (effectType != TextEffectType.NONE)
            Underlay(mesh);
    }

    [GeneratedRegex(@"<image src=(\S+?)(?: width=(\d*\.?\d+))?(?: height=(\d*\.?\d+))?/>", RegexOptions.Singleline)]
    private static partial Regex ImageTag();

    /// <summary>
    /// One gradient spans all the letters, not each line: with bottom 0 and top 40, a vertex at 10
    /// lies a quarter of the way from gradientColor to the label's colour.
    /// </summary>
    private void Shade(LetterQuads letters)
    {
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (var vertex in letters.Fill)
        {
            bottom = MathF.Min(bottom, vertex.Position.Y);
            top = MathF.Max(top, vertex.Position.Y);
        }

        foreach (ref var vertex in letters.Fill)
            vertex.Color = Color.Lerp(Faded(gradientColor), Color, Maths.InverseLerp(bottom, top, vertex.Position.Y));
    }

    private void Underlay(UIMesh mesh)
    {
        Letters.Clear();
        // Saved first because the mesh is emptied and refilled; the letters themselves go in last,
        // to lie over their copies.
        Letters.AddRange(mesh.Vertices);
        mesh.Clear();
        var copies = effectType switch { TextEffectType.SHADOW => 1, TextEffectType.OUTLINE4 => 4, _ => 8 };
        foreach (var copy in Copies.AsSpan(0, copies))
            AddLetters(mesh, copy * effectDistance, Faded(effectColor));
        AddLetters(mesh, Vector2.Zero, null);
    }

    private static void AddLetters(UIMesh mesh, Vector2 shift, Color? color)
    {
        Span<UIVertex> quad = stackalloc UIVertex[4];
        for (var i = 0; i < Letters.Count; i++)
        {
            quad[i % 4] = Letters[i] with { Position = Letters[i].Position + shift, Color = color ?? Letters[i].Color };
            if (i % 4 == 3)
                mesh.AddPolygon(quad);
        }
    }

    private Color Faded(Color color) => useGraphicAlpha ? color.WithAlpha(color.A * Alpha) : color;

    private readonly record struct CharOffest(Vector2 Position, float Rotation, Vector2 Scale)
    {
        /// <summary>
        /// Scale and turn come before the move, so the position is neither scaled nor turned.
        /// </summary>
        public Matrix3x2 Matrix =>
            Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation) * Matrix3x2.CreateTranslation(Position);
    }
}
