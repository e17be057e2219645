namespace Tideward.Server;

/// <summary>The stages that can be won only so often. An attempt is checked at the start and used up by a win.</summary>
internal static class Attempts
{
    /// <summary>The levels of a dungeon from this one on are nightmares, with a reward for the first win of each day.</summary>
    private const int FirstNightmareLevel = 3;

    public static void Restore(Player player)
    {
        var profile = player.Profile;
        profile.PersonalStoryDailyCount = 0;
        profile.MaxPersonalStoryDailyCount = Settings.PilotStoriesPerDay;
        profile.PersonalCopyDailyCount = 0;
        profile.MaxPersonalCopyDailyCount = Settings.DungeonsPerDay;
        foreach (var nightmare in player.All<ProtoNightmareStage>())
        {
            nightmare.DailyCompleteCount = 0;
            nightmare.IsGetFirstCompleteReward = false;
        }
    }

    public static void TurnWeekday(Player player)
    {
        if (StageDay(player).Day <= player.Ledger.StageDay)
            return;

        player.Ledger.StageDay = StageDay(player).Day;
        player.Profile.DailyStage.Clear();
    }

    /// <summary>The weekday line that holds this stage. Refuses when it is closed today.</summary>
    public static DailyStageData OpenLineOf(Player player, int stageId)
    {
        var today = (int)StageDay(player).WallClock.DayOfWeek;
        return DatasManager.Gets<DailyStageData>()
            .FirstOrDefault(line => line.StageID.Contains(stageId) && line.IntoTime.Contains(today))
            ?? throw new Refusal(ErrorCode.NotInActivityTime);
    }

    public static DailyStageCount CountOf(Player player, DailyStageData line)
    {
        player.Profile.DailyStage.TryAdd(line.OpenTime, new() { LeftCount = line.DailyChallenge });
        return player.Profile.DailyStage[line.OpenTime];
    }

    public static void Check(Player player, StageData stage)
    {
        var profile = player.Profile;
        if (IsCountedStory(stage))
            Refusal.If(
                profile.PersonalStoryDailyCount >= profile.MaxPersonalStoryDailyCount, ErrorCode.PersonalStoryDailyCountLimit);
        else if (stage.SceneType == SceneType.PersonalDungeon)
            Refusal.If(profile.PersonalCopyDailyCount >= profile.MaxPersonalCopyDailyCount, ErrorCode.StageChallengeCountLimit);
        else if (stage.SceneType == SceneType.WeekdayDungeon)
            Refusal.If(CountOf(player, OpenLineOf(player, stage.ID)).LeftCount <= 0, ErrorCode.DailyStageHaveNoChallengeTimes);
        else if (stage.SceneType == SceneType.WeeklyDungeon)
            WeeklyStages.Check(player, stage);
    }

    /// <summary>Never refuses: the day may have changed during the battle, and the win counts.</summary>
    public static void UseUp(Player player, StageData stage)
    {
        if (IsCountedStory(stage))
            player.Profile.PersonalStoryDailyCount++;

        if (stage.SceneType == SceneType.PersonalDungeon)
            player.Profile.PersonalCopyDailyCount++;

        var nightmares = DatasManager.Gets<DungeonData>().SelectMany(row => row.DungeonStageGroup.Skip(FirstNightmareLevel));
        if (nightmares.Contains(stage.ID))
            player.All<ProtoNightmareStage>().FindOrAdd(new() { Id = stage.ID }).DailyCompleteCount++;

        if (DatasManager.Gets<DailyStageData>().FirstOrDefault(line => line.StageID.Contains(stage.ID)) is { } line)
        {
            var count = CountOf(player, line);
            count.UsedCount++;
            count.LeftCount--;
        }
    }

    private static bool IsCountedStory(StageData stage) => stage.SceneSubType == SceneSubType.CharacterStoryCount;

    private static Moment StageDay(Player player) => player.Now + -Settings.WeekdayTurn;
}
