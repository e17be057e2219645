using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>The New Year tower's settings, and the rules that its pages show and the server enforces.</summary>
public static class FestivalTower
{
    /// <summary>Its row in the registry of events.</summary>
    public const int EventRow = 31;

    /// <summary>The number of its ranking.</summary>
    public const int Ranking = 3;

    public const int MostCoupons = 3;

    public static int PointID => GetSystemId("春节活动积分道具ID");
    public static int MaximumPower => GetSystemId("春节活动体力上限");
    public static int PowerRecoveryItemID => GetSystemId("春节活动体力恢复道具ID");
    public static int PowerRecoveryTime => GetSystemId("春节活动体力恢复秒数");

    /// <summary>In diamonds, for as much energy as the cap.</summary>
    public static int RefillPrice => GetSystemDatas<int>("春节活动体力购买价格")[1];

    public static int SpringFestivalChallengeTimes => GetSystemId("SpringFestivalChallengeTimes");
    public static int MutipleCouponItemIndex => GetSystemId("多倍券道具ID");
    public static int EasierBossItem => GetSystemId("春节活动降低关卡难度道具ID");

    public static int ShopID => GetSystemId("春节活动商店ID");
    public static string RefreshTime => GetSystemData<string>("春节活动商店刷新时间");

    /// <summary>In diamonds, for new goods at once.</summary>
    public static int ShopRefreshCost => GetSystemDatas<int>("春节活动商店刷新消耗")[1];

    /// <summary>The everyday goods, which come again each day, or sooner for diamonds. All others are sold once a season.</summary>
    public static IEnumerable<ShopData> RenewedGoods =>
        DatasManager.Gets<ShopData>().Where(good => good.ShopID == ShopID && good.BuyLimitType == BuyLimitType.SpringFestival);

    /// <summary>Whether the player has bought any of them, so that there is something to renew.</summary>
    public static bool IsShopPicked(Func<int, int> bought) => RenewedGoods.Any(good => bought(good.ID) > 0);

    public static IEnumerable<SpringFestivalTowerData> Floors => DatasManager.Gets<SpringFestivalTowerData>();

    /// <summary>The floor on which this stage is fought. A boss of the top floor has a stage for each of its variants.</summary>
    public static SpringFestivalTowerData? FloorWith(int stage) => Floors.FirstOrDefault(
        floor => floor.StageIds.Contains(stage) || floor.ExtraStageIds.Contains(stage)
            || (floor.IsTop() && DatasManager.Gets<SpringFestivalStageExpandData>().Any(boss => boss.StageIds.Contains(stage))));

    public static Energy EnergyOf(ProtoTower tower) =>
        new(tower.TowerEnergy, tower.LastCalcEnergyTime, MaximumPower, PowerRecoveryTime);

    /// <summary>What the logged-in player has at this moment.</summary>
    public static int EnergyNow => DataCenter.Data.protoTower is { } tower
        ? EnergyOf(tower).At((long)(DataCenter.Data.UTCServerTime - DateTime.UnixEpoch).TotalMilliseconds).Value
        : 0;

    public static int CostOf(this SpringFestivalTowerData floor, int stage) =>
        floor.ExtraStageIds.Contains(stage) ? floor.EXEnergyCost : floor.NormalEnergyCost;

    public static bool IsTop(this SpringFestivalTowerData floor) =>
        floor.SpringFestivalTierStageType == SpringFestivalTierStageType.FinalBoss;

    /// <summary>The bosses of the top floor that are still in the way, each in the strength that it now has.</summary>
    public static IEnumerable<(SpringFestivalStageExpandData Place, int Stage)> BossesLeft(this ProtoTowerStage progress) =>
        from place in DatasManager.Gets<SpringFestivalStageExpandData>()
        where !place.StageIds.Intersect(progress.SuccStageIDs).Any()
        select (place, place.StageIds[progress.FinalBossStageExpandInfo.GetValueOrDefault(place.StageId)]);

    /// <summary>
    /// Whether a stage's door is open: the floor's own once the player has reached it, the extra ones when she stands on a higher
    /// floor, and the last boss when no other boss is left before it.
    /// </summary>
    public static bool IsOpen(this ProtoTowerStage progress, SpringFestivalTowerData floor, int stage) =>
        !floor.ExtraStageIds.Contains(stage) ? progress.CurTowerLayer >= floor.Tier
        : floor.IsTop() ? progress.CurTowerLayer >= floor.Tier && !progress.BossesLeft().Any()
        : progress.CurTowerLayer > floor.Tier;

    public static bool IsWon(this ProtoTowerStage progress, SpringFestivalTowerData floor, int stage) =>
        progress.IsOpen(floor, stage) && (floor.ExtraStageIds.Contains(stage)
            ? progress.SuccExtraStageIDs.GetValueOrDefault(floor.Tier)?.Contains(stage) == true
            : progress.CurTowerLayer > floor.Tier || progress.SuccStageIDs.Contains(stage));

    public static bool IsReached(
        this SpringFestivalAchievementData achievement, ProtoTower tower, ProtoTowerStage progress) =>
        achievement.SpringFestivalActivityType switch
        {
            SpringFestivalActivityType.Integral => tower.TowerPoint >= achievement.SpringFestivalCompleteCount,
            SpringFestivalActivityType.Kill => tower.TowerBossCount >= achievement.SpringFestivalCompleteCount,
            _ => progress.IsFinalBossClear,
        };

    /// <summary>The first and the last place that the prize is for.</summary>
    public static (int First, int Last) Places(this SpringFestivalRankingData prize) =>
        Array.ConvertAll(prize.Ranking.Split(';'), int.Parse) is [var first, var last] ? (first, last) : default;

    public static SpringFestivalRankingData? PrizeOf(int rank) => DatasManager.Gets<SpringFestivalRankingData>().FirstOrDefault(
        prize => prize.SpringFestivalActivityType == SpringFestivalActivityType.Integral
            && prize.Places() is var (first, last) && first <= rank && rank <= last);
}

/// <summary>What is bought for a sweep: energy by the full bowl, and coupons by the pack.</summary>
/// <param name="Diamonds">For both.</param>
public readonly record struct SweepShortfall(int Energy, int Coupons, int Diamonds)
{
    public int Refills => Energy / FestivalTower.MaximumPower;

    /// <param name="runCost">In energy.</param>
    public static SweepShortfall Of(int runs, int runCost, bool withCoupons, int energy, int coupons)
    {
        var bowl = FestivalTower.MaximumPower;
        var refills = (Math.Max(0, runs * runCost - energy) + bowl - 1) / bowl;
        var missing = withCoupons ? Math.Max(0, runs - coupons) : 0;
        var (bought, price) = missing > 0 && Shortfall.PurchaseOf(new(FestivalTower.MutipleCouponItemIndex, missing)) is var (good, packs)
            ? (good.Count * packs, good.Price * packs)
            : default;
        return new(refills * bowl, bought, (refills * FestivalTower.RefillPrice) + price);
    }
}
