/*
 * Leads from the ChapterTask button to DailyTaskPage, and is lit while any check behind that
 * page's three tab points holds.
 */
namespace Tideward.Features.Tasks;

public sealed class TaskDoor() : Door(ButtonOpenType.ChapterTask)
{
    public override bool IsLit =>
        DataTools.JudgeActivityDailyMissionNew() || DataTools.JudgeWeeklyMissionNew() || DataTools.JudgeAreaDailyMission();

    public override bool LeadsTo(OLUIPage page) => page is DailyTaskPage;

    public override void Open() => OLUIPage.ShowPage<DailyTaskPage>();
}
