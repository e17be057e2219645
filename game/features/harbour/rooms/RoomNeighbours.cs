namespace Tideward.Features.Harbour;

/// <summary>The rooms around one that is looked at closely, as they are now: whole, or as they were found.</summary>
public sealed class RoomNeighbours : Component
{
    private const int PlacesOnFloor = 7;

    [Part] private Image above = null!, below = null!, left = null!, right = null!;

    public void Show(int pos)
    {
        var column = (pos - 1) % PlacesOnFloor;
        Show(above, pos - PlacesOnFloor);
        Show(below, pos + PlacesOnFloor);
        Show(left, column > 0 ? pos - 1 : 0);
        Show(right, column < PlacesOnFloor - 1 ? pos + 1 : 0);
    }

    private static void Show(Image neighbour, int pos)
    {
        var first = pos == BaseCarManager.jianqiaoPos ? null : BaseCarManager.GetInitMCVRoomDataByRoomPos(pos);
        neighbour.Node.Active = first is not null;
        if (first is null)
            return;
        var isRepaired = DataCenter.Data.PreBaseCarRoomDic.Values.Any(room =>
            room.RoomId == first.ID && room.CurStatus >= EPreCarRoomState.Repaired);
        var now = BaseCarManager.GetProtoMCVRoomByPos(pos)?.Row() ?? (isRepaired ? first : null);
        neighbour.Sprite = Game.Load<Sprite>(now?.RoomImage ?? BaseCarRoom.BrokenImage(first));
    }
}
