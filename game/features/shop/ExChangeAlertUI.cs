using static Tideward.Data.DataTools;

namespace Tideward.Features.Shop;

/// <summary>One good, how many of it, and what that costs.</summary>
public sealed class ExChangeAlertUI : BaseUI
{
    private const int SkinShop = 7, SeasonShop = 20;
    private const int TitleText = 10011618;
    private const int BoughtText = 10011628;
    private const int LevelText = 10011617;
    private const int TooPoorText = 10011033;
    private const int SoldOutText = 10011619;
    private const int GoText = 10010905;
    private const int OtherMoneyText = 10011616;

    [Part] internal Button closeBtn = null!, btn_Queduihuan = null!;
    [Part] private Button bgButton = null!, addBtn_chouka = null!, reduceBtn_chouka = null!, maxButton = null!;
    [Part("Title")] private Label titletxt = null!;
    [Part] private Label shengyuTxt_chouka = null!, UseshuliangTxt_chouka = null!;
    [Part] private Label badge = null!, itemdesc = null!, price = null!, gains = null!, balance = null!;
    [Part] private Image coinicon = null!;
    [Part] private ItemFrame itemBackCell = null!;

    private ExchangeData offer = null!;
    private ShopData good = null!;
    private int exchangeCount;

    private int Bought => DataTools.GetShopItemBuyCount(good.ID);

    /// <summary>As many as the limits allow, whatever she has.</summary>
    private int Most => Math.Min(DataTools.GetSystemId("单次购买上限"), Purchases.Left(good, Bought));

    private Goods Cost => Purchases.PriceOf(good, Bought, exchangeCount);

    private bool CanPay => DataTools.GetItemNum(Cost.Id) >= Cost.Count;

    public override void RefreshData(object? data)
    {
        offer = (ExchangeData)data!;
        good = DatasManager.Get<ShopData>(offer.changeId) ?? throw new ArgumentException($"No good {offer.changeId}.", nameof(data));
        if (good.ShopID is SkinShop or SeasonShop)
            throw new NotImplementedException("skins in the purchase window");

        exchangeCount = 1;
        var item = DatasManager.Get<ItemData>(good.ItemID);
        titletxt.Text = string.Format(GetLanguageString(TitleText), item?.Name);
        itemdesc.Text = item?.Description ?? "";
        itemBackCell.ShowGoods(good.ItemID);
        Refresh();
    }

    public void Refresh()
    {
        var (cost, held) = (Cost, DataTools.GetItemNum(Cost.Id));
        shengyuTxt_chouka.Text = Most < 1 ? GetLanguageString(SoldOutText)
            : !CanPay ? GetLanguageString(TooPoorText)
            : string.Format(GetLanguageString(BoughtText), LimitRule(), Bought);
        UseshuliangTxt_chouka.SetNumber(exchangeCount);
        badge.Text = $"×{good.Count * exchangeCount}";
        gains.Text = $"{DatasManager.Get<ItemData>(good.ItemID)?.Name} ×{good.Count * exchangeCount:N0}";
        price.Text = CanPay ? $"{cost.Count:N0}" : $"<color=#E54B3C>{cost.Count:N0}</color>";
        balance.SetNumber(held, "N0");
        coinicon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(cost.Id) ?? "");
        addBtn_chouka.Interactable = exchangeCount < Most;
        reduceBtn_chouka.Interactable = exchangeCount > 1;
        maxButton.Interactable = exchangeCount < Most;
        btn_Queduihuan.Interactable = Most > 0;
    }

    protected override void OnCreate()
    {
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        addBtn_chouka.OnClick = _ => Choose(exchangeCount + 1);
        reduceBtn_chouka.OnClick = _ => Choose(exchangeCount - 1);
        maxButton.OnClick = _ => Choose(MostInReach());
        btn_Queduihuan.OnClick = _ => Run(Buy());
    }

    private void Choose(int count)
    {
        exchangeCount = Math.Clamp(count, 1, Math.Max(Most, 1));
        Refresh();
    }

    private int MostInReach()
    {
        var held = DataTools.GetItemNum(Cost.Id);
        return Enumerable.Range(1, Math.Max(Most, 1))
            .LastOrDefault(count => Purchases.PriceOf(good, Bought, count).Count <= held);
    }

    /// <summary>Ends in a comma, as what was bought follows it.</summary>
    private string LimitRule()
    {
        var rule = good.BuyLimitType switch
        {
            BuyLimitType.PerAccount => string.Format(GetLanguageString(10011624), good.BuyLimitNum),
            BuyLimitType.Periodic => string.Format(GetLanguageString(10011625), good.BuyLimitPara, good.BuyLimitNum),
            BuyLimitType.Monthly => string.Format(GetLanguageString(10011626), good.BuyLimitNum),
            BuyLimitType.Weekly => string.Format(GetLanguageString(10011627), good.BuyLimitNum),
            _ => "",
        };
        return rule.Length > 0 ? $"{rule}，" : "";
    }

    private IEnumerator<Wait> Buy()
    {
        if (!CanPay)
        {
            OfferMoney();
            yield break;
        }

        if (DataCenter.Data.User.Level < good.OpenLevel)
        {
            UGUITools.ShowGeneralAlter(GetLanguageString(LevelText));
            yield break;
        }

        var (bought, purchase) = (offer, ServerManager.BuyShopItem(good.ID, exchangeCount));
        yield return purchase;
        if (!purchase.IsSuccess())
            yield break;
        OLUIPage.ClosePage(page);
        bought.exchangeCallBack?.Invoke();
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    private void OfferMoney()
    {
        var (text, tab) = good.MoneyType switch
        {
            MoneyType.Diamond => (10011613, ShopUI.SaltTab),
            MoneyType.TradeCoupon => (10011614, ShopUI.FerryTab),
            MoneyType.Gold => (10011615, ShopUI.ToolsTab),
            _ => (0, 0),
        };
        if (text == 0)
        {
            UGUITools.ShowGeneralAlter(string.Format(GetLanguageString(OtherMoneyText), DatasManager.Get<ItemData>(Cost.Id)?.Name));
            return;
        }

        UGUITools.ShowGeneralAlter(GetLanguageString(text), ok: GetLanguageString(GoText), cancel: "", okEvent: _ =>
        {
            offer.pageChangeCallBack?.Invoke();
            OLUIPage.ClosePage(page);
            ShopPage.OpenAt(tab);
        });
    }
}
