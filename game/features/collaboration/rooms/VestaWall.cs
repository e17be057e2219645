namespace Tideward.Features.Collaboration;

/// <summary>
/// A wall of hexagonal panes that come in one after the other, up and down its columns from the last to the first, as <see
/// cref="Step"/> goes from 0 to 1. It begins in the lower left corner of its box.
/// </summary>
public sealed class VestaWall : Graphic
{
    private const int Corners = 6;

    /// <summary>Half the height of a pane whose corners lie at a distance of 1.</summary>
    private const float HalfHeight = 0.8660254f;

    /// <summary>How many places in the order a pane may be early or late, at most.</summary>
    private const float Jitter = 2;

    private const int Seed = 1;

    private static readonly Vector2[] Shape =
    [
        new(1, 0), new(0.5f, HalfHeight), new(-0.5f, HalfHeight), new(-1, 0), new(-0.5f, -HalfHeight), new(0.5f, -HalfHeight),
    ];

    /// <summary>Where in the picture of a pane its corners lie.</summary>
    private static readonly Vector2[] Picture =
        [new(1, 0.5f), new(0.75f, 1), new(0.25f, 1), new(0, 0.5f), new(0.25f, 0), new(0.75f, 0)];

    private float[] order = [];
    private int rowsInOrder;

    /// <summary>The distance from the middle of a pane to its corners.</summary>
    public Vector2 Size { get; set => Change(ref field, value); } = Vector2.One;

    public int Row { get; set => Change(ref field, value); } = 10;
    public int Col { get; set => Change(ref field, value); } = 20;

    /// <summary>How many panes are coming in at the same time.</summary>
    public float FadeLength { get; set => Change(ref field, value); } = 20;

    public float Step { get; set => Change(ref field, value); }

    /// <summary>The picture of a pane; without one, each is plain.</summary>
    public Sprite? Sprite { get; set => Change(ref field, value); }

    protected override Texture? MainTexture => Sprite?.Texture;

    /// <summary>How far a pane has come in, counted up each column and then from left to right.</summary>
    public float AlphaOf(int pane)
    {
        if (order.Length != Row * Col || rowsInOrder != Row)
            (order, rowsInOrder) = (Shuffle(), Row);
        return Math.Clamp(((Step * order.Length) - order[pane]) / FadeLength, 0, 1);
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var uv = Sprite?.Uv ?? new Rect(0, 0, 1, 1);
        Span<UIVertex> corners = stackalloc UIVertex[Corners];
        for (var pane = 0; pane < Row * Col; pane++)
        {
            if (AlphaOf(pane) is not (> 0 and var alpha))
                continue;
            var (column, place) = Math.DivRem(pane, Row);
            var middle = new Vector2(1.5f * column, HalfHeight * ((2 * place) + (column % 2)));
            for (var corner = 0; corner < Corners; corner++)
            {
                corners[corner] = new(
                    rect.Min + ((middle + Shape[corner]) * Size),
                    Color with { A = Color.A * alpha },
                    uv.Min + (Picture[corner] * uv.Size));
            }

            mesh.AddPolygon(corners);
        }
    }

    /// <summary>The same each time, so that a pane never jumps in the order.</summary>
    private float[] Shuffle()
    {
        var dice = new Random(Seed);
        var places = new float[Row * Col];
        for (var pane = 0; pane < places.Length; pane++)
        {
            var (column, place) = Math.DivRem(pane, Row);
            var across = Col - 1 - column + (Jitter * dice.NextSingle());
            places[pane] = (across * Row) + (Jitter * dice.NextSingle()) + (column % 2 == 0 ? place : Row - 1 - place);
        }

        return places;
    }
}
