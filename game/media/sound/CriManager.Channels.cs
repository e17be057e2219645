namespace Tideward.Media;

public sealed partial class CriManager
{
    private const float VolumeWhileGivingWay = 0.5f, InterfaceWhileGivingWay = 0.35f;
    private const float GiveWaySeconds = 0.15f, ReturnSeconds = 0.8f;

    private readonly ChanelSetting[] chanelSettings =
        [.. Enum.GetValues<SoundSetting>().Select(kind => new ChanelSetting(kind))];

    public static SoundSetting ChannelOf(string cueSheet) =>
        cueSheet == InterfaceSheet ? SoundSetting.UI
        : cueSheet.StartsWith("BGM_", StringComparison.Ordinal) ? SoundSetting.Music
        : cueSheet.StartsWith(VoicePrefix, StringComparison.Ordinal) ? SoundSetting.Voice
        : SoundSetting.Effects;

    public void SetVolume(SoundSetting channel, float volume) => Channel(channel).volume = volume;

    public void SetTempVolume(SoundSetting channel, float volume) => Channel(channel).tempVolume = volume;

    public float GetTempVolume(SoundSetting channel) => Channel(channel).tempVolume;

    public void SetPitch(SoundSetting channel, float pitch) => Channel(channel).pitch = pitch;

    public void SetMute(SoundSetting channel, bool mute) => Channel(channel).mute = mute;

    /// <summary>Holds the channel, sounds that start later included.</summary>
    public void Pause(SoundSetting channel, bool isPaused) => Channel(channel).isPaused = isPaused;

    /// <summary>Holds the sounds that play now; one that starts later is heard.</summary>
    public void SetAllAtomPause(SoundSetting channel, bool isPaused) =>
        Channel(channel).Setter(isPaused ? static player => player.IsPaused = true : static player => player.IsPaused = false);

    public void Stop(SoundSetting channel) => Channel(channel).Setter(player => player.Stop());

    public void StopAll()
    {
        foreach (var channel in chanelSettings)
            Stop(channel.soundSetting);
    }

    public void PauseAll(bool isPause = true)
    {
        foreach (var channel in chanelSettings)
            channel.isPaused = isPause;
    }

    public void ResumeAll() => PauseAll(false);

    private ChanelSetting Channel(SoundSetting channel) => chanelSettings[(int)channel];

    private void GiveWay()
    {
        var isHeard = IsSpeaking && Channel(SoundSetting.Voice) is { mute: false, volume: > 0 };
        GiveWay(SoundSetting.Music, isHeard || bgmHide);
        GiveWay(SoundSetting.Effects, isHeard);
        GiveWay(SoundSetting.UI, isHeard, InterfaceWhileGivingWay);
    }

    private void GiveWay(SoundSetting kind, bool givesWay, float lowered = VolumeWhileGivingWay)
    {
        var channel = Channel(kind);
        var reach = (1 - lowered) * Clock.RealDelta / (givesWay ? GiveWaySeconds : ReturnSeconds);
        channel.room = Maths.MoveTowards(channel.room, givesWay ? lowered : 1, reach);
    }

    private void ResetChannels()
    {
        foreach (var kind in Enum.GetValues<SoundSetting>())
            chanelSettings[(int)kind] = new ChanelSetting(kind) { volume = StoredVolume(kind) };
        bgmHide = false;
    }

    private static float StoredVolume(SoundSetting channel) => channel switch
    {
        SoundSetting.Music => LocalStorage.musicVolume,
        SoundSetting.Voice => LocalStorage.voiceVolume,
        _ => LocalStorage.soundVolume,
    };
}
