namespace Tideward.Tests.Chapters;

public class StageBoxTests : OnlineTest
{
    private const int Coin = 1001;
    private const int Crystal = 1003;

    public StageBoxTests() => LogIn();

    [Theory]
    [InlineData(new[] { 0, 5, 10, 10 }, new[] { 0, 2, 3, 3 })]
    [InlineData(new[] { 4, 4, 4, 4 }, new[] { 3, 3, 3, 3 })]
    [InlineData(new[] { 0, 0, 0, 0 }, new[] { 0, 0, 0, 0 })]
    public void The_gains_of_the_lines_are_shown_against_each_other(int[] gains, int[] marks) => Assert.Equal(
        marks, StageInfoBox.GetStartCount(
            new() { AttackEXP = gains[0], ProtectEXP = gains[1], DefenceEXP = gains[2], LeaderEXP = gains[3] }));

    [Fact]
    public void A_story_stage_shows_why_it_is_locked_then_its_stars_and_ticks_off_its_first_reward()
    {
        var box = Spawn<StageInfoBox>();
        var stage = Stage(9001, SceneType.StoryMission);
        stage.PreScene = 1;
        stage.FirstDrop = 1;
        stage.FirstAwardProview = [Coin, Crystal];
        stage.StarRequest2Disc = "不要弄濕";
        Model.Stages.Remove(1);
        box.RefreshData(stage);
        Frames(2);
        Assert.Superset(new HashSet<string> { "尚未開放", "首通獎勵" }, ScreenQuery.Texts().ToHashSet());

        Model.Stages[stage.ID] = new() { CompleteCount = 1, StarMark = 0b010 };
        box.RefreshData(stage);
        Frames(2);
        Assert.Superset(new HashSet<string> { "不要弄濕", "已經領取" }, ScreenQuery.Texts().ToHashSet());
        Assert.Equal((1, 2), (Shown(box, "finsh"), Shown(box, "ClearFlag")));

        box.RefreshData(Stage(9002, SceneType.NormalBounty));
        Assert.Equal(0, Shown(box, "ClearFlag"));
    }

    [Fact]
    public void Whatever_may_fall_at_a_stage_has_room_in_its_window()
    {
        const int row = 6;
        Assert.All(DatasManager.Gets<StageData>(), stage =>
        {
            var hasFirst = stage.FirstAwardProview.Length > 0;
            Assert.InRange(stage.FirstAwardProview.Length, 0, row);
            Assert.InRange(stage.WhatFalls().Count(), 0, hasFirst ? row : 2 * row);
        });
    }

