/*
 * Ties the tower to the life of a season. Begin gives the player one ProtoTower and one
 * ProtoTowerStage, on which TowerClimb, TowerSweep and the tower's requests work, and Clear takes
 * both away. Finish and Reached read these records to settle what is still owed, so they must run
 * before Clear.
 */
namespace Tideward.Server;

/// <summary>The New Year tower: ten floors of fights up to the clock, paid for with energy.</summary>
internal sealed class TowerSeason() : Season(FestivalTower.EventRow)
{
    private const int DaysForPrize = 30;

    /// <summary>
    /// The variants of the top floor's bosses stand in a table of their own, so they are added to
    /// the stages that the floors name.
    /// </summary>
    protected override IEnumerable<int> Stages => FestivalTower.Floors.SelectMany(floor => floor.StageIds.Concat(floor.ExtraStageIds))
        .Concat(DatasManager.Gets<SpringFestivalStageExpandData>().SelectMany(boss => boss.StageIds));

    protected override int[] Shops => [FestivalTower.ShopID];
    public override int[] Tokens => [FestivalTower.PointID];

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        // Exactly one record of each kind may exist, since the rest of the tower fetches them with
        // Only. Energy starts full, and its recovery is reckoned from now.
        player.All<ProtoTower>().Add(new()
        {
            TowerEnergy = FestivalTower.MaximumPower,
            LastCalcEnergyTime = player.Now.Milliseconds,
        });
        // Each boss needs its entry from the start, because RefreshFinalBossStage looks it up
        // directly. Index 0 is the first variant in the boss's StageIds.
        player.All<ProtoTowerStage>().Add(new()
        {
            CurTowerLayer = 1,
            FinalBossStageExpandInfo =
                DatasManager.Gets<SpringFestivalStageExpandData>().ToDictionary(boss => boss.StageId, _ => 0),
        });
    }

    /// <summary>
    /// Gives back the day's tries at the last boss, which TowerClimb.CheckOpen limits.
    /// IsFinalBossClear stays.
    /// </summary>
    protected override void NewDay(Player player) => player.Only<ProtoTowerStage>().KillFinalBossNumToday = 0;

    /// <summary>The player has paid for the sweep that is under way, so it still brings her everything.</summary>
    protected override void Finish(Player player)
    {
        // The sweep may still bring points, so it is paid before the rank is looked up.
        TowerSweep.Finish(player);
        AwardRank(player);
    }

    protected override IEnumerable<Goods> Reached(Player player)
    {
        var (tower, progress) = (player.Only<ProtoTower>(), player.Only<ProtoTowerStage>());
        // Nothing is marked as claimed here, so a second call before Clear would return the same
        // goods.
        return DatasManager.Gets<SpringFestivalAchievementData>()
            .Where(row => row.IsReached(tower, progress) && !tower.ClearAchievementIds.Contains(row.ID))
            .SelectMany(row => Goods.In(row.ItemReward));
    }

    protected override void Clear(Player player)
    {
        player.All<ProtoTower>().RemoveAll(_ => true);
        player.All<ProtoTowerStage>().RemoveAll(_ => true);
    }

    private static void AwardRank(Player player)
    {
        // A player who is not in the ranking has rank 0. Mail goes out only if PrizeOf has a prize
        // for the rank and a template carries the season's name.
        var rank = Rankings.Of(player, FestivalTower.Ranking).Find(row => row.Id == player.Id)?.Rank ?? 0;
        if (FestivalTower.PrizeOf(rank) is { } prize
            && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == $"SeasonRank_{FestivalTower.EventRow}") is { } words)
            player.Post(words, Goods.In(prize.RankingAward), DaysForPrize, rank);
    }
}
