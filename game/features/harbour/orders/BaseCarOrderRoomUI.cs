/*
 * Draws a room's orders, what the current one costs, and the buttons that start, hurry or collect
 * work. Refresh reads the room anew and sets everything from it, handing one order or free place
 * to each OrderTray. Between refreshes a tray moves its own clock through OnStep. The radio
 * differs from the other rooms: its free places can be filled singly, and its orders show their
 * own time. NeedCell draws costs here and in OrderChoice, which passes its own way of counting
 * what is held.
 */
namespace Tideward.Features.Harbour;

/// <summary>A room that takes orders: workshop, kiln, breakers, radio and drawing office. Its orders ride on a belt.</summary>
public sealed class BaseCarOrderRoomUI : RoomPanel
{
    private const int AnotherText = 10051013, ReplaceText = 10051019;

    [Part] public Button btnOverLoad = null!, btnProduce = null!, btnItem = null!, btnGetAward = null!;
    [Part] private OrderTray[] trays = [];
    [Part] private Label empty = null!, motto = null!;
    [Part] private Node wants = null!, overUI = null!;
    [Part] private NeedCell[] needs = [];
    [Part] private BuffList buffs = null!;
    [Part] private Button btnShelf = null!;
    [Part("btnShelf/Text")] private Label heard = null!;
    [Part("btnItem/Text")] private Label other = null!;

    public override void Refresh()
    {
        var room = Room!;
        var orders = room.Orders();
        var isRadio = room.Row()?.RoomType == EBaseCarRoomType.eRoomInfo;
        var places = room.LevelRow()!.OrderQueueSize;
        // Reversed, so the first order lies on the last tray: with five trays and two orders,
        // trays[4] gets orders[0], trays[3] gets orders[1], and the rest get null.
        foreach (var (index, tray) in trays.Reverse().Index())
        {
            // A free place on the radio acts as a press of btnItem. Trays beyond the queue size
            // get no action and hide when they have no order.
            Action? add = isRadio && index < places ? btnItem.Press : null;
            // The order is looked up by index only when the tray calls back, because an empty
            // place has no element to pass.
            tray.Show(room, orders.ElementAtOrDefault(index), add, () => Read(orders[index]), showsTime: isRadio);
        }

        btnShelf.Node.Active = isRadio;
        heard.Text = $"{DataCenter.Data.MCVData?.HeardStories.Count}/{DatasManager.Gets<InformationDesData>().Length}";
        other.TextId = isRadio ? AnotherText : ReplaceText;
        empty.Text = orders.Count == 0 && !isRadio ? BaseCarManager.DescriptionOf(room).Text : "";

        var current = DatasManager.TryGet1<MCVOrderData>(BaseCarManager.GetOnGoingOrderOrFirst(room)?.OrderID ?? 0);
        wants.Active = current is not null;
        // Without a current order an array with no rows is passed, which hides all the need cells.
        NeedCell.Fill(needs, Goods.In(current?.ItemCost ?? new int[0, 2]));
        motto.Text = current?.Desc ?? "";
        buffs.Show(room);

        var done = BaseCarManager.GetOrderOverCount(room);
        // Exactly one of these two buttons is active, depending on whether there are orders;
        // StepOn relies on that to choose which one to press.
        btnProduce.Node.Active = orders.Count == 0;
        btnGetAward.Node.Active = orders.Count > 0;
        btnGetAward.Interactable = overUI.Active = done > 0;
        overUI.Require<Label>("Count").SetNumber(done);
        // The radio adds to its queue, so it needs a free place: two orders in three places leave
        // the button enabled. Other rooms replace their orders, so they need at least one.
        btnItem.Interactable = isRadio ? orders.Count < places : orders.Count > 0;
        btnOverLoad.Interactable = room.RunningOrder() is not null;
    }

    public override void StepOn() => (btnProduce.Node.Active ? btnProduce : btnGetAward).Press();

    protected override void OnCreate()
    {
        btnItem.OnClick = btnProduce.OnClick = _ => ui.selectOrderUI.Show(Room!);
        btnOverLoad.OnClick = _ => OLUIPage.ShowPage<BaseCarOverLoadPage>(Pos);
        btnShelf.OnClick = _ => OLUIPage.ShowPage<RadioShelfPage>();
        btnGetAward.OnClick = _ =>
            ui.Send(ServerManager.MCVGatherAllOrder(Pos), () => OLUIPage.ShowPage<AwardAlertPage>());
    }

    /// <summary>What the radio has heard can be read on its tray, and taken from there.</summary>
    private void Read(ProtoMCVRoomOrder order) => OLUIPage.ShowPage<RadioStoryPage>(new RadioStory(
        order.StoryId,
        () => ui.Send(ServerManager.MCVGatherOrder(Pos, order.OrderID, order.StoryId), () => OLUIPage.ShowPage<AwardAlertPage>()),
        order.AddPercent));
}

/// <summary>An order on the belt, or a free place for one. Those that are done stand at the end.</summary>
public sealed class OrderTray : Component
{
    private const float Waiting = 0.45f;

