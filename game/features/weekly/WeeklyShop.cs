/*
 * Runs the changing stock of a weekly map's shop. Open asks the server for the goods, and the
 * answer leads to RefreshShop, which sets the next time of change, the price of an early one and
 * the cells. OnStep counts down to that time and then asks again until newer goods come; the
 * refresh button pays to have them sooner. Each WeeklyShopItem opens the purchase window for its
 * good and, after a purchase, calls back so that the coins and the refresh button are brought up
 * to date.
 */
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Weekly;

/// <summary>The tea trolley of a weekly map: a few goods at a time, which change by the clock, or sooner for diamonds.</summary>
public sealed class WeeklyShop : Component
{
    private const int RefreshText = 10012009, RefreshEnd = 10012010;

    /// <summary>Between two questions after new goods, while the clock says that there should be some.</summary>
    private const float ColdDown = 5;

    [Part] private Label refreshTimeText = null!, diamondCount = null!, moneyItemCount = null!, highItemCount = null!;
    [Part] private Button refreshShopButton = null!;
    [Part] private Node shopContent = null!, shopItemTemplate = null!;

    private WeeklyMapData map = null!;
    private DateTime nextRefresh;
    private float asked;

    private int Price
    {
        get
        {
            var count = DataCenter.Data.protoWeeklyShops.Find(shop => shop.Id == map.ID)?.RefreshCount ?? 0;
            var prices = DatasManager.Gets<WeeklyShopData>().Where(row => row.WeeklyMapId == map.ID).ToList();
            // The price belongs to the coming refresh: after 2 refreshes the row numbered 3 is
            // sought. Past the end of the table the dearest row goes on counting, and a map
            // without rows costs 0.
            return (prices.Find(row => row.ReflashNum == count + 1) ?? prices.MaxBy(row => row.DiamondNum))?.DiamondNum ?? 0;
        }
    }

    public void Open(WeeklyMapData shown)
    {
        map = shown;
        AskForGoods();
    }

    protected override void OnCreate() => refreshShopButton.OnClick = _ => AskForOthers();

    protected override void OnStep()
    {
        // Until the first answer the next time is the earliest date there is, so the time left is
        // negative and the label shows zero.
        var left = nextRefresh - DataCenter.Data.ServerTime;
        refreshTimeText.Text = (left > TimeSpan.Zero ? left : TimeSpan.Zero).ToString(@"hh\:mm\:ss");
        if (left > TimeSpan.Zero)
            return;

        // A yes would pay for getting rid of the new ones, and what she was about to buy may have gone.
        if (OLUIPage.GetUIPage<GeneralAlertPage>() is { alertData.key: nameof(WeeklyShop) } question)
            OLUIPage.ClosePage(question);
        if (OLUIPage.GetUIPage<ExChangeAlertPage>() is { } purchase)
            OLUIPage.ClosePage(purchase);
        // This point is reached in each step once the time is up, so the pause keeps it from
        // sending a request every frame.
        if (Clock.RealTime - asked > ColdDown)
            AskForGoods();
    }

    /// <summary>
    /// The key marks the question as the shop's own, by which OnStep finds and closes it when the
    /// clock brings new goods.
    /// </summary>
    private void AskForOthers() => CurrencyExchangeAlert.AskToPay(
        Price, $"{GetLanguageString(RefreshText)}{DataTools.GetItemName(ItemIds.Diamonds)} × {Price}{GetLanguageString(RefreshEnd)}",
        () => ServerManager.RefreshWeeklyShop(map.ID).successAction = _ => RefreshShop(), key: nameof(WeeklyShop));

    private void AskForGoods()
    {
        // Noted when the request is sent, not when it is answered, so a failed one is also
        // followed by the full pause.
        asked = Clock.RealTime;
        ServerManager.GetWeeklyShopList(map.ID).successAction = _ => RefreshShop();
    }

    private void RefreshShop()
    {
        // The answer may arrive after the shop has been closed, when there is nothing left to
        // fill.
        if (IsGone)
            return;
        if (DataCenter.Data.protoWeeklyShops.Find(shop => shop.Id == map.ID) is not { } offer)
        {
            Log.Error($"没有找到ID:{map.ID}的ProtoWeeklyShop");
            return;
        }

        // The stock lasts a number of minutes from its last change: with 120, the countdown ends
        // two hours after it.
        nextRefresh = DataTools.FromUnixTimestamp(offer.LastRefreshTime).AddMinutes(map.WeeklyRefresh);
        // Set again with each answer, since a paid refresh can raise the count on which the price
        // depends.
        diamondCount.SetNumber(Price);
        // Ids without a row in the shop table are dropped, so the cells follow the goods that were
        // found, not the length of the offer.
        List<ShopData> goods = [.. offer.Offered().Select(id => DatasManager.TryGet1<ShopData>(id)).OfType<ShopData>()];
        while (shopContent.Children.Count < goods.Count)
            UGUITools.CloneUIGameObject(shopItemTemplate, shopContent);
        foreach (var (index, cell) in shopContent.Children.Index())
        {
            cell.Active = index < goods.Count;
            if (cell.Active)
                cell.Get<WeeklyShopItem>()!.Refresh(goods[index], Recount);
        }

        Recount();
    }

    private void Recount()
    {
        // A refresh can be bought only when the offer is known and the map has other goods to
        // bring, given what has been bought so far. That is why this runs after each purchase too.
        refreshShopButton.Interactable = DataCenter.Data.protoWeeklyShops.Find(shop => shop.Id == map.ID) is { } offer
            && map.HasOtherGoods(offer, DataTools.GetShopItemBuyCount);
        moneyItemCount.SetNumber(DataTools.GetMoneyValue(MoneyType.WeeklyDungeonCoin));
        highItemCount.SetNumber(DataTools.GetMoneyValue(MoneyType.WeeklyDungeonCoin2));
    }
}

/// <summary>One good of the trolley.</summary>
public sealed class WeeklyShopItem : Component
{
    private const int BuyText = 10010995, SoldText = 10010996;

    [Part] private BackPackCell backPackCell = null!;
    [Part] private Label nameText = null!, limitText = null!, countText = null!, buyText = null!;
    [Part] private RawImageLoader money = null!;
    [Part] private Button button = null!;

    /// <summary>
    /// Kept for Recount, which runs again after a purchase, when the argument of Refresh is no
    /// longer at hand.
    /// </summary>
    private ShopData shopData = null!;

    /// <param name="sold">Runs after a purchase.</param>
    public void Refresh(ShopData good, Action sold)
    {
        shopData = good;
        backPackCell.ShowDropItem(good.ItemID, good.Count);
        nameText.Text = DataTools.GetItemName(good.ItemID);
        money.AssetName = DatasManager.Get<ItemData>(DataTools.GetMoneyId(good.MoneyType))?.Icon ?? "";
        countText.Text = $"x{good.Price}";
        button.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData
        {
            changeId = good.ID,
            exchangeCallBack = () =>
            {
                // The cell first updates its own limit and button, then the shop its coins and
                // refresh button.
                Recount();
                sold();
            },
        });
        Recount();
    }

    private void Recount()
    {
        var bought = DataTools.GetShopItemBuyCount(shopData.ID);
        limitText.Text = shopData.LimitText(bought);
        // The button's state also picks the caption below, so it must be set first: with nothing
        // left to buy it is disabled and reads as sold.
        button.Interactable = Purchases.Left(shopData, bought) > 0;
        buyText.Text = GetLanguageString(button.Interactable ? BuyText : SoldText);
    }
}
