namespace Tideward.Features.Harbour;

/// <summary>How the work in a room is going, with the colour of its lamp.</summary>
public readonly record struct RoomState(string Text, Color Lamp)
{
    /// <summary>Whether it has to stop until the player collects.</summary>
    public bool IsOver => Lamp == BaseCarManager.BASE_CAR_OVER_IMAGE_COLOR;
}

// The two lines about a room that every page shows: how the work is going, and what it is.
public static partial class BaseCarManager
{
    public static readonly Color BASE_CAR_STOP_IMAGE_COLOR = Palette.Coral;
    public static readonly Color BASE_CAR_OVER_IMAGE_COLOR = Palette.Buoy;
    public static readonly Color BASE_CAR_OTHER_STATE_IMAGE_COLOR = Palette.Done;

    private const int Idle = 10013166, OrderDone = 10011086, SavingPower = 10013209;
    private const int NobodyThere = 10013478, NothingLeft = 10013479, AllTired = 10070231;
    private const int Rested = 10013484, Resting = 10013194, RestBroken = 10012400;
    private const int StoreFull = 10013483, Producing = 10013202;
    private const int ToCollect = 10013198;
    private const int CanGoOn = 10051003;

    public static RoomState StateOf(ProtoMCVRoom room) => room.Row()?.RoomFunction switch
    {
        EBaseCarRoomClassify.eRoomRest => GetRestState(room),
        EBaseCarRoomClassify.eRoomResource => GetResourceState(room),
        _ => GetOrderState(room),
    };

    /// <summary>The second line, and the picture that belongs to it.</summary>
    public static (string Text, string Icon) DescriptionOf(ProtoMCVRoom room) => room.Row()?.RoomFunction switch
    {
        EBaseCarRoomClassify.eRoomRest => (GetRestDesc(room), ""),
        EBaseCarRoomClassify.eRoomResource => (GetResourceDesc(room), room.LevelRow()?.ItemShow ?? ""),
        _ => GetOrderDesc(room),
    };

    /// <summary>The base has run dry and is supplied again, so the player can put this room back to work.</summary>
    public static bool WaitsForRestart(ProtoMCVRoom room) =>
        room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eStop && room.DispatchedGirls.Count > 0
        && IsDry && SupplyTip().CanRecover;

    /// <summary>
    /// A room that stands still, as all who work there are tired, while somebody else could. Those for supplies come first.
    /// </summary>
    public static ProtoMCVRoom? RoomThatNeedsAShift => WornOutRooms.FirstOrDefault(HasRelief);

    /// <summary>A free bed, while people stand at work too tired for it and nobody can relieve them.</summary>
    public static ProtoMCVRoom? RoomToSleepIn => !WornOutRooms.Any() || RoomThatNeedsAShift is not null
        ? null
        : Model.MCVRoomsDic.Values.Where(static room => room.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest
            && room.DispatchedGirls.Count < room.LevelRow()?.GirlNumLimit).MinBy(static room => room.RoomID);

    /// <summary>
    /// Makes a supply that won't last the day and of which nothing waits to be collected, and has no people, while somebody could go. In a
    /// base that has run dry only what it lacks to start again is as urgent.
    /// </summary>
    public static ProtoMCVRoom? RoomThatNeedsHands => IsSavingPower ? null : Model.MCVRoomsDic.Values.FirstOrDefault(static room =>
        room is { ProduceSourceInfo: not null, DispatchedGirls.Count: 0 }
        && SupplyFrom(room) is var supply && Uncollected(supply) == 0 && HoursLeft(supply) < (IsDry ? 1 : ManyHours)
        && HasRelief(room));

    /// <summary>
    /// Whom the strip would send there: the most rested, as many as work there now, or to bed those who are too tired for their work.
    /// </summary>
    public static List<ProtoGirl> NextShift(ProtoMCVRoom room)
    {
        var (row, staff) = (room.Row()!, room.Staff());
        return row.RoomFunction == EBaseCarRoomClassify.eRoomRest
            ? [.. staff.Concat(WornOutRooms.SelectMany(Staff).OrderBy(static pilot => pilot.Energy)).Take(room.LevelRow()!.GirlNumLimit)]
            : [.. SortForRoom(ReliefFor(room), row, [], kind: 0, descending: true).Take(Math.Max(1, staff.Count))];
    }

