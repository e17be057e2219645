namespace Tideward.Features.Harbour;

/// <summary>A room that takes orders: workshop, kiln, breakers, radio and drawing office. Its orders ride on a belt.</summary>
public sealed class BaseCarOrderRoomUI : RoomPanel
{
    [Part] public Button btnOverLoad = null!, btnProduce = null!, btnItem = null!, btnGetAward = null!;
    [Part] private OrderTray[] trays = [];
    [Part] private Label empty = null!, motto = null!;
    [Part] private Node wants = null!, overUI = null!;
    [Part] private NeedCell[] needs = [];
    [Part] private BuffList buffs = null!;

    public override void Refresh()
    {
        var room = Room!;
        var orders = room.Orders();
        foreach (var (index, tray) in trays.Reverse().Index())
            tray.Show(room, orders.ElementAtOrDefault(index));
        empty.Text = orders.Count == 0 ? BaseCarManager.DescriptionOf(room).Text : "";

        var current = DatasManager.TryGet1<MCVOrderData>(BaseCarManager.GetOnGoingOrderOrFirst(room)?.OrderID ?? 0);
        wants.Active = current is not null;
        NeedCell.Fill(needs, Goods.In(current?.ItemCost ?? new int[0, 2]));
        motto.Text = current?.Desc ?? "";
        buffs.Show(room);

        var done = BaseCarManager.GetOrderOverCount(room);
        btnProduce.Node.Active = orders.Count == 0;
        btnGetAward.Node.Active = orders.Count > 0;
        btnGetAward.Interactable = overUI.Active = done > 0;
        overUI.Require<Label>("Count").SetNumber(done);
        btnItem.Interactable = orders.Count > 0;
        btnOverLoad.Interactable = room.RunningOrder() is not null;
    }

    public override void StepOn() => (btnProduce.Node.Active ? btnProduce : btnGetAward).Press();

    protected override void OnCreate()
    {
        btnItem.OnClick = btnProduce.OnClick = _ => ui.selectOrderUI.Show(Room!);
        btnOverLoad.OnClick = _ => OLUIPage.ShowPage<BaseCarOverLoadPage>(Pos);
        btnGetAward.OnClick = _ =>
            ui.Send(ServerManager.MCVGatherAllOrder(Pos), () => OLUIPage.ShowPage<AwardAlertPage>());
    }
}

/// <summary>An order on the belt. Those that are done stand at the end.</summary>
public sealed class OrderTray : Component
{
    private const float Waiting = 0.45f;

    [Part] private ItemFrame goods = null!;
    [Part("goods")] private Group look = null!;
    [Part] private Meter clock = null!;
    [Part] private Node tick = null!;

    private ProtoMCVRoom? room;
    private ProtoMCVRoomOrder? order;

    public void Show(ProtoMCVRoom room, ProtoMCVRoomOrder? order)
    {
        (this.room, this.order) = (room, order);
        Node.Active = order is not null;
        if (DatasManager.TryGet1<MCVOrderData>(order?.OrderID ?? 0) is not { } row)
            return;
        var shown = row.ItemCost is { Length: > 0 } cost
            && room.Row()?.RoomType is EBaseCarRoomType.eRoomRecycle or EBaseCarRoomType.eRoomInfo
            ? cost[0, 0]
            : BaseCarManager.GetMustAwardFirstItemData(row.AwardId)?.ID ?? 0;
        goods.ShowGoods(shown);
        look.Alpha = order!.OrderStatus == (int)OrderStatus.Waiting ? Waiting : 1;
        clock.Node.Active = order.OrderStatus == (int)OrderStatus.Running;
        tick.Active = order.OrderStatus == (int)OrderStatus.Done;
        Turn();
    }

    protected override void OnStep() => Turn();

    private void Turn()
    {
        if (order is not { OrderStatus: (int)OrderStatus.Running, OrderCompleteCycle: > 0 and var whole })
            return;
        var passed = room!.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
            ? DataTools.DeltaTime(order.StartCountDownTS).TotalMilliseconds
            : room.ProduceOrderInfo!.LastStopTimestamp - order.StartCountDownTS;
        clock.Value = Math.Clamp((float)(passed / whole), 0, 1);
    }
}

/// <summary>How much of an item something costs, and how much the player has.</summary>
public sealed class NeedCell : Component
{
    private static readonly Color Enough = Color.FromHex(0x1A2138), TooFew = Color.FromHex(0xD9402B);

    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label have = null!, need = null!;

    public static void Fill(IReadOnlyList<NeedCell> cells, IEnumerable<Goods> needs)
    {
        var all = needs.ToList();
        foreach (var (index, cell) in cells.Index())
        {
            cell.Node.Active = index < all.Count;
            if (cell.Node.Active)
                cell.Show(all[index]);
        }
    }

    public void Show(Goods goods)
    {
        var held = DataTools.GetItemNum(goods.Id);
        frame.ShowGoods(goods.Id);
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(goods.Id);
        have.Text = DataTools.GetMoneyValue(held);
        have.Color = held < goods.Count ? TooFew : Enough;
        need.Text = $"/ {goods.Count:N0}";
    }
}
