namespace Tideward.Features.Harbour;

/// <summary>
/// The rooms of the house, each at its place in the drawn hull: three floors of six with a lift in their middle, and the bridge on
/// the deck above it. Of the seven places of a floor the first is the bow, where nothing is built.
/// </summary>
public sealed class BaseCarRoomManage : Component
{
    private const int PlacesOnFloor = 7, Floors = 3;
    private const float Lift = 43.3f;

    /// <summary>How far the floor of a room lies above its lower edge.</summary>
    private const float FloorHeight = 13.7f;

    private static readonly Vector2 Room = new(205.2f, 114);

    /// <summary>The lower left corner of the lowest room, from the middle of the picture.</summary>
    private static readonly Vector2 Corner = new(-666.9f, -199.5f);

    private static readonly Vector2 Bridge = new(LiftX, 209.7f);

    public readonly List<BaseCarRoom> roomList = [];

    private readonly Dictionary<int, BaseCarRole> roles = [];

    [Part] private BaseCarRoom room = null!;
    [Part] private Node rooms = null!, crew = null!, doors = null!, hints = null!, door = null!;
    [Part] private RoomHint hint = null!;
    [Part] private BaseCarRole role = null!;

    public event Action<BaseCarRoom>? Chosen;

    /// <summary>Somebody in a room was tapped.</summary>
    public event Action<BaseCarRoom, int>? Met;

    private static float LiftX => Corner.X + PlacesOnFloor / 2 * Room.X + Lift / 2;

    public BaseCarRoom? At(int pos) => roomList.Find(each => each.roomPos == pos);

    /// <summary>Brings everybody who is on duty to her room; who was elsewhere walks there.</summary>
    public void ShowCrew()
    {
        var there = new HashSet<int>();
        foreach (var place in roomList)
        {
            foreach (var (index, pilot) in (BaseCarManager.GetProtoMCVRoomByPos(place.roomPos)?.Staff() ?? []).Index())
            {
                there.Add(pilot.Id);
                if (!roles.TryGetValue(pilot.Id, out var figure))
                    roles[pilot.Id] = figure = UGUITools.CloneUIGameObject(role, crew);
                figure.button.OnClick = _ => Met?.Invoke(place, pilot.Id);
                figure.Live(pilot, place, FloorOf(place), index);
            }
        }

        foreach (var gone in roles.Keys.Except(there).ToList())
        {
            roles[gone].Node.Destroy();
            roles.Remove(gone);
        }
    }

    protected override void OnCreate()
    {
        foreach (var row in DatasManager.Gets<MCVRoomData>().Where(row => row.RoomPos > 0).OrderBy(row => row.RoomPos))
        {
            var made = UGUITools.CloneUIGameObject(room, rooms);
            made.Node.Name = $"Room{row.RoomPos}";
            made.Node.Get<Box>()!.At = PlaceOf(row.RoomPos);
            made.SetUp(row, UGUITools.CloneUIGameObject(hint, hints));
            made.button.OnClick = _ => Chosen?.Invoke(made);
            roomList.Add(made);
        }

        for (var pos = 2; pos <= PlacesOnFloor * Floors; pos++)
        {
            if (pos % PlacesOnFloor is not (0 or 1 or PlacesOnFloor / 2 + 1))
                UGUITools.CloneUIGameObject(door, doors, PlaceOf(pos) + new Vector2(Room.X, FloorHeight * 2 - Room.Y) / 2);
        }
    }

    private static Vector2 PlaceOf(int pos)
    {
        if (pos == BaseCarManager.jianqiaoPos)
            return Bridge;
        var (floor, column) = ((pos - 1) / PlacesOnFloor, (pos - 1) % PlacesOnFloor - 1);
        var lift = column >= PlacesOnFloor / 2 ? Lift : 0;
        return Corner + new Vector2((column + 0.5f) * Room.X + lift, (Floors - floor - 0.5f) * Room.Y);
    }

    private static RoomFloor FloorOf(BaseCarRoom place)
    {
        var middle = place.Node.Get<Box>()!.At;
        return new(middle.X, middle.Y - Room.Y / 2 + FloorHeight, LiftX);
    }
}

/// <summary>Where one stands in a room, and where the lift is that leads there.</summary>
public readonly record struct RoomFloor(float Middle, float Height, float LiftX);
