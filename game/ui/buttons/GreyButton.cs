namespace Tideward.UI;

/// <summary>Lets the button on its node explain itself when it is pressed while it is switched off, by hand or by key.</summary>
public sealed class GreyButton : Component, IClickHandler
{
    public Action? Explain;

    [Part(".")] private Button button = null!;

    /// <summary>While the way is closed the button is grey, and the same step says what keeps the player out.</summary>
    public void Offer(Action step, bool isOpen)
    {
        (button.OnClick, Explain) = (_ => step(), step);
        button.Interactable = isOpen;
    }

    public void Press() => button.Press();

    public void OnPointerClick(PointerEvent pointer) => Answer();

    internal void Answer()
    {
        if (!button.IsGrey)
            return;
        using var sound = new PressSound(Explain is null ? 0 : InterfaceSound.Locked);
        Explain?.Invoke();
    }
}
