namespace Tideward.Server;

/// <summary>A cost or a reward: so many of an item or of a piece of equipment.</summary>
internal readonly record struct Goods(int Id, int Count)
{
    public bool IsItem => DatasManager.Has<ItemData>(Id);

    public static Goods Diamonds(int count) => new(Settings.DiamondItem, count);

    /// <summary>Reads a flat list of ids and counts.</summary>
    public static IEnumerable<Goods> In(int[] pairs) => pairs.Chunk(2).Select(pair => new Goods(pair[0], pair[1]));

    public static IEnumerable<Goods> In(int[,] rows) =>
        Enumerable.Range(0, rows.GetLength(0)).Select(row => new Goods(rows[row, 0], rows[row, 1]));
}
