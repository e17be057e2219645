namespace Tideward.Battles.Skills;

/// <summary>The events of a <see cref="LifeTimer"/>. They carry no argument.</summary>
public static class LifeTimerEvent
{
    public static readonly EventName LIFE_TIMER_END = new("生命计时器结束");
    public static readonly EventName ON_TIMER = new("生命计时器触发");
}

/// <summary>Counts a duration and its ticks in battle time. It stands still while the level does.</summary>
public sealed class LifeTimer : Component
{
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>In seconds; 0 for no end, and for no ticks.</summary>
    public float duration = 10, interval;

    private ITimescale? timescale;
    private float time;
    private int count;

    public new bool IsRunning { get; private set; }

    /// <summary>Ticks that a jump in time passes over count as raised.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = MathF.Max(0, value);
            count = TicksDue;
        }
    }

    /// <summary>Like <see cref="Time"/>, but a jump past the duration ends the timer at once.</summary>
    public float currentTime
    {
        get => time;
        set
        {
            Time = value;
            CheckEnd();
        }
    }

    private int TicksDue => interval > 0 ? (int)((duration > 0 ? MathF.Min(time, duration) : time) / interval) : 0;

    public void InitData(float seconds, float tickSeconds, ITimescale? clock)
    {
        duration = seconds;
        interval = tickSeconds;
        timescale = clock;
    }

    public void StartTimer()
    {
        IsRunning = true;
        Time = 0;
    }

    /// <summary>
    /// Keeps in step with a timer whose clock may run at another pace: a tick that was missed on the way still comes, and none
    /// comes twice unless that timer has begun again.
    /// </summary>
    public void Follow(LifeTimer leader)
    {
        var hasBegunAgain = leader.time < time - interval / 2;
        time = leader.time;
        if (hasBegunAgain)
            count = TicksDue;
    }

    /// <summary>Starts the duration again without losing the beat of the ticks.</summary>
    public void Reset() => Time = interval > 0 ? time % interval : 0;

    protected override void OnStep()
    {
        if (!IsRunning || !Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
            return;
        time += Clock.Delta * (timescale?.GetTimescale(false) ?? 1);
        while (count < TicksDue && !IsGone)
        {
            count++;
            eventDispatcher.DispatchEvent(LifeTimerEvent.ON_TIMER);
        }

        CheckEnd();
    }

    private void CheckEnd()
    {
        if (duration <= 0 || time <= duration)
            return;
        IsRunning = false;
        eventDispatcher.DispatchEvent(LifeTimerEvent.LIFE_TIMER_END);
    }
}
