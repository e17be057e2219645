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
        foreach (var answer in (string[])["Btn02", "Btn01"])
        {
            Game.instance.Run(Battle.StartBattle(new Sortie(Stage(DataTools.FirstStage), Squads.Of(1)), () => refusals++));
            Until(IsShown<GeneralAlertPage>);
            Assert.Contains(ScreenQuery.Texts(), text => text.Contains(Stage(Boss).Name));
            Tap(answer);
            Until(() => !Battle.IsStarting || DataTools.GetFightingStageIndex() != Boss);
        }

        Assert.Equal(1, refusals);
        Assert.NotEqual(Boss, DataTools.GetFightingStageIndex());
    }

    [Fact]
    public void On_the_way_to_another_map_she_is_asked_once()
    {
        WinStoryUpTo(20102);
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);
        var next = Stage(20103);
        HeardScenes.Note(next, DataTools.CheckDialog(DataTools.DialogTrigger.BeforeEnterStage, next.ID, 0));
        StageStart.Prepare(next);
        Until(IsShown<GeneralAlertPage>);
        Tap("Btn01");
        Until(IsShown<MapInfoPage>);
    }
}
