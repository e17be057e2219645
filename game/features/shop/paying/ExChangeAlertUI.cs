using Tideward.Features.Collaboration;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Shop;

/// <summary>One good, how many of it, and what that costs.</summary>
public sealed class ExChangeAlertUI : BaseUI
{
    private const int TitleText = 10011618;
    private const int BoughtText = 10011628;
    private const int LevelText = 10011617, LevelHint = 10074602;
    private const int TooPoorText = 10011033;
    private const int SoldOutText = 10011619;
    private const int HandedOverText = 10050324;
    private const int GoText = 10010905;
    private const int OtherMoneyText = 10011616;
    private const int FreeText = 10014054, CancelText = 10010174;
    private const int FullTeaText = 10050407, FullText = 10058007;
    private const int StepText = 10013998, NotAboardText = 10055016;
    private const int PackLimitText = 10011621, EveryDayText = 10010857;

    [Part] private Button closeBtn = null!, btn_Queduihuan = null!;
    [Part] private Button bgButton = null!, addBtn_chouka = null!, reduceBtn_chouka = null!, maxButton = null!;
    [Part("Container")] private Node panel = null!;
    [Part] private CustomMadeUI customMadeUI = null!;
    [Part] private BackPackCell[] contents = [];
    [Part("Title")] private Label titletxt = null!;
    [Part("btn_Queduihuan/Text")] private Label buyText = null!;
    [Part] private Label shengyuTxt_chouka = null!, UseshuliangTxt_chouka = null!;
    [Part] private Label badge = null!, itemdesc = null!, price = null!, gains = null!, balance = null!, bounty = null!;
    [Part] private Image coinicon = null!;
    [Part] private ItemFrame itemBackCell = null!;

    private string usualBuyText = "";
    private ExchangeData offer = null!;
    private ShopData good = null!;
    private int exchangeCount;
    private bool isSoldOut;

    /// <summary>How many she is about to buy.</summary>
    public override object? Place
    {
        get => exchangeCount > 1 ? exchangeCount : null;
        set => Choose((int)value!);
    }

    /// <summary>The guests' own shop has windows of its own.</summary>
    private bool IsGuests => page is VestaExChangeAlertPage;

    private int Bought => DataTools.GetShopItemBuyCount(good.ID);

    /// <summary>As many as the limits and her stores allow, whatever the player can pay.</summary>
    private int Most => Math.Min(DataTools.GetSystemId("单次购买上限"), Math.Min(Purchases.Left(good, Bought), Room));

    /// <summary>How often the player can buy it before she can hold no more.</summary>
    private int Room => DatasManager.Get<ItemData>(good.ItemID) is { OverlyingLimit: > 0 and var limit }
        ? Math.Max(0, limit - DataTools.GetItemNum(good.ItemID)) / Math.Max(1, good.Count)
        : int.MaxValue;

    private bool IsFlaskFull => good.ItemID == DataTools.SummerActivityPowerID
        && DataTools.GetItemNum(good.ItemID) >= DatasManager.Get<ItemData>(good.ItemID)!.OverlyingLimit;

    private int LeftAtThisPrice => Purchases.LeftAtThisPrice(good, Bought);

    /// <summary>A purchase never runs across a rise of the price.</summary>
    private int MostAtOnce => Math.Min(Most, LeftAtThisPrice);

    private Goods Cost => Purchases.PriceOf(good, Bought, exchangeCount);

    private bool CanPay => Cost.IsHeld;

    private bool IsTooEarly => DataCenter.Data.User.Level < good.OpenLevel;

    public override void RefreshData(object? data)
    {
        (exchangeCount, isSoldOut) = (1, false);
        if (data is RechargeExchangeData parcel)
        {
            ShowProduct(DatasManager.Get<RechargeData>(parcel.changeId)!, parcel.exchangeCallBack);
            return;
        }

        offer = (ExchangeData)data!;
        good = DatasManager.Get<ShopData>(offer.changeId)
            ?? throw new ArgumentException($"No good {offer.changeId}.", nameof(data));
        var isCustom = good.ShopSubtagType == ShopSubtagType.CustomPack;
        panel.Active = !isCustom;
        customMadeUI.Node.Active = isCustom;
        if (isCustom)
        {
            customMadeUI.RefreshCustomMadeUI(good);
            return;
        }

        btn_Queduihuan.Price = good.Payment;
        bounty.Text = good.MoneyType == MoneyType.Diamond ? BountyHint.For(InsideOf(good.ItemID).Append(new(good.ItemID, 1))) : "";
        ShowItem(good.ItemID, Goods.In(good.GiftItem));
        if (good.Note.Length > 0)
            itemdesc.Text = good.Note;
        if (DataTools.GirlSkinDataByItemUse(good.ItemID) is { } outfit)
            ShowWearer(outfit);
        if (offer.words is { } words)
            titletxt.Text = GetLanguageString(words.Title);
        buyText.Text = offer.words is null ? usualBuyText : GetLanguageString(offer.words.Value.Button);
        btn_Queduihuan.OnClick = _ => Run(Buy());
        Choose((offer.missing + good.Count - 1) / Math.Max(1, good.Count));
    }

