/*
 * Builds the guided lessons for the base, each a group with a condition for its start and a list
 * of steps that point at buttons. `HarbourLesson` makes the group and limits it to the base's
 * pages; the lesson then adds steps from shared helpers such as `WayInto`, `InRoom` and
 * `StepsToPost`. Targets and conditions are functions that look up the open pages and the player's
 * data when called, so they follow what she does. A lesson ends when the click on its last useful
 * step calls `group.Finish`, which is why the group is created before its steps.
 */
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Harbour;

/// <summary>The rooms of the base. Each lesson waits until it can be carried out, so that none leads to a greyed button.</summary>
public sealed class HarbourLessons : Lessons
{
    private const int BunksPos = 6, BreakersPos = 10, MattedRoomPos = 13, WorkshopPos = 20;

    /// <summary>
    /// Each read builds new groups, with their own captured state such as `hasPicked`, so whoever
    /// needs that state to last must keep the dictionary.
    /// </summary>
    public override Dictionary<int, GuideGroup> All => new()
    {
        [310] = BaseCar1(29),
        [320] = BaseCar2(30),
        [330] = BaseCar3(31),
        [340] = BaseCar4(32),
        [350] = BaseCar5(33),
        [360] = BaseCar6(34),
        [370] = BaseCar7(35),
    };

    /// <summary>
    /// This and the next three are null when their page is not found, and the steps pass that null
    /// on as a missing target.
    /// </summary>
    private static BaseCarUI? House => OLUIPage.GetUIPage<BaseCarPage>()?.ui;
    private static BaseCarRoomDetailUI? OpenRoom => OLUIPage.GetUIPage<BaseCarRoomPage>()?.ui;
    private static BaseCarOverLoadUI? Overtime => OLUIPage.GetUIPage<BaseCarOverLoadPage>()?.ui;
    private static BaseCarDevelop? Blueprints => OLUIPage.GetUIPage<BaseCarDevelopPage>()?.ui;

    /// <summary>Whether the crew list of a room is open, and a pilot has been chosen there.</summary>
    private static bool HasChosen => OpenRoom?.GirlsExchangeUI is { Node.ActiveInTree: true } list
        && list.girlListCount > BaseCarManager.GetGirlsInRoomByPostion(OpenRoom.Pos).Count;

    private static bool HasFreeHands => BaseCarManager.GetGirlListIsFree().Count > 0;
    private static bool HasSnack => DataTools.GetItemNum(ItemIds.OrderSpeedUp) > 0;

    /// <summary>Sends a pilot to the workshop.</summary>
    private static GuideGroup BaseCar1(int id)
    {
        // The pattern also fails when there is no room at that place, so the lesson needs the
        // room, nobody in it, and a free pilot.
        var group = HarbourLesson(id, () =>
            HasFreeHands && BaseCarManager.GetProtoMCVRoomByPos(WorkshopPos) is { DispatchedGirls.Count: 0 });
        return group.With(
        [
            ToThePage<BaseCarPage>(ButtonOpenType.Base, () => OpenRoom is null),
            ToTheRoom(WorkshopPos),
            .. StepsToPost(WorkshopPos, group.Finish),
            Never(),
        ]);
    }

    /// <summary>The next level of the whole base.</summary>
    private static GuideGroup BaseCar2(int id)
    {
        // Time, cost and conditions come from the row of the level to be reached: at level 1 the
        // row for 2 is read, and without one the lesson does not start. `CanRaise` also passes
        // when an upgrade has run its time: with 30 minutes needed, 30 are enough and 29 are not.
        var group = HarbourLesson(id, () => DataCenter.Data.MCVData is { CurLevel: 1 } harbour
            && DatasManager.TryGet1<MCVCenterData>(harbour.CurLevel + 1) is { } next
            && CanRaise(harbour.CurStatus, harbour.StartTimestamp, next.TimeCostId, next.ItemCost, next.UnlockCond));
        return group.With(
        [
            .. WayInto(BaseCarManager.jianqiaoPos),
            InRoom(BaseCarManager.jianqiaoPos, room => room.jianqiaoRoomUI.plan.btnUpgrade.Node),
            InRoom(BaseCarManager.jianqiaoPos, room => room.jianqiaoRoomUI.plan.btnComplete.Node, click: group.Finish),
            Never(),
        ]);
    }

