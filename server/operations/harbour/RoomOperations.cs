/*
 * Lets rooms be built up, rebuilt, staffed and emptied. A room is found by its place, RoomPos,
 * which stays, while RoomID is its kind and changes with a reform. Building starts with
 * RequireIdle and Begin, and ends with RequireBuilding and then Raise or Become. Who works where
 * is stored twice, in the pilot's RoomPos and in the room's DispatchedGirls, so changes must go
 * through Enter and Leave. RoomWork.Settle has to follow whatever changes a room's staff, level or
 * stock.
 */
namespace Tideward.Server;

/// <summary>Rooms of the base, by their place: who works there, what they hold, and what they become.</summary>
[Operations]
internal static class RoomOperations
{
    public static void GetMCVRoomInfo(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        player.Send(room);
        player.Send(player.StaffOf(room));
    }

    public static void MCVRoomLevelUp(Player player, RequestOperation request)
    {
        var room = RequireIdle(player, request.I32_1);
        Refusal.If(BaseRules.LevelRow(room.RoomID, room.RoomLevel + 1) is null, ErrorCode.MCVRoomLevelLimit);
        // The row is read while the room is still at its old level, so a room pays by its present
        // row and not by the next, unlike the base itself.
        var level = RoomWork.RowOf(room);
        Builds.CheckConditions(player, level.UnlockCond);
        player.Pay(Goods.In(level.ItemCost));
        Begin(player, room, MCVBaseStatus.LevelUP);
    }

    public static void CompleteMCVRoomLevelUp(Player player, RequestOperation request)
    {
        var room = RequireBuilding(player, request.I32_1, MCVBaseStatus.LevelUP);
        Builds.CheckDone(player, room.StartTimestamp, room.BuildMinutes());
        Raise(player, room);
    }

    public static void FastCompleteMCVRoomLevelUp(Player player, RequestOperation request)
    {
        var room = RequireBuilding(player, request.I32_1, MCVBaseStatus.LevelUP);
        Builds.Hurry(player, room.StartTimestamp, room.BuildMinutes());
        Raise(player, room);
    }

    public static void MCVReformRoom(Player player, RequestOperation request)
    {
        var room = RequireIdle(player, request.I32_1);
        var plan = PlanOf(room, request.I32_2);
        // One room of a kind the plan excludes, anywhere in the base, is enough to refuse.
        Refusal.If(player.All<ProtoMCVRoom>().Any(other => plan.OppsiteRoom.Contains(other.RoomID)), ErrorCode.MCVRoomOppsite);
        Builds.CheckConditions(player, plan.UnlockCond);
        player.Pay(Goods.In(plan.ItemCost));
        // Kept in the room because the request that completes the reform names only the place.
        room.DesRoom = plan.DesRoom;
        Begin(player, room, MCVBaseStatus.Reform);
    }

    public static void CompleteMCVReformRoom(Player player, RequestOperation request)
    {
        var room = RequireBuilding(player, request.I32_1, MCVBaseStatus.Reform);
        Builds.CheckDone(player, room.StartTimestamp, room.BuildMinutes());
        // DesRoom is passed by value, as Become clears it in the room before the new kind is
        // furnished.
        Become(player, room, room.DesRoom);
    }

    public static void FastCompleteMCVReformRoom(Player player, RequestOperation request)
    {
        var room = RequireBuilding(player, request.I32_1, MCVBaseStatus.Reform);
        Builds.Hurry(player, room.StartTimestamp, room.BuildMinutes());
        Become(player, room, room.DesRoom);
    }

    /// <summary>The place becomes what it was when the base brought it.</summary>
    public static void DestroyRoom(Player player, RequestOperation request)
    {
        var room = RequireIdle(player, request.I32_1);
        Refusal.If(!room.CanBeDestroyed(), ErrorCode.CannotDestroyRoom);
        foreach (var goods in Goods.In(RoomWork.RowOf(room).RoomRemoveReturn))
            player.Receive(goods);
        // Takes effect at once, without a building time, and goes through the same steps as a
        // finished reform.
        Become(player, room, BaseRules.FirstRoomAt(room.RoomPos)!.ID);
    }

