namespace Tideward.Media;

/// <summary>The four channels of sound. The name of a cue sheet decides its channel.</summary>
public enum SoundSetting
{
    Music,
    Effects,
    UI,
    Voice,
}
