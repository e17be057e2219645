namespace Tideward.Features.Story;

/// <summary>
/// Whoever fights a stage again has heard the scenes before and in its battle, and is not told them twice. Once the stage is won,
/// its script says which of them come back.
/// </summary>
public static class HeardScenes
{
    public static bool IsKnown(StageData stage, int scene) =>
        LocalUserStorage.heardScenes.Contains(scene) && !DataTools.JudgeStageComplate(stage.ID);

    public static void Note(StageData stage, int scene)
    {
        var isSkipped = stage.ID == LocalUserStorage.skipStoryBossStageID;
        if (isSkipped || !LocalUserStorage.init || DataTools.JudgeStageComplate(stage.ID) || IsKnown(stage, scene))
            return;
        LocalUserStorage.heardScenes.Add(scene);
        LocalUserStorage.Flush();
    }
}
