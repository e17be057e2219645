/*
 * Asks for agreement before an item is spent, and turns the same popup into a way to the shop when
 * there is too little. RefreshData compares the count once and shows one of two buttons; StepOn
 * presses whichever is visible. What agreement means is left to the caller's confirmAction.
 */
namespace Tideward.Features.Pilots;

/// <summary>
/// Shows what a deed costs beside what there is of it, and does it when the player agrees. Too little leads to the shop.
/// </summary>
public sealed class CharactorFavorableUseItemPage : OLUIPage<CharactorFavorableUseItemUI>
{
    public CharactorFavorableUseItemPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/CharactorFavorableUseItemPage";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();

    public sealed record InitData(int itemIndex, int needCount, Action? confirmAction, string title);
}

/// <summary>The item, and the two counts.</summary>
public sealed class CharactorFavorableUseItemUI : BaseUI
{
    private static readonly Color Enough = Palette.Enough, Short = Palette.Short;

    [Part] private Button confirmButton = null!, cancelButton = null!, getButton = null!, bgButton = null!;
    [Part] private Label cost_num = null!, has_num = null!, itemName = null!;
    [Part("Title")] private Label titleText = null!;
    [Part] private BackPackCell backPackCell = null!;

    private CharactorFavorableUseItemPage.InitData initData = null!;

    public override void RefreshData(object? data)
    {
        initData = (CharactorFavorableUseItemPage.InitData)data!;
        var owned = DataTools.GetItemNum(initData.itemIndex);
        // Having exactly the needed count is enough: 5 of 5 can be confirmed, 4 of 5 leads to the
        // shop.
        var isEnough = owned >= initData.needCount;
        titleText.Text = initData.title;
        itemName.Text = DataTools.GetItemName(initData.itemIndex);
        backPackCell.ShowDropItem(initData.itemIndex, showTips: false);
        cost_num.SetNumber(initData.needCount);
        has_num.SetNumber(owned);
        has_num.Color = isEnough ? Enough : Short;
        confirmButton.Price = Payment.Of(new Goods(initData.itemIndex, initData.needCount));
        confirmButton.Node.Active = isEnough;
        getButton.Node.Active = !isEnough;
    }

    /// <summary>
    /// Relies on RefreshData, which makes one of the two buttons active and hides the other.
    /// </summary>
    public void StepOn() => (confirmButton.Node.Active ? confirmButton : getButton).Press();

    protected override void OnCreate()
    {
        cancelButton.OnClick = bgButton.OnClick = _ => page!.StepBack();
        // Reads initData at the tap, so the handlers can be set before any data has come.
        confirmButton.OnClick = _ => Leave(initData.confirmAction);
        getButton.OnClick = _ => Leave(() => ShopPage.OpenFor(initData.itemIndex));
    }

    private void Leave(Action? then)
    {
        // Closes first, so that a page opened by the action, such as the shop, doesn't meet this
        // one still open. A null action just closes.
        OLUIPage.ClosePage(page);
        then?.Invoke();
    }
}
