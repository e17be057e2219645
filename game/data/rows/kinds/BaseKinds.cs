namespace Tideward.Data;

/// <summary>What a room is for. Skills act on rooms of a type.</summary>
public enum EBaseCarRoomType : byte
{
    None = 0,
    eRoomDorm = 1,
    eRoom2 = 2,
    eRoom3 = 3,
    eRoom4 = 4,
    eRoomInfo = 5,
    eRoomBar = 6,
    eRoomLutai = 7,
    eRoomRecycle = 8,
    eRoomProdution = 9,
    eRoomWater = 10,
    eRoomFood = 11,
    eRoomPower = 12,
    eRoomDevelop = 13,
    eCount = 14,
}

/// <summary>Whether pilots rest in a room, fill a store there, or work on orders.</summary>
public enum EBaseCarRoomClassify : byte
{
    eRoomRest = 0,
    eRoomResource = 1,
    eRoomFactory = 2,
    eCount = 3,
}

/// <summary>What a rest room does that others don't.</summary>
public enum RoomTrait : byte
{
    /// <summary>What it does follows from its levels.</summary>
    None,

    /// <summary>Each further sleeper helps the others to sleep.</summary>
    Company,

    /// <summary>A pilot who is alone there sleeps better.</summary>
    Solitude,

    /// <summary>One can sleep there even while the base has run dry.</summary>
    Steady,

    /// <summary>While somebody is there, work anywhere costs less energy.</summary>
    Meals,

    /// <summary>A pilot who wakes up fresh has grown in her main nature.</summary>
    Growth,

    /// <summary>A pilot with less than half of her energy gains more.</summary>
    FirstAid,

    /// <summary>What the pilot gains there counts as work until she wants something.</summary>
    Play,
}

/// <summary>How the work in a room goes.</summary>
public enum EBaseCarRoomProduceStatus : byte
{
    eFree = 0,
    eWork = 1,
    eStop = 2,
    eCount = 3,
}

/// <summary>What is being built at a room or at the whole base.</summary>
public enum MCVBaseStatus : byte
{
    Normal = 0,
    LevelUP = 1,
    Reform = 2,
}

public enum EBaseCarStatus : byte
{
    eNormal = 1,
    eBlue = 2,
    eYellow = 3,
    eOrange = 4,
    eCount = 5,
}

/// <summary>The tabs of the workshop's orders.</summary>
public enum MCVProductionType
{
    All = 0,
    BasicMaterial = 1,
    BuildingMaterial = 2,
    Support = 3,
}

/// <summary>The result of a moment with a pilot.</summary>
public enum BubbleAward
{
    None = 0,
    Item = 1,
    Nature = 2,
    Skill = 3,
}

/// <summary>How far an order has come.</summary>
public enum OrderStatus
{
    Waiting = 0,
    Running = 1,
    Done = 2,
}
