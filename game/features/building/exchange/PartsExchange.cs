/*
 * Fills the counter with tabs for the configured shops and a scrolling list of the goods in the
 * chosen one. RefreshExChange reads the shops, restores the tab and calls Show, which sets the
 * currency line and hands the goods to the list. The list calls back for each cell, and a purchase
 * made there leads back to RefreshExChange without moving the list.
 */
namespace Tideward.Features.Building;

/// <summary>A small counter of the works, where parts are changed for other goods.</summary>
public sealed class PartsExchange : BaseUI
{
    private const string ShopsKey = "部件兑换商店标签";
    private const float CellsPerSecond = 60;

    [Part] private LoopList exchangeLoopList = null!;
    [Part] private ToggleGroupHandler typesParent = null!;
    [Part] private Button ExchangeItemBtn = null!;
    [Part] private Label ExchangeItemTXT = null!;
    [Part] private Image exchangeItemIcon = null!;

    /// <summary>The shop that was looked at last.</summary>
    private int currentSkinShopItemType;

    /// <summary>
    /// Follows the order of the configured ids and drops ids that match no shop. It is worked out
    /// anew on each read, so a caller that indexes it should keep one copy.
    /// </summary>
    public static ShopListData[] Shops => DatasManager.GetSysdata(ShopsKey) is null ? []
        : [.. DataTools.GetSystemDatas<int>(ShopsKey)
            .Select(id => Array.Find(DatasManager.Gets<ShopListData>(), shop => shop.ShopID == id)).OfType<ShopListData>()];

    /// <param name="reset">The list begins at its top.</param>
    public void RefreshExChange(bool reset)
    {
        var shops = Shops;
        // A remembered tab past the end falls back to the first: with two shops, index 2 becomes
        // 0.
        currentSkinShopItemType = currentSkinShopItemType < shops.Length ? currentSkinShopItemType : 0;
        // Cleared first, so that registering the tabs cannot run the previous handler, which still
        // holds the older array of shops.
        typesParent.action = null;
        typesParent.RegisterButton([.. shops.Select(shop => shop.ShopName)], currentSkinShopItemType);
        typesParent.action = tab =>
        {
            currentSkinShopItemType = tab;
            Show(shops[tab], reset: true);
        };
        Show(shops[currentSkinShopItemType], reset);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        exchangeLoopList.DataChangeCallback = (cell, good) =>
        {
            cell.Name = $"Good{((ShopData)good).ID}";
            cell.Get<PartsExchangeCell>()!.Show((ShopData)good, () => RefreshExChange(reset: false));
        };
    }

    private void Show(ShopListData shop, bool reset)
    {
        var money = DatasManager.Get<ItemData>(shop.MoneyID)!;
        ExchangeItemTXT.Text = DataTools.GetMoneyValue(DataTools.GetItemNum(money.ID));
        exchangeItemIcon.Sprite = Game.Load<Sprite>(money.Icon);
        ExchangeItemBtn.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(money.ID);
        exchangeLoopList.data = DataTools.GetShopDataListByShopId(shop.ShopID)
            .OrderBy(good => good.Array).ToList();
        // After a purchase the goods are renewed but the player keeps her place in the list.
        if (!reset)
            return;
        exchangeLoopList.ResetPosition();
        exchangeLoopList.PlayCellShowAnim(CellsPerSecond);
    }
}
