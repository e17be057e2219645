/*
 * Lists the titles held and sends the chosen one to the server. RefreshData starts from the title
 * in use and records how many have been seen; Show draws each cell, whose button only moves
 * selectTitleId. Nothing is sent until btn_queding is pressed, and the window closes once that
 * call succeeds.
 */
namespace Tideward.Features.Main;

/// <summary>Lets the player wear one of the titles she holds.</summary>
public sealed class SelectPlayerTitlePage : OLUIPage<SelectPlayerTitleUI>
{
    public SelectPlayerTitlePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupAlertUI/SelectPlayerTitleUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_queding.Press();
}

/// <summary>The list of titles, to choose one from.</summary>
public sealed class SelectPlayerTitleUI : BaseUI
{
    [Part] private LoopList titles = null!;
    [Part] internal Button btn_queding = null!;
    [Part] private Button closeBtn = null!, bgButton = null!;

    private int selectTitleId;

    /// <summary>Whether she has earned one since she last looked at them.</summary>
    public static bool HasNews => LocalUserStorage.init && DataTools.GetCurrentBountyList().Count > LocalUserStorage.seenTitles;

    public override void RefreshData(object? data)
    {
        // A PlayerTitle of 0 becomes 1, so the title with ID 1 starts out marked.
        selectTitleId = Math.Max(DataCenter.Data.User.PlayerTitle, 1);
        titles.data = DataTools.GetCurrentBountyList();
        // HasNews compares with this count: with 5 titles held and 4 seen it is true, until
        // opening the list stores 5.
        LocalUserStorage.seenTitles = titles.data.Count;
        LocalUserStorage.Flush();
    }

    protected override void OnCreate()
    {
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_queding.OnClick = _ => ServerManager.SetPlayerTitle(selectTitleId).successAction = _ => OLUIPage.ClosePage(page);
        titles.DataChangeCallback = (cell, title) => Show(cell, (BountyLevelData)title);
    }

    private void Show(Node cell, BountyLevelData title)
    {
        cell.Require<Label>("Text").Text = title.BoutyTitle;
        var button = cell.Get<Button>()!;
        cell.Find("select")!.Active = button.Selected = title.ID == selectTitleId;
        button.OnClick = _ =>
        {
            selectTitleId = title.ID;
            // Draws the cells again, so that the mark also leaves the title chosen before.
            titles.Refresh();
        };
    }
}