    [Part] private ItemFrame goods = null!;
    [Part("goods")] private Group look = null!;
    [Part("goods")] private Button button = null!;
    [Part] private Meter clock = null!;
    [Part] private Node tick = null!, tray = null!, plate = null!;
    [Part] private Label left = null!;
    [Part] private Button free = null!;

    private ProtoMCVRoom? room;
    private ProtoMCVRoomOrder? order;
    /// <summary>
    /// The second last written to the label, kept so that the text is built only when it changes.
    /// It may outlive a change of order, as the text depends on the seconds alone; -1 matches no
    /// real value.
    /// </summary>
    private int shownSeconds = -1;

    /// <param name="add">Fills the place when there is no order; null when it can't be filled alone.</param>
    /// <param name="read">Shows what has been heard with the order.</param>
    /// <param name="showsTime">Whether the order has a time of its own, beside that of the whole belt.</param>
    public void Show(ProtoMCVRoom room, ProtoMCVRoomOrder? order, Action? add, Action read, bool showsTime)
    {
        (this.room, this.order) = (room, order);
        Node.Active = order is not null || add is not null;
        free.Node.Active = order is null;
        free.OnClick = _ => add?.Invoke();
        goods.Node.Active = tray.Active = order is not null;
        // Switched off before the early return, so a tray that has lost its order keeps no clock,
        // tick or time from it.
        clock.Node.Active = tick.Active = plate.Active = false;
        if (DatasManager.TryGet1<MCVOrderData>(order?.OrderID ?? 0) is not { } row)
            return;
        // Breakers and radio show the first item that goes in, cost[0, 0]; other rooms show the
        // first sure award. An order without costs also falls back to the award, and to 0 if there
        // is none.
        var shown = row.ItemCost is { Length: > 0 } cost
            && room.Row()?.RoomType is EBaseCarRoomType.eRoomRecycle or EBaseCarRoomType.eRoomInfo
            ? cost[0, 0]
            : BaseCarManager.GetMustAwardFirstItemData(row.AwardId)?.ID ?? 0;
        goods.ShowGoods(shown);
        button.OnClick = _ =>
        {
            if (order!.StoryId > 0)
                read();
            else
                OLUIPage.ShowPage<ItemTipsPage>(shown);
        };
        look.Alpha = order!.OrderStatus == (int)OrderStatus.Waiting ? Waiting : 1;
        clock.Node.Active = order.OrderStatus == (int)OrderStatus.Running;
        // Has to be set before Turn, which writes the time only while the plate is active.
        plate.Active = clock.Node.Active && showsTime;
        tick.Active = order.OrderStatus == (int)OrderStatus.Done;
        Turn();
    }

    protected override void OnStep() => Turn();

    private void Turn()
    {
        // Leaves unless the order is running, and demands a length above zero because the clock
        // divides by it.
        if (order is not { OrderStatus: (int)OrderStatus.Running, OrderCompleteCycle: > 0 and var whole })
            return;
        // While the room works, time counts from the start of the order. When it is stopped, the
        // last stop is the end point, so the clock stands still.
        var passed = room!.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
            ? DataTools.DeltaTime(order.StartCountDownTS).TotalMilliseconds
            : room.ProduceOrderInfo!.LastStopTimestamp - order.StartCountDownTS;
        clock.Value = Math.Clamp((float)(passed / whole), 0, 1);
        // With a length of 90000 ms and 30000 passed, the clock stands at a third and 60 seconds
        // remain, shown as 01:00. Parts of a second are cut off, and an overdue order stays at
        // zero.
        var seconds = (int)Math.Max(0, (whole - passed) / 1000);
        if (!plate.Active || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        var rest = TimeSpan.FromSeconds(seconds);
        left.Text = rest.TotalHours >= 1 ? $@"{rest:h\:mm\:ss}" : $@"{rest:mm\:ss}";
    }
}

/// <summary>How much of an item something costs, and how much the player has.</summary>
public sealed class NeedCell : Component
{
    private static readonly Color Enough = Palette.Text, TooFew = Palette.Short;

    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label have = null!, need = null!;

    /// <param name="held">How much she has of an item; what lies in her stores if that is all.</param>
    public static void Fill(IReadOnlyList<NeedCell> cells, IEnumerable<Goods> needs, Func<int, int>? held = null)
    {
        // Read into a list once, since it is counted and indexed for each cell. Cells beyond the
        // last need are hidden.
        var all = needs.ToList();
        foreach (var (index, cell) in cells.Index())
        {
            cell.Node.Active = index < all.Count;
            if (cell.Node.Active)
                cell.Show(all[index], (held ?? DataTools.GetItemNum)(all[index].Id));
        }
    }

    private void Show(Goods goods, int held)
    {
        frame.ShowGoods(goods.Id);
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(goods.Id);
        have.Text = DataTools.GetMoneyValue(held);
        // Having exactly the amount is enough: 5 of 5 has the normal colour, 4 of 5 the warning
        // one.
        have.Color = held < goods.Count ? TooFew : Enough;
        need.Text = $"/ {goods.Count:N0}";
    }
}
