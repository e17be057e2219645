namespace Tideward.Media;

/// <summary>Tells the mouth views, frame by frame, what was recorded for one spoken line.</summary>
internal sealed class RecordedMouth(string name, MouthData.MouthRecord record, int face)
{
    /// <summary>Sheets that mix the lines of several speakers; there the cue names the speaker.</summary>
    private const string MixedSheets = "CV_BF";

    private const int Nobody = -1;

    private int _step;

    /// <returns>None when nothing was recorded for the cue.</returns>
    public static RecordedMouth? Of(string cueSheet, string cueName, VoiceData? voice)
    {
        var row = DatasManager.Gets<MouthData>().FirstOrDefault(row => CriManager.VoicePrefix + row.Name == cueSheet);
        return row?.data.GetValueOrDefault(cueName) is { } record
            ? new RecordedMouth(GetLipSyncName(cueSheet, cueName), record, voice?.Face ?? Nobody)
            : null;
    }

    public static string GetLipSyncName(string cueSheet, string cueName) =>
        cueSheet.StartsWith(MixedSheets, StringComparison.Ordinal) ? CriManager.VoicePrefix + cueName.Split('_')[0] : cueSheet;

    public void Open() => LipSync.Show(name, true);

    public void Close() => LipSync.Show(name, false);

    public void Step(float seconds)
    {
        var values = record.values;
        while (_step + 1 < values.Count && seconds > values[_step + 1])
            _step += 2;
        LipSync.Frame(name, _step >= 2 ? (int)values[_step - 2] : 0, face, ActorAt(seconds));
    }

    private int ActorAt(float seconds)
    {
        foreach (var paragraph in record.paragraphs ?? [])
        {
            if (seconds <= paragraph.time)
                return paragraph.index;
            seconds -= paragraph.time;
        }
        return Nobody;
    }
}
