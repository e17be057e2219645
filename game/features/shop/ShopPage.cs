namespace Tideward.Features.Shop;

/// <summary>
/// The shop. Its data is the number of a tab, or a <see cref="LbShopPageType"/>; without it the page is as it was left.
/// </summary>
public sealed class ShopPage : OLUIPage<ShopUI>
{
    public ShopPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/ShopUI/ShopUI";

    /// <summary>Leads to one counter, or says when the shop opens.</summary>
    public static void OpenAt(int tab)
    {
        if (DataTools.CheckButtonOpen(ButtonOpenType.Shop))
            ShowPage<ShopPage>(tab);
        else
            Doors.Open(ButtonOpenType.Shop);
    }

    /// <summary>Leads to the shelf that has an item.</summary>
    public static void OpenFor(int item) => OpenAt(ShopUI.TabWith(item));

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

    public override void StepOn() => ui.StepOn();
}
