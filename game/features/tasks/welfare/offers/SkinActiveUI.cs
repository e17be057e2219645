/*
 * Presents the reduced outfits one at a time, in a tab that is open while the shop button is open
 * and at least one offer qualifies. RefreshWindow reads the offers anew and hands one to
 * SwitchDays, which keeps it in `offer` and redraws the picture, prices, awards and side buttons.
 * The side buttons and Place also choose through SwitchDays, so `offer` and the view change
 * together. The purchase itself is left to ExChangeAlertPage, which gets a refresh of the
 * surrounding page as its callback.
 */
namespace Tideward.Features.Tasks;

public sealed class SkinOfferTab() : WelfareTab(RechargeActivePageName.SkinOffer, nameof(SkinActiveUI))
{
    /// <summary>
    /// The sort number is borrowed from SevenDaySignIn, while the tab is registered as SkinOffer;
    /// renumbering that enum member moves this tab too.
    /// </summary>
    public override int Order => (int)RechargeActivePageName.SevenDaySignIn;

    public override bool IsOpen => DataTools.CheckButtonOpen(ButtonOpenType.Shop) && SkinActiveUI.Offers.Any();
}

/// <summary>The outfits that cost less for some weeks of the year, and bring something along.</summary>
public sealed class SkinActiveUI : RAUI
{
    private const string OffersKey = "特惠皮肤活动商品ID";
    private const int WhoseText = 10011782, OwnedText = 10011291, BuyText = 10010195, UsualText = 10072002;
    private const int AshoreText = 10055015;
    private const int DaysLeftText = 10011727, LastDayText = 10010916;

    [Part] private PilotPicture pilot = null!;
    [Part] private SpeechBubble bubble = null!;
    [Part] private Button[] skinBtnList = [];
    [Part] private Label girlName = null!, skinName = null!, lbl_timeTxt = null!, lbl_PriceTxt = null!, usualPrice = null!;
    [Part] private Image money = null!;
    [Part] private BackPackCell[] awardList = [];
    [Part] private Button btn_Receive = null!;
    [Part("btn_Receive/Text")] private Label buyText = null!;

    private List<ShopData> offers = [];
    /// <summary>
    /// An empty record stands here until the first SwitchDays, so that Place and RefreshWindow can
    /// read it without a null check.
    /// </summary>
    private ShopData offer = new();

    /// <summary>The outfit that is tried on.</summary>
    public override object? Place
    {
        get => offer.ID;
        set
        {
            // An ID that is not in the list is ignored and the present choice stays. The list is
            // filled by RefreshWindow, so a place can only be restored after that.
            if (offers.Find(other => other.ID == (int)value!) is { } chosen)
                SwitchDays(chosen);
        }
    }

    /// <summary>The outfits on offer today.</summary>
    public static IEnumerable<ShopData> Offers => DataTools.GetSystemDatas<int>(OffersKey)
        .Select(id => DatasManager.Get<ShopData>(id)).OfType<ShopData>()
        .Where(good => DataTools.JudgeShopDataOpen(good) && SkinOf(good) is { IsHide: false });

    public override void RefreshWindow()
    {
        // The list is read once for each refresh, so the side buttons and the choice below work on
        // the same offers, even if one closes in the meantime.
        offers = [.. Offers];
        if (offers.Count > 0)
            SwitchDays(offers.Contains(offer) ? offer : offers[0]);
    }

