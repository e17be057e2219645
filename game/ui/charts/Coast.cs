namespace Tideward.UI;

/// <summary>
/// Surveys the shore of a land that is given in cells, for the shader of the same name. Bays and capes differ with
/// <paramref name="phase"/>.
/// </summary>
/// <param name="isLand">Of a cell, whose column and row count from the top left.</param>
/// <param name="reachAt">How far the beach goes out from these cells, in cells, at the least and at the most.</param>
/// <param name="unrest">How closely bays and capes follow each other; at 1 there are about ten cells between two.</param>
public sealed class Coast(
    Func<int, int, bool> isLand, Func<Vector2, (float Least, float Most)> reachAt, float phase, float unrest)
{
    /// <summary>The shader counts on it.</summary>
    private const int PointsPerCell = 6;

    /// <summary>How far from the shore, in cells, the picture still tells distances.</summary>
    private const float Range = 1;

    /// <summary>Cells around a point in which its shore is looked for.</summary>
    private const int Around = 3;

    /// <summary>
    /// A picture of so many cells: red tells how far it is to the shore, and green how far to the land without its beach. The
    /// middle is the line itself, and more is inland.
    /// </summary>
    public Texture Survey(int width, int height)
    {
        var (across, down) = (width * PointsPerCell, height * PointsPerCell);
        var points = new byte[across * down * 4];
        Parallel.For(0, height, row =>
        {
            var opposite = new List<Vector2>();
            for (var column = 0; column < width; column++)
            {
                var isOnLand = isLand(column, row);
                FindOpposite(column, row, isOnLand, opposite);
                for (var point = 0; point < PointsPerCell * PointsPerCell; point++)
                {
                    var (y, x) = (row * PointsPerCell + point / PointsPerCell, column * PointsPerCell + point % PointsPerCell);
                    var place = new Vector2(x + 0.5f, y + 0.5f) / PointsPerCell;
                    var away = DistanceTo(opposite, place) * (isOnLand ? -1 : 1);
                    var pixel = points.AsSpan((y * across + x) * 4, 4);
                    pixel[0] = Level(BeachAt(place, away) - away);
                    pixel[1] = Level(-away);
                    pixel[3] = byte.MaxValue;
                }
            }
        });

        var picture = new Texture(across, down);
        picture.SetPixels(0, 0, across, down, points);
        return picture;
    }

    private static byte Level(float inland) => (byte)(Math.Clamp(0.5f + inland / Range / 2, 0, 1) * byte.MaxValue);

    private static float DistanceTo(List<Vector2> cells, Vector2 place)
    {
        var nearest = (float)Around;
        foreach (var cell in cells)
        {
            var off = Vector2.Max(Vector2.Abs(place - cell) - new Vector2(0.5f), Vector2.Zero);
            nearest = MathF.Min(nearest, off.Length());
        }

        return nearest;
    }

    /// <summary>The middles of the cells around that are water where this one is land, or land where it is water.</summary>
    private void FindOpposite(int column, int row, bool isOnLand, List<Vector2> found)
    {
        found.Clear();
        for (var y = row - Around; y <= row + Around; y++)
        {
            for (var x = column - Around; x <= column + Around; x++)
            {
                if (isLand(x, y) != isOnLand)
                    found.Add(new Vector2(x + 0.5f, y + 0.5f));
            }
        }
    }

    /// <summary>How far the beach reaches there. Most points lie so far from any shore that no bay or cape would show.</summary>
    private float BeachAt(Vector2 place, float away)
    {
        var (least, most) = reachAt(place);
        return least - away >= Range || most - away <= -Range ? least : least + (most - least) * Swing(place);
    }

    /// <summary>Between 0 in a bay and 1 on a cape: a few long waves with ripples on them.</summary>
    private float Swing(Vector2 place)
    {
        var (x, y) = (place.X * unrest, place.Y * unrest);
        var sum = 0.3f * MathF.Sin(0.62f * x + 0.35f * y + phase) + 0.24f * MathF.Sin(0.97f * y - 0.55f * x + 2.1f * phase)
            + 0.13f * MathF.Sin(1.9f * x + 1.3f * y + 3.7f * phase) + 0.07f * MathF.Sin(3.7f * x - 3.1f * y + phase);
        return Math.Clamp(0.5f + sum, 0, 1);
    }
}
