using System.Globalization;

namespace Tideward.Map;

/// <summary>
/// A map as it is drawn in text: one character for each cell, which is one unit wide, with north at the top. Every character that
/// is not a kind of ground names the place where it stands. A place that occurs several times is numbered, as in "K.1" and "K.2".
/// </summary>
public sealed class MapPlan
{
    public const char Edge = '~', Wall = '#', Brushwood = ':', Mud = ',', Swamp = ';', Trap = '!', Blast = '*';

    /// <summary>The barriers of the first and the second group of switches.</summary>
    public const string Barriers = "=|";

    /// <summary>A place with this many neighbours in a patch belongs to it.</summary>
    private const int PatchNeighbours = 2;

    private static readonly (int Column, int Row)[] Sides = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly string[] rows;

    public MapPlan(string[] rows)
    {
        this.rows = rows;
        Width = rows.Max(row => (int?)row.Length) ?? 0;
        var cells = AllCells().Where(cell => IsPlace(this[cell])).ToLookup(cell => this[cell]);
        foreach (var sign in cells)
        {
            foreach (var (index, cell) in sign.Index())
                Places[sign.Count() == 1 ? $"{sign.Key}" : $"{sign.Key}.{index + 1}"] = Middle(cell);
        }
    }

    public int Width { get; }
    public int Height => rows.Length;

    public Dictionary<string, Vector3> Places { get; } = [];

    /// <summary>The whole plan, seen from above.</summary>
    public Rect Area => new(-Width / 2f, -Height / 2f, Width, Height);

    /// <summary>Everything beyond the plan is edge.</summary>
    public char this[(int Column, int Row) cell] =>
        cell.Row >= 0 && cell.Row < rows.Length && cell.Column >= 0 && cell.Column < rows[cell.Row].Length
            ? rows[cell.Row][cell.Column]
            : Edge;

    public static bool IsGround(char sign) => sign is not (Edge or Wall);

    public static IEnumerable<(int Column, int Row)> Around((int Column, int Row) cell) =>
        Sides.Select(side => (cell.Column + side.Column, cell.Row + side.Row));

    public Vector3 Middle((int Column, int Row) cell) =>
        new(cell.Column - (Width - 1) / 2f, 0, (Height - 1) / 2f - cell.Row);

    /// <summary>Whether somebody can stand there.</summary>
    public bool IsGround(Vector3 place) =>
        IsGround(this[((int)MathF.Floor(place.X + Width / 2f), (int)MathF.Floor(Height / 2f - place.Z))]);

    /// <summary>A place by its name, or a point as "column:row"; null when the plan does not have it.</summary>
    public Vector3? PointAt(string place)
    {
        if (Places.TryGetValue(place, out var named))
            return named;
        return place.Split(':') is [var column, var row]
            && float.TryParse(column, CultureInfo.InvariantCulture, out var x)
            && float.TryParse(row, CultureInfo.InvariantCulture, out var y)
                ? new(x - (Width - 1) / 2f, 0, (Height - 1) / 2f - y)
                : null;
    }

    public (int Column, int Row) CellAt(Vector3 point) =>
        ((int)MathF.Floor(point.X + Width / 2f), (int)MathF.Floor(Height / 2f - point.Z));

    /// <summary>Every place where this character stands.</summary>
    public IEnumerable<Vector3> Find(char sign) => AllCells().Where(cell => this[cell] == sign).Select(Middle);

    /// <summary>The blocked cells as few rectangles, each of one sign.</summary>
    public List<(Rect Area, char Sign)> Obstructions()
    {
        var found = new List<(Rect, char)>();
        var taken = new HashSet<(int, int)>();
        foreach (var cell in AllCells())
        {
            var sign = this[cell];
            if (IsGround(sign) || taken.Contains(cell))
                continue;

            var (width, height) = (1, 1);
            while (cell.Column + width < Width && IsFree(cell.Column + width, cell.Row))
                width++;
            while (cell.Row + height < Height && Enumerable.Range(cell.Column, width).All(x => IsFree(x, cell.Row + height)))
                height++;
            for (var step = 0; step < width * height; step++)
                taken.Add((cell.Column + step % width, cell.Row + step / width));
            found.Add((new Rect(cell.Column - Width / 2f, Height / 2f - cell.Row - height, width, height), sign));

            bool IsFree(int column, int row) => this[(column, row)] == sign && !taken.Contains((column, row));
        }

        return found;
    }

    /// <summary>Cells of a kind of ground that touch, with the places in their midst.</summary>
    public List<List<(int Column, int Row)>> Patches(char sign)
    {
        var patches = new List<List<(int, int)>>();
        var taken = new HashSet<(int, int)>();
        foreach (var start in AllCells())
        {
            if (!IsPart(start) || !taken.Add(start))
                continue;
            var patch = new List<(int Column, int Row)> { start };
            for (var i = 0; i < patch.Count; i++)
                patch.AddRange(Around(patch[i]).Where(next => IsPart(next) && taken.Add(next)));
            patches.Add(patch);
        }

        return patches;

        bool IsPart((int, int) cell) => this[cell] == sign
            || (IsPlace(this[cell]) && Around(cell).Count(next => this[next] == sign) >= PatchNeighbours);
    }

    /// <summary>All ground that can be reached from a place, going from cell to cell.</summary>
    public HashSet<(int Column, int Row)> ReachableFrom(Vector3 place)
    {
        var reached = new HashSet<(int Column, int Row)> { CellAt(place) };
        var open = new Queue<(int, int)>(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in Around(cell).Where(next => IsGround(this[next]) && reached.Add(next)))
                open.Enqueue(next);
        }

        return reached;
    }

    private static bool IsPlace(char sign) => char.IsAsciiLetterOrDigit(sign);

    private IEnumerable<(int Column, int Row)> AllCells() =>
        from row in Enumerable.Range(0, Height) from column in Enumerable.Range(0, Width) select (column, row);
}
