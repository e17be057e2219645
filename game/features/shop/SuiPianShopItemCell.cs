/*
 * Draws one offer on a shop shelf, either a shop good or a product that is ordered for money, and
 * keeps its sold-out state current. Both Refresh overloads fill the price and the mark, store
 * three delegates (left, restocked, redraw), and then hand over to Show, which derives isSoldOut
 * from left. OnStep works only from those delegates, so it need not know which kind of offer it
 * holds. One of the Refresh overloads has to run before the cell can show or count down anything.
 */
namespace Tideward.Features.Shop;

/// <summary>A good on its shelf. The tag below it is the button; when it is sold out, the tag says when there is more.</summary>
public sealed class SuiPianShopItemCell : Component
{
    private const string Hot = "热销", First = "首冲";
    private const int HotText = 10010853, FirstText = 10010860, FreeText = 10014054, ExtraText = 10059002;
    private const int PilotFullText = 10056011;

    [Part] private BackPackCell backPackcell = null!;
    [Part] private Label NameTxt = null!, piceTxt = null!, limitTxt = null!, restockTxt = null!, markTxt = null!;
    [Part] private Image moneyIcon = null!, mark = null!;
    [Part] private Node mask = null!;
    [Part] private Button btn_Buy = null!;

    /// <summary>
    /// How many can still be had. It is a delegate so that OnStep asks for the present count, not
    /// the one from the last drawing.
    /// </summary>
    private Func<int> left = null!;
    private Func<long> restocked = null!;
    private Action redraw = null!;
    private bool isSoldOut;

    public void Refresh(ShopData good, Action whenBought)
    {
        // The count as of this drawing. It sets the price of the next single piece, and a count of
        // zero lets the first-purchase mark show.
        var bought = DataTools.GetShopItemBuyCount(good.ID);
        var price = Purchases.PriceOf(good, bought, 1);
        piceTxt.Text = price.Count > 0 ? $"{price.Count:N0}" : DataTools.GetLanguageString(FreeText);
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(price.Id) ?? "");
        moneyIcon.Node.Active = price.Count > 0;
        var refusal = WhyNoMore(good);
        // A refused good loses its hot mark but keeps the first-purchase mark while none has been
        // bought.
        Mark(good.MarkType == Hot && refusal == 0, good.MarkType == First && bought < 1);
        // The refusal is captured here, so a refused good reports 0 left at each step and stays
        // sold out until Refresh is called again.
        left = () => refusal != 0 ? 0 : Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID));
        restocked = () => refusal != 0 ? 0 : good.RestockedAt;
        redraw = () => Refresh(good, whenBought);
        btn_Buy.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = good.ID, exchangeCallBack = whenBought });
        Show(good.ID, good.Name, new(good.ItemID, good.Count), good.LimitText(bought),
            refusal != 0 ? DataTools.GetLanguageString(refusal) : good.FarewellText);
    }

    /// <summary>It is ordered at the ferry line's counter instead of being bought.</summary>
    public void Refresh(RechargeData product, Action whenBought)
    {
        // Used for this drawing only. The delegates below look the record up again by ID, so they
        // also see one that has replaced it.
        var record = DataCenter.Data.protoCharges[product.ID];
        piceTxt.Text = product.PriceTag;
        moneyIcon.Node.Active = false;
        var isFirst = product.RechargeType == RechargeType.Double && record.TotalTimes == 0;
        Mark(product.IfHot, isFirst);
        left = () => Purchases.Left(product, DataCenter.Data.protoCharges[product.ID].Times);
        restocked = () => DataCenter.Data.protoCharges[product.ID].ResetTime;
        redraw = () => Refresh(product, whenBought);
        var isParcel = product.RechargeType == RechargeType.IAP;
        btn_Buy.OnClick = _ =>
        {
            if (isParcel)
                OLUIPage.ShowPage<ExChangeAlertPage>(
                    new RechargeExchangeData { changeId = product.ID, exchangeCallBack = whenBought });
            else
                OLUIPage.ShowPage<RechargeLoadingPage>(new RechargeOrder(product, whenBought));
        };
        // A parcel shows its first item once. Anything else shows trade coupons, doubled on the
        // first order of a Double product: a TicketGet of 60 shows as 120. The extra text below is
        // given this doubled count.
        var goods = isParcel
            ? new Goods(product.ItemGet[0], 1)
            : new(DataTools.GetMoneyId(MoneyType.TradeCoupon), product.TicketGet * (isFirst ? 2 : 1));
        var extra = product.ExtraTicket > 0 ? DataTools.GetLanguageString(ExtraText, goods.Count, product.ExtraTicket) : "";
        Show(product.ID, product.RechargeNameDruvel + extra, goods, product.LimitText(record.Times), product.FarewellText);
    }

    /// <summary>A good that was sold out comes back by itself when the server says so.</summary>
    protected override void OnStep()
    {
        if (!isSoldOut)
            return;
        // Stock is back, so the whole cell is drawn anew, which recomputes price, mark and
        // isSoldOut together.
        if (left() > 0)
        {
            redraw();
            return;
        }

        // When there is no time to tell, the farewell that Show wrote stays in place.
        if (RestockTime.Say(restocked()) is { Length: > 0 } time)
            restockTxt.Text = time;
    }

    /// <summary>The text for a good that would be lost on the player; 0 for any other.</summary>
    private static int WhyNoMore(ShopData good) => DatasManager.TryGet1<ItemData>(good.ItemID) switch
    {
        { } item when Stubs.AreEnough(item) => PilotFullText,
        _ => good.IsUseless ? GoodLimits.UselessText : 0,
    };

    /// <param name="limit">How often it can be had.</param>
    /// <param name="farewell">What it says once it is sold out for good.</param>
    private void Show(int id, string name, Goods goods, string limit, string farewell)
    {
        Node.Name = $"Good{id}";
        // Calls left, so both Refresh overloads must set that delegate before they call Show.
        isSoldOut = left() < 1;
        backPackcell.ShowDropItem(goods.Id, goods.Count);
        NameTxt.Text = name;
        limitTxt.Text = limit;
        restockTxt.Text = farewell;
        mask.Active = restockTxt.Node.Active = isSoldOut;
        btn_Buy.Node.Active = !isSoldOut;
    }

    private void Mark(bool isHot, bool isFirst)
    {
        mark.Node.Active = isHot || isFirst;
        // The first-purchase text wins when both marks apply.
        markTxt.TextId = isFirst ? FirstText : HotText;
    }
}
