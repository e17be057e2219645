namespace Tideward.Battles.Skills;

/// <summary>A cool-down in game time, for what has no gauge to fill.</summary>
public sealed class CoolDownManager : Component
{
    private float coolDownTime, time;

    /// <summary>Both tell whether it can be cast now.</summary>
    public event Action<bool>? OnStartCoolDown, OnCooledDown;

    public bool enableToCast { get; private set; } = true;
    public float coolDownPercent => enableToCast ? 1 : time / coolDownTime;

    public void InitData(float seconds) => coolDownTime = seconds;

    public void StartCoolDownTimer()
    {
        if (coolDownTime <= 0)
            return;

        enableToCast = false;
        time = 0;
        OnStartCoolDown?.Invoke(false);
    }

    /// <summary>Makes it ready at once, without an event.</summary>
    public void ResetCoolDown() => enableToCast = true;

    protected override void OnStep()
    {
        time += Clock.Delta;
        if (enableToCast || time < coolDownTime)
            return;

        enableToCast = true;
        OnCooledDown?.Invoke(true);
    }
}
