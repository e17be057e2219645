/*
 * Builds two guided lessons on the recruiting page as lists of steps, each with a condition for
 * when it applies and a target to point at. RecruitCharapter leads from the page through the order
 * of a call to collecting the pilot, and FirstLetter leads to the button that writes a letter.
 * Conditions and targets are functions that read the page and the player's data when they are
 * asked, so they follow what the player does. HurryAndCollect holds the closing steps for any
 * lesson that waits for a job.
 */
using Tideward.Features.Garage;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Recruiting;

/// <summary>The first pilot who answers a call, and the first letter.</summary>
public sealed class PortLessons : Lessons
{
    public override Dictionary<int, GuideGroup> All => new()
    {
        [110] = RecruitCharapter(11),
        [215] = FirstLetter(45),
    };

    /// <summary>
    /// Null while the page doesn't exist. Targets then give null as well, a test with != on the tab
    /// holds, and one with == fails.
    /// </summary>
    private static RecruitCharapterUI? Ports => OLUIPage.GetUIPage<RecruitCharapterPage>()?.rcu;

    private static GuideGroup RecruitCharapter(int id)
    {
        // The lesson suits a player with a ticket to spend as well as one whose call is already
        // running. For the latter, the steps that choose the tab and open the order are ruled out
        // by Jobs() == 0.
        var group = PageLesson<RecruitCharapterPage>(
            id, ButtonOpenType.Recruit, () => Jobs() > 0 || DataTools.GetItemNum(ItemIds.RecruitTicket) > 0,
            typeof(GaragePage), typeof(CharacterPage));
        // Counted from 0, step 5 is the one that collects the pilot: four steps stand before the
        // closing ones, and hurrying is the fifth. Adding or removing a step up there means
        // changing that number.
        return group.With(
        [
            ToThePage<RecruitCharapterPage>(ButtonOpenType.Recruit, () => Jobs() == 0 || DataTools.JudgeRecruitGirl()),
            new()
            {
                direction = Direction.Top,
                condition = () => Jobs() == 0 && Ports?.pageType != RecruitCharapterUI.ChartTab,
                target = () => Ports?.toggleTools.btn_typelist[RecruitCharapterUI.ChartTab].Node,
            },
            new() { direction = Direction.Top, condition = () => Jobs() == 0, target = () => Ports?.zhaomuBtn.Node },
            new() { direction = Direction.Top, target = () => Ports?.selectCountPanel.queBtn.Node },
            .. HurryAndCollect(group, step: 5, () => Ports?.GetFirstGirRecruitCell(), Jobs),
        ]);

        static int Jobs() => DataCenter.Data.Recruits.Count;
    }

    private static GuideGroup FirstLetter(int id)
    {
        // Writing one letter or ten are two ways to the same end, so either click finishes the
        // group.
        var group = PageLesson<RecruitCharapterPage>(id, ButtonOpenType.Recruit, DataTools.HasLetter);
        return group.With(
            ToThePage<RecruitCharapterPage>(ButtonOpenType.Recruit),
            new()
            {
                direction = Direction.Top,
                condition = () => Ports?.pageType != RecruitCharapterUI.LimitedTab,
                target = () => Ports?.toggleTools.btn_typelist[RecruitCharapterUI.LimitedTab].Node,
            },
            new()
            {
                direction = Direction.Top,
                condition = () => Ports?.pageType == RecruitCharapterUI.LimitedTab,
                target = () => Ports?.limitDevelopPanel.WayToWrite,
                click = group.Finish,
            },
            new()
            {
                direction = Direction.Top,
                condition = () => Ports?.pageType == RecruitCharapterUI.LimitedTab,
                target = () => Ports?.limitDevelopPanel.WayToWriteTen,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>
    /// The last steps of a lesson whose job takes some time. A player who has collected it in another way is done too.
    /// </summary>
    /// <param name="from">The step that she must have reached, where other jobs have nothing to do with the lesson.</param>
    internal static GuideCommand[] HurryAndCollect(
        GuideGroup group, int step, Func<GirRecruitCell?> cell, Func<int> jobs, int from = -1) =>
    [
        new()
        {
            // Hurrying is pointed at only if there is a job, its row names an item and a count,
            // and the player has that many. An Acceleration with fewer than two entries doesn't
            // match, so the step doesn't apply.
            preCondition = from,
            direction = Direction.Buttom,
            condition = () => cell()?.protoRecruit is { } job
                && DatasManager.Get<RecruitLibraryData>(job.RecruitLibraryId) is { Acceleration: [var item, var count, ..] }
                && DataTools.GetItemNum(item) >= count,
            target = () => cell()?.btn_QuickBtn.Node,
        },
        new() { preCondition = from, direction = Direction.Buttom, target = () => cell()?.btn_complate.Node, click = group.Finish },
        new() { preCondition = step, condition = () => jobs() == 0 },
    ];
}
