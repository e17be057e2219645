/*
 * Moves the work of one base room along by status and timestamps, without a ticking clock. NextDue
 * tells when the running work ends, WorkOff books the result of one finished step, and Settle then
 * sets the room's status and starts, pauses or continues the work. Which of the two process
 * objects a room holds decides its path: supplies, orders, or rest if it has neither. Pauses leave
 * no record of their own: on continuing, the start time is moved forward by the length of the
 * pause.
 */
namespace Tideward.Server;

/// <summary>
/// The work in a room of the base. It begins when a pilot there has the energy for it, which she spends at once. It stops while
/// the room is empty or work is not allowed, and then continues where it stopped.
/// </summary>
internal static class RoomWork
{
    /// <summary>
    /// Cycles of rest are given in minutes, timestamps in milliseconds.
    /// </summary>
    private const long Minute = 60_000;

    /// <summary>Makes it an empty room of that kind, on its first level.</summary>
    public static void Furnish(Player player, ProtoMCVRoom room, int kind)
    {
        (room.RoomID, room.RoomLevel, room.SrcRoom, room.DesRoom) = (kind, 1, 0, 0);
        var row = Refusal.UnlessRow<MCVRoomData>(kind);
        // A room holds at most one of the two, and none if its function is neither resource nor
        // factory. The rest of the class tells the kinds of room apart by this alone.
        room.ProduceSourceInfo = row.RoomFunction == EBaseCarRoomClassify.eRoomResource ? new() : null;
        room.ProduceOrderInfo = row.RoomFunction == EBaseCarRoomClassify.eRoomFactory ? new() : null;
        if (row.RoomType == EBaseCarRoomType.eRoomDevelop)
            Orders.Offer(player, room);
        Settle(player, room);
    }

    /// <summary>When something here will be done; never while the work has stopped.</summary>
    public static long NextDue(Player player, ProtoMCVRoom room)
    {
        if (room.ProduceStatus != (int)EBaseCarRoomProduceStatus.eWork)
            return long.MaxValue;
        if (room.ProduceSourceInfo is { } making)
            return making.LastStartTimestamp + making.CurEffectCycle;
        if (room.ProduceOrderInfo is { } orders)
            return Running(orders) is { } order ? order.StartCountDownTS + order.OrderCompleteCycle : long.MaxValue;

        // Each pilot rests on a clock of her own, so the earliest tired one decides. Rested pilots
        // and an empty room are never due.
        var cycle = RowOf(room).EffectCycle * Minute;
        return player.StaffOf(room).Where(IsTired).Select(pilot => room.DispatchedGirls[pilot.Id].EnterTimestamp + cycle)
            .DefaultIfEmpty(long.MaxValue).Min();
    }

    /// <summary>
    /// Call it only once NextDue has been reached: supplies and orders are booked without another
    /// look at the clock, and an order must be running. Only rest checks the time again, pilot by
    /// pilot.
    /// </summary>
    public static void WorkOff(Player player, ProtoMCVRoom room)
    {
        if (room.ProduceSourceInfo is { } making)
            Fill(room, making);
        else if (room.ProduceOrderInfo is { } orders)
            Orders.Finish(player, room, Running(orders)!);
        else
            Refresh(player, room);
        Settle(player, room);
    }

    /// <summary>
    /// Stops the work or continues it, depending on the present state. Call it after any change that may matter.
    /// </summary>
    public static void Settle(Player player, ProtoMCVRoom room)
    {
        // Saving stops supplies and orders but not rest. A leak stops orders, while supplies and
        // rest have rules of their own for it.
        var harbour = player.RequireBase();
        var isLeaking = harbour.LeakSourceInfo!.IsLeakSourceStatus;
        var isSaving = harbour.LowCostInfo!.IsLowCostStatus;
        if (room.ProduceSourceInfo is { } making)
            SettleSupplies(player, room, making, mayWork: !isSaving, isLeaking);
        else if (room.ProduceOrderInfo is { } orders)
            SettleOrders(player, room, orders, mayWork: !isSaving && !isLeaking);
        else
            SettleRest(player, room, harbour.LeakSourceInfo);
    }

    public static ProtoMCVRoomOrder? Running(ProtoMCVRoomOrderProcess orders) =>
        orders.OrderList.Find(order => order.OrderStatus == (int)OrderStatus.Running);

    public static MCVUpgradeData RowOf(ProtoMCVRoom room) => room.LevelRow() ?? throw new Refusal(ErrorCode.NotExists);

