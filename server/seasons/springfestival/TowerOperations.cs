/*
 * Answers the player's requests about the New Year tower. A battle has two halves:
 * TowerBattleStart checks stage and energy and opens the fight, and TowerBattleEnd later takes the
 * price of a win, pays the extra drops and lets TowerClimb note the progress. Sweeps run beside
 * this through TowerSweep, begun by one request and collected by another. The methods that change
 * the tower work on the player's ProtoTower and ProtoTowerStage records, which are there only
 * while the season runs, so they ask TowerClimb.Of or Season.IsRunning first. Points won in
 * battles or by achievements go through TowerClimb.CountPoints, so that the ranking sees them.
 */
namespace Tideward.Server;

/// <summary>The New Year tower's battles, its energy, and what it gives.</summary>
[Operations]
internal static class TowerOperations
{
    /// <summary>Nothing when no tower stands: its page says so by itself.</summary>
    public static void GetTowerInfo(Player player)
    {
        player.SendAll<ProtoTower>();
        player.SendAll<ProtoTowerStage>();
    }

    public static void GetTowerStageInfo(Player player) => player.SendAll<ProtoTowerStage>();

    /// <summary>Energy and coupons are used up by a win alone.</summary>
    public static void TowerBattleStart(Player player, RequestOperation request)
    {
        var (_, progress) = TowerClimb.Of(player);
        var (floor, stage) = (TowerClimb.FloorOf(request.I32_1), Refusal.UnlessRow<StageData>(request.I32_2));
        TowerClimb.CheckOpen(progress, floor, stage.ID);
        // Adding nothing still works out the energy up to this moment and stores it. Without this
        // step the check below would compare the price with an old amount.
        TowerClimb.AddEnergy(player, 0);
        Refusal.If(player.Only<ProtoTower>().TowerEnergy < floor.CostOf(stage.ID), ErrorCode.TowerEnergyLeak);
        Fight.Begin(player, stage, request.I32_3, Fight.PilotsOf(player, request.I32_4));
    }

    /// <summary>The tower may be gone by now. Then the battle is paid, and nothing else happens.</summary>
    public static void TowerBattleEnd(Player player, RequestOperation request)
    {
        // Stage and drops are read before Fight.End runs, because the steps after it still need
        // them. Without a fight the stage is 0.
        var (stage, drops) = (player.Ledger.Fight?.StageId ?? 0, player.Profile.Battle_Drops);
        var floor = FestivalTower.FloorWith(stage) ?? throw new Refusal(ErrorCode.NotInBattle);
        if (!Season.IsRunning(player, FestivalTower.EventRow))
        {
            Fight.End(player, request);
            return;
        }

        // CountPoints compares the points owned before and after this block, so those from the
        // fight and from the coupons both reach TowerPoint. Grants moved out of the block would
        // not count.
        TowerClimb.CountPoints(player, () =>
        {
            // This leaves only the block: energy, coupons and progress stay as they are, and
            // CountPoints still adds up what Fight.End itself has paid.
            if (!Fight.End(player, request))
                return;
            // The price was only checked at the start. If less is left by now, AddEnergy stops at
            // zero and the win still counts.
            TowerClimb.AddEnergy(player, -floor.CostOf(stage));
            // Each coupon used grants the noted drops once more, so 2 coupons bring them two more
            // times.
            for (var more = UseCoupons(player, floor, stage); more > 0; more--)
                Drops.Grant(player, drops);
            TowerClimb.Climb(player, floor, stage);
        });
    }

    /// <summary>
    /// Only stores the wish, from 0 to MostCoupons. No coupon is taken here, and UseCoupons
    /// compares the number with what the player owns again at each win.
    /// </summary>
    public static void SetupUsedAwardTicketNum(Player player, RequestOperation request)
    {
        var (tower, _) = TowerClimb.Of(player);
        Refusal.If(request.I32_1 is < 0 or > FestivalTower.MostCoupons, ErrorCode.MultiAwardTicketLimit);
        Refusal.If(player.CountOf(FestivalTower.MutipleCouponItemIndex) < request.I32_1, ErrorCode.ItemNumNotEnough);
        tower.UsedAwardTicketNum = request.I32_1;
        player.Send(tower);
    }

    public static void RecoverTowerEnergy(Player player)
    {
        // Called for its refusal alone, so that no diamonds are paid when no tower stands.
        TowerClimb.Of(player);
        player.Pay(Goods.Diamonds(FestivalTower.RefillPrice));
        // The refill comes on top of what is left, and AddEnergy sets no upper limit: a player
        // with 30 then holds 30 more than MaximumPower.
        TowerClimb.AddEnergy(player, FestivalTower.MaximumPower);
    }

