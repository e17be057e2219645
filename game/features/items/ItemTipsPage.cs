namespace Tideward.Features.Items;

/// <summary>Describes the item or the piece of equipment whose id it is shown with.</summary>
public sealed class ItemTipsPage : OLUIPage<ItemTipsUI>
{
    public ItemTipsPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/ItemTipsAlert";

    public override void StepBack() => ClosePage(this);
}

/// <summary>An item's picture, name and description, and how many the player holds.</summary>
public sealed class ItemTipsUI : BaseUI
{
    private const int HeldText = 10014010;

    [Part] private BackPackCell item = null!;
    [Part] private Label title = null!, desc = null!, held = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var id = (int)data!;
        var row = DatasManager.TryGet1<ItemData>(id);
        item.ShowDropItem(id, showTips: false);
        title.Text = DatasManager.GetInfo<string>(id, nameof(BaseData.Name)) ?? "";
        desc.Text = row?.Description ?? DatasManager.Get<WidgetData>(id)?.Disc ?? "";
        held.Text = row is null or { ItemType: ItemType.PilotItem }
            ? ""
            : string.Format(DataTools.GetLanguageString(HeldText), DataTools.GetMoneyValue(DataTools.GetItemNum(id)));
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
