namespace Tideward.Features.Main;

/// <summary>
/// Makes the button beside it a door to a feature, with a padlock while that is closed and a red dot for what waits.
/// </summary>
public sealed class DoorButton : Component
{
    public ButtonOpenType feature;

    [Part(".")] private Button button = null!;
    [Part] private Node huangdian = null!, padlock = null!, running = null!;
    [Part("huangdian/Count")] private Label count = null!;

    public void RefreshMark()
    {
        var isOpen = DataTools.CheckButtonOpen(feature);
        padlock.Active = !isOpen;
        huangdian.Active = isOpen && RedDots.IsLit(feature);
        running.Active = isOpen && RedDots.IsRunning(feature);
        count.Text = RedDots.CountOf(feature) is > 0 and var number ? $"{number}" : "";
    }

    /// <summary>The selected door is that of the page that is shown.</summary>
    protected override void OnCreate() => button.OnClick = _ =>
    {
        if (!button.Selected)
            Doors.Open(feature);
    };
}
