namespace Tideward.Media;

/// <summary>
/// The sounds of a film that a graph moves, which calls this by name: <c>event 1.2 Sound 309001400</c>. They are as loud as the
/// music, which the player sets, and stand still and end with the film.
/// </summary>
public sealed class FilmSound : Component
{
    private readonly List<BaseAtom> sounds = [];
    private StateMachine? motion;

    public void Sound(int id)
    {
        if (DatasManager.isInit && CriManager.instance is { registerdToAtom: true } player
            && player.CustomPlay(id, sound => sound.MixIn(SoundSetting.Music)) is { } begun)
            sounds.Add(begun);
    }

    /// <summary>Ends the music that plays behind the film.</summary>
    public void Quiet() => CriManager.instance?.Stop(SoundSetting.Music);

    protected override void OnStart() => motion = Node.Get<StateMachine>();

    protected override void OnStep()
    {
        foreach (var sound in sounds)
        {
            if (motion is { Speed: 0 })
                sound.Pause();
            else
                sound.Resume();
        }
    }

    protected override void OnDisable() => sounds.ForEach(sound => sound.Stop());
}
