using Tideward.Features.Building;
using Tideward.Features.Recruiting;
using Tideward.Features.Shop;

namespace Tideward.Features.Items;

/// <summary>Says where a piece of equipment or an item is found, and leads there. Shown with the piece or the stack.</summary>
public sealed class GetWayAlertPage : OLUIPage<GetWayAlertPageUI>
{
    public GetWayAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "GetWayAlertPageUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The thing, the stages where it drops, and the doors behind which it is made.</summary>
public sealed class GetWayAlertPageUI : BaseUI
{
    [Part] private BackPackCell Get_ItemCell = null!;
    [Part] private Label equipNameTxt_Get = null!, equipDesc = null!, sources = null!;
    [Part] private Button chapterButton = null!, zhaomuButton = null!, kaifaButton = null!, shopButton = null!;
    [Part] private Button GetWayQueBtn = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var id = data is ProtoWidget piece ? piece.WidgetConfigId : ((ProtoItem)data!).Id;
        var item = DatasManager.TryGet1<ItemData>(id);
        equipNameTxt_Get.Text = (data is ProtoWidget owned ? Get_ItemCell.Refresh(owned) : Get_ItemCell.Refresh((ProtoItem)data))
            ?? "";
        Get_ItemCell.Explain();

        // The page below offers to take it apart.
        if (data is ProtoWidget)
            Get_ItemCell.button.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(new EquipTipsPage.InitData(data, CanBeLocked: false));
        equipDesc.Text = item?.Description ?? (data as ProtoWidget)?.GetDesc() ?? "";
        sources.Text = WaysToGet.Told(id);
        chapterButton.Node.Active = item is null || WaysToGet.IsWon(id);
        zhaomuButton.Node.Active = WaysToGet.AreStubs(id);
        var isSold = WaysToGet.IsSoldAt(ButtonOpenType.Develop, id);
        kaifaButton.Node.Active = item is null || isSold;
        Lead(kaifaButton, ButtonOpenType.Develop, () =>
            OLUIPage.ShowPage<RecruitWidgetPage>(isSold ? RecruitWidgetUI.ExchangeTab : null));
        shopButton.Node.Active = WaysToGet.IsInTheShop(id);
        shopButton.OnClick = _ =>
        {
            OLUIPage.ClosePage(page);
            ShopPage.OpenFor(id);
        };
    }

    protected override void OnCreate()
    {
        GetWayQueBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        Lead(chapterButton, ButtonOpenType.Sortie, () => OLUIPage.ShowPage<ChapterPage>());
        Lead(zhaomuButton, ButtonOpenType.Recruit, () => OLUIPage.ShowPage<RecruitCharapterPage>());
    }

    /// <summary>A door that is still closed says when it opens.</summary>
    private void Lead(Button button, ButtonOpenType feature, Action way) => button.OnClick = _ => Doors.Open(feature, () =>
    {
        OLUIPage.ClosePage(page);
        way();
    });
}
