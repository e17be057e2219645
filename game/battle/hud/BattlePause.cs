namespace Tideward.Battles.Hud;

/// <summary>Holds the battle still for a page or an alert, and leaves it as it found it: a close-up may hold it too.</summary>
public sealed class BattlePause
{
    private readonly bool wasTimePaused = Battle.IsTimePaused;
    private bool ended;

    public BattlePause()
    {
        Game.Pause(this);
        Battle.IsTimePaused = true;
    }

    public void End()
    {
        if (ended)
            return;
        ended = true;
        Game.Resume(this);
        Battle.IsTimePaused = wasTimePaused;
    }
}
