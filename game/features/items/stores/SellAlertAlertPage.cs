namespace Tideward.Features.Items;

/// <summary>Sells some of an item. Shown with a <see cref="ChosenItem"/>.</summary>
public sealed class SellAlertAlertPage : OLUIPage<SellAlertPageUI>
{
    public SellAlertAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "SellAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}

/// <summary>What selling the chosen number brings.</summary>
public sealed class SellAlertPageUI : QuantityAlertUI
{
    /// <summary>Small enough that a slip of the finger does not sell a whole stack.</summary>
    private const int LargeStep = 10;

    [Part] private Label getCoinTxt = null!;

    private int chosen;

    protected override int MostAtOnce => int.MaxValue;

    public override void OnMaxClick(Button button)
    {
        chooser.SetNumber(chosen + LargeStep);
        ShowCount();
    }

    protected override HttpManager.Operation Send(int item, int count) => ServerManager.ItemSell(false, [item], count);

    protected override void ShowCount()
    {
        base.ShowCount();
        chosen = chooser.number;
        getCoinTxt.SetNumber(Row.Price * chosen, "N0");
    }
}
