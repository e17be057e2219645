/*
 * Start borrows a take's decoded samples and lays a sound alias over them, which has its own
 * volume, pitch and pan; Free undoes both and keeps the object for a later Start.
 */
using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>Plays a take that was decoded whole. Tracks share its samples, so a cue overlaps with itself.</summary>
internal sealed class ShortTrack : Track
{
    private static readonly Stack<ShortTrack> Spare = [];

    private Sound alias;
    private Take? take;

    protected override bool IsPlaying => Raylib.IsSoundPlaying(alias);

    public static Track? Start(Take take)
    {
        if (take.Borrow() is not { } samples)
            return null;
        var track = Spare.TryPop(out var spare) ? spare : new ShortTrack();
        track.Rewind();
        track.take = take;
        track.alias = Raylib.LoadSoundAlias(samples);
        return track;
    }

    public override void Free()
    {
        // The alias plays from the borrowed samples, so it goes before they are given back.
        Raylib.UnloadSoundAlias(alias);
        take?.GiveBack();
        take = null;
        // Call Free once for each Start: an object pushed twice would be handed to two sounds.
        Spare.Push(this);
    }

    protected override void Play() => Raylib.PlaySound(alias);

    protected override void Pause(bool paused)
    {
        if (paused)
            Raylib.PauseSound(alias);
        else
            Raylib.ResumeSound(alias);
    }

    protected override void Mix(float volume, float speed, float pan)
    {
        Raylib.SetSoundVolume(alias, volume);
        Raylib.SetSoundPitch(alias, speed);
        Raylib.SetSoundPan(alias, pan);
    }
}
