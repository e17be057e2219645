namespace Tideward.Server;

/// <summary>The entry limits of a stage, judged as the chapter page judges them before it offers the start.</summary>
internal static class StageLimits
{
    public const int AllStars = 0b111;

    public static int StarsOf(int sent) => sent & AllStars;

    /// <summary>Why she may not enter; <see cref="ErrorCode.OK"/> when she may.</summary>
    public static ErrorCode Judge(Player player, StageData stage)
    {
        if (stage.AreaID == 0)
            return ErrorCode.OK;
        if (player.All<ProtoArea>().Find(stage.AreaID) is not { } area)
            return ErrorCode.AreaNotOpen;
        if (player.HasWon(stage.ID))
            return ErrorCode.OK;
        if (stage.SceneType == SceneType.StoryMission && !area.AreaBlock.Contains(stage.AreaBlockID))
            return ErrorCode.AreaNotOpen;
        if (stage.SceneType != SceneType.GuideMission && stage.PreScene != 0 && !player.HasWon(stage.PreScene))
            return ErrorCode.PreStageNotComplete;
        if (player.Profile.GetTaskCompletePercent(stage.AreaID) < stage.NeedProbe
            || player.StarsIn(stage.AreaID) < stage.NeedStars)
            return ErrorCode.MissionNotOpen;
        return JudgeLimit(player, stage);
    }

    public static int StarsIn(this Player player, int areaId) => player.All<ProtoStage>()
        .Where(record => DatasManager.TryGet1<StageData>(record.Id) is { SceneType: SceneType.StoryMission } row
            && row.AreaID == areaId)
        .Sum(record => int.PopCount(record.StarMark));

    private static ErrorCode JudgeLimit(Player player, StageData stage)
    {
        var profile = player.Profile;
        var needed = stage.GetLimitValues();
        int[] lines = [profile.AttackLevel, profile.DefenceLevel, profile.ProtectLevel, profile.LeaderLevel];
        return stage.GetLimitType switch
        {
            GetLimitType.Bounty when player.CountOf(ItemIds.Bounty) < needed[0] => ErrorCode.BountyPointNotEnough,
            GetLimitType.PlayerLevel when profile.Level < needed[0] => ErrorCode.PlayerLevelLimit,
            >= GetLimitType.AttackLevel and <= GetLimitType.LeaderLevel and var line
                when lines[line - GetLimitType.AttackLevel] < needed[0] => ErrorCode.MissionLevelLimit,
            GetLimitType.AllLevels when needed.Length == 1 && lines.Min() < needed[0] => ErrorCode.MissionLevelLimit,
            GetLimitType.AllLevels when lines.Zip(needed).Any(line => line.First < line.Second) => ErrorCode.MissionLevelLimit,
            GetLimitType.TotalPower when player.TeamPowers().Take(needed[0]).Sum() < needed[^1] => ErrorCode.BattlePowerNotEnough,
            _ => ErrorCode.OK,
        };
    }
}
