namespace Tideward.Media;

/// <summary>Remembers for the sound of its node whether the game is paused.</summary>
public class SoundControl : Component, IPauseable
{
    public bool pauseEnabled { get; set; }
    public bool isPaused { get; private set; }
    public BaseAtom? baseAtom { get; protected set; }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;
}

/// <summary>Plays a row of the sound table for as long as it is enabled.</summary>
public sealed class SoundObject : SoundControl
{
    public int SoundEffectId;
    public bool use3dPositioning;

    /// <summary>One of the audio project's categories, whose volume the sound shares; empty for that of its channel.</summary>
    public string category = "";

    protected override void OnEnable()
    {
        baseAtom = CriManager.instance?.PlayAt(SoundEffectId, Node, use3dPositioning);
        if (category.Length > 0)
            baseAtom?.Category(category);
    }

    protected override void OnDisable() => baseAtom?.Stop();
}
