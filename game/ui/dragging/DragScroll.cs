namespace Tideward.UI;

/// <summary>An invisible area that turns a swipe into one step back or forth. A press that stays where it began is a click.</summary>
public sealed class DragScroll : Catcher, IPressHandler, IDragHandler
{
    /// <summary>The length of a swipe, as a share of the screen's width.</summary>
    private const float Swipe = 0.1f;

    /// <summary>True is to the right, and upwards.</summary>
    public Action<bool>? action, action_y;

    public Action? clickAction;

    /// <summary>Gets the place in window pixels.</summary>
    public Action<Vector2>? pressAction;

    private bool hasDrag;

    /// <summary>A click leads on from here, so the cross of a gamepad leads here.</summary>
    public bool IsDoor { get; set; }

    public void OnPress(PointerEvent pointer)
    {
        hasDrag = true;
        pressAction?.Invoke(pointer.Position);
    }

    /// <summary>A button inside has had the press until now.</summary>
    public void OnBeginDrag(PointerEvent pointer) => hasDrag = true;

    public void OnRelease(PointerEvent pointer)
    {
        if (hasDrag && pointer.IsSlip && pointer.Over?.IsWithin(Node) == true)
            clickAction?.Invoke();
        hasDrag = false;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!hasDrag)
            return;
        var way = (pointer.Position - pointer.PressPosition) / Screen.Width;
        Report(action, way.X);
        Report(action_y, way.Y);
    }

    private void Report(Action<bool>? listener, float way)
    {
        if (listener is null || MathF.Abs(way) <= Swipe)
            return;
        hasDrag = false;
        listener(way > 0);
    }
}
