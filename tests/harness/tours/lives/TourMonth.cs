using Tideward.Features.Chapters;
using Tideward.Features.Harbour;
using Tideward.Features.Voyages;
using static Tideward.Harness.Tours.TourDeeds;

namespace Tideward.Harness.Tours;

/// <summary>
/// A player who comes for half an hour a day: she signs in, looks after the base, sends crews out, and fights some battles, those
/// that her tasks ask for before others. Whatever kind of work her days ask for, she must be able to do at least once.
/// </summary>
/// <param name="seed">Tells the hour at which she comes, each day the same.</param>
internal sealed class TourMonth(TourClock clock, TourDeeds deeds, int seed)
{
    /// <summary>Steps of seven hours lead through all of a day, and begin in the morning.</summary>
    private const int HoursASeed = 7, HoursADay = 24;

    /// <summary>Brings what she has earned and not fetched. Any other letter may hold the same goods.</summary>
    private const string TasksLetter = "TasksLeft";

    private const int BattlesADay = 10, BattlesOnEnd = 5;
    private const int Tired = 20;
    private const float HoursABattle = 0.05f;

    private readonly TourYear year = new(deeds);

    /// <summary>How many days have asked for each kind of work, and on how many of them it was done.</summary>
    private readonly Dictionary<DailyMissionType, (int Asked, int Done)> work = [];

    /// <summary>The most that the player has done in a day of work that was not finished.</summary>
    private readonly Dictionary<DailyMissionType, int> furthest = [];

    /// <summary>What only the clock can complete, and had not when she left.</summary>
    private readonly List<DailyMissionData> leftToTheClock = [];

    private static DataCenter_Data Model => DataCenter.Data;

    private static IEnumerable<(ProtoAreaDailyMission Task, DailyMissionType Kind)> Tasks => Model.protoAreaDailyMission.Values
        .Select(task => (task, DatasManager.Get<DailyMissionData>(task.Id)!.DailyMissionType));

    public void Live(int days)
    {
        using var growth = new TourGrowth(deeds);
        var usualHour = Model.ServerLocalTime.Hour;
        WaitUntil(Math.Abs(seed * HoursASeed % HoursADay));
        for (var day = 1; day <= days; day++)
        {
            ReadLetters();
            Do(ServerManager.FreeSign());
            TurnHandbook();
            LookAfterBase();
            SendCrews();
            year.Arrive();
            for (var battle = 0; battle < BattlesADay; battle++)
            {
                if (GoesHomeBefore(battle))
                {
                    LookAfterBase();
                    growth.Grow(StepsAsked);
                    HurryBuilds();
                }

                _ = year.Fight()
                    || IsAskedFor(DailyMissionType.CoopStages) && SitExam()
                    || IsAskedFor(DailyMissionType.TalentStages) && ClimbTower()
                    || AskedFor().Concat(Road()).Any(deeds.Win);
                new Shortcut(clock).SkipHours(HoursABattle);
            }

            year.Spend();
            growth.Grow(StepsAsked);
            Note();
            year.EndDay();
            new Shortcut(clock).SkipHours(HoursADay - BattlesADay * HoursABattle);
        }

        WaitUntil(usualHour);

        // No page would have sent what was refused, so no player would have read about it.
        DataCenter.errorQueue.Clear();
        Game.instance.alertQueue.Clear();

        Console.WriteLine(
            $"{days} days: {DataTools.GetMaxStage(isComplete: true)?.StoryTitleNum}, level {Model.User.Level}; "
            + string.Join(", ", work.Select(kind => $"{kind.Key} {kind.Value.Done} of {kind.Value.Asked}"))
            + "; her handbook asks for "
            + string.Join(", ", HandbookTasks.Select(task => $"{task.RookieTaskType}").DefaultIfEmpty("nothing")));
        Console.WriteLine(year);
        var never = work.Where(kind => kind.Value.Done == 0)
            .Select(kind => $"{kind.Key} (at most {furthest[kind.Key]})").ToList();
        if (never.Count > 0)
            throw new TourFailure($"she could never do what she was asked for: {string.Join(", ", never)}");
        if (year.Faults.Count > 0)
            throw new TourFailure(string.Join("; ", year.Faults));
    }

    /// <summary>When the story is told, the player no longer goes home after every single battle.</summary>
    private static bool GoesHomeBefore(int battle) =>
        battle % BattlesOnEnd == 0 || DataTools.GetMaxStage(isComplete: false) is not null;

    private void WaitUntil(int hour) =>
        new Shortcut(clock).SkipHours((hour - Model.ServerLocalTime.Hour + HoursADay) % HoursADay);

    /// <summary>What the clock has completed without her comes in the next letter.</summary>
    private void ReadLetters()
    {
        var title = DatasManager.Gets<MailTemplateData>().First(words => words.Name == TasksLetter).Title;
        var brought = Model.protoMail.Values
            .Where(letter => letter.Title == title && DataTools.DeltaTime(letter.CreateTime).TotalHours < HoursADay)
            .SelectMany(Goods.In).Select(goods => goods.Id).ToHashSet();
        foreach (var task in leftToTheClock.Where(task => brought.Contains(task.DailyMissionReward[0])))
        {
            var (asked, done) = work[task.DailyMissionType];
            work[task.DailyMissionType] = (asked, done + 1);
        }

        leftToTheClock.Clear();
    }

