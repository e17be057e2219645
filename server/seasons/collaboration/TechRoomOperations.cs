/*
 * Raises the waiting room's level with water and takes orders on its chairs from placing to award.
 * Requests reach the room through RoomOf, which first brings it to level 1 at least and adds the
 * chairs that its level allows. A chair is free while its OrderID is NoOrder: placing needs a free
 * one, hurrying and completing need a taken one, and Clear frees it again. No timer runs here; the
 * time left is worked out from the chair and the current time whenever a request needs it.
 */
namespace Tideward.Server;

/// <summary>The guests' waiting room: orders lie on its chairs until their time is up, and water raises its level.</summary>
[Operations]
internal static class TechRoomOperations
{
    public static void GetProtoVestaTechRoomInfo(Player player) => player.Send(RoomOf(player));

    public static void AddTechRoomExp(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        // Entries of zero are dropped, so a request with nothing else in it counts as empty and is
        // refused.
        var (room, water) = (RoomOf(player), Goods.In(request.Int32_Dic).Where(goods => goods.Count != 0).ToList());
        Refusal.If(water.Count == 0 || water.Exists(goods => goods.Count < 0 || !TechRoom.Water.Contains(goods.Id)),
            ErrorCode.ParamError);
        Refusal.If(room.Level >= TechRoom.HighestLevel, ErrorCode.VestaTechRoomLevelLeak);

        // The largest first. What would run over stays in the player's buckets.
        foreach (var (item, count) in water.OrderByDescending(goods => TechRoom.WorthOf(goods.Id)))
        {
            var worth = TechRoom.WorthOf(item);
            // Rounded up, so that the last bucket may overshoot: with 250 missing and a worth of
            // 100, (250 + 99) / 100 gives 3, even if 10 were offered. Once a larger kind has
            // filled the room, 0 are missing and 0 are used.
            var used = Math.Min(count, (TechRoom.MissingToTop(room) + worth - 1) / worth);
            player.Pay(new Goods(item, used));
            (room.Level, room.Exp) = TechRoom.Rise(room.Level, room.Exp + (used * worth));
        }

        // RoomOf has furnished the room for its old level only; the new one may allow more chairs.
        Furnish(room);
    }

    public static void PlaceTechRoomOrder(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (room, row) = (RoomOf(player), Refusal.UnlessRow<VestaTechData>(request.I32_2));
        var chair = ChairOf(room, request.I32_1);
        Refusal.If(chair.OrderID != TechRoom.NoOrder, ErrorCode.MCVOrderIsFull);
        Refusal.If(room.Level < row.LevelLimit, ErrorCode.VestaTechRoomLevelLeak);
        Refusal.If(TechRoom.Left(room, row) < 1, ErrorCode.TimesLeak);
        // Paid before the room is changed, so that a refused payment leaves the chair free and the
        // order uncounted.
        player.Pay(Goods.In(row.CostItem));
        room.OrderCount[row.ID] = room.OrderCount.GetValueOrDefault(row.ID) + 1;
        (chair.OrderID, chair.StartTimestamp, chair.ReduceTimeLength) = (row.ID, player.Now.Milliseconds, 0);
        // The time saved by the room's level is fixed now: 60 minutes cut to 45 are kept as 900000
        // milliseconds. A level gained later does not shorten an order that is already lying here.
        chair.TechEffectReduceTimeLength =
            (int)(TimeSpan.FromMinutes(row.CostTime) - TechRoom.TimeFor(row, room.Level)).TotalMilliseconds;
    }

    /// <summary>Takes no more items than the order can still use.</summary>
    public static void ReduceCompleteCycle(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var chair = RunningOrder(RoomOf(player), request.I32_1);
        var left = TechRoom.GetOrderRemainingTime(chair, player.Now.Utc);
        // An order whose time is up can't be hurried, so no items are lost on it.
        Refusal.If(request.I32_2 < 1 || left <= TimeSpan.Zero, ErrorCode.ParamError);
        var used = Math.Min(request.I32_2, TechRoom.MostHurries(left));
        player.Pay(new Goods(DataTools.GetSystemId("VestaSpeedUpItem"), used));
        // Adds up over several requests, apart from the share that the room's level has taken off.
        chair.ReduceTimeLength += (int)(used * TechRoom.Hurry).TotalMilliseconds;
    }

    public static void CompleteTechOrder(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var chair = RunningOrder(RoomOf(player), request.I32_1);
        Refusal.If(TechRoom.GetOrderRemainingTime(chair, player.Now.Utc) > TimeSpan.Zero, ErrorCode.MCVOrderCannotGather);
        // The award is found through the chair's OrderID, so this has to come before Clear wipes
        // it.
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<VestaTechData>(chair.OrderID).Award));
        Clear(chair);
        player.Count(Deed.GuestOrderDone);
    }

    /// <summary>What still lies on the chairs when the guests leave, done or not. They take the chairs with them.</summary>
    internal static List<Goods> Empty(Player player)
    {
        // Made into a list at once, because Clear changes the very field that is filtered on here.
        var orders = player.All<ProtoVestaTechRoom>().SelectMany(room => room.ResearchInfo.Values)
            .Where(chair => chair.OrderID != TechRoom.NoOrder).ToList();
        // Also read in full before the chairs are cleared, or there would be no order ids left to
        // look up. An order without a row brings nothing, but is still cleared and counted.
        var left = orders.Select(chair => DatasManager.TryGet1<VestaTechData>(chair.OrderID)).OfType<VestaTechData>()
            .SelectMany(order => Goods.In(order.Award)).ToList();
        orders.ForEach(Clear);
        player.Count(Deed.GuestOrderDone, orders.Count);
        return left;
    }

    /// <summary>Furnished as far as its level goes, also when the player has not been in it yet.</summary>
    internal static ProtoVestaTechRoom RoomOf(Player player)
    {
        var room = player.Only<ProtoVestaTechRoom>();
        room.Level = Math.Max(room.Level, 1);
        Furnish(room);
        return room;
    }

    /// <summary>
    /// Places are numbered from 1. TryAdd passes over chairs that are there already, so their
    /// orders stay; it can be called as often as needed.
    /// </summary>
    private static void Furnish(ProtoVestaTechRoom room)
    {
        for (var place = 1; place <= TechRoom.ChairsAt(room.Level); place++)
            room.ResearchInfo.TryAdd(place, new() { ID = place, IsUnlock = true, OrderID = TechRoom.NoOrder });
    }

    /// <summary>
    /// The room is furnished up to its level, so a missing chair means that the level is too low or
    /// the number is no place at all.
    /// </summary>
    private static ProtoVestaOrder ChairOf(ProtoVestaTechRoom room, int place) =>
        room.ResearchInfo.GetValueOrDefault(place) ?? throw new Refusal(ErrorCode.VestaTechRoomLevelLeak);

    private static ProtoVestaOrder RunningOrder(ProtoVestaTechRoom room, int place)
    {
        var chair = ChairOf(room, place);
        Refusal.If(chair.OrderID == TechRoom.NoOrder, ErrorCode.NotExists);
        return chair;
    }

    /// <summary>
    /// The room's OrderCount stays as it is, so a cleared chair does not give back one of the times
    /// that its order can be placed.
    /// </summary>
    private static void Clear(ProtoVestaOrder chair) =>
        (chair.OrderID, chair.StartTimestamp, chair.ReduceTimeLength, chair.TechEffectReduceTimeLength) = (TechRoom.NoOrder, 0, 0, 0);
}
