namespace Tideward.Engine.UI;

/// <summary>A control that reports clicks.</summary>
public class PushButton : Control, IClickHandler
{
    public event Action? Clicked;

    public virtual float DoubleClickSeconds => PressTimes.DoubleClick;

    /// <summary>Raises <see cref="Clicked"/> from code, whatever the state of the button.</summary>
    public void RaiseClicked() => Clicked?.Invoke();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable)
            RaiseClicked();
    }

    protected override void OnDestroy() => Clicked = null;
}
