using Tideward.Features.Garage;

namespace Tideward.Tests.Chapters;

/// <summary>Each kind of stage by hand, from its marker through a battle and back.</summary>
public sealed class StageKindTests : CampaignTest
{
    private const int Shutter = 10111, Patrol = 10116, Promotion = 10118, RefreshTicket = 3053;

    [Fact]
    public void A_full_attack_line_announces_the_promotion_and_winning_it_lifts_the_limit()
    {
        WinStoryUpTo(10104);
        while (Model.User.PromotionMissionId == 0)
            Win(Shutter);
        Open(0);
        Assert.Contains(Page.chapterMap.Node.GetAllBelow<ChapterStageIcon>(), icon =>
            icon.Node.FindDeep("glyph")!.Get<Image>()!.Sprite == Game.Load<Sprite>("icon_upgrade"));

        // It comes as she is about to choose a stage, and takes no click that is meant for that.
        Hand.Tap(Reachable("enterStageBtn")!);
        Until(() => OLUIPage.GetUIPage<PromotionNoticePage>()?.gameObject is { } notice && Lull.IsOver(notice), 20);
        Tap("bgButton");
        Assert.Equal(Promotion, UICommonData.stageId);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("Lv.3") && text.Contains("Lv.30"));

        Tap("startBtn");
        PlayThrough();

