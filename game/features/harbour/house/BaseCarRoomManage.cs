namespace Tideward.Features.Harbour;

/// <summary>
/// The rooms of the house, each at its place in the drawn hull: three floors of six with a lift in their middle, and the bridge
/// on the deck above it. Of the seven places of a floor the first is the bow, where nothing is built.
/// </summary>
public sealed class BaseCarRoomManage : Component
{
    private const int PlacesOnFloor = 7, Floors = 3;
    private const float Lift = 43.3f;

    /// <summary>How far the floor of a room lies above its lower edge.</summary>
    private const float FloorHeight = 13.7f;

    /// <summary>How much smaller than the rooms the house is drawn.</summary>
    private const float Scale = 0.57f;

    private static readonly Vector2 Room = new(205.2f, 114);

    /// <summary>The lower left corner of the lowest room, from the middle of the picture.</summary>
    private static readonly Vector2 Corner = new(-666.9f, -199.5f);

    private static readonly Vector2 Bridge = new(LiftX, 209.7f);

    public readonly List<BaseCarRoom> roomList = [];

    private readonly Dictionary<int, BaseCarRole> roles = [];
    private readonly List<HouseDoor> ways = [];

    [Part] private BaseCarRoom room = null!;
    [Part] private Node rooms = null!, crew = null!, doors = null!, hints = null!;
    [Part] private HouseDoor door = null!;
    [Part] private RoomHint hint = null!;
    [Part] private BaseCarRole role = null!;
    [Part] private HouseLift lift = null!;

    public event Action<BaseCarRoom>? Chosen;

    /// <summary>Raised when a pilot in a room is tapped.</summary>
    public event Action<BaseCarRoom, int>? Met;

    private static float LiftX => Corner.X + PlacesOnFloor / 2 * Room.X + Lift / 2;

    public BaseCarRoom? At(int pos) => roomList.Find(each => each.roomPos == pos);

    /// <summary>Brings everybody who is on duty to her room. A pilot who was somewhere else walks there.</summary>
    public void ShowCrew()
    {
        var there = new HashSet<int>();
        foreach (var place in roomList)
        {
            if (BaseCarManager.GetMCVRoomDataByRoomPosition(place.roomPos) is not { } room)
                continue;
            var record = BaseCarManager.GetProtoMCVRoomByPos(place.roomPos);
            foreach (var (index, pilot) in (record?.Staff() ?? [.. Helmswoman()]).Index())
            {
                there.Add(pilot.Id);
                if (!roles.TryGetValue(pilot.Id, out var figure))
                {
                    roles[pilot.Id] = figure = UGUITools.CloneUIGameObject(role, crew);
                    figure.lift = lift;
                }

                // A pilot who wants nothing must not block the tap on her room. She can still be met inside.
                figure.touch.Node.Active = BaseCarManager.CheckBubble(pilot.Id) || BaseCarManager.CheckBubbleAward(pilot.Id);
                figure.touch.OnClick = _ => Met?.Invoke(place, pilot.Id);
                figure.Live(pilot, room, record, FloorOf(place), index);
            }
        }

        foreach (var gone in roles.Keys.Except(there).ToList())
        {
            lift.Forget(roles[gone]);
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

        var first = FloorOf(roomList[0]);
        lift.SetUp(crew, new(first.LiftX, first.Height));
        for (var pos = 2; pos <= PlacesOnFloor * Floors; pos++)
        {
            if (pos % PlacesOnFloor is 0 or 1 or PlacesOnFloor / 2 + 1)
                continue;
            var made = UGUITools.CloneUIGameObject(door, doors);
            made.Node.Get<Box>()!.At = PlaceOf(pos) + new Vector2(Room.X, FloorHeight * 2 - Room.Y) / 2;
            ways.Add(made);
        }
    }

    protected override void OnStep()
    {
        foreach (var each in ways)
            each.Mind(roles.Values, Scale);
    }

    /// <summary>No pilot is posted to the bridge, so the first one of the first team looks after it.</summary>
    private static IEnumerable<ProtoGirl> Helmswoman() =>
        DataCenter.Data.Girls.GetValueOrDefault(UGUITools.GetGirlId(1, 0)) is { RoomPos: < 1 } first ? [first] : [];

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
        return new(middle.X / Scale, (middle.Y - Room.Y / 2 + FloorHeight) / Scale, LiftX / Scale);
    }
}
