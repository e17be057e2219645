/*
 * Lists what a collection in all rooms has brought, reading the answer kept in
 * DataCenter.Data.protoQuickMCV. RefreshData turns it into one RoomYield for each room that gave
 * something and sizes the panel, and the loop list hands each of these to a RoomYieldCell. Both
 * keys press the button, because its handler also clears the kept answer before the page closes.
 */
namespace Tideward.Features.Harbour;

/// <summary>What was collected in all rooms, room by room.</summary>
public sealed class MCVOrderALLAwardAlertPage : OLUIPage<MCVOrderALLAwardAlertUI>
{
    public MCVOrderALLAwardAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(MCVOrderALLAwardAlertUI);

    public override void StepBack() => ui.btn_complete.Press();

    public override void StepOn() => ui.btn_complete.Press();
}

public sealed class MCVOrderALLAwardAlertUI : BaseUI
{
    private const float RowHeight = 100, FrameHeight = 156;
    private const int MostRowsShown = 3;

    [Part] public Button btn_complete = null!;
    [Part] private LoopList loop = null!;
    [Part("Panel")] private Box panel = null!;

    public override void RefreshData(object? data)
    {
        // A missing answer gives an empty list, and rooms that brought nothing are left out.
        var rooms = (DataCenter.Data.protoQuickMCV?.DropItemDic ?? []).Where(room => room.Value.Count > 0)
            .Select(room => new RoomYield(room.Key, room.Value)).ToList();
        // Two rooms give 156 + 200 = 356. Five count as three, so 456, and the rest must be
        // scrolled to; an empty list still keeps the height of one row.
        panel.Height = FrameHeight + RowHeight * Math.Clamp(rooms.Count, 1, MostRowsShown);
        loop.ResetPosition();
        loop.data = rooms;
        loop.PlayCellShowAnim(8);
    }

    protected override void OnCreate()
    {
        btn_complete.OnClick = _ =>
        {
            DataCenter.Data.protoQuickMCV = null;
            OLUIPage.ClosePage(page);
        };
        loop.DataChangeCallback = (cell, room) => cell.Get<RoomYieldCell>()!.Show((RoomYield)room);
    }
}

/// <summary>What was collected in the room at this place.</summary>
internal sealed record RoomYield(int Pos, IReadOnlyList<DropItem> Items);

public sealed class RoomYieldCell : Component
{
    [Part] private Image roomIcon = null!;
    [Part] private Label roomName = null!;
    [Part] private BackPackCell[] items = [];

    internal void Show(RoomYield room)
    {
        var row = BaseCarManager.GetMCVRoomDataByRoomPosition(room.Pos);
        roomIcon.Sprite = Game.Load<Sprite>(row is null ? "" : BaseCarRoom.LitImage(row));
        roomName.Text = row?.RoomName ?? "";
        // Several drops of one item become one entry: 3 and 2 of the same Id are shown as 5. The
        // best quality comes first, and items without a table row come last, as null sorts lowest.
        var goods = room.Items.GroupBy(item => item.Id).Select(same => new Goods(same.Key, same.Sum(item => item.Num)))
            .OrderByDescending(each => DatasManager.TryGet1<ItemData>(each.Id)?.ItemQualityType).ToList();
        // Cells without goods are hidden. Goods beyond the number of cells are not shown, and by
        // the order above these are the lowest in quality.
        foreach (var (index, cell) in items.Index())
        {
            cell.Node.Active = index < goods.Count;
            if (index < goods.Count)
                cell.ShowDropItem(goods[index].Id, goods[index].Count);
        }
    }
}
