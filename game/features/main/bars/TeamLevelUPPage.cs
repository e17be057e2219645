namespace Tideward.Features.Main;

/// <summary>Celebrates the player's new level.</summary>
public sealed class TeamLevelUPPage : OLUIPage<TeamLevelUPUI>
{
    public TeamLevelUPPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/Battle/childUI/TeamLevelUPUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);
}

/// <summary>The fanfare and the new level.</summary>
public sealed class TeamLevelUPUI : BaseUI
{
    private const int Fanfare = 100190000;

    [Part] private Button LevelUPCloseBtn = null!;
    [Part] private Label LevelUPTxt = null!;

    public override void RefreshData(object? data)
    {
        LevelUPTxt.SetNumber(DataCenter.Data.User.Level);
        LevelUPCloseBtn.OnClick = _ => OLUIPage.ClosePage(page);
        Game.Play(Fanfare);
    }
}
