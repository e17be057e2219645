using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>Plays a take while decoding it: music, loops, and anything that starts in the middle.</summary>
internal sealed unsafe class StreamTrack(Music music, byte[] file, float offset) : Track
{
    protected override bool IsPlaying => Raylib.IsMusicStreamPlaying(music);

    public static Track? Start(Take take, bool loop, float offset)
    {
        // The decoder reads the file where it lies for as long as it plays.
        var file = take.ReadPinned();
        Music music;
        fixed (byte* kind = ".ogg"u8, bytes = file)
            music = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, bytes, file.Length);
        music.Looping = loop;
        return Raylib.IsMusicValid(music) ? new StreamTrack(music, file, offset) : null;
    }

    public override void Free()
    {
        StreamFeeder.Remove(music);
        Raylib.UnloadMusicStream(music);
        GC.KeepAlive(file);
    }

    protected override void Play()
    {
        Raylib.PlayMusicStream(music);
        if (offset > 0)
            Raylib.SeekMusicStream(music, offset);
        StreamFeeder.Add(music);
    }

    protected override void Pause(bool paused)
    {
        if (paused)
            Raylib.PauseMusicStream(music);
        else
            Raylib.ResumeMusicStream(music);
    }

    protected override void Mix(float volume, float speed, float pan)
    {
        Raylib.SetMusicVolume(music, volume);
        Raylib.SetMusicPitch(music, speed);
        Raylib.SetMusicPan(music, pan);
    }
}
