/*
 * Leaves a run on the Boss map, or a deployed team, behind and checks what becomes of it when
 * another stage is started, browsed or opened. DataTools.GetFightingStageIndex tells which stage
 * holds the run, with 0 once there is none. State is polled with Until after a server call or a
 * tap, before the next step relies on it.
 */
using Tideward.Map;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Map;

public sealed class HeldRunTests : CampaignTest
{
    [Fact]
    public void A_run_on_a_map_ends_for_another_stage_only_when_she_says_so()
    {
        WinStoryUpTo(10107);
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);

        var refusals = 0;
        // The order matters: "Btn02" refuses and leaves the Boss run standing, so the second pass
        // can raise the alert again for "Btn01", which gives the run up. Two passes therefore make
        // one refusal.
        foreach (var answer in (string[])["Btn02", "Btn01"])
        {
            Game.instance.Run(Battle.StartBattle(new StageSortie(Stage(DataTools.FirstStage), Squads.Of(1)), () => refusals++));
            Until(IsShown<GeneralAlertPage>);
            Assert.Contains(ScreenQuery.Texts(), text => text.Contains(Stage(Boss).Name));
            Tap(answer);
            Until(() => !Battle.IsStarting || DataTools.GetFightingStageIndex() != Boss);
        }

        Assert.Equal(1, refusals);
        Assert.NotEqual(Boss, DataTools.GetFightingStageIndex());
    }

    [Fact]
    public void A_map_that_she_has_left_waits_on_the_chart_and_leaves_the_rest_open()
    {
        WinStoryUpTo(10107);
        ServerManager.DeployBattleGroup(DataCenter.Data.BattleGroup[1].Id, 1);
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);

        Doors.Open(ButtonOpenType.Sortie);
        Until(() => ScreenQuery.Texts().Contains("繼續"), 20);
        Settle();
        Assert.Equal(Boss, UICommonData.stageId);

        // The label belongs to the held stage, so it has to go while the chart shows another one.
        Page.SwitchToStage(Stage(10107));
        Settle();
        Assert.DoesNotContain("繼續", ScreenQuery.Texts());

        Page.SwitchToStage(Stage(Boss));
        Settle();
        Tap("startBtn");
        Until(IsShown<MapInfoPage>, 20);
    }

    [Fact]
    public void For_another_map_she_is_asked_once()
    {
        WinStoryUpTo(10107);
        ServerManager.DeployBattleGroup(DataCenter.Data.BattleGroup[1].Id, 1);
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);

        // Shares map and battle with Boss but has its own ID, so it counts as another stage
        // although the ground is the same.
        Define(new StageData { ID = 99001, MapID = Stage(Boss).MapID, BattleID = Stage(Boss).BattleID, NeedNumTeam = 1 });
        HeardScenes.Note(Stage(99001), DataTools.CheckDialog(DataTools.DialogTrigger.BeforeEnterStage, 99001, 0));
        StageStart.Prepare(Stage(99001));
        Until(IsShown<GeneralAlertPage>);
        // No further tap follows, so MapInfoPage has to come up after this one answer.
        Tap("Btn01");
        Until(IsShown<MapInfoPage>, 20);

        // The team that was on the other map has to be put ashore on this one.
        Until(() => DataTools.GetFightingStageIndex() == 0);
        Frames(5);
        Assert.All(NavController.instance!.navPlayers, squad => Assert.False(squad.IsManned));
    }

    [Fact]
    public void A_team_at_a_place_that_a_map_lacks_can_still_come()
    {
        WinStoryUpTo(10107);
        var team = DataCenter.Data.BattleGroup[1];
        ServerManager.DeployBattleGroup(team.Id, 2);
        Until(() => DataCenter.Data.BattleGroup[1].FightingStatus == BattleGroupFightingStatus.Fighting2);
        // Opening the map has to free the team: place 2 made it Fighting2, and afterwards its
        // status is None and DeployCount 0.
        StageStart.OpenMap(Stage(Boss));
        Until(() => DataCenter.Data.BattleGroup[1].FightingStatus == BattleGroupFightingStatus.None);
        Assert.Equal(0, DataCenter.Data.ClientData.DeployCount);
    }
}
