/*
 * Tests how tasks are handed out, advanced, completed and paid: those of the day and the week, the
 * handbook, the achievements and the monthly sign-in sheet. Each test starts from NewPlayer on a
 * Monday at noon, and many call Sail first to open more of the game. Time passes in two ways:
 * After saves and reloads the player, while player.At runs an action at another moment on the same
 * object, so rows fetched earlier stay usable. In both, PassingTime.CatchUp is what brings the
 * tasks up to date. Operations are called directly, and Refuses checks the error code of those
 * that must fail.
 */
namespace Tideward.Tests;

public class TaskTests : RuleTest
{
    /// <summary>
    /// Ids from the game's tables. Noon and Evening are the two daily tasks that the clock
    /// completes, and LastOfTheDay the one that depends on the others.
    /// </summary>
    private const int BayBoss = 10108, Noon = 20, Evening = 21, LastOfTheDay = 24, Ticket = 3001, RoundOfTheBase = 3;

    /// <summary>
    /// The table rows behind the player's present daily tasks. It is a snapshot, to be asked for
    /// again after each CatchUp.
    /// </summary>
    private static List<DailyMissionData> Today(Player player) =>
        [.. player.All<ProtoAreaDailyMission>().Select(task => DatasManager.Get<DailyMissionData>(task.Id)!)];

