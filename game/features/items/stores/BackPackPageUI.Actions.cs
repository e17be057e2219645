/*
 * Carries out what the buttons beside the shelves offer: selling one stack or a batch,
 * dismantling, locking and using. ListenToActions ties each button to a handler, which checks
 * first and then mostly asks through another page. After success a coroutine locks the input while
 * the cells fly off, then shows the awards. The list keeps its old content until the awards are
 * closed, because MoveUp, left in AwardAlertPage.closeBack, rebuilds it. Batch mode lives in
 * isPiliang and selectItem_list, which begin and end together.
 */
using Tideward.Features.Building;
using Tideward.Features.Recruiting;

namespace Tideward.Features.Items;

// What can be done with the things on the shelves, and the show that follows.
public sealed partial class BackPackPageUI
{
    private const int NothingChosenText = 10010764, NotForSaleText = 10011581, ForPilotsText = 10011579, ShareText = 10011580;
    private const int PreciousText = 10073105, SellText = 10073106;
    private const int NoRoomForBoxText = 10056012, RoomForSomeText = 10056013;
    private const float CellHideSeconds = 0.15f, LandingSeconds = 0.5f, CellMoveSeconds = 0.25f;

    [Part] private Node batchDetails = null!;
    [Part] private Label selectCount_choushou = null!, getLingjianCount_chushou = null!;
    [Part] private Button btn_quxiao_chushoupl = null!, btn_quechushoupiliang = null!;
    [Part("goldBar/gold")] private Box goldCounter = null!;
    [Part("partsBar")] private Box partsCounter = null!;

    /// <summary>The items that are sold together, in the order chosen.</summary>
    private readonly List<int> selectItem_list = [];

    private bool isPiliang;

    private static bool IsForSale(ProtoItem stack) => DataTools.JudgeItemCanSell(stack.Id);

    /// <summary>
    /// The handlers read Selected at the click, so wiring them once is enough. Their casts rely on
    /// the panel fitting the selection: a piece for pieceDetails, a stack for itemDetails.
    /// </summary>
    private void ListenToActions()
    {
        pieceDetails.btn_guanli_equip.OnClick = _ => Dismantle((ProtoWidget)Selected!);
        pieceDetails.btn_lock.OnSwitch = _ => Run(SwitchLock((ProtoWidget)Selected!));
        pieceDetails.btn_huoqu.OnClick = itemDetails.btn_huoqu_Item.OnClick = _ => OLUIPage.ShowPage<GetWayAlertPage>(Selected);
        itemDetails.btn_guanli_item.IsAnswer = true;
        itemDetails.btn_guanli_item.OnClick = _ => Use((ProtoItem)Selected!);
        itemDetails.btn_chushou.OnClick = _ => OLUIPage.ShowPage<SellAlertAlertPage>(
            new ChosenItem((ProtoItem)Selected!, count => Run(Sell((ProtoItem)Selected!, count))));
        btn_piliangfenjie.OnClick = _ => DevelopDoor.OpenAt(RecruitWidgetUI.DismantleTab);
        btn_piliangchushou.OnClick = _ => BeginBatch();
        btn_quxiao_chushoupl.OnClick = _ => QuxiaoChushouPl();
        btn_quechushoupiliang.Price = Payment.Goods;
        btn_quechushoupiliang.OnClick = _ => AskToSellBatch();
    }

    /// <summary>
    /// The check comes before the question, so a piece that can't be spared only brings up the
    /// reason.
    /// </summary>
    private void Dismantle(ProtoWidget piece)
    {
        if (DataTools.CanSpare([piece]))
            OLUIPage.ShowPage<FenjieAlertAlertPage>(new FenjieAlertAlertPage.InitData(piece, () => Run(TakeApart(piece))));
        else
            UGUITools.Tell(DataTools.LastPieceReason);
    }

    /// <summary>
    /// The list is rebuilt after a refusal too, since the answer isn't examined here.
    /// </summary>
    private IEnumerator<Wait> SwitchLock(ProtoWidget piece)
    {
        yield return ServerManager.WidgetLock(piece.Id, !piece.Locked);
        RebuildList();
    }

