/*
 * Describes four lessons as lists of steps, each step naming a control to point at and often a
 * condition under which it applies. All builds the groups; their targets and conditions are
 * lambdas, evaluated whenever the guide asks, so they follow the chart as the player moves about.
 * The steps read the same few facts: zoom level, folded or open task list, shown tab, selected
 * stage and open side panel. A lesson finishes when its last button is clicked, which calls the
 * group's Finish. The internal helpers serve other lessons that lead over the chart.
 */
using Tideward.Features.PersonalStory;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Chapters;

/// <summary>The first sortie, the first bounty, the first dungeon, and the events beside the campaign.</summary>
public sealed class ChapterLessons : Lessons
{
    public const int FirstSortie = 2, FirstBounty = 17;

    private const int FirstSortieStage = 2;
    private const int DungeonArea = 2, StageBeforeDungeon = 20107, FirstDungeon = 97021;

    /// <summary>
    /// Each read makes new groups, so hold on to the result where a group's progress matters.
    /// </summary>
    public override Dictionary<int, GuideGroup> All => new()
    {
        [20] = Chapter(FirstSortie),
        [170] = GotoMap(FirstBounty),
        [240] = Chapter2(25),
        [250] = GotoMap2(26),
    };

    /// <summary>
    /// Null while the chart is not open. The targets pass that null on with ?. and so point at
    /// nothing instead of failing.
    /// </summary>
    internal static ChapterPageUI? ChartUI => Chart?.chapterPageUI;
    private static ReadinessPage? Readiness => OLUIPage.GetUIPage<ReadinessPage>();
    private static StageData? SelectedStage => Chart?.selectLevel?.GetData();

    /// <summary>The chart's panels have not given way to the choice of the team.</summary>
    internal static bool IsChartInFront => Readiness is null && !Battle.IsStarting;

    /// <summary>
    /// Leads from the menu to the chart, into the area, to the unfolded task list and its first
    /// row, then to the start button of the stage and at last to that of the readiness page. The
    /// conditions on zoom level and list keep the middle steps apart, since they exclude one
    /// another.
    /// </summary>
    private static GuideGroup Chapter(int id)
    {
        var group = new GuideGroup(id)
        {
            // She may have set out without the readiness page, on which it ends.
            condition = () => !DataTools.JudgeStageComplate(FirstSortieStage),
            conditionWindows = [typeof(ChapterPage)],
            conditionWindowsInReadyStep = [typeof(MainPage)],

            // Home shows the way at any step, for a player whose game was closed during the lesson.
            readyStep = int.MaxValue,
            isFirst = true,
        };
        // The group is made before its steps because the last one hands the group's own Finish to
        // its click.
        return group.With(
            ToTheChart(),
            new()
            {
                direction = Direction.Top,
                condition = () => Chart is { taskListShowed: false, zoomLevel: 0 },
                target = () => ChartUI?.enterStageBtn.Node,
            },
            new()
            {
                direction = Direction.Right,
                condition = () => Chart is { taskListShowed: false, zoomLevel: 1 },
                target = () => ChartUI?.dropDownBtn.Node,
            },
            new()
            {
                direction = Direction.Right,
                condition = () => Chart is { taskListShowed: true },
                target = () => ChartUI?.taskList.Seek(0),
            },
            new()
            {
                condition = () => SelectedStage is { } stage && DataTools.MayEnter(stage),
                target = () => ChartUI?.stageInfoBox.startBtn.Node,
            },
            new() { target = () => Readiness?.ui.startButton.Node, click = group.Finish },
            Never());
    }

