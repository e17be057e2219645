namespace Tideward.UI;

/// <summary>Hears a tap anywhere on the screen, whatever is there. A drag does not count as a tap.</summary>
public sealed class UIFullScreenHit : Component
{
    public Action? action;

    private Vector2? mousePos;

    protected override void OnEnable() => mousePos = null;

    protected override void OnStep()
    {
        if (Input.PointerWentDown)
            mousePos = Input.Pointer;
        if (Input.PointerWentUp && OLUIRoot.IsEventSventSystemEnabled() && mousePos is { } pressed
            && Vector2.Distance(pressed, Input.Pointer) < Pointer.Slack)
            action?.Invoke();
    }
}
