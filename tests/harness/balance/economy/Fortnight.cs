using Tideward.Media;
using Tideward.Server;
using Moment = Tideward.Server.Moment;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// Two weeks of a player who comes for half an hour a day and wins whatever she is strong enough for. The server's own operations
/// pay her and take her money, so this needs no battle. What she wishes for has to be in reach.
/// </summary>
internal sealed class Fortnight : IDisposable
{
    private const int Days = 14, BattlesADay = 10, MinutesABattle = 3;
    private const int Team = 1, AllStars = 0b111;
    private const int FirstHour = 20;

    /// <summary>Of what the readiness page recommends; below it she fights missions first.</summary>
    private const float EnoughPower = 0.9f;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("fortnight");
    private readonly Database database;
    private readonly Dictionary<int, int> earned = [], spent = [];
    private readonly Dictionary<Wish, int> done = [];
    private Moment now;
    private int visits;

    private Fortnight()
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        DatasManager.BeforeLoadStaticData();
        database = new(folder.FullName);
        now = new((long)(new DateTime(2030, 1, 7, FirstHour, 0, 0) - DateTime.UnixEpoch).TotalMilliseconds, Zone: 0);
        Do((player, _) => NewPlayer.Equip(player, skipTutorial: true), new());
        earned.Clear();
    }

    /// <summary>Prints her days and what she lacks at their end. Returns how many wishes nothing will ever grant.</summary>
    public static int Report()
    {
        using var fortnight = new Fortnight();
        return fortnight.Live();
    }

    public void Dispose()
    {
        database.Dispose();
        folder.Delete(recursive: true);
    }

    private int Live()
    {
        Console.WriteLine($"A fortnight of {BattlesADay} battles a day");
        Console.WriteLine("day  level  power  story    shells   spent   growth");
        for (var day = 1; day <= Days; day++)
        {
            var before = new Dictionary<Wish, int>(done);
            var (shells, paid) = (earned.GetValueOrDefault(ItemIds.Gold), spent.GetValueOrDefault(ItemIds.Gold));
            for (var battle = 0; battle < BattlesADay; battle++)
            {
                Collect();
                Spend();
                Fight();
                now += TimeSpan.FromMinutes(MinutesABattle);
            }

            Collect();
            Spend();
            var player = Visit();
            var grown = done.Select(each => (each.Key.Name, Times: each.Value - before.GetValueOrDefault(each.Key)))
                .Where(each => each.Times > 0).Select(each => $"{each.Name} {each.Times}");
            Console.WriteLine(
                $"{day,3}{player.Profile.Level,7}{player.TeamPowers().First(),7}{LastWin(player),7}"
                + $"{earned.GetValueOrDefault(ItemIds.Gold) - shells,10}{spent.GetValueOrDefault(ItemIds.Gold) - paid,8}   "
                + string.Join(", ", grown));
            now += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(BattlesADay * MinutesABattle);
        }

        return Judge(Visit());
    }

    private int Judge(Player player)
    {
        Console.WriteLine("goods, earned and spent");
        foreach (var (id, count) in earned.Where(each => DatasManager.Has<ItemData>(each.Key)).OrderBy(each => each.Key))
            Console.WriteLine($"  {count,8} {spent.GetValueOrDefault(id),8}  {DatasManager.Get<ItemData>(id)!.Name}{UseWithoutSpending(id)}");

        Console.WriteLine("the next step of each growth, and what she lacks for it");
        var deadEnds = 0;
        foreach (var wish in Wish.All)
        {
            var lacks = IsOpen(player, wish) ? wish.Next(player)?.MissingOf(player) : null;
            var isDead = !done.ContainsKey(wish) && lacks?.Exists(lack => earned.GetValueOrDefault(lack.Id) == 0) == true;
            deadEnds += isDead ? 1 : 0;
            Console.WriteLine($"{(isDead ? "DEAD END" : "ok"),-9}{wish.Name,-11}{done.GetValueOrDefault(wish),4} times   " + lacks switch
            {
                null => "nothing to wish for yet",
                [] => "ready",
                _ => string.Join(", ", lacks.Select(DaysTo)),
            });
        }

        return deadEnds;
    }

    /// <summary>Filament is never spent: the more she has, the higher the title that she may bear.</summary>
    private string UseWithoutSpending(int item)
    {
        var titles = DatasManager.Gets<BountyLevelData>()
            .Where(title => title.TitleType == TitleType.BountyTitle && title.Bouty <= earned[item]);
        return item == ItemIds.Bounty ? $", for the title of {titles.MaxBy(title => title.Bouty)?.BoutyTitle}" : "";
    }

    private string DaysTo(Goods lack)
    {
        var income = (float)earned.GetValueOrDefault(lack.Id) / Days;
        return $"{lack.Count} {DatasManager.Get<ItemData>(lack.Id)!.Name} "
            + (income == 0 ? "(by luck alone)" : $"({lack.Count / income:0.0} days)");
    }

    private static string LastWin(Player player) =>
        StoryStages.LastOrDefault(stage => player.HasWon(stage.ID))?.StoryTitleNum ?? "-";

    private static IEnumerable<StageData> StoryStages =>
        DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission).OrderBy(stage => stage.ID);

    private static bool IsOpen(Player player, Wish wish) => DatasManager.Get<OpenFunctionData>((int)wish.Gate) switch
    {
        { OpenCondition: 1 } gate => player.Profile.Level >= gate.Value,
        { OpenCondition: 2 } gate => player.HasWon(gate.Value),
        { OpenCondition: 3 } => true,
        _ => false,
    };

    private Player Visit()
    {
        var player = new Player(database, 1, now, new(++visits));
        if (!player.IsNew)
            PassingTime.CatchUp(player);
        return player;
    }

    /// <summary>One request. A refusal leaves everything as it was.</summary>
    private bool Do(Action<Player, RequestOperation> operation, RequestOperation request)
    {
        var player = Visit();
        var before = player.All<ProtoItem>().ToDictionary(item => item.Id, item => item.Num);
        try
        {
            operation(player, request);
        }
        catch (Refusal)
        {
            return false;
        }

        var after = player.All<ProtoItem>().ToDictionary(item => item.Id, item => item.Num);
        foreach (var id in before.Keys.Union(after.Keys))
        {
            var change = after.GetValueOrDefault(id) - before.GetValueOrDefault(id);
            var book = change > 0 ? earned : spent;
            book[id] = book.GetValueOrDefault(id) + Math.Abs(change);
        }

        player.Save();
        return true;
    }

    private void Fight()
    {
        var player = Visit();
        var power = player.TeamPowers().First();
        var story = StoryStages.Where(stage => !player.HasWon(stage.ID) && PowerFor(player, stage) * EnoughPower <= power).Take(1);
        var missions = player.All<ProtoAreaMission>().Select(mission => DatasManager.TryGet1<StageData>(mission.Id)).OfType<StageData>()
            .OrderByDescending(stage => Missions.LevelOf(player, stage));
        var won = StoryStages.Where(stage => player.HasWon(stage.ID)).Reverse();
        _ = story.Concat(missions).Concat(won).Any(Win);
    }

    private static int PowerFor(Player player, StageData stage) =>
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(stage.BattleID[0])!, Missions.LevelOf(player, stage))
            ?.RecommendAbility ?? 0;

    /// <summary>Of the battles on a map she fights the one that it is about.</summary>
    private bool Win(StageData stage) =>
        (stage.MapID == 0 || (Do(StageOperations.QuickDeployBattleGroup, new() { I32_1 = 1 })
            && Do(StageOperations.EnterStage, new() { I32_1 = stage.ID })))
        && Do(BattleOperations.BattleStart, new() { I32_1 = stage.ID, I32_2 = stage.BattleID[0], I32_3 = Team })
        && Do(BattleOperations.BattleEnd, new() { Bool_1 = true, Byte_1 = AllStars })
        && (stage.MapID == 0 || Do(StageOperations.StageComplete, new() { Bool_1 = true, I32_2 = AllStars }));

    /// <summary>Whatever waits: pilots, pieces, letters and the prizes of tasks. Then everybody wears the best, and the rest goes.</summary>
    private void Collect()
    {
        Do(RecruitOperations.QuickCompleteRecruitGirl, new() { Bool_1 = true });
        Do(BuildOperations.QuickCompleteBuildWidget, new() { Bool_1 = true });
        var player = Visit();
        foreach (var job in player.All<ProtoRecruit>().ToList())
            Do(RecruitOperations.CompleteRecruitGirl, new() { Str_1 = job.Id });
        foreach (var job in player.All<ProtoBuild>().ToList())
            Do(BuildOperations.CompleteBuildWidget, new() { Str_1 = job.Id });
        if (player.All<ProtoMail>().Count > 0)
            Do(LetterOperations.ReadMail, new() { Bool_1 = true });
        foreach (var task in player.All<ProtoAreaDailyMission>().Where(task => task.RewardState == RewardGetState.Completed).ToList())
            Do(TaskOperations.GetAreaDailyMissionReward, new() { I32_2 = task.Id });
        foreach (var task in player.All<ProtoWeeklyMission>().Where(task => task.RewardState == RewardGetState.Completed).ToList())
            Do(TaskOperations.GetWeeklyMissionReward, new() { I32_1 = task.Id });

        foreach (var pilot in Wish.Team(player).ToList())
            Do(GearOperations.AutoEquip, new() { Str_1 = pilot.WidgetGroupId });
        var spare = Visit().All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "" && !piece.Locked).Select(piece => piece.Id).ToArray();
        if (spare.Length > 0)
            Do(GearOperations.WidgetResolve, new() { Str_Array = [.. spare.Take(100)] });
    }

    private void Spend()
    {
        while (Grant())
        {
        }
    }

    /// <summary>The first wish that can be paid. For one that lacks nothing but shells she saves them.</summary>
    private bool Grant()
    {
        var player = Visit();
        foreach (var wish in Wish.All.Where(wish => IsOpen(player, wish)))
        {
            if (wish.Next(player) is not { } step)
                continue;
            var lacks = step.MissingOf(player);
            if (lacks is [{ Id: var only }] && only == ItemIds.Gold)
                return false;
            if (lacks.Count > 0 || !Do(step.Operation, step.Request))
                continue;
            done[wish] = done.GetValueOrDefault(wish) + 1;
            return true;
        }

        return false;
    }
}
