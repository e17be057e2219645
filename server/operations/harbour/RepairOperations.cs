/*
 * Takes the rooms of the ruined base through NotOpen, Open, Repairing and Repaired. UnlockCond in
 * a room's row names the room whose repair opens it, and a negative value means open from the
 * start. Requests reach the saved state through Repairs, which first brings it up to date with the
 * tables. Once no room is left to repair, the base itself opens.
 */
namespace Tideward.Server;

/// <summary>The rooms that are repaired one after the other before the base opens.</summary>
[Operations]
internal static class RepairOperations
{
    public static void GetPreBaseCarInfo(Player player) => player.Send(Repairs(player));

    /// <summary>The talk in an open room is over, and its repair begins.</summary>
    public static void ChangePreBaseCarState(Player player, RequestOperation request)
    {
        var room = Require(player, request.I32_1, EPreCarRoomState.Open);
        (room.CurStatus, room.BeginRepairTime) = (EPreCarRoomState.Repairing, player.Now.Milliseconds);

        // In the first saves, the win that opened the house had not brought them yet.
        if (Refusal.UnlessRow<MCVPreTaskData>(room.Id).UnlockCond < 0)
            player.ReceiveAll(RepairPieces.ForTheFirstRoom(player));
    }

    /// <summary>The last one opens the base.</summary>
    public static void RepairPreBaseCar(Player player, RequestOperation request)
    {
        var room = Require(player, request.I32_1, EPreCarRoomState.Repairing);
        var row = Refusal.UnlessRow<MCVPreTaskData>(room.Id);
        player.Pay(Goods.In(row.ItemCost));
        foreach (var goods in Goods.In(row.Award))
            player.Receive(goods);
        room.CurStatus = EPreCarRoomState.Repaired;

        var rooms = Repairs(player).RoomsInfo;
        // With room 2 just repaired, the rooms whose UnlockCond is 2 open, be it none, one or
        // several.
        foreach (var next in rooms.Where(next => Refusal.UnlessRow<MCVPreTaskData>(next.Id).UnlockCond == room.Id))
            next.CurStatus = EPreCarRoomState.Open;
        if (rooms.TrueForAll(each => each.CurStatus == EPreCarRoomState.Repaired))
        {
            player.Profile.IsCompletedMCVPreTask = true;
            Harbour.Open(player);
            // Called for its effect alone: the stage list is worked out again now that the base is
            // open.
            Repairs(player);
        }
    }

    public static void SetFistPlayPreMCVPlot(Player player) => Repairs(player).IsFistPlayPlot = true;

    /// <summary>
    /// Asking for the exact state keeps the steps in order: no repair can be paid for before it has
    /// begun, or twice.
    /// </summary>
    private static ProtoMCVPreTaskRoomInfo Require(Player player, int id, EPreCarRoomState state)
    {
        var room = Repairs(player).RoomsInfo.Find(each => each.Id == id) ?? throw new Refusal(ErrorCode.NotExists);
        Refusal.If(room.CurStatus != state, ErrorCode.MCVPreTaskCurStatusCanNotAction);
        return room;
    }

    private static ProtoMCVPreTaskActivity Repairs(Player player)
    {
        var repairs = player.Only<ProtoMCVPreTaskActivity>();
        // Only rows without a saved room are added, so rooms keep their progress when the table
        // grows. The loop walks the table and not RoomsInfo, which is why it may add to it.
        foreach (var row in DatasManager.Gets<MCVPreTaskData>()
            .Where(row => repairs.RoomsInfo.TrueForAll(room => room.Id != row.ID)))
        {
            repairs.RoomsInfo.Add(new()
            {
                Id = row.ID,
                RoomId = row.UnlockRoom,
                CurStatus = row.UnlockCond < 0 ? EPreCarRoomState.Open : EPreCarRoomState.NotOpen,
            });
        }

        // Worked out on each call, so the list empties as soon as no more pieces are needed.
        repairs.StageIds = RepairPieces.AreNeeded(player)
            ? string.Join(',', DatasManager.Gets<StageData>()
                .Where(stage => stage.SceneType == SceneType.MobileBasePreMission).Select(stage => stage.ID))
            : "";
        return repairs;
    }
}
