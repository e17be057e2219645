namespace Tideward.Core;

/// <summary>Cuts pieces out of a table of texts, in which cell (x, y) is element x of row y.</summary>
public static class TableUtils
{
    public static string[] GetLine(string[][] table, int y, int start, int count) => table[y][start..(start + count)];

    /// <summary>A column, read downwards.</summary>
    public static string[] GetRow(string[][] table, int x, int start, int count) =>
        Array.ConvertAll(table[start..(start + count)], line => line[x]);

    public static string[][] GetSubTable(string[][] table, int x, int y, int w, int h) =>
        Array.ConvertAll(table[y..(y + h)], line => line[x..(x + w)]);
}
