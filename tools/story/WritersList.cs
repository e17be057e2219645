namespace Tideward.Tools;

/// <summary>Reads one of the writers' lists: tab-separated, with the names of the columns in its first line.</summary>
internal static class WritersList
{
    /// <summary>What stands in an empty cell.</summary>
    public const string None = "-";

    public static List<Entry> Read(SourceFile file)
    {
        var lines = file.ReadText().ReplaceLineEndings("\n").Split('\n');
        var columns = lines[0].Split('\t');
        return
        [
            .. lines.Index().Skip(1).Where(line => line.Item.Length > 0)
                .Select(line => new Entry(columns, line.Item.Split('\t'), new Origin(file.Path, line.Index + 1))),
        ];
    }

    public sealed record Entry(string[] Columns, string[] Cells, Origin Origin)
    {
        public string this[string column] =>
            Cells.ElementAtOrDefault(Array.IndexOf(Columns, column)) ?? throw Origin.Error($"The column {column} is missing.");
    }
}
