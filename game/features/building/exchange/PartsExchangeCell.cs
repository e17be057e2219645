/*
 * Show fills one row of the exchange list from a good and the count already bought, and its button
 * opens the alert that carries out the exchange, handing on the callback that renews the list.
 */
namespace Tideward.Features.Building;

/// <summary>One good of the counter, with its price in parts.</summary>
public sealed class PartsExchangeCell : Component
{
    [Part] private Label NameTxt = null!, piceTxt = null!, limitTxt = null!;
    [Part] private Image money = null!;
    [Part] private BackPackCell backPackcell = null!;
    [Part] private Button buyShopItem = null!;

    /// <param name="good">What is sold.</param>
    /// <param name="whenBought">Runs after a purchase.</param>
    public void Show(ShopData good, Action whenBought)
    {
        var bought = DataTools.GetShopItemBuyCount(good.ID);
        // Priced for one more piece on top of those already bought, so the count must be read
        // first.
        var price = Purchases.PriceOf(good, bought, 1);
        NameTxt.Text = DatasManager.Get<ItemData>(good.ItemID)!.Name;
        piceTxt.SetNumber(price.Count);
        money.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(price.Id)!.Icon);
        limitTxt.Text = good.BuyLimitType == BuyLimitType.None ? "" : good.LimitText(bought);
        buyShopItem.Interactable = Purchases.Left(good, bought) > 0;
        backPackcell.ShowDropItem(good.ItemID, good.Count);
        // Assigned rather than added, so a cell that is filled again answers only for its latest
        // good.
        buyShopItem.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = good.ID, exchangeCallBack = whenBought });
    }
}
