/*
 * Checks the campaign's data against the rules of the game: when a map's dialogs are due, which
 * pilots come along, and whether their displayed power matches the computed one.
 */
using Tideward.Tests.Chapters;
using static Tideward.Data.DataTools;

namespace Tideward.Tests.Map;

public sealed class MapStoryTests : CampaignTest
{
    [Fact]
    public void A_maps_story_is_told_round_the_map_and_not_round_its_first_battle()
    {
        var battle = Stage(Boss).BattleID[0];
        // A last argument of 0 asks for the map itself and not for one of its battles; -1 means
        // that no dialog is due.
        Assert.Equal(1081, DataTools.CheckDialog(DialogTrigger.BeforeEnterStage, Boss, 0));
        Assert.Equal(-1, DataTools.CheckDialog(DialogTrigger.BeforeEnterStage, Boss, battle));
        Assert.Equal(-1, DataTools.CheckDialog(DialogTrigger.AfterBattleSettlement, Boss, battle));

        WinStoryUpTo(Boss);
        Assert.Equal(-1, DataTools.CheckDialog(DialogTrigger.BeforeEnterStage, Boss, 0));
        Assert.Equal(1083, DataTools.CheckDialog(DialogTrigger.AfterMapSettlement, Boss, 0));
        Win(Boss);
        Assert.Equal(-1, DataTools.CheckDialog(DialogTrigger.AfterMapSettlement, Boss, 0));
    }

    [Fact]
    public void Nobody_whom_every_player_leads_comes_along_as_a_stranger()
    {
        var hers = DatasManager.Gets<StartingKitData>().Single().Pilots;
        var crews = DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission)
            .SelectMany(stage => stage.RobotFighting.Cast<int>()).Where(pilot => pilot > 0);
        // Crews hold ids of story rows, so they are translated to GirlID before the comparison
        // with the starting pilots.
        Assert.DoesNotContain(crews, pilot => hers.Contains(DatasManager.Get<StoryGirlData>(pilot)!.GirlID));
    }

    [Fact]
    public void The_number_beside_a_pilot_who_comes_along_is_her_power()
    {
        var lent = DatasManager.Gets<StoryGirlData>().Where(row => row.RecommendAbility > 0).ToList();
        // Without this, the check below would pass on an empty list.
        Assert.NotEmpty(lent);
        Assert.All(lent, row =>
        {
            var pilot = UnitManager.CreateStoryCreation(row.ID)!;
            var mecha = new ProtoWidgetGroup { IsActivated = pilot.isActived };
            var power = new MechArmorPropertyService(pilot.protoGirl, mecha, [.. pilot.protoWidgets.Values], tech: null)
                .GetPropValue("机甲战斗力");
            // Allows 5 percent: a displayed 1000 needs a computed power between about 952 and
            // 1053.
            Assert.True(MathF.Abs(row.RecommendAbility / power - 1) < 0.05f, $"{row.ID} {power:0}");
        });
    }
}
