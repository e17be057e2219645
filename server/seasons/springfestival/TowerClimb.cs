namespace Tideward.Server;

/// <summary>The New Year tower: which of its stages are open to the player, and what a win there changes.</summary>
internal static class TowerClimb
{
    /// <summary>Refuses when no tower stands.</summary>
    public static (ProtoTower Tower, ProtoTowerStage Progress) Of(Player player)
    {
        Refusal.If(!Season.IsRunning(player, FestivalTower.EventRow), ErrorCode.NotInActivityTime);
        return (player.Only<ProtoTower>(), player.Only<ProtoTowerStage>());
    }

    public static SpringFestivalTowerData FloorOf(int tier) =>
        FestivalTower.Floors.FirstOrDefault(floor => floor.Tier == tier) ?? throw new Refusal(ErrorCode.TowerLayerConfLeak);

    /// <summary>Refuses a stage that the floor does not have now, or whose door is closed.</summary>
    public static void CheckOpen(ProtoTowerStage progress, SpringFestivalTowerData floor, int stage)
    {
        var isThere = floor.StageIds.Contains(stage) || floor.ExtraStageIds.Contains(stage)
            || (floor.IsTop() && progress.BossesLeft().Any(boss => boss.Stage == stage));
        Refusal.If(!isThere, ErrorCode.TowerLayerAndStageNotMatch);
        Refusal.If(!progress.IsOpen(floor, stage), ErrorCode.PreTowerLayerNotClear);
        Refusal.If(
            floor.IsTop() && floor.ExtraStageIds.Contains(stage)
                && progress.KillFinalBossNumToday >= FestivalTower.SpringFestivalChallengeTimes,
            ErrorCode.FinalBossCountLimit);
    }

    /// <summary>A negative amount is spent. The player never owes any.</summary>
    public static void AddEnergy(Player player, int amount)
    {
        var tower = player.Only<ProtoTower>();
        var energy = FestivalTower.EnergyOf(tower).At(player.Now.Milliseconds);
        tower.TowerEnergy = int.CreateSaturating(Math.Max(0, (long)energy.Value + amount));
        tower.LastCalcEnergyTime = energy.Since;
    }

    /// <summary>Notes a win. A player who has won all of a floor's stages stands on the next.</summary>
    public static void Climb(Player player, SpringFestivalTowerData floor, int stage)
    {
        var (tower, progress) = (player.Only<ProtoTower>(), player.Only<ProtoTowerStage>());
        if (floor.SpringFestivalTierStageType != SpringFestivalTierStageType.Normal)
            tower.TowerBossCount++;

        if (floor.ExtraStageIds.Contains(stage))
        {
            progress.SuccExtraStageIDs.TryAdd(floor.Tier, []);
            Note(progress.SuccExtraStageIDs[floor.Tier], stage);
            if (!floor.IsTop())
                return;
            if (player.FightCountsFor(time => time.Day))
                progress.KillFinalBossNumToday++;
            progress.IsFinalBossClear = true;
        }
        else if (progress.CurTowerLayer == floor.Tier)
        {
            Note(progress.SuccStageIDs, stage);
            if (floor.IsTop() || floor.StageIds.Except(progress.SuccStageIDs).Any())
                return;
            progress.CurTowerLayer++;
            progress.SuccStageIDs.Clear();
        }
    }

    /// <summary>
    /// Every point that the player is paid also counts for the ranking, which never falls: what she spends of them stays counted.
    /// </summary>
    public static void CountPoints(Player player, Action pay)
    {
        var before = player.CountOf(FestivalTower.PointID);
        pay();
        player.Only<ProtoTower>().TowerPoint += player.CountOf(FestivalTower.PointID) - before;
    }

    private static void Note(List<int> won, int stage)
    {
        if (!won.Contains(stage))
            won.Add(stage);
    }
}
