using ProtoBuf;

namespace Tideward.Data;

/// <summary>A room of the base. <c>RoomID</c> is the room's row id, <c>RoomPos</c> its slot in the base.</summary>
[ProtoContract]
public sealed class ProtoMCVRoom : ProtoBase, IStoredRecord
{
    public static string TableName => "mcvroom";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int RoomID { get; set; }
    [ProtoMember(3)] public int RoomLevel { get; set; }
    [ProtoMember(4)] public int RoomPos { get; set; }
    [ProtoMember(5)] public int SrcRoom { get; set; }
    [ProtoMember(6)] public int CurStatus { get; set; }
    [ProtoMember(7)] public int DesRoom { get; set; }
    [ProtoMember(8)] public long StartTimestamp { get; set; }
    [ProtoMember(9)] public Dictionary<int, ProtoMCVDispatchGirlInfo> DispatchedGirls { get; set; } = [];
    [ProtoMember(10)] public int ProduceStatus { get; set; }
    [ProtoMember(11)] public ProtoMCVRoomProduce? ProduceSourceInfo { get; set; }
    [ProtoMember(12)] public ProtoMCVRoomOrderProcess? ProduceOrderInfo { get; set; }
}

/// <summary>When a dispatched pilot entered her room.</summary>
[ProtoContract]
public sealed class ProtoMCVDispatchGirlInfo
{
    [ProtoMember(1)] public long EnterTimestamp { get; set; }
}

/// <summary>
/// A room's resource production: when it last stopped and started, the current cycle, the bonus percent, whether energy was
/// spent, the pilots whose skills applied, and the amount produced per resource id.
/// </summary>
[ProtoContract]
public sealed class ProtoMCVRoomProduce
{
    [ProtoMember(1)] public long LastStopTimestamp { get; set; }
    [ProtoMember(2)] public long LastStartTimestamp { get; set; }
    [ProtoMember(3)] public long CurEffectCycle { get; set; }
    [ProtoMember(4)] public int AddPercent { get; set; }
    [ProtoMember(5)] public bool CostEnergyFlag { get; set; }
    [ProtoMember(6)] public List<int> CostSuccGirlIds { get; set; } = [];
    [ProtoMember(7)] public Dictionary<int, int> haveProduced { get; set; } = [];
}

/// <summary>
/// A room's order processing: when processing last stopped, the orders, and the order row ids offered per order kind.
/// </summary>
[ProtoContract]
public sealed class ProtoMCVRoomOrderProcess
{
    [ProtoMember(1)] public long LastStopTimestamp { get; set; }
    [ProtoMember(2)] public List<ProtoMCVRoomOrder> OrderList { get; set; } = [];
    [ProtoMember(3)] public Dictionary<int, List<int>> OrderConfIds { get; set; } = [];
}

/// <summary>
/// One order in a room's queue: the order's row id, when its countdown began, its completion cycle, the bonus percent, its
/// state, whether energy was spent, the pilots whose skills applied, and the overload chips used.
/// </summary>
[ProtoContract]
public sealed class ProtoMCVRoomOrder
{
    [ProtoMember(1)] public int OrderID { get; set; }
    [ProtoMember(2)] public long StartCountDownTS { get; set; }
    [ProtoMember(3)] public int OrderCompleteCycle { get; set; }
    [ProtoMember(4)] public int AddPercent { get; set; }
    [ProtoMember(5)] public int OrderStatus { get; set; }
    [ProtoMember(6)] public bool CostEnergyFlag { get; set; }
    [ProtoMember(7)] public List<int> CostSuccGirlIds { get; set; } = [];
    [ProtoMember(8)] public int UsedChips { get; set; }

    /// <summary>What the radio heard with it: a row of <see cref="InformationDesData"/>, once it is done.</summary>
    [ProtoMember(9)] public int StoryId { get; set; }
}

/// <summary>The answer of collecting all rooms at once: room id to the drops collected.</summary>
[ProtoContract]
public sealed class ProtoQuickCollectMCV : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, List<DropItem>> DropItemDic { get; set; } = [];
}
