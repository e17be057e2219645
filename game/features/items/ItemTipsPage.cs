namespace Tideward.Features.Items;

/// <summary>Describes the item or the piece of equipment whose id it is shown with.</summary>
public sealed class ItemTipsPage : OLUIPage<ItemTipsUI>
{
    public ItemTipsPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/ItemTipsAlert";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>An item's picture, kind and description, how many the player holds, and where more is found.</summary>
public sealed class ItemTipsUI : BaseUI
{
    private const int HeldText = 10014010;
    private const int SourcesText = 10014012;
    private const int MostSources = 4;

    [Part] private BackPackCell item = null!;
    [Part] private Label title = null!, desc = null!, held = null!, kind = null!, sources = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var id = (int)data!;
        var row = DatasManager.TryGet1<ItemData>(id);
        item.ShowDropItem(id, showTips: false);
        title.Text = DatasManager.GetInfo<string>(id, nameof(BaseData.Name)) ?? "";
        desc.Text = row?.Description ?? DatasManager.Get<WidgetData>(id)?.Disc ?? "";
        kind.Text = row?.GetTypeName() ?? KindOf(DatasManager.TryGet1<WidgetData>(id));
        sources.Text = SourcesOf(id) is [_, ..] names ? string.Format(DataTools.GetLanguageString(SourcesText), names) : "";
        held.Text = row is null or { ItemType: ItemType.PilotItem }
            ? ""
            : string.Format(DataTools.GetLanguageString(HeldText), DataTools.GetMoneyValue(DataTools.GetItemNum(id)));
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);

    private static string KindOf(WidgetData? piece) => piece is null
        ? ""
        : string.Join('・', new[] { DatasManager.DataUtils.GetEnumString(piece.EquipSubType), SuitOf(piece) }.OfType<string>());

    private static string? SuitOf(WidgetData piece) => DatasManager.TryGet1<SuitData>(piece.SuitID)?.Name;

    /// <summary>The stages of her open blocks where it falls again and again, the furthest first.</summary>
    private static string SourcesOf(int id) => string.Join('、', DatasManager.Gets<StageData>()
        .Where(stage => stage.AwardProview.Contains(id) && stage.RegionMapLocation != 0 && stage.IsAreaBlockOpen())
        .Select(stage => stage.Name)
        .Reverse()
        .Take(MostSources));
}
