namespace Tideward.Features.Garage;

/// <summary>The button of one team, with a padlock until the player may have it.</summary>
public sealed class GarageTeamTab : Component
{
    private static readonly Color OnLight = Palette.Text, OnDark = Palette.TextOnDark;

    [Part(".")] public Button button = null!;
    [Part] private Label number = null!, word = null!;
    [Part] private Node padlock = null!;

    public void Show(bool isOpen, bool isSelected)
    {
        button.Selected = isSelected;
        number.Node.Active = word.Node.Active = isOpen;
        number.Color = word.Color = isSelected ? OnLight : OnDark;
        padlock.Active = !isOpen;
    }
}