    /// <summary>As if the player had won the story as far as the first boss.</summary>
    private static void Sail(Player player)
    {
        // Writes the wins straight into the store, so no deeds are counted and no tasks advance on
        // the way.
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.ID <= BayBoss))
            player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID }).CompleteCount = 1;
        // Must follow the wins, since nothing else here makes the rules look at them.
        PassingTime.CatchUp(player);
    }

    [Fact]
    public void A_day_asks_for_four_kinds_of_work_and_only_where_she_can_do_it()
    {
        var player = NewPlayer();
        // Before the story is won there is nothing to recruit with, so such a task must not
        // appear.
        Assert.DoesNotContain(Today(player), task => task.DailyMissionType == DailyMissionType.Recruit);
        Sail(player);
        // Each pass checks what the previous one drew. Passes 0 and 1 therefore both look at the
        // first day, because the step of pass 0 is zero days long.
        for (var day = 0; day < 60; day++)
        {
            // A weight above zero marks the tasks drawn by lot, as opposed to those that come
            // every day.
            var drawn = Today(player).FindAll(task => task.Weight > 0);
            // Counts kinds and not tasks, so two drawn tasks of one kind would fail.
            Assert.Equal(4, drawn.DistinctBy(task => task.DailyMissionType).Count());
            Assert.All(drawn, task => Assert.True(player.HasOpened(task.DailyMissionType.Gate()!.Value)));

            // The rooms of the base give nothing before it is repaired.
            Assert.DoesNotContain(drawn, task => task.DailyMissionType == DailyMissionType.CollectBaseRoomResources);
            Assert.Null(player.All<ProtoWeeklyMission>().Find(RoundOfTheBase));
            player.At(player.Now + TimeSpan.FromDays(day), PassingTime.CatchUp);
        }

        player.Profile.IsCompletedMCVPreTask = true;
        // The loop ended on day 59, in the week of days 56 to 62. Day 69 lies in the next week, so
        // the weekly tasks are made anew after the base has been repaired.
        player.At(player.Now + TimeSpan.FromDays(69), PassingTime.CatchUp);
        Assert.NotNull(player.All<ProtoWeeklyMission>().Find(RoundOfTheBase));
    }

    [Fact]
    public void Nobody_is_asked_to_strengthen_what_is_finished()
    {
        var player = NewPlayer();
        Sail(player);
        // Brings all pieces she owns to their highest level, which leaves nothing to strengthen.
        foreach (var piece in player.All<ProtoWidget>())
            piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax;
        for (var day = 1; day <= 30; day++)
        {
            player.At(Start + TimeSpan.FromDays(day), PassingTime.CatchUp);
            Assert.DoesNotContain(Today(player), task => task.DailyMissionType == DailyMissionType.EnhanceParts);
        }

        // The counter-check: a single piece back at level 0 makes the work possible again, so its
        // absence above was due to the finished pieces.
        player.All<ProtoWidget>().First().StrengthLevel = 0;
        Assert.True(Errands.HasWork(player, DailyMissionType.EnhanceParts, 1));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(8)]
    [InlineData(24)]
    public void The_days_of_a_month_differ_whoever_is_aboard(int crew)
    {
        var player = NewPlayer();
        Sail(player);
        var pilots = player.All<ProtoGirl>();
        // The list is fixed with ToList before anyone is enlisted, because the filter reads the
        // same store that the loop adds to.
        foreach (var pilot in DatasManager.Gets<GirlData>().Where(pilot => pilots.Find(pilot.ID) is null).ToList())
        {
            // Stops at the wanted size. Pilots she has from the beginning are included in it.
            if (pilots.Count < crew)
                player.Enlist(pilot.ID);
        }

        // Yesterday starts empty, so the first day has nothing to overlap with.
        HashSet<int> seen = [], yesterday = [];
        for (var day = 1; day <= 30; day++)
        {
            player.At(Start + TimeSpan.FromDays(day), PassingTime.CatchUp);
            var drawn = Today(player).Where(task => task.Weight > 0).Select(task => task.ID).ToHashSet();
            Assert.Equal(4, drawn.Count);
            // No task may come on two days running.
            Assert.False(drawn.Overlaps(yesterday));
            seen.UnionWith(drawn);
            yesterday = drawn;
        }

        // Two sets of four taking turns would pass the check above with only 8 different tasks. At
        // least 12 over the 30 days shows a real variety.
        Assert.InRange(seen.Count, 12, 17);
    }

    [Fact]
    public void The_handbook_counts_what_its_words_say()
    {
        var player = NewPlayer();
        Win(stage => stage.SceneType == SceneType.DailyMission);
        // A won daily stage and a finished task are different deeds. The figure must be 1 after
        // both, so only one of them may count.
        player.Count(Deed.TaskFinished);
        Assert.Equal(1, Milestones.Figure(player, RookieTaskType.DailyMissionCount, 0));

        // The same stage is won three times, so repeated wins count as well.
        for (var time = 0; time < 3; time++)
            Win(stage => stage.SceneSubType == SceneSubType.CharacterStoryCount);
        Win(stage => stage is { SceneType: SceneType.CharacterStory, SceneSubType: SceneSubType.None });
        Win(stage => stage.SceneType == SceneType.PersonalDungeon);
        // Five wins have followed, yet the handbook sees 3 and the achievement 4: the two draw the
        // line between stories differently.
        Assert.Equal(3, Milestones.Figure(player, RookieTaskType.PersonalStoryExploreCleared, 0));
        Assert.Equal(4, Milestones.Figure(player, Achievement.PersonalStories, 0));

        void Win(Func<StageData, bool> which)
        {
            // Takes the first stage that fits, and throws if the tables have none. The win goes
            // through StageKind, so its deeds are counted as the rules do it.
            var stage = DatasManager.Gets<StageData>().First(which);
            StageKind.Of(stage).Won(player, stage, stars: 0);
        }
    }

    [Fact]
    public void The_last_task_of_the_day_waits_for_all_work_but_not_for_the_clock()
    {
        var player = NewPlayer();
        Sail(player);
        var tasks = player.All<ProtoAreaDailyMission>();
        // The player's clock stands at exactly twelve, which is enough for the noon task but not
        // for the evening one.
        Assert.Equal(
            (RewardGetState.Completed, RewardGetState.Uncompleted),
            (tasks.Require(Noon).RewardState, tasks.Require(Evening).RewardState));

        var drawn = Today(player).FindAll(task => task.Weight > 0);
        foreach (var task in drawn)
        {
            // Checked before each step, so the last task is seen waiting with none, one, two and
            // three of the four done.
            Assert.Equal(RewardGetState.Uncompleted, tasks.Require(LastOfTheDay).RewardState);
            // More than any of these tasks asks for, so one call completes it.
            DailyTasks.Advance(player, task.DailyMissionType, 99);
        }

        var tickets = player.CountOf(Ticket);
        TaskOperations.GetAreaDailyMissionReward(player, new() { I32_2 = LastOfTheDay });
        // Five tasks and more are complete by now, but the figure is 1: a task counts as finished
        // when its reward is fetched.
        Assert.Equal((tickets + 1, 1), (player.CountOf(Ticket), Milestones.Times(player, Deed.TaskFinished)));
        // The first refusal is for a reward taken already, the second for a task whose hour hasn't
        // come. That the evening is still open didn't hold up the last task.
        Refuses(ErrorCode.NotGetDailyReward, TaskOperations.GetAreaDailyMissionReward, player, new() { I32_2 = LastOfTheDay });
        Refuses(ErrorCode.NotGetDailyReward, TaskOperations.GetAreaDailyMissionReward, player, new() { I32_2 = Evening });
    }

    /// <summary>She leaves before the gun, and comes again after so many days. Those on which she stays away bring nothing.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(12)]
    public void Who_comes_only_in_the_morning_finds_the_noon_gun_and_the_lamp_in_the_next_letter(int days)
    {
        var player = NewPlayer();
        player = After(player, new DateTime(2030, 1, 8, 9, 0, 0));
        var tasks = player.All<ProtoAreaDailyMission>();
        Assert.All([Noon, Evening], task => Assert.Equal(RewardGetState.Uncompleted, tasks.Require(task).RewardState));

        // Leaves only what later letters bring.
        player.All<ProtoMail>().RemoveAll(_ => true);
        player = After(player, new DateTime(2030, 1, 8, 9, 0, 0).AddDays(days));
        var goods = player.All<ProtoMail>().SelectMany(Goods.In).ToList();
        foreach (var task in (int[])[Noon, Evening])
        {
            var pay = Goods.In(DatasManager.Get<DailyMissionData>(task)!.DailyMissionReward).First();
            // The sum must equal a single pay. After 12 days that means the day of the visit is
            // paid and the eleven days away add nothing.
            Assert.Equal(pay.Count, goods.Where(each => each.Id == pay.Id).Sum(each => each.Count));
        }
    }

    [Fact]
    public void A_deed_counts_for_the_day_and_the_week_and_a_new_week_begins_on_Monday()
    {
        var player = NewPlayer();
        Sail(player);
        player.At(player.Now + TimeSpan.FromDays(6), sunday =>
        {
            // Has to come first, so that the deeds below fall on tasks brought up to Sunday.
            PassingTime.CatchUp(sunday);
            var week = sunday.All<ProtoWeeklyMission>();
            Assert.Equal((1, 7), (week.Min(task => task.Day), week.Max(task => task.Day)));
            sunday.Count(Deed.PieceBuilt, amount: 3);
            var build = week.Single(task =>
                DatasManager.Get<WeeklyMissionData>(task.Id)!.WeeklyMissionType == WeeklyMissionType.Develop);
            Assert.Equal((3, RewardGetState.Uncompleted), (build.Process, build.RewardState));
            // The task asks for 4 pieces: 3 leave it open, and 3 more would make 6, but the
            // progress stops at 4.
            sunday.Count(Deed.PieceBuilt, amount: 3);
            Assert.Equal((4, RewardGetState.Completed), (build.Process, build.RewardState));
        });
        // Seven days from the Monday of the start, not from the Sunday visited above, so this is
        // the next Monday. The week's progress is back at 0.
        player.At(player.Now + TimeSpan.FromDays(7), PassingTime.CatchUp);
        Assert.All(player.All<ProtoWeeklyMission>(), task => Assert.Equal((1, 0), (task.Day, task.Process)));
    }

    [Fact]
    public void A_chapter_of_the_handbook_is_opened_done_rewarded_and_turned()
    {
        var player = NewPlayer();
        // The live store, so each later look at tasks shows what the operations have done to it.
        var tasks = player.All<ProtoRookieTask>();
        // Asking for the list is what lays out the first chapter.
        ListOperations.GetRookieTaskList(player);
        Assert.Equal([11, 12, 13, 14, 15], tasks.Select(task => task.Id));
        Refuses(ErrorCode.RookieRewardNotComplete, TaskOperations.GetRookieTaskReward, player, new() { I32_1 = 11 });

        TaskOperations.AcceptRookieTask(player);
        // Completes the work by hand, as only the fetching and turning are under test.
        foreach (var task in tasks)
            task.SecondState = RewardGetState.Completed;
        foreach (var task in tasks.ToList())
        {
            Assert.Equal(RookieTaskState.Progress, task.FirstState);
            TaskOperations.GetRookieTaskReward(player, new() { I32_1 = task.Id });
        }

        // All five rewards are taken, but the chapter doesn't turn until its own reward has been
        // fetched too.
        ListOperations.GetRookieTaskList(player);
        Assert.Equal(11, tasks.First().Id);
        TaskOperations.GetRookieTaskIDReward(player);
        Assert.Equal(1, player.CountOf(3002));
        Assert.Throws<Refusal>(() => TaskOperations.GetRookieTaskIDReward(player));
        // Only this next request for the list replaces the old chapter by the new one.
        ListOperations.GetRookieTaskList(player);
        Assert.Equal([21, 22, 23, 24, 25], tasks.Select(task => task.Id));

        // Puts her at the end of the handbook by rewriting the rows. The next request finds
        // nothing further to open, and the handbook closes.
        foreach (var task in tasks)
            (task.Id, task.FirstState) = (51, RookieTaskState.Received);
        ListOperations.GetRookieTaskList(player);
        Assert.False(Handbook.IsOpen(player));
    }

    /// <summary>A quick win takes half a minute at most.</summary>
    [Theory]
    [InlineData(true, 30, 1, 1)]
    [InlineData(true, 31, 0, 1)]
    [InlineData(false, 30, 0, 0)]
    public void A_battle_counts_for_the_profile_and_the_achievements(bool isWon, int seconds, int quick, int unscathed)
    {
        // Figures that are counted whether the battle is won or lost.
        const int foes = 9, skills = 4;
        var player = NewPlayer();
        Fight.CountForCareer(player, new()
        {
            Bool_1 = isWon,
            I32_1 = foes,
            I32_4 = skills,
            I32_5 = seconds,
            GirlsStatus = new() { [Mio] = new() { Hp = 1 } },
        }, isWon);
        // The limit includes 30 seconds and excludes 31. A lost battle counts for neither, however
        // quick it was and though the pilot still stands with 1 Hp.
        Assert.Equal((quick, unscathed), (Milestones.Times(player, Deed.StageWonFast), player.Ledger.WinsUnscathed));
        Assert.Equal(
            [isWon ? 1 : 0, isWon ? 0 : 1, foes, skills],
            new[] { DisplayType.Victories, DisplayType.Defeats, DisplayType.EnemiesKilled, DisplayType.SkillsCast }
                .Select(figure => Career.Figure(player, figure)));

        // An exam doesn't tell how the pilots are.
        Milestones.CountBattle(player, new() { Bool_1 = true });
        // This win carries no GirlsStatus. Missing news of the pilots must not pass for all of
        // them being well.
        Assert.Equal(unscathed, player.Ledger.WinsUnscathed);
    }

    [Fact]
    public void A_knot_that_is_taken_shows_the_next_step_which_may_be_done_already()
    {
        var player = NewPlayer();
        player.Count(Deed.EnemyDefeated, amount: 400);
        Achievements.Renew(player);
        var lamps = player.All<ProtoAchievement>().Require(1);
        // The deed stands at 400, but the row shows 10, the goal of its present step.
        Assert.Equal((11, 10, RewardGetState.Completed), (lamps.AchievementId, lamps.Process, lamps.AchvState));
        // The request names the row, 1, which stays the same while its AchievementId moves from 11
        // to 12 and 13.
        TaskOperations.GetAchievementReward(player, new() { I32_1 = 1 });
        Assert.Equal((12, 300, RewardGetState.Completed), (lamps.AchievementId, lamps.Process, lamps.AchvState));
        TaskOperations.GetAchievementReward(player, new() { I32_1 = 1 });
        // The third step asks for more than 400, so here the true figure appears and the step
        // stays open.
        Assert.Equal((13, 400, RewardGetState.Uncompleted), (lamps.AchievementId, lamps.Process, lamps.AchvState));
        Refuses(ErrorCode.NotGetAchiReward, TaskOperations.GetAchievementReward, player, new() { I32_1 = 1 });
    }

    /// <summary>A month of thirty days, signed on the first four and on the tenth.</summary>
    [Fact]
    public void Missed_days_are_made_up_one_by_one_or_all_at_once()
    {
        var player = NewPlayer();
        player.Stow(new(Diamonds, 1000));
        var sheet = player.Only<ProtoSignInMonth>();
        var april = At(new DateTime(2030, 4, 1, 9, 0, 0));
        foreach (var day in new[] { 1, 2, 3, 4, 10 })
        {
            player.At(april + TimeSpan.FromDays(day - 1), today =>
            {
                PassingTime.CatchUp(today);
                GreetingOperations.FreeSign(today);
                // A second signature on the same day is refused, also on the days after a gap.
                Assert.Equal(ErrorCode.HaveSignedToday, Assert.Throws<Refusal>(() => GreetingOperations.FreeSign(today)).Code);
            });
        }

        // After a journey west it may be yesterday once more.
        player.At(april + TimeSpan.FromDays(8), today => Refuses(
            ErrorCode.HaveSignedToday, (each, _) => GreetingOperations.FreeSign(each), today, new()));
        // Ten days have passed on the sheet and five are signed, which leaves the 5th to the 9th.
        Assert.Equal((5, 5), (sheet.Count, sheet.Missed()));
        // Refused here, outside the days of April, although five are missing; the same request
        // succeeds below on the tenth.
        Refuses(ErrorCode.HaveNoSignTimes, GreetingOperations.ExtraSign, player, new());
        player.At(april + TimeSpan.FromDays(9), today =>
        {
            // Read on the day itself, so that rewards of the earlier signatures don't disturb the
            // sums.
            var diamonds = today.CountOf(Diamonds);
            GreetingOperations.ExtraSign(today, new());
            Assert.Equal((6, diamonds - 20), (sheet.Count, today.CountOf(Diamonds)));
            // Bool_1 asks for all that are left. Four days at 20 make 80, and with the first 20
            // that is 100.
            GreetingOperations.ExtraSign(today, new() { Bool_1 = true });

            // The seventh square holds fifty of them.
            Assert.Equal((10, 0, diamonds - 100 + 50), (sheet.Count, sheet.Missed(), today.CountOf(Diamonds)));
        });

        // Two days of this month have no reward, and cost none when they are missed.
        DatasManager.ReceiveFromBaseDatas([DatasManager.Gets<MonthlyCheckInData>().Take(28).ToArray()]);
        // Five of ten days are unsigned, and 30 days with 28 rewards leave two without one, so 5 -
        // 2 = 3. The table is cut short only now, because the checks above need the whole month.
        Assert.Equal(3, new ProtoSignInMonth { Year = 2030, Month = 4, SignDay = 10, Count = 5 }.Missed());
    }
}