    /// <summary>
    /// The pilots named are the whole new staff. Whom they relieve goes to bed if she is worn, and if somebody has left one or nobody
    /// fresh is free: else there would soon be no one who could take over. As long as there is, she is free to sail or to fight.
    /// </summary>
    public static void DispatchGirl(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        // A pilot named twice counts once towards the limit. The list is built here, so an unknown
        // id is refused before anybody moves.
        var staff = (request.Int32_Array ?? []).Distinct().Select(id => player.All<ProtoGirl>().Require(id)).ToList();
        Refusal.If(staff.Count > RoomWork.RowOf(room).GirlNumLimit, ErrorCode.MCVRoomDispatchLimit);
        // The whole staff is checked before the first pilot moves, so a refusal leaves the rooms
        // as they were.
        staff.ForEach(pilot => CheckFree(player, pilot));
        var relieved = player.StaffOf(room).Except(staff).ToList();
        relieved.ForEach(pilot => Leave(player, pilot));
        // Those who stay are not entered again and keep their EnterTimestamp. With 1 and 2 in the
        // room and 2 and 3 named, 1 is relieved, 3 is fresh and 2 is left alone.
        var fresh = staff.FindAll(pilot => pilot.RoomPos != room.RoomPos);
        // Has to be asked before Enter, which overwrites the place each pilot came from.
        var hasSlept = fresh.Exists(pilot => player.All<ProtoMCVRoom>().Find(pilot.RoomPos) is { } bunks && IsForRest(bunks));
        fresh.ForEach(pilot => Enter(player, pilot, room));
        RoomWork.Settle(player, room);
        // The reserve is counted after the moves, so a relieved pilot who is not worn can belong
        // to it herself. A rest room sends nobody to bed, and neither does a request that brings
        // in no one new.
        if (fresh.Count > 0 && !IsForRest(room) && (hasSlept || !player.All<ProtoGirl>().Any(pilot => IsInReserve(player, pilot))))
            relieved.FindAll(RoomWork.IsWorn).ForEach(pilot => PutToBed(player, pilot));
        player.Count(Deed.RoomsStaffed, player.All<ProtoMCVRoom>().Count(each => each.DispatchedGirls.Count > 0));
    }

    public static void SwitchGirlRoom(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        var pilot = player.All<ProtoGirl>().Require(request.I32_2);
        Refusal.If(!IsForRest(room), ErrorCode.SwitchGirlOnly2RestRoom);
        Refusal.If(pilot.RoomPos == room.RoomPos, ErrorCode.GirlHasDispatched);
        // Nobody is relieved here: she joins those already in the room, so one place must still be
        // free.
        Refusal.If(room.DispatchedGirls.Count >= RoomWork.RowOf(room).GirlNumLimit, ErrorCode.MCVRoomDispatchLimit);
        CheckFree(player, pilot);
        Enter(player, pilot, room);
        RoomWork.Settle(player, room);
    }

    public static void GatherSource(Player player, RequestOperation request) =>
        Refusal.If(!Gather(player, player.RequireRoom(request.I32_1)), ErrorCode.SourceStoreLimit);

    /// <summary>Collects everything in these rooms. Full stores and empty rooms are skipped.</summary>
    public static void QuickCollectMCVRoom(Player player, RequestOperation request)
    {
        var collected = new ProtoQuickCollectMCV { Id = 1 };
        foreach (var room in (request.Int32_Array ?? []).Distinct().Select(player.RequireRoom))
        {
            // What a room yields is found by comparing the stock before and after. An item going
            // from 10 to 25 is reported as 15. The snapshot is taken anew for each room, so that
            // one's yield is not shown under the next.
            var before = player.All<ProtoItem>().ToDictionary(item => item.Id, item => item.Num);
            if (room.ProduceSourceInfo is not null)
                Gather(player, room);
            if (room.ProduceOrderInfo is not null)
                Orders.Collect(player, room, _ => true);
            collected.DropItemDic[room.RoomPos] =
            [
                .. player.All<ProtoItem>().Where(item => item.Num > before.GetValueOrDefault(item.Id))
                    .Select(item => new DropItem { Id = item.Id, Num = item.Num - before.GetValueOrDefault(item.Id) }),
            ];
        }

        player.Send(collected);
    }

    private static ProtoMCVRoom RequireIdle(Player player, int pos)
    {
        var room = player.RequireRoom(pos);
        Refusal.If(room.CurStatus != (int)MCVBaseStatus.Normal, ErrorCode.CurStatusCanNotAction);
        return room;
    }

    private static ProtoMCVRoom RequireBuilding(Player player, int pos, MCVBaseStatus what)
    {
        var room = player.RequireRoom(pos);
        Refusal.If(room.CurStatus != (int)what, ErrorCode.CurStatusIsNotLevelUp);
        return room;
    }

    private static MCVReformData PlanOf(ProtoMCVRoom room, int target) =>
        Array.Find(DatasManager.Gets<MCVReformData>(), plan => plan.SrcRoom == room.RoomID && plan.DesRoom == target)
        ?? throw new Refusal(ErrorCode.NotExists);

    private static void Begin(Player player, ProtoMCVRoom room, MCVBaseStatus what) =>
        (room.CurStatus, room.StartTimestamp) = ((int)what, player.Now.Milliseconds);

    /// <summary>
    /// Clears DesRoom along with the status, so no old target remains after a reform.
    /// </summary>
    private static void End(ProtoMCVRoom room) =>
        (room.CurStatus, room.StartTimestamp, room.DesRoom) = ((int)MCVBaseStatus.Normal, 0, 0);

