/*
 * Builds the guide that leads the player from the chart to the start button of today's salt tower.
 * Its targets and conditions are functions that look up the pages when they are called, so the
 * group can be built before those pages exist.
 */
using static Tideward.Features.Chapters.ChapterLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.TalentTower;

/// <summary>The way down into the salt towers.</summary>
public sealed class TowerLessons : Lessons
{
    public override Dictionary<int, GuideGroup> All => new()
    {
        [400] = AbilityTest3(41),
    };

    /// <summary>
    /// Null while the tower page is not there, and the steps pass that null on.
    /// </summary>
    private static TalentTowerDayUI? SaltTowerToday => OLUIPage.GetUIPage<TalentTowerPage>()?.ui.talentTowerDayUI;

    /// <summary>From the chart, or from the supply days, to the first depth of a salt tower.</summary>
    private static GuideGroup AbilityTest3(int id)
    {
        // Held in a variable because the step at the start button takes the group's own Finish as
        // its click handler.
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(ChapterPage), typeof(WeekActivityPage), typeof(TalentTowerPage)],
            conditionWindowsInReadyStep = [typeof(MainPage)],
            readyStep = int.MaxValue,
            condition = () => DataTools.CheckButtonOpen(ButtonOpenType.TalentTower) && IsChartInFront,
        };
        // The step at the first depth applies only while the start button is hidden. With no tower
        // page the comparison is null == false, which is false, so the step does not apply then
        // either.
        return group.With(
            ToTheChart(),
            ToTheShortcuts(),
            ToTheShortcut(() => ChartUI?.talentTowerBtn),
            new() { direction = Direction.Buttom, target = () => OLUIPage.GetUIPage<WeekActivityPage>()?.ui.btn_TalentTower.Node },
            new()
            {
                direction = Direction.Right,
                condition = () => SaltTowerToday?.btn_StartBattle.Node.ActiveInTree == false,
                target = () => SaltTowerToday?.depthToggleTools[0].Node,
            },
            new() { direction = Direction.Top, target = () => SaltTowerToday?.btn_StartBattle.Node, click = group.Finish },
            Never());
    }
}
