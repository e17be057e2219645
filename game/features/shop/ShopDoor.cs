/*
 * Ties the shop to its button: the door is lit while FreeGoods has something to take, and names
 * the shop as a source of what its counters sell now.
 */
namespace Tideward.Features.Shop;

public sealed class ShopDoor() : Door(ButtonOpenType.Shop)
{
    /// <summary>Whether a free good has not been taken yet.</summary>
    public override bool IsLit => FreeGoods.AreWaiting;

    public override LinkPage Link => LinkPage.GiftShop;

    public override IEnumerable<Source> SourcesOf(int item)
    {
        if (item == DataTools.GetMoneyId(MoneyType.TradeCoupon))
            yield return new(SourceKind.Pay, Feature);
        // TabWith gives 0, the front, when no counter has the item.
        if (ShopUI.TabWith(item) > 0)
            yield return new(SourceKind.Shop, Feature);
    }

    public override bool LeadsTo(OLUIPage page) => page is ShopPage;

    public override void Open()
    {
        ZEVavaDor.SendFunnel("135_First_Enter_Shop", save: false);
        OLUIPage.ShowPage<ShopPage>();
    }
}
