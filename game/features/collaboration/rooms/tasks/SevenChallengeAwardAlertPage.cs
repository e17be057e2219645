/*
 * Shows the great prizes of the seven days, read from the system data. RefreshData gives each
 * GrandAward the list of item ids that belongs to its place, and the award spreads them over one
 * large cell and a row of small ones.
 */
namespace Tideward.Features.Collaboration;

/// <summary>The three great things that the seven days are about, and what comes with each.</summary>
public sealed class SevenChallengeAwardAlertPage : GuestPopUpPage<SevenChallengeAwardAlertUI>
{
    public override void StepOn() => ClosePage(this);
}

public sealed class SevenChallengeAwardAlertUI : BaseUI
{
    [Part] private Button btn_queding = null!, closeBtn = null!, bgButton = null!;
    [Part] private Node awardItems = null!;

    public override void RefreshData(object? data)
    {
        // Places count from 0 but the keys from 1, so the first award reads VestaMainchallenge1.
        foreach (var (index, award) in awardItems.GetAllBelow<GrandAward>().Index())
            award.Show(DataTools.GetSystemDatas<int>($"VestaMainchallenge{index + 1}"));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_queding.OnClick = closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
    }
}

/// <summary>One of the great prizes: the first of its goods is large.</summary>
public sealed class GrandAward : Component
{
    [Part] private BackPackCell ItemCell = null!;
    [Part("name")] private Label awardName = null!;
    [Part] private BackPackCell[] content = [];

    /// <summary>
    /// The list needs at least one id, since the first fills the large cell and gives the name.
    /// </summary>
    public void Show(int[] items)
    {
        ItemCell.ShowDropItem(items[0], 1);
        awardName.Text = DatasManager.Get<ItemData>(items[0])!.Name;
        foreach (var (place, cell) in content.Index())
        {
            // The large cell has used the first id, so small cell 0 takes items[1]. With three
            // ids, cells 0 and 1 are shown and later ones hidden.
            cell.Node.Active = place + 1 < items.Length;
            if (cell.Node.Active)
                cell.ShowDropItem(items[place + 1], 1);
        }
    }
}