        Assert.Equal((4, 0), (Model.User.AttackLevel, Model.User.PromotionMissionId));
        Assert.Empty(ScreenQuery.Find("toporenwu").Concat(ScreenQuery.Find($"stage{Promotion}")));
    }

    /// <summary>No bounty would add to what is full.</summary>
    [Fact]
    public void Where_a_stage_asks_for_a_higher_mission_level_she_is_led_to_the_exam_that_lifts_the_limit()
    {
        WinStoryUpTo(10104);
        while (Model.User.PromotionMissionId == 0)
            Win(Shutter);
        var next = Stage(10105);
        (next.GetLimitType, next.GetLimitPara) = (GetLimitType.DefenceLevel, "5");
        Open(Shutter);
        Tap("bgButton");
        Assert.False(StageStart.Check(next));
        Settle();
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("守點等級需達到 5") && text.Contains("先去考升等考"));
        Tap("Btn01");
        Assert.Equal(Promotion, UICommonData.stageId);
    }

    [Fact]
    public void The_promotion_is_announced_once_she_has_answered_whether_she_goes_on_to_the_next_area()
    {
        AddLaterContent();
        Stage(SecondArea).ProcessID = SecondArea + 1;
        WinStoryUpTo(10107);
        while (Model.User.PromotionMissionId == 0)
            Win(Shutter);
        Win(Boss);
        Open(0);
        Tap("area1");
        Tap("enterStageBtn");
        Until(IsShown<GeneralAlertPage>, 20);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("下一關在"));
        Seconds(2);
        Assert.False(IsShown<PromotionNoticePage>());
        Tap("Btn02");
        Until(IsShown<PromotionNoticePage>, 20);
    }

    [Fact]
    public void No_promotion_is_announced_before_the_last_stage_of_the_story()
    {
        const int last = 10105;
        WinStoryUpTo(10104);
        Stage(last).ProcessID = 0;
        while (Model.User.PromotionMissionId == 0)
            Win(Shutter);
        Open(last);

        // The notice of a finished task passes over it first.
        Until(() => Reachable("toporenwu") is not null, 15);
        Assert.False(IsShown<PromotionNoticePage>());
        Win(last);
        Until(IsShown<PromotionNoticePage>, 20);
    }

    [Fact]
    public void A_full_bag_keeps_her_out_of_no_stage_but_she_is_told_where_its_pieces_will_wait()
    {
        WinStoryUpTo(10101);
        Open(Patrol);
        Model.User.WidgetPackageCount = -DataTools.GetSystemId("WidgetBagBaseContent");
        Assert.True(StageStart.Check(Stage(Patrol)));
        StageStart.Prepare(Stage(Patrol));
        Until(() => ScreenQuery.Texts().Any(text => text.StartsWith("倉庫滿了")));
        Until(IsShown<ReadinessPage>);
    }

    [Fact]
    public void With_a_full_bag_only_her_word_begins_a_challenge()
    {
        Model.User.WidgetPackageCount = -DataTools.GetSystemId("WidgetBagBaseContent");
        var begun = 0;
        StageStart.OfferRoom(() => begun++);
        Until(IsShown<GeneralAlertPage>);
        Seconds(0.6f);
        OLUIPage.GetLastPage()!.StepBack();
        Until(() => !IsShown<GeneralAlertPage>());
        Assert.Equal(0, begun);
        StageStart.OfferRoom(() => begun++);
        Until(IsShown<GeneralAlertPage>);
        AnswerAlert("直接出擊");
        Assert.Equal(1, begun);
    }

    [Fact]
    public void A_dungeon_is_locked_only_by_the_stage_and_the_hour_that_are_set_for_it()
    {
        AddLaterContent();
        Assert.False(StageStart.Check(Stage(Dungeon)));
        DatasManager.Get<DungeonData>(7)!.UnlockStageID = 0;
        Assert.True(StageStart.Check(Stage(Dungeon)));
        Assert.True(DataTools.CheckDungeonOpenTime(new() { ID = 35 }));
    }

    [Fact]
    public void Progress_on_a_weekly_task_does_not_keep_her_from_the_chart()
    {
        Model.changedWeeklyMissions.Add(new() { Id = 1, Process = 1 });
        Open(0);
        Assert.True(IsShown<ChapterPage>());
    }

    [Fact]
    public void A_daily_mission_comes_when_it_is_earned_brings_a_piece_for_the_collection_and_stays_away()
    {
        WinStoryUpTo(10101);
        Open(Patrol);
        Tap("startBtn");
        PlayThrough();
        Win(Shutter);

        Assert.DoesNotContain(Patrol, Model.protoAreaMission.Keys);
        Assert.Single(Model.Widgets.Values.Single(piece => piece.QualityType == WidgetQualityType.R).DeputyAttributes);
        Assert.Equal(1 / 12f, Model.areas[1].GetEquipCompletePercent());
    }

    [Fact]
    public void A_mission_that_ends_while_she_gets_ready_is_refused_with_the_reason_and_leaves_the_chart_usable()
    {
        WinStoryUpTo(10101);
        Open(Patrol);
        Tap("startBtn");
        Win(Patrol);

        // A second later the page would have noticed by itself.
        Tap("startButton");
        Assert.Contains("關卡尚未開放", ScreenQuery.Texts());

        Tap("Btn00");
        Settle();
        Assert.Empty(ScreenQuery.Find($"stage{Patrol}"));
        Tap("stageBackBtn");
    }

    [Fact]
    public void Back_from_the_hangar_her_choice_lies_alone_over_the_chart_unless_the_mission_has_ended()
    {
        WinStoryUpTo(10101);
        Open(Patrol);
        Tap("startBtn");
        GoToTheHangarAndBack(() => Win(Shutter));
        Assert.Equal((true, false), (IsShown<ReadinessPage>(), MenuBar.enabled));

        Settle();
        OLUIPage.ReadAgain();
        Settle();
        Assert.Equal((true, false), (IsShown<ReadinessPage>(), MenuBar.enabled));

        GoToTheHangarAndBack(() => Win(Patrol));
        Assert.Equal((false, true), (IsShown<ReadinessPage>(), MenuBar.enabled));
        Tap("stageBackBtn");

        // The server has drawn the same bounty anew.
        Open(Shutter);
        Tap("startBtn");
        GoToTheHangarAndBack(() => DataCenter.AreaMissionRecords[Shutter] = new() { Id = Shutter, CreateTime = 1 });
        Settle();
        Assert.Equal((true, Shutter), (IsShown<ReadinessPage>(), Page.ChosenId));

        // The chart still plays what has happened.
        void GoToTheHangarAndBack(Action meanwhile)
        {
            OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
            Settle();
            meanwhile();
            OLUIPage.GetTopPage()!.StepBack();
            Seconds(0.5f);
        }
    }

    [Fact]
    public void A_ticket_redraws_the_bounties_at_the_level_she_has_now()
    {
        WinStoryUpTo(10104);
        Assert.True(Model.protoAreaMission[Shutter].MissionLevel < Model.User.Level);
        var tickets = DataTools.GetItemNum(RefreshTicket);
        Open(Shutter);
        Array.ForEach(["stageBackBtn", "dropDownBtn", "tab1", "leidaBtn", "btn_queding"], Tap);
        Settle();

        Assert.Equal(tickets - 1, DataTools.GetItemNum(RefreshTicket));
        Assert.Contains($"Lv.{Model.User.Level}", Page.chapterMap.taskLevels!.GetByStage(Stage(Shutter), false)!.Node
            .GetAllBelow<Label>().Select(label => label.PlainText));

        Model.Items[RefreshTicket].Num = 0;
        Tap("leidaBtn");
        Assert.False(World.Find("btn_queding")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_dungeon_uses_an_attempt_opens_its_next_level_and_sells_for_its_coins()
    {
        AddLaterContent();
        WinStoryUpTo(4);
        Open(Dungeon);
        Tap("startLevelBtn");
        PlayThrough();
        Assert.Contains("2/3", ScreenQuery.Texts());
        Tap("Normal");
        Tap("startLevelBtn");

        // Back from the hangar, with news on the chart, she still gets ready for that level.
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
        Settle();
        DataCenter.AreaMissionRecords[Patrol] = new() { Id = Patrol, CreateTime = 1 };
        OLUIPage.GetTopPage()!.StepBack();
        Settle();
        Assert.Equal((true, HardDungeon), (IsShown<ReadinessPage>(), UICommonData.stageId));

        PlayThrough();
        Assert.Equal(HardDungeon, UICommonData.stageId);

        var lunches = DataTools.GetItemNum(Lunch);
        Hand.Tap(Labelled("兌換"));
        Tap("ExchangeBtn");
        Assert.Equal((10, lunches + 1), (DataTools.GetItemNum(ChallengeCoin), DataTools.GetItemNum(Lunch)));
        Assert.NotNull(OLUIPage.GetUIPage<AwardAlertPage>());
    }

    /// <summary>She had paid for an attempt before she heard of it.</summary>
    [Fact]
    public void A_dungeon_that_asks_for_a_mission_level_says_so_and_sells_no_attempt_before()
    {
        AddLaterContent();
        WinStoryUpTo(4);
        (Stage(Dungeon).GetLimitType, Stage(Dungeon).GetLimitPara) = (GetLimitType.AttackLevel, "5");
        Model.User.PersonalCopyDailyCount = Model.User.MaxPersonalCopyDailyCount;
        Open(Dungeon);
        Assert.Contains("Lv.1・拆除等級 5", ScreenQuery.Texts());
        Tap("startLevelBtn");
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("拆除等級需達到 5"));
        Assert.DoesNotContain("購買", ScreenQuery.Texts());
    }

    [Fact]
    public void A_supply_day_leads_back_to_its_page_and_sells_the_next_attempt()
    {
        AddLaterContent();
        Open(0);
        Tap("weekActivityBtn");
        Tap("btn_ok");
        PlayThrough();
        Assert.Contains("1/1", ScreenQuery.Texts());

        Tap("btn_ok");
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("今天的次數用完了"));

        var purse = Model.Items[ItemIds.Diamonds];
        Model.Items[ItemIds.Diamonds] = new();
        Array.ForEach(["Btn00", "btn_add"], Tap);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("鹽晶不夠"));
        Model.Items[ItemIds.Diamonds] = purse;
        Array.ForEach(["Btn02", "btn_add", "Btn01"], Tap);
        Assert.Contains("1/2", ScreenQuery.Texts());
        var today = Model.User.DailyStage.Values.Single(day => day.UsedCount > 0);
        (today.UsedCount, today.LeftCount) = (2, 0);
        Tap("btn_ok");
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("加購也買滿了"));
        Tap("Btn00");
        Tap("btn_Back");
        Assert.True(Page.isActive());
    }

    [Fact]
    public void The_boss_opens_the_next_area_whose_first_stage_can_be_played()
    {
        AddLaterContent();
        WinStoryUpTo(10107);
        Open(Boss);
        Tap("startBtn");
        PlayThrough();
        Assert.Equal((0, 2), (Page.zoomLevel, UICommonData.areaId));

        Tap("enterStageBtn");
        Assert.Equal(SecondArea, UICommonData.stageId);
        Tap("startBtn");
        PlayThrough();
        Assert.Equal((1, 2), (Page.zoomLevel, UICommonData.areaId));
        Assert.True(DataTools.JudgeStageComplate(SecondArea));
    }

    [Fact]
    public void A_closed_stage_is_grey_and_leads_by_hand_or_key_to_the_one_that_comes_first()
    {
        Win(1);
        Open(4);
        Assert.False(Page.chapterPageUI.stageInfoBox.startBtn.Interactable);

        Page.StepOn();
        Settle();
        Tap("Btn01");

        Assert.Equal(2, UICommonData.stageId);
        Assert.True(Page.chapterPageUI.stageInfoBox.startBtn.Interactable);
    }

    [Fact]
    public void Short_of_stars_for_the_boss_she_is_led_back_to_a_stage_that_has_some_left()
    {
        Win(1);
        while (DataTools.GetMaxStage(isComplete: false) is { ID: not Boss } next)
            Win(next.ID, stars: 0b001);
        Open(Boss);
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith($" / {Stage(Boss).NeedStars}"));

        Tap("startBtn");
        Tap("Btn01");

        Assert.Equal(2, UICommonData.stageId);
    }

    [Fact]
    public void A_weekly_map_has_a_marker_only_behind_its_gate_and_its_stages_lead_to_that()
    {
        AddLaterContent();
        Open(Weekly);
        Assert.Null(World.Find("weekly1"));
        Assert.Contains("這一週的挑戰還沒開放。", ScreenQuery.Texts());
        Tap("Btn00");

        OpenFeature("周常副本");
        Page.SwitchToStage(Stage(Weekly));
        Settle();
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith("晨會"));
    }
}
