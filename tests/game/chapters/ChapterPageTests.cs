/*
 * Plays the chapter page as a player would and checks what its chart, lists and boxes show
 * afterwards. A test sets up progress and tables first, with WinStoryUpTo, Win or direct edits of
 * Model and DatasManager, then calls Open, so that the page already meets that state as it
 * appears. Settle lets the ceremonies run out, while Frames and Seconds stop in the midst of one.
 * The outcome is read from Page, where zoomLevel 0 is the outermost view and 1 a chart with its
 * stages, and from UICommonData.stageId, which is 0 while no stage is chosen.
 */
using Tideward.Features.Garage;

namespace Tideward.Tests.Chapters;

public sealed class ChapterPageTests : CampaignTest
{
    /// <summary>
    /// Takes a marker into account only while its node is active, so a hidden one doesn't pass for
    /// shown. It needs the chart of an area to be loaded, as taskLevels is read without a null
    /// check.
    /// </summary>
    private static int[] Marked =>
        [.. Page.chapterMap.taskLevels!.Markers.Where(marker => marker.Node.Active).Select(marker => marker.GetData()!.ID)];

    /// <summary>
    /// Looks for the shape of the text alone, such as "+5%", wherever on the screen it stands.
    /// </summary>
    private static bool IsGainShown => ScreenQuery.Texts().Any(text => text.StartsWith('+') && text.EndsWith('%'));

