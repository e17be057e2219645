namespace Tideward.Core;

/// <summary>Counts game time up to a duration and says when it has passed. A duration of 0 never ends.</summary>
public sealed class DurationManager : Component
{
    public float duration;
    public float time;

    public event Action? OnEnd;

    /// <summary>Whether time is being counted, which is more than the component being switched on.</summary>
    public new bool IsRunning { get; private set; }

    public bool IsFinished => duration != 0 && time > duration;

    public void Init(float duration)
    {
        this.duration = duration;
        Stop();
    }

    /// <summary>Starts from zero, also when it is running already.</summary>
    public void StarTimer()
    {
        time = 0;
        IsRunning = true;
        Enabled = true;
    }

    public void Stop()
    {
        IsRunning = false;
        Enabled = false;
    }

    protected override void OnStep()
    {
        if (!IsRunning)
            return;
        time += Clock.Delta;
        if (!IsFinished)
            return;
        IsRunning = false;
        OnEnd?.Invoke();
    }
}
