using Tideward.Features.Garage;

namespace Tideward.Features.Harbour;

/// <summary>
/// How far the rooms are that have to be repaired before the base opens. Until the player's first visit nothing is known of them.
/// </summary>
public static class Repairs
{
    public static IEnumerable<ProtoMCVPreTaskRoomInfo> Rooms => DataCenter.Data.PreBaseCarRoomDic.Values.OrderBy(room => room.Id);

    /// <summary>The one whose turn it is; null when all are whole.</summary>
    public static ProtoMCVPreTaskRoomInfo? Next =>
        Rooms.FirstOrDefault(room => room.CurStatus is EPreCarRoomState.Open or EPreCarRoomState.Repairing);

    /// <summary>Whether no room is whole yet.</summary>
    public static bool IsUntouched =>
        !DataCenter.Data.User.IsCompletedMCVPreTask && Rooms.All(room => room.CurStatus < EPreCarRoomState.Repaired);

    /// <summary>
    /// Whether something can be done: the player has what the next room takes, or somebody waits there to tell her what that is.
    /// </summary>
    public static bool IsWaiting => !DataCenter.Data.User.IsCompletedMCVPreTask
        && (!Rooms.Any() || (Next is { } room && (room.CurStatus == EPreCarRoomState.Open || HasPartsFor(room))));

    public static bool HasPartsFor(ProtoMCVPreTaskRoomInfo room) =>
        Goods.In(DatasManager.Get<MCVPreTaskData>(room.Id)!.ItemCost).All(cost => cost.IsHeld);
}
