/*
 * Turns requests about the orders of a room into calls on Orders, which adds, replaces, collects
 * and offers them. The first number of each request is the place of the room. Finished orders can
 * be gathered but not changed, and a running one can be shortened with items.
 */
namespace Tideward.Server;

/// <summary>Orders of the rooms that make things.</summary>
[Operations]
internal static class OrderOperations
{
    public static void PlaceOrder(Player player, RequestOperation request) =>
        Orders.Add(player, player.RequireRoom(request.I32_1), [request.I32_2]);

    public static void PlaceMultiOrder(Player player, RequestOperation request) =>
        Orders.Add(player, player.RequireRoom(request.I32_1), request.Int32_Array ?? []);

    public static void ResetAllOrder(Player player, RequestOperation request) =>
        Orders.Replace(player, player.RequireRoom(request.I32_1), request.Int32_Array ?? []);

    public static void ChangeOrder(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        var list = Orders.Require(room).OrderList;
        // Of several orders with this id the last is meant, while GatherOrder looks from the
        // front.
        var old = list.FindLast(order => order.OrderID == request.I32_2) ?? throw new Refusal(ErrorCode.MCVOrderIsNotExists);
        Refusal.If(old.OrderStatus == (int)OrderStatus.Done, ErrorCode.MCVCannotChangeCompleteOrder);
        var open = list.Where(order => order.OrderStatus != (int)OrderStatus.Done);
        // The open orders are handed over anew, in the same sequence: 5, 6, 7 with 6 changed to 9
        // becomes 5, 9, 7. Finished ones are not part of that list.
        Orders.Replace(player, room, [.. open.Select(order => order == old ? request.I32_3 : order.OrderID)]);
    }

    /// <summary>The story tells orders of one kind apart; 0 takes the first.</summary>
    public static void GatherOrder(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        var done = Orders.Require(room).OrderList
            .Find(order => order.OrderID == request.I32_2 && order.OrderStatus == (int)OrderStatus.Done
                && (request.I32_3 == 0 || order.StoryId == request.I32_3));
        Refusal.If(done is null, ErrorCode.MCVOrderCannotGather);
        Orders.Collect(player, room, order => order == done);
    }

    /// <summary>
    /// Collecting nothing counts as a failure, so the number collected decides.
    /// </summary>
    public static void GatherAllOrder(Player player, RequestOperation request) => Refusal.If(
        Orders.Collect(player, player.RequireRoom(request.I32_1), _ => true) == 0, ErrorCode.MCVOrderCannotGather);

    /// <summary>No more snacks are eaten than there is work left.</summary>
    public static void UseOverloadChips(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        var order = RoomWork.Running(Orders.Require(room));
        var isAtWork = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork && order?.OrderID == request.I32_2;
        Refusal.If(order is null || !isAtWork, ErrorCode.MCVOrderIsNotProcess);
        Refusal.If(request.I32_3 < 1, ErrorCode.ParamError);

        var each = (long)TimeSpan.FromMinutes(DataTools.GetSystemId("MCVSpeedUp")).TotalMilliseconds;
        var left = order.StartCountDownTS + order.OrderCompleteCycle - player.Now.Milliseconds;
        // Rounds up, so that a started stretch takes a whole item. If one is worth 30 minutes and
        // 70 are left, 3 are used, even when 10 were asked for.
        var count = (int)Math.Min(request.I32_3, (left + each - 1) / each);
        player.Pay(new Goods(ItemIds.OrderSpeedUp, count));
        order.UsedChips += count;
        // Moving the start back brings the end closer. The cap keeps the end from falling before
        // now: 3 items worth 90 minutes against 70 left move it by 70.
        order.StartCountDownTS -= Math.Min(left, count * each);
        Harbour.CatchUp(player);
    }

    public static void RefreshTechRoomOrder(Player player, RequestOperation request)
    {
        var room = player.RequireRoom(request.I32_1);
        Refusal.If(room.Row()!.RoomType != EBaseCarRoomType.eRoomDevelop, ErrorCode.OnlyTechRoomCanRefresh);
        Orders.Offer(player, room);
    }
}
