/*
 * Sells boss tickets up to the event's limit. RefreshData bounds the chooser by what is left, and
 * its buttons call Show to print the new count and price. Buy checks the balance first: too little
 * leads to an alert with a way to the shop, enough sends the purchase and ends at the award page.
 * LimiTimeBossUI reads Left to decide whether to open this page at all.
 */
namespace Tideward.Features.Collaboration;

/// <summary>More tickets for the boss of the guest harbour, for diamonds and up to the event's limit.</summary>
public sealed class BuyTicketAlertPage : OLUIPage<BuyTicketAlertUI>
{
    public BuyTicketAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/Vesta/BuyTicketAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.buyBtn.Press();
}

/// <summary>How many, what they cost, and how many more can be had.</summary>
public sealed class BuyTicketAlertUI : BaseUI, NumberChooserView.IOnButtonClick
{
    private const int LeftText = 10050326, PriceText = 10014097, TooPoorText = 10011613, GoText = 10010905, StayText = 10010174;

    [Part] public Button buyBtn = null!;
    [Part] private Button closeBtn = null!, bgButton = null!;
    [Part] private NumberChooserView chooser = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Label buyTimesTx = null!, buyDescTx = null!;

    private static int Limit => DataTools.GetSystemData<int>("VestaBossTimesBuy");

    /// <summary>How many can still be bought in this event.</summary>
    public static int Left => Limit - (DataCenter.Data.protoVestaBase?.BoughtTicketTimes ?? 0);

    /// <summary>
    /// Worked out at each read, so the label and the check in Buy follow the chooser. At a price of
    /// 50, 3 tickets cost 150.
    /// </summary>
    private int Price => chooser.number * DataTools.GetSystemData<int>("VestaBossTimesPrice");

    public override void RefreshData(object? data)
    {
        backPackCell.ShowDropItem(DataTools.GetSystemId("VestaBossTicket"), 1);
        // The bound comes before the number, so that the chooser starts under the current limit.
        // With a limit of 10 and 4 bought it is 6.
        chooser.numberMax = Left;
        chooser.SetNumber(1);
        Show();
    }

    public void OnAddClick(Button button) => Show();

    public void OnReduceClick(Button button) => Show();

    public void OnMinClick(Button button) => Show();

    public void OnMaxClick(Button button) => Show();

    protected override void OnCreate()
    {
        // Without this the chooser's buttons would not reach Show, and the price would stay that
        // of one ticket.
        chooser.onButtonClick = this;
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        buyBtn.Price = Payment.Salt;
        buyBtn.OnClick = _ => Run(Buy());
    }

    private void Show()
    {
        buyTimesTx.Text = DataTools.GetLanguageString(LeftText, Left, Limit);
        buyDescTx.Text = DataTools.GetLanguageString(PriceText, Price, chooser.number);
    }

    private IEnumerator<Wait> Buy()
    {
        // Checked before anything is sent, so a purchase that can't be paid costs no request.
        if (DataTools.GetCrystal() < Price)
        {
            UGUITools.ShowVestaAlert(
                DataTools.GetLanguageString(TooPoorText),
                DataTools.GetLanguageString(GoText),
                DataTools.GetLanguageString(StayText),
                () =>
                {
                    OLUIPage.ClosePage(page);
                    ShopPage.OpenAt(ShopUI.SaltTab);
                },
                refusal: InterfaceSound.Error);
            // Nothing has been bought here. The page stays open unless the player chooses the
            // shop.
            yield break;
        }

        var purchase = ServerManager.BuyVestaBossTicket(chooser.number);
        yield return purchase;
        // After a failure the page stays open with the chosen number.
        if (!purchase.IsSuccess())
            yield break;
        OLUIPage.ClosePage(page);
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
