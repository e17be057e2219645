/*
 * Wanted lists the cues that tables, movies and voice sets ask for, and Find groups them by sheet,
 * so that a sheet is opened once for all its cues, and reports those it does not find.
 */
namespace Tideward.Tools;

/// <summary>Every cue that a table row or a movie names is in its sheet, and every voice set speaks every kind of line.</summary>
internal sealed class SoundCueCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        // Without a table of sounds among the sources there is nothing to compare.
        if (content.Sources.Find(SoundStep.Table) is null)
            yield break;

        var files = content.Output.ReadFileList(content.Output.ShippedVersion) ?? [];
        foreach (var sheet in Wanted(content).GroupBy(cue => cue.Sheet))
        {
            var name = $"{CriManager.localPath}/{sheet.Key}{CriManager.SheetExtension}";
            // A sheet that was not shipped leaves this null, and then all its cues are reported
            // below.
            using var opened = files.Where(file => file.name == name)
                .Select(file => CueSheet.Open(sheet.Key, content.Output.PathOf(file.path)))
                .FirstOrDefault();
            foreach (var cue in sheet.Where(cue => opened?.Find(cue.Name) is null))
                yield return $"{cue.User}: the sheet \"{cue.Sheet}\" has no cue \"{cue.Name}\".";
        }
    }

    private static IEnumerable<(string User, string Sheet, string Name)> Wanted(BuiltContent content)
    {
        // Has to come before the calls of Gets below, which read the loaded tables.
        DatasManager.LoadNow(content.Output);
        foreach (var row in DatasManager.Gets<CriTableData>())
            yield return ($"CriTableData {row.ID}", row.CueSheet, row.CueName);
        // A page names no cue: the cue has the name of its sheet.
        foreach (var row in DatasManager.Gets<CriPageData>())
            yield return ($"CriPageData {row.ID}", row.CueSheet, row.CueSheet);

        foreach (var asset in content.Assets.Where(asset => asset.Kind == typeof(Movie)))
        {
            if (Assets.Load<Movie>(asset.Name) is { Sheet.Length: > 0 } movie)
                yield return (asset.Origin.ToString(), movie.Sheet, movie.Cue);
        }

        var voiceSets = DatasManager.Gets<GirlSkinData>().Select(skin => skin.GirlVoice).Where(set => set.Length > 0).Distinct();
        foreach (var set in voiceSets)
        {
            // The cue is the set's name followed by the kind, in a sheet named with the prefix and
            // the set.
            foreach (var kind in Enum.GetNames<VoiceInner>())
                yield return ($"The voice set {set}", CriManager.VoicePrefix + set, set + kind);
        }
    }
}
