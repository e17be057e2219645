namespace Tideward.Features.Harbour;

// Rooms and their orders.
public static partial class BaseCarManager
{
    public static ProtoMCVRoom? GetProtoMCVRoomByPos(int pos) => Model.MCVRoomsDic.GetValueOrDefault(pos);

    public static ProtoMCVRoom? GetProtoMCVRoomByRoomId(int id) =>
        Model.MCVRoomsDic_KeyRoomId.GetValueOrDefault(id)?.FirstOrDefault();

    public static MCVRoomData? GetMCVRoomDataByRoomPosition(int pos) =>
        pos == jianqiaoPos ? DatasManager.Get<MCVRoomData>(jianqiaoId) : GetProtoMCVRoomByPos(pos)?.Row();

    public static MCVRoomData? GetInitMCVRoomDataByRoomPos(int pos) => BaseRules.FirstRoomAt(pos);

    public static MCVUpgradeData? GetMCVUpgradeCfgByPos(int pos) => GetProtoMCVRoomByPos(pos)?.LevelRow();

    public static List<MCVReformData> GetRebuildTargetList(int roomId) =>
        [.. DatasManager.Gets<MCVReformData>().Where(row => row.SrcRoom == roomId)];

    /// <summary>What the radio plays with an order. There are several rows, and the radio goes through them day by day.</summary>
    public static InformationDesData? GetInformationCfgByOrderID(int orderId)
    {
        var rows = Array.FindAll(DatasManager.Gets<InformationDesData>(), row => row.OrderId == orderId);
        return rows.Length == 0 ? null : rows[Model.ServerLocalTime.DayOfYear % rows.Length];
    }

    public static ItemData? GetMustAwardFirstItemData(int awardId) =>
        DatasManager.Get<MCVAwardData>(awardId) is { } award
        && Goods.In(award.MustAward).Select(goods => goods.Id).ToList() is [var first, ..]
            ? DatasManager.TryGet1<ItemData>(first)
            : null;

    /// <summary>What can be made in a room: the ideas of the drawing office, or the orders that its level allows.</summary>
    public static IEnumerable<MCVOrderData> OrdersFor(ProtoMCVRoom room)
    {
        var ids = room.ProduceOrderInfo?.OrderConfIds is { Count: > 0 } ideas
            ? ideas.Values.SelectMany(group => group)
            : DatasManager.Gets<MCVOrderGroupData>()
                .Where(row => row.GroupID == room.LevelRow()?.OrderGroupID).Select(row => row.OrderId);
        return ids.Select(DatasManager.TryGet1<MCVOrderData>).OfType<MCVOrderData>();
    }

    public static ProtoMCVRoomOrder? GetCurOrderByRoomPos(int pos) => GetProtoMCVRoomByPos(pos)?.RunningOrder();

    public static ProtoMCVRoomOrder? GetOnGoingOrderOrFirst(ProtoMCVRoom room) =>
        room.RunningOrder() ?? room.Orders().FirstOrDefault();

    public static int GetOrderOverCount(ProtoMCVRoom room) =>
        room.Orders().Count(order => order.OrderStatus == (int)OrderStatus.Done);

    public static int GetOrderNotOverCount(ProtoMCVRoom room) => room.Orders().Count - GetOrderOverCount(room);

    /// <summary>The places where something waits to be collected.</summary>
    public static List<int> GetOrderWithSourceRoom()
    {
        var full = BaseRules.Supplies.Where(supply => DataTools.GetItemNum(supply) >= LimitOf(supply)).ToHashSet();
        return [.. Model.MCVRoomsDic.Values.Where(HasSomething).Select(room => room.RoomPos)];

        bool HasSomething(ProtoMCVRoom room) => room.Row()?.RoomFunction switch
        {
            EBaseCarRoomClassify.eRoomResource => room.Store() is { Count: > 0 } store
                && !store.Keys.Any(full.Contains) && store.Values.First() > 0,
            EBaseCarRoomClassify.eRoomFactory => GetOrderOverCount(room) > 0,
            _ => false,
        };
    }

    /// <summary>How much time the orders of a room had left when it stopped.</summary>
    public static TimeSpan GetRoomStopStateDurTime(long stopTime, TimeSpan total, ProtoMCVRoomOrder order) =>
        order.OrderStatus == (int)OrderStatus.Done ? TimeSpan.Zero
        : order.StartCountDownTS >= stopTime ? total
        : total - TimeSpan.FromMilliseconds(stopTime - order.StartCountDownTS);

