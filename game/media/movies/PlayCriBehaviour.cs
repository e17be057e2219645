/*
 * Entering the state makes at most one call on the sound player, and the data source decides which
 * of the other fields are read.
 */
namespace Tideward.Media;

/// <summary>Plays a sound when a staged scene enters its state. The sound rings out whatever the scene does next.</summary>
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
        /// <summary>
        /// The default value, so a behaviour left unset has an empty sheet and stays silent.
        /// </summary>
        Name,
        ID,
        Voice,
    }

    public override void OnEnter(StateMachine machine, StateInfo state, float fade)
    {
        // Nothing retries a sound that is only logged here. A voice whose skin is not found fails
        // the later tests too, and plays nothing.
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
