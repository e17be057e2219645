namespace Tideward.UI;

/// <summary>Goes on pressing the button beside it, faster than a hand could, for as long as that is held.</summary>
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

        // The release would click once more.
        button.isClicked = true;
        button.ClickEvent();
    }
}
