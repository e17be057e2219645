namespace Tideward.Features.Shop;

public sealed class ShopDoor() : Door(ButtonOpenType.Shop)
{
    /// <summary>Something free has not been taken yet.</summary>
    public override bool IsLit => DatasManager.Gets<ShopData>().Any(row =>
        row.Price <= 0 && DataTools.JudgeShopDataOpen(row)
        && DataCenter.Data.protoShop.GetValueOrDefault(row.ID) is not { BuyCount: > 0 });

    public override LinkPage Link => LinkPage.GiftShop;

    public override void Open()
    {
        ZEVavaDor.SendFunnel("135_First_Enter_Shop", save: false);
        throw new NotImplementedException("the pages of the shop");
    }
}
