/*
 * Shows one row for each supply with its stock and limit, its hourly use and the hours it will
 * last. The page hands each refresh to the UI, which pairs its rows with BaseRules.Supplies, and
 * each row reads its own figures from BaseCarManager and the item tables.
 */
namespace Tideward.Features.Harbour;

/// <summary>The supplies: how much there is, what the base uses in an hour, and how long that lasts.</summary>
public sealed class BaseCarTipAlertPage : OLUIPage<BaseCarTipAlertUI>
{
    public BaseCarTipAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarTipAlertUI);

    public override object? Situation => BaseCarManager.Situation;

    /// <summary>
    /// The rows read everything afresh and ignore the argument, so null is enough.
    /// </summary>
    public override void Follow() => ui.RefreshData(null);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class BaseCarTipAlertUI : BaseUI
{
    [Part] private Button btn_close = null!;
    [Part] private SupplyRow[] supplies = [];

    public override void RefreshData(object? data)
    {
        // Rows and supplies are matched by place, and Zip stops at the shorter list, so the order
        // of the rows in the layout must follow BaseRules.Supplies.
        foreach (var (row, supply) in supplies.Zip(BaseRules.Supplies))
            row.Show(supply);
    }

    protected override void OnCreate() => btn_close.OnClick = _ => OLUIPage.ClosePage(page);
}

public sealed class SupplyRow : Component
{
    private const int HoursText = 10011031, AnHourText = 10070201;

    [Part] private Image disc = null!, icon = null!;
    [Part] private Label supplyName = null!, stock = null!, cost = null!, time = null!;

    public void Show(int supply)
    {
        var item = DatasManager.Get<ItemData>(supply)!;
        (icon.Sprite, disc.Color, supplyName.Text) = (Game.Load<Sprite>(item.Icon), BaseCarManager.ColorOf(supply), item.Name);
        stock.Text = $"{DataTools.GetItemNum(supply):N0} / {BaseCarManager.LimitOf(supply):N0}";
        // A supply that is missing from the costs counts as 0 an hour.
        cost.Text = DataTools.GetLanguageString(AnHourText, BaseCarManager.GetAssetCost().GetValueOrDefault(supply));
        // Without a number of hours a dash stands in the place of the time.
        time.Text = BaseCarManager.HoursLeft(supply) is { } hours ? $"{hours}{DataTools.GetLanguageString(HoursText)}" : "–";
    }
}
