using Tideward.Features.Result;

namespace Tideward.Tests.Chapters;

/// <summary>After a lost fight the page names another team that is ready. Its button leads to that stage with that team.</summary>
public sealed class SentTeamTests : CampaignTest
{
    private const int Shutter = 10111, Patrol = 10116, Next = 10104;
    private const int Sable = 13, First = 1, Second = 2;

    public SentTeamTests()
    {
        AddLaterContent();
        WinStoryUpTo(10103);
        Win(Dungeon);
        Do(ServerManager.Embattle(Sable, Second, 0));
        foreach (var mecha in Model.WidgetGroup.Values)
            mecha.BattlePower = mecha.GirlId == Sable ? 99_999 : 1;
    }

    [Theory]
    [InlineData(Next)]
    [InlineData(Shutter)]
    [InlineData(HardDungeon)]
    public void From_the_chart_she_is_led_on_to_the_readiness_page(int stage)
    {
        Lose(new StageSortie(Stage(stage), Squads.Of(First)));
        Until(IsShown<ReadinessPage>, 20);
        var page = OLUIPage.GetUIPage<ReadinessPage>()!;
        Assert.Equal((stage, Second), (page.Stage.ID, page.ui.Chosen.Number));
    }

    /// <summary>The chart opened the readiness page of whatever she chose next, with a minute until the fight.</summary>
    [Fact]
    public void A_bounty_that_has_gone_meanwhile_leaves_nothing_behind()
    {
        Lose(new StageSortie(Stage(Shutter), Squads.Of(First)), meanwhile: () => Model.protoAreaMission.Remove(Shutter));
        Until(() => Page.IsIdle && Pointer.Enabled);
        Page.SwitchToStage(Stage(Patrol));
        Settle();
        Assert.Equal((Patrol, false), (Page.ChosenId, IsShown<ReadinessPage>()));
        Assert.Equal(First, TeamFor(Patrol));
    }

    [Fact]
    public void From_another_page_she_goes_on_herself_and_the_team_waits_for_no_other_stage()
    {
        LoseSupplies();
        Assert.Equal(Second, TeamFor(Supplies));
        Assert.Equal(First, TeamFor(Supplies));

        LoseSupplies();
        Assert.Equal(First, TeamFor(Next));
        Assert.Equal(First, TeamFor(Supplies));

        void LoseSupplies()
        {
            Lose(new WeekdaySortie(Stage(Supplies), Squads.Of(First), DatasManager.Gets<DailyStageData>()[0]));
            Assert.Equal((true, false), (IsShown<WeekActivityPage>(), IsShown<ReadinessPage>()));
        }
    }

    /// <summary>The strongest of the team has stayed at home for a guest, and would do so in any other.</summary>
    [Fact]
    public void A_team_that_only_a_guest_has_made_smaller_is_not_relieved_by_a_weaker_one()
    {
        const int mio = 12;
        Model.WidgetGroup[Model.Girls[mio].WidgetGroupId].BattlePower = 100_000;
        DatasManager.Get<BattleData>(Stage(Next).BattleID[0])!.ScenarioGirl =
            [DatasManager.Gets<StoryGirlData>().First(guest => guest.GirlID == mio).ID];
        ShowLossOf(new StageSortie(Stage(Next), Squads.Of(First)));
        Until(() => Reachable("btn_next") is not null);
        Assert.Null(Reachable("ready/go"));
    }

    [Fact]
    public void No_team_that_was_sent_to_a_map_relieves_another_there()
    {
        int[] weak = DataCenter.GetBattleGroupByIndex(First), strong = DataCenter.GetBattleGroupByIndex(Second);
        Assert.Equal((Second, 0), (ReadyAfter(weak), ReadyAfter([.. weak, .. strong])));

        int ReadyAfter(int[] sent) => new Defeat(Stage(Next), sent) { SendTeam = _ => { }, Relieved = weak }.ReadyTeam;
    }

    private int TeamFor(int stage)
    {
        OLUIPage.ShowPage<ReadinessPage>(new Readiness(Stage(stage)));
        Settle();
        var team = OLUIPage.GetUIPage<ReadinessPage>()!.ui.Chosen.Number;
        OLUIPage.ClosePage<ReadinessPage>();
        Settle();
        return team;
    }

    private static void ShowLossOf(Sortie sortie)
    {
        OLUIPage.DestroyAllPage();
        var team = sortie.LineUp();
        OLUIPage.ShowPage<BattleEndPage>(new Outcome(sortie, team, IsWon: false) { Before = OldData.Of(sortie.Squads, team) });
    }

    private void Lose(Sortie sortie, Action? meanwhile = null)
    {
        ShowLossOf(sortie);
        Until(() => Reachable("ready/go") is not null);
        meanwhile?.Invoke();
        Tap("ready/go");
    }
}
