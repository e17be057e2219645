namespace Tideward.Media;

/// <summary>One channel: what it adds to every sound of its cue sheets.</summary>
internal sealed class ChanelSetting(SoundSetting soundSetting)
{
    public SoundSetting soundSetting { get; } = soundSetting;

    /// <summary>The category of its sounds, unless code puts them in another one.</summary>
    public string category { get; } = soundSetting.ToString();

    public float volume { get; set; } = 1;

    /// <summary>A passing factor on the player's volume, for ducking.</summary>
    public float tempVolume { get; set; } = 1;

    /// <summary>The share of its volume that it keeps while it gives way to a pilot's line or to a pause.</summary>
    public float room { get; set; } = 1;

    /// <summary>In cents.</summary>
    public float pitch { get; set; }

    public bool mute { get; set; }
    public bool isPaused { get; set; }
    public List<CueSheetSetting> cueSheetSettings { get; } = [];

    /// <summary>Whether any of its sounds plays.</summary>
    public bool IsInUse => cueSheetSettings.Exists(static sheet => sheet.baseAtoms.Count > 0);

    /// <summary>A sound that is stopped leaves its sheet only in its next step, so the action may stop sounds.</summary>
    public void Setter(Action<AtomPlayer> action)
    {
        foreach (var sheet in cueSheetSettings)
            sheet.baseAtoms.ForEach(action);
    }
}

/// <summary>A loaded cue sheet and the sounds that play from it.</summary>
internal sealed record CueSheetSetting(string cueSheet, ChanelSetting chanelSetting)
{
    public List<AtomPlayer> baseAtoms { get; } = [];
}