    private static GuideGroup BaseCar3(int id)
    {
        // Unlike the base in `BaseCar2`, a room has the time and cost of its next level on the row
        // of its present one.
        var group = HarbourLesson(id, () => BaseCarManager.GetProtoMCVRoomByPos(WorkshopPos) is { RoomLevel: 1 } room
            && room.LevelRow() is { } level
            && CanRaise(room.CurStatus, room.StartTimestamp, level.TimeCostId, level.ItemCost, level.UnlockCond));
        // One step more than for the bridge: the room's own upgrade button comes before the plan
        // in `roomLevelUpUI`.
        return group.With(
        [
            .. WayInto(WorkshopPos),
            InRoom(WorkshopPos, room => room.btnUpgrade.Node, Direction.Right),
            InRoom(WorkshopPos, room => room.roomLevelUpUI.plan.btnUpgrade.Node),
            InRoom(WorkshopPos, room => room.roomLevelUpUI.plan.btnComplete.Node, click: group.Finish),
            Never(),
        ]);
    }

    /// <summary>
    /// The room with the mats can be turned into another. On its first level it has nothing to lose but the sleep that it gives, so the
    /// player chooses whether, and what it becomes.
    /// </summary>
    private static GuideGroup BaseCar4(int id)
    {
        // Only a room that still has its initial `RoomID` counts, so a rebuilt one is not taught
        // again. The list pattern needs at least one target, and just the first is checked for
        // cost and conditions.
        var group = HarbourLesson(id, () =>
            BaseCarManager.GetProtoMCVRoomByPos(MattedRoomPos) is { RoomLevel: 1, CurStatus: (int)MCVBaseStatus.Normal } room
            && room.RoomID == BaseCarManager.GetInitMCVRoomDataByRoomPos(MattedRoomPos)?.ID
            && BaseCarManager.GetRebuildTargetList(room.RoomID) is [var plan, ..] && CanBuild(plan.ItemCost, plan.UnlockCond));
        // Ends with the click on the rebuild button, which leaves the choice of the new room to
        // the player.
        return group.With(
        [
            .. WayInto(MattedRoomPos),
            InRoom(MattedRoomPos, room => room.btnRebuild.Node, Direction.Right, click: group.Finish),
            Never(),
        ]);
    }

    /// <summary>
    /// From scrap to a pilot who works overtime on it. A player who has no pilot to send has learned enough with the order.
    /// </summary>
    private static GuideGroup BaseCar5(int id)
    {
        // Shared by two steps: a click on an order sets it, which turns off the pointer at the
        // list and turns on the one at the produce button.
        var hasPicked = false;
        // Without orders, one that can be paid must exist. With orders, at least one must be
        // unfinished, and the next step possible: a staffed room needs a snack for overtime, an
        // empty one a free pilot.
        var group = HarbourLesson(id, () => BaseCarManager.GetProtoMCVRoomByPos(BreakersPos) is { } room
            && (room.Orders().Count == 0 ? FirstAffordable(room) is not null
                : BaseCarManager.GetOrderNotOverCount(room) > 0 && (IsStaffed() ? HasSnack : HasFreeHands)));
        return group.With(
        [
            .. WayInto(BreakersPos),
            InRoom(BreakersPos, room => room.orderRoomUI.btnProduce.Node),
            InRoom(BreakersPos, FirstOrder, click: () => hasPicked = true, condition: () => !hasPicked),
            InRoom(BreakersPos, room => room.selectOrderUI.btnProduce.Node, condition: () => hasPicked, click: () =>
            {
                // With the room staffed or nobody free there is no pilot to post, so the lesson
                // ends with the order; otherwise it goes on to `StepsToPost`.
                if (IsStaffed() || !HasFreeHands)
                    group.Finish();
            }),
            .. StepsToPost(BreakersPos, () =>
            {
                // Without the item for overtime, posting the pilot is the last thing that can be
                // done.
                if (!HasSnack)
                    group.Finish();
            }),
            InRoom(BreakersPos, room => room.orderRoomUI.btnOverLoad.Node, condition: () => IsStaffed() && HasSnack),
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                condition = () => Overtime?.curUseNum > 0,
                target = () => Overtime?.btnUse.Node,
                click = group.Finish,
            },
            Never(),
        ]);

