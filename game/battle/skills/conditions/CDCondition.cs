namespace Tideward.Battles.Skills;

/// <summary>A cool-down: false from each reset until its seconds have passed on a unit's clock, hit stops or not.</summary>
public sealed class CDCondition(float duration, ITimescale timescale) : ICondition, IUpdate, IReset
{
    public float Time { get; private set; }

    public bool IsTrue => Time == 0;

    public void Reset() => Time = duration;

    public void Update()
    {
        if (Time > 0 && Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
            Time = MathF.Max(0, Time - timescale.GetDeltaTime(true));
    }
}