    /// <summary>
    /// Offered while no normal mission has been completed and there is a task to take. Once the
    /// list is open, the second step corrects the tab: with any tab but the bounties shown it
    /// points at theirs, and with theirs shown the third step takes over and points at the first
    /// task.
    /// </summary>
    private static GuideGroup GotoMap(int id)
    {
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(ChapterPage)],
            helpsToWin = true,
            condition = () => DataCenter.Data.User.NormalMissionCompleteCount == 0 && ChapterPage.IsHaveTask() && IsChartInFront,
        };
        // The last click counts only for a stage that IsNormalTask accepts, so choosing some other
        // stage does not finish the lesson.
        return group.With(
            new()
            {
                direction = Direction.Buttom,
                condition = () => Chart is { taskListShowed: false } or { selectLevel: not null },

                // The box of a selected stage covers the list, and the back button closes it.
                target = () => (SelectedStage is null ? ChartUI?.dropDownBtn : ChartUI?.stageBackBtn)?.Node,
            },
            new()
            {
                direction = Direction.Buttom,
                condition = () => ShownTab is not (null or TaskTab.Bounties),
                target = () => TabButton(TaskTab.Bounties),
            },
            new()
            {
                direction = Direction.Right,
                condition = () => ShownTab == TaskTab.Bounties,
                target = () => Chart?.GetFirstTaskCell(),
            },
            new()
            {
                condition = () => SelectedStage?.IsNormalTask() == true,
                target = () => ChartUI?.stageInfoBox.startBtn.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>
    /// Opens up after the stage before the dungeon is complete. The first step gets the player out
    /// of a wrong area or a side panel; the next three need IsThere and differ by the tab: none
    /// shown unfolds the list, a wrong one points at the open dungeons, the right one at the first
    /// dungeon's cell.
    /// </summary>
    private static GuideGroup GotoMap2(int id)
    {
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(ChapterPage)],
            condition = () => DataTools.JudgeStageComplate(StageBeforeDungeon) && IsChartInFront,
        };
        return group.With(
            new()
            {
                direction = Direction.Buttom,
                condition = () => !IsThere() || SidePanels.SceneType != SidePanel.None,
                target = BackToTheCampaign,
            },
            new()
            {
                direction = Direction.Right,
                condition = () => IsThere() && ShownTab is null,
                target = () => ChartUI?.dropDownBtn.Node,
            },
            new()
            {
                direction = Direction.Buttom,
                condition = () => IsThere() && ShownTab is not (null or TaskTab.Open),
                target = () => TabButton(TaskTab.Open),
            },
            new()
            {
                direction = Direction.Right,
                condition = () => IsThere() && ShownTab == TaskTab.Open,
                target = () => Chart?.GetFirstInstanceCell(FirstDungeon),
            },
            new() { target = () => ChartUI?.BossStagePanel.startLevelBtn.Node, click = group.Finish },
            Never());

        // Comparing with true makes a missing chart count as not there.
        static bool IsThere() => Chart?.IsInAreaOrMainArea(DungeonArea) == true;
    }

    private static GuideGroup Chapter2(int id)
    {
        var group = SidePanelLesson(id, ButtonOpenType.EventTask, () => EventsPanel.HasOpenEvent);
        // The events tab is reached from the whole chart, so at zoom level 1 this points at the
        // back button first. The step after it waits until the events panel is the one shown.
        return group.With(
            ToTheChart(),
            new()
            {
                direction = Direction.Top,
                target = () => (Chart is { zoomLevel: 1 } ? ChartUI?.stageBackBtn : ChartUI?.sidePanels.eventsTab)?.Node,
            },
            new()
            {
                condition = () => SidePanels.SceneType == SidePanel.Events,
                target = () => ChartUI?.enterStageBtn.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>
    /// Builds the frame shared by lessons about side panels; the caller adds the steps. The
    /// caller's condition is asked last, only when the feature is open and the chart is in front.
    /// </summary>
    internal static GuideGroup SidePanelLesson(int id, ButtonOpenType feature, Func<bool> condition) => new(id)
    {
        conditionWindows = [typeof(ChapterPage), typeof(PersonalStoryPage)],
        conditionWindowsInReadyStep = [typeof(MainPage)],
        readyStep = int.MaxValue,

        // By its notes, as the panel's tab asks.
        condition = () => DataTools.CheckButtonOpen(DataTools.GetButtonOpenTypeString(feature)) && IsChartInFront && condition(),
    };

    /// <summary>
    /// Its condition fails as soon as the chart exists, so a player who is already there is not
    /// sent to the menu.
    /// </summary>
    internal static GuideCommand ToTheChart() => new()
    {
        direction = Direction.Buttom,
        hideInEventDisable = false,
        condition = () => Chart is null,
        target = () => MenuBar.instance?.GetButton(ButtonOpenType.Sortie),
    };

    /// <summary>Null while the task list is folded.</summary>
    private static TaskTab? ShownTab =>
        Chart is { taskListShowed: true } page ? (TaskTab)page.chapterPageUI.taskTab.CurrentIndex : null;

    /// <summary>Out of an area, or of an open panel beside the campaign.</summary>
    internal static Node? BackToTheCampaign() =>
        (SidePanels.SceneType == SidePanel.None ? ChartUI?.stageBackBtn : ChartUI?.backBtn)?.Node;

    /// <summary>The same, to one of the shortcuts, over which the list of things to do may lie.</summary>
    internal static GuideCommand ToTheShortcuts() => new()
    {
        direction = Direction.Buttom,
        target = () => Chart is { taskListShowed: true, zoomLevel: 0 } ? ChartUI?.dropDownBtn.Node : BackToTheCampaign(),
    };

    /// <summary>
    /// Holds only while the list is folded, which is the state ToTheShortcuts brings about by
    /// pointing at the fold button when the list is open at zoom level 0.
    /// </summary>
    internal static GuideCommand ToTheShortcut(Func<Node?> target) => new()
    {
        direction = Direction.Buttom,
        condition = () => Chart is { taskListShowed: false },
        target = target,
    };

    /// <summary>
    /// The enum value is used as the index of the button, and ShownTab casts the index back, so the
    /// order of TaskTab must match the order of the buttons.
    /// </summary>
    private static Node? TabButton(TaskTab tab) => ChartUI?.taskTab.btn_typelist[(int)tab].Node;
}
