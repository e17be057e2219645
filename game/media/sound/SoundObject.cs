namespace Tideward.Media;

/// <summary>Plays a row of the sound table for as long as it is enabled.</summary>
public sealed class SoundObject : Component, IPauseable
{
    public int SoundEffectId;
    public bool use3dPositioning;

    public bool pauseEnabled { get; set; }
    public bool isPaused { get; private set; }
    public BaseAtom? baseAtom { get; private set; }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    protected override void OnEnable() => baseAtom = CriManager.instance?.PlayAt(SoundEffectId, Node, use3dPositioning);

    protected override void OnDisable() => baseAtom?.Stop();
}
