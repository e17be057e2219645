namespace Tideward.Features.Items;

/// <summary>The item on the hook: what it is, what it contains, and what can be done with it.</summary>
public sealed class ItemDetails : Component
{
    private const int OpenText = 10021203, UseText = 10021204, LeftOverText = 10056010;
    private const float WayWidth = 112, WideWay = 300;

    [Part] public Button btn_guanli_item = null!, btn_chushou = null!, btn_huoqu_Item = null!;
    [Part] private HangingThing hook = null!;
    [Part] private Node container = null!, crate = null!, contents = null!, itemContent = null!;
    [Part("crate/Icon")] private Image icon = null!;
    [Part] private GradePlate grade = null!;
    [Part] private Label rightIitemNameTxt = null!, itemDisc = null!, count = null!;
    [Part] private BackPackCell contentCell = null!;

    /// <summary>Another button of the page stands in the lower right corner.</summary>
    public bool KeepsCornerFree { private get; set; }

    public void Show(ProtoItem stack, bool swings)
    {
        if (DatasManager.Get<ItemData>(stack.Id) is not { } row)
            return;
        container.Active = row.Icon.StartsWith("item_crate_gear", StringComparison.Ordinal);
        crate.Active = !container.Active;
        icon.Sprite = Game.Load<Sprite>(row.Icon);
        grade.Grade = row.ItemQualityType.ToString();
        rightIitemNameTxt.Text = row.Name;
        count.Text = $"×{stack.Num:N0}";
        contents.Active = ItemTipsPage.FillItemContent(itemContent, contentCell, row, out var effect);
        itemDisc.Text = Stubs.LeftOver(row) > 0 ? DataTools.GetLanguageString(LeftOverText) : row.Description + effect;
        btn_chushou.Interactable = DataTools.JudgeItemCanSell(row.ID);
        btn_guanli_item.Node.Active = row.IfCanUse || row.IsUsedOnPilots();
        btn_huoqu_Item.Interactable = WaysToGet.Any(row.ID);
        btn_huoqu_Item.Node.Get<Box>()!.Width = btn_guanli_item.Node.Active || KeepsCornerFree ? WayWidth : WideWay;
        btn_guanli_item.Node.Require<Label>("Text").TextId = row.ItemType is ItemType.RandomChest or ItemType.OptionalGift
            or ItemType.CustomGift or ItemType.CurrencyItem ? OpenText : UseText;
        if (swings)
            hook.Hang();
    }
}
