namespace Tideward.Media;

/// <summary>Holds the latest samples of the sound source beside it, for anything that moves with the sound.</summary>
public sealed class SoundDisplayer : Component
{
    public readonly float[] samples = new float[10];

    [Part(".")] private SoundSource audio = null!;

    protected override void OnStep() => audio.ReadSamples(samples);
}
