using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>The writers' scripts as one text to read aloud, in the order in which a player hears them.</summary>
public sealed partial class StoryReading(SourceTree sources)
{
    private const string Scripts = "world/story";

    private readonly Dictionary<string, string> names =
        List(sources, "pilots")
            .Concat(List(sources, "guests"))
            .Concat(List(sources, "speakers"))
            .ToDictionary(speaker => speaker["key"], speaker => speaker["name"]);

    public void Print(TextWriter output)
    {
        foreach (var scene in Scenes().Where(scene => scene != WritersList.None))
        {
            output.WriteLine($"\n== {scene}");
            var script = Source(sources, $"{Scripts}/{scene}.txt").ReadText();
            foreach (var line in script.Split('\n').Select(line => ToBeRead(line.Trim())).Where(line => line.Length > 0))
                output.WriteLine(line);
        }
    }

    /// <summary>
    /// Every scene once: first those of a stage, then the personal stories that it opens, and last those that no list names.
    /// </summary>
    private IEnumerable<string> Scenes()
    {
        var portraits = List(sources, "portraits").ToLookup(portrait => portrait["unlock_stage"]);
        foreach (var stage in List(sources, "stages"))
        {
            yield return stage["scene_before"];
            yield return stage["scene_during"];
            yield return stage["scene_later"];
            yield return stage["scene_after"];
            foreach (var portrait in portraits[stage["key"]])
            {
                yield return portrait["scene"];
                yield return portrait["scene_after"];
            }
        }

        foreach (var script in sources.Below(Scripts, ".txt").Where(StoryFeed.StandsAlone))
            yield return script.Name;
    }

    /// <summary>Keeps the speakers, the places and the pauses; leaves out what only the stage needs.</summary>
    private string ToBeRead(string line) => line.Split(' ', 2) switch
    {
        ["@title" or "@place" or "@chapter_end", var words] => $"〔{words}〕",
        ["@wait", _] => "……",
        ["@label", var label] => $"{label}:",
        [['@' or '#', ..], ..] => "",
        _ when Speech().Match(line) is { Success: true } speech => $"{names[speech.Groups[1].Value]}：{speech.Groups[2].Value}",
        _ => line,
    };

    [GeneratedRegex(@"^(\w+)(?: \[\w+\])*: *(.+)$")]
    private static partial Regex Speech();

    private static List<WritersList.Entry> List(SourceTree sources, string name) =>
        WritersList.Read(Source(sources, $"world/{name}.tsv"));

    private static SourceFile Source(SourceTree sources, string path) =>
        sources.Find(path) ?? throw new Origin(path).Error("There is no such file.");
}
