namespace Tideward.Media;

/// <summary>The sounds of a staged scene.</summary>
public sealed class PlayCriTrack : TimelineTrack;

/// <summary>Plays a sound to its end, whatever the scene does next.</summary>
public sealed class PlayCriClip : TimelineClip
{
    public PlayCriBehaviour template = new();

    public override void Begin(Director director, Node? binding) => template.OnBehaviourPlay();
}

/// <summary>The sound of a clip, or of a graph's state as it is entered: a cue, a row, or a pilot's line.</summary>
public sealed class PlayCriBehaviour : StateBehaviour
{
    public PlayDataSource playDataSource;
    public string cueSheet = "";
    public string cueName = "";
    public int criTableIndex;
    public int girlSkinIndex;
    public VoiceInner voiceInner;

    public enum PlayDataSource
    {
        Name,
        ID,
        Voice,
    }

    public override void OnEnter(StateMachine machine, StateInfo state, float fade) => OnBehaviourPlay();

    public void OnBehaviourPlay()
    {
        if (!DatasManager.isInit || CriManager.instance is not { registerdToAtom: true } sounds)
            Log.Info($"Play {cueSheet} {cueName}");
        else if (playDataSource == PlayDataSource.Voice && DatasManager.Get<GirlSkinData>(girlSkinIndex) is { } skin)
            sounds.PlayVoice(skin, (int)voiceInner);
        else if (playDataSource == PlayDataSource.ID)
            sounds.Play(criTableIndex);
        else if (playDataSource == PlayDataSource.Name && cueSheet.Length > 0)
            sounds.Play(cueSheet, cueName);
    }
}
