using Tideward.Map;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Map;

public sealed class MapPageTests : CampaignTest
{
    private static NavController Map => NavController.instance!;

    [Fact]
    public void Who_leaves_a_map_before_its_start_finds_the_chart_awake()
    {
        FromTheChart();
        Tap("BackButton");
        Until(IsShown<ChapterPage>, 20);
        Settle();
        Assert.NotNull(Reachable("startBtn"));
    }

    [Fact]
    public void Without_a_squad_there_is_no_route_to_draw()
    {
        FromTheChart();
        Tap("PlanButton");
        Assert.NotNull(Reachable("ConfirmButton"));
        Assert.NotEmpty(Map.navPlayers);
    }

    [Fact]
    public void A_lost_map_leads_back_onto_it_with_the_same_team_and_its_route()
    {
        Begin();
        Map.navPlayers[0].AddNavTarget(NavTarget.At(Map.prefabChecker.Plan.Places["3"]));
        OLUIPage.GetUIPage<MapInfoPage>()!.Quit();
        Tap("Btn01");
        Until(IsShown<MapResultPage>, 20);
        Tap("againBtn");
        Until(() => Map is { specialMode: true, navPlayers: [{ IsManned: true, navTargets.Count: 1 }] }, 20);
        Tap("StartButton");
        Until(() => Map.IsLive, 20);
    }

    [Fact]
    public void An_encounter_at_the_edge_is_seen_beside_the_readiness_page()
    {
        Begin();
        var (squad, enemy) = (Map.navPlayers[0], (NavEnemy)Map.GetAI("c")!);
        squad.PlaceAt(Map.prefabChecker.Plan.PointAt("22:12")!.Value);
        enemy.PlaceAt(squad.Node.Position);
        Until(IsShown<ReadinessPage>, 20);
        var seen = Map.navCameraController.Lens.WorldToScreen(enemy.Node.Position);
        Assert.InRange(seen.X, 0, 2 * ReadinessPage.leftRatio * Screen.Size.X);
    }

    private void FromTheChart()
    {
        WinStoryUpTo(10107);
        HeardScenes.Note(Stage(Boss), DataTools.CheckDialog(DataTools.DialogTrigger.BeforeEnterStage, Boss, 0));
        Open(Boss);
        Tap("startBtn");
        Until(IsShown<MapInfoPage>, 20);
        Settle();
    }

    private void Begin()
    {
        FromTheChart();
        Tap("AutoButton");
        Until(() => Map.navPlayers[0].IsManned);
        Tap("StartButton");
        Until(() => Map.IsLive, 20);
    }
}
