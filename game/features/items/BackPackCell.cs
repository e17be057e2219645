namespace Tideward.Features.Items;

/// <summary>An item or a piece of equipment wherever goods are listed. A tap can explain it.</summary>
public sealed class BackPackCell : Component
{
    /// <summary>From this amount on, gold is shown as more than common.</summary>
    private const int MuchGold = 1000;

    [Part(".")] public Button button = null!;
    [Part(".")] private ItemFrame frame = null!;
    [Part(".")] private PieceFace face = null!;
    [Part] private Node ClearFlag = null!, up = null!;

    /// <summary>Whether it shows what a battle brings. Only there does a bonus of the hour count.</summary>
    public bool isLoot;

    /// <summary>The piece on show; null while an item is.</summary>
    public ProtoWidget? pw { get; private set; }

    /// <summary>The key by which lists find the cell: the record of a piece, or the id of an item.</summary>
    public string cellItemDataId { get; private set; } = "";

    /// <summary>The bonus on drops counts for the pieces of a personal dungeon only.</summary>
    private static bool IsDungeonChosen =>
        DatasManager.TryGet1<StageData>(UICommonData.stageId)?.SceneType == SceneType.PersonalDungeon;

    /// <summary>Lists goods below <paramref name="list"/>. Cells are made as it grows, and reused.</summary>
    public static void Fill(Node list, BackPackCell template, IReadOnlyList<Goods> goods, bool taken = false)
    {
        for (var index = list.Children.Count; index < goods.Count; index++)
            UGUITools.CloneUIGameObject(template, list);
        foreach (var (index, cell) in list.GetAllBelow<BackPackCell>(includeInactive: true).Index())
        {
            cell.Node.Active = index < goods.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(goods[index].Id, goods[index].Count, taken: taken, quality: goods[index].Quality);
        }
    }

    /// <summary>Lists possible drops, whose number is not known.</summary>
    public static void Fill(Node list, BackPackCell template, IEnumerable<int> ids, bool taken = false) =>
        Fill(list, template, Goods.Promised(ids), taken);

    /// <summary>Returns the name of the piece; null, and nothing changes, when it has no row.</summary>
    public string? Refresh(ProtoWidget? piece)
    {
        if (piece is null || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
            return null;
        (pw, cellItemDataId) = (piece, piece.Id);
        face.Show(piece, row);
        up.Active = isLoot && DatasManager.TryGet1<SuitData>(row.SuitID) is { MachineArmorID: not 0 }
            && IsDungeonChosen && DataTools.IsRaisedByActivity(UpTypes.DropRate);
        return row.Name;
    }

    /// <summary>Returns the name of the item; null, and nothing changes, when it has no row.</summary>
    public string? Refresh(ProtoItem? stack)
    {
        if (stack is null || DatasManager.Get<ItemData>(stack.Id) is not { } row)
            return null;
        (pw, cellItemDataId) = (null, $"{stack.Id}");
        face.Clear();
        frame.ShowGoods(stack.Id, stack.Num);
        var isGold = stack.Id == ItemIds.Gold;
        if (isGold && stack.Num >= MuchGold)
            frame.Grade = nameof(ItemQualityType.R);
        up.Active = isLoot && isGold && DataTools.IsRaisedByActivity(UpTypes.Coin);
        return row.Name;
    }

    /// <summary>
    /// A count below 1 is not shown. What is <paramref name="taken"/> is ticked off. A piece takes the quality given.
    /// </summary>
    public void ShowDropItem(
        int dropItemId, int count = -1, bool showTips = true, bool taken = false, WidgetQualityType quality = default)
    {
        if (dropItemId == 0)
            return;
        if (DatasManager.Has<ItemData>(dropItemId))
            Refresh(new ProtoItem { Id = dropItemId, Num = count });
        else
            Refresh(new ProtoWidget { WidgetConfigId = dropItemId, QualityType = quality });
        ClearFlag.Active = taken;

        if (showTips)
            Explain();
        else
            button.OnClick = null;
    }

    /// <summary>A tap opens the window about what is on show then: a piece may have taken the place of its row.</summary>
    public void Explain() => button.OnClick = _ =>
    {
        if (pw is null)
            OLUIPage.ShowPage<ItemTipsPage>(int.Parse(cellItemDataId));
        else
            OLUIPage.ShowPage<EquipTipsPage>(pw, initCallBack: tips => tips.LockSwitched = ShowLock);
    };

    /// <summary>A reward. A piece that is in the stores already is shown as it came.</summary>
    public void ShowDropItem(ProtoViewItem award, bool showTips = true)
    {
        ShowDropItem(award.Id, award.Num, showTips);
        if (award.IsInLetter)
            Refresh(new ProtoWidget { WidgetConfigId = award.Id, QualityType = award.QualityType, Level = award.Level });
        else if (award.StuffType == StuffType.Widget && DataCenter.Data.Widgets.GetValueOrDefault(award.WidgetId) is { } piece)
            Refresh(piece);
    }

    private void ShowLock(ProtoWidget piece)
    {
        if (cellItemDataId == piece.Id)
            Refresh(piece);
    }
}
