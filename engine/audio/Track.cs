namespace Tideward.Engine.Audio;

/// <summary>One take as the sound card plays it. It outlives its source by its fade, or by what the card still holds.</summary>
internal abstract class Track
{
    private float _level;
    private float _goal = 1;
    private float _speed = float.MaxValue;
    private bool _started;
    private bool _cardPaused;
    private bool _released;

    public float Volume { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Side { get; set; }

    public bool Paused { get; set; }

    protected abstract bool IsPlaying { get; }

    public void Fade(float goal, float seconds)
    {
        _goal = goal;
        _speed = seconds > 0 ? 1 / seconds : float.MaxValue;
    }

    /// <summary>Hands the track to the device, which frees it once it is silent.</summary>
    public void Release() => _released = true;

    /// <returns>False when the track is over.</returns>
    public bool Step(float seconds)
    {
        var reach = _speed * MathF.Max(seconds, 0.001f);
        _level += Math.Clamp(_goal - _level, -reach, reach);
        if (_released && (Paused || (_goal == 0 && _level == 0) || (_started && !IsPlaying)))
            return false;

        // The card's pan is the share of the left speaker.
        Mix(Volume * _level, Speed, 0.5f - Side / 2);
        if (!_started)
            Play();
        if (Paused != _cardPaused)
            Pause(Paused);
        _started = true;
        _cardPaused = Paused;
        return true;
    }

    public abstract void Free();

    protected void Rewind()
    {
        _level = 0;
        _started = false;
        _cardPaused = false;
        _released = false;
    }

    protected abstract void Play();

    protected abstract void Pause(bool paused);

    protected abstract void Mix(float volume, float speed, float pan);
}
