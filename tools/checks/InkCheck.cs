/*
 * Looks for colour tags in two places, the source files of the listed kinds and the strings in
 * compiled code, and reports those whose name Color.TryParse refuses.
 */
using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>Finds colour tags with a name that no ink has: a label would show the tag itself.</summary>
internal sealed partial class InkCheck : ContentCheck
{
    private static readonly string[] Written = [".texts", ".table", ".template", ".view"];

    /// <summary>
    /// Index counts lines from 0, so 1 is added. Constants also yields numbers, which become an
    /// empty text without tags.
    /// </summary>
    public override IEnumerable<string> Find(BuiltContent content) =>
    [
        .. from file in content.Sources.All
           where Written.Contains(file.Extension)
           from line in file.ReadText().Split('\n').Index()
           from fault in Unknown(line.Item)
           select $"{file.Path}:{line.Index + 1}: {fault}",
        .. from use in CompiledCode.Constants()
           from fault in Unknown(use.Value as string ?? "")
           select $"{use.User}: {fault}",
    ];

    private static IEnumerable<string> Unknown(string words) =>
        from Match tag in ColourTag().Matches(words)
        where !Color.TryParse(tag.Groups[1].Value, out _)
        select $"There is no ink \"{tag.Groups[1]}\".";

    /// <summary>
    /// Only letters, digits, underscores and # may stand in the name; a tag with anything else is
    /// not matched and so not reported.
    /// </summary>
    [GeneratedRegex(@"<color=([\w#]+)>")]
    private static partial Regex ColourTag();
}
