namespace Tideward.Data;

/// <summary>A kind of room.</summary>
public sealed class MCVRoomData : BaseData
{
    [Localized] public string RoomName = "";
    public string Resource = "";

    /// <summary>Which panel opens for it: its <see cref="RoomType"/>.</summary>
    public int RoomGroup;

    /// <summary>1: it cannot be demolished.</summary>
    public int IsBaseRoom;

    /// <summary>Where the base brings it; 0 for nowhere.</summary>
    public int RoomPos;

    public EBaseCarRoomClassify RoomFunction;
    [RefersTo(typeof(MCVNatureIdData))] public int RoomNature;

    /// <summary>How much more is done, in percent, for each pilot there whose main nature that is.</summary>
    public int NatureBonus = 10;

    public EBaseCarRoomType RoomType;
    [AssetName] public string RoomImage = "";

    /// <summary>Where its lamps hang: how far from its left edge, and how low, in the pixels of its drawing.</summary>
    public int[,] Lamps = { };

    [Localized] public string RoomDesc = "";
    [AssetName] public string RoomIcon = "";

    /// <summary>What pilots do there when nothing is going on.</summary>
    public string SpecialAct = "";
}

/// <summary>What only one rest room does. Its id is the room's.</summary>
public sealed class MCVRoomTraitData : BaseData
{
    public RoomTrait Trait;

    /// <summary>In percent; for <see cref="RoomTrait.Growth"/> in points.</summary>
    public int Amount;

    [Localized] public string Desc = "";
}

/// <summary>
/// One level of a room: what it gives, and what the step to the next level costs. Its id is the digits of the room followed by
/// those of the level, as <see cref="BaseRules.JoinedId"/> makes them.
/// </summary>
public sealed class MCVUpgradeData : BaseData
{
    [RefersTo(typeof(MCVRoomData))] public int RoomID;
    public int RoomLevel;
    [Cost] public int[,] ItemCost = { };
    [RefersTo(typeof(MCVUnlockData))] public int UnlockCond;

    /// <summary>In minutes.</summary>
    public int TimeCostId;

    [Goods] public int[,] RoomRemoveReturn = { };
    public string RoomSource = "";
    public int GirlNumLimit;

    /// <summary>What the room uses in an hour.</summary>
    [Cost] public int[,] CostSource = { };

    public EBaseCarRoomClassify ProduceType;
    [RefersTo(typeof(MCVRoomFunctionData))] public int ProduceFunction;

    /// <summary>In minutes.</summary>
    public int EffectCycle;

    /// <summary>What a pilot gains in each cycle of a rest room, and spends in each cycle of a resource room.</summary>
    public int EnergyChange;

    /// <summary>An item and how much more of it the base can store.</summary>
    [Cost] public int[] StoreLimit = [];

    public int IsAutoOrder;
    public int OrderGroupID;
    public int AutoOrderGroupID;
    public int OrderQueueSize;
    [AssetName] public string ItemShow = "";
    [Localized] public string ItemText = "";
    [Localized] public string StateShow = "";
    [Localized] public string FunctionUnlock = "";
}

/// <summary>A level of the base, which is that of its bridge: what it gives, and what the step to it costs.</summary>
public sealed class MCVCenterData : BaseData
{
    public int MCVLevel;

    /// <summary>The rooms that it brings.</summary>
    [RefersTo(typeof(MCVRoomData))] public int[] UnlockRoom = [];

    [Cost] public int[,] ItemCost = { };
    [RefersTo(typeof(MCVUnlockData))] public int UnlockCond;

    /// <summary>In minutes.</summary>
    public int TimeCostId;

    /// <summary>How much less power it takes while it saves power, in percent.</summary>
    public int LowCostPercent;
    public int LowPerducePercent;

    /// <summary>What each whole hour of saving power yields.</summary>
    public int ItemNum;

    public int ChipStrogeLimit;
    public int WaterLimit;
    public int FoodLimit;
    public int PowerLimit;
    [Localized] public string FunctionUnlock = "";

    /// <summary>What the base uses in an hour. Rooms add only to the supplies that are named here.</summary>
    [Cost] public int[,] CostSource = { };
}

/// <summary>What one kind of room can be made into. Its id joins the digits of both.</summary>
public sealed class MCVReformData : BaseData
{
    [RefersTo(typeof(MCVRoomData))] public int SrcRoom;
    [RefersTo(typeof(MCVRoomData))] public int DesRoom;
    [Cost] public int[,] ItemCost = { };
    [RefersTo(typeof(MCVUnlockData))] public int UnlockCond;

    /// <summary>Rooms that it does not get along with.</summary>
    [RefersTo(typeof(MCVRoomData))] public int[] OppsiteRoom = [];

    /// <summary>In minutes.</summary>
    public int TimeCostId;

    [Localized] public string FeatureUnlock = "";
}

/// <summary>A condition for building. What is 0 or less asks for nothing.</summary>
public sealed class MCVUnlockData : BaseData
{
    public int PlayerLevel;
    [RefersTo(typeof(GirlData))] public int GirlID;
    public int GirlLevel;
    public int MCVLevel;

    /// <summary>Rows of a room and its level.</summary>
    [RefersTo(typeof(MCVRoomData))] public int[,] RoomCondition = { };
}

/// <summary>What a resource room makes in a cycle, and how much it holds.</summary>
public sealed class MCVRoomFunctionData : BaseData
{
    public int[,] AttrChange = { };
    [Goods] public int ProduceItemId;
    public int ProduceItemNum;
    public int ProduceLimit;
}

public sealed class MCVRoomTypeData : BaseData
{
    public int Toplimit;
}

public sealed class MCVSpeedupData : BaseData
{
    public int TimeLength;
    [Cost] public int[,] ItemCost = { };
}