    /// <summary>
    /// Even a base that has run dry makes supplies, tired or not, until they last for an hour: otherwise nothing could ever
    /// restart it.
    /// </summary>
    private static void SettleSupplies(Player player, ProtoMCVRoom room, ProtoMCVRoomProduce making, bool mayWork, bool isLeaking)
    {
        var now = player.Now.Milliseconds;
        var staff = player.StaffOf(room);
        var isFull = making.haveProduced.Values.Sum() >= FunctionOf(room).ProduceLimit;
        // Straight after Fill the status is still eWork but the cycle is over, so the flag has to
        // be asked as well.
        var wasAtWork = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork && making.CostEnergyFlag;
        if (!mayWork || staff.Count == 0 || isFull)
        {
            // Stamped only on the change from work to standstill. Settling a stopped room again
            // must not move it, or part of the pause would count as work.
            if (wasAtWork)
                making.LastStopTimestamp = now;
            Set(room, isFull ? EBaseCarRoomProduceStatus.eFree : EBaseCarRoomProduceStatus.eStop);
            return;
        }

        // This cycle is already paid for. It keeps its length and bonus, even if other pilots
        // stand here now.
        if (making.CostEnergyFlag)
        {
            // Begun at minute 0 and stopped at 20, a cycle of 60 that continues at 50 now counts
            // from 30 and ends at 90: the 40 minutes that were left.
            if (!wasAtWork)
                making.LastStartTimestamp += now - making.LastStopTimestamp;
            Set(room, EBaseCarRoomProduceStatus.eWork);
            return;
        }

        if (isLeaking && Harbour.HasForAnHour(player, FunctionOf(room).ProduceItemId))
        {
            Set(room, EBaseCarRoomProduceStatus.eStop);
            return;
        }

        var row = RowOf(room);
        // During a leak the whole staff works without spending energy.
        var able = isLeaking ? staff : Spend(player, staff, row.EnergyChange);
        making.CostSuccGirlIds = [.. able.Select(pilot => pilot.Id)];
        // If nobody could pay, the flag stays false, and the next Settle tries again.
        making.CostEnergyFlag = able.Count > 0;
        making.CurEffectCycle = BaseRules.Cycle(row, room.Row()!, able, player.Only<ProtoTechTree>());
        making.AddPercent = BaseRules.YieldBonus(
            room.Row()!, FunctionOf(room).ProduceItemId, able, player.Only<ProtoTechTree>());
        making.LastStartTimestamp = making.LastStopTimestamp = now;
        Set(room, able.Count > 0 ? EBaseCarRoomProduceStatus.eWork : EBaseCarRoomProduceStatus.eStop);
    }

    private static void SettleOrders(Player player, ProtoMCVRoom room, ProtoMCVRoomOrderProcess orders, bool mayWork)
    {
        var now = player.Now.Milliseconds;
        var staff = player.StaffOf(room);
        // A running order comes before any waiting one, so a second is never started beside it.
        // With neither, a list that isn't empty still shows eWork, though NextDue reports nothing.
        if ((Running(orders) ?? orders.OrderList.Find(order => order.OrderStatus == (int)OrderStatus.Waiting)) is not { } order)
        {
            Set(room, orders.OrderList.Count == 0 ? EBaseCarRoomProduceStatus.eFree : EBaseCarRoomProduceStatus.eWork);
            return;
        }

        var wasAtWork = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork;
        if (!mayWork || staff.Count == 0)
        {
            if (wasAtWork || order.OrderStatus == (int)OrderStatus.Waiting)
                orders.LastStopTimestamp = now;
            Set(room, EBaseCarRoomProduceStatus.eStop);
            return;
        }

        if (order.OrderStatus == (int)OrderStatus.Running)
        {
            if (!wasAtWork)
                order.StartCountDownTS += now - orders.LastStopTimestamp;
            Set(room, EBaseCarRoomProduceStatus.eWork);
            return;
        }

        var row = Refusal.UnlessRow<MCVOrderData>(order.OrderID);
        var able = Spend(player, staff, row.CostEnergy);
        order.CostSuccGirlIds = [.. able.Select(pilot => pilot.Id)];
        order.CostEnergyFlag = able.Count > 0;
        order.OrderCompleteCycle = (int)BaseRules.OrderTime(row, room.Row()!, able);
        order.AddPercent = BaseRules.OrderBonus(room.Row()!, player.Only<ProtoTechTree>());
        orders.LastStopTimestamp = order.StartCountDownTS = now;
        // An order that nobody had the energy for stays waiting and is tried again by the next
        // Settle.
        order.OrderStatus = (int)(able.Count > 0 ? OrderStatus.Running : OrderStatus.Waiting);
        Set(room, able.Count > 0 ? EBaseCarRoomProduceStatus.eWork : EBaseCarRoomProduceStatus.eStop);
    }

