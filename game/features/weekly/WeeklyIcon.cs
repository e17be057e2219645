/*
 * Draws one meeting of the weekly table as locked, open or next, and passes taps on to the action
 * given by its owner. Refresh sets everything from its arguments and the player's stored record,
 * while IsFolded only fades the whole icon in or out.
 */
namespace Tideward.Features.Weekly;

/// <summary>A name plate on the table, with the boss of that meeting above it.</summary>
public sealed class WeeklyIcon : Component
{
    /// <summary>Of the plate, beyond its name.</summary>
    private const float Rim = 44;

    private static readonly Color Pale = Color.FromHex(0x4E5468);

    [Part] public Button button = null!;
    [Part] private Image sign = null!, pin = null!;
    [Part] private Label text = null!;
    [Part] private WeeklyFace face = null!;
    [Part] private Node padlock = null!, glow = null!, stamp = null!;
    [Part(".")] private Group group = null!;

    public WeeklyStageData Stage { get; private set; } = null!;

    /// <summary>The furthest meeting that the player can still go to.</summary>
    public bool IsNext { get; private set; }

    public bool IsFolded
    {
        set
        {
            // Hits stop at once, while the fade still takes its time, so an icon that is vanishing
            // can't be tapped.
            group.Hittable = !value;
            group.FadeTo(value ? 0 : 1, 0.2f).InRealTime();
        }
    }

    public void Refresh(WeeklyStageData stage, bool isOpen, bool isNext, Action tapped)
    {
        (Stage, IsNext) = (stage, isNext);
        Node.Name = $"meeting{stage.ID}";
        // Being locked wins over being next in the choice of pictures.
        var look = !isOpen ? "_locked" : isNext ? "_now" : "";
        sign.Sprite = Game.Load<Sprite>($"meeting_sign{look}");
        pin.Sprite = Game.Load<Sprite>($"meeting_pin{look}");
        text.Text = stage.WeeklyStageName;
        text.Color = isOpen ? Palette.Text : Pale;
        // The plate grows with the name, reckoning one full text size per character: 4 characters
        // at size 30 give 120 + 44 = 164.
        sign.Node.Get<Box>()!.Width = text.Size * text.Text.Length + Rim;
        padlock.Active = !isOpen;
        glow.Active = isNext;
        // Without a record the comparison with null is false, so there is no stamp.
        stamp.Active = DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage.ID)?.CompleteCount > 0;
        face.Show(isOpen ? stage : null);
        button.OnClick = _ => tapped();
    }
}
