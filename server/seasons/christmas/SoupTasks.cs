namespace Tideward.Server;

/// <summary>Three tasks a day, each for a die: one from every group.</summary>
[CountsDeeds]
internal static class SoupTasks
{
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        if (!Season.IsRunning(player, SoupBoard.EventRow) || KindOf(deed, what) is not (not ChristmasTaskType.None and var kind))
            return;
        foreach (var task in player.All<ProtoChristmasMission>())
        {
            if (DatasManager.TryGet1<ChristmasTaskData>(task.Id) is { } row && row.ChristmasTaskType == kind)
                (task.Process, task.RewardState) = Errands.Move((short)task.Process, task.RewardState, amount, row.ExParam);
        }
    }

    /// <summary>One task of each group that she can do, and another than she has now if there is one.</summary>
    public static void Draw(Player player)
    {
        var tasks = player.All<ProtoChristmasMission>();
        var known = tasks.Select(task => task.Id).ToHashSet();
        tasks.RemoveAll(_ => true);
        foreach (var group in DatasManager.Gets<ChristmasTaskData>().GroupBy(task => task.TaskGroup))
        {
            var fitting = group.Where(task => HasWork(player, task)).ToList();
            var fresh = fitting.FindAll(task => !known.Contains(task.ID));
            if (player.Dice.Draw(fresh.Count > 0 ? fresh : fitting, _ => 1) is { } drawn)
                tasks.Add(new() { Id = drawn.ID });
        }
    }

    /// <summary>What the player has earned and not taken yet. She loses no die because she has not fetched it.</summary>
    public static IEnumerable<Goods> Reached(Player player) => player.All<ProtoChristmasMission>()
        .Where(task => task.RewardState == RewardGetState.Completed)
        .SelectMany(task => Goods.In(DatasManager.TryGet1<ChristmasTaskData>(task.Id)?.Award ?? []));

    /// <summary>Strengthening and lessons come to an end. All else they ask for is open to whoever has come as far as the soup.</summary>
    private static bool HasWork(Player player, ChristmasTaskData task) => task.ChristmasTaskType switch
    {
        ChristmasTaskType.EnhancePart => Errands.HasWork(player, DailyMissionType.EnhanceParts, task.ExParam),
        ChristmasTaskType.UpgradePilotSkill => player.All<ProtoGirl>().SelectMany(pilot => pilot.SkillLeveList.Values)
            .Sum(level => MultiLevelDatasUtils.MaxSkillLevel - level) >= task.ExParam,
        _ => true,
    };

    private static ChristmasTaskType KindOf(Deed deed, int what) => deed switch
    {
        Deed.PieceBuilt => ChristmasTaskType.DevelopEquipment,
        Deed.PilotRecruited => ChristmasTaskType.RecruitPilot,
        Deed.VoyageFinished => ChristmasTaskType.ExpeditionSuccess,
        Deed.PieceDismantled => ChristmasTaskType.DismantleEquipment,
        Deed.SkillRaised => ChristmasTaskType.UpgradePilotSkill,
        Deed.PieceStrengthened => ChristmasTaskType.EnhancePart,
        Deed.RecruitHurried => ChristmasTaskType.QuickRecruit,
        Deed.BuildHurried => ChristmasTaskType.QuickManufacture,
        Deed.EnemyDefeated => ChristmasTaskType.KillEnemies,
        Deed.PilotStarred => ChristmasTaskType.StarUp,
        Deed.StageWon when DatasManager.TryGet1<StageData>(what) is { } stage => StageKind.Of(stage).Errand switch
        {
            DailyMissionType.DungeonMissions => ChristmasTaskType.DedicatedMechaStage,
            DailyMissionType.BountyMissions => ChristmasTaskType.BountyMission,
            DailyMissionType.UrgentMissions => ChristmasTaskType.UrgentMission,
            _ => ChristmasTaskType.None,
        },
        _ => ChristmasTaskType.None,
    };
}
