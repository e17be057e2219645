namespace Tideward.UI;

/// <summary>A quality, written on its colour.</summary>
public sealed class GradePlate : Component
{
    [Part(".")] private Image plate = null!;
    [Part] private Label letter = null!;

    /// <summary>From N to UR.</summary>
    public string Grade
    {
        set
        {
            plate.Sprite = Assets.Load<Sprite>($"ui_grade_{value}");
            letter.Text = value;
        }
    }
}