    [Fact]
    public void The_start_button_names_every_line_that_is_too_low()
    {
        var box = Spawn<StageInfoBox>();
        var stage = Stage(9001, SceneType.UrgentBounty);
        (stage.GetLimitType, stage.GetLimitPara) = (GetLimitType.AllLevels, "5,1,0,2");
        box.RefreshData(stage);

        box.startBtn.Press();
        Seconds(0.6f);

        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("拆除等級、領導等級還不夠"));
    }

    [Fact]
    public void A_weekly_boss_shows_the_gift_of_its_level_and_a_mission_of_the_base_its_introduction()
    {
        DatasManager.ReceiveFromBaseDatas(
        [
            new WeeklyBossGiftData[]
            {
                new() { ID = 1, WeeklyStageID = 9001, BossLevel = 1, KillReward = [2001, 11] },
                new() { ID = 2, WeeklyStageID = 9001, BossLevel = 2, KillReward = [2001, 22] },
            },
            new[] { new MCVPreTaskStageData { ID = 9002, MissionStar = ["修鍋爐", "先找扳手。"], ItemReward = new[,] { { 2001, 1 } } } },
        ]);
        var record = Model.protoWeeklyStages[9001] = new() { Id = 9001, MaxStartCount = 1, StarMark = 7 };
        var box = Spawn<StageInfoBox>();
        var boss = new WeeklyStageData { WeeklyStageID = 9001, DifficultyNum = 1 };

        box.RefreshData(boss, record, Stage(9001, SceneType.WeeklyDungeon));
        Seconds(0.5f);
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith("22"));
        Assert.Equal(0, Shown(box, "finsh"));
        Assert.False(box.Node.FindDeep("dropPreViewBtn")!.Get<Button>()!.Interactable);

        box.RefreshData(Stage(9002, SceneType.MobileBasePreMission));
        Seconds(0.5f);
        Assert.Superset(new HashSet<string> { "修鍋爐:", "先找扳手。" }, ScreenQuery.Texts().ToHashSet());
    }

    [Fact]
    public void An_urgent_mission_counts_down_beyond_a_day_and_stops_at_zero()
    {
        var point = Spawn<StagePoint>();
        var stage = Stage(9001, SceneType.UrgentBounty);
        foreach (var (hours, shown) in new[] { (26.51, "26:30:"), (-1, "00:00:00") })
        {
            Model.protoAreaMission[stage.ID] =
                new() { MissionEndTime = DataTools.ToUnixTimestamp(Model.ServerTime.AddHours(hours)) };
            point.RefreshData(stage);
            Frames(2);
            Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith(shown));
        }
    }

    [Fact]
    public void A_dungeon_opens_at_its_highest_open_level_remembers_the_choice_and_sells_attempts()
    {
        var levels = Dungeon();
        Model.Stages[9001] = new() { CompleteCount = 1 };
        var box = Spawn<BossStageInfoBox>();
        box.RefreshData(levels[0]);
        Seconds(0.5f);
        Assert.Equal(9002, UICommonData.stageId);

        Hand.Tap(World.Find("Hard")!);
        Assert.Equal(9002, UICommonData.stageId);

        // A win opens the next one, and she has chosen none so far.
        Model.Stages[9002] = new() { CompleteCount = 1 };
        box.RefreshData(levels[0]);
        Assert.Equal(9003, UICommonData.stageId);
        Hand.Tap(World.Find("Easy")!);
        Hand.Tap(World.Find("showStroy")!);
        box.RefreshData(levels[0]);
        Assert.Equal((9001, 9001), (UICommonData.stageId, LocalUserStorage.skipStoryBossStageID));
        Assert.Equal([7], LocalUserStorage.skipStoryDungeon);

        var diamonds = DataTools.GetCrystal();
        var price = ExtraAttempts.DungeonPrice(Model.User).Count;
        box.BuyTimes("");
        AnswerAlert("購買");
        Assert.Equal(diamonds - price, DataTools.GetCrystal());
        Assert.Contains("4/4", ScreenQuery.Texts());
    }

    [Fact]
    public void A_level_that_waits_for_bounties_says_how_far_they_are_and_leads_there()
    {
        var levels = Dungeon();
        levels[1].NeedProbe = 1;
        Model.Stages[9001] = new() { CompleteCount = 1 };
        Spawn<BossStageInfoBox>().RefreshData(levels[0]);
        Seconds(0.5f);
        Assert.Equal(9001, UICommonData.stageId);
        Assert.Contains("懸賞做完才開　0%", ScreenQuery.Texts());

        Hand.Tap(World.Find("Normal")!);
        Until(IsShown<GeneralAlertPage>);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("需要 100%"));
    }

    /// <summary>Four levels, of which each opens the next.</summary>
    private static StageData[] Dungeon()
    {
        StageData[] levels = [.. Enumerable.Range(9001, 4).Select(id => Stage(id, SceneType.PersonalDungeon))];
        foreach (var level in levels)
        {
            level.SceneFunctionPara = "7";
            level.PreScene = level == levels[0] ? 0 : level.ID - 1;
        }

        StageData[] stages = [.. DatasManager.Gets<StageData>(), .. levels];
        DatasManager.ReceiveFromBaseDatas(
            [stages, new[] { new DungeonData { ID = 7, BossID = 13, DungeonStageGroup = [9001, 9002, 9003, 9004] } }]);
        return levels;
    }

    private static StageData Stage(int id, SceneType kind)
    {
        var area = Model.areas.Values.First();
        return new() { ID = id, Name = "試", SceneType = kind, SceneLevel = 1, AreaID = area.Id, AreaBlockID = area.AreaBlock[0] };
    }

    private static T Spawn<T>() where T : Component =>
        Game.Load<Template>(typeof(T).Name)!.Spawn<T>(OLUIRoot.Create().normalRoot);

    private static int Shown(Component view, string name) =>
        view.Node.GetAllBelow<Image>().Count(image => image.Node.Name == name);
}
