using Tideward.Server;
using Moment = Tideward.Server.Moment;

namespace Tideward.Harness.Balance.Economy;

/// <summary>What a player had when she first stood before a stage of the story.</summary>
/// <param name="After">The stage that the player won before it; 0 for the first.</param>
/// <param name="Missions">Those that the player has won since.</param>
internal sealed record Arrival(
    StageData Stage, int After, int Level, int Power, int Recommended, int Missions, int Battles, int Day);

/// <summary>
/// A player who comes for half an hour a day, wins whatever she is strong enough for, and spends her earnings sensibly. The
/// server's own operations pay her and take her money, so no battle is needed.
/// </summary>
internal sealed class Career : IDisposable
{
    public const int BattlesADay = 10;

    /// <summary>What is more than that is a heap, and she sells it if she can.</summary>
    public const int MostOfAThing = 100;

    private const int MinutesABattle = 3;
    private const int Team = 1, AllStars = 0b111;

    /// <summary>More visits than any life has: each visit has dice of its own.</summary>
    private const int VisitsOfALife = 1_000_000;

    /// <summary>As a share of the recommended power. Below it the player fights missions first.</summary>
    private const float EnoughPower = 1;

    /// <summary>The blueprint points of three orders, which the drawing office of her base works off overnight.</summary>
    private const int DrawnOvernight = 27;

    private static readonly DateTime Start = new(2024, 1, 1, hour: 20, 0, 0);

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("career");
    private readonly Database database;
    private readonly Dictionary<int, int> earned = [], spent = [];
    private readonly Dictionary<Wish, int> granted = [];
    private readonly HashSet<string> deeds = [];
    private Moment now = new((long)(Start - DateTime.UnixEpoch).TotalMilliseconds, Zone: 0);
    private int visits, day, battles, missions;
    private bool hasSeenTheEnd;

    /// <summary>As the last request left her; null once time has passed.</summary>
    private Player? lastSaved;

    /// <param name="life">Another number is another luck.</param>
    public Career(int life = 0)
    {
        visits = life * VisitsOfALife;
        DatasManager.LoadNow(ContentFolder.Packaged);
        DatasManager.BeforeLoadStaticData();
        database = new(folder.FullName);
        Do((player, _) => NewPlayer.Equip(player, skipTutorial: true), new());
        earned.Clear();
    }

    /// <summary>Raised when the player stands before a stage of the story for the first time, and is about to fight it.</summary>
    public event Action<Arrival>? Arrived;

