/*
 * Checks that the markers of stages can be seen in full and stay usable while the chart glides.
 * The first test walks through each area twice, before and after its last stage is won, and hands
 * the stages to AssertClear, which joins what Fault finds into one message. The other test clicks
 * twice on one fixed spot while the chart moves beneath it.
 */
namespace Tideward.Tests.Chapters;

public sealed class ChartViewTests : CampaignTest
{
    private const float GlideSeconds = 4;

    [Fact]
    public void Nothing_covers_the_way_to_an_area_s_last_stage_or_any_stage_once_it_is_won()
    {
        foreach (var (index, area) in DatasManager.Gets<AreaData>().Index())
        {
            var story = DataTools.GetStoryStages(area.ID).ToList();
            // Leaves the area's last stage open but not yet won.
            WinStoryUpTo(story[^2].ID);
            Open(story[^1].ID);
            Seconds(GlideSeconds);
            AssertClear(story[^2..]);

            OLUIPage.DestroyAllPage();
            OLUIPage.ClearNodes();
            Win(story[^1].ID);
            // With no stage remembered the page opens without a choice, so the area is entered by
            // its button.
            UICommonData.stageId = 0;
            OLUIPage.ShowPage<ChapterPage>();
            Settle();
            Page.chapterMap.Choose(index);
            Tap("enterStageBtn");
            Seconds(GlideSeconds);
            // It asks whether to go on to the next area.
            OLUIPage.GetUIPage<GeneralAlertPage>()?.StepBack();
            Settle();
            AssertClear(story);
            OLUIPage.DestroyAllPage();
        }
    }

    /// <summary>The marker glides away under the pointer, and a click on the chart puts the stage away.</summary>
    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.1f, false)]
    public void A_slow_double_click_on_a_stage_leaves_it_open(float hold, bool staysOpen)
    {
        WinStoryUpTo(SecondArea);
        Open(10102);
        InputFeed.Tap(Key.Escape);
        Settle();
        Assert.Null(Reachable("startBtn"));
        // Fixed before the first click, as the marker moves away from it.
        var spot = Hand.CenterOf(Page.chapterMap.taskLevels!.GetByStage(Stage(10101), autoCreate: false)!.Node);
        for (var click = 0; click < 2; click++)
        {
            Hand.Press(spot);
            Seconds(hold);
            Hand.Release();
            Seconds(0.5f);
        }

        Seconds(1);
        Assert.Equal(staysOpen, Reachable("startBtn") is not null);
    }

    private static void AssertClear(IEnumerable<StageData> stages)
    {
        // Gathers the faults first, so that a failure names each covered stage and not just the
        // first.
        var faults = string.Join('\n', stages.Select(Fault).OfType<string>());
        Assert.True(faults == "", faults);
    }

    /// <summary>What keeps the player from seeing the whole marker with its stars.</summary>
    private static string? Fault(StageData stage)
    {
        var marker = Page.chapterMap.taskLevels!.GetByStage(stage, autoCreate: false)!;
        // An obstacle is reported before a fade, and null means that the marker is clear.
        return ScreenQuery.Obstacle(marker.Box) is { } obstacle ? $"{stage.StoryTitleNum}: {obstacle}"
            : marker.Node.Parent!.Get<Group>()!.Alpha < 1 ? $"{stage.StoryTitleNum} fades before a bar"
            : null;
    }
}
