/*
 * Builds the requests for the base, its rooms, orders, bubbles and tech tree, and hands them to
 * ServerManager, which adds the player's identity and queues them in HttpManager. The four Get
 * methods go through Fetch and leave protoView alone; the rest go through Request, which empties
 * it for the awards of the new answer. They all raise the waiting overlay. The caller gets the
 * result through the returned Operation, the pages through the message that AnswerMessages finds.
 * Nothing is remembered here between calls, so a call that concerns a room must name its position
 * again.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the mobile base. Rooms are addressed by their position.</summary>
public static class BaseRequests
{
    /// <summary>
    /// Callers write these as static members of ServerManager, for example
    /// ServerManager.GetMCVInfo(). The static usings above let the bodies reach Request, Fetch and
    /// Operation without a prefix.
    /// </summary>
    extension(ServerManager)
    {
        public static Operation GetMCVInfo() =>
            Fetch(new() { OpCode = OperationCode.GetMCVInfo });

        public static Operation GetMCVRoomInfo(int pos) =>
            Fetch(new() { OpCode = OperationCode.GetMCVRoomInfo, I32_1 = pos });

        public static Operation MCVLevelUp() =>
            Request(new() { OpCode = OperationCode.MCVLevelUp });

        public static Operation CompleteMCVLevelUp() =>
            Request(new() { OpCode = OperationCode.CompleteMCVLevelUp });

        public static Operation FastCompleteMCVLevelUp() =>
            Request(new() { OpCode = OperationCode.FastCompleteMCVLevelUp });

        // The operation is named without the MCV of the method. AnswerMessages goes by the
        // operation, so look for listeners under EnterLowCostStatus, not under the method's name.
        public static Operation MCVEnterLowCostStatus(int hours) =>
            Request(new() { OpCode = OperationCode.EnterLowCostStatus, I32_1 = hours });

        public static Operation MCVLeaveLowCostStatus() =>
            Request(new() { OpCode = OperationCode.LeaveLowCostStatus });

        public static Operation MCVRoomLevelUp(int pos) =>
            Request(new() { OpCode = OperationCode.MCVRoomLevelUp, I32_1 = pos });

        public static Operation CompleteMCVRoomLevelUp(int pos) =>
            Request(new() { OpCode = OperationCode.CompleteMCVRoomLevelUp, I32_1 = pos });

        public static Operation FastCompleteMCVRoomLevelUp(int pos) =>
            Request(new() { OpCode = OperationCode.FastCompleteMCVRoomLevelUp, I32_1 = pos });

        // The position comes first and the wanted room's id second: position 3 and room 12 go out
        // as I32_1 = 3 and I32_2 = 12. Both are ints, so swapped arguments still compile.
        public static Operation MCVReformRoom(int pos, int desRoomId) =>
            Request(new() { OpCode = OperationCode.MCVReformRoom, I32_1 = pos, I32_2 = desRoomId });

        public static Operation CompleteMCVReformRoom(int pos) =>
            Request(new() { OpCode = OperationCode.CompleteMCVReformRoom, I32_1 = pos });

        public static Operation FastCompleteMCVReformRoom(int pos) =>
            Request(new() { OpCode = OperationCode.FastCompleteMCVReformRoom, I32_1 = pos });

        public static Operation MCVDestroyRoom(int pos) =>
            Request(new() { OpCode = OperationCode.DestroyRoom, I32_1 = pos });

        // The request is encoded only when it reaches the head of the queue, which may be after
        // earlier operations have been answered. Leave the array unchanged until then.
        public static Operation MCVDispatchGirl(int pos, int[] girlIds) =>
            Request(new() { OpCode = OperationCode.DispatchGirl, I32_1 = pos, Int32_Array = girlIds });

        // I32_2 carries a girl here but a room id in MCVReformRoom; what a slot means depends on
        // the operation alone.
        public static Operation SwitchGirlRoom(int pos, int girlId) =>
            Request(new() { OpCode = OperationCode.SwitchGirlRoom, I32_1 = pos, I32_2 = girlId });

        public static Operation MCVGatherSource(int pos) =>
            Request(new() { OpCode = OperationCode.GatherSource, I32_1 = pos });

        public static Operation MCVPlaceOrder(int pos, int orderId) =>
            Request(new() { OpCode = OperationCode.PlaceOrder, I32_1 = pos, I32_2 = orderId });

        public static Operation MCVPlaceMultiOrder(int pos, int[] orderIds) =>
            Request(new() { OpCode = OperationCode.PlaceMultiOrder, I32_1 = pos, Int32_Array = orderIds });

        // The order to replace goes before its replacement: (3, 20, 21) sends I32_1 = 3, I32_2 =
        // 20 and I32_3 = 21.
        public static Operation MCVChangeOrder(int pos, int srcId, int dstId) =>
            Request(new() { OpCode = OperationCode.ChangeOrder, I32_1 = pos, I32_2 = srcId, I32_3 = dstId });

        /// <param name="story">What the order has told, since each one of a kind tells something else; 0 for the first.</param>
        public static Operation MCVGatherOrder(int pos, int orderId, int story) =>
            Request(new() { OpCode = OperationCode.GatherOrder, I32_1 = pos, I32_2 = orderId, I32_3 = story });

        public static Operation MCVGatherAllOrder(int pos) =>
            Request(new() { OpCode = OperationCode.GatherAllOrder, I32_1 = pos });

        public static Operation MCVUseOverloadChips(int pos, int orderId, int num) =>
            Request(new() { OpCode = OperationCode.UseOverloadChips, I32_1 = pos, I32_2 = orderId, I32_3 = num });

        // The bubble calls are addressed by girl, so I32_1 holds her id and not a position as in
        // the room calls.
        public static Operation MCVClickRandomBubble(int girlId) =>
            Request(new() { OpCode = OperationCode.ClickRandomBubble, I32_1 = girlId });

        public static Operation MCVRefreshBubble(int girlId) =>
            Request(new() { OpCode = OperationCode.RefreshBubble, I32_1 = girlId });

        public static Operation MCVSelectBubble(int girlId, int slotId) =>
            Request(new() { OpCode = OperationCode.SelectBubble, I32_1 = girlId, I32_2 = slotId });

        public static Operation MCVRecieveBubbleAward(int girlId) =>
            Request(new() { OpCode = OperationCode.RecieveBubbleAward, I32_1 = girlId });

        public static Operation GetPreBaseCarInfo() =>
            Fetch(new() { OpCode = OperationCode.GetPreBaseCarInfo });

        public static Operation RepairPreBaseCar(int index) =>
            Request(new() { OpCode = OperationCode.RepairPreBaseCar, I32_1 = index });

        public static Operation ChangePreBaseCarState(int index) =>
            Request(new() { OpCode = OperationCode.ChangePreBaseCarState, I32_1 = index });

        public static Operation SetFistPlayPreMCVPlot() =>
            Request(new() { OpCode = OperationCode.SetFistPlayPreMCVPlot });

        public static Operation GetTechTreeInfo() =>
            Fetch(new() { OpCode = OperationCode.GetTechTreeInfo });

        public static Operation TechTreeNodeLevelUp(int id) =>
            Request(new() { OpCode = OperationCode.TechTreeNodeLevelUp, I32_1 = id });

        public static Operation MCVRefreshTechRoomOrder(int pos) =>
            Request(new() { OpCode = OperationCode.RefreshTechRoomOrder, I32_1 = pos });

        // Sends the whole set of order ids in one request, so there is a single answer for the
        // room and not one for each order.
        public static Operation MCVResetAllOrder(int pos, int[] orderIds) =>
            Request(new() { OpCode = OperationCode.ResetAllOrder, I32_1 = pos, Int32_Array = orderIds });

        public static Operation MCVRecoverLeakSourceStatus() =>
            Request(new() { OpCode = OperationCode.RecoverLeakSourceStatus });

        public static Operation Try2AppearBubble(int girlId) =>
            Request(new() { OpCode = OperationCode.Try2AppearBubble, I32_1 = girlId });

        // The spread builds a new array, so the caller may change its list while the request is
        // still queued.
        public static Operation QuickCollectBubble(List<int> girls) =>
            Request(new() { OpCode = OperationCode.QuickCollectBubble, Int32_Array = [.. girls] });

        // Takes several positions at once, so they travel in Int32_Array and I32_1 stays unset,
        // unlike in the calls for a single room.
        public static Operation QuickCollectMCVRoom(int[] pos) =>
            Request(new() { OpCode = OperationCode.QuickCollectMCVRoom, Int32_Array = pos });
    }
}
