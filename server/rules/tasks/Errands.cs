namespace Tideward.Server;

/// <summary>Counts what a player does for her tasks of the day and of the week.</summary>
[CountsDeeds]
internal static class Errands
{
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        var stage = deed == Deed.StageWon ? DatasManager.TryGet1<StageData>(what) : null;
        var kind = stage is null ? KindOf(deed) : StageKind.Of(stage).Errand;
        if (kind != DailyMissionType.None)
            DailyTasks.Advance(player, kind, amount);
        WeeklyTasks.Advance(player, type =>
            (kind != DailyMissionType.None && type.AsDaily() == kind && type != WeeklyMissionType.RandomTypedMissions)
            || (type == WeeklyMissionType.RandomTypedMissions && stage is not null && StageKind.Of(stage) is MissionStage),
            amount);
    }

    /// <summary>
    /// Whether there is so much of such work for the player. The rooms of the base give nothing before it is repaired, and pieces can
    /// be strengthened only so far.
    /// </summary>
    public static bool HasWork(Player player, DailyMissionType kind, int amount) =>
        (kind.Gate() is not { } gate || player.HasOpened(gate))
        && kind switch
        {
            DailyMissionType.CollectBaseRoomResources => player.Profile.IsCompletedMCVPreTask,
            DailyMissionType.EnhanceParts => player.All<ProtoWidget>().Sum(StepsLeft) >= amount,
            _ => true,
        };

    /// <summary>The state of a task after this much progress.</summary>
    public static (short Process, RewardGetState State) Move(short process, RewardGetState state, int amount, int target)
    {
        var moved = (short)Math.Min((long)process + amount, target);
        return (moved, state == RewardGetState.Uncompleted && moved >= target ? RewardGetState.Completed : state);
    }

    private static int StepsLeft(ProtoWidget piece) =>
        Math.Max((DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0) - piece.StrengthLevel, 0);

    private static DailyMissionType KindOf(Deed deed) => deed switch
    {
        Deed.PilotRecruited => DailyMissionType.Recruit,
        Deed.PieceBuilt => DailyMissionType.Develop,
        Deed.PieceStrengthened => DailyMissionType.EnhanceParts,
        Deed.VoyageFinished => DailyMissionType.Expedition,
        Deed.RoomCollected => DailyMissionType.CollectBaseRoomResources,
        Deed.ExamTaken => DailyMissionType.CoopStages,
        Deed.SaltTowerFought => DailyMissionType.TalentStages,
        _ => DailyMissionType.None,
    };
}
