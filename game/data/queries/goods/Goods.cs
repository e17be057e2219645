namespace Tideward.Data;

/// <summary>A cost or a reward: a number of items, or of pieces of equipment.</summary>
public readonly record struct Goods(int Id, int Count)
{
    /// <summary>Of a piece that is promised.</summary>
    public WidgetQualityType Quality { get; init; }

    public bool IsItem => DatasManager.Has<ItemData>(Id);

    public bool IsPiece => DatasManager.Has<WidgetData>(Id);

    public static Goods Diamonds(int count) => new(ItemIds.Diamonds, count);

    /// <summary>Reads a flat list of ids and counts.</summary>
    public static IEnumerable<Goods> In(int[] pairs) => pairs.Chunk(2).Select(pair => new Goods(pair[0], pair[1]));

    public static IEnumerable<Goods> In(int[,] rows) =>
        Enumerable.Range(0, rows.GetLength(0)).Select(row => new Goods(rows[row, 0], rows[row, 1]));

    /// <summary>How many pieces each entry brings, where it brings any.</summary>
    public static IEnumerable<int> PiecesIn(IEnumerable<Goods> goods) => goods.Where(entry => entry.IsPiece).Select(entry => entry.Count);

    /// <summary>The pilot whom a notice brings; 0 for anything else.</summary>
    public int Pilot => DataTools.PilotOf(Id)?.ID ?? 0;

    /// <summary>Possible drops, whose number is not known. The row that they fall from tells how good its pieces are.</summary>
    public static Goods[] Promised(IEnumerable<int> ids, int drop = 0)
    {
        var quality = DatasManager.TryGet1<DropData>(drop)?.Quality ?? default;
        return [.. ids.Select(id => new Goods(id, -1) { Quality = quality })];
    }

    /// <summary>What a letter brings. A piece's level and quality follow its count.</summary>
    public static IEnumerable<Goods> In(ProtoMail letter) => letter.Attachment
        .Split(';', StringSplitOptions.RemoveEmptyEntries)
        .Select(entry => entry.Split(','))
        .Select(entry => new Goods(int.Parse(entry[0]), int.Parse(entry[1]))
        {
            Quality = entry is [_, _, _, var quality, ..] ? Enum.Parse<WidgetQualityType>(quality) : default,
        });

    public static IEnumerable<Goods> In(IReadOnlyDictionary<int, int> counts) =>
        counts.Select(entry => new Goods(entry.Key, entry.Value));
}
