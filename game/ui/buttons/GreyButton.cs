namespace Tideward.UI;

/// <summary>Lets the button on its node explain itself when it is pressed while it is switched off.</summary>
public sealed class GreyButton : Component, IClickHandler
{
    public Action? Explain;

    [Part(".")] private Button button = null!;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!button.IsUsable)
            Explain?.Invoke();
    }
}
