namespace Tideward.Battles.Flow;

/// <summary>
/// An order to the team stays in force until the player gives another, and she may have given it long ago, for another fight.
/// </summary>
public static class BetterOrder
{
    /// <summary>The order that wins a stage's battle far more often than the one in force. None where it hardly matters.</summary>
    /// <param name="isAutomatic">
    /// The team fights by itself. Then it is known only that gathering costs it what a stage of the story is about, unless that asks
    /// for it.
    /// </param>
    public static GroupActionMode Of(StageData stage, int battle, bool isAutomatic)
    {
        var script = DatasManager.TryGet1<BattleData>(battle)?.BattleCompileID ?? 0;
        if (DatasManager.TryGet1<StagePartData>(script) is not { bestOrder: var best })
            return default;
        var inForce = (GroupActionMode)BattleUI.groupMode;
        if (!isAutomatic)
            return best == inForce ? default : best;
        var isMeasured = stage.SceneType == SceneType.StoryMission && stage.BattleID.FirstOrDefault() == battle;
        return isMeasured && inForce == GroupActionMode.Gather && best != inForce ? GroupActionMode.Normal : default;
    }
}
