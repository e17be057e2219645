namespace Tideward.Features.Shop;

/// <summary>The shop. Its data is the number of a tab, or a <see cref="LbShopPageType"/>; without it the page is as it was left.</summary>
public sealed class ShopPage : OLUIPage<ShopUI>
{
    public ShopPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/ShopUI/ShopUI";

    protected override OperationCode[] Needs => [OperationCode.GetShopList, OperationCode.GetChargeList];

    public override void Refresh()
    {
        if (data is LbShopPageType shelf)
            ui.RefreshWindow(shelf);
        else
            ui.RefreshWindow(data is int tab ? tab : -1);
        Game.PlayVoice(DataCenter.Data.User.BgGirlId, (int)VoiceInner._shop);
    }

    public override void StepBack() => ui.btn_Back.Press();
}
