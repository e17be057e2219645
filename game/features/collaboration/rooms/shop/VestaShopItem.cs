/*
 * Draws one good of the shop and decides what a tap on it does. Whether it is unlocked and whether
 * any is left settle the mask, the signs and the answer to the tap. Both are worked out in Show
 * and kept by the click handler, so the good must be shown again after a purchase; whenBought goes
 * along to the exchange window for that.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>Something that has been washed ashore. Some of it is only put out for a player who has donated enough.</summary>
public sealed class VestaShopItem : Component
{
    private const int LevelText = 10014123, LeftText = 10050753;

    [Part(".")] private Button button = null!;
    [Part] private BackPackCell clone_equipItem = null!;
    [Part] private Label lbl_Name = null!, lbl_Price = null!, lbl_InStore = null!, lockLevel = null!;
    [Part] private Image priceIcon = null!;
    [Part] private Node Mask = null!, Lock = null!, SoldOut = null!;

    public void Show(ShopData good, int donationLevel, Action whenBought)
    {
        Node.Name = $"Good{good.ID}";
        var left = Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID));
        var (isOpen, isInStock) = (Purchases.IsUnlocked(good, donationLevel), left > 0);
        clone_equipItem.ShowDropItem(good.ItemID, good.Count);
        lbl_Name.Text = good.Name;
        lbl_Price.SetNumber(good.Price, "N0");
        priceIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(good.MoneyType)) ?? "");
        lbl_InStore.Text = isInStock && good.IsUseless ? GetLanguageString(GoodLimits.UselessText) : GetLanguageString(LeftText, left);
        lockLevel.Text = good.GoodsOpenPara;
        Mask.Active = !isOpen || !isInStock;
        Lock.Active = !isOpen;
        // The lock goes before the sold-out sign, so a locked good with none left shows only its
        // lock.
        SoldOut.Active = isOpen && !isInStock;
        button.OnClick = _ =>
        {
            // A locked good names the level it needs, and one that is sold out does not react.
            if (!isOpen)
                GuestTexts.Tell(LevelText, good.GoodsOpenPara);
            else if (isInStock)
                OLUIPage.ShowPage<VestaExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = whenBought });
        };
    }
}
