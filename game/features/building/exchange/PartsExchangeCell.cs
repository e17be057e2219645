namespace Tideward.Features.Building;

/// <summary>One good of the counter, with its price in parts.</summary>
public sealed class PartsExchangeCell : Component
{
    private const int LeftText = 10070601;

    [Part] private Label NameTxt = null!, piceTxt = null!, left = null!;
    [Part] private Image money = null!;
    [Part] private BackPackCell backPackcell = null!;
    [Part] private Button buyShopItem = null!;

    /// <param name="good">What is sold.</param>
    /// <param name="bought">Runs after a purchase.</param>
    public void Show(ShopData good, Action bought)
    {
        var price = Purchases.PriceOf(good, DataTools.GetShopItemBuyCount(good.ID), 1);
        NameTxt.Text = DatasManager.Get<ItemData>(good.ItemID)!.Name;
        piceTxt.SetNumber(price.Count);
        money.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(price.Id)!.Icon);
        var rest = Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID));
        left.Text = rest == int.MaxValue ? "" : DataTools.GetLanguageString(LeftText, rest);
        buyShopItem.Interactable = rest > 0;
        backPackcell.ShowDropItem(good.ItemID, good.Count);
        buyShopItem.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = good.ID, exchangeCallBack = bought });
    }
}
