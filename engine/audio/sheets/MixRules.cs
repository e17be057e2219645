namespace Tideward.Engine.Audio;

/// <summary>What holds for all cues of a game, read from its audio project file.</summary>
public sealed class MixRules
{
    /// <summary>How many plays of one cue can be heard at once. After that, the oldest gives way.</summary>
    public int MostAtOnce { get; set; } = int.MaxValue;

    /// <summary>Seconds within which a second play of one cue is not heard.</summary>
    public float Spacing { get; set; }

    /// <summary>A play of a cue is quieter by this factor for each earlier play that is still heard.</summary>
    public float Crowd { get; set; } = 1;

    /// <summary>Up to this distance from the listener a sound has <see cref="NearVolume"/>.</summary>
    public float Near { get; set; } = 10;

    /// <summary>From this distance on it has <see cref="FarVolume"/>.</summary>
    public float Far { get; set; } = 100;

    public float NearVolume { get; set; } = 1;
    public float FarVolume { get; set; }

    /// <summary>How far to one side a sound may lean, from 0 to 1.</summary>
    public float Width { get; set; } = 1;

    /// <summary>The volume of each category that a sound can be put in. One that is not listed changes nothing.</summary>
    public Dictionary<string, float> Categories { get; set; } = [];

    public float LoudnessOf(string? category) => category is null ? 1 : Categories.GetValueOrDefault(category, 1);

    public float LoudnessAt(Vector3 offset) =>
        float.Lerp(NearVolume, FarVolume, Math.Clamp((offset.Length() - Near) / (Far - Near), 0, 1));

    public float SideOf(Vector3 offset) => Math.Clamp(offset.X / Near, -1, 1) * Width;
}
