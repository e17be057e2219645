namespace Tideward.Engine.Audio;

/// <summary>
/// A named sound. It holds either takes, of which each play picks one, or layers that run in step while one of them is heard.
/// </summary>
public sealed class Cue
{
    /// <summary>Its own source: whether a sound is played must not change the dice of a seeded game.</summary>
    private static readonly Random Dice = new(1);

    private int lastTake;

    public required float Seconds { get; init; }
    public bool Loop { get; init; }

    /// <summary>How far each play may stray from the pitch, in cents.</summary>
    public float PitchSpread { get; init; }

    /// <summary>How far each play may stray from the volume, in decibels.</summary>
    public float VolumeSpread { get; init; }

    public float FadeIn { get; init; }
    public float FadeOut { get; init; }

    /// <summary>Set when the takes are layers; a label of this selector then chooses among them.</summary>
    public string? Selector { get; init; }

    /// <summary>One for each layer. The first is heard until a label is set.</summary>
    public string[] Labels { get; init; } = [];

    internal Take[] Takes { get; init; } = [];

    /// <summary>The sources on which it is heard now, oldest first.</summary>
    internal List<SoundSource> Heard { get; } = [];

    internal double LastStart { get; set; } = double.NegativeInfinity;

    /// <summary>Never the same take twice running.</summary>
    internal int NextTake() => lastTake = (lastTake + 1 + Dice.Next(Takes.Length - 1)) % Takes.Length;

    internal float NextDetune() => NextStray() * PitchSpread;

    internal float NextGain() => MathF.Pow(10, NextStray() * VolumeSpread / 20);

    private static float NextStray() => Dice.NextSingle() * 2 - 1;
}