    /// <summary>
    /// Hardly anybody can sleep in a base that has run dry. The sleep that a pilot already had still counts afterwards.
    /// </summary>
    private static void SettleRest(Player player, ProtoMCVRoom room, ProtoMCVLeakSourceInfo supplies)
    {
        // This reads the old status, so it must come before Set.
        if (!supplies.IsLeakSourceStatus && room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eStop)
        {
            // With supplies last drawn at minute 30 and now 50, a pilot who came at 10 is moved to
            // 30 and keeps 20 minutes of sleep. One who came at 40 is moved to 50 and has none.
            foreach (var stay in room.DispatchedGirls.Values)
                stay.EnterTimestamp += player.Now.Milliseconds - Math.Max(stay.EnterTimestamp, supplies.LastCostSourceTimestamp);
        }

        Set(room, room.DispatchedGirls.Count == 0 ? EBaseCarRoomProduceStatus.eFree
            : supplies.IsLeakSourceStatus && room.Trait()?.Trait != RoomTrait.Steady ? EBaseCarRoomProduceStatus.eStop
            : EBaseCarRoomProduceStatus.eWork);
    }

    private static void Fill(ProtoMCVRoom room, ProtoMCVRoomProduce making)
    {
        var function = FunctionOf(room);
        var stock = making.haveProduced.GetValueOrDefault(function.ProduceItemId) + BaseRules.Yield(function, making.AddPercent);
        // What exceeds the limit is lost: 95 and a yield of 10 make 100 if that is the limit.
        making.haveProduced[function.ProduceItemId] = Math.Min(stock, function.ProduceLimit);
        // Makes the next Settle begin a new cycle, for which energy is spent again.
        making.CostEnergyFlag = false;
    }

    private static void Refresh(Player player, ProtoMCVRoom room)
    {
        var row = RowOf(room);
        var staff = player.StaffOf(room);
        var cycle = row.EffectCycle * Minute;
        foreach (var pilot in staff.Where(IsTired))
        {
            var stay = room.DispatchedGirls[pilot.Id];
            if (stay.EnterTimestamp + cycle > player.Now.Milliseconds)
                continue;
            // Moved by one cycle, not to the present, so a late call loses no sleep. Further
            // cycles that are due take further calls.
            stay.EnterTimestamp += cycle;
            var gain = Math.Min(
                BaseRules.RestGain(row, room.Row()!, staff, pilot, pilot.Energy), LimitOf(pilot) - pilot.Energy);
            // Must come before the Growth check below, which asks whether this very gain has
            // filled her up.
            pilot.Energy += gain;
            if (room.Trait() is { Trait: RoomTrait.Play })
                Bubbles.CountEnergy(player, pilot, gain);
            else if (room.Trait() is { Trait: RoomTrait.Growth } trait && !IsTired(pilot))
                Natures.Grow(pilot, Refusal.UnlessRow<GirlData>(pilot.Id).MainNature, trait.Amount);
        }
    }

    /// <summary>Pilots with enough energy spend it.</summary>
    private static List<ProtoGirl> Spend(Player player, List<ProtoGirl> staff, int energy)
    {
        energy = BaseRules.WorkEnergy(energy, player.All<ProtoMCVRoom>());
        // Nobody pays in part: at a cost of 20, a pilot with 20 is left with 0, and one with 19
        // keeps them and isn't among those returned.
        var able = staff.FindAll(pilot => pilot.Energy >= energy);
        foreach (var pilot in able)
        {
            pilot.Energy -= energy;
            Bubbles.CountEnergy(player, pilot, energy);
        }

        return able;
    }

    /// <summary>She has done a day's work.</summary>
    public static bool IsWorn(ProtoGirl pilot) => pilot.Energy * 2 < LimitOf(pilot);

    private static bool IsTired(ProtoGirl pilot) => pilot.Energy < LimitOf(pilot);

    private static int LimitOf(ProtoGirl pilot) => Refusal.UnlessRow<GirlData>(pilot.Id).EnergyLimit;

    private static MCVRoomFunctionData FunctionOf(ProtoMCVRoom room) =>
        Refusal.UnlessRow<MCVRoomFunctionData>(RowOf(room).ProduceFunction);

    private static void Set(ProtoMCVRoom room, EBaseCarRoomProduceStatus status) => room.ProduceStatus = (int)status;
}