    public static void SweepOutTowerStage(Player player, RequestOperation request)
    {
        // TowerSweep.Begin does not check the number of runs itself, though it multiplies energy,
        // coupons and time by it. It does check the stage, and takes the whole price at once.
        Refusal.If(request.I32_3 is < 1 or > TowerSweep.MostRuns, ErrorCode.ParamError);
        TowerSweep.Begin(player, TowerClimb.FloorOf(request.I32_1), request.I32_2, request.I32_3, request.Bool_1);
    }

    public static void CheckSweepOutClear(Player player)
    {
        var (_, progress) = TowerClimb.Of(player);
        // Stage 0 marks that no sweep is under way. TowerSweep.Finish sets it back to 0 after
        // paying, so a second request ends here.
        Refusal.If(progress.AutoBattleStageId == 0, ErrorCode.SweepInfoNotExists);
        Refusal.If(progress.AutoBattleStopTS > player.Now.Milliseconds, ErrorCode.SweepOutNotComplete);
        TowerSweep.Finish(player);
    }

    /// <summary>The two properties that each boss floor has today.</summary>
    public static void GetTowerBossProperty(Player player) => player.Send(new ProtoTowerBossProperty
    {
        BossProperty = FestivalTower.Floors
            .Where(floor => floor.SpringFestivalTierStageType != SpringFestivalTierStageType.Normal)
            .ToDictionary(floor => floor.ID, floor => string.Join(',', PropertiesOf(floor, player.Now.Day))),
    });

    /// <summary>Exchanges a boss of the top floor for its next easier variant.</summary>
    public static void RefreshFinalBossStage(Player player, RequestOperation request)
    {
        var (_, progress) = TowerClimb.Of(player);
        // The request names the boss by the StageId of its row, which stays the same whichever
        // variant is up now.
        var boss = progress.BossesLeft().Select(left => left.Place).FirstOrDefault(place => place.StageId == request.I32_1)
            ?? throw new Refusal(ErrorCode.CurStageIsNotFinalStage);
        // The stored number is an index into StageIds. With three variants, 0 and 1 may move on,
        // while 2 is the last and is refused.
        Refusal.If(progress.FinalBossStageExpandInfo[boss.StageId] + 1 >= boss.StageIds.Length, ErrorCode.OverTheLimit);
        player.Pay(new Goods(FestivalTower.EasierBossItem, 1));
        progress.FinalBossStageExpandInfo[boss.StageId]++;
    }

    public static void CompleteTowerAchievement(Player player, RequestOperation request)
    {
        var (tower, progress) = TowerClimb.Of(player);
        var achievement = DatasManager.TryGet1<SpringFestivalAchievementData>(request.I32_1)
            ?? throw new Refusal(ErrorCode.SpringFestivalAchievementNotExist);
        // TowerSeason.Reached makes the same test at the season's end, so an id noted in
        // ClearAchievementIds is paid neither again here nor there.
        Refusal.If(
            !achievement.IsReached(tower, progress) || tower.ClearAchievementIds.Contains(achievement.ID),
            ErrorCode.SpringFestivalAchievementCondLeak);
        tower.ClearAchievementIds.Add(achievement.ID);
        TowerClimb.CountPoints(player, () => player.ReceiveAll(Goods.In(achievement.ItemReward)));
    }

    public static void FreshTowerShop(Player player)
    {
        TowerClimb.Of(player);
        Refusal.If(!FestivalTower.IsShopPicked(player.Bought), ErrorCode.OverTheLimit);
        player.Pay(Goods.Diamonds(FestivalTower.ShopRefreshCost));
        // Forgets the purchases limited by the festival, so those goods can be bought again. Goods
        // with another kind of limit keep their records.
        TowerShop.Refresh(player);
    }

    /// <summary>As many as the player has set, and still owns. Extra stages take none, except for the last boss.</summary>
    private static int UseCoupons(Player player, SpringFestivalTowerData floor, int stage)
    {
        if (floor.ExtraStageIds.Contains(stage) && !floor.IsTop())
            return 0;
        var coupon = FestivalTower.MutipleCouponItemIndex;
        // With 5 set and 3 owned, 3 are used. The set number itself stays at 5 for the next win.
        var used = Math.Min(player.Only<ProtoTower>().UsedAwardTicketNum, player.CountOf(coupon));
        player.Pay(new Goods(coupon, used));
        return used;
    }

    /// <summary>Two of different groups.</summary>
    private static IEnumerable<int> PropertiesOf(SpringFestivalTowerData floor, int day)
    {
        // The dice are made from the day and the tier alone; nothing about the player goes in.
        var dice = Dice.Of(day, floor.Tier);
        var groups = DatasManager.Gets<SpringFestivalPropertyData>().GroupBy(property => property.GroupIndex).ToArray();
        dice.Shuffle(groups);
        // The first two groups after the shuffle give one property each. The draw happens while
        // the result is read, so reading it twice would roll the dice again.
        return groups.Take(2).Select(group => group.ElementAt(dice.Next(group.Count())).ID);
    }
}