    /// <summary>The arrow beside it calls her to what lies unused as soon as she lacks anything.</summary>
    [Theory]
    [InlineData(0, "隨時可以出發")]
    [InlineData(1, "戰力 ")]
    public void The_next_stage_is_ready_only_for_whoever_has_all_its_power(int lack, string says)
    {
        // The advised power becomes her own plus lack. So 0 tests the exact threshold, at which
        // she counts as ready, and 1 the smallest shortfall, at which the text speaks of power.
        var next = DataTools.GetMaxStage(isComplete: false)!;
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(next.BattleID[0])!, next.GetLevel())!.RecommendAbility =
            DataTools.CombatEffectivenessValue(1) + lack;
        Open(next.ID);
        Assert.StartsWith(says, World.Find("stageTargetDesc")!.Get<Label>()!.Text);
    }

    /// <summary>
    /// Both ways of leaving, a step back and another visit, have to fold the list and stay at zoom
    /// level 1. The step back must therefore be used up by the list and not zoom out as well.
    /// </summary>
    [Fact]
    public void The_open_task_list_gives_way_first_and_is_folded_at_the_next_visit()
    {
        Open(DataTools.FirstStage);
        Page.SelectTask(null);
        // The second round starts from what the first has left, so its tap must be able to open
        // the list again.
        foreach (var leave in (Action[])[Page.StepBack, () => Open(0)])
        {
            Tap("dropDownBtn");
            Assert.True(Page.taskListShowed);
            leave();
            Settle();
            Assert.False(Page.taskListShowed);
            Assert.Equal(1, Page.zoomLevel);
        }
    }

    [Fact]
    public void Whoever_comes_for_bounties_sees_those_first_that_she_is_up_to()
    {
        WinStoryUpTo(10108);
        // Sorted by rising level, so that all[^1] is the hardest task. Its advised power is then
        // put out of reach, which must place it last in the page's own list too.
        var all = StageProgress.GetMissionStages().Where(DataExt.IsNormalTask).OrderBy(stage => stage.GetLevel()).ToList();
        // In a list of one the last place would prove nothing.
        Assert.True(all.Count > 2);
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(all[^1].BattleID[0])!, all[^1].GetLevel())!
            .RecommendAbility = 999_999;
        new BountyDoor().Open();
        Settle();
        var listed = Page.chapterPageUI.taskList.data!.Cast<StageData>().ToList();
        Assert.Equal(all[^1].ID, listed[^1].ID);
    }

    /// <summary>As right after a login, whose last lists are still on their way.</summary>
    [Fact]
    public void The_chart_waits_for_the_harbours_missions_and_for_what_is_collected()
    {
        WinStoryUpTo(10108);
        // The sources are emptied before the page opens, so whatever the assertions find can only
        // have arrived since then.
        DataTools.ForgetLists();
        Model.PreBaseCarStageList.Clear();
        Model.protoCollects.Clear();
        Open(0);
        Assert.NotEmpty(DataTools.GetMCVPreTaskStageList());
        Assert.NotEmpty(Model.protoCollects);
    }

    [Fact]
    public void A_bonus_leaves_the_open_chart_as_its_hour_ends()
    {
        // Each bonus gets a window from an hour ago to an hour from now, written as hours and
        // minutes like the table's own times. It has to stand in the table before the page opens.
        var now = Model.ServerLocalTime;
        foreach (var bonus in DatasManager.Gets<MapActivitiesData>())
            (bonus.ActivityOpenTime, bonus.ActivityCloseTime) = ($"{now.AddHours(-1):HH:mm}", $"{now.AddHours(1):HH:mm}");
        Open(0);
        // Open(0) may come to rest at a nearer zoom level, and the button is looked for at the
        // outermost.
        while (Page.zoomLevel > 0)
        {
            Page.StepBack();
            Settle();
        }

        Assert.NotNull(Reachable("buffBtn"));
        // The clock leaps half an hour past the closing time. The page isn't opened anew, so
        // within the two seconds it has to notice the end by itself.
        Calendar.Now += TimeSpan.FromHours(1.5);
        Seconds(2);
        Assert.Null(Reachable("buffBtn"));
    }

    /// <summary>
    /// Holds in both directions: a bounty must carry the word in its type name, and another stage
    /// on offer for a time must not.
    /// </summary>
    [Fact]
    public void Only_what_counts_as_a_bounty_is_called_one() =>
        Assert.All(
            DatasManager.Gets<StageData>().Where(stage => stage.IsOnOfferForATime()),
            stage => Assert.Equal(stage.IsBounty(), stage.GetSceneSubTypeName().Contains("懸賞")));

    /// <summary>The chart slides as the stage is chosen, so the second half of the click meets the sea.</summary>
    [Fact]
    public void A_double_click_on_a_stage_far_from_the_middle_opens_its_panel()
    {
        const int far = 10102;
        WinStoryUpTo(10108);
        Open(10108);
        Page.SelectTask(null);
        Settle();
        // Measured once, before the first tap, so that the second one meets the same spot of the
        // screen and not the marker that has moved from it.
        var place = Hand.CenterOf(Page.chapterMap.taskLevels!.GetByStage(Stage(far), autoCreate: false)!.Node);
        InputFeed.Tap(place);
        // Short enough for the second tap to count as part of a double click. Settle would let the
        // slide end first.
        Seconds(0.2f);
        InputFeed.Tap(place);
        Settle();
        Assert.Equal(far, Page.selectLevel?.GetData()?.ID);
    }

    /// <summary>
    /// The stage asked for wins over the news that the won story has in store. The choice also
    /// outlasts a look into the garage, as GoBack returns to the same visit, but a fresh visit from
    /// the main page without a stage starts at zoom level 0.
    /// </summary>
    [Fact]
    public void Whoever_is_led_to_a_stage_sees_it_before_the_area_that_has_opened()
    {
        const int led = 10102;
        WinStoryUpTo(10108);
        OLUIPage.ShowPage<ChapterPage>(led);
        Settle();
        Assert.Equal(led, Page.selectLevel?.GetData()?.ID);

        OLUIPage.ShowPage<GaragePage>();
        Settle();
        OLUIPage.GoBack();
        Settle();
        Assert.Equal(led, Page.selectLevel?.GetData()?.ID);
        OLUIPage.ShowPage<MainPage>();
        Settle();
        OLUIPage.ShowPage<ChapterPage>();
        Settle();
        Assert.Equal(0, Page.zoomLevel);
    }

    /// <summary>
    /// The first win of stage 1 moves the choice on to stage 2, while the marker of stage 1 stays.
    /// The second win finds the stage already won and leaves the choice at 1.
    /// </summary>
    [Fact]
    public void A_first_win_leads_on_to_the_next_stage_and_a_later_one_keeps_the_choice()
    {
        Win(1);
        Open(1);
        Assert.Equal(2, Page.selectLevel?.GetData()?.ID);
        Assert.Contains(1, Marked);

        // Without this the second Open would meet the page that has already moved on to stage 2.
        OLUIPage.DestroyAllPage();
        Win(1);
        Open(1);
        Assert.Equal(1, Page.selectLevel?.GetData()?.ID);
    }

    [Fact]
    public void A_block_that_opens_while_the_chart_is_shown_gets_its_markers()
    {
        // Stops one win short, so that the win of stage 4 opens the block while the page is on
        // show.
        Array.ForEach([1, 2, 3], Win);
        Open(4);
        Assert.DoesNotContain(10101, Marked);

        Win(4);
        Settle();

        Assert.Contains(10104, Marked);
        Assert.DoesNotContain(10105, Marked);
        Assert.Equal(10101, UICommonData.stageId);
    }

    /// <summary>
    /// The model learns of the unlock at once, but the chart must not recolour before its ceremony
    /// gets there. That is why the lamp is compared twice, five frames after the win and again
    /// after Settle.
    /// </summary>
    [Fact]
    public void Blocks_keep_their_former_colours_until_the_new_one_has_opened()
    {
        var unlock = DatasManager.Get<UnlockMissionData>(1)!;
        (unlock.LockAreaBlock, unlock.UnlockLevel) = (new[,] { { 102, 1 } }, 99);
        Array.ForEach([1, 2, 3], Win);
        Open(4);
        var pier = Page.chapterMap.stageObj!.GetBlock(DatasManager.Get<AreaBlockData>(101)!)!;
        var lamp = pier.plate.FindDeep("lamp")!.Get<Image>()!;
        var before = lamp.Color;

        Win(4);
        Frames(5);
        // The ID shows that the unlock has already happened, so the old colour can't be due to a
        // win that hasn't been counted yet.
        Assert.Equal((before, unlock.ID), (lamp.Color, Model.User.NewUnlockMissionId));
        Settle();
        Assert.NotEqual(before, lamp.Color);
    }

    /// <summary>
    /// The levels stand in the order of the area's BlockID, so a change of that order breaks the
    /// test as well.
    /// </summary>
    [Fact]
    public void A_block_shows_the_level_at_which_it_opens() => Assert.Equal(
        [1, 3, 6], DatasManager.Get<AreaData>(1)!.BlockID.Select(id => DatasManager.Get<AreaBlockData>(id)!.GetLevel()));

    [Fact]
    public void A_tap_ends_the_news_at_once_and_none_of_it_is_lost()
    {
        Array.ForEach([1, 2, 3], Win);
        Open(4);
        Win(4);
        // Five frames are enough for the news to begin, which shows in the disabled pointer, but
        // not for it to end.
        Frames(5);
        Assert.False(Pointer.Enabled);

        // The tap goes in through InputFeed, as it has to be heard while the pointer is disabled.
        // Four frames later the choice and the markers must be those of the finished ceremony.
        InputFeed.Tap(Screen.Size / 2);
        Frames(4);

        Assert.True(Pointer.Enabled);
        Assert.Equal(10101, UICommonData.stageId);
        Assert.Superset(new HashSet<int> { 10104, 10111 }, Marked.ToHashSet());
    }

    /// <summary>
    /// An enabled pointer five frames after the win shows that the news hasn't begun. Closing the
    /// popup lets it run, and the choice moves on to stage 2.
    /// </summary>
    [Fact]
    public void News_waits_until_a_popup_is_closed()
    {
        Open(1);
        Tap("dropPreViewBtn");
        Win(1);
        Frames(5);
        Assert.True(Pointer.Enabled);

        Tap("btn_close");
        Settle();
        Assert.Equal(2, UICommonData.stageId);
    }

    [Fact]
    public void A_star_that_a_second_run_earns_is_stamped_on_in_the_box()
    {
        // Each bit is a star: 0b001 is the first alone, 0b101 the first and the third.
        Win(1, stars: 0b001);
        Open(1);
        // A first win has moved the choice to stage 2, so the box must be led back to stage 1.
        Page.SwitchToStage(Stage(1));
        Settle();

        Win(1, stars: 0b101);
        // Still a single stamp, although the model holds two stars by now. The new one is added in
        // the ceremony that Settle runs through.
        Frames(5);
        Assert.Single(ScreenQuery.Find("stageInfoBox/finsh"));

        Settle();
        Assert.Equal(["First", "Third"], ScreenQuery.Find("stageInfoBox/finsh").Select(star => star.Node.Parent!.Name).Order());
    }

    [Fact]
    public void A_mission_won_shows_as_a_gain_and_another_area_shows_none()
    {
        const int bounty = 10111;
        WinStoryUpTo(SecondArea);
        Win(bounty);
        // The second area is announced on the first visit, and opened on the next.
        foreach (var stage in new[] { SecondArea, SecondArea, Boss })
        {
            // A page that is kept would not arrive anew, and the gain is looked for upon arrival.
            OLUIPage.DestroyAllPage();
            Open(stage);
            Assert.False(IsGainShown);
        }

        // Stage and way of opening are those of the loop's last round, which showed no gain. The
        // bounty won in between is the one difference.
        OLUIPage.DestroyAllPage();
        Win(bounty);
        Open(Boss);
        Assert.True(IsGainShown);
    }

    /// <summary>
    /// From Open(1) it takes two steps to the outermost view, (1, 0) and then zoom 0. After
    /// SwitchToStage from there a single step clears the choice and zooms out at once.
    /// </summary>
    [Fact]
    public void Back_clears_the_choice_first_unless_the_page_was_led_to_the_stage()
    {
        Open(1);
        Back();
        Assert.Equal((1, 0), (Page.zoomLevel, UICommonData.stageId));
        Back();
        Assert.Equal(0, Page.zoomLevel);

        Page.SwitchToStage(DatasManager.Get<StageData>(1)!);
        Settle();
        Assert.Equal((1, 1), (Page.zoomLevel, UICommonData.stageId));
        Back();
        Assert.Equal((0, 0), (Page.zoomLevel, UICommonData.stageId));
    }

    [Fact]
    public void Every_stage_and_block_of_a_charted_area_has_its_place()
    {
        Open(1);
        // An area without a RegionMap has no chart to load, and a stage whose RegionMapLocation is
        // 0 claims no place on one.
        foreach (var area in DatasManager.Gets<AreaData>().Where(area => area.RegionMap != ""))
        {
            // Loading replaces the chart, so stageObj has to be read afterwards for each area.
            Page.chapterMap.LoadStage(area);
            var chart = Page.chapterMap.stageObj!;
            Assert.All(ChartNews.BlocksOf(area), block => Assert.NotNull(chart.GetBlock(block)));
            Assert.All(
                DatasManager.Gets<StageData>().Where(stage => stage.AreaID == area.ID && stage.RegionMapLocation != 0),
                stage => Assert.NotNull(chart.levels.PlaceOf(stage)));
        }
    }

    [Fact]
    public void The_chart_allocates_nothing_at_rest()
    {
        Open(1);
        AssertNoAllocation(() => Frames(10));
    }

    /// <summary>
    /// The first date is a Monday: from 19:30 to midnight 4.5 hours are left. At midnight, as
    /// Tuesday begins, the rest is exactly 0 and not a negative number.
    /// </summary>
    [Theory]
    [InlineData("2030-01-07 19:30", 4.5)]
    [InlineData("2030-01-08 00:00", 0)]
    public void A_weekday_line_is_open_to_the_end_of_its_game_day(string today, double hoursLeft) =>
        Assert.Equal(hoursLeft, new DailyStageData { IntoTime = [0, 1] }.GetLeftTime(DateTime.Parse(today)).TotalHours);

    private void Back()
    {
        Page.StepBack();
        Settle();
    }
}
