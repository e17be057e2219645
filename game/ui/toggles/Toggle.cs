namespace Tideward.UI;

/// <summary>
/// The game's check button. It joins the group above it by itself, and shows its child "Outline" while it is on.
/// </summary>
public class Toggle : CheckButton
{
    public Node? Outline;
    public Action<Toggle>? OnChange;

    /// <summary>Played when the player switches it; a row of the sound table, or 0.</summary>
    public int clickSound;

    public override void OnPointerClick(PointerEvent pointer)
    {
        var wasOn = IsOn;
        base.OnPointerClick(pointer);
        if (IsOn != wasOn)
            InterfaceSound.Play(clickSound);
    }

    protected override void OnStart()
    {
        Outline = Node.Find(nameof(Outline)) ?? Outline;
        Outline?.Active = IsOn;
        Changed += change;
        Group = Node.GetAbove<CheckGroup>() ?? Group;
    }

    private void change(bool value)
    {
        Outline?.Active = value;
        OnChange?.Invoke(this);
    }
}
