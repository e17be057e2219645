namespace Tideward.Battles.Hud;

/// <summary>Holds the battle still for a page or an alert. A close-up may begin or end meanwhile without disturbing it.</summary>
public sealed class BattlePause
{
    public BattlePause()
    {
        Game.Pause(this);
        Battle.PauseHolders.Add(this);
    }

    public void End()
    {
        Game.Resume(this);
        Battle.PauseHolders.Remove(this);
    }
}
