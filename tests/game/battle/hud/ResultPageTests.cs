using Tideward.Features.AbilityTest;
using Tideward.Features.Garage;
using Tideward.Features.Recruiting;
using Tideward.Tests.Chapters;
using FailedCond = Tideward.Battles.Flow.StagePartData.FailedCond;

namespace Tideward.Tests.Battles;

/// <summary>The result page of a player who is logged in, opened without a battle before it.</summary>
public sealed class ResultPageTests : CampaignTest
{
    private const int Prologue = 1, Salvage = 2001, Mio = 12, Ruby = 14, Notices = 5000, Stubs = 6000;

    private bool? wayBack;
    private Outcome outcome;

    public ResultPageTests()
    {
        Stage(Prologue).SceneType = SceneType.DailyMission;
        outcome = Fought(new Exit(this));
        Script.lesson = "";
    }

    private StagePartData Script =>
        DatasManager.Get<StagePartData>(DatasManager.Get<BattleData>(Stage(Prologue).BattleID[0])!.BattleCompileID)!;

    /// <summary>A new pilot is introduced only after the scene that tells who she is, and that scene is told once.</summary>
    [Fact]
    public void Gold_comes_first_each_pilot_is_introduced_and_a_known_one_leaves_only_her_stubs()
    {
        Model.protoView =
        [
            new() { Id = Stubs + Mio, Num = 10 },
            new() { Id = Notices + Mio, Num = 0 },
            new() { Id = Notices + Ruby, Num = 1 },
            new() { Id = ItemIds.Gold, Num = 50 },
            new() { Id = Stubs + Mio, Num = 2 },
            new() { Id = ItemIds.Bounty, Num = 120 },
        ];
        (int, int)[] shown = [(ItemIds.Gold, 50), (Notices + Mio, 0), (Stubs + Mio, 12), (Notices + Ruby, 1)];
        Assert.Equal(shown, DataTools.GetDisplayProtoViewItems(hideReward: true).Select(reward => (reward.Id, reward.Num)));

        Show(isWin: true);
        Hand.Tap(ScreenQuery.Find("btn_next").Single().Node);
        Until(IsShown<DialogPage>);
        Assert.Empty(ScreenQuery.Find("itemListPanel/frame"));
        DialogPage.EndAction();
        Welcome(Mio, "老朋友！");
        Welcome(Ruby, "新人上船！");
        Until(() => ScreenQuery.Find("btn_next").SingleOrDefault()?.Node.Get<Button>()!.Interactable == true);
        Assert.Equal(4, ScreenQuery.Find("itemListPanel/frame").Count());
        Tap("btn_next");
        Until(() => wayBack is true);
        Assert.False(IsShown<DialogPage>());

        static string NameOf(int pilot) => DatasManager.Get<GirlData>(pilot)!.Name;

        void Welcome(int pilot, string flag)
        {
            Until(() => ScreenQuery.Texts().Contains(flag) && ScreenQuery.Find("RecruitShowUI/closeBtn").Any());
            Assert.Contains(NameOf(pilot), ScreenQuery.Texts());
            Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is null or { IsIdle: true });
            OLUIPage.GetUIPage<RecruitShowPage>()!.StepOn();
            Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is null);
        }
    }

    /// <summary>The piece itself lies in the stores by then.</summary>
    [Fact]
    public void A_won_piece_has_its_own_quality_in_the_result_and_in_the_alert_and_a_tap_explains_it()
    {
        const int Harpoon = 30011;
        Model.Widgets["won"] = new() { Id = "won", WidgetConfigId = Harpoon, QualityType = WidgetQualityType.SSR };
        List<ProtoViewItem> rewards = [new() { Id = Harpoon, Num = 1, StuffType = StuffType.Widget, WidgetId = "won" }];
        Model.protoView = [.. rewards];
        Show(isWin: true);
        Tap("btn_next");
        Explain("itemListPanel/frame");

        OLUIPage.ShowPage<AwardAlertPage>(rewards);
        Explain("AwardAlertPageUI/awordItem");

        void Explain(string cell)
        {
            Until(() => ScreenQuery.Find(cell).Any() && Pointer.Enabled);
            Seconds(0.5f);
            var shown = ScreenQuery.Find(cell).Single().Node;
            Assert.Equal("SSR", shown.Require<Label>("Letter").Text);
            Hand.Tap(shown);
            Until(IsShown<EquipTipsPage>);
            Assert.Same(Model.Widgets["won"], OLUIPage.GetUIPage<EquipTipsPage>()!.ui.pw);
            OLUIPage.ClosePage<EquipTipsPage>();
            Until(() => !IsShown<EquipTipsPage>());
        }
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Gold_beyond_the_days_limit_is_marked_as_cut_unless_a_bonus_has_raised_the_limit(float bonus, bool isCut)
    {
        Model.todayTotalInfo = new() { TodayTotalCoin = (int)DataTools.CoinTodayMax + 100 };
        Define(new MapActivitiesData { ID = 900, ActivityOpenContent = new[,] { { (int)UpTypes.DailyMaxCoin, bonus } } });
        Model.protoView = [new() { Id = ItemIds.Gold, Num = 50 }, new() { Id = Salvage, Num = 1 }];
        Show(isWin: true);
        Tap("btn_next");
        Assert.Equal(isCut ? 1 : 0, ScreenQuery.Texts().Count(text => text == "-50%"));
    }

    [Fact]
    public void A_risen_level_is_reported_and_cannot_be_tapped_past()
    {
        var reports = new List<string>();
        Analytics.Reported += (kind, particulars) => reports.Add($"{kind} {particulars[0]}");
        Model.User.Level++;
        OLUIPage.ShowPage<BattleEndPage>(outcome);
        Until(() => ScreenQuery.Find("btn_next").Any());
        Seconds(0.2f);
        Hand.Tap(ScreenQuery.Find("btn_next").Single().Node);

        Until(() => IsShown<TeamLevelUPPage>() && Pointer.Enabled);
        Assert.Null(wayBack);
        Assert.Equal([$"AccountLevel {Model.User.Level}"], reports);
    }

    [Fact]
    public void A_lost_ability_test_counts_its_damage_and_then_offers_to_call_for_help()
    {
        FightAbilityTest();
        Show(isWin: false);
        Seconds(2);
        Assert.Subset(ScreenQuery.Texts().ToHashSet(), new HashSet<string> { "收卷！", "未能擊破", "1,500", "12.5%" });

        Until(() => ScreenQuery.Find("SOSPanel").Any(), seconds: 30);
        Tap("btn_codeCopy");
        Assert.Equal("305", Clipboard.Text);
        var digits = ScreenQuery.Find("digits").Single().Node.GetAllBelow<Label>();
        Assert.Equal("000000305", string.Concat(digits.Select(digit => digit.Text)));
        Tap("btn_giveup");
        Assert.False(wayBack);
    }

    /// <summary>The button below presses itself after half a minute.</summary>
    [Fact]
    public void The_rewards_of_an_exam_wait_while_she_reads_what_one_is()
    {
        FightAbilityTest();
        Model.protoView = [new() { Id = Salvage, Num = 1 }];
        Show(isWin: true);
        Tap("btn_next");
        Until(() => ScreenQuery.Find("itemListPanel/frame").Any());
        Seconds(2);
        Tap("itemListPanel/frame");
        Until(IsShown<ItemTipsPage>);
        Seconds(60);
        Assert.Null(wayBack);
        Assert.True(IsShown<ItemTipsPage>());
        OLUIPage.ClosePage<ItemTipsPage>();
        Until(() => wayBack is true || IsShown<DialogPage>(), seconds: 32);
    }

    [Fact]
    public void The_call_for_help_goes_out_by_itself_and_a_refused_one_leaves_the_panel_open()
    {
        Model.protoFriends[1] = new() { Id = 1, FriendType = FriendTypes.Friend };
        FightAbilityTest();
        Show(isWin: false);
        Tap("btn_next");
        Tap("friends");
        var desk = new HelpDesk { Answer = ErrorCode.ParamError };
        HttpCall.UseTransport(desk);
        Until(() => desk.Calls.Count > 0, seconds: 180);
        Assert.Equal([(OperationCode.ATInitiateAssistBattle, Prologue, 1)], desk.Calls);
        Seconds(1);
        TakeErrors();
        Assert.Null(wayBack);

        desk.Answer = ErrorCode.OK;
        ScreenQuery.Find("btn_help").Single().Node.Get<Button>()!.Press();
        Until(() => wayBack is false);
    }

    [Fact]
    public void A_helper_of_another_players_boss_is_not_asked_to_call_for_help()
    {
        Assert.Equal((true, false), (
            new AbilityTestSortie(Stage(Prologue), Squads.Of(1), 1, 0).MayCallForHelp,
            new AssistanceSortie(Stage(Prologue), Squads.Of(1), new()).MayCallForHelp));
        outcome = Fought(new Exit(this) { Race = true });
        Show(isWin: false);
        Tap("btn_next");
        Assert.False(wayBack);
    }

    [Theory]
    [InlineData(SceneType.DailyMission, 5, "battleend")]
    [InlineData(SceneType.DailyMission, 0, "battleend_exp_null2")]
    [InlineData(SceneType.StoryMission, 5, "battleend_sanxing")]
    [InlineData(SceneType.StoryMission, 0, "battleend_exp_null")]
    public void The_opening_fits_the_stars_and_the_experience_and_ends_with_the_way_on(SceneType kind, int gained, string state)
    {
        Stage(Prologue).SceneType = kind;
        Model.User.Exp += gained;
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1 };
        Show(isWin: true);
        Assert.Equal(kind == SceneType.StoryMission, ScreenQuery.Find("tapHint").Any());

        InputFeed.Tap(Screen.Size / 2);
        Seconds(1.5f);
        Assert.Equal(state, World.Find("mainPanel")!.Get<StateMachine>()!.Current().Name);
        Assert.NotEmpty(ScreenQuery.Find("btn_next"));
    }

    /// <summary>The season has ended during the fight, and its records with it.</summary>
    [Fact]
    public void A_win_of_which_no_mark_is_left_shows_no_stars()
    {
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Show(isWin: true);
        Assert.Empty(ScreenQuery.Find("tapHint"));
    }

    /// <summary>
    /// Crates come first, as nobody knows what is in them. An order to the team is named only where it is known to be better and
    /// the player has not given it.
    /// </summary>
    [Fact]
    public void A_lost_battle_names_what_she_has_not_used_and_leads_there()
    {
        const int Crate = 3018, Title = 4021, LastOfPrologue = 4, Weapon = 30011;
        Ask(Power);
        Assert.Equal("dodge", Advice());
        outcome = outcome with { HasMissedBreak = true };
        Assert.Equal("unbroken", Advice());
        outcome = outcome with { HasMissedBreak = false };
        Model.Stages[LastOfPrologue] = new() { Id = LastOfPrologue, CompleteCount = 1 };
        Assert.Equal("usual", Advice());
        Tap("usual/go");
        Until(IsShown<ChapterPage>);
        Assert.Equal((false, TaskTab.Bounties), (wayBack, (TaskTab)OLUIPage.GetUIPage<ChapterPage>()!.chapterPageUI.taskTab.CurrentIndex));
        Script.bestOrder = GroupActionMode.Gather;
        Assert.Equal("gather", Advice());
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Equal("usual", Advice());

        BattleUI.groupMode = (int)GroupActionMode.Normal;
        OpenFeature("仓库");
        Give(Title, 1);
        Assert.Equal("gather", Advice());
        Give(Crate, 1);
        Assert.Equal("crates", Advice());
        Tap("crates/go");
        Until(IsShown<BackpackPage>);
        Assert.Equal((false, 0), (wayBack, GaragePage.NextTeam));
        Do(ServerManager.ItemUse(Crate, 1));

        OpenFeature("招募");
        Give(ItemIds.RecruitTicket, 1);
        Assert.Equal("ports", Advice());

        OpenFeature("机体");
        Model.Girls[Ruby] = new() { Id = Ruby, WidgetGroupId = "rested" };
        Model.Widgets["worn"] = new() { Id = "worn", WidgetConfigId = Weapon, WidgetGroupId = "rested" };
        var mainSlots = Enum.GetValues<WidgetType>().Where(slot => slot <= WidgetType.Back);
        Model.WidgetGroup["rested"] = new()
        {
            Id = "rested",
            GirlId = Ruby,
            BattlePower = 1_000_000,
            Widgets = mainSlots.ToDictionary(slot => slot, _ => "worn"),
        };
        Assert.Equal("bench", Advice());

        // It was her second team that lost.
        (Model.BattleGroup[1], Model.BattleGroup[2]) = (new() { Id = 11 }, Model.BattleGroup[1]);
        Assert.Equal("bench", Advice());
        Tap("bench/go");
        Until(IsShown<GaragePage>);
        Assert.Equal(2, OLUIPage.GetUIPage<GaragePage>()!.ui.currentActiveTeam);
    }

    /// <summary>The first fights open no door yet, and the red ground is learnt in the last of them.</summary>
    [Fact]
    public void The_first_defeat_names_what_that_fight_teaches_and_a_later_one_only_if_nothing_else_would_help()
    {
        Script.lesson = "按住開火。";
        Model.Stages[Prologue] = new() { Id = Prologue, Losses = 2 };
        Assert.Equal("lesson", Advice());
        Assert.Contains(Script.lesson, ScreenQuery.Texts());

        OpenFeature("仓库");
        Give(3018, 1);
        Assert.Equal("crates", Advice());
        Model.Stages[Prologue].Losses = 1;
        Assert.Equal("lesson", Advice());

        // The button beside it gives the order that helps.
        Script.bestOrder = GroupActionMode.Gather;
        Assert.Equal(("lesson", true), (Advice(), ScreenQuery.Texts().Contains("集合再戰")));
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Equal(("lesson", false), (Advice(), ScreenQuery.Texts().Contains("集合再戰")));
    }

    /// <summary>The switch lies where the red button of the result comes, and stays as it was until she notices.</summary>
    [Fact]
    public void Whose_team_was_not_to_cast_is_told_so_before_all_else()
    {
        (Battle.IsAutoFight, Battle.IsAutoSkill) = (true, false);
        Show(isWin: false);
        Assert.Equal("uncast", World.Find("advice")!.Children.Single(line => line.Active).Name);
        Tap("uncast/go");
        Assert.True(Battle.IsAutoSkill);
    }

    /// <summary>The button beside the words switches nobody on whom she alone has switched off.</summary>
    [Fact]
    public void Whose_pilots_were_each_not_to_cast_is_told_so_too()
    {
        var off = LocalUserStorage.IsDisableAutoSkillByGirl;
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        off[outcome.Team[0].girlID] = true;
        Assert.NotEqual("silent", Advice());
        Battle.IsAutoSkill = false;
        Assert.Equal("uncast", Advice());
        Tap("uncast/go");
        Assert.Equal((true, 1), (Battle.IsAutoSkill, off.Count));

        Array.ForEach(outcome.Team, pilot => off[pilot.girlID] = true);
        Assert.Equal("silent", Advice());
        Tap("silent/go");
        Assert.Empty(off);
    }

    /// <summary>The power that a stage asks for is measured by a beginner's hands.</summary>
    [Fact]
    public void A_team_that_has_the_power_and_loses_by_itself_is_to_be_steered_next_time()
    {
        Ask(Power);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("helm", Advice());

        // Too weak, she is told no more of what only whoever steers can do.
        Ask(Power + 1);
        OpenFeature("悬赏");
        outcome = outcome with { LostBy = FailedCond.TimeUp, HasMissedBreak = true };
        Assert.Equal("weak", Advice());
        Script.lesson = "按住開火。";
        Assert.Equal(("lesson", true), (Advice(), ScreenQuery.Texts().Contains("掌舵再戰")));
        Ask(Power);
        Assert.Equal("helm", Advice());
        Tap("helm/go");
        Assert.False(Battle.IsAutoFight);
    }

    [Fact]
    public void Who_has_let_go_of_the_helm_only_when_all_was_lost_hears_what_helps_at_the_helm()
    {
        Ask(Power);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Script.bestOrder = GroupActionMode.Gather;
        outcome = outcome with { HasSteered = true };
        Assert.Equal("gather", Advice());
        Tap("gather/go");
        Assert.Equal((false, (int)GroupActionMode.Gather), (Battle.IsAutoFight, BattleUI.groupMode));
    }

    [Fact]
    public void Who_has_taken_the_helm_only_when_all_was_lost_hears_that_it_was_the_automatic_fight_that_lost()
    {
        Ask(Power);
        outcome = outcome with { HasSteered = false };
        (Battle.IsAutoFight, Battle.IsAutoSkill) = (false, true);
        Assert.Equal("helm", Advice());
        Battle.IsAutoSkill = false;
        Assert.Equal("uncast", Advice());
        Tap("uncast/go");
        Assert.True(Battle.IsAutoFight && Battle.IsAutoSkill);
    }

    /// <summary>A squad on a map or in a salt tower can't fight again at once, but its next fight may be steered.</summary>
    [Fact]
    public void A_team_that_has_lost_by_itself_is_not_told_to_leave_red_ground_where_it_cannot_fight_again()
    {
        outcome = outcome with { Sortie = new Exit(this) { IsOneOfSeveral = true }, HasMissedBreak = true };
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal(("steer", false), (Advice(), ScreenQuery.Find("steer/go").Any()));
        Battle.IsAutoSkill = false;
        Assert.Equal(("uncast", false), (Advice(), ScreenQuery.Find("uncast/go").Any()));
        outcome = outcome with { HasSteered = true };
        Assert.Equal("unbroken", Advice());
    }

    /// <summary>A tower lets her in twice a day. On a map the enemies may have lost some of their strength.</summary>
    [Theory]
    [InlineData(0.95f, 1, "steer")]
    [InlineData(0.8f, 1, "weak")]
    [InlineData(0.8f, 0.85f, "steer")]
    public void A_team_that_is_too_weak_for_its_tower_is_not_told_that_the_helm_is_all_it_lacks(
        float share, float enemies, string advice)
    {
        OpenFeature("悬赏");
        outcome = outcome with { Sortie = new Exit(this) { IsOneOfSeveral = true, Enemies = enemies } };
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Ask((int)(Power / share));
        Assert.Equal((advice, false), (Advice(), ScreenQuery.Find($"{advice}/go").Any()));
    }

    [Theory]
    [InlineData(1.25f, "dodge")]
    [InlineData(1.15f, "usual")]
    public void Whoever_has_far_more_power_than_is_asked_is_not_sent_to_train(float share, string advice)
    {
        OpenFeature("悬赏");
        Ask((int)(Power / share));
        Assert.Equal(advice, Advice());
    }

    /// <summary>She need not have stood on red ground for that. Who has gathered them already isn't told to.</summary>
    [Theory]
    [InlineData(FailedCond.ProtectedDead, "guard", GroupActionMode.Gather)]
    [InlineData(FailedCond.TimeUp, "hurry", GroupActionMode.Normal)]
    [InlineData(FailedCond.EnemiesReachDestination, "hold", GroupActionMode.Normal)]
    public void Who_has_missed_what_a_fight_was_about_hears_how_to_do_it(FailedCond lostBy, string advice, GroupActionMode order)
    {
        OpenFeature("悬赏");
        Script.winCond = StagePartData.WinCond.TimeUp;
        outcome = outcome with { LostBy = lostBy, HasMissedBreak = true };
        BattleUI.groupMode = (int)order;
        Ask((int)(Power / 1.15f));
        Assert.Equal($"{advice}Later", Advice());
        Ask((int)(Power / 1.25f));
        Assert.Equal(($"{advice}On", false), (Advice(), ScreenQuery.Find($"{advice}On/go").Any()));

        BattleUI.groupMode = (int)GroupActionMode.Avoid;
        Assert.Equal(advice, Advice());
        Tap($"{advice}/go");
        Assert.Equal((int)order, BattleUI.groupMode);
    }

    [Fact]
    public void Who_fights_under_the_best_order_is_not_sent_back_to_another()
    {
        Script.bestOrder = GroupActionMode.Gather;
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        outcome = outcome with { LostBy = FailedCond.TimeUp };
        Assert.Equal("hurryOn", Advice());
    }

    [Fact]
    public void Who_has_lost_somebody_on_the_way_is_not_told_to_gather()
    {
        Script.winCond = StagePartData.WinCond.KillTarget;
        outcome = outcome with { LostBy = FailedCond.ProtectedDead, HasMissedBreak = true };
        BattleUI.groupMode = (int)GroupActionMode.Avoid;
        Assert.Equal("unbroken", Advice());
    }

    /// <summary>Nothing that the player has would have helped them, and a test drive counts for nothing.</summary>
    [Fact]
    public void Who_has_lost_with_a_lent_team_is_not_sent_to_her_own_gear_and_a_test_drive_is_no_defeat()
    {
        OpenFeature("仓库");
        Give(3018, 1);
        Array.ForEach(outcome.Team, member => member.storyGirlIndex = DatasManager.Gets<StoryGirlData>()[0].ID);
        Show(isWin: false);
        Assert.Equal("dodge", World.Find("advice")!.Children.Single(line => line.Active).Name);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Assert.Equal("steer", Advice());

        OLUIPage.DestroyAllPage();
        Frames(2);
        outcome = outcome with { Sortie = new Exit(this) { IsTestDrive = true } };
        Show(isWin: false);
        Assert.Empty(ScreenQuery.Find("advice"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_mission_that_was_won_tells_what_became_of_it(bool isWon)
    {
        Stage(Prologue).DoneDisc = "門開了。";
        Show(isWon);
        Assert.Equal(isWon, ScreenQuery.Texts().Contains("門開了。"));
    }

    [Fact]
    public void The_stars_of_a_shadow_mission_are_those_in_its_events_record()
    {
        Define(new ActivityRevozudData { ID = 2, ActivityID = 1, StageID = Weekly });
        Assert.Equal(0, StarJudge.StoredMark(Weekly));
        Model.activity[1] = new() { ActivityMissions = { [2] = new() { StarMark = 5 } } };
        Assert.Equal(5, StarJudge.StoredMark(Weekly));
    }

    private int Power => DataTools.CombatEffectivenessValue(outcome.Team.Select(pilot => pilot.girlID));

    private static void Ask(int power) => DatasManager.DataUtils.GetBattleValueData(
        DatasManager.Get<BattleData>(Stage(Prologue).BattleID[0])!, Stage(Prologue).GetLevel())!.RecommendAbility = power;

    private string Advice()
    {
        OLUIPage.DestroyAllPage();
        Frames(2);
        Show(isWin: false);
        return World.Find("advice")!.Children.Single(line => line.Active).Name;
    }

    private static Outcome Fought(Sortie sortie)
    {
        var team = sortie.LineUp();
        return new(sortie, team, IsWon: true) { Before = OldData.Of(sortie.Squads, team) };
    }

    private void FightAbilityTest()
    {
        Define(new AptitudeTestDescData { ID = Prologue, BossHP = [11, 5000, 12, 7000] });
        outcome = Fought(new Exit(this) { Race = true, Help = true }) with
        {
            Statistic = new() { TotalDamageDicToBossByMonsterID = { [11] = 1000, [12] = 500 } },
        };
        Model.protoATPlayer.PreBossUuid = 305;
    }

    /// <summary>She was still firing when the fight ended, and never pauses.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_goes_on_hammering_sees_the_result_for_a_second_and_fights_no_lost_battle_again(bool isWin)
    {
        OLUIPage.ShowPage<BattleEndPage>(outcome with { IsWon = isWin });
        float? cameAt = null;
        Until(() =>
        {
            InputFeed.Tap(Key.PadA);
            InputFeed.Tap(ScreenQuery.Find("btn_retry").FirstOrDefault()?.ScreenRect.Center ?? Screen.Size / 2);
            for (var frames = 0; frames < 12; frames++)
            {
                Frames(1);
                if (ScreenQuery.Find("btn_next").Any())
                    cameAt ??= Clock.RealTime;
            }

            return wayBack is not null || IsShown<DialogPage>();
        });
        Assert.InRange(Clock.RealTime - cameAt!.Value, 1, 5);
    }

    /// <summary>Whoever clicks to get on waits for what the pages show, and for a second on each that comes by itself.</summary>
    [Theory]
    [InlineData(3, null)]
    [InlineData(4, null)]
    [InlineData(5, null)]
    [InlineData(3, Key.Enter)]
    [InlineData(5, Key.PadA)]
    public void Who_clicks_on_and_on_gets_through_result_new_level_and_talk(int clicksPerSecond, Key? key)
    {
        const int Pages = 3, Talk = 11;
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1, CompleteCount = 2 };
        Model.User.Level++;
        var free = SecondsThrough(isHeldUp: false);
        Assert.InRange(SecondsThrough(isHeldUp: true), free, free + Pages + 1f / clicksPerSecond);

        float SecondsThrough(bool isHeldUp)
        {
            (wayBack, var spot, var isTold) = (null, Screen.Size / 2, false);
            OLUIPage.ShowPage<BattleEndPage>(outcome);
            var began = Clock.RealTime;
            ClickUntil(() => wayBack is true);
            OLUIPage.DestroyAllPage();
            DialogPage.ShowDialogPage(Talk, endAction: () => isTold = true);
            ClickUntil(() => isTold || OLUIPage.GetUIPage<DialogPage>()?.ui.Current is DialogOption);
            DialogPage.DestoryImmediate();
            return Clock.RealTime - began;

            void ClickUntil(Func<bool> isThrough)
            {
                for (var next = Clock.RealTime; !isThrough(); Frames(1))
                {
                    Assert.True(Clock.RealTime - began < 60, $"She clicks for ever on {OLUIPage.GetLastPage()}.");
                    if (!isHeldUp)
                        World.Roots.ToList().ForEach(root => root.GetBelow<Lull>()?.Node.Destroy());
                    if (Clock.RealTime < next)
                        continue;
                    next += 1f / clicksPerSecond;
                    spot = ScreenQuery.Find("btn_next").FirstOrDefault()?.ScreenRect.Center ?? spot;
                    if (key is { } stroke)
                        InputFeed.Tap(stroke);
                    else
                        InputFeed.Tap(spot);
                }
            }
        }
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.33f)]
    public void After_the_stars_the_page_answers_as_soon_to_who_clicks_all_the_time(float pause)
    {
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1 };
        Assert.Equal(SecondsUntilItAnswers(click: null), SecondsUntilItAnswers(pause), 0.1f);

        float SecondsUntilItAnswers(float? click)
        {
            Show(isWin: true);
            Assert.NotEmpty(ScreenQuery.Find("tapHint"));
            InputFeed.Tap(Screen.Size / 2);
            Frames(3);
            var (began, next) = (Clock.RealTime, click ?? float.PositiveInfinity);
            var page = OLUIPage.GetUIPage<BattleEndPage>()!;
            while (!page.ui.TakesPresses)
            {
                Frames();
                if (Clock.RealTime - began < next)
                    continue;
                next += click!.Value;
                InputFeed.Tap(Screen.Size / 2);
            }

            var seconds = Clock.RealTime - began;
            OLUIPage.DestroyAllPage();
            Frames(2);
            return seconds;
        }
    }

    private void Show(bool isWin)
    {
        OLUIPage.ShowPage<BattleEndPage>(outcome with { IsWon = isWin });
        Seconds(2);
    }

    private sealed class HelpDesk : HttpMessageHandler
    {
        public ErrorCode Answer { get; set; }

        public List<(OperationCode Code, int Boss, int Mode)> Calls { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken token)
        {
            var request = ProtoBufUtils.Deserialize<RequestOperation>(await message.Content!.ReadAsByteArrayAsync(token));
            Calls.Add((request.OpCode, request.I32_1, request.I32_2));
            var answer = ProtoUtils.Encode(new ResponseOperation { Operation = request.OpCode, ErrorCode = Answer });
            return new() { Content = new ByteArrayContent(ProtoUtils.Encode(new ResponsePack { Data = answer })) };
        }
    }

    private sealed class Exit(ResultPageTests test) : Sortie(Stage(Prologue), Squads.Of(1))
    {
        public bool Race { get; init; }
        public bool Help { get; init; }
        public bool IsTestDrive { get; init; }
        public bool IsOneOfSeveral { get; init; }
        public float Enemies { get; init; } = 1;
        public override bool DecidesStage => !IsOneOfSeveral;
        public override float MonsterStrength => Enemies;
        public override bool IsReported => !IsTestDrive;
        public override bool IsDamageRace => Race;
        public override bool MayCallForHelp => Help;

        public override IEnumerator<Wait> Return(bool won)
        {
            test.wayBack = won;
            yield break;
        }
    }
}