    private void Share() => UGUITools.Ask(ShareText, () => sharing?.Share(Selected!));

    private void Use(ProtoItem stack)
    {
        var row = DatasManager.Get<ItemData>(stack.Id)!;
        // What leftOver gives is the limit when it is above 0, otherwise the room is. With a stack
        // of 10, room for 4 and leftOver 0, she may use 4, and the warning names 4.
        var (leftOver, withRoom) = (Stubs.LeftOver(row), DataTools.CountWithRoom(row));
        var choice = new ChosenItem(
            stack, count => Game.instance.Run(UseAnimation(count)), leftOver > 0 ? leftOver : withRoom,
            withRoom < stack.Num ? DataTools.GetLanguageString(RoomForSomeText, withRoom) : "");
        // The order matters: lack of room stops every kind of item, even one whose use would go on
        // to a page of its own. Items for pilots lead to the pilots' door only while leftOver is
        // 0.
        if (withRoom == 0)
        {
            DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(NoRoomForBoxText));
        }
        else if (row.IsUsedOnPilots() && leftOver == 0)
        {
            UGUITools.ShowGeneralAlter(
                DataTools.GetLanguageString(ForPilotsText), cancel: "", okEvent: _ => Doors.Open(ButtonOpenType.Pilot),
                isHarmless: true);
        }
        else if (row.ItemType == ItemType.OptionalGift)
        {
            OLUIPage.ShowPage<OptionalPage>(choice);
        }
        else
        {
            Run(UseAlertAlertPage.Use(choice));
        }
    }

    /// <summary>It begins with the stack that she has chosen, if she has.</summary>
    private void BeginBatch()
    {
        isPiliang = true;
        if (isHerChoice)
            RefreshPiliangChuShou((ProtoItem)Selected!);
        else
            ShowBatch();
    }

    /// <summary>
    /// Redraws nothing; the caller has to refresh the details and the list, as QuxiaoChushouPl
    /// does.
    /// </summary>
    private void LeaveBatch()
    {
        isPiliang = false;
        selectItem_list.Clear();
    }

    private void QuxiaoChushouPl()
    {
        LeaveBatch();
        ShowDetails();
        loopList.Refresh();
    }

    /// <summary>Takes a stack into the batch, or out of it again. Whole stacks are sold.</summary>
    private void RefreshPiliangChuShou(ProtoItem stack)
    {
        if (!IsForSale(stack))
        {
            UGUITools.Tell(NotForSaleText, DatasManager.Get<ItemData>(stack.Id)?.Name);
            return;
        }

        // Remove returns false for an id that isn't there, so one tap adds and the next takes out.
        // With 7 and 9 chosen, tapping 7 leaves 9; tapping it again puts 7 last.
        if (!selectItem_list.Remove(stack.Id))
            selectItem_list.Add(stack.Id);
        ShowBatch();
    }

    private void ShowBatch()
    {
        // Both sums count whole stacks: 3 held at a price of 20 and 2 at 50 show 5 items and 160.
        selectCount_choushou.SetNumber(selectItem_list.Sum(DataTools.GetItemNum), "N0");
        getLingjianCount_chushou.SetNumber(
            selectItem_list.Sum(id => DataTools.GetItemNum(id) * DatasManager.Get<ItemData>(id)!.Price), "N0");
        ShowDetails();
        loopList.Refresh();
    }

    private void AskToSellBatch()
    {
        // Each mark is named once, however many chosen items bear it. If none has a mark, the text
        // is empty and the sale goes ahead without a question.
        var marks = string.Concat(selectItem_list
            .Select(id => UGUITools.GetPreciousMark(DatasManager.Get<ItemData>(id)!.ItemQualityType)).Distinct());
        if (selectItem_list.Count == 0)
            UGUITools.Tell(NothingChosenText);
        else if (marks.Length > 0)
            UGUITools.Ask(DataTools.GetLanguageString(PreciousText, marks), () => Run(SellBatch()), ok: SellText);
        else
            Run(SellBatch());
    }

    private IEnumerator<Wait> SellBatch()
    {
        // ToList fixes the things before the request is sent. A lazy query would read the list and
        // the selection only after the answer.
        var sold = loopList.data!.Cast<object>()
            .Where(thing => thing is ProtoItem stack && selectItem_list.Contains(stack.Id))
            .ToList();
        var request = ServerManager.ItemSell(true, [.. selectItem_list], 0);
        yield return request;
        if (request.IsSuccess())
            yield return Wait.For(Run(FlyAndShow(sold, areGone: true, goldCounter)));
    }

    /// <summary>
    /// The cell goes only when the whole stack does: selling 5 of 5 hides it, selling 3 of 5 leaves
    /// it.
    /// </summary>
    private IEnumerator<Wait> Sell(ProtoItem stack, int count) => FlyAndShow([stack], areGone: stack.Num <= count, goldCounter);

    /// <summary>What was spent on its strength comes back as gold.</summary>
    private IEnumerator<Wait> TakeApart(ProtoWidget piece) =>
        FlyAndShow([piece], areGone: true, piece.StrengthLevel > 0 ? [partsCounter, goldCounter] : [partsCounter]);

    /// <summary>
    /// Plays the flight from the cells to the counters and then opens the awards. The input is
    /// locked only during the flight, so the award page can be tapped.
    /// </summary>
    private IEnumerator<Wait> FlyAndShow(List<object> things, bool areGone, params Box[] counters)
    {
        using (OLUIRoot.LockInput())
        {
            // A thing without a cell at the moment is left out; the others still fly.
            var cells = things.Select(loopList.GetCellByData).OfType<Node>().ToList();
            // Each cell sends a flight to every counter, so 2 cells and 2 counters make 4.
            foreach (var (cell, counter) in cells.SelectMany(cell => counters, (cell, counter) => (cell, counter)))
                AwardBulletEffect.Create(cell.Get<Box>()!, counter);
            yield return Wait.RealSeconds(CellHideSeconds);
            if (areGone)
                cells.ForEach(cell => cell.Active = false);
            yield return Wait.RealSeconds(LandingSeconds);
        }

        // Set before the page is shown, so that closing it moves the cells up.
        AwardAlertPage.closeBack = MoveUp;
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    /// <summary>The other cells close the gap.</summary>
    private void MoveUp()
    {
        // If the shelves are no longer in view, there is nothing to rebuild or move.
        if (!Node.ActiveInTree)
            return;
        // The old places have to be noted before RebuildList replaces the list. The id serves as
        // the key, so a thing is found again even if its object is a new one.
        loopList.CacheOldIndex(thing => IdOf(thing).GetHashCode());
        RebuildList();
        loopList.PlayCellMoveAnim(null, CellMoveSeconds);
    }

    /// <summary>A pilot who was in the box is welcomed before its goods are shown.</summary>
    private IEnumerator<Wait> UseAnimation(int count)
    {
        using (OLUIRoot.LockInput())
        {
            // Without a selection or a visible cell the flight is skipped, and only the landing
            // time passes.
            if (Selected is { } used && loopList.GetCellByData(used) is { } cell)
            {
                AwardBulletEffect.Create(cell.Get<Box>()!, itemDetails.Node.Get<Box>()!, mode: 2);
                yield return Wait.RealSeconds(CellHideSeconds);
                // The cell stays if some of the stack remains: using 2 of 3 keeps it.
                cell.Active = used is ProtoItem stack && stack.Num > count;
            }

            yield return Wait.RealSeconds(LandingSeconds);
        }

        // Taken once and kept, because the welcome and the award page both need the same list.
        var gained = DataCenter.Data.TakeAwards();
        foreach (var pilot in gained.Where(award => award.GetGirlData() is not null))
            yield return Wait.For(RecruitShowPage.Welcome(pilot));

        // With neither goods nor a text to show, no award page opens whose closing would call
        // MoveUp, so it is called here.
        if (gained.Count == 0 && UICommonData.awardDesc.Length == 0)
        {
            MoveUp();
            yield break;
        }

        AwardAlertPage.closeBack = MoveUp;
        OLUIPage.ShowPage<AwardAlertPage>(gained);
    }
}