        static bool IsStaffed() => BaseCarManager.GetGirlsInRoomByPostion(BreakersPos).Count > 0;

        // Picks by the same `FirstAffordable` as the lesson's condition, and gives null once no
        // order can be paid, so the step never points at one out of reach.
        static Node? FirstOrder(BaseCarRoomDetailUI room) =>
            BaseCarManager.GetProtoMCVRoomByPos(BreakersPos) is { } record && FirstAffordable(record) is { } order
                ? room.selectOrderUI.produtionList.Seek(order)
                : null;
    }

    /// <summary>A pilot who has worked enough is sent to bed.</summary>
    private static GuideGroup BaseCar6(int id)
    {
        // If the level row is missing, the limit is null and the comparison false, so the lesson
        // does not start. Pilots at work count as well as free ones.
        var group = HarbourLesson(id, () => BaseCarManager.GetProtoMCVRoomByPos(BunksPos) is { } room
            && room.DispatchedGirls.Count < room.LevelRow()?.GirlNumLimit
            && BaseCarManager.GetGirlListIsFree().Concat(BaseCarManager.GetGirlListInWork()).Any(IsWorn));
        // The number of pilots in the room serves as the index of the next place: with two there,
        // places 0 and 1 are passed over and index 2 is sought.
        return group.With(
        [
            .. WayInto(BunksPos),
            InRoom(BunksPos, room => room.restRoomUI.loopList.Seek(BaseCarManager.GetGirlsInRoomByPostion(BunksPos).Count)),
            InRoom(BunksPos, room => room.GirlsExchangeUI.GetCell(IsWorn), Direction.Buttom, condition: () => !HasChosen),
            InRoom(BunksPos, room => room.GirlsExchangeUI.btnConfirm.Node, condition: () => HasChosen, click: group.Finish),
            Never(),
        ]);

        // Below half of the limit: of 100, 49 is worn and 50 is not. Whoever is in the bunks
        // already is left out.
        static bool IsWorn(ProtoGirl pilot) => pilot.RoomPos != BunksPos && pilot.Energy * 2 < pilot.EnergyLimit();
    }

    private static GuideGroup BaseCar7(int id)
    {
        // Needs the first technology to be unlearned, and the base to have the level that its next
        // step asks for; without `MCVData` the comparison is false.
        var group = HarbourLesson(id, () => DatasManager.TryGet1<MCVTechTreeData>(BaseCarDevelop.FirstTech) is { } first
            && first.GetCurrentLevel() == 0 && first.NextLevel() is { } next
            && DataCenter.Data.MCVData?.CurLevel >= next.MCVlevel && CanPay([.. Goods.In(next.ItemCost)]));
        // Added to what `HarbourLesson` has set, because the last steps take place on the page for
        // blueprints.
        group.conditionWindows = [.. group.conditionWindows, typeof(BaseCarDevelopPage)];
        return group.With(
            ToThePage<BaseCarPage>(ButtonOpenType.Base, () => OpenRoom is null && Blueprints is null),
            BackToTheHouse(() => true),
            new() { direction = Direction.Top, target = () => House?.menu.btnDevelop.Node },
            new() { direction = Direction.Top, target = () => Blueprints?.GetFirstIcon().Node },
            new() { target = () => Blueprints?.btn_upgrade.Node, click = group.Finish },
            Never());
    }

    private static GuideGroup HarbourLesson(int id, Func<bool> condition)
    {
        // The check for the finished repair comes first, so a lesson's own condition is not
        // evaluated before the base is open.
        var group = PageLesson<BaseCarPage>(
            id, ButtonOpenType.Base, () => DataCenter.Data.User.IsCompletedMCVPreTask && condition());
        // Replaces the windows of the page lesson, so that a lesson also holds inside a room.
        group.conditionWindows = [typeof(BaseCarPage), typeof(BaseCarRoomPage)];
        return group;
    }

    /// <summary>A tap on the house leads straight into the room.</summary>
    private static GuideCommand[] WayInto(int pos) =>
    [
        ToThePage<BaseCarPage>(ButtonOpenType.Base, () => OpenRoom is null),
        BackToTheHouse(() => OpenRoom?.Pos != pos),
        ToTheRoom(pos),
    ];

    private static GuideCommand ToTheRoom(int pos) => new() { direction = Direction.Top, target = () => House?.RoomAt(pos) };

    /// <summary>From another room the player is called only for a while, since she came there for a reason.</summary>
    private static GuideCommand BackToTheHouse(Func<bool> condition)
    {
        // Created once for each command and kept by the closure; made inside the condition, it
        // would begin its while anew at every check.
        var isNew = ForAWhileAfter(() => OpenRoom?.Pos);
        return new()
        {
            direction = Direction.Buttom,
            condition = () => isNew() && condition(),
            target = () => OpenRoom?.btnBack.Node,
        };
    }

    /// <summary>
    /// A condition left out is null, and null is not false, so the step then depends on the room
    /// alone. With no room open the position is null and matches no `pos`.
    /// </summary>
    private static GuideCommand InRoom(
        int pos, Func<BaseCarRoomDetailUI, Node?> target, Direction side = Direction.Top,
        Func<bool>? condition = null, Action? click = null) =>
        new()
        {
            direction = side,
            condition = () => OpenRoom?.Pos == pos && condition?.Invoke() != false,
            target = () => OpenRoom is { } room ? target(room) : null,
            click = click,
        };

    /// <summary>From an empty place in a room to a pilot who takes it.</summary>
    private static GuideCommand[] StepsToPost(int pos, Action posted) =>
    [
        InRoom(pos, room => room.GirlsInRoomUI.loopList.Seek(0), condition: () =>
            HasFreeHands && BaseCarManager.GetProtoMCVRoomByPos(pos) is { DispatchedGirls.Count: 0 } room
            && (pos != BreakersPos || BaseCarManager.GetOrderNotOverCount(room) > 0)),
        InRoom(pos, room => room.GirlsExchangeUI.GetFreeGirlsCell(), Direction.Buttom, condition: () => !HasChosen),
        InRoom(pos, room => room.GirlsExchangeUI.btnConfirm.Node, condition: () => HasChosen, click: posted),
    ];

    /// <summary>
    /// The first in the order of `OrdersFor`, not the cheapest; null if none can be paid.
    /// </summary>
    private static MCVOrderData? FirstAffordable(ProtoMCVRoom room) =>
        BaseCarManager.OrdersFor(room).FirstOrDefault(order => CanPay([.. Goods.In(order.ItemCost)]));

    /// <summary>
    /// Having no unlock conditions counts as meeting them, since `All` is true for an empty
    /// sequence.
    /// </summary>
    private static bool CanBuild(int[,] cost, int unlockId) =>
        CanPay([.. Goods.In(cost)]) && BuildCondition.Of(unlockId).All(condition => condition.IsMet);

    /// <summary>
    /// Whether it can begin, or is done and waiting for the player. While it is under way there is nothing to teach.
    /// </summary>
    private static bool CanRaise(int status, long start, int minutes, int[,] cost, int unlockId) => (MCVBaseStatus)status switch
    {
        MCVBaseStatus.Normal => CanBuild(cost, unlockId),
        MCVBaseStatus.LevelUP => DataTools.DeltaTime(start).TotalMinutes >= minutes,
        _ => false,
    };
}
