namespace Tideward.Harness.Tours;

/// <summary>Measures one recording frame by frame: how loud it is, and how much of it lies where speech lies.</summary>
internal sealed class Gauge(string sheet)
{
    private const float SpeechFrom = 400, SpeechTo = 4000;

    private Ear ear = new();
    private SoundFilter above = SoundFilter.High(SpeechFrom), below = SoundFilter.Low(SpeechTo);
    private Vector2[] sum = [];

    public SoundSetting Channel { get; } = CriManager.ChannelOf(sheet);
    public string Sheet { get; } = sheet;

    /// <summary>Whether it plays in this frame.</summary>
    public bool IsHeard { get; private set; }

    /// <summary>A recording can play several times at once.</summary>
    public void Add(ReadOnlySpan<Vector2> part)
    {
        if (sum.Length != part.Length)
            sum = new Vector2[part.Length];
        for (var index = 0; index < part.Length; index++)
            sum[index] += part[index];
        IsHeard = true;
    }

    /// <summary>The mean power of the frame to the ear, and that of its speech band.</summary>
    public (double Loud, double Speech) Take()
    {
        double loud = 0, speech = 0;
        foreach (var frame in sum)
        {
            loud += ear.Next(frame).LengthSquared();
            speech += below.Next(above.Next(frame)).LengthSquared();
        }

        Array.Clear(sum);
        IsHeard = false;
        return (loud / sum.Length, speech / sum.Length);
    }
}
