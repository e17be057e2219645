/*
 * Turns two JSON sources into table rows. Inputs picks them by path, and Feed parses each one and
 * passes its rows to TableCompiler.Add with the file as their origin. The path alone decides which
 * row builder reads a file. Both builders are lazy and read from the open JsonDocument, so their
 * rows must be consumed before it is disposed, as the inner loop does.
 */
using System.Text.Json;

namespace Tideward.Tools;

/// <summary>
/// Gives every id of the sound list its row in the sound table, and every voice set its row of mouth movements.
/// </summary>
internal sealed class SoundFeed : TableFeed
{
    private const string Mouths = SoundStep.Folder + "/mouth.json";

    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) =>
        [.. sources.All.Where(file => file.Path is SoundStep.Table or Mouths)];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        foreach (var file in inputs)
        {
            using var json = JsonDocument.Parse(file.ReadBytes());
            foreach (var row in file.Path == Mouths ? MouthRows(json.RootElement) : SoundRows(json.RootElement))
                tables.Add(row, new Origin(file.Path));
        }
    }

    /// <summary>
    /// A cue with ids 5 and 6 gives two rows that differ only in ID. A missing property throws
    /// KeyNotFoundException, which the compiler does not collect.
    /// </summary>
    private static IEnumerable<BaseData> SoundRows(JsonElement list) =>
        from cue in list.GetProperty("rows").EnumerateArray()
        from id in cue.GetProperty("ids").EnumerateArray()
        select new CriTableData
        {
            ID = id.GetInt32(),
            Name = cue.GetProperty("cue").ToString(),
            Description = cue.GetProperty("use").ToString(),
            CueSheet = cue.GetProperty("sheet").ToString(),
            CueName = cue.GetProperty("cue").ToString(),
            Loop = cue.GetProperty("loop").GetBoolean(),
            Volume = cue.GetProperty("volume").GetSingle(),
            Pitch = cue.GetProperty("pitch").GetInt32(),
        };

    /// <summary>
    /// Ids count from 1 in file order, so inserting a set renumbers those behind it.
    /// </summary>
    private static IEnumerable<BaseData> MouthRows(JsonElement sets) =>
        sets.EnumerateObject().Select((set, index) => new MouthData
        {
            ID = index + 1,
            Name = set.Name,
            data = set.Value.EnumerateObject().ToDictionary(
                line => line.Name,
                line =>
                    new MouthData.MouthRecord { values = [.. line.Value.EnumerateArray().Select(value => value.GetSingle())] }),
        });
}
