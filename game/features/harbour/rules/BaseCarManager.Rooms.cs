namespace Tideward.Features.Harbour;

// Rooms and their orders.
public static partial class BaseCarManager
{
    public static ProtoMCVRoom? GetProtoMCVRoomByPos(int pos) => Model.MCVRoomsDic.GetValueOrDefault(pos);

    public static ProtoMCVRoom? GetProtoMCVRoomByRoomId(int id) =>
        Model.MCVRoomsDic_KeyRoomId.GetValueOrDefault(id)?.FirstOrDefault();

    public static MCVRoomData? GetMCVRoomDataByRoomPosition(int pos) =>
        pos == jianqiaoPos ? DatasManager.Get<MCVRoomData>(jianqiaoId) : GetProtoMCVRoomByPos(pos)?.Row();

    public static MCVRoomData? GetInitMCVRoomDataByRoomPos(int pos) =>
        Array.Find(DatasManager.Gets<MCVRoomData>(), row => row.RoomPos == pos);

    public static MCVUpgradeData? GetMCVUpgradeCfgByPos(int pos) => GetProtoMCVRoomByPos(pos)?.LevelRow();

    public static List<MCVReformData> GetRebuildTargetList(int roomId) =>
        [.. DatasManager.Gets<MCVReformData>().Where(row => row.SrcRoom == roomId)];

    /// <summary>What is heard with an order. It has several rows, and the radio goes through them day by day.</summary>
    public static InformationDesData? GetInformationCfgByOrderID(int orderId)
    {
        var rows = Array.FindAll(DatasManager.Gets<InformationDesData>(), row => row.OrderId == orderId);
        return rows.Length == 0 ? null : rows[Model.ServerLocalTime.DayOfYear % rows.Length];
    }

    public static ItemData? GetMustAwardFirstItemData(int awardId) =>
        DatasManager.Get<MCVAwardData>(awardId) is { } award && Goods.In(award.MustAward).Select(goods => goods.Id).ToList() is [var first, ..]
            ? DatasManager.TryGet1<ItemData>(first)
            : null;

    public static ProtoMCVRoomOrder? GetCurOrderByRoomPos(int pos) => GetProtoMCVRoomByPos(pos)?.RunningOrder();

    public static ProtoMCVRoomOrder? GetOnGoingOrderOrFirst(ProtoMCVRoom room) => room.RunningOrder() ?? room.Orders().FirstOrDefault();

    public static int GetOrderOverCount(ProtoMCVRoom room) => room.Orders().Count(order => order.OrderStatus == (int)OrderStatus.Done);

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

    /// <summary>How long the orders of a room still had to go when it stopped.</summary>
    public static TimeSpan GetRoomStopStateDurTime(long stopTime, TimeSpan total, ProtoMCVRoomOrder order) =>
        order.OrderStatus == (int)OrderStatus.Done ? TimeSpan.Zero
        : order.StartCountDownTS >= stopTime ? total
        : total - TimeSpan.FromMilliseconds(stopTime - order.StartCountDownTS);

    extension(ProtoMCVRoom room)
    {
        public IReadOnlyList<ProtoMCVRoomOrder> Orders() => room.ProduceOrderInfo?.OrderList ?? [];

        public ProtoMCVRoomOrder? RunningOrder() => room.Orders().FirstOrDefault(order => order.OrderStatus == (int)OrderStatus.Running);

        /// <summary>What it has made and nobody has collected.</summary>
        public IReadOnlyDictionary<int, int> Store() => room.ProduceSourceInfo?.haveProduced ?? [];
    }
}
