namespace Tideward.Features.Items;

/// <summary>
/// Describes the item or the piece of equipment that it is shown with: its id, or a stack. From a thing that the player has looked
/// at in a box, closing leads back to the box.
/// </summary>
public sealed class ItemTipsPage : OLUIPage<ItemTipsUI>
{
    private const int OutfitText = 10011553, ExperienceText = 10011934, RapportText = 10011937;
    private const int LetterOpeningText = 10011935, LetterClosingText = 10011936;

    /// <summary>Whether it has just been gained.</summary>
    public bool showEffect;

    /// <summary>The boxes that were opened on the way, and how far each was scrolled.</summary>
    private readonly Stack<(object Thing, Vector2 Scroll)> boxes = [];

    private object? shown;

    public ItemTipsPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/ItemTipsAlert";

    /// <summary>While it is open, nothing but its own contents can be tapped.</summary>
    public override void Refresh()
    {
        if (shown is not null && !shown.Equals(data))
            boxes.Push((shown, ui.Scroll));
        shown = data;
        ui.Show(data, showEffect);
    }

    public override void StepBack()
    {
        if (!boxes.TryPop(out var box))
        {
            ClosePage(this);
            return;
        }

        data = shown = box.Thing;
        ui.Show(box.Thing, isGain: false);
        ui.Scroll = box.Scroll;
    }

    public override void StepOn() => StepBack();

    public override void Hide()
    {
        Forget();
        base.Hide();
    }

    public override void Disable()
    {
        Forget();
        base.Disable();
    }

    /// <summary>Lists what is in an item, or may be in it, as copies of a cell, and says what using it does.</summary>
    /// <returns>Whether there is anything in it.</returns>
    public static bool FillItemContent(Node itemContent, BackPackCell cell, ItemData row, out string useEffectStr)
    {
        UGUITools.ClearChild(itemContent);
        List<Goods> contents = [.. ContentOf(row)];
        foreach (var goods in contents)
            UGUITools.CloneUIGameObject(cell, itemContent).ShowDropItem(goods.Id, goods.Count, quality: goods.Quality);
        useEffectStr = EffectOf(row);
        return contents.Count > 0;
    }

    protected override void Reset()
    {
        base.Reset();
        showEffect = false;
    }

    private void Forget()
    {
        boxes.Clear();
        shown = null;
    }

    private static IEnumerable<Goods> ContentOf(ItemData row) => row.UsedGetType switch
    {
        UsedGetType.ChooseOptionalGift or UsedGetType.ChooseCustomGift =>
            OptionalUI.OptionsOf(row).Select(goods => goods with { Quality = (WidgetQualityType)row.ItemQualityType }),
        // A book for the base has the skill that it teaches there.
        UsedGetType.None when row.ItemType != ItemType.BaseCarSkillBook =>
            row.UsedGetPara.Select(id => new Goods(id, -1) { Quality = (WidgetQualityType)row.ItemQualityType }),
        UsedGetType.GetItem when row is not { ItemType: ItemType.CurrencyItem, IfCanAutoUse: true } =>
            Goods.In(row.UsedGetPara),
        UsedGetType.DropItems => row.UsedGetPara.Select(id => DatasManager.TryGet1<DropData>(id)).OfType<DropData>()
            .SelectMany(drop => drop.Contents),
        _ => [],
    };

    private static string EffectOf(ItemData row)
    {
        var first = row.UsedGetPara.FirstOrDefault();
        return row.UsedGetType switch
        {
            UsedGetType.OpenPilotPage => $"{DataTools.GetLanguageString(ExperienceText)}{first}</color>",
            UsedGetType.AddGoodwill => $"{DataTools.GetLanguageString(RapportText)}{first}</color>",
            UsedGetType.UnlockPilotSkin => DataTools.GetLanguageString(OutfitText),
            UsedGetType.GetPilot => DataTools.GetLanguageString(LetterOpeningText) + DatasManager.Get<GirlData>(first)?.Name
                + DataTools.GetLanguageString(LetterClosingText),
            _ => "",
        };
    }
}

/// <summary>
/// An item's picture, kind and description, how many the player holds, and what is in it or where more is found.
/// </summary>
public sealed class ItemTipsUI : BaseUI
{
    private const int HeldText = 10014010, GainedText = 10011550;
    private const int GainSound = 100350000;

    [Part] private BackPackCell item = null!;
    [Part] private Label title = null!, desc = null!, held = null!, kind = null!, sources = null!;
    [Part] private Node contents = null!, itemContent = null!;
    [Part("contents")] private ScrollView scroll = null!;
    [Part] private BackPackCell contentCell = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    /// <summary>How far the contents are scrolled. New ones have their places only in the next frame.</summary>
    internal Vector2 Scroll
    {
        get => scroll.Offset;
        set => CallDelayEvent(0, () => scroll.ScrollTo(value));
    }

    /// <param name="thing">An id, or a stack whose count is named too.</param>
    /// <param name="isGain">It has just been gained.</param>
    public void Show(object? thing, bool isGain)
    {
        var (id, count) = thing is ProtoItem stack ? (stack.Id, stack.Num) : ((int)thing!, 0);
        var row = DatasManager.TryGet1<ItemData>(id);
        if (isGain)
            Game.Play(GainSound);
        item.ShowDropItem(id, showTips: false);
        title.Text = (isGain ? DataTools.GetLanguageString(GainedText) : "")
            + DatasManager.GetInfo<string>(id, nameof(BaseData.Name)) + (count > 0 ? $" x{count}" : "");
        kind.Text = row?.GetTypeName() ?? KindOf(DatasManager.TryGet1<WidgetData>(id));
        held.Text = row is null or { ItemType: ItemType.PilotItem }
            ? ""
            : DataTools.GetLanguageString(HeldText, DataTools.GetMoneyValue(DataTools.GetItemNum(id)));

        var effect = "";
        UGUITools.ClearChild(itemContent);
        contents.Active = row is not null && ItemTipsPage.FillItemContent(itemContent, contentCell, row, out effect);
        desc.Text = (row?.Description ?? DatasManager.Get<WidgetData>(id)?.Disc) + effect;
        sources.Node.Active = !contents.Active;
        sources.Text = WaysToGet.Told(id);
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => page?.StepBack();

    private static string KindOf(WidgetData? piece) => piece is null
        ? ""
        : string.Join('・', new[] { DatasManager.DataUtils.GetEnumString(piece.EquipSubType), SuitOf(piece) }.OfType<string>());

    private static string? SuitOf(WidgetData piece) => DatasManager.TryGet1<SuitData>(piece.SuitID)?.SuitName;
}
