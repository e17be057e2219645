namespace Tideward.Media;

/// <summary>Moves the mouth as it was recorded for the line.</summary>
internal sealed class RecordedMouth(SoundSource source) : VoiceMouth(source)
{
    private MouthData.MouthRecord record = null!;
    private int step;

    protected override MouthData.ParagraphData[] Paragraphs => record.paragraphs ?? [];

    public RecordedMouth Follow(VoiceData? voice, MouthData.MouthRecord line)
    {
        Begin(voice);
        record = line;
        step = 0;
        return this;
    }

    protected override int LevelAt(float seconds)
    {
        var values = record.values;
        while (step + 1 < values.Count && seconds > values[step + 1])
            step += 2;
        return step >= 2 ? (int)values[step - 2] : 0;
    }
}
