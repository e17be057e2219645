using Tideward.Tests.Chapters;

namespace Tideward.Tests;

/// <summary>The lessons after the first hour, followed by a player who taps whatever they point at.</summary>
public sealed class ChapterLessonTests : CampaignTest
{
    public ChapterLessonTests()
        : base(skipTutorial: false)
    {
    }

    [Fact]
    public void The_first_dungeon_is_found_from_another_area_and_another_tab()
    {
        const int stageBefore = 20107, firstDungeon = 97021;
        Assert.Equal(stageBefore, Stage(firstDungeon).PreScene);
        AddLaterContent();
        var dungeon = Stage(Dungeon);
        (dungeon.ID, dungeon.AreaID, dungeon.AreaBlockID) = (firstDungeon, 2, 201);
        DatasManager.Get<DungeonData>(7)!.DungeonStageGroup = [firstDungeon];
        Define(dungeon);
        Stage(4).FollowScene = [firstDungeon];
        WinStoryUpTo(Boss);
        DataCenter.StageRecords.Clear();
        Open(0);
        Page.chapterPageUI.taskTab.CurrentIndex = 1;
        Page.SwitchToStage(Stage(1));
        Settle();
        Model.Stages[stageBefore] = new() { Id = stageBefore, CompleteCount = 1 };

        Assert.Equal(["stageBackBtn", "dropDownBtn", "tab0", "task", "startLevelBtn"], Follow(26, steps: 5));
        Assert.True(Lesson(26).IsFinish());
    }

    [Fact]
    public void The_lesson_on_events_ends_with_the_tap_that_enters_one()
    {
        AddEvents();
        Open(0);

        Assert.Equal(["events", "enterStageBtn"], Follow(25, steps: 2));
        Assert.True(Lesson(25).IsFinish());
    }

    [Fact]
    public void The_lesson_on_personal_stories_leads_off_the_chart_to_their_panel()
    {
        OpenFeature("单人故事");
        Open(1);

        Assert.Equal(["stageBackBtn", "stageBackBtn", "stories"], Follow(GuideCommands.FirstPersonalStory, steps: 3));
        Assert.Equal("enterStageBtn", GuideUI.instance!.target?.Name);
    }

    private static GuideGroup Lesson(int id) => GuideManager.instance!.groups.Single(group => group.id == id);

    private List<string> Follow(int lesson, int steps)
    {
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != lesson);
        List<string> tapped = [];
        while (tapped.Count < steps)
        {
            Frames(10);
            Assert.True(GuideUI.instance!.target is not null, $"Nothing is pointed at after {string.Join(", ", tapped)}.");
            tapped.Add(GuideUI.instance.target.Name);
            Hand.Tap(GuideUI.instance.target);
            Settle();
        }

        return tapped;
    }
}
