namespace Tideward.UI;

/// <summary>The charge of the player's laptop, for beside a clock.</summary>
public sealed class BatteryMeter : Component
{
    private const float Low = 0.2f;

    private static readonly Color Enough = Palette.Glass, Little = Palette.Coral;

    /// <summary>Shown without a battery too, as a full one.</summary>
    public bool isAlwaysShown;

    [Part] private Node shell = null!;
    [Part] private Image charge = null!;
    [Part] private Label percent = null!;

    protected override void OnStep()
    {
        var level = Device.BatteryLevel ?? 1;
        shell.Active = isAlwaysShown || Device.BatteryLevel is not null;
        charge.FillAmount = level;
        charge.Color = level > Low ? Enough : Little;
        percent.SetNumber(level * 100);
    }
}
