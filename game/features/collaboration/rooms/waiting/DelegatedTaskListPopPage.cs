/*
 * Lists the orders that can be placed on one chair and places the chosen one. The page passes the
 * chair number to InitData, which shows the player's stock of the cost item and fills the list.
 * Each DelegatedTaskItemView draws an order as locked or open, and its start button leads back to
 * Order, a coroutine that sends the order and closes the page.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The orders that can be put on a chair. Show it with the number of the chair.</summary>
public sealed class DelegatedTaskListPopPage : GuestPopUpPage<DelegatedTaskListPopUI>
{
    public override void Refresh() => ui.InitData((int)data!);
}

/// <summary>Orders that are used up are gone; those that need a higher level show it.</summary>
public sealed class DelegatedTaskListPopUI : BaseUI
{
    [Part] private Button closeBtn = null!, backgroundBtn = null!;
    [Part] private Label haveNumTx = null!;
    [Part] private Image costIcon = null!;
    [Part] private LoopList loopList = null!;

    /// <summary>
    /// The chair number travels in the callback to Order, so InitData must run again if the page is
    /// shown for another chair.
    /// </summary>
    public void InitData(int pos)
    {
        var (room, orders) = (VestaTechTaskUI.Room, DatasManager.Gets<VestaTechData>());
        // CostItem holds the item id first and the amount second. The stock at the top is that of
        // the first order's item, so the table needs at least one order.
        var money = orders[0].CostItem[0];
        costIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
        haveNumTx.SetNumber(DataTools.GetItemNum(money), "N0");
        // Cells filled later use the same room object that was read here.
        loopList.DataChangeCallback =
            (cell, order) => cell.Get<DelegatedTaskItemView>()!.SetCell((VestaTechData)order, room, id => Run(Order(pos, id)));
        // An order with no uses left is dropped, while one that is locked by level stays in the
        // list.
        loopList.data = orders.Where(order => TechRoom.Left(room, order) > 0).ToList();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBtn.OnClick = backgroundBtn.OnClick = _ => OLUIPage.ClosePage(page);
    }

    /// <summary>
    /// A refused order leaves the page open and the list as it was, so the player can choose again.
    /// </summary>
    private IEnumerator<Wait> Order(int pos, int order)
    {
        var placed = ServerManager.PlaceTechRoomOrder(pos, order);
        yield return placed;
        if (!placed.IsSuccess())
            yield break;
        // The waiting room is brought up to date before this page goes, so the new order is there
        // when it comes into view.
        OLUIPage.GetUIPage<VestaTechTaskPage>(includeInactive: true)?.RestPage();
        OLUIPage.ClosePage(page);
    }
}

/// <summary>An order: what somebody waits for, how long, and what comes of it.</summary>
public sealed class DelegatedTaskItemView : Component
{
    private const int LevelText = 10014104, OrnamentText = 10050737, TimesText = 10050738;

    [Part] private Node itemLock = null!, itemUnLock = null!;
    [Part] private Label lockCNTx = null!, lockENTx = null!, timeTx = null!, descNameTx = null!;
    [Part] private Label residueValueTx = null!, usedValueTx = null!;
    [Part] private Image costIcon = null!;
    [Part] private BackPackCell[] awardItem = [];
    [Part] private Button startBtn = null!;

    public void SetCell(VestaTechData order, ProtoVestaTechRoom room, Action<int> start)
    {
        // Reaching the limit is enough: with a limit of 3, a room at level 2 is locked and one at
        // level 3 is open.
        var isLocked = room.Level < order.LevelLimit;
        itemLock.Active = isLocked;
        // Both nodes are set each time, since a cell may have shown an order of the other sort
        // before.
        itemUnLock.Active = !isLocked;
        if (isLocked)
        {
            lockCNTx.Text = GetLanguageString(LevelText, order.LevelLimit);
            lockENTx.Text = GetLanguageString(OrnamentText, order.LevelLimit);
            return;
        }

        // The time depends on the room level as well as on the order.
        timeTx.Text = GuestTexts.Clock(TechRoom.TimeFor(order, room.Level));
        descNameTx.Text = order.TaskName;
        residueValueTx.Text = GetLanguageString(TimesText, TechRoom.Left(room, order));
        usedValueTx.SetNumber(order.CostItem[1], "N0");
        costIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(order.CostItem[0]) ?? "");
        GuestAwards.Fill(awardItem, order.Award);
        startBtn.Price = Payment.Goods;
        startBtn.OnClick = _ => start(order.ID);
    }
}