    public override void StepOn()
    {
        // SwitchDays turns the button off for an outfit that is owned, so stepping on cannot open
        // the exchange for it again.
        if (btn_Receive.Interactable)
            btn_Receive.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // `offer` is read when the button is pressed, so this one handler serves whichever outfit
        // is chosen by then.
        btn_Receive.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = offer.ID, exchangeCallBack = rechargeActiveUI.RefreshWindow });
    }

    /// <summary>
    /// Null when no outfit belongs to the item. Offers drops such goods, and SwitchDays and
    /// ShowOthers rely on that when they use the result without a check.
    /// </summary>
    private static GirlSkinData? SkinOf(ShopData good) => DataTools.GirlSkinDataByItemUse(good.ItemID);

    /// <summary>Also when the player has it from the clothes shop.</summary>
    private static bool GetBuyState(ShopData good) =>
        DataTools.GetShopItemBuyCount(good.ID) > 0 || DataTools.GetItemNum(good.ItemID) > 0
        || (SkinOf(good) is { } skin && DataCenter.Data.Girls.GetValueOrDefault(skin.GirlId)?.Skins.Contains(skin.ID) == true);

    private void SwitchDays(ShopData chosen)
    {
        offer = chosen;
        var (skin, isOwned) = (SkinOf(offer)!, GetBuyState(offer));
        pilot.Show(skin, Mood.Smile);
        bubble.Say(offer.Note);
        // A second text is appended when the girl is not among the player's own.
        girlName.Text = DataTools.GetLanguageString(WhoseText, DatasManager.Get<GirlData>(skin.GirlId)?.Name ?? "")
            + (DataCenter.Data.Girls.ContainsKey(skin.GirlId) ? "" : DataTools.GetLanguageString(AshoreText));
        skinName.Text = skin.SkinName;
        lbl_timeTxt.Text = TimeLeft();
        lbl_PriceTxt.SetNumber(offer.Price);
        money.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(offer.MoneyType)) ?? "");
        // The usual price comes from the first good in the clothes shop that sells the same item.
        // If there is none, the label is left blank.
        var usual = Array.Find(
            DatasManager.Gets<ShopData>(), good => good.ItemID == offer.ItemID && good.ShopID == ClothesShop.Shop);
        usualPrice.Text = usual is null ? "" : DataTools.GetLanguageString(
            UsualText, $"{usual.Price:N0}", DatasManager.Get<ItemData>(DataTools.GetMoneyId(usual.MoneyType))?.Name ?? "");
        btn_Receive.Interactable = !isOwned;
        buyText.TextId = isOwned ? OwnedText : BuyText;
        ShowAwards(isOwned);
        ShowOthers();
    }

    private string TimeLeft()
    {
        var now = DataCenter.Data.UTCServerTime;
        // The cast drops the fraction: 2.9 days are shown as 2, and half a day becomes 0, which
        // selects the text for the last day.
        var days = (int)(Purchases.WindowOf(offer, now).Closes - now).TotalDays;
        return DataTools.GetLanguageString(days > 0 ? DaysLeftText : LastDayText, days);
    }

    private void ShowAwards(bool isOwned)
    {
        // The outfit itself comes first, then its gifts. With two gifts, cells 0 to 2 are shown
        // and the others hidden; goods beyond the last cell are not drawn.
        Goods[] goods = [new(offer.ItemID, 1), .. Goods.In(offer.GiftItem)];
        foreach (var (place, cell) in awardList.Index())
        {
            cell.Node.Active = place < goods.Length;
            if (cell.Node.Active)
                cell.ShowDropItem(goods[place].Id, goods[place].Count, taken: isOwned);
        }
    }

    /// <summary>A single offer needs no choice.</summary>
    private void ShowOthers()
    {
        foreach (var (place, button) in skinBtnList.Index())
        {
            // With three offers, buttons 0 to 2 are shown; with a single one, none is.
            button.Node.Active = offers.Count > 1 && place < offers.Count;
            if (!button.Node.Active)
                continue;
            // A local inside the loop gives each click handler its own offer.
            var other = offers[place];
            button.Node.Require<Image>("Window/Icon").Sprite = Game.Load<Sprite>(SkinOf(other)!.HeadIcon_square);
            button.Node.Find("getedImage")!.Active = GetBuyState(other);
            button.Selected = other == offer;
            button.OnClick = _ => SwitchDays(other);
        }
    }
}
