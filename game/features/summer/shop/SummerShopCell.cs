/*
 * Draws one good of the summer shop and opens the exchange page for it. Show fills the whole cell
 * from the ShopData and the purchases made so far, and passes the caller's callback on in
 * ExchangeData, so that the shop can redraw itself after a purchase.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>A good on the trolley: what it is, what it costs, and how long and how often it can still be had.</summary>
public sealed class SummerShopCell : Component
{
    private const int MoneyText = 10011784, LeftText = 10011785, TimeText = 10011786;
    private const int DaysText = 10011787, HoursText = 10011788, MinutesText = 10011789, SecondsText = 10011790;

    /// <summary>A good with more left than this is shown as unlimited.</summary>
    private const int Endless = 1000000;

    [Part(".")] private Button button = null!;
    [Part] private Image coinIcon = null!;
    [Part] private Label lbl_ItemName = null!, lbl_HintTxt = null!, lbl_CostTxt = null!;
    [Part] private Label lbl_surplusCountTxt = null!, lbl_surplusTimeTxt = null!;
    [Part] private BackPackCell awardItem = null!;
    [Part] private Node soldOut = null!;

    public void Show(ShopData good, Action bought)
    {
        var (money, left) = (DataTools.GetMoneyId(good.MoneyType), Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)));
        Node.Name = $"Good{good.ID}";
        coinIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
        lbl_ItemName.Text = $"{good.Name}x{good.Count}";
        lbl_HintTxt.Text = GetLanguageString(MoneyText, DatasManager.Get<ItemData>(money)?.Name);
        lbl_CostTxt.Text = $"{good.Price}";
        // IsUseless replaces the count while some are left; once sold out, the count is shown
        // again. Exactly 1000000 is still written as a number, and 1000001 becomes ∞.
        lbl_surplusCountTxt.Text = left > 0 && good.IsUseless
            ? GetLanguageString(GoodLimits.UselessText)
            : GetLanguageString(LeftText, left > Endless ? "∞" : left);
        lbl_surplusTimeTxt.Text = GetLanguageString(TimeText, TimeLeft(good));
        awardItem.ShowDropItem(good.ItemID, good.Count);
        soldOut.Active = left < 1;
        button.Interactable = left > 0;
        // Assigned at each Show, so a cell drawn again for another good opens the exchange of that
        // one.
        button.OnClick = _ =>
            OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = bought });
    }

    /// <summary>In the largest unit that fits; nothing for a good that is over.</summary>
    private static string TimeLeft(ShopData good)
    {
        var left = Purchases.WindowOf(good, DataCenter.Data.UTCServerTime).Closes - DataCenter.Data.UTCServerTime;
        // The arms go from large to small and the smaller parts are dropped: 1 day 23 hours gives
        // 1 day, 59 minutes 59 seconds gives 59 minutes. Under a second, or past closing, where
        // the parts are zero or negative, no arm fits and the text is empty.
        var (text, number) = left switch
        {
            { Days: >= 1 } => (DaysText, left.Days),
            { Hours: >= 1 } => (HoursText, left.Hours),
            { Minutes: >= 1 } => (MinutesText, left.Minutes),
            { Seconds: >= 1 } => (SecondsText, left.Seconds),
            _ => (0, 0),
        };
        return text == 0 ? "" : GetLanguageString(text, number);
    }
}
