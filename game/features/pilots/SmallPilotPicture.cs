namespace Tideward.Features.Pilots;

/// <summary>Shows a pilot small, in what the player has given her to wear, on the image beside it.</summary>
public sealed class SmallPilotPicture : Component
{
    public int pilot;

    [Part(".")] private Image picture = null!;

    protected override void OnCreate() => picture.Sprite = SmallPilot.Of(pilot);
}
