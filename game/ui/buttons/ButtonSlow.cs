namespace Tideward.UI;

/// <summary>
/// A button that ignores clicks for a moment after each one that it accepts, such as a switch, which a double click would turn back.
/// </summary>
public class ButtonSlow : Button
{
    public float restSeconds = 0.7f;

    /// <summary>In real time: the button must come back in a paused game too.</summary>
    private float readyAt;

    public bool isClick => Clock.RealTime >= readyAt;

    public override void ClickEvent()
    {
        if (!isClick)
            return;
        readyAt = Clock.RealTime + restSeconds;
        base.ClickEvent();
    }
}