    public void StepOn()
    {
        if (panel.Active)
            btn_Queduihuan.Press();
        else
            customMadeUI.StepOn();
    }

    public void Refresh()
    {
        var (cost, held) = (Cost, DataTools.GetItemNum(Cost.Id));
        isSoldOut = Most < 1;
        shengyuTxt_chouka.Text = Purchases.Left(good, Bought) < 1 ? GetLanguageString(SoldOutText)
            : Room < 1 ? GetLanguageString(IsFlaskFull ? FullTeaText : FullText)
            : good.IsUseless ? GetLanguageString(GoodLimits.UselessText)
            : IsTooEarly ? GetLanguageString(LevelHint, good.OpenLevel)
            : !CanPay ? GetLanguageString(TooPoorText)
            : offer.words is not null ? ""
            : LeftAtThisPrice < int.MaxValue
                ? GetLanguageString(StepText, Bought, Purchases.PriceOf(good, Bought, 1).Count, LeftAtThisPrice)
            : GetLanguageString(BoughtText, LimitRule(), Bought);
        UseshuliangTxt_chouka.SetNumber(exchangeCount);
        badge.Text = $"×{good.Count * exchangeCount}";
        gains.Text = $"{DatasManager.Get<ItemData>(good.ItemID)?.Name} ×{good.Count * exchangeCount:N0}";
        price.Text = cost.Count == 0 && Most > 0 ? GetLanguageString(FreeText)
            : CanPay ? $"{cost.Count:N0}"
            : $"<color=short>{cost.Count:N0}</color>";
        balance.SetNumber(held, "N0");
        coinicon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(cost.Id) ?? "");
        addBtn_chouka.Interactable = exchangeCount < MostAtOnce;
        reduceBtn_chouka.Interactable = exchangeCount > 1;
        maxButton.Interactable = exchangeCount < MostAtOnce;
        btn_Queduihuan.Interactable = Most > 0;
    }

    protected override void OnCreate()
    {
        usualBuyText = buyText.Text;
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        customMadeUI.Bought += chosen => Run(Buy(chosen));
        addBtn_chouka.OnClick = _ => Choose(exchangeCount + 1);
        reduceBtn_chouka.OnClick = _ => Choose(exchangeCount - 1);
        maxButton.OnClick = _ => Choose(MostInReach());
    }

    /// <summary>A good that is sold out says when there is more, and can be bought again as soon as the server says so.</summary>
    protected override void OnStep()
    {
        if (!isSoldOut)
            return;
        if (Most > 0)
            Refresh();
        else if (Purchases.Left(good, Bought) < 1 && RestockTime.Say(good.RestockedAt) is { Length: > 0 } time)
            shengyuTxt_chouka.Text = time;
    }

    /// <summary>A pack shows what is in it, and any good what comes along with it.</summary>
    private void ShowItem(int id, IEnumerable<Goods>? gifts = null)
    {
        var item = DatasManager.Get<ItemData>(id);
        titletxt.Text = GetLanguageString(TitleText, item?.Name);
        itemdesc.Text = item?.Description ?? "";
        itemBackCell.ShowGoods(id);
        List<Goods> inside = [.. DataTools.GirlSkinDataByItemUse(id) is not null ? [new(id, 1)] : InsideOf(id), .. gifts ?? []];
        foreach (var (place, cell) in contents.Index())
        {
            cell.Node.Active = place < inside.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(inside[place].Id, inside[place].Count);
        }
    }

    private static IEnumerable<Goods> InsideOf(int id) =>
        DatasManager.TryGet1<ItemData>(id) is { UsedGetType: UsedGetType.GetItem } pack ? Goods.In(pack.UsedGetPara) : [];

    /// <summary>An outfit is shown on its pilot, and says if she isn't there to wear it.</summary>
    private void ShowWearer(GirlSkinData outfit)
    {
        itemBackCell.Icon = Game.Load<Sprite>(outfit.HeadIcon_square);
        if (!DataCenter.Data.Girls.ContainsKey(outfit.GirlId))
            itemdesc.Text += GetLanguageString(NotAboardText);
    }

    /// <summary>Products are bought one at a time, and handed over by the ferry line.</summary>
    private void ShowProduct(RechargeData product, Action? completed)
    {
        panel.Active = true;
        customMadeUI.Node.Active = false;
        (buyText.Text, bounty.Text) = (usualBuyText, "");
        ShowItem(product.ItemGet[0]);
        var left = Purchases.Left(product, DataCenter.Data.protoCharges[product.ID].Times);
        shengyuTxt_chouka.Text = GetLanguageString(left > 0 ? HandedOverText : SoldOutText);
        UseshuliangTxt_chouka.SetNumber(1);
        badge.Text = "×1";
        gains.Text = $"{DatasManager.Get<ItemData>(product.ItemGet[0])?.Name} ×1";
        price.Text = product.PriceTag;
        btn_Queduihuan.Price = product.Payment;
        balance.SetNumber(DataTools.GetItemNum(product.ItemGet[0]), "N0");
        coinicon.Sprite = Game.Load<Sprite>("item_month_ticket");
        addBtn_chouka.Interactable = reduceBtn_chouka.Interactable = maxButton.Interactable = false;
        btn_Queduihuan.Interactable = left > 0;
        btn_Queduihuan.OnClick = _ =>
        {
            OLUIPage.ClosePage(page);
            OLUIPage.ShowPage<RechargeLoadingPage>(new RechargeOrder(product, () => completed?.Invoke()));
        };
    }

    private void Choose(int count)
    {
        exchangeCount = Math.Clamp(count, 1, Math.Max(MostAtOnce, 1));
        Refresh();
    }

    private int MostInReach()
    {
        var held = DataTools.GetItemNum(Cost.Id);
        return Enumerable.Range(1, Math.Max(MostAtOnce, 1))
            .LastOrDefault(count => Purchases.PriceOf(good, Bought, count).Count <= held);
    }

    /// <summary>Ends in a comma, as what was bought follows it.</summary>
    private string LimitRule()
    {
        var rule = good.BuyLimitType switch
        {
            _ when good.IsSoldOnce => GetLanguageString(10011624, good.BuyLimitNum),
            BuyLimitType.Periodic when good.BuyLimitPara == "1" =>
                GetLanguageString(PackLimitText, GetLanguageString(EveryDayText), good.BuyLimitNum),
            BuyLimitType.Periodic => GetLanguageString(10011625, good.BuyLimitPara, good.BuyLimitNum),
            BuyLimitType.Monthly => GetLanguageString(10011626, good.BuyLimitNum),
            BuyLimitType.Weekly => GetLanguageString(10011627, good.BuyLimitNum),
            _ => "",
        };
        return rule.Length > 0 ? $"{rule}，" : "";
    }

    /// <param name="chosen">What the player has put into a custom pack.</param>
    private IEnumerator<Wait> Buy(string chosen = "")
    {
        if (IsTooEarly)
        {
            Tell(GetLanguageString(LevelText, good.OpenLevel));
            yield break;
        }

        if (!CanPay)
        {
            OfferMoney();
            yield break;
        }

        var (bought, purchase) = (offer, ServerManager.BuyShopItem(good.ID, exchangeCount, chosen));
        yield return purchase;
        if (!purchase.IsSuccess())
            yield break;
        OLUIPage.ClosePage(page);
        bought.exchangeCallBack?.Invoke();
        if (!bought.isShownBehind)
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
            Tell(GetLanguageString(OtherMoneyText, DatasManager.Get<ItemData>(Cost.Id)?.Name));
            return;
        }

        if (IsGuests)
            UGUITools.ShowVestaAlert(GetLanguageString(text), GetLanguageString(GoText), GetLanguageString(CancelText), Leave,
                refusal: InterfaceSound.Error);
        else
            UGUITools.Ask(text, Leave, ok: GoText, refusal: InterfaceSound.Error);

        void Leave()
        {
            offer.pageChangeCallBack?.Invoke();
            OLUIPage.ClosePage(page);
            ShopPage.OpenAt(tab);
        }
    }

    private void Tell(string message)
    {
        if (IsGuests)
            GuestTexts.Tell(message);
        else
            UGUITools.Tell(message);
    }
}