    /// <summary>
    /// The time until all orders are done, the next supply is made or the last pilot has slept; null when nothing is under way.
    /// </summary>
    public static TimeSpan? TimeLeft(ProtoMCVRoom room)
    {
        if (room.ProduceSourceInfo is { } making)
        {
            if (!making.CostEnergyFlag)
                return null;
            var passed = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
                ? DataTools.DeltaTime(making.LastStartTimestamp)
                : TimeSpan.FromMilliseconds(making.LastStopTimestamp - making.LastStartTimestamp);
            return TimeSpan.FromMilliseconds(making.CurEffectCycle) - passed;
        }

        if (room.ProduceOrderInfo is null)
            return GetRestRoomMaxTicks(room).Left is { Ticks: > 0 } rest ? rest : null;
        if (room.RunningOrder() is not { } order)
            return null;
        var whole = TotalTime(room);
        return room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
            ? whole - DataTools.DeltaTime(order.StartCountDownTS)
            : GetRoomStopStateDurTime(room.ProduceOrderInfo.LastStopTimestamp, whole, order);
    }

    /// <summary>How long a resource room takes for a cycle, and how much it makes: at present, or if it were working.</summary>
    public static (TimeSpan Cycle, int Yield) PaceOf(ProtoMCVRoom room)
    {
        var (level, kind, staff) = (room.LevelRow()!, room.Row()!, room.Staff());
        var function = DatasManager.Get<MCVRoomFunctionData>(level.ProduceFunction)!;
        return room.ProduceSourceInfo is { CostEnergyFlag: true } making
            ? (TimeSpan.FromMilliseconds(making.CurEffectCycle), BaseRules.Yield(function, making.AddPercent))
            : (TimeSpan.FromMilliseconds(BaseRules.Cycle(level, kind, staff, Model.protoTechTree)),
                BaseRules.Yield(function, BaseRules.YieldBonus(function.ProduceItemId, staff, Model.protoTechTree)));
    }

    /// <summary>How long until a resource room is full, at the present pace.</summary>
    public static TimeSpan TimeToFull(ProtoMCVRoom room)
    {
        var limit = DatasManager.Get<MCVRoomFunctionData>(room.LevelRow()!.ProduceFunction)!.ProduceLimit;
        var missing = limit - room.Store().Values.Sum();
        var (cycle, yield) = PaceOf(room);
        return missing <= 0 ? TimeSpan.Zero : cycle * ((missing + yield - 1) / yield) - (cycle - (TimeLeft(room) ?? cycle));
    }

    /// <summary>Whether something must have changed here since the server was last asked.</summary>
    public static bool IsDue(ProtoMCVRoom room)
    {
        if (room.ProduceStatus != (int)EBaseCarRoomProduceStatus.eWork)
            return false;
        if (room.ProduceSourceInfo is { } making)
            return DataTools.DeltaTime(making.LastStartTimestamp).TotalMilliseconds >= making.CurEffectCycle;
        if (room.ProduceOrderInfo is not null)
            return room.RunningOrder() is { } order
                && DataTools.DeltaTime(order.StartCountDownTS).TotalMilliseconds >= order.OrderCompleteCycle;
        return room.Staff().Exists(pilot => !pilot.IsRested()
            && DataTools.DeltaTime(room.DispatchedGirls[pilot.Id].EnterTimestamp).TotalMinutes >= room.LevelRow()?.EffectCycle);
    }

    /// <summary>The time of all unfinished orders, if each takes as long as the current one.</summary>
    private static TimeSpan TotalTime(ProtoMCVRoom room) =>
        TimeSpan.FromMilliseconds((long)(GetOnGoingOrderOrFirst(room)?.OrderCompleteCycle ?? 0) * GetOrderNotOverCount(room));

    extension(ProtoMCVRoom room)
    {
        /// <summary>How much energy the next piece of work costs a pilot.</summary>
        public int WorkEnergy() => room.ProduceSourceInfo is not null
            ? room.LevelRow()?.EnergyChange ?? 0
            : DatasManager.TryGet1<MCVOrderData>(GetOnGoingOrderOrFirst(room)?.OrderID ?? 0)?.CostEnergy ?? 0;

        public IReadOnlyList<ProtoMCVRoomOrder> Orders() => room.ProduceOrderInfo?.OrderList ?? [];

        public ProtoMCVRoomOrder? RunningOrder() =>
            room.Orders().FirstOrDefault(order => order.OrderStatus == (int)OrderStatus.Running);

        /// <summary>What it has made and the player has not collected.</summary>
        public IReadOnlyDictionary<int, int> Store() => room.ProduceSourceInfo?.haveProduced ?? [];
    }
}
