namespace Tideward.Features.Recruiting;

/// <summary>Where pilots are recruited: the sea chart, the waiting room, and the offers of limited time.</summary>
public sealed class RecruitCharapterPage : OLUIPage<RecruitCharapterUI>, IMenuBarPage
{
    /// <summary>The tab to open. The view keeps it, so that the page comes back as it was left.</summary>
    public int markPageIndex = -1;

    /// <summary>The player comes by the door, and has asked for no tab.</summary>
    public bool isEntered;

    public RecruitCharapterPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/RecruitCharapterUI/RecruitCharapterUI";

    public RecruitCharapterUI rcu => ui;

    /// <summary>The ferry takes the whole page.</summary>
    public bool HasMenuBar => ui is null or { selectCountPanel.Node.Active: false };

    protected override OperationCode[] Needs =>
        [OperationCode.GetRecruitList, OperationCode.GetCurTenRecruitId, OperationCode.GetShopList];

    public override void Refresh()
    {
        if (isEntered)
            markPageIndex = RecruitCharapterUI.EntryTab(markPageIndex);
        isEntered = false;
        ui.RefreshWindow(markPageIndex);
    }

    public override void Disable()
    {
        base.Disable();
        if (!LocalStorage.preLoad)
            Game.UnloadUnusedAssets();
    }

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    protected override void PreLoadChildren()
    {
        if (LocalStorage.preLoad)
            PreLoadPage<RecruitShowPage>();
    }
}
