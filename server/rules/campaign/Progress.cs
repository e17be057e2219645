/*
 * Records wins on stages and opens what lies behind them. RecordWin updates the stage's record,
 * and the first win runs OpenBehind, which opens map blocks and the stages that follow.
 * OpenAllEarned runs the same step for all stages already won, and adds no block twice. A stage
 * record whose CompleteCount is 0 means open but not won.
 */
namespace Tideward.Server;

/// <summary>What a won stage opens. New records are sent with the win, and the chapter map shows their opening once.</summary>
internal static class Progress
{
    public static bool HasWon(this Player player, int stageId) => player.All<ProtoStage>().Find(stageId)?.CompleteCount > 0;

    public static bool HasFinishedStory(this Player player) => player.HasWon(DataTools.LastStage);

    public static void Open(Player player, StageData stage)
    {
        if (stage.SceneType != SceneType.GuideMission)
            player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID });
        else if (!player.HasWon(stage.ID))
            Missions.Offer(player, stage, endTime: 0);
    }

    public static void OpenBlock(Player player, int areaId, int blockId)
    {
        var blocks = player.All<ProtoArea>().FindOrAdd(new() { Id = areaId }).AreaBlock;
        if (!blocks.Contains(blockId))
            blocks.Add(blockId);
    }

    public static void OpenAllEarned(Player player)
    {
        // Copied first, because OpenBehind may add stage records to the collection being read.
        foreach (var won in player.All<ProtoStage>().Where(record => record.CompleteCount > 0).ToList())
        {
            if (DatasManager.TryGet1<StageData>(won.Id) is { } stage)
                OpenBehind(player, stage);
        }
    }

    public static void RecordWin(Player player, StageData stage, int stars)
    {
        var record = player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID });
        // Stars are bits and gather over several wins: 0b001 and later 0b110 make 0b111.
        record.StarMark |= stars;
        record.Losses = 0;
        // Comes after the merge, since StarsIn counts the stored marks.
        Occasions.EarnStars(player, stage.AreaID, player.StarsIn(stage.AreaID));
        player.Profile.LastStageId = stage.ID;
        // The count rises before the test, so the first win passes with 1 and later ones stop
        // here.
        if (++record.CompleteCount > 1)
            return;

        OpenBehind(player, stage);
        if (UnlockedBy(stage).LastOrDefault() is { } unlock)
            player.Profile.NewUnlockMissionId = unlock.ID;
        // Runs after the blocks are opened, so that a new block can be offered bounties at once.
        Missions.Renew(player);
    }

    private static void OpenBehind(Player player, StageData stage)
    {
        foreach (var unlock in UnlockedBy(stage))
            OpenBlock(player, unlock.AreaID, unlock.AreaBlckID);
        foreach (var id in (int[])[stage.NextScene, stage.ProcessID, .. stage.FollowScene])
        {
            if (DatasManager.TryGet1<StageData>(id) is { } next)
                Open(player, next);
        }
    }

    private static IEnumerable<UnlockMissionData> UnlockedBy(StageData stage) =>
        DatasManager.Gets<UnlockMissionData>().Where(unlock => unlock.StageID == stage.ID);
}
