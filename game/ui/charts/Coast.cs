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
        for (var y = 0; y < down; y++)
        {
            for (var x = 0; x < across; x++)
            {
                var place = new Vector2(x + 0.5f, y + 0.5f) / PointsPerCell;
                var away = DistanceToLand(place);
                var (least, most) = reachAt(place);
                var point = points.AsSpan((y * across + x) * 4, 4);
                point[0] = Level(least + (most - least) * Swing(place) - away);
                point[1] = Level(-away);
                point[3] = byte.MaxValue;
            }
        }

        var picture = new Texture(across, down);
        picture.SetPixels(0, 0, across, down, points);
        return picture;
    }

    private static byte Level(float inland) => (byte)(Math.Clamp(0.5f + inland / Range / 2, 0, 1) * byte.MaxValue);

    /// <summary>Below 0 on land.</summary>
    private float DistanceToLand(Vector2 place)
    {
        var nearest = (float)Around;
        var (column, row) = ((int)place.X, (int)place.Y);
        var isOnLand = isLand(column, row);
        for (var y = row - Around; y <= row + Around; y++)
        {
            for (var x = column - Around; x <= column + Around; x++)
            {
                var off = Vector2.Abs(place - new Vector2(x + 0.5f, y + 0.5f)) - new Vector2(0.5f);
                if (off.X < nearest && off.Y < nearest && isLand(x, y) != isOnLand)
                    nearest = MathF.Min(nearest, Vector2.Max(off, Vector2.Zero).Length());
            }
        }

        return isOnLand ? -nearest : nearest;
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
