namespace Tideward.Features.Harbour;

/// <summary>
/// Everything that a room can make, and how often. The workshop sorts its orders by purpose; the drawing office has ideas, and
/// can be asked for others.
/// </summary>
public sealed class OrderChoice : BaseUI, NumberChooserView.IOnButtonClick
{
    private const int TooLittleText = 10011616, CollectFirstText = 10013500, OtherCountText = 10013501, OtherOrderText = 10013239;
    private const int NeedsText = 10051014, AllText = 10070215;
    private const float CellsPerSecond = 30, HammerWidth = 34;

    /// <summary>The directions of the drawing office.</summary>
    private static readonly (int SubType, int Name)[] Directions = [(401, 10070216), (402, 10070217), (403, 10070218)];

    [Part] public Button btnCancel = null!, btnProduce = null!;
    [Part] public LoopList produtionList = null!;
    [Part] private ToggleGroupHandler kinds = null!;
    [Part] private Button btnRandom = null!;
    [Part] private Node chosen = null!;
    [Part("chosen/goods")] private ItemFrame goods = null!;
    [Part("chosen/goods")] private Button explain = null!;
    [Part("chosen/orderName")] private Label orderName = null!;
    [Part("chosen/Desc")] private Label desc = null!;
    [Part("chosen/needs")] private NeedCell[] needs = [];
    [Part("chosen/awards")] private AwardMark[] awards = [];
    [Part("btnProduce/Text")] private Label produceText = null!;
    [Part("btnProduce/Icon")] private Node hammer = null!;
    [Part] private NumberChooserView count = null!;

    private BaseCarRoomDetailUI ui = null!;
    private int pos, kind;
    private string produceCaption = "";

    /// <summary>Orders that the room could take if it were another one, with the level that it needs.</summary>
    private Dictionary<MCVOrderData, (MCVRoomData Room, int Level)> later = [];

    public MCVOrderData? Selected { get; private set; }

    /// <summary>The chosen order, and how often.</summary>
    public override object? Place
    {
        get => Selected is null ? null : (Selected.ID, count.number);
        set
        {
            var (order, number) = ((int, int))value!;
            Select(DatasManager.TryGet1<MCVOrderData>(order), number);
        }
    }

    /// <summary>Its orders go on while the player chooses.</summary>
    private ProtoMCVRoom Room => BaseCarManager.GetProtoMCVRoomByPos(pos)!;

    private bool IsDrawingOffice => Room.Row()?.RoomType == EBaseCarRoomType.eRoomDevelop;

    private bool IsWorkshop => Room.Row()?.RoomType == EBaseCarRoomType.eRoomProdution;

    /// <summary>Each place of its queue takes any kind of news. In all other rooms a new choice replaces the queue.</summary>
    private bool IsRadio => Room.Row()?.RoomType == EBaseCarRoomType.eRoomInfo;

    /// <summary>The orders of the kind that the player looks at.</summary>
    private IEnumerable<MCVOrderData> Listed => BaseCarManager.OrdersFor(Room).Concat(later.Keys).Where(order => kind == 0
        || (IsDrawingOffice ? order.SubType == Directions[kind - 1].SubType : (int)order.ShowType == kind));

    /// <summary>What a new choice replaces, as far as it doesn't go on.</summary>
    private IEnumerable<ProtoMCVRoomOrder> UnderWay =>
        IsRadio ? [] : Room.Orders().Where(static order => order.OrderStatus != (int)OrderStatus.Done);

    private int Kept => Math.Min(count.number, UnderWay.Count(order => order.OrderID == Selected!.ID));

    private int FreePlaces => Room.LevelRow()!.OrderQueueSize - Room.Orders().Count;

    public void Show(ProtoMCVRoom room)
    {
        pos = room.RoomPos;
        ui = Node.GetAbove<BaseCarRoomDetailUI>()!;
        Node.Active = true;
        ui.Cover(true);
        later = IsDrawingOffice ? [] : BaseCarManager.LaterOrdersFor(room);
        btnRandom.Node.Active = IsDrawingOffice;
        kinds.Node.Active = IsDrawingOffice || IsWorkshop;
        kinds.action = null;
        kinds.RegisterButton(IsDrawingOffice
            ? [.. Directions.Select(each => each.Name).Prepend(AllText).Select(DataTools.GetLanguageString)]
            : [.. Enum.GetValues<MCVProductionType>().Select(type => DatasManager.DataUtils.GetEnumString(type) ?? "")]);
        kinds.action = tab =>
        {
            List(tab);
            if (!Listed.Contains(Selected))
                SelectFirst();
        };
        ShowWork();
        Selected = IsRadio ? null : DatasManager.TryGet1<MCVOrderData>(room.OpenOrder()?.OrderID ?? 0);
        List(0);
        Select(
            Selected ?? BaseCarManager.OrdersFor(room).FirstOrDefault(),
            IsRadio ? 1 : Math.Max(1, BaseCarManager.GetOrderNotOverCount(room)));
    }

