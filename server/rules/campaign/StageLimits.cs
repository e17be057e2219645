/*
 * Checks a stage's entry limits in two steps: Judge first asks the stage what the player lacks,
 * then compares team power. AsGuest hands over the player's state as a profile and lookups, and
 * Missions uses it too when choosing what to offer. Stars are kept as three bits, and StarsIn
 * counts them per area.
 */
namespace Tideward.Server;

/// <summary>The entry limits of a stage, judged as the chapter page judges them before it offers the start.</summary>
internal static class StageLimits
{
    public const int AllStars = 0b111;

    /// <summary>
    /// Drops bits above the third: 0b1101 becomes 0b101.
    /// </summary>
    public static int StarsOf(int sent) => sent & AllStars;

    /// <summary>Why the player may not enter; <see cref="ErrorCode.OK"/> when she may.</summary>
    public static ErrorCode Judge(Player player, StageData stage)
    {
        // Only the first lack is reported; the loop never reaches a second.
        foreach (var lack in stage.LackedBy(player.AsGuest()))
        {
            return lack switch
            {
                StageLack.Area or StageLack.Block => ErrorCode.AreaNotOpen,
                StageLack.StageBefore => ErrorCode.PreStageNotComplete,
                StageLack.Limit => CodeOf(stage.GetLimitType),
                _ => ErrorCode.MissionNotOpen,
            };
        }

        // One earlier win lifts the power test, but not the limits above.
        var mayEnter = player.HasWon(stage.ID) || stage.IsStrongEnough(player.TeamPowers());
        return mayEnter ? ErrorCode.OK : ErrorCode.BattlePowerNotEnough;
    }

    public static StageGuest AsGuest(this Player player) => new(
        player.Profile, id => player.All<ProtoArea>().Find(id), player.HasWon, player.StarsIn,
        () => player.CountOf(ItemIds.Bounty));

    /// <summary>
    /// Only story stages count, and a mark of 0b101 gives 2.
    /// </summary>
    public static int StarsIn(this Player player, int areaId) => player.All<ProtoStage>()
        .Where(record => DatasManager.TryGet1<StageData>(record.Id) is { SceneType: SceneType.StoryMission } row
            && row.AreaID == areaId)
        .Sum(record => int.PopCount(record.StarMark));

    private static ErrorCode CodeOf(GetLimitType limit) => limit switch
    {
        GetLimitType.Bounty => ErrorCode.BountyPointNotEnough,
        GetLimitType.PlayerLevel => ErrorCode.PlayerLevelLimit,
        _ => ErrorCode.MissionLevelLimit,
    };
}
