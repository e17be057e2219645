/*
 * Asks the player to agree to paying diamonds for missing items. RefreshData works out the
 * shortfall from the needs it is handed and fills the texts and item cells; Buy closes the window,
 * records the do-not-ask mark if it is set, and runs the action if the diamonds suffice. The
 * exchange and shortfall fields carry what was shown over to Buy.
 */
namespace Tideward.Features.Shop;

/// <summary>Shows what is short and what it costs, and goes on with the action once that is agreed.</summary>
public sealed class CurrencyExchangePanel : BaseUI
{
    private const int TitleText = 10011498;
    private const int OfferText = 10011499;
    private const int AllNeedsText = 10011931;

    [Part("Title")] private Label titletxt = null!;
    [Part] private Label content = null!, lackItemTipText = null!, bounty = null!;
    [Part] private Node goods = null!, isOn = null!;
    [Part] private BackPackCell cell = null!;
    [Part] public Button btn_ok = null!;
    [Part] private Button btn_cancel = null!, btn_close = null!, btn_tip = null!, bgButton = null!;

    private CurrencyExchangeAlert.Exchange exchange = null!;
    private Shortfall shortfall = null!;

    public override void RefreshData(object? data)
    {
        exchange = (CurrencyExchangeAlert.Exchange)data!;
        shortfall = Shortfall.Of(Goods.In(exchange.Needs));
        var names = shortfall.Missing.Select(lack => $"【{DataTools.GetItemName(lack.Id)}】");
        var details = shortfall.Missing.Select(lack => $"<color=short>{DataTools.GetItemName(lack.Id)}×{lack.Count}</color>");
        titletxt.Text = DataTools.GetLanguageString(TitleText, string.Join('、', names));
        content.Text = DataTools.GetLanguageString(OfferText, string.Join('、', details), shortfall.Price);
        // With a single need the offer already names it, so the list of all needs appears only
        // from two upwards, including those that are not short.
        lackItemTipText.Text = exchange.Needs.Count < 2
            ? ""
            : DataTools.GetLanguageString(AllNeedsText, string.Join('、', exchange.Needs.Keys.Select(Highlighted)));
        bounty.Text = BountyHint.For(shortfall.Missing);
        foreach (var lack in shortfall.Missing)
            UGUITools.CloneUIGameObject(cell, goods)!.ShowDropItem(lack.Id, lack.Count);
    }

    protected override void OnCreate()
    {
        isOn.Active = false;
        btn_tip.OnSwitch = _ => isOn.Active = !isOn.Active;
        btn_cancel.OnClick = btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_ok.Price = Payment.Salt;
        btn_ok.OnClick = _ => Buy();
    }

    private static string Highlighted(int item) => $"<color=accent>{DataTools.GetItemName(item)}</color>";

    private void Buy()
    {
        // Closing comes first in what follows, so a further press on a page that is no longer
        // active ends here and does not run the action twice.
        if (page is not { isActived: true })
            return;
        OLUIPage.ClosePage(page);
        // Stores the price as the agreed ceiling: after 300, a price of 300 passes unasked and 301
        // asks again. This happens before the diamonds are checked, so the mark holds even if she
        // has too few.
        if (isOn.Active)
            CurrencyExchangeAlert.tipList[exchange.Action] = shortfall.Price;
        // With too few diamonds the action does not run; the player is offered the shop, and Fail
        // runs only if she accepts.
        if (CurrencyExchangeAlert.ChecCrystal(shortfall.Diamonds, exchange.Fail))
            exchange.Complete?.Invoke();
    }
}
