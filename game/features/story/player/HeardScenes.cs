namespace Tideward.Features.Story;

/// <summary>
/// A player who fights a stage again has already heard the scenes before and during its battle, and does not hear them twice.
/// Once the stage is won, its script says which of them come back.
/// </summary>
public static class HeardScenes
{
    private const int FirstOfSeasons = 920000, ScenesASeason = 100;

    public static bool IsKnown(StageData stage, int scene) =>
        LocalUserStorage.heardScenes.Contains(scene) && !DataTools.JudgeStageComplate(stage.ID);

    /// <summary>The same for a scene that does not come back after the win either.</summary>
    public static bool IsOver(StageData stage, int scene) => DataTools.JudgeStageComplate(stage.ID) || IsKnown(stage, scene);

    /// <summary>The season comes again, and tells its story anew.</summary>
    public static void Forget(ActivityListData season) => LocalUserStorage.heardScenes.RemoveAll(scene => SeasonOf(scene) == season.ID);

    public static void Note(StageData stage, int scene)
    {
        var isSkipped = stage.ID == LocalUserStorage.skipStoryBossStageID;
        if (isSkipped || !LocalUserStorage.init || DataTools.JudgeStageComplate(stage.ID) || IsKnown(stage, scene))
            return;
        LocalUserStorage.heardScenes.Add(scene);
        LocalUserStorage.Flush();
    }

    /// <summary>The scenes of a season are numbered by its row.</summary>
    private static int SeasonOf(int scene) => (scene - FirstOfSeasons) / ScenesASeason;
}
