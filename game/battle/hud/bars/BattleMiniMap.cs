namespace Tideward.Battles.Hud;

/// <summary>
/// How far along the stage the player has come, and where target and ward are. Only for scripts that ask for it.
/// </summary>
public sealed class BattleMiniMap : Component
{
    [Part] private Node strip = null!;
    [Part] private Image progressImg = null!;
    [Part] private Box girlicon = null!, bossIcon = null!, allyIcon = null!;

    private CurrentLevelInfo curentlevel = null!;
    private float maplength, mapleft;

    /// <summary>Gives the player's marker the pin of a pilot of the team, counted from 1.</summary>
    public void SetGirl(int id)
    {
        if (UnitManager.GetGirlCreationList().ElementAtOrDefault(id - 1)?.girlSkinData is not { } skin)
            return;
        var marker = girlicon.Node.Get<Image>()!;
        (marker.Sprite, marker.Color) = (Game.Load<Sprite>($"pin_{skin.GirlVoice}"), Color.White);
    }

    protected override void OnStart()
    {
        curentlevel = Battle.instance.levelController.LevelInfo;
        mapleft = curentlevel.StageLimitLeft;
        maplength = curentlevel.StageLimitRight - curentlevel.StageLimitLeft;
        Enabled = strip.Active = curentlevel.IsShowLevelState && maplength > 0;
    }

    protected override void OnStep()
    {
        progressImg.FillAmount = Share(curentlevel.PlayerLocator);
        Place(girlicon, curentlevel.PlayerLocator);
        Place(bossIcon, curentlevel.BossLocator);
        Place(allyIcon, curentlevel.AllyLocator);
    }

    private float Share(Locator locator) => (locator.CurrentX - mapleft) / maplength;

    private void Place(Box icon, Locator locator)
    {
        icon.Node.Active = locator.IsEnabled;
        icon.At = new Vector2(Share(locator) * progressImg.Box.Rect.Width - icon.Width / 2, 0);
    }
}
