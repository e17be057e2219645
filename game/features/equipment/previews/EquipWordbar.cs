namespace Tideward.Features.Equipment;

/// <summary>A value beside its name. When another one takes its place, it trembles.</summary>
public sealed class EquipWordbar : Component
{
    [Part] private Label worldbar = null!, value = null!;

    public void Text(string key, string newValue)
    {
        worldbar.Text = key;
        if (value.Text == newValue)
            return;
        value.Text = newValue;
        TextShake.Begin(value);
    }
}