    public static IEnumerable<StageData> Story =>
        DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission).OrderBy(stage => stage.ID);

    public int Day => day;

    public DateTime Date => now.Utc;

    public IReadOnlyDictionary<int, int> Earned => earned;
    public IReadOnlyDictionary<int, int> Spent => spent;
    public IReadOnlyDictionary<Wish, int> Granted => granted;

    /// <summary>The operations by which her team has become stronger, or a pilot or a piece has come, outside of fights.</summary>
    public IReadOnlyCollection<string> Deeds => deeds;

    public static bool IsOpen(Player player, Wish wish) => DatasManager.Get<OpenFunctionData>((int)wish.Gate) switch
    {
        { OpenCondition: 1 } gate => player.Profile.Level >= gate.Value,
        { OpenCondition: 2 } gate => player.HasWon(gate.Value),
        { OpenCondition: 3 } => true,
        _ => false,
    };

    public void Dispose()
    {
        database.Dispose();
        folder.Delete(recursive: true);
    }

    /// <summary>Copies the player's game for a server that starts in this folder. The first to sign up there gets it.</summary>
    public void SaveTo(string serverFolder) =>
        database.Execute("VACUUM INTO $1", Path.Combine(Directory.CreateDirectory(serverFolder).FullName, Database.FileName));

    public Player Visit()
    {
        var player = new Player(database, Accounts.FirstId, now, new(++visits));
        if (!player.IsNew)
            PassingTime.CatchUp(player);
        return player;
    }

    /// <summary>
    /// The player as she is, for whoever only reads. Most of a life's time goes into reading everything that she has, and between
    /// two requests nothing changes.
    /// </summary>
    private Player Look()
    {
        if (lastSaved is null)
            return lastSaved = Visit();
        visits++;
        return lastSaved;
    }

    public void LiveADay()
    {
        day++;
        for (var battle = 0; battle < BattlesADay; battle++)
        {
            // Behind the story nothing opens between two fights, and once a day is enough.
            if (!hasSeenTheEnd)
            {
                Collect();
                Spend();
            }

            Fight();
            if (!hasSeenTheEnd)
                Wait(TimeSpan.FromMinutes(MinutesABattle));
        }

        do
        {
            Collect();
            Spend();
        }
        while (hasSeenTheEnd && Hurry());

        if (hasSeenTheEnd)
        {
            RaiseTheOthers();
            Do(ClearOut, new());
            Do((player, _) => Sandpaper.Use(player, shells: earned.GetValueOrDefault(ItemIds.Gold) / (2 * day)), new());
        }

        Do(KeepHouse, new());
        Wait(Start + TimeSpan.FromDays(day) - now.Utc);
    }

    private void Wait(TimeSpan time)
    {
        now += time;
        lastSaved = null;
    }

    /// <summary>
    /// One request. A refusal changes nothing. Behind the story those of an evening follow each other without another look at the
    /// clock, or two years would take an hour.
    /// </summary>
    /// <param name="asksFirst">Whether it is refused before it changes anything, so that she can go on as she is.</param>
    private bool Do(Action<Player, RequestOperation> operation, RequestOperation request, bool asksFirst = false)
    {
        var player = hasSeenTheEnd ? Look() : Visit();
        var before = player.All<ProtoItem>().ToDictionary(item => item.Id, item => item.Num);
        var strength = Strength(player);
        try
        {
            operation(player, request);
        }
        catch (Refusal)
        {
            if (!asksFirst)
                lastSaved = null;
            return false;
        }

        var after = player.All<ProtoItem>().ToDictionary(item => item.Id, item => item.Num);
        foreach (var id in before.Keys.Union(after.Keys))
        {
            var change = after.GetValueOrDefault(id) - before.GetValueOrDefault(id);
            var book = change > 0 ? earned : spent;
            if (change != 0)
                book[id] = book.GetValueOrDefault(id) + Math.Abs(change);
        }

        if (Strength(player) > strength && Enum.TryParse<OperationCode>(operation.Method.Name, out _))
            deeds.Add(operation.Method.Name);
        database.InTransaction(player.Save);
        lastSaved = player;
        return true;

        static int Strength(Player player) =>
            player.TeamPowers().FirstOrDefault() + player.All<ProtoGirl>().Count + player.All<ProtoWidget>().Count;
    }

    private void Fight()
    {
        battles++;
        var player = Look();
        var power = player.TeamPowers().First();
        if (Story.FirstOrDefault(stage => !player.HasWon(stage.ID)) is { } next
            && PowerFor(player, next) is var recommended && recommended * EnoughPower <= power)
        {
            var after = Story.LastOrDefault(stage => player.HasWon(stage.ID))?.ID ?? 0;
            Arrived?.Invoke(new(next, after, player.Profile.Level, power, recommended, missions, battles, day));
            if (Win(next))
            {
                missions = 0;
                return;
            }
        }

        missions++;
        var offered = player.All<ProtoAreaMission>()
            .Select(mission => DatasManager.TryGet1<StageData>(mission.Id))
            .OfType<StageData>()
            .OrderByDescending(stage => Missions.LevelOf(player, stage));
        _ = offered.Concat(Story.Where(stage => player.HasWon(stage.ID)).Reverse()).Any(Win);
    }

    private static int PowerFor(Player player, StageData stage) =>
        DatasManager.DataUtils.GetBattleValueData(
            DatasManager.Get<BattleData>(stage.BattleID[0])!, Missions.LevelOf(player, stage))
            ?.RecommendAbility ?? 0;

    /// <summary>On a map the player fights only the decisive battle.</summary>
    private bool Win(StageData stage) =>
        (stage.MapID == 0 || (Do(StageOperations.QuickDeployBattleGroup, new() { I32_1 = Team })
            && Do(StageOperations.EnterStage, new() { I32_1 = stage.ID })))
        && Do(BattleOperations.BattleStart, new() { I32_1 = stage.ID, I32_2 = stage.BattleID[0], I32_3 = Team })
        && Do(BattleOperations.BattleEnd, new() { Bool_1 = true, Byte_1 = AllStars })
        && (stage.MapID == 0 || Do(StageOperations.StageComplete, new() { Bool_1 = true, I32_2 = AllStars }));

    /// <summary>
    /// Collects everything that is waiting: pilots, pieces, letters and the prizes of tasks. Then the team wears the best, and the
    /// rest is dismantled. After the story the others look through the good pieces first.
    /// </summary>
    private void Collect()
    {
        Hurry();
        var player = Visit();
        foreach (var job in player.All<ProtoRecruit>().ToList())
            Do(RecruitOperations.CompleteRecruitGirl, new() { Str_1 = job.Id }, asksFirst: true);
        foreach (var job in player.All<ProtoBuild>().ToList())
            Do(BuildOperations.CompleteBuildWidget, new() { Str_1 = job.Id }, asksFirst: true);
        if (player.All<ProtoMail>().Count > 0)
            Do(LetterOperations.ReadMail, new() { Bool_1 = true });
        foreach (var task in player.All<ProtoAreaDailyMission>()
            .Where(task => task.RewardState == RewardGetState.Completed)
            .ToList())
            Do(TaskOperations.GetAreaDailyMissionReward, new() { I32_2 = task.Id });
        foreach (var task in player.All<ProtoWeeklyMission>()
            .Where(task => task.RewardState == RewardGetState.Completed)
            .ToList())
            Do(TaskOperations.GetWeeklyMissionReward, new() { I32_1 = task.Id });
        foreach (var task in player.All<ProtoRookieTask>().Where(task => task.SecondState == RewardGetState.Completed).ToList())
            Do(TaskOperations.GetRookieTaskReward, new() { I32_1 = task.Id });
        Do((reader, _) => TaskOperations.GetRookieTaskIDReward(reader), new(), asksFirst: true);
        Do((reader, _) => ListOperations.GetRookieTaskList(reader), new());
        Do((reader, _) => TaskOperations.AcceptRookieTask(reader), new(), asksFirst: true);
        foreach (var box in player.All<ProtoItem>().Where(IsBox).ToList())
            Do(ItemOperations.ItemUse, new() { I32_1 = box.Id, I32_2 = box.Num });

        // The next one waits until this weapon is worn.
        if (player.All<ProtoItem>().FirstOrDefault(IsBoxOfChoice) is { } choice)
            Do(ItemOperations.ItemUse, new() { I32_1 = choice.Id, I32_2 = 1, Str_1 = BestOf(choice, Look()) });

        foreach (var pilot in Wish.Team(player).ToList())
        {
            Do(GearOperations.AutoEquip, new() { Str_1 = pilot.WidgetGroupId });
            Do(TeamOperations.ActivateWidgetGroup, new() { Str_1 = pilot.WidgetGroupId, Bool_1 = true }, asksFirst: true);
        }

        hasSeenTheEnd = Story.All(stage => player.HasWon(stage.ID));
        Dismantle(hasSeenTheEnd ? WidgetQualityType.R : WidgetQualityType.UR);
    }

    /// <summary>Ends all waits. Behind the story she does so once she has a slip for each: she has better uses for her salt.</summary>
    private bool Hurry()
    {
        return (Pays(player => player.All<ProtoRecruit>().Select(job => job.EndTime), ItemIds.RecruitSpeedUp)
                && Do(RecruitOperations.QuickCompleteRecruitGirl, new() { Bool_1 = true }))
            | (Pays(player => player.All<ProtoBuild>().Select(job => job.EndTime), ItemIds.BuildSpeedUp)
                && Do(BuildOperations.QuickCompleteBuildWidget, new() { Bool_1 = true }));

        bool Pays(Func<Player, IEnumerable<long>> ends, int slip) => !hasSeenTheEnd
            || (ends(Look()).Count(end => end > now.Milliseconds) is > 0 and var waits && waits <= Look().CountOf(slip));
    }

    /// <summary>
    /// Her base is repaired in an evening and rises with her. Its rooms are not lived through: all that her pilots have of them are the
    /// blueprints.
    /// </summary>
    private static void KeepHouse(Player player, RequestOperation request)
    {
        if (!player.HasOpened(ButtonOpenType.Base))
            return;
        player.Profile.IsCompletedMCVPreTask = true;
        Harbour.Open(player);
        while (DatasManager.TryGet1<MCVCenterData>(player.RequireBase().CurLevel + 1) is { UnlockCond: var condition }
            && DatasManager.Get<MCVUnlockData>(condition)!.PlayerLevel <= player.Profile.Level)
            Harbour.Rise(player);
        if (Wish.NextBlueprint(player) is not null)
            player.Receive(new(ItemIds.TechPoint, DrawnOvernight));

        // Nor are the seasons. Whoever takes part brings home what no other shop has.
        if (player.Now.WallClock.Day == 1)
            player.Receive(new(ItemIds.StarSeal, 1));
    }

    /// <summary>Sells what has heaped up, and changes the stubs that their pilots will never use.</summary>
    private static void ClearOut(Player player, RequestOperation request)
    {
        foreach (var pilot in player.All<ProtoGirl>())
        {
            var stubs = Stubs.OwnOf(pilot);
            if (player.CountOf(stubs) - Stubs.NeededBy(pilot) is > 0 and var left)
                ItemOperations.ItemUse(player, new() { I32_1 = stubs, I32_2 = Math.Min(left, Stores.MostAtOnce) });
        }

        foreach (var item in player.All<ProtoItem>().Where(item => item.Num > MostOfAThing).ToList())
        {
            if (DatasManager.TryGet1<ItemData>(item.Id) is { IfCanSall: true })
                ItemOperations.ItemSell(player, new() { Int32_Array = [item.Id], I32_1 = item.Num - MostOfAThing });
        }
    }

    /// <summary>When everybody of her team has what there is, the others get the rest, once a day.</summary>
    private void RaiseTheOthers()
    {
        Do(DressTheOthers, new());
        Do(Builders.Work, new());
        Dismantle(WidgetQualityType.UR);
        Spend([.. Wish.All, .. Wish.Later]);
    }

    private static void DressTheOthers(Player player, RequestOperation request)
    {
        foreach (var pilot in Wish.Others(player).ToList())
            GearOperations.AutoEquip(player, new() { Str_1 = pilot.WidgetGroupId });
    }

    /// <summary>Keeps what asks for a higher level than hers: she will wear it soon.</summary>
    private void Dismantle(WidgetQualityType best)
    {
        var player = Look();
        var (pieces, level) = (player.All<ProtoWidget>(), player.Profile.Level);
        var free = pieces.Where(
            piece => piece is { WidgetGroupId: "", Locked: false } && piece.UseLevel <= level && piece.QualityType <= best);
        if (Scrap.Of(free, [.. pieces], [.. player.All<ProtoWidgetGroup>()], level) is [_, ..] scrap)
            Do(GearOperations.WidgetResolve, new() { Str_Array = scrap });
    }

    /// <summary>Of the weapons in a box, the kind of the pilot whose own is the weakest.</summary>
    private static string BestOf(ProtoItem box, Player player)
    {
        var weapons = OptionalUI.OptionsOf(DatasManager.Get<ItemData>(box.Id)!);
        var wanted =
            from pilot in Wish.Team(player)
            from weapon in weapons
            where DatasManager.Get<WidgetData>(weapon.Id)!.EquipSubType == DatasManager.Get<GirlData>(pilot.Id)!.WeaponRecommend
            orderby player.PieceIn(player.MechaOf(pilot), WidgetType.Weapon)?.BattlePower ?? 0
            select weapon;
        var best = wanted.FirstOrDefault(weapons[0]);
        return $"{best.Id},{best.Count},1";
    }

    /// <summary>There are others, but none that makes the player's team stronger.</summary>
    private static bool IsBoxOfChoice(ProtoItem item) => item.Num > 0
        && DatasManager.TryGet1<ItemData>(item.Id) is { UsedGetType: UsedGetType.ChooseOptionalGift } box
        && OptionalUI.OptionsOf(box).TrueForAll(option => DatasManager.Has<WidgetData>(option.Id));

    private static bool IsBox(ProtoItem item) =>
        item.Num > 0 && DatasManager.TryGet1<ItemData>(item.Id) is { UsedGetType: UsedGetType.GetItem or UsedGetType.DropItems };

    private void Spend(IEnumerable<Wish>? wishes = null)
    {
        while (Grant(wishes ?? Wish.All))
        {
        }
    }

    /// <summary>
    /// The first wish that can be paid. For one that lacks nothing but half a day's shells the player saves them.
    /// </summary>
    private bool Grant(IEnumerable<Wish> wishes)
    {
        var player = Look();
        foreach (var wish in wishes.Where(wish => IsOpen(player, wish)))
        {
            if (wish.Next(player) is not { } step)
                continue;
            var lacks = step.MissingOf(player);
            if (lacks is [{ Count: var lack } only] && only.Id == ItemIds.Gold
                && lack <= earned.GetValueOrDefault(only.Id) / (2 * day))
                return false;
            if (lacks.Count > 0 || !Do(step.Operation, step.Request))
                continue;
            granted[wish] = granted.GetValueOrDefault(wish) + 1;
            return true;
        }

        return false;
    }
}
