namespace Tideward.Server;

/// <summary>
/// What the rooms of the harbour are repaired with. A stage that holds such a piece brings some for certain for as long as any room
/// waits for them, so that the house stands after an evening.
/// </summary>
internal static class RepairPieces
{
    private const int AtOnce = 4;

    public static bool AreNeeded(Player player) =>
        !player.Profile.IsCompletedMCVPreTask && player.HasOpened(ButtonOpenType.Base);

    public static IEnumerable<Goods> In(Player player, StageData stage)
    {
        if (Opens(player, stage))
            return ForTheFirstRoom(player);
        if (!AreNeeded(player))
            return [];

        // The errand brings one of each, the place where a piece lies more of it.
        var isErrand = stage.SceneType == SceneType.MobileBasePreMission;
        var repaired = player.Only<ProtoMCVPreTaskActivity>().RoomsInfo
            .Where(room => room.CurStatus >= EPreCarRoomState.Repaired).Select(room => room.Id);
        return DatasManager.Gets<MCVPreTaskData>().ExceptBy(repaired, row => row.ID)
            .SelectMany(row => Goods.In(row.ItemCost).Zip(row.Stage))
            .Where(need => isErrand || need.Second == stage.ID)
            .GroupBy(need => need.First.Id, need => need.First.Count)
            .Select(need => new Goods(need.Key, Math.Min(need.Sum() - player.CountOf(need.Key), isErrand ? 1 : AtOnce)))
            .Where(missing => missing.Count > 0);
    }

    /// <summary>Whoever is called into the house can begin at once. Errands are for the rooms after that.</summary>
    public static IEnumerable<Goods> ForTheFirstRoom(Player player) =>
        Goods.In(DatasManager.Gets<MCVPreTaskData>().First(row => row.UnlockCond < 0).ItemCost)
            .Select(need => need with { Count = need.Count - player.CountOf(need.Id) })
            .Where(missing => missing.Count > 0);

    /// <summary>Whether this win is the one that opens the harbour.</summary>
    private static bool Opens(Player player, StageData stage) => !player.HasOpened(ButtonOpenType.Base)
        && FeatureGates.IsOpen(ButtonOpenType.Base, player.Profile.Level, won => won == stage.ID || player.HasWon(won));
}
