namespace Tideward.Server;

/// <summary>Stages of the New Year tower that are won again while the player does something else.</summary>
internal static class TowerSweep
{
    public const int MostRuns = 999;

    /// <summary>The player's first team does the sweeping, and learns from it.</summary>
    private const int Team = 1;

    public static void Begin(Player player, SpringFestivalTowerData floor, int stage, int runs, bool withCoupons)
    {
        var (tower, progress) = TowerClimb.Of(player);
        Refusal.If(progress.AutoBattleStageId != 0, ErrorCode.SweepOutActionIsBusying);
        Refusal.If(!floor.IsCanSweep || !floor.StageIds.Contains(stage), ErrorCode.StageCannotSweepOut);
        Refusal.If(!progress.IsWon(floor, stage), ErrorCode.CannotSweepOutUnlockStage);

        TowerClimb.AddEnergy(player, 0);
        var coupons = FestivalTower.MutipleCouponItemIndex;
        var lack = SweepShortfall.Of(runs, floor.NormalEnergyCost, withCoupons, tower.TowerEnergy, player.CountOf(coupons));
        player.Pay(Goods.Diamonds(lack.Refills * FestivalTower.RefillPrice));
        if (withCoupons)
            player.Pay([new Goods(coupons, runs)], buyShortfall: true);
        TowerClimb.AddEnergy(player, lack.Energy - (runs * floor.NormalEnergyCost));

        progress.AutoBattleStageId = stage;
        progress.AutoBattleLayerId = floor.ID;
        progress.AutoBattleNum = runs;
        progress.AutoBattleUseTickets = withCoupons;
        progress.AutoBattleStopTS = (player.Now + TimeSpan.FromSeconds(runs * floor.SweepCycle)).Milliseconds;
    }

    /// <summary>Pays for all runs, and ends the sweep. Does nothing when there is none.</summary>
    public static void Finish(Player player)
    {
        var progress = player.Only<ProtoTowerStage>();
        if (DatasManager.TryGet1<StageData>(progress.AutoBattleStageId) is { } stage)
            TowerClimb.CountPoints(player, () => Fight.Repeat(
                player, stage, progress.AutoBattleNum, [.. Fight.PilotsOf(player, Team)], progress.AutoBattleUseTickets));
        progress.AutoBattleStageId = progress.AutoBattleLayerId = progress.AutoBattleNum = 0;
        progress.AutoBattleStopTS = 0;
        progress.AutoBattleUseTickets = false;
    }
}