    private void Note()
    {
        leftToTheClock.AddRange(Tasks
            .Where(each => each is { Kind: DailyMissionType.TimeReached, Task.RewardState: RewardGetState.Uncompleted })
            .Select(each => DatasManager.Get<DailyMissionData>(each.Task.Id)!));
        foreach (var (task, kind) in Tasks)
        {
            var (asked, done) = work.GetValueOrDefault(kind);
            work[kind] = (asked + 1, done + (task.RewardState == RewardGetState.Uncompleted ? 0 : 1));
            furthest[kind] = Math.Max(furthest.GetValueOrDefault(kind), task.Process);
        }
    }

    private static IEnumerable<(ProtoAreaDailyMission Task, DailyMissionType Kind)> OpenTasks =>
        Tasks.Where(each => each.Task.RewardState == RewardGetState.Uncompleted);

    private static bool IsAskedFor(DailyMissionType kind) => OpenTasks.Any(each => each.Kind == kind);

    /// <summary>How often a task of the day still wants something strengthened.</summary>
    private static int StepsAsked => OpenTasks.Where(each => each.Kind == DailyMissionType.EnhanceParts)
        .Sum(each => DatasManager.Get<DailyMissionData>(each.Task.Id)!.DailyMissionValue - each.Task.Process);

    /// <summary>What the open chapter of the newcomer's handbook still asks for.</summary>
    private static IEnumerable<RookieTaskData> HandbookTasks => Model.protoRookieTasks
        .Where(task => task.SecondState == RewardGetState.Uncompleted).Select(task => DatasManager.Get<RookieTaskData>(task.Id)!);

    /// <summary>The player takes the rewards of the handbook's done tasks, and opens the next chapter.</summary>
    private void TurnHandbook()
    {
        Do(ServerManager.GetRookieTaskList());
        if (Model.protoRookieTasks is [{ FirstState: RookieTaskState.WaitAccept }, ..])
            Do(ServerManager.AcceptRookieTask());
        foreach (var task in Model.protoRookieTasks.Where(task => task.SecondState == RewardGetState.Completed).ToList())
            Do(ServerManager.GetRookieTaskReward(task.Id));
        if (Model.protoRookieTasks is [{ FirstState: RookieTaskState.Completed }, ..])
            Do(ServerManager.GetRookieTaskIDReward());
    }

    /// <summary>What the handbook asks for, while the player has overtime pay for it.</summary>
    private void HurryBuilds()
    {
        if (!HandbookTasks.Any(task => task.RookieTaskType == RookieTaskType.QuickBuildCount))
            return;
        var running = Model.protoBuild.Values.Where(build => !Timestamps.IsPast(build.EndTime));
        foreach (var build in running.Take(Model.Items.GetValueOrDefault(ItemIds.BuildSpeedUp)?.Num ?? 0).ToList())
            Do(ServerManager.QuickCompleteBuildWidget(isAll: false, build.Id));
    }

    /// <summary>The easiest grade of the subjects that are held today.</summary>
    private bool SitExam() => DatasManager.Gets<AptitudeTestData>()
        .Any(subject => Do(ServerManager.ATChallengeBattleStart(subject.ID, mode: 0, Team))
            && Do(ServerManager.ATChallengeBattleEnd(isWin: true, [])));

    /// <summary>One floor of today's tower, by a run that has begun or a new one.</summary>
    private bool ClimbTower()
    {
        Do(ServerManager.GetTalentTowerInfo());
        var today = SaltTower.GetTodayTowerID(DataTools.GetToday());
        if (!Model.protoTalentTowerDic[today].IsClimbed)
            Do(ServerManager.SelectDifficulty(today, difficulty: 1, isUseTicket: false));
        var tower = Model.protoTalentTowerDic[today];
        return tower.Floor is { } floor
            && Do(ServerManager.TalentTowerBattleStart(
                today, (byte)tower.CurDifficulty, tower.CurTier, floor.StageId,
                DatasManager.Get<StageData>(floor.StageId)!.BattleID[0], Team))
            && Do(ServerManager.TalentTowerBattleEnd(true, AllStars, 0, 0, 0, 0, 0));
    }

    /// <summary>The stages that serve a task which is still open.</summary>
    private static IEnumerable<StageData> AskedFor() => OpenTasks.Select(each => each.Kind)
        .Concat(HandbookTasks.Select(task => task.RookieTaskType switch
        {
            RookieTaskType.DailyMissionCount => DailyMissionType.DailyStageMissions,
            RookieTaskType.UrgentMissionCount => DailyMissionType.UrgentMissions,
            RookieTaskType.PersonalStoryExploreCleared => DailyMissionType.PersonalStoryStages,
            _ => DailyMissionType.None,
        }))
        .SelectMany(kind => kind switch
        {
            DailyMissionType.PersonalStoryStages => StoriesToTell(),
            DailyMissionType.HeresyStages => Supplies(),

            // One comes after three bounties at the latest.
            DailyMissionType.UrgentMissions => kind.Missions().Concat(DailyMissionType.BountyMissions.Missions()),
            _ => kind.Missions(),
        })
        .Where(stage => stage.MapID == 0);

