/*
 * Lets the player spend snacks to shorten the running order of a room. RefreshData keeps the
 * room's place, and everything else is worked out from the live room on each access, so time left
 * and limits are current. All changes of the number go through Choose, which limits it and
 * redraws; Follow calls it again with the same number. Use checks the state once more before it
 * asks the server.
 */
namespace Tideward.Features.Harbour;

/// <summary>
/// Overtime: midnight snacks finish part of the current order of a room. The page is shown with the room's place.
/// </summary>
public sealed class BaseCarOverLoadPage : OLUIPage<BaseCarOverLoadUI>
{
    public BaseCarOverLoadPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarOverLoadUI);

    public override object? Situation => ui.Situation;

    public override void Follow() => ui.Follow();

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btnUse.Press();
}

public sealed class BaseCarOverLoadUI : BaseUI
{
    private const int StoppedText = 10013173, NoneText = 10011616;
    private const int MinutesInHour = 60;

    [Part] public Button btnAddMinite = null!, btnUse = null!;
    [Part] private Button btnReduceMinite = null!, btnAddHour = null!, btnReduceHour = null!, btnClose = null!;
    [Part] private ItemFrame item = null!;
    [Part] private Label useNum = null!, itemToTime = null!, itemName = null!;
    [Part] private BaseCarTimeCount remainTime = null!, reduceTime = null!;

    private int pos;

    public int curUseNum { get; private set; }

    private static int MinutesOfOne => DataTools.GetSystemId("MCVSpeedUp");

    private static int Held => DataTools.GetItemNum(ItemIds.OrderSpeedUp);

    /// <summary>
    /// Looked up on each access instead of being kept, so the page sees the room's latest orders
    /// and state; null if the place has no room.
    /// </summary>
    private ProtoMCVRoom? Room => BaseCarManager.GetProtoMCVRoomByPos(pos);

    /// <summary>The time left of the current order.</summary>
    private TimeSpan Left => Room?.RunningOrder() is { } order
        ? TimeSpan.FromMilliseconds(order.OrderCompleteCycle) - (Room!.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
            ? DataTools.DeltaTime(order.StartCountDownTS)
            : TimeSpan.FromMilliseconds(Room.ProduceOrderInfo!.LastStopTimestamp - order.StartCountDownTS))
        : TimeSpan.Zero;

    /// <summary>The order, and whether its time is over.</summary>
    public object Situation => (Room?.RunningOrder(), IsOver);

    /// <summary>
    /// Also true when no order is running, because Left is zero then.
    /// </summary>
    private bool IsOver => Left <= TimeSpan.Zero;

    /// <summary>
    /// Rounded up, so that a last snack may cover more than is left: if one is worth 10 minutes, 25
    /// minutes need 3. Overdue time counts as zero.
    /// </summary>
    private int Needed => (int)Math.Ceiling(Math.Max(0, Left.TotalMinutes) / MinutesOfOne);

    public override void RefreshData(object? data)
    {
        // A refresh without a place keeps the room that was shown before.
        if (data is int shown)
            pos = shown;
        item.ShowGoods(ItemIds.OrderSpeedUp);
        itemName.Text = DatasManager.Get<ItemData>(ItemIds.OrderSpeedUp)!.Name;
        Choose(Math.Min(1, Held));
    }

    /// <summary>
    /// As time runs down, the limit falls: with 10 minutes each, 3 chosen snacks become 2 once 19
    /// minutes are left.
    /// </summary>
    public void Follow() => Choose(curUseNum);

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        btnAddMinite.OnClick = _ => Choose(curUseNum + 1);
        btnReduceMinite.OnClick = _ => Choose(curUseNum - 1);
        // Whole snacks that fit in an hour: 6 at 10 minutes each. The buttons may overshoot in
        // both directions, since Choose brings the number back into range.
        btnAddHour.OnClick = _ => Choose(curUseNum + MinutesInHour / MinutesOfOne);
        btnReduceHour.OnClick = _ => Choose(curUseNum - MinutesInHour / MinutesOfOne);
        btnUse.Price = Payment.Goods;
        btnUse.OnClick = _ => Use();
    }

    /// <summary>Limited by the snacks that the player has, and by the work that is left.</summary>
    private void Choose(int count)
    {
        curUseNum = Math.Clamp(count, 0, Math.Min(Held, Needed));
        useNum.Text = $"{curUseNum} / {Held}";
        var saved = TimeSpan.FromMinutes(curUseNum * MinutesOfOne);
        itemToTime.Text = curUseNum > 0 ? $"-{BaseCarManager.GetTimeStringByTimeSpan(saved)}" : "";
        Show(remainTime, Left);
        // May be negative because Needed is rounded up: 25 minutes less 30 gives -5, which Show
        // turns into zero.
        Show(reduceTime, Left - saved);
        // Stays usable when the order is over, since Use then only closes the page.
        btnUse.Interactable = curUseNum > 0 || IsOver;
    }

    private void Show(BaseCarTimeCount label, TimeSpan time)
    {
        // Only a working room gets a running countdown; a stopped one shows a fixed time, matching
        // how Left is measured.
        if (time <= TimeSpan.Zero)
            label.SetStaticTime(TimeSpan.Zero);
        else if (Room?.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork)
            label.StartCountDown(time);
        else
            label.SetStaticTime(time);
    }

    /// <summary>Once the order has ended by itself, there is nothing left to do here.</summary>
    private void Use()
    {
        // An order that is over is checked first, so the player isn't told about missing snacks or
        // a stopped room when nothing is left to shorten.
        if (Room?.RunningOrder() is not { } order || IsOver)
            OLUIPage.ClosePage(page);
        else if (curUseNum == 0)
            UGUITools.Tell(NoneText, itemName.Text);
        else if (Room.ProduceStatus != (int)EBaseCarRoomProduceStatus.eWork)
            UGUITools.Tell(StoppedText);
        else
            ServerManager.MCVUseOverloadChips(pos, order.OrderID, curUseNum).successAction = _ =>
            {
                OLUIPage.ClosePage(page);
                OLUIPage.GetUIPage<BaseCarRoomPage>()?.ui.Refresh();
            };
    }
}
