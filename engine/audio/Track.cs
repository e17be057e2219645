namespace Tideward.Engine.Audio;

/// <summary>One take as the sound card plays it. It outlives its source by its fade, or by what the card still holds.</summary>
internal abstract class Track
{
    /// <summary>A sound that is held or let go at its full height clicks.</summary>
    private const float PauseFadeSeconds = 0.15f;

    private float level;
    private float presence = 1;
    private float goal = 1;
    private float speed = float.MaxValue;
    private bool started;
    private bool cardPaused;
    private bool released;

    public float Volume { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Side { get; set; }

    public bool Paused { get; set; }

    protected abstract bool IsPlaying { get; }

    public void Fade(float goal, float seconds)
    {
        this.goal = goal;
        speed = seconds > 0 ? 1 / seconds : float.MaxValue;
    }

    /// <summary>Hands the track to the device, which frees it once it is silent.</summary>
    public void Release() => released = true;

    /// <returns>False when the track is over.</returns>
    public bool Step(float seconds)
    {
        level = Maths.MoveTowards(level, goal, speed * MathF.Max(seconds, 0.001f));
        presence = Maths.MoveTowards(presence, Paused ? 0 : 1, seconds / PauseFadeSeconds);
        var isHeld = Paused && presence == 0;
        if (released && (isHeld || (goal == 0 && level == 0) || (started && !IsPlaying)))
            return false;

        // The card's pan is the share of the left speaker.
        Mix(Volume * level * presence, Speed, 0.5f - Side / 2);
        if (!started)
            Play();
        if (isHeld != cardPaused)
            Pause(isHeld);
        started = true;
        cardPaused = isHeld;
        return true;
    }

    public abstract void Free();

    protected void Rewind()
    {
        level = 0;
        presence = 1;
        started = false;
        cardPaused = false;
        released = false;
    }

    protected abstract void Play();

    protected abstract void Pause(bool paused);

    protected abstract void Mix(float volume, float speed, float pan);
}
