namespace Tideward.Features.Main;

/// <summary>Celebrates the player's new level.</summary>
public sealed class TeamLevelUPPage : OLUIPage<TeamLevelUPUI>
{
    private const int FirstReportedLevel = 2;

    /// <summary>The place of each of the first level-ups among the steps of a new player's road.</summary>
    private static readonly int[] FunnelSteps = [16, 23, 33, 65, 69, 79, 90, 99, 101, 103, 105, 107, 110, 113, 133];

    public TeamLevelUPPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/Battle/childUI/TeamLevelUPUI";
        destoryOnDisable = true;
    }

    /// <summary>It comes in the midst of a result.</summary>
    protected override bool IsCalled => false;

    public override void Active()
    {
        base.Active();
        var level = DataCenter.Data.User.Level;
        if (FunnelSteps.ElementAtOrDefault(level - FirstReportedLevel) is > 0 and var step)
            ZEVavaDor.SendFunnel($"{step}_Tutorial_Levelup_{level}", save: true);
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The fanfare and the new level.</summary>
public sealed class TeamLevelUPUI : BaseUI
{
    private const int FanfareSound = 100190000;

    [Part] private Button LevelUPCloseBtn = null!;
    [Part] private Label LevelUPTxt = null!;

    public override void RefreshData(object? data)
    {
        LevelUPTxt.SetNumber(DataCenter.Data.User.Level);
        LevelUPCloseBtn.OnClick = _ => OLUIPage.ClosePage(page);
        Game.Play(FanfareSound);
    }
}
