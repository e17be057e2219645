namespace Tideward.Features.Harbour;

/// <summary>
/// Everything that a room can make, and how often. The workshop sorts its orders by purpose; the drawing office has ideas, and
/// can be asked for others.
/// </summary>
public sealed class OrderChoice : Component, NumberChooserView.IOnButtonClick
{
    private const int TooLittleText = 10010906, CollectFirstText = 10013500, OtherCountText = 10013501, OtherOrderText = 10013239;
    private const int AllText = 10070215;
    private const float CellsPerSecond = 30;

    /// <summary>The directions of the drawing office.</summary>
    private static readonly (int SubType, int Name)[] Directions = [(401, 10070216), (402, 10070217), (403, 10070218)];

    [Part] public Button btnCancel = null!, btnProduce = null!;
    [Part] public LoopList produtionList = null!;
    [Part] private ToggleGroupHandler kinds = null!;
    [Part] private Button btnRandom = null!;
    [Part] private Node chosen = null!;
    [Part("chosen/goods")] private ItemFrame goods = null!;
    [Part("chosen/orderName")] private Label orderName = null!;
    [Part("chosen/Desc")] private Label desc = null!;
    [Part("chosen/needs")] private NeedCell[] needs = [];
    [Part] private NumberChooserView count = null!;

    private BaseCarRoomDetailUI ui = null!;
    private ProtoMCVRoom room = null!;
    private int kind;

    public MCVOrderData? Selected { get; private set; }

    private bool IsDrawingOffice => room.Row()?.RoomType == EBaseCarRoomType.eRoomDevelop;

    private bool IsWorkshop => room.Row()?.RoomType == EBaseCarRoomType.eRoomProdution;

    public void Show(ProtoMCVRoom room)
    {
        this.room = room;
        ui = Node.GetAbove<BaseCarRoomDetailUI>()!;
        Node.Active = true;
        ui.Cover(true);
        count.numberMax = room.LevelRow()!.OrderQueueSize;
        btnRandom.Node.Active = IsDrawingOffice;
        kinds.Node.Active = IsDrawingOffice || IsWorkshop;
        kinds.action = null;
        kinds.RegisterButton(IsDrawingOffice
            ? [.. Directions.Select(each => each.Name).Prepend(AllText).Select(DataTools.GetLanguageString)]
            : [.. Enum.GetValues<MCVProductionType>().Select(type => DatasManager.DataUtils.GetEnumString(type) ?? "")]);
        kinds.action = tab => List(tab);
        Selected = DatasManager.TryGet1<MCVOrderData>(room.RunningOrder()?.OrderID ?? 0);
        List(0);
        Select(
            Selected ?? BaseCarManager.OrdersFor(room).FirstOrDefault(), Math.Max(1, BaseCarManager.GetOrderNotOverCount(room)));
    }

    public void OnAddClick(Button button) => ShowNeeds();

    public void OnReduceClick(Button button) => ShowNeeds();

    public void OnMinClick(Button button) => ShowNeeds();

    public void OnMaxClick(Button button) => ShowNeeds();

    protected override void OnCreate()
    {
        count.onButtonClick = this;
        produtionList.DataChangeCallback = (cell, order) =>
            cell.Get<OrderCell>()!.Show((MCVOrderData)order, order == Selected, () => Select((MCVOrderData)order, 1));
        btnCancel.OnClick = _ => Close();
        btnProduce.OnClick = _ => Place();
        btnRandom.OnClick = _ => ServerManager.MCVRefreshTechRoomOrder(room.RoomPos).successAction = _ =>
        {
            room = BaseCarManager.GetProtoMCVRoomByPos(room.RoomPos)!;
            List(kind);
            Select(BaseCarManager.OrdersFor(room).FirstOrDefault(), 1);
        };
    }

    private void Close()
    {
        Node.Active = false;
        ui.Cover(false);
        ui.Refresh();
    }

    private void List(int kind)
    {
        this.kind = kind;
        produtionList.data = BaseCarManager.OrdersFor(room).Where(order => kind == 0
            || (IsDrawingOffice ? order.SubType == Directions[kind - 1].SubType : (int)order.ShowType == kind)).ToList();
        produtionList.ResetPosition();
        produtionList.PlayCellShowAnim(CellsPerSecond);
    }

    private void Select(MCVOrderData? order, int number)
    {
        Selected = order;
        chosen.Active = order is not null;
        produtionList.Refresh();
        if (order is null)
            return;
        count.SetNumber(number);
        (orderName.Text, desc.Text) = (order.ItemText, order.Desc);
        ShowNeeds();
    }

    private void ShowNeeds()
    {
        var award = Goods.In(DatasManager.Get<MCVAwardData>(Selected!.AwardId)!.MustAward).First();
        goods.ShowGoods(award.Id, award.Count * count.number);
        NeedCell.Fill(needs, Goods.In(Selected.ItemCost).Select(cost => cost with { Count = cost.Count * count.number }));
        var running = room.RunningOrder();
        btnProduce.Interactable = running is null
            || running.OrderID != Selected.ID || BaseCarManager.GetOrderNotOverCount(room) != count.number;
    }

    /// <summary>Only new orders are paid: those that are already under way have what they need.</summary>
    private IEnumerable<Goods> CostOfNew()
    {
        var kept = room.Orders().Count(order => order.OrderStatus != (int)OrderStatus.Done && order.OrderID == Selected!.ID);
        return Goods.In(Selected!.ItemCost).Select(cost => cost with { Count = cost.Count * Math.Max(0, count.number - kept) });
    }

    private void Place()
    {
        if (Selected is null)
            return;
        var current = BaseCarManager.GetOnGoingOrderOrFirst(room);
        if (BaseCarManager.GetOrderOverCount(room) > 0)
            Tell(CollectFirstText);
        else if (CostOfNew().Any(cost => DataTools.GetItemNum(cost.Id) < cost.Count))
            Tell(TooLittleText);
        else if (current is null)
            Send();
        else
            UGUITools.ShowGeneralAlter(
                DataTools.GetLanguageString(current.OrderID == Selected.ID ? OtherCountText : OtherOrderText), cancel: "",
                okEvent: _ => Send());
    }

    private void Send() => ServerManager.MCVResetAllOrder(room.RoomPos, [.. Enumerable.Repeat(Selected!.ID, count.number)])
        .successAction = _ => Close();

    private static void Tell(int text) => UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(text));
}

/// <summary>An order that could be given.</summary>
public sealed class OrderCell : Component
{
    [Part(".")] private Button button = null!;
    [Part] private ItemFrame goods = null!;
    [Part] private Label orderName = null!, time = null!, energy = null!;
    [Part] private Node[] costs = [];

    public void Show(MCVOrderData order, bool isChosen, Action choose)
    {
        Node.Name = $"Order{order.ID}";
        var award = Goods.In(DatasManager.Get<MCVAwardData>(order.AwardId)!.MustAward).First();
        goods.ShowGoods(award.Id, award.Count);
        orderName.Text = order.ItemText;
        time.Text = $"{order.TimeLength / 60:00}:{order.TimeLength % 60:00}";
        energy.SetNumber(order.CostEnergy);
        button.Selected = isChosen;
        button.OnClick = _ => choose();
        var all = Goods.In(order.ItemCost).ToList();
        foreach (var (index, cost) in costs.Index())
        {
            var frame = cost.Require<ItemFrame>("frame");
            frame.Node.Active = index < all.Count;
            if (index < all.Count)
                frame.ShowGoods(all[index].Id, all[index].Count);
        }
    }
}
