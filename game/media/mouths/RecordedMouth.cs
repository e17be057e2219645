namespace Tideward.Media;

/// <summary>Moves the mouth as it was recorded for the line.</summary>
internal sealed class RecordedMouth(SoundSource source, VoiceData? voice, MouthData.MouthRecord record)
    : VoiceMouth(source, voice)
{
    private int _step;

    protected override MouthData.ParagraphData[] Paragraphs => record.paragraphs ?? [];

    protected override int LevelAt(float seconds)
    {
        var values = record.values;
        while (_step + 1 < values.Count && seconds > values[_step + 1])
            _step += 2;
        return _step >= 2 ? (int)values[_step - 2] : 0;
    }
}
