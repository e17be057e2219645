namespace Tideward.Battles.Skills;

/// <summary>A cool-down: false from each reset until its seconds have passed on a unit's clock, hit stops or not.</summary>
public sealed class CDCondition(float duration, ITimescale timescale) : ICondition, IUpdate, IReset
{
    /// <summary>The seconds that are left.</summary>
    public float Time { get; private set; }

    /// <summary>The next reset does not start it.</summary>
    public bool IgnoreOnce { get; set; }

    public bool IsTrue => Time == 0;
    public float CDRatio => 1 - Time / duration;

    public void Reset()
    {
        if (!IgnoreOnce)
            Time = duration;
        IgnoreOnce = false;
    }

    public void ReduceCD(float seconds) => Time = MathF.Max(0, Time - seconds);

    public void Update()
    {
        if (Time > 0 && Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
            ReduceCD(timescale.GetDeltaTime(true));
    }
}
