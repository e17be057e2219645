namespace Tideward.Battles.Weapons;

/// <summary>Ends a bullet or an effect that has lasted too long. It starts again each time its pooled object is taken.</summary>
public sealed class BulletLifeTime : Component
{
    /// <summary>Seconds; 0 or less never ends.</summary>
    public float MaxLifeTime = 10000;

    private float time;
    private bool isStoped;

    /// <summary>The argument says whether it has to end at once.</summary>
    public event Action<bool>? OnTimeEnd;

    public float TimeScale { get; set; } = 1;

    /// <summary>The time that it counts; without one, the game's.</summary>
    public ITimescale? TimeComponent { get; set; }

    public void Stop() => isStoped = true;

    public void Reset()
    {
        time = 0;
        isStoped = false;
        TimeScale = 1;
    }

    protected override void OnEnable() => Reset();

    protected override void OnStep()
    {
        if (isStoped || MaxLifeTime <= 0)
            return;

        time += (TimeComponent?.GetDeltaTime(false) ?? Clock.Delta) * TimeScale;
        if (time <= MaxLifeTime)
            return;

        isStoped = true;
        OnTimeEnd?.Invoke(true);
    }
}
