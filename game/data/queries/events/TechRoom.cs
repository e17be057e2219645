namespace Tideward.Data;

/// <summary>
/// The waiting room of the guest harbour, as the pages and the server both reckon it. Water raises its level, which brings chairs
/// and orders. An order lies on its chair until its time is up.
/// </summary>
public static class TechRoom
{
    /// <summary>What the record of a chair has in place of an order.</summary>
    public const int NoOrder = -1;

    private const int MostAtOnce = 100;
    private const double ShareLearnt = 0.1;

    public static int HighestLevel => DatasManager.Gets<VestaTechLevelData>().Length;

    /// <summary>The items that can be poured in, from the smallest.</summary>
    public static int[] Water => DataTools.GetSystemDatas<int>("VestaTechExpItem");

    /// <summary>What one item that hurries an order saves.</summary>
    public static TimeSpan Hurry => TimeSpan.FromMinutes(DataTools.GetSystemData<int>("VestaSpeedUp"));

    /// <summary>How far a unit of an event's item goes: water in the room, material in a repair, a gift with a guest.</summary>
    public static int WorthOf(int item) => DatasManager.Get<ItemData>(item)?.UsedGetPara.FirstOrDefault() ?? 0;

    /// <summary>How many a slider takes that stands at this share of its way.</summary>
    public static int Portion(int owned, float share) => (int)(share * Math.Min(owned, MostAtOnce));

    /// <summary>Level and rest after all of the water has been counted. At the top the rest stays and means nothing.</summary>
    public static (int Level, int Exp) Rise(int level, int exp)
    {
        while (level < HighestLevel && NeedAt(level) is > 0 and var need && exp >= need)
            (level, exp) = (level + 1, exp - need);
        return (level, exp);
    }

    /// <summary>What it takes to finish a level; 0 at the top.</summary>
    public static int NeedAt(int level) => DatasManager.TryGet1<VestaTechLevelData>(level)?.Exp ?? 0;

    /// <summary>The water that the room can still take.</summary>
    public static int MissingToTop(ProtoVestaTechRoom room) => room.Level >= HighestLevel
        ? 0
        : Math.Max(0, Enumerable.Range(room.Level, HighestLevel - room.Level).Sum(NeedAt) - room.Exp);

    public static int ChairsAt(int level) => DatasManager.TryGet1<VestaTechLevelData>(level)?.PlaceUnlock ?? 0;

    /// <summary>The level that brings a chair; 0 for one that never comes.</summary>
    public static int LevelOfChair(int place) =>
        DatasManager.Gets<VestaTechLevelData>().FirstOrDefault(row => row.PlaceUnlock >= place)?.ID ?? 0;

    /// <summary>How often an order can still be placed in this season.</summary>
    public static int Left(ProtoVestaTechRoom room, VestaTechData order) =>
        Math.Max(0, order.Times - room.OrderCount.GetValueOrDefault(order.ID));

    /// <summary>How long an order takes that is placed now. At its highest level the room has learnt to be quicker.</summary>
    public static TimeSpan TimeFor(VestaTechData order, int level) =>
        TimeSpan.FromMinutes(order.CostTime) * (level < HighestLevel ? 1 : 1 - ShareLearnt);

    /// <summary>Negative once it is done. Parts of a second that were saved don't count.</summary>
    public static TimeSpan GetOrderRemainingTime(ProtoVestaOrder order, DateTime utc)
    {
        var ends = DateTime.UnixEpoch.AddMilliseconds(order.StartTimestamp)
            .AddMinutes(DatasManager.TryGet1<VestaTechData>(order.OrderID)?.CostTime ?? 0);
        return ends - utc.AddSeconds(order.ReduceTimeLength / 1000).AddSeconds(order.TechEffectReduceTimeLength / 1000);
    }

    /// <summary>More items than this would save nothing.</summary>
    public static int MostHurries(TimeSpan left) => Math.Max(0, (int)Math.Ceiling(left / Hurry));
}
