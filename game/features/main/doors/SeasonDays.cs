namespace Tideward.Features.Main;

/// <summary>Writes the days of a season on the label beside it. Shortly before the end they turn red and count down.</summary>
public sealed class SeasonDays : Component
{
    private static readonly Color Late = Palette.ShortOnDark;

    public ActivityType season;

    [Part(".")] private Label label = null!;

    private Color? usual;

    protected override void OnEnable()
    {
        if (EventOpening.GetActivityListData(season) is not { } row)
            return;
        usual ??= label.Color;
        label.Color = row.Countdown is null ? usual.Value : Late;
        label.Text = row.Countdown ?? row.Dates;
    }
}