    /// <summary>
    /// The level rises before Settle, which then works with the new one.
    /// </summary>
    private static void Raise(Player player, ProtoMCVRoom room)
    {
        room.RoomLevel++;
        End(room);
        RoomWork.Settle(player, room);
    }

    /// <summary>Finished goods are handed over, waiting orders are refunded, and pilots without a place leave.</summary>
    private static void Become(Player player, ProtoMCVRoom room, int kind)
    {
        foreach (var (item, count) in room.ProduceSourceInfo?.haveProduced ?? [])
            player.Receive(new(item, count));
        if (room.ProduceOrderInfo is { } orders)
        {
            // Must come before the refunds, since whatever is still in OrderList afterwards is
            // paid back.
            Orders.Collect(player, room, _ => true);
            orders.OrderList.ForEach(order => Orders.Refund(player, order));
        }

        var before = room.RoomID;
        End(room);
        // The new kind starts at level 1, and its limit decides who stays. With a limit of 2, the
        // third pilot of three leaves; a kind without such a row keeps nobody.
        foreach (var pilot in player.StaffOf(room).Skip(BaseRules.LevelRow(kind, 1)?.GirlNumLimit ?? 0))
            Leave(player, pilot);
        RoomWork.Furnish(player, room, kind);
        // The old kind was noted before Furnish gave the place its new one.
        room.SrcRoom = before;
    }

    private static bool Gather(Player player, ProtoMCVRoom room)
    {
        if (room.ProduceSourceInfo is not { } making)
            return false;
        var isAny = false;
        // Walks over a copy, because the loop writes the remainders back into haveProduced.
        foreach (var (item, count) in making.haveProduced.ToList())
        {
            var limit = BaseRules.StorageLimit(item, player.Base(), player.All<ProtoMCVRoom>(), player.Only<ProtoTechTree>());
            // Takes only what the store has space for: with 50 made, a limit of 100 and 80 in
            // stock, 20 are taken and 30 stay. A stock above the limit gives 0 and not a negative
            // number.
            var taken = Math.Min(count, Math.Max(0, limit - player.CountOf(item)));
            player.Receive(new(item, taken));
            making.haveProduced[item] = count - taken;
            isAny |= taken > 0;
        }

        if (isAny)
            player.Count(Deed.RoomCollected, what: room.RoomID);
        RoomWork.Settle(player, room);
        return isAny;
    }

    /// <summary>
    /// A pilot without a mecha passes, since both comparisons are false for null.
    /// </summary>
    private static void CheckFree(Player player, ProtoGirl pilot)
    {
        var mecha = player.All<ProtoWidgetGroup>().Find(pilot.WidgetGroupId);
        Refusal.If(mecha?.BattleGroupId > 0, ErrorCode.GirlIsInBattleGroupCannotDispatch);
        Refusal.If(mecha?.IsExpedition == true, ErrorCode.GirlIsInExpeditionCannotDispatch);
    }

    private static bool IsForRest(ProtoMCVRoom room) => room.Row()!.RoomFunction == EBaseCarRoomClassify.eRoomRest;

    /// <summary>
    /// Stricter than CheckFree: a pilot without a mecha is not in reserve.
    /// </summary>
    private static bool IsInReserve(Player player, ProtoGirl pilot) => pilot.RoomPos < 1 && !RoomWork.IsWorn(pilot)
        && player.All<ProtoWidgetGroup>().Find(pilot.WidgetGroupId) is { BattleGroupId: < 1, IsExpedition: false };

    private static void PutToBed(Player player, ProtoGirl pilot)
    {
        // A room without a level row has no limit to compare with, which makes the test false and
        // skips it. If no bed is free, she simply stays without a room.
        var room = player.All<ProtoMCVRoom>().Where(IsForRest)
            .FirstOrDefault(room => room.DispatchedGirls.Count < room.LevelRow()?.GirlNumLimit);
        if (room is null)
            return;
        Enter(player, pilot, room);
        RoomWork.Settle(player, room);
    }

    /// <summary>
    /// Leaving first keeps her from being listed in two rooms. The new room is not settled here:
    /// callers do that once everybody has entered.
    /// </summary>
    private static void Enter(Player player, ProtoGirl pilot, ProtoMCVRoom room)
    {
        Leave(player, pilot);
        pilot.RoomPos = room.RoomPos;
        room.DispatchedGirls[pilot.Id] = new() { EnterTimestamp = player.Now.Milliseconds };
    }

    /// <summary>
    /// The old room is settled only if she was really listed there. Place 0 stands for no room and
    /// is set in either case, so calling this for a pilot without one does no harm.
    /// </summary>
    private static void Leave(Player player, ProtoGirl pilot)
    {
        if (player.All<ProtoMCVRoom>().Find(pilot.RoomPos) is { } room && room.DispatchedGirls.Remove(pilot.Id))
            RoomWork.Settle(player, room);
        pilot.RoomPos = 0;
    }
}