    /// <summary>No line goes on before its promotion is won.</summary>
    private static IEnumerable<StageData> Road() => new[] { DataTools.GetPromotionStage(), DataTools.GetMaxStage(isComplete: false) }
        .OfType<StageData>().Concat(DailyMissionType.BountyMissions.Missions());

    /// <summary>The parts and explorations through which the player has been least often.</summary>
    private static IEnumerable<StageData> StoriesToTell() => DatasManager.Gets<RoleStageData>()
        .Where(part => Model.Girls.ContainsKey(part.RoleStageGirlID) && part.NeededStages.All(DataTools.JudgeStageComplate))
        .OrderBy(part => Model.Stages.GetValueOrDefault(part.RoleStageID)?.CompleteCount ?? 0)
        .Select(part => DatasManager.Get<StageData>(part.RoleStageID)!);

    private static IEnumerable<StageData> Supplies() => WeekdayStages.Reached.Where(line => line.IsOpen(DataTools.GetToday()))
        .SelectMany(line => line.StageID).Select(id => DatasManager.Get<StageData>(id)!);

    /// <summary>Repairs it first, with what the errand on the chart brings, and later collects from all rooms.</summary>
    private void LookAfterBase()
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Base))
            return;
        if (Model.User.IsCompletedMCVPreTask)
        {
            Do(ServerManager.GetMCVInfo());
            Do(ServerManager.QuickCollectMCVRoom([.. Model.MCVRoomsDic.Keys]));

            // A day without the player can empty the stores, and then the base waits for her to start it again.
            Do(ServerManager.MCVRecoverLeakSourceStatus());
            foreach (var room in Model.MCVRoomsDic.Values
                .Where(room => room.ProduceSourceInfo is not null && room.DispatchedGirls.Keys.All(IsTired)).ToList())
            {
                if (BaseCarManager.GetGirlsNotInThisRoom(room.RoomPos).Where(pilot => !IsAtWork(pilot))
                    .MaxBy(pilot => pilot.Energy) is { } rested)
                    Do(ServerManager.MCVDispatchGirl(room.RoomPos, [rested.Id]));
            }

            Do(ServerManager.QuickCollectMCVRoom([.. Model.MCVRoomsDic.Keys]));
            return;
        }

        Do(ServerManager.GetPreBaseCarInfo());
        foreach (var room in Model.PreBaseCarRoomDic.Values.Where(room => room.CurStatus == EPreCarRoomState.Open).ToList())
            Do(ServerManager.ChangePreBaseCarState(room.Id));
        if (Model.PreBaseCarRoomDic.Values.FirstOrDefault(room => room.CurStatus == EPreCarRoomState.Repairing) is { } broken
            && !Do(ServerManager.RepairPreBaseCar(broken.Id)))
            _ = DataTools.GetMCVPreTaskStageList().Any(deeds.Win);
    }

    private static bool IsTired(int pilot) => Model.Girls[pilot].Energy < Tired;

    /// <summary>Pilots in other rooms only live there.</summary>
    private static bool IsAtWork(ProtoGirl pilot) =>
        Model.MCVRoomsDic.GetValueOrDefault(pilot.RoomPos) is { ProduceSourceInfo: not null };

    private void SendCrews()
    {
        Do(ServerManager.GetExpeditionMissionList());
        foreach (var voyage in Model.protoExpeditionMission.Values
            .Where(post => post.MissionStatus == ExpeditionMissionStatus.Accepted && Timestamps.IsPast(post.EndTime)).ToList())
            Do(ServerManager.CompleteExpeditionMission(voyage.Id, default));
        foreach (var post in Model.protoExpeditionMission.Values
            .Where(post => post.MissionStatus == ExpeditionMissionStatus.NoAccept).ToList())
        {
            if (CrewFor(DatasManager.Get<ExpeditionMissionData>(post.MissionId)!) is { } crew)
                Do(ServerManager.AccetpExpeditionMission(post.MissionId, crew));
        }
    }

    /// <summary>Null if no boat or no crew is there.</summary>
    private static string[]? CrewFor(ExpeditionMissionData post)
    {
        var free = Crews.Free();
        if (!Crews.HasBoat || !VoyageOdds.HasCrew(post, free))
            return null;
        List<ProtoGirl> crew = [];
        foreach (var pilot in free.OrderByDescending(pilot => pilot.Level))
        {
            if (VoyageOdds.HasPlaceFor(post, crew, pilot))
                crew.Add(pilot);
        }

        return [.. crew.Select(pilot => pilot.WidgetGroupId)];
    }

    private bool Do(HttpManager.Operation request) => deeds.Do(request);
}