    /// <summary>The supply that is made there; 0 for none.</summary>
    private static int SupplyFrom(ProtoMCVRoom room) =>
        DatasManager.TryGet1<MCVRoomFunctionData>(room.LevelRow()?.ProduceFunction ?? 0)?.ProduceItemId ?? 0;

    private static IEnumerable<ProtoMCVRoom> WornOutRooms => IsDry || IsSavingPower ? [] : Model.MCVRoomsDic.Values
        .Where(static room => HasWork(room) && IsWornOut(room))
        .OrderBy(static room => room.ProduceSourceInfo is null);

    /// <summary>
    /// Whom sleep has not yet given half of her energy would soon be called off again, and never be rested. In a base that has run dry
    /// everybody can help who isn't making supplies, however tired.
    /// </summary>
    private static IEnumerable<ProtoGirl> ReliefFor(ProtoMCVRoom room) => IsDry
        ? Ashore().Where(static pilot => GetProtoMCVRoomByPos(pilot.RoomPos)
            is not { ProduceSourceInfo: not null, ProduceStatus: (int)EBaseCarRoomProduceStatus.eWork })
        : GetGirlListIsFree().Concat(GetGirlListInRest().Where(static pilot => pilot.Energy * 2 >= pilot.EnergyLimit()))
            .Concat(Ashore().Where(static pilot => GetProtoMCVRoomByPos(pilot.RoomPos) is { ProduceOrderInfo.OrderList.Count: 0 }))
            .Where(pilot => pilot.Energy >= room.WorkEnergy());

    private static bool HasRelief(ProtoMCVRoom room) => ReliefFor(room).Any();

    /// <summary>Somebody could work there, if she didn't fight.</summary>
    private static bool HasReliefInATeam(ProtoMCVRoom room) => GetGirlListInTeam().Exists(pilot => pilot.Energy >= room.WorkEnergy());

    /// <summary>What an order room says while it works, when all is done, and when it has nothing to do.</summary>
    private static (int Working, int Done, int Nothing) WordsOf(EBaseCarRoomType room) => room switch
    {
        EBaseCarRoomType.eRoomInfo => (10013197, 10013480, 10013488),
        EBaseCarRoomType.eRoomRecycle => (10012024, 10013477, 10013487),
        EBaseCarRoomType.eRoomDevelop => (10013490, 10013482, 10013491),
        _ => (10012275, 10013481, 10013489),
    };

    private static RoomState GetStateWhenOrderIsNull(ProtoMCVRoom room) =>
        room.ProduceStatus != (int)EBaseCarRoomProduceStatus.eStop ? Calm(Idle)
        : IsSavingPower ? Calm(SavingPower)
        : new(WhyItStands(room), BASE_CAR_STOP_IMAGE_COLOR);

    private static string WhyItStands(ProtoMCVRoom room) => DataTools.GetLanguageString(
        room.DispatchedGirls.Count == 0 ? NobodyThere
        : !IsDry && IsWornOut(room) ? AllTired
        : WaitsForRestart(room) ? CanGoOn
        : NothingLeft);

    /// <summary>What has begun is made by whoever began it, however tired she is. In a room that is full nobody can do anything.</summary>
    private static bool HasWork(ProtoMCVRoom room) => room.ProduceSourceInfo is not null
        ? room.ProduceStatus != (int)EBaseCarRoomProduceStatus.eFree
        : room.RunningOrder() is null && room.OpenOrder() is not null;

    private static bool IsWornOut(ProtoMCVRoom room) =>
        room.Staff() is [_, ..] staff && staff.TrueForAll(pilot => pilot.Energy < room.WorkEnergy());

