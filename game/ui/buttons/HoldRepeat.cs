namespace Tideward.UI;

/// <summary>Presses the button beside it again and again, faster than a hand could, for as long as it is held.</summary>
public sealed class HoldRepeat : Component
{
    /// <summary>Seconds of holding before it begins, and between two presses.</summary>
    public float delay = 0.5f, interval = 0.08f;

    [Part(".")] private Button button = null!;

    private float held;

    protected override void OnStep()
    {
        if (button is not { IsDown: true, Interactable: true })
        {
            held = 0;
            return;
        }

        held += Clock.RealDelta;
        if (held < delay)
            return;
        held -= interval;

        // Otherwise the release would click once more.
        button.isClicked = true;
        button.ClickEvent();
    }
}
