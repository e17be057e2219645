using Tideward.Features.Items;
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>The window that takes couplets in exchange, open on the first day of the year as on any other.</summary>
public sealed class SpringFestivalShopUI : SpringFestivalChildWindow
{
    private const int RefreshStart = 10013569, RefreshEnd = 10013570, RefreshText = 12848;
    private const int WelcomeLine = 10034011, SoldLine = 10034012, TooFewLine = 10034013;

    [Part] private Label refreshTipText = null!, crystalCostText = null!, clerkLine = null!;
    [Part] private Button refreshButton = null!;
    [Part] private Node shopItemGameObject = null!, shopItemParent = null!;

    public override void Show()
    {
        base.Show();
        Fill();
        Say(WelcomeLine);
    }

    protected override void OnCreate()
    {
        refreshTipText.Text = $"{GetLanguageString(RefreshStart)}{FestivalTower.RefreshTime}{GetLanguageString(RefreshEnd)}";
        crystalCostText.SetNumber(FestivalTower.ShopRefreshCost);
        refreshButton.OnClick = _ => UGUITools.ShowGeneralAlter(
            string.Format(GetLanguageString(RefreshText), FestivalTower.ShopRefreshCost), cancel: "",
            okEvent: _ => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
                nameof(OperationCode.FreshTowerShop), new Dictionary<int, int> { [ItemIds.Diamonds] = FestivalTower.ShopRefreshCost },
                () => ServerManager.FreshTowerShop().successAction = _ => Fill()));
    }

    private void Say(int line) => clerkLine.Text = GetLanguageString(line);

    private void Buy(ShopData good, Action recount)
    {
        if (DataTools.GetItemNum(FestivalTower.PointID) < good.Price)
        {
            Say(TooFewLine);
            return;
        }

        clerkLine.Text = good.Note;
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = recount + Thank });

        void Thank() => Say(SoldLine);
    }

    private void Fill()
    {
        var goods = ShopUI.GetShopDataList(FestivalTower.ShopID);
        while (shopItemParent.Children.Count < goods.Count)
            UGUITools.CloneUIGameObject(shopItemGameObject, shopItemParent);
        foreach (var (index, cell) in shopItemParent.Children.Index())
        {
            cell.Active = index < goods.Count;
            if (cell.Active)
                cell.Get<SpringFestivalShopItem>()!.Show(goods[index], Buy);
        }
    }
}

/// <summary>One good of the shop.</summary>
public sealed class SpringFestivalShopItem : Component
{
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Label nameText = null!, countText = null!, pointCountText = null!;
    [Part] private Button exchangeButton = null!;

    private ShopData? shopData;

    /// <param name="buy">Gets the good, and what to do when it is sold.</param>
    public void Show(ShopData good, Action<ShopData, Action> buy)
    {
        if (shopData != good)
        {
            shopData = good;
            backPackCell.ShowDropItem(good.ItemID, good.Count);
            nameText.Text = DatasManager.Get<ItemData>(good.ItemID)?.Name ?? "";
            pointCountText.Text = $"X{good.Price}";
            exchangeButton.OnClick = _ => buy(good, Recount);
        }

        Recount();
    }

    private void Recount()
    {
        var left = Purchases.Left(shopData!, DataTools.GetShopItemBuyCount(shopData!.ID));
        countText.Text = $"<color=#945148>{left}</color>/{shopData.BuyLimitNum}";
        exchangeButton.Interactable = left > 0;
    }
}
