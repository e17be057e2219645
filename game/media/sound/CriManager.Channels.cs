namespace Tideward.Media;

public sealed partial class CriManager
{
    /// <summary>What the other channels keep of their volume while a pilot speaks a line.</summary>
    private const float RoomUnderLine = 0.4f, InterfaceUnderLine = 0.25f;

    /// <summary>In a fight, whose sounds would otherwise pump with each line.</summary>
    private const float RoomUnderLineInFight = 0.5f;

    /// <summary>The same while a pilot only remarks on something, or babbles beside a text.</summary>
    private const float RoomUnderRemark = 0.6f;

    /// <summary>What the music keeps while a fight or a map stands still.</summary>
    private const float MusicInPause = 0.4f;

    /// <summary>Below it the settings say 0 %.</summary>
    private const float LeastVolume = 0.005f;

    /// <summary>How long silence would take, and the way back from it.</summary>
    private const float GiveWaySeconds = 0.15f, ReturnSeconds = 1.5f;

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

    internal ChanelSetting Channel(SoundSetting channel) => chanelSettings[(int)channel];

    private void GiveWay()
    {
        var voices = Channel(SoundSetting.Voice);
        var isHeard = voices is { mute: false, volume: >= LeastVolume };
        var hasLine = isHeard && IsSpeaking && !isSpokenRemark;
        var room = hasLine ? ClipSurroundings.InBattle ? RoomUnderLineInFight : RoomUnderLine
            : isHeard && voices.IsInUse ? RoomUnderRemark
            : 1;
        GiveWay(SoundSetting.Music, bgmHide ? MusicInPause : room);
        GiveWay(SoundSetting.Effects, room);
        GiveWay(SoundSetting.UI, hasLine ? InterfaceUnderLine : room);
    }

    private void GiveWay(SoundSetting kind, float room)
    {
        var channel = Channel(kind);
        var seconds = room < channel.room ? GiveWaySeconds : ReturnSeconds;
        channel.room = Maths.MoveTowards(channel.room, room, Clock.RealDelta / seconds);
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
