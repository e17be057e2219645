namespace Tideward.Server;

/// <summary>
/// The reporter on the beach: ten days of small tasks, each of which ends with a photo. A missed day waits for the player.
/// </summary>
[CountsDeeds]
internal static class Reporter
{
    public static bool Accept(Player player)
    {
        var isNew = Advance(player, RookieTaskState.WaitAccept, RookieTaskState.Progress);
        Judge(player);
        return isNew;
    }

    /// <summary>The page puts the photo among the goods on show itself.</summary>
    public static void Claim(Player player)
    {
        Refusal.If(!Advance(player, RookieTaskState.Completed, RookieTaskState.Received), ErrorCode.RookieTaskIdNotComplete);
        player.ReceiveAll(Pay(player));
        player.Stow(new(SummerLine.Photo, 1));

        // The last day brings the wall that they make.
        if (TasksOf(DayOf(player) + 1).Length == 0)
            player.Pay(new Goods(SummerLine.Photo, player.CountOf(SummerLine.Photo)));
    }

    /// <summary>A day that is done and not paid yet.</summary>
    public static IEnumerable<Goods> Reached(Player player)
    {
        Judge(player);
        return player.All<ProtoBikiniBackground>().FirstOrDefault() is { FirstState: RookieTaskState.Completed }
            ? [.. Pay(player), new(SummerLine.Photo, 1)]
            : [];
    }

    /// <summary>What the player does before she has looked at the day's tasks counts as well.</summary>
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        var kind = KindOf(deed, what);
        if (kind == BikiniBackgroundType.None)
            return;
        foreach (var task in player.All<ProtoBikiniBackground>())
        {
            var row = DatasManager.TryGet1<BikiniBackgroundData>(task.Id);
            if (row?.BikiniBackgroundType != kind)
                continue;
            task.Process = (int)Math.Min((long)task.Process + amount, row.BikiniTaskPara);
            if (task.Process == row.BikiniTaskPara && task.SecondState == RewardGetState.Uncompleted)
                task.SecondState = RewardGetState.Completed;
        }

        Judge(player);
    }

    /// <summary>Opens that day, unless there is none.</summary>
    public static void Turn(Player player, int day)
    {
        var tasks = TasksOf(day);
        if (tasks.Length == 0)
            return;
        player.All<ProtoBikiniBackground>().RemoveAll(_ => true);
        foreach (var task in tasks)
            player.All<ProtoBikiniBackground>().Add(new() { Id = task.ID });
    }

    public static void BeginDay(Player player)
    {
        Judge(player);
        if (player.All<ProtoBikiniBackground>().FirstOrDefault() is { FirstState: RookieTaskState.Received })
            Turn(player, DayOf(player) + 1);
    }

    private static IEnumerable<Goods> Pay(Player player) =>
        TasksOf(DayOf(player)).SelectMany(task => Goods.In(task.BikiniTaskTarget));

    private static int DayOf(Player player) =>
        Refusal.UnlessRow<BikiniBackgroundData>(player.All<ProtoBikiniBackground>().First().Id).BikiniTaskID;

    private static BikiniBackgroundData[] TasksOf(int day) =>
        Array.FindAll(DatasManager.Gets<BikiniBackgroundData>(), task => task.BikiniTaskID == day);

    /// <summary>A day is also done if the player has never looked at its tasks: what leads her to them is its photo.</summary>
    private static void Judge(Player player)
    {
        if (player.All<ProtoBikiniBackground>().All(task => task.SecondState == RewardGetState.Completed)
            && !Advance(player, RookieTaskState.WaitAccept, RookieTaskState.Completed))
            Advance(player, RookieTaskState.Progress, RookieTaskState.Completed);
    }

    /// <summary>All tasks carry the state of their day.</summary>
    private static bool Advance(Player player, RookieTaskState from, RookieTaskState to)
    {
        var tasks = player.All<ProtoBikiniBackground>();
        if (tasks.Count == 0 || tasks.Any(task => task.FirstState != from))
            return false;
        foreach (var task in tasks)
            task.FirstState = to;
        return true;
    }

    private static BikiniBackgroundType KindOf(Deed deed, int what) => deed switch
    {
        Deed.StageWon => DatasManager.TryGet1<StageData>(what)?.SceneType switch
        {
            SceneType.SummerMemories => BikiniBackgroundType.SummerStagesCleared,
            SceneType.PersonalDungeon => BikiniBackgroundType.PersonalDungeonsCleared,
            SceneType.CharacterStory => BikiniBackgroundType.StoryExplorationsCleared,
            _ => BikiniBackgroundType.None,
        },
        Deed.PilotRecruited => BikiniBackgroundType.Recruits,
        Deed.PieceBuilt => BikiniBackgroundType.Developments,
        Deed.PieceStrengthened => BikiniBackgroundType.Strengthenings,
        Deed.RecruitHurried => BikiniBackgroundType.QuickRecruits,
        Deed.EnemyDefeated => BikiniBackgroundType.EnemiesDefeated,
        Deed.VoyageFinished => BikiniBackgroundType.ExpeditionSuccesses,
        _ => BikiniBackgroundType.None,
    };
}
