/*
 * Treats the vertices of a label's mesh as groups of four, one per letter, and writes changes
 * straight into them. With an outline, the first half of the mesh is the outline and the second
 * the fill, in the same order, so one index finds both.
 */
namespace Tideward.UI;

/// <summary>A label's mesh letter by letter; what is done to a letter is done to its outline too.</summary>
internal readonly ref struct LetterQuads(Span<UIVertex> outline, Span<UIVertex> fill)
{
    private readonly Span<UIVertex> outline = outline;

    public Span<UIVertex> Fill { get; } = fill;

    public int Count => Fill.Length / 4;

    public static LetterQuads Of(UIMesh mesh, Label label)
    {
        // With an outline, 80 vertices split into 40 and 40, which makes ten letters.
        var first = label.OutlineWidth > 0 ? mesh.Vertices.Length / 2 : 0;
        return new LetterQuads(mesh.Vertices[..first], mesh.Vertices[first..]);
    }

    public bool IsDrawn(int letter) => Fill[letter * 4].Position != Fill[letter * 4 + 2].Position;

    public Color ColorOf(int letter) => Fill[letter * 4].Color;

    public void Move(int letter, Vector2 by) => Transform(letter, Matrix3x2.CreateTranslation(by));

    /// <summary>About the letter's centre.</summary>
    public void Transform(int letter, Matrix3x2 matrix)
    {
        // Taken before any corner moves, and used for the outline too, so that both stay aligned.
        var centre = (Fill[letter * 4].Position + Fill[letter * 4 + 2].Position) / 2;
        for (var i = letter * 4; i < letter * 4 + 4; i++)
        {
            Fill[i].Position = centre + Vector2.Transform(Fill[i].Position - centre, matrix);
            if (!outline.IsEmpty)
                outline[i].Position = centre + Vector2.Transform(outline[i].Position - centre, matrix);
        }
    }
}
