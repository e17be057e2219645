using Tideward.Features.Chapters;

namespace Tideward.Tests.Main;

/// <summary>A day turns or a season ends while the player looks at something that belongs to it.</summary>
public sealed class DayTurnTests : OnlineTest
{
    private const int AlwaysOpen = 3;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public DayTurnTests()
    {
        ReachTitle();
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = AlwaysOpen;
        foreach (var season in DatasManager.Gets<ActivityListData>())
            season.ActivityOpenLimitType = 0;
    }

    [Fact]
    public void Whatever_page_lies_open_at_midnight_reads_soon_as_if_it_had_just_been_opened()
    {
        GoToHomePage();
        List<string> outdated = [];
        foreach (var door in TypeCatalog.All(typeof(Door)).Select(type => (Door)Activator.CreateInstance(type)!)
            .Where(door => door.Event == ActivityType.None).OrderBy(door => door.Feature))
        {
            if (!Opens(door))
                continue;
            Turn(Day);
            var (page, read) = (OLUIPage.GetTopPage()!.name, ScreenQuery.Texts().ToList());

            // What differs between two openings is a clock, or said by chance.
            Opens(door);
            var anew = ScreenQuery.Texts().ToList();
            Opens(door);
            outdated.AddRange(anew.Intersect(ScreenQuery.Texts()).Except(read).Select(text => $"{page} lacks {text}"));
        }

        Assert.Equal("", string.Join('\n', outdated));
    }

    [Fact]
    public void A_season_that_ends_takes_all_its_pages_and_windows_with_it_and_says_so_once()
    {
        GoToHomePage();
        List<string> faults = [];
        foreach (var season in DatasManager.Gets<ActivityListData>().Where(row => Doors.Of(row.ActivityType) is not null).OrderBy(row => row.Sort))
        {
            Turn(season.Window.Closes.AddMinutes(-1) - Model.ServerTime);
            Opens(Doors.Of(season.ActivityType)!);
            OLUIPage.ShowPage<ReadinessPage>(new Readiness(DatasManager.Get<StageData>(DataTools.FirstStage)!));
            Seconds(2);
            if (OLUIPage.Way.Count < 2 || !IsShown<ReadinessPage>())
                faults.Add($"{season.ActivityType} does not open");
            Turn(TimeSpan.FromMinutes(1));
            if (OLUIPage.GetTopPage() is not MainPage || OLUIPage.IsUIPageActive(typeof(ReadinessPage)))
                faults.Add($"{season.ActivityType} stays: {OLUIPage.GetTopPage()}");
            if (!IsShown<GeneralAlertPage>())
                faults.Add($"{season.ActivityType} says no farewell");
            OLUIPage.GetLastPage()!.StepBack();
            Seconds(1);
            if (OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)))
                faults.Add($"{season.ActivityType} says it again: {OLUIPage.GetUIPage<GeneralAlertPage>()!.alertData!.Msg}");
        }

        Assert.Equal("", string.Join('\n', faults));
    }

    private static void Turn(TimeSpan time)
    {
        Calendar.Now += time;
        ServerManager.Ping();
        Seconds(5);
    }

    /// <summary>Goes there from home. False if that is no page of its own.</summary>
    private static bool Opens(Door door)
    {
        OLUIPage.ShowPage("MainPage");
        Seconds(2);
        while (OLUIPage.GetLastPage() is { type: UIType.PopUp } window)
        {
            OLUIPage.ClosePage(window);
            Seconds(1);
        }

        Doors.Open(door.Feature);
        Seconds(3);
        return OLUIPage.Way.Count == 2;
    }
}
