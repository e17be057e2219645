namespace Tideward.UI;

/// <summary>The letter on a key cap. While the player uses the gamepad, its button stands there instead.</summary>
public sealed class KeyCaption : Component
{
    [Part(".")] private Graphic cap = null!;
    [Part] private Label letter = null!;

    private string key = "";
    private bool isForPad;

    protected override void OnStep()
    {
        if (Input.IsOnGamepad == isForPad)
            return;
        isForPad = Input.IsOnGamepad;
        if (isForPad)
            key = letter.Text;
        letter.Text = isForPad ? GamepadControl.NameOf(key) : key;
        cap.Hidden = letter.Text.Length == 0;
    }
}
