/*
 * Draws what borders a room seen close up: the four places around it, and the roof or keel where
 * the house ends. Places are numbered from 1, seven to a floor from the top; the public Show works
 * out the neighbours' numbers and the private one picks each picture.
 */
namespace Tideward.Features.Harbour;

/// <summary>What lies around a room that is looked at closely: other rooms as they are now, or where the house ends.</summary>
public sealed class RoomNeighbours : Component
{
    private const int PlacesOnFloor = 7, Floors = 3;
    private const string Plates = "house_side";

    [Part] private Image above = null!, below = null!, left = null!, right = null!;
    [Part] private Node roof = null!, keel = null!;

    public void Show(int pos)
    {
        // Place 9 is in column (9 - 1) % 7 = 1, with 2 above, 16 below, 8 to the left and 10 to
        // the right.
        var column = (pos - 1) % PlacesOnFloor;
        var isBridge = pos == BaseCarManager.jianqiaoPos;
        roof.Active = pos <= PlacesOnFloor;
        keel.Active = !isBridge && pos > PlacesOnFloor * (Floors - 1);
        Show(above, pos - PlacesOnFloor, "");
        Show(below, pos + PlacesOnFloor, "");
        // At the edge 0 is passed, or place 8 would get 7, the end of the floor above, as its left
        // neighbour.
        Show(left, column > 0 ? pos - 1 : 0, isBridge ? "" : Plates);
        Show(right, column < PlacesOnFloor - 1 ? pos + 1 : 0, isBridge ? "" : Plates);
    }

    /// <param name="outside">What is there if no room is.</param>
    private static void Show(Image neighbour, int pos, string outside)
    {
        var first = pos == BaseCarManager.jianqiaoPos ? null : BaseCarManager.GetInitMCVRoomDataByRoomPos(pos);
        neighbour.Node.Active = first is not null || outside != "";
        if (first is null)
        {
            neighbour.Sprite = Game.Load<Sprite>(outside);
            return;
        }

        var isRepaired = DataCenter.Data.PreBaseCarRoomDic.Values.Any(room =>
            room.RoomId == first.ID && room.CurStatus >= EPreCarRoomState.Repaired);
        // The room as it is now comes first, then the first form if it is repaired, and otherwise
        // the broken picture.
        var now = BaseCarManager.GetProtoMCVRoomByPos(pos)?.Row() ?? (isRepaired ? first : null);
        neighbour.Sprite = Game.Load<Sprite>(now?.RoomImage ?? BaseCarRoom.BrokenImage(first));
    }
}
