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
            WinStoryUpTo(story[^2].ID);
            Open(story[^1].ID);
            Seconds(GlideSeconds);
            AssertClear(story[^2..]);

            OLUIPage.DestroyAllPage();
            OLUIPage.ClearNodes();
            Win(story[^1].ID);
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

    private static void AssertClear(IEnumerable<StageData> stages)
    {
        var faults = string.Join('\n', stages.Select(Fault).OfType<string>());
        Assert.True(faults == "", faults);
    }

    /// <summary>What keeps the player from seeing the whole marker with its stars.</summary>
    private static string? Fault(StageData stage)
    {
        var marker = Page.chapterMap.taskLevels!.GetByStage(stage, autoCreate: false)!;
        return ScreenQuery.Obstacle(marker.Box) is { } obstacle ? $"{stage.StoryTitleNum}: {obstacle}"
            : marker.Node.Parent!.Get<Group>()!.Alpha < 1 ? $"{stage.StoryTitleNum} fades before a bar"
            : null;
    }
}
