namespace Tideward.Media;

/// <summary>What happens to the sound effects while the music is hidden.</summary>
public enum BGMHideMode
{
    LeaveEffects,
    PausePlayingEffects,
    PauseEffectChannel,
}

public sealed partial class CriManager
{
    /// <summary>Jingles that play on the music channel without becoming the current music.</summary>
    private const string MissionMusic = "BGM_Mission_";

    private const float LowVolume = 0.5f;
    private const float DuckSeconds = 0.75f;

    private Tween? duck;
    private bool bgmHide;

    public BaseAtom? CurrentMusic { get; set; }

    /// <summary>Music that was stopped in this frame no longer counts, so that it can be restarted at once.</summary>
    public bool HasMusic => CurrentMusic is { state: < BaseAtom.State.Stoped };

    public bool IsPlayBGM(string? cueSheet) => HasMusic && CurrentMusic?.cueSheet == cueSheet;

    public bool IsPlayBGM(int criTableIndex) => RowOf(criTableIndex) is { } row && IsPlayBGM(row.CueSheet);

    /// <summary>Plays a row unless its sheet is the current music. There is only ever one: the last fades out.</summary>
    public BaseAtom? TryPlay(int criTableIndex)
    {
        if (RowOf(criTableIndex) is { } row && !IsPlayBGM(row.CueSheet))
            Play(row);
        return CurrentMusic;
    }

    /// <summary>The music of battles and maps, which continues where it stopped.</summary>
    public BaseAtom? TryPlayAndSetSelector(int criTableIndex, string selector, string label)
    {
        if (RowOf(criTableIndex) is { } row && !IsPlayBGM(row.CueSheet))
            Continue(row);
        CurrentMusic?.SetSelectorLabel(selector, label);
        return CurrentMusic;
    }

    public void SetBGMLowVolume(bool on)
    {
        duck?.Stop();
        var music = Channel(SoundSetting.Music);
        duck = Tween.To(music.tempVolume, on ? LowVolume : 1, DuckSeconds, volume => music.tempVolume = volume)
            .On(this).InRealTime();
    }

    public void SetBGMHide(bool hide, BGMHideMode mode = BGMHideMode.LeaveEffects)
    {
        if (hide == bgmHide)
            return;
        bgmHide = hide;
        Play(InterfaceSheet, hide ? "UI_Pause" : "UI_Resume", volume: 0);
        if (mode == BGMHideMode.PauseEffectChannel)
            Pause(SoundSetting.Effects, hide);
        else if (mode == BGMHideMode.PausePlayingEffects)
            SetAllAtomPause(SoundSetting.Effects, hide);
    }
}
