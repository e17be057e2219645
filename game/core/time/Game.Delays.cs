namespace Tideward.Core;

// DelayEvent only makes the steps, for a component of the caller to run. CallDelayEvent runs them here, until a logout.
public sealed partial class Game
{
    public Routine CallDelayEvent(Action? action) => Run(DelayEvent(action));

    public Routine CallDelayEvent(float time, Action? action) => Run(DelayEvent(time, action));

    public Routine CallDelayEvent(float time, Node? obj, Action? action) => Run(DelayEvent(time, obj, action));

    /// <summary>In the next frame.</summary>
    public IEnumerator<Wait> DelayEvent(Action? action)
    {
        yield return Wait.Frame;
        action?.Invoke();
    }

    /// <summary>After seconds of game time; at once when there are none.</summary>
    public IEnumerator<Wait> DelayEvent(float time, Action? action)
    {
        if (time > 0)
            yield return Wait.Seconds(time);
        action?.Invoke();
    }

    /// <summary>After seconds of real time, if the node still exists.</summary>
    public IEnumerator<Wait> DelayEvent(float time, Node? obj, Action? action)
    {
        yield return Wait.RealSeconds(time);
        if (obj.IsAlive())
            action?.Invoke();
    }

    /// <summary>After a first wait, as soon as the condition holds, or when it has not for that much game time.</summary>
    public IEnumerator<Wait> DelayEvent(Func<bool> condition, Action? action, float watiTime, float maxTime)
    {
        if (watiTime > 0)
            yield return Wait.Seconds(watiTime);
        for (var elapsed = 0f; elapsed <= maxTime && !condition(); elapsed += Clock.Delta)
            yield return Wait.Frame;
        action?.Invoke();
    }
}
