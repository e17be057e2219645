/*
 * Checks that the button of a season's task leads to the right page. For the daily tasks the doors
 * are really opened and the page on top is compared; for the Christmas tasks only the page names
 * in the tables are. The last test presses the button on a ticket itself. All gates are opened
 * first, so that a locked function can't stand in the way.
 */
using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Recruiting;
using Tideward.Features.Tasks;
using Tideward.Features.Training;

namespace Tideward.Tests.Tasks;

/// <summary>去做 on the tasks of the year leads to where the work is done, or isn't there.</summary>
public sealed class SeasonTaskTests : OnlineTest
{
    /// <summary>
    /// The expected page for each kind that has a door. A kind with a door but no entry here fails
    /// the test when it's looked up.
    /// </summary>
    private static readonly Dictionary<RevozudDailyMissionType, Type> Places = new()
    {
        [RevozudDailyMissionType.RecruitPilot] = typeof(RecruitCharapterPage),
        [RevozudDailyMissionType.DevelopWidget] = typeof(RecruitWidgetPage),
        [RevozudDailyMissionType.ExpeditionTimes] = typeof(ExpeditionPage),
        [RevozudDailyMissionType.ClearBountyStageTimes] = typeof(ChapterPage),
        [RevozudDailyMissionType.KillEnemiesInBounty] = typeof(ChapterPage),
    };

    private static readonly Dictionary<ChristmasTaskType, Type> PlacesOfSoup = new()
    {
        [ChristmasTaskType.BountyMission] = typeof(ChapterPage),
        [ChristmasTaskType.KillEnemies] = typeof(ChapterPage),
        [ChristmasTaskType.DedicatedMechaStage] = typeof(ChapterPage),
        [ChristmasTaskType.RecruitPilot] = typeof(RecruitCharapterPage),
        [ChristmasTaskType.ExpeditionSuccess] = typeof(ExpeditionPage),
        [ChristmasTaskType.UpgradePilotSkill] = typeof(CharacterPage),
        [ChristmasTaskType.DevelopEquipment] = typeof(RecruitWidgetPage),
        [ChristmasTaskType.DismantleEquipment] = typeof(RecruitWidgetPage),
        [ChristmasTaskType.EnhancePart] = typeof(GaragePage),
    };

    [Fact]
    public void Every_task_of_a_season_names_the_place_of_its_work()
    {
        LogInOn(4, 2);
        OpenAllGates();
        foreach (var kind in DatasManager.Gets<RevozudDailyData>().Select(row => row.RevozudDailyMissionType).Distinct())
        {
            if (kind.Door() is not { } door)
            {
                // No door is right only for a kind that isn't expected to have a place.
                Assert.DoesNotContain(kind, Places);
                continue;
            }

            Doors.Open(door);
            // The type must match exactly, and the page must be idle before the next door is
            // opened.
            Until(() => OLUIPage.GetTopPage() is { IsIdle: true } page && page.GetType() == Places[kind]);
        }

        // Single demands exactly one page row for each kind of task, so a missing or doubled row
        // fails as well.
        Assert.All(DatasManager.Gets<ChristmasTaskData>(), task => Assert.Equal(
            PlacesOfSoup[task.ChristmasTaskType].Name,
            DatasManager.Gets<ChristmasTaskPageData>().Single(page => page.ChristmasTaskType == task.ChristmasTaskType).PageName));
    }

    [Fact]
    public void On_the_school_trip_too()
    {
        LogInOn(4, 2);
        OpenAllGates();
        OLUIPage.ShowPage<KelpraActivityPage>();
        Until(IsShown<KelpraActivityPage>);
        World.Find("btn_Task")!.Get<Button>()!.Press();
        Seconds(1);
        // Tickets whose button is hidden are passed over, as nobody could press them.
        World.Roots.SelectMany(root => root.GetAllBelow<TaskTicket>()).First(ticket => ticket.btn_Go.Node.ActiveInTree).btn_Go.Press();
        Until(IsShown<RecruitCharapterPage>);
        Assert.False(IsShown<GeneralAlertPage>());
    }

    /// <summary>
    /// Call it after the login, since it needs the user's id and changes the tables that are
    /// loaded.
    /// </summary>
    private static void OpenAllGates()
    {
        const int always = 3;
        LocalUserStorage.Init(Model.User.UserId);
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = always;
    }
}
