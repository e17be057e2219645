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

    /// <summary>The levels to come of the base that ask for this room, while no other one is as good for them.</summary>
    public static List<int> LevelsThatNeed(ProtoMCVRoom room)
    {
        var best = Model.MCVRoomsDic.Values.Where(other => other != room && other.RoomID == room.RoomID)
            .Select(other => other.RoomLevel).DefaultIfEmpty().Max();
        return
        [
            .. DatasManager.Gets<MCVCenterData>().Where(level => level.MCVLevel > Model.MCVData?.CurLevel
                && Goods.In(DatasManager.TryGet1<MCVUnlockData>(level.UnlockCond)?.RoomCondition ?? new int[0, 2])
                    .Any(need => need.Id == room.RoomID && best < Math.Min(need.Count, room.RoomLevel)))
                .Select(level => level.MCVLevel),
        ];
    }

    /// <summary>
    /// What the radio will tell with an order: something that the player has not heard yet, or else what she has heard longest ago.
    /// </summary>
    public static InformationDesData? GetInformationCfgByOrderID(int orderId)
    {
        var rows = Array.FindAll(DatasManager.Gets<InformationDesData>(), row => row.OrderId == orderId);
        return rows.MinBy(row => Model.MCVData?.HeardStories.LastIndexOf(row.ID));
    }

    public static ItemData? GetMustAwardFirstItemData(int awardId) =>
        DatasManager.Get<MCVAwardData>(awardId) is { } award
        && Goods.In(award.MustAward).Select(goods => goods.Id).ToList() is [var first, ..]
            ? DatasManager.TryGet1<ItemData>(first)
            : null;

    /// <summary>The names of the rooms that make an item.</summary>
    /// <param name="levels">Of the rooms that count.</param>
    public static IEnumerable<string> RoomsThatMake(int item, IEnumerable<MCVUpgradeData> levels)
    {
        var awards = DatasManager.Gets<MCVAwardData>()
            .Where(award => Goods.In(award.MustAward).Any(goods => goods.Id == item) || DatasManager.Gets<MCVAwardGroupData>()
                .Any(extra => extra.GroupId == award.RandomGroupId && extra.ItemID == item))
            .Select(award => award.ID).ToHashSet();
        var groups = DatasManager.Gets<MCVOrderGroupData>()
            .Where(entry => awards.Contains(DatasManager.TryGet1<MCVOrderData>(entry.OrderId)?.AwardId ?? 0))
            .Select(entry => entry.GroupID).ToHashSet();
        return levels
            .Where(level => groups.Contains(level.OrderGroupID)
                || DatasManager.TryGet1<MCVRoomFunctionData>(level.ProduceFunction)?.ProduceItemId == item)
            .Select(level => level.RoomID).Distinct().Select(DatasManager.TryGet1<MCVRoomData>).OfType<MCVRoomData>()
            .Select(room => room.RoomName);
    }

    /// <summary>What can be made in a room: the ideas of the drawing office, or the orders that its level allows.</summary>
    public static IEnumerable<MCVOrderData> OrdersFor(ProtoMCVRoom room)
    {
        return room.ProduceOrderInfo?.OrderConfIds is { Count: > 0 } ideas
            ? ideas.Values.SelectMany(group => group).Select(DatasManager.TryGet1<MCVOrderData>).OfType<MCVOrderData>()
            : OrdersOf(room.LevelRow()?.OrderGroupID ?? 0);
    }

    /// <summary>
    /// What a room will be able to make later, with the room and the level where that begins: its own further levels first, then
    /// what it can be rebuilt into.
    /// </summary>
    public static Dictionary<MCVOrderData, (MCVRoomData Room, int Level)> LaterOrdersFor(ProtoMCVRoom room)
    {
        var now = OrdersFor(room).ToHashSet();
        var later = new Dictionary<MCVOrderData, (MCVRoomData Room, int Level)>();
        var kinds = new List<int> { room.RoomID };
        for (var index = 0; index < kinds.Count; index++)
        {
            var kind = DatasManager.Get<MCVRoomData>(kinds[index])!;
            for (var level = index == 0 ? room.RoomLevel + 1 : 1; BaseRules.LevelRow(kind.ID, level) is { } row; level++)
            {
                foreach (var order in OrdersOf(row.OrderGroupID).Where(order => !now.Contains(order)))
                    later.TryAdd(order, (kind, level));
            }

            kinds.AddRange(GetRebuildTargetList(kind.ID).Select(plan => plan.DesRoom).Except(kinds).ToList());
        }

        return later;
    }

    /// <summary>What an order surely brings in this room, with what the blueprints add.</summary>
    public static IEnumerable<Goods> SureAwardsOf(MCVAwardData award, ProtoMCVRoom room) =>
        SureAwardsOf(award, BaseRules.OrderBonus(room.Row()!, Model.protoTechTree));

    /// <param name="bonus">What the blueprints add, in percent.</param>
    public static IEnumerable<Goods> SureAwardsOf(MCVAwardData award, int bonus) =>
        Goods.In(award.MustAward).Select(goods => goods with { Count = goods.Count + goods.Count * bonus / 100 });

    /// <summary>What may turn up beside the sure awards, and how likely each thing is, in percent.</summary>
    public static IEnumerable<(Goods Goods, int Percent)> ExtrasOf(MCVAwardData award)
    {
        var extras = Array.FindAll(DatasManager.Gets<MCVAwardGroupData>(), entry => entry.GroupId == award.RandomGroupId);
        var whole = extras.Sum(entry => entry.Weight);
        return extras.Select(entry => (
            new Goods(entry.ItemID, entry.ItemNum), Math.Max(1, award.RandomAwardProbability * entry.Weight / whole)));
    }

    /// <summary>What work for that much energy costs a pilot at present.</summary>
    public static int EnergyFor(int work) => BaseRules.WorkEnergy(work, Model.MCVRoomsDic.Values);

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

    /// <summary>What becomes of the work in a room that is about to become another one; empty if there is none.</summary>
    public static string FateOfWork(ProtoMCVRoom room)
    {
        const int handedOver = 10057002;
        return room.Orders().Count > 0 || room.Store().Values.Sum() > 0 ? DataTools.GetLanguageString(handedOver) : "";
    }

    /// <summary>The question before a room goes, with all that was built there.</summary>
    public static string AskForRoom(int question, ProtoMCVRoom room) =>
        $"{DataTools.GetLanguageString(question, room.Row()!.RoomName)}\n{FateOfWork(room)}".TrimEnd();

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
        if (GetOrderNotOverCount(room) == 0)
            return null;
        var whole = TotalTime(room);
        if (room.RunningOrder() is not { } order)
            return whole;
        return room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork
            ? whole - DataTools.DeltaTime(order.StartCountDownTS)
            : GetRoomStopStateDurTime(room.ProduceOrderInfo.LastStopTimestamp, whole, order);
    }

    /// <summary>How much of the present work is done, from 0 to 1; null when nothing is under way.</summary>
    public static float? ShareDone(ProtoMCVRoom room)
    {
        var whole = room.ProduceSourceInfo is { } making ? TimeSpan.FromMilliseconds(making.CurEffectCycle)
            : room.ProduceOrderInfo is not null ? TotalTime(room)
            : GetRestRoomMaxTicks(room).Whole;
        return TimeLeft(room) is { } left && whole > TimeSpan.Zero ? Math.Clamp(1 - (float)(left / whole), 0, 1) : null;
    }

    /// <summary>How long a resource room takes for a cycle, and how much it makes: at present, or if it were working.</summary>
    public static (TimeSpan Cycle, int Yield) PaceOf(ProtoMCVRoom room)
    {
        var (level, kind, staff) = (room.LevelRow()!, room.Row()!, room.Staff());
        var function = DatasManager.Get<MCVRoomFunctionData>(level.ProduceFunction)!;
        return room.ProduceSourceInfo is { CostEnergyFlag: true } making
            ? (TimeSpan.FromMilliseconds(making.CurEffectCycle), BaseRules.Yield(function, making.AddPercent))
            : (TimeSpan.FromMilliseconds(BaseRules.Cycle(level, kind, staff, Model.protoTechTree)),
                YieldWith(room, staff));
    }

    /// <summary>How much a resource room would make in a cycle with these pilots.</summary>
    public static int YieldWith(ProtoMCVRoom room, IReadOnlyCollection<ProtoGirl> staff)
    {
        var function = DatasManager.Get<MCVRoomFunctionData>(room.LevelRow()!.ProduceFunction)!;
        return BaseRules.Yield(
            function, BaseRules.YieldBonus(room.Row()!, function.ProduceItemId, staff, Model.protoTechTree));
    }

    /// <summary>
    /// How long a resource room goes on, and how much it holds then: all that it can, or what its staff has the energy for.
    /// </summary>
    public static (TimeSpan Time, int Stock, bool IsFull) EndOfWork(ProtoMCVRoom room)
    {
        var (level, kind, cost) = (room.LevelRow()!, room.Row()!, room.WorkEnergy());
        var function = DatasManager.Get<MCVRoomFunctionData>(level.ProduceFunction)!;
        var energy = room.Staff().ToDictionary(pilot => pilot, pilot => pilot.Energy);
        var (time, stock) = (TimeSpan.Zero, room.Store().Values.Sum());
        if (room.ProduceSourceInfo is { CostEnergyFlag: true } && stock < function.ProduceLimit)
            (time, stock) = (TimeLeft(room)!.Value, stock + PaceOf(room).Yield);
        while (stock < function.ProduceLimit)
        {
            var able = energy.Keys.Where(pilot => energy[pilot] >= cost).ToList();
            if (able.Count == 0)
                return (time, stock, IsFull: false);
            able.ForEach(pilot => energy[pilot] -= cost);
            time += TimeSpan.FromMilliseconds(BaseRules.Cycle(level, kind, able, Model.protoTechTree));
            stock += YieldWith(room, able);
        }

        return (time, function.ProduceLimit, IsFull: true);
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

    private static IEnumerable<MCVOrderData> OrdersOf(int group) => DatasManager.Gets<MCVOrderGroupData>()
        .Where(row => row.GroupID == group).Select(row => DatasManager.TryGet1<MCVOrderData>(row.OrderId)).OfType<MCVOrderData>();

    /// <summary>The time of all unfinished orders. Those that wait will take as long as the present staff needs.</summary>
    private static TimeSpan TotalTime(ProtoMCVRoom room)
    {
        var staff = room.Staff();
        return TimeSpan.FromMilliseconds(room.Orders().Sum(order => (OrderStatus)order.OrderStatus switch
        {
            OrderStatus.Running => order.OrderCompleteCycle,
            OrderStatus.Waiting when DatasManager.TryGet1<MCVOrderData>(order.OrderID) is { } row =>
                BaseRules.OrderTime(row, room.Row()!, staff),
            _ => 0,
        }));
    }

    extension(ProtoMCVRoom room)
    {
        /// <summary>How much energy the next piece of work costs a pilot.</summary>
        public int WorkEnergy() => EnergyFor(room.ProduceSourceInfo is not null
            ? room.LevelRow()?.EnergyChange ?? 0
            : DatasManager.TryGet1<MCVOrderData>(room.OpenOrder()?.OrderID ?? 0)?.CostEnergy ?? 0);

        public IReadOnlyList<ProtoMCVRoomOrder> Orders() => room.ProduceOrderInfo?.OrderList ?? [];

        public ProtoMCVRoomOrder? RunningOrder() =>
            room.Orders().FirstOrDefault(order => order.OrderStatus == (int)OrderStatus.Running);

        /// <summary>What the room is to make next: the running order, or one that waits for staff or power.</summary>
        public ProtoMCVRoomOrder? OpenOrder() =>
            room.RunningOrder() ?? room.Orders().FirstOrDefault(order => order.OrderStatus != (int)OrderStatus.Done);

        /// <summary>What it has made and the player has not collected.</summary>
        public IReadOnlyDictionary<int, int> Store() => room.ProduceSourceInfo?.haveProduced ?? [];
    }
}
