namespace Tideward.Core;

/// <summary>Switches other components on some time after it is enabled, and off again if it has a duration.</summary>
public sealed class AutoActive : Component
{
    public Component[] targets = [];
    public float delayTime;

    /// <summary>Seconds that the targets stay on; 0 or less for good.</summary>
    public float time = -1;

    private float t;

    public void SetActive(bool on)
    {
        foreach (var target in targets)
            target.Enabled = on;
    }

    protected override void OnEnable() => t = 0;

    protected override void OnStep()
    {
        SetActive(t >= delayTime && (time <= 0 || t <= delayTime + time));
        t += Clock.Delta;
    }
}
