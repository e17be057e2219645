/*
 * Shows the map's time and lights the pace buttons. Their presses only ask the map for a change;
 * Refresh then reads the pace back from it, so the buttons also follow changes made elsewhere.
 */
namespace Tideward.Map;

/// <summary>The time that the stage has taken, and how fast it passes on the map.</summary>
public sealed class MapClock : Component
{
    private NavController map = null!;
    private int shownSeconds = -1;

    [Part] private Label timeText = null!;
    [Part] private Button pauseButton = null!, fastestForwardButton = null!;
    [Part] public Button fastForwardButton = null!;

    public void Attach(NavController controller)
    {
        map = controller;
        pauseButton.OnSwitch = _ => map.PauseButton();
        fastForwardButton.OnSwitch = _ => map.FastForward(0);
        fastestForwardButton.OnSwitch = _ => map.FastForward(1);
        map.PaceChanged += Refresh;
        // The event tells only of later changes, so the present pace is read here.
        Refresh();
    }

    protected override void OnStep()
    {
        // The text is written only when the whole second changes; -1 lets 0 through at first.
        // 125.9 becomes 125 and reads 2:05.
        if (!map.IsAlive() || (int)(map.navTime + NavController.battleTime) is var seconds && seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timeText.Text = $"{seconds / 60}:{seconds % 60:00}";
    }

    private void Refresh()
    {
        pauseButton.Selected = map.IsStopped;
        fastForwardButton.Selected = map.TempTimeScale == 2;
        fastestForwardButton.Selected = map.TempTimeScale == 4;
    }
}