    /// <summary>An order has ended or begun meanwhile. What the player has chosen stays.</summary>
    public void Follow()
    {
        ShowWork();
        produtionList.Refresh();
        if (Selected is not null)
            Select(Selected, Math.Min(count.number, count.numberMax));
    }

    public void OnAddClick(Button button) => ShowNeeds();

    public void OnReduceClick(Button button) => ShowNeeds();

    public void OnMinClick(Button button) => ShowNeeds();

    public void OnMaxClick(Button button) => ShowNeeds();

    protected override void OnCreate()
    {
        count.onButtonClick = this;
        produceCaption = produceText.Text;
        produtionList.DataChangeCallback = (cell, item) =>
        {
            var order = (MCVOrderData)item;
            var needs = later.TryGetValue(order, out var need) ? $"LV.{need.Level}" : "";
            cell.Get<OrderCell>()!.Show(Room, order, order == Selected, needs, () => Select(order, 1));
        };
        btnCancel.OnClick = _ => Leave();
        btnProduce.OnClick = _ => Run(Produce(hasAgreed: false));
        btnRandom.OnClick = _ => ServerManager.MCVRefreshTechRoomOrder(Room.RoomPos).successAction = _ =>
        {
            List(kind);
            SelectFirst();
        };
    }

    private void Leave()
    {
        Node.Active = false;
        ui.Cover(false);
        ui.Refresh();
    }

    private void SelectFirst() => Select(Listed.FirstOrDefault(), 1);

    private void List(int kind)
    {
        this.kind = kind;
        produtionList.data = Listed.ToList();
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
        var award = DatasManager.Get<MCVAwardData>(Selected!.AwardId)!;
        var sure = BaseCarManager.SureAwardsOf(award, Room).ToList();
        goods.ShowGoods(sure[0].Id, sure[0].Count * count.number);
        explain.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(sure[0].Id);
        var others = sure.Skip(1).Select(each => (each with { Count = each.Count * count.number }, Percent: 100))
            .Concat(BaseCarManager.ExtrasOf(award).Select(extra => (extra.Goods, Percent: AtLeastOnce(extra.Percent)))).ToList();
        foreach (var (index, mark) in awards.Index())
            mark.Show(others.ElementAtOrDefault(index));
        btnProduce.Price = Payment.Of(Goods.In(Selected.ItemCost));
        NeedCell.Fill(needs, CostOfNew(), HeldFor);

        var isLater = later.TryGetValue(Selected, out var need);
        produceText.Text = isLater
            ? DataTools.GetLanguageString(NeedsText, need.Room.RoomName, need.Level)
            : produceCaption;
        hammer.Active = !isLater;
        produceText.Box.Inset = new(isLater ? 0 : HammerWidth, 0, 0, 0);
        var open = Room.OpenOrder();
        btnProduce.Interactable = !isLater && (IsRadio ? FreePlaces > 0 : open is null
            || open.OrderID != Selected.ID || BaseCarManager.GetOrderNotOverCount(Room) != count.number);
    }

    /// <summary>How likely something is that any of the orders could bring, in percent.</summary>
    private int AtLeastOnce(int percent) => (int)Math.Round(100 * (1 - Math.Pow(1 - percent / 100.0, count.number)));

    /// <summary>For how many orders there is a place, and in the drawing office the direction of what is being made.</summary>
    private void ShowWork()
    {
        count.numberMax = IsRadio ? Math.Max(1, FreePlaces) : Room.LevelRow()!.OrderQueueSize;
        var running = IsDrawingOffice ? DatasManager.TryGet1<MCVOrderData>(Room.OpenOrder()?.OrderID ?? 0)?.SubType : null;
        foreach (var (tab, toggle) in kinds.toggles.Index())
            toggle.Node.Find("running")!.Active = tab > 0 && tab <= Directions.Length && Directions[tab - 1].SubType == running;
    }

    /// <summary>Only new orders are paid: those that are already under way have what they need.</summary>
    private IEnumerable<Goods> CostOfNew() => Goods.In(Selected!.ItemCost)
        .Select(cost => cost with { Count = cost.Count * (count.number - Kept) }).Where(static cost => cost.Count > 0);