    private static RoomState GetOrderState(ProtoMCVRoom room)
    {
        if (GetOnGoingOrderOrFirst(room) is not { } order)
            return GetStateWhenOrderIsNull(room);

        var type = room.Row()!.RoomType;
        var places = type == EBaseCarRoomType.eRoomInfo ? room.LevelRow()!.OrderQueueSize : room.Orders().Count;
        var isOver = GetOrderOverCount(room) >= places;
        return (EBaseCarRoomProduceStatus)room.ProduceStatus switch
        {
            EBaseCarRoomProduceStatus.eWork when order.OrderStatus == (int)OrderStatus.Running => Calm(WordsOf(type).Working),
            EBaseCarRoomProduceStatus.eWork or EBaseCarRoomProduceStatus.eStop when isOver => Full(WordsOf(type).Done),
            EBaseCarRoomProduceStatus.eWork => Calm(OrderDone),
            EBaseCarRoomProduceStatus.eStop => GetStateWhenOrderIsNull(room),
            _ => Calm(Idle),
        };
    }

    private static RoomState GetRestState(ProtoMCVRoom room)
    {
        var isRested = room.Staff().TrueForAll(IsRested);
        return (EBaseCarRoomProduceStatus)room.ProduceStatus switch
        {
            EBaseCarRoomProduceStatus.eWork or EBaseCarRoomProduceStatus.eStop when isRested => Calm(Rested),
            EBaseCarRoomProduceStatus.eWork => Calm(Resting),
            EBaseCarRoomProduceStatus.eStop => new(DataTools.GetLanguageString(RestBroken), BASE_CAR_STOP_IMAGE_COLOR),
            _ => Calm(Idle),
        };
    }

    private static RoomState GetResourceState(ProtoMCVRoom room) =>
        DatasManager.TryGet1<MCVRoomFunctionData>(room.LevelRow()?.ProduceFunction ?? 0) is { } function
            && room.Store().Values.Sum() >= function.ProduceLimit ? Full(StoreFull)
        : room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork ? Calm(Producing)
        : GetStateWhenOrderIsNull(room);

    private static string GetRestDesc(ProtoMCVRoom room)
    {
        var staff = room.Staff();
        var tired = staff.Count(pilot => !pilot.IsRested());
        return staff.Count == 0 ? DataTools.GetLanguageString(10013486)
            : tired == 0 ? DataTools.GetLanguageString(10013195)
            : $"{tired}{DataTools.GetLanguageString(10013485)}";
    }

    private static string GetResourceDesc(ProtoMCVRoom room) => $"{room.Store().Values.Sum()}" + room.Row()?.RoomType switch
    {
        EBaseCarRoomType.eRoomWater => DataTools.GetLanguageString(10013201),
        EBaseCarRoomType.eRoomFood => DataTools.GetLanguageString(10013199),
        EBaseCarRoomType.eRoomPower => DataTools.GetLanguageString(10013200),
        _ => "",
    };

    private static (string Text, string Icon) GetOrderDesc(ProtoMCVRoom room)
    {
        var type = room.Row()!.RoomType;
        if (GetOnGoingOrderOrFirst(room) is not { } order)
            return (DataTools.GetLanguageString(WordsOf(type).Nothing), "");

        var row = DatasManager.Get<MCVOrderData>(order.OrderID);
        var about = type == EBaseCarRoomType.eRoomRecycle && row?.ItemCost is { Length: > 0 } cost
            ? DatasManager.TryGet1<ItemData>(cost[0, 0])
            : GetMustAwardFirstItemData(row?.AwardId ?? 0);
        var text = GetOrderOverCount(room) is > 0 and var done ? $"{done}{DataTools.GetLanguageString(ToCollect)}"
            : type == EBaseCarRoomType.eRoomInfo ? TitleOf(GetInformationCfgByOrderID(order.OrderID)) ?? room.LevelRow()!.ItemText
            : about?.Name ?? "";
        return (text, about?.Icon ?? "");
    }

    private static string? TitleOf(InformationDesData? heard) => heard is null ? null : LanguageTools.GetTextByID(heard.InfoName);

    private static RoomState Calm(int text) => new(DataTools.GetLanguageString(text), BASE_CAR_OTHER_STATE_IMAGE_COLOR);

    private static RoomState Full(int text) => new(DataTools.GetLanguageString(text), BASE_CAR_OVER_IMAGE_COLOR);
}
