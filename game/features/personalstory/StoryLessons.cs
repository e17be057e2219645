/*
 * Defines two guided lessons: the way from the chart to the start of a pilot's first part, and the
 * making of a gear set. Each is a GuideGroup whose steps find their controls through functions, so
 * a control is looked up when it is asked for and is null while its page is closed. The click on
 * the start button or the confirm button finishes the group.
 */
using Tideward.Features.Building;
using Tideward.Features.Shop;
using static Tideward.Features.Chapters.ChapterLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.PersonalStory;

/// <summary>The first personal story, and the gear that they bring.</summary>
public sealed class StoryLessons : Lessons
{
    public const int FirstStory = 22;

    public override Dictionary<int, GuideGroup> All => new()
    {
        [220] = Chapter3(FirstStory),
        [230] = RecruitWidget3(23),
    };

    private static PersonalStoryUI? StoryUI => OLUIPage.GetUIPage<PersonalStoryPage>()?.ui;

    private static GuideGroup Chapter3(int id)
    {
        // The group is kept in a local because one of its own steps calls Finish on it. Counted
        // from 1 in the With call, choosing a part is step 5 and starting it is step 6, the
        // numbers that PersonalStoryUI reports as ChooseStep and StartStep; a step put in before
        // them shifts both.
        var group = SidePanelLesson(id, ButtonOpenType.PersonalStory, () => true);
        return group.With(
            ToTheChart(),
            new() { direction = Direction.Buttom, target = () => ChartUI?.stageBackBtn.Node },
            new() { direction = Direction.Top, target = () => ChartUI?.sidePanels.storiesTab.Node },
            new()
            {
                condition = () => SidePanels.SceneType == SidePanel.PersonalStories,
                target = () => ChartUI?.enterStageBtn.Node,
            },
            new() { condition = () => StoryUI is { IsChosen: false }, target = () => StoryUI?.storylist.Seek(0) },
            new()
            {
                condition = () => StoryUI is { IsChosen: true },
                target = () => StoryUI?.stageInfo.startBtn.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>A set of a pilot's own, from the drawings that her stories bring.</summary>
    private static GuideGroup RecruitWidget3(int id)
    {
        // Asks only about the first of Sets, because the second step points at the first cell of
        // developList, which is filled in the same order. CanMake takes the highest grade within
        // the player's level: of grades 10, 30 and 50 at level 42 it checks the cost of 30.
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(PersonalStoryPage)],
            condition = () => StoryUI is { IsChosen: false } page && page.Sets.FirstOrDefault() is { } set && CanMake(set),
        };
        return group.With(
            new() { direction = Direction.Buttom, target = () => StoryUI?.GearTab },
            new() { target = () => StoryUI?.developList.Seek(0) },
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                target = () => OLUIPage.GetUIPage<PersonalStoryDevelopAlertPage>()?.ui.btn_confirm.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>
    /// Whether she has room, and everything for what the window of a set opens on: the highest level that she can wear.
    /// </summary>
    private static bool CanMake(RoleDevelopFrontData set) => !DataTools.AreStoresFull
        && RoleDevelopData.Of(set.RoleDevelopFrontID)
            .Where(row => row.RoleDevelopGrade <= DataCenter.Data.User.Level).MaxBy(row => row.RoleDevelopGrade) is { } best
        && Goods.In(best.RoleDevelopCost).All(cost => cost.IsHeld);
}