    /// <summary>How much of an item there is for the new orders: those that make way for them return theirs first.</summary>
    private int HeldFor(int item) => DataTools.GetItemNum(item)
        + UnderWay.Select(order => DatasManager.Get<MCVOrderData>(order.OrderID)!).Sum(order => Takes(order, item))
        - Kept * Takes(Selected!, item);

    private static int Takes(MCVOrderData order, int item) =>
        Goods.In(order.ItemCost).Where(cost => cost.Id == item).Sum(static cost => cost.Count);

    /// <summary>What has ended by now is collected first, also if it did so while the player was asked.</summary>
    private IEnumerator<Wait> Produce(bool hasAgreed)
    {
        if (Selected is null)
            yield break;
        if (BaseCarManager.IsDue(Room))
            yield return ServerManager.GetMCVRoomInfo(pos);
        var current = Room.OpenOrder();
        if (!IsRadio && BaseCarManager.GetOrderOverCount(Room) > 0)
            UGUITools.Tell(CollectFirstText);
        else if (CostOfNew().FirstOrDefault(cost => HeldFor(cost.Id) < cost.Count) is { Id: > 0 and var lacking })
            UGUITools.Tell(TooLittleText, DatasManager.Get<ItemData>(lacking)?.Name);
        else if (hasAgreed || current is null || IsRadio)
            Send();
        else
            UGUITools.Ask(current.OrderID == Selected.ID ? OtherCountText : OtherOrderText, () => Run(Produce(hasAgreed: true)));
    }

    private void Send()
    {
        int[] orders = [.. Enumerable.Repeat(Selected!.ID, count.number)];
        var request = IsRadio
            ? ServerManager.MCVPlaceMultiOrder(Room.RoomPos, orders)
            : ServerManager.MCVResetAllOrder(Room.RoomPos, orders);
        request.successAction = _ => Leave();
    }
}

/// <summary>An order that could be given.</summary>
public sealed class OrderCell : Component
{
    private const float Later = 0.62f;

    [Part(".")] private Button button = null!;
    [Part] private ItemFrame goods = null!;
    [Part] private Label orderName = null!, time = null!, energy = null!;
    [Part] private Node[] costs = [];
    [Part] private Node padlock = null!;
    [Part("padlock/level")] private Label level = null!;
    [Part(".")] private Group look = null!;

    /// <param name="needs">The level that it waits for; "" for none.</param>
    public void Show(ProtoMCVRoom room, MCVOrderData order, bool isChosen, string needs, Action choose)
    {
        padlock.Active = needs != "";
        level.Text = needs;
        look.Alpha = needs == "" ? 1 : Later;
        Node.Name = $"Order{order.ID}";
        var award = BaseCarManager.SureAwardsOf(DatasManager.Get<MCVAwardData>(order.AwardId)!, room).First();
        Show(goods, award);
        orderName.Text = order.ItemText;
        time.Text = $"{order.TimeLength / 60:00}:{order.TimeLength % 60:00}";
        energy.SetNumber(BaseCarManager.EnergyFor(order.CostEnergy));
        button.Selected = isChosen;
        button.OnClick = _ => choose();
        var all = Goods.In(order.ItemCost).ToList();
        foreach (var (index, cost) in costs.Index())
        {
            var frame = cost.Require<ItemFrame>("frame");
            frame.Node.Active = index < all.Count;
            if (index < all.Count)
                Show(frame, all[index]);
        }

        // A tap on a picture chooses the order, too, and tells what that is.
        void Show(ItemFrame frame, Goods shown)
        {
            frame.ShowGoods(shown.Id, shown.Count);
            frame.Node.Get<Button>()!.OnClick = _ =>
            {
                choose();
                OLUIPage.ShowPage<ItemTipsPage>(shown.Id);
            };
        }
    }
}

/// <summary>What an order also brings: surely, or with that chance.</summary>
public sealed class AwardMark : Component
{
    private const int ChanceText = 10051015, Sure = 100;

    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label chance = null!;

    public void Show((Goods Goods, int Percent) award)
    {
        Node.Active = award.Percent > 0;
        if (!Node.Active)
            return;
        frame.ShowGoods(award.Goods.Id, award.Goods.Count);
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(award.Goods.Id);
        chance.Text = award.Percent == Sure ? "" : DataTools.GetLanguageString(ChanceText, award.Percent);
    }
}
