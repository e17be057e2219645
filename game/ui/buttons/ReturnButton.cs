namespace Tideward.UI;

/// <summary>A back or close button, which pauses after a click so that it cannot fire twice.</summary>
public class ReturnButton : Button
{
    public float defaultPauseTime = 1;

    /// <summary>Real seconds until the next click is accepted.</summary>
    public float pauseTime;

    /// <summary>Off while the button is hidden, so that a click that hides it leaves no pause for the next time.</summary>
    public bool isActive = true;

    public override void ClickEvent()
    {
        if (pauseTime > 0 || !globalEnable)
            return;
        base.ClickEvent();
        if (isActive)
            pauseTime = defaultPauseTime;
    }

    protected override void OnEnable() => isActive = true;

    protected override void OnStep() => pauseTime = MathF.Max(0, pauseTime - Clock.RealDelta);

    protected override void OnDisable()
    {
        base.OnDisable();
        isActive = false;
        pauseTime = 0;
    }
}
