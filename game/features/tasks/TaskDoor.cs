/*
 * Lights the door to the tasks as soon as one of the event, weekly or area daily checks reports
 * something.
 */
namespace Tideward.Features.Tasks;

public sealed class TaskDoor() : Door(ButtonOpenType.ChapterTask)
{
    public override bool IsLit =>
        DataTools.JudgeActivityDailyMissionNew() || DataTools.JudgeWeeklyMissionNew() || DataTools.JudgeAreaDailyMission();

    public override void Open() => throw new NotImplementedException("the pages of tasks");
}
