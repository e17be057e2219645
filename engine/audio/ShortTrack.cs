using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>Plays a take that was decoded whole. Tracks share its samples, so a cue overlaps with itself.</summary>
internal sealed class ShortTrack : Track
{
    private static readonly Stack<ShortTrack> Spare = [];

    private Sound _alias;
    private Take? _take;

    protected override bool IsPlaying => Raylib.IsSoundPlaying(_alias);

    public static Track? Start(Take take)
    {
        if (take.Borrow() is not { } samples)
            return null;
        var track = Spare.TryPop(out var spare) ? spare : new ShortTrack();
        track.Rewind();
        track._take = take;
        track._alias = Raylib.LoadSoundAlias(samples);
        return track;
    }

    public override void Free()
    {
        Raylib.UnloadSoundAlias(_alias);
        _take?.GiveBack();
        _take = null;
        Spare.Push(this);
    }

    protected override void Play() => Raylib.PlaySound(_alias);

    protected override void Pause(bool paused)
    {
        if (paused)
            Raylib.PauseSound(_alias);
        else
            Raylib.ResumeSound(_alias);
    }

    protected override void Mix(float volume, float speed, float pan)
    {
        Raylib.SetSoundVolume(_alias, volume);
        Raylib.SetSoundPitch(_alias, speed);
        Raylib.SetSoundPan(_alias, pan);
    }
}
