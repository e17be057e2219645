/*
 * Climbs a tower floor by floor while the energy lasts. Arrive asks for the tower's state and
 * settles a recorded sweep, Fight takes the next stage of the current floor, and Spend claims
 * achievements, turns the energy left into one sweep and shops. Fight should be done for the day
 * before Spend, because both draw on the same energy.
 */
namespace Tideward.Harness.Tours;

/// <summary>The New Year tower: up as far as the energy reaches, and a sweep with the rest.</summary>
internal sealed class TowerLife(TourDeeds deeds) : SeasonLife(deeds, FestivalTower.EventRow, FestivalTower.ShopID)
{
    public override IEnumerable<(string Name, bool IsDone)> Tasks => DatasManager.Gets<SpringFestivalAchievementData>()
        .Select(task => (task.SpringFestivalAchieveDesc, task.IsReached(Model.protoTower!, Progress)));

    private static ProtoTowerStage Progress => Model.protoTowerStage!;

    public override void Arrive()
    {
        Deeds.Do(ServerManager.GetTowerInfo());
        if (Progress.AutoBattleStageId != 0)
            Deeds.Do(ServerManager.CheckSweepOutClear());
    }

    public override bool Fight()
    {
        var floor = FestivalTower.Floors.First(floor => floor.Tier == Progress.CurTowerLayer);
        // Below the top, this is the first stage of the floor not yet won, and one must be left.
        // At the top it is the first remaining boss, or the first extra stage once all are beaten.
        var next = !floor.IsTop() ? floor.StageIds.Except(Progress.SuccStageIDs).First()
            : Progress.BossesLeft().Select(left => left.Stage).FirstOrDefault(floor.ExtraStageIds[0]);
        var stage = DatasManager.Get<StageData>(next)!;
        // The checks run in order: without the energy no battle is started, and without a
        // successful start no victory is reported.
        return FestivalTower.EnergyNow >= floor.CostOf(next)
            && Deeds.Do(ServerManager.TowerBattleStart(floor.Tier, next, stage.BattleID[0], TourDeeds.Team))
            && Deeds.Do(ServerManager.TowerBattleEnd(win: true, TourDeeds.AllStars, [], TourDeeds.Foes));
    }

    public override void Spend()
    {
        foreach (var achievement in DatasManager.Gets<SpringFestivalAchievementData>().Where(achievement =>
            achievement.IsReached(Model.protoTower!, Progress) && !Model.protoTower!.ClearAchievementIds.Contains(achievement.ID)))
            Deeds.Do(ServerManager.CompleteTowerAchievement(achievement.ID));
        // Takes the last floor below the current one that can be swept. With 50 energy at 12 a
        // run, that makes 4 runs in one request; with less than 12 it makes 0, and nothing is
        // sent.
        if (FestivalTower.Floors.LastOrDefault(floor => floor.IsCanSweep && floor.Tier < Progress.CurTowerLayer) is { } known
            && FestivalTower.EnergyNow / known.NormalEnergyCost is > 0 and var runs)
            Deeds.Do(ServerManager.SweepOutTowerStage(known.Tier, known.StageIds[^1], runs, useCoupon: false));
        GoShopping();
    }
}
