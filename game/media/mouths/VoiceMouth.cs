namespace Tideward.Media;

/// <summary>Tells the mouth views, frame by frame, how far the mouth of one line's speaker is open.</summary>
internal abstract class VoiceMouth(SoundSource source)
{
    private const int Nobody = -1;

    /// <summary>Sheets that mix the lines of several speakers; there the cue names the speaker.</summary>
    private const string MixedSheets = "CV_BF";

    private string name = "";
    private VoiceData? voice;

    protected SoundSource Source => source;

    public static string GetLipSyncName(string cueSheet, string cueName) =>
        cueSheet.StartsWith(MixedSheets, StringComparison.Ordinal) ? CriManager.VoicePrefix + cueName.Split('_')[0] : cueSheet;

    public void Open() => LipSync.Show(name, true);

    /// <summary>
    /// Closes the mouth first: otherwise the views would keep it open after a line that was cut off or ends loud.
    /// </summary>
    public void Close()
    {
        LipSync.Frame(name, 0, voice?.Face ?? Nobody, Nobody);
        LipSync.Show(name, false);
    }

    public void Step()
    {
        var seconds = source.PlayedMilliseconds / 1000f;
        LipSync.Frame(name, LevelAt(seconds), voice?.Face ?? Nobody, ActorAt(seconds));
    }

    protected abstract MouthData.ParagraphData[] Paragraphs { get; }

    /// <summary>Called for the line that the source has just been given.</summary>
    protected void Begin(VoiceData? line)
    {
        voice = line;
        name = GetLipSyncName(source.Sheet, source.CueName);
    }

    /// <summary>Asked once a frame, with a time that never runs back.</summary>
    protected abstract int LevelAt(float seconds);

    private int ActorAt(float seconds)
    {
        foreach (var paragraph in Paragraphs)
        {
            if (seconds <= paragraph.time)
                return paragraph.index;
            seconds -= paragraph.time;
        }

        return Nobody;
    }
}
