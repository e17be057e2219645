namespace Tideward.UI;

/// <summary>A button that ignores clicks for a moment after each one that it accepts.</summary>
public class ButtonSlow : Button
{
    private const float RestSeconds = 0.7f;

    /// <summary>In real time: the button must come back in a paused game too.</summary>
    private float readyAt;

    public bool isClick => Clock.RealTime >= readyAt;

    public override void ClickEvent()
    {
        if (!isClick)
            return;
        readyAt = Clock.RealTime + RestSeconds;
        base.ClickEvent();
    }
}
