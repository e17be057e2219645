namespace Tideward.Features.SpringFestival;

/// <summary>A stage as it hangs in the tower.</summary>
/// <param name="Boss">Its place on the top floor, where it can be exchanged for an easier variant.</param>
public sealed record TowerStage(StageData Stage, SpringFestivalTowerData Floor, SpringFestivalStageExpandData? Boss = null)
{
    public bool IsExtra => Floor.ExtraStageIds.Contains(Stage.ID);

    /// <summary>The last boss of all, whom the player can only meet a few times a day.</summary>
    public bool IsFinal => Floor.IsTop() && IsExtra;

    /// <summary>Whether the bosses of its floor have properties today.</summary>
    public bool HasProperty => Floor.SpringFestivalTierStageType != SpringFestivalTierStageType.Normal;

    /// <summary>Empty until they have been asked for.</summary>
    public List<SpringFestivalPropertyData> Properties =>
    [
        .. (HasProperty ? DataCenter.Data.towerBossProperty.GetValueOrDefault(Floor.ID) ?? [] : [])
            .Select(id => DatasManager.Get<SpringFestivalPropertyData>(id)).OfType<SpringFestivalPropertyData>(),
    ];

    public bool KnowsProperties => !HasProperty || Properties.Count > 0;

    public int Cost => Floor.CostOf(Stage.ID);

    /// <summary>The stages of a floor. On the top one, the bosses that are left and behind them the last.</summary>
    public static List<TowerStage> On(SpringFestivalTowerData floor, bool extra)
    {
        var extras = floor.ExtraStageIds.Select(id => new TowerStage(DatasManager.Get<StageData>(id)!, floor));
        if (!floor.IsTop())
            return [.. extra ? extras : floor.StageIds.Select(id => new TowerStage(DatasManager.Get<StageData>(id)!, floor))];
        var bosses = DataCenter.Data.protoTowerStage!.BossesLeft()
            .Select(boss => new TowerStage(DatasManager.Get<StageData>(boss.Stage)!, floor, boss.Place));
        return [.. bosses, .. extras];
    }
}
