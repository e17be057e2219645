/*
 * Plays lessons of the campaign and checks when they call, what they point at and when they fall
 * silent. The tutorial is not skipped, and each test builds its own progress by wins, gifts,
 * opened features or writes to the model. Where a single lesson is followed, the other groups are
 * removed from GuideManager, so that none of them can take its turn. Some tests tap along with
 * Follow, others read what GuideUI shows or ask a lesson for its condition. GuideManager has to be
 * started before Lesson is called, which reads its instance.
 */
using Tideward.Features.Building;
using Tideward.Features.PersonalStory;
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
        // Asked before the data is changed below: the dungeon must really depend on the stage that
        // is won here, or the path would be tested on a false premise.
        Assert.Equal(stageBefore, Stage(firstDungeon).PreScene);
        AddLaterContent();
        var dungeon = Stage(Dungeon);
        (dungeon.ID, dungeon.AreaID, dungeon.AreaBlockID) = (firstDungeon, 2, 201);
        DatasManager.Get<DungeonData>(7)!.DungeonStageGroup = [firstDungeon];
        // Registers the borrowed dungeon under its new id, after id and area have been set.
        Define(dungeon);
        Stage(4).FollowScene = [firstDungeon];
        WinStoryUpTo(Boss);
        DataCenter.StageRecords.Clear();
        Open(0);
        Page.chapterPageUI.taskTab.CurrentIndex = 1;
        Page.SwitchToStage(Stage(1));
        Settle();
        // Only now does the lesson become due, while the page stands at a stage of another area
        // with another tab chosen. The five taps must therefore lead out of the stage, to the
        // other area and then to the tab.
        foreach (var won in new[] { SecondArea, stageBefore })
            Model.Stages[won] = new() { Id = won, CompleteCount = 1 };

        Assert.Equal(["stageBackBtn", "dropDownBtn", "tab0", "task", "startLevelBtn"], Follow(26, steps: 5));
        Assert.True(Lesson(26).IsFinish());
    }

    [Fact]
    public void The_lesson_on_events_ends_with_the_tap_that_enters_one()
    {
        AddEvents();
        DatasManager.Get<ActivityListData>(1)!.ActivityOpenLimitPara = "1";
        Open(0);

        Assert.Equal(["events", "enterStageBtn"], Follow(25, steps: 2));
        Assert.True(Lesson(25).IsFinish());
    }

    [Fact]
    public void The_lesson_on_personal_stories_leads_off_the_chart_to_their_panel()
    {
        OpenFeature("单人故事");
        Open(1);

        Assert.Equal(["stageBackBtn", "stageBackBtn", "stories"], Follow(StoryLessons.FirstStory, steps: 3));
        // Follow stops after its three taps, but the lesson goes on and points at the button that
        // enters the story.
        Assert.Equal("enterStageBtn", GuideUI.instance!.target?.Name);
    }

    /// <summary>The player may want to fight on. Each time that she comes to the chart she is called again.</summary>
    [Fact]
    public void A_lesson_that_nobody_follows_leaves_the_chart_after_a_while()
    {
        const float Long = 16;
        OpenFeature("单人故事");
        Open(1);
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != StoryLessons.FirstStory);
        Seconds(2);
        Assert.NotNull(GuideUI.instance!.cmd);

        Seconds(Long);
        // She is still on the chart and the lesson does not come back. Only a visit to the main
        // page and a new opening let it call again.
        Page.SelectTask(null);
        Seconds(1);
        Assert.Null(GuideUI.instance.cmd);

        OLUIPage.ShowPage<MainPage>();
        Settle();
        Open(1);
        Assert.NotNull(GuideUI.instance.cmd);
    }

    /// <summary>From there a lesson may call the player to the harbour, but none to lunch.</summary>
    [Fact]
    public void A_new_area_is_not_talked_over()
    {
        const int harbour = 42, story = StoryLessons.FirstStory;
        const float Reveal = 4;
        WinStoryUpTo(Boss);
        Assert.Equal([harbour], Callers());
        Win(SecondArea);
        Assert.Equal([harbour, story], Callers());

        // Each lesson is tried alone, with all pages destroyed and the manager started anew, so
        // that one cannot hide the other. The wait gives a new area the time to be shown before
        // anybody speaks.
        int[] Callers() =>
        [
            .. new[] { harbour, story }.Where(id =>
            {
                OLUIPage.DestroyAllPage();
                GuideManager.Start();
                GuideManager.instance!.groups.RemoveAll(group => group.id != id);
                OLUIPage.ShowPage<ChapterPage>();
                Settle();
                Seconds(Reveal);
                return GuideUI.instance!.cmd is not null;
            }),
        ];
    }

    /// <summary>A lesson that can't be ended would silence all that follow it.</summary>
    [Fact]
    public void A_lesson_waits_until_what_it_asks_for_can_be_done()
    {
        const int WayToLunch = 13, Strengthening = 20, Storeys = 36, Exam = 37, Launcher = 30041, Mio = 12, Newcomer = 15;
        WinStoryUpTo(Boss);
        Give(Lunch, 5);
        Model.User.Level = 20;
        foreach (var pilot in Model.Girls.Values)
            pilot.Level = 20;
        // A pilot outside the fight for levels: she is at 1 and lunches are in store, yet the
        // lesson on lunch must not call for her sake. It does so only when Mio falls to 1.
        Model.Girls[Newcomer] = new() { Id = Newcomer, Level = 1 };
        Model.Items[ItemIds.Gold].Num = 0;
        GuideManager.Start();
        Assert.Equal([false, false, false, false], Calls());

        Model.Girls[Mio].Level = 1;
        Give(ItemIds.Gold, 200_000);
        // Two of a kind, so that one can be worn and the other is left over.
        Give(Launcher, 2, WidgetQualityType.R);
        var mecha = WidgetGroupTools.GetWidgetGroup(Model.Girls[Mio])!;
        mecha.BattlePower = 9000;
        mecha.Widgets[WidgetType.Weapon] = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Launcher).Id;
        Seconds(1);
        Assert.Equal([true, true, true, true], Calls());

        static bool[] Calls() => [.. new[] { WayToLunch, Strengthening, Storeys, Exam }.Select(id => Lesson(id).condition!())];
    }

    [Fact]
    public void A_lesson_takes_no_better_piece_off()
    {
        const int ChestFromStage3 = 3, Better = 30052, Mio = 12;
        WinStoryUpTo(10103);
        GuideManager.Start();
        // The lesson has to be willing at first. Only then does its later refusal come from the
        // better piece that Mio wears.
        Assert.True(Lesson(ChestFromStage3).condition!());

        Give(Better, 1, WidgetQualityType.UR);
        var mecha = WidgetGroupTools.GetWidgetGroup(Model.Girls[Mio])!;
        // Single relies on exactly one piece of this kind, which is what was given above.
        mecha.Widgets[WidgetType.Lorica] = Model.Widgets.Values.Single(piece => piece.WidgetConfigId == Better).Id;
        Seconds(1);
        Assert.False(Lesson(ChestFromStage3).condition!());
    }

    /// <summary>What the player has just won is marked as new until she has looked at it.</summary>
    [Fact]
    public void The_lesson_on_dismantling_takes_an_old_piece_of_the_lowest_level()
    {
        const int Launcher = 30041, Dismantling = 7;
        OpenFeature("开发");
        OpenFeature("机甲分解");
        Model.Widgets.Clear();
        GuideManager.Start();
        Add("won", level: 1);
        LocalUserStorage.AddNewProtoWidget(Model.Widgets["won"]);
        Assert.False(Lesson(Dismantling).condition!());

        // Nothing that her team would wear.
        Add("old", level: 2);
        // With two pieces in all, the team would still wear the old one, so it cannot be spared.
        Assert.Null(WorksLessons.PieceToSpare());
        for (var piece = 0; piece < 10; piece++)
            Add($"better {piece}", level: 7);
        Frames(1);
        // Ten pieces of level 7 have pushed it out of use. The piece that was won has level 1 and
        // would be lower still, but it is marked as new and is passed over.
        Assert.Equal("old", WorksLessons.PieceToSpare()?.Id);

        static void Add(string id, int level) =>
            Model.Widgets[id] = new() { Id = id, WidgetConfigId = Launcher, Level = level, WidgetGroupId = "" };
    }

    /// <summary>
    /// Throws when the lesson has been removed. After Follow only the lesson that was followed can
    /// be fetched.
    /// </summary>
    private static GuideGroup Lesson(int id) => GuideManager.instance!.groups.Single(group => group.id == id);

    /// <summary>
    /// Taps whatever is pointed at and returns the names in order. It fails with the trail so far
    /// if nothing is pointed at ten frames after the last tap has settled.
    /// </summary>
    private List<string> Follow(int lesson, int steps)
    {
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != lesson);
        List<string> tapped = [];
        while (tapped.Count < steps)
        {
            Frames(10);
            Assert.True(GuideUI.instance!.target is not null, $"Nothing is pointed at after {string.Join(", ", tapped)}.");
            // Noted before the tap, since the tap moves the guide on to another target or may take
            // the node away.
            tapped.Add(GuideUI.instance.target.Name);
            Hand.Tap(GuideUI.instance.target);
            Settle();
        }

        return tapped;
    }
}
