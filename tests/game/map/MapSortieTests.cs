/*
 * Follows an encounter on a map through its chain of battles. A MapSortie picks the first battle
 * not yet won, Settle writes the result into the battle list and the save, and Next hands the
 * squad in its present state to the following battle.
 */
using Tideward.Map;
using Tideward.Tests.Battles;

namespace Tideward.Tests.Map;

public sealed class MapSortieTests : BattleTest
{
    private const int FirstBattle = 103, SecondBattle = 104;

    [Fact]
    public void A_won_battle_of_an_encounter_is_recorded_and_leads_the_squad_as_it_is_to_the_next()
    {
        // The first entry is already won, so the sortie must start at position 1. The first and
        // last share a battleIndex, which alone can't tell them apart.
        List<MapBattleData> battles =
        [
            new() { battleIndex = FirstBattle, isBattleWin = 1 },
            new() { battleIndex = SecondBattle, enemyBuffvalues = 2, playerBuffvalues = 3, sceneName = "FieldPier" },
            new() { battleIndex = FirstBattle, enemyBuffvalues = 1, playerBuffvalues = 1 },
        ];
        DataCenter.Data.User = new() { UserId = 1 };
        NavController.BeginSave();
        var sortie = new MapSortie(Stage(FirstStage), Squads.OfStory(Mio), battles, isSurprise: false);
        Start(sortie);
        Assert.Equal((SecondBattle, 1, false), (sortie.BattleId, sortie.Round, sortie.WalksIn));
        Assert.Equal(
            (3, 2),
            (Pilot.propertys.battleProperty.propRatio, new MonsterProperty(DatasManager.Get<MonsterData>(Hermit)!).propRatio));
        Assert.True(Level.maxOutterMonsterGroupNum > Level.outterMonsterGroupNum && Level.outterMonsterGroupNum > 0);

        Pilot.HPData.SetCurrentHP(Pilot.HPData.MaxHP / 2);
        var outcome = Outcome.Of(Battle.instance, isWon: true);
        Assert.True(sortie.Settle(outcome));
        var next = sortie.Next(outcome)!;
        var save = NavController.navSceneData!;
        Assert.Equal((FirstBattle, 50), (next.BattleId, next.Squads.StateOf(-Mio).Hp));
        // Half of the full life is kept as 50, under the negative id of the story pilot.
        Assert.Equal((1, 50), (save.navStatisticsDatas.Count, save.girlsStatus[-Mio].Hp));

        var lost = outcome with { IsWon = false };
        Assert.False(next.Settle(lost));
        Assert.Null(next.Next(lost));
        // A win is recorded as 1 and a defeat as 2; the retreat below turns the last entry into 3.
        Assert.Equal([1, 1, 2], battles.Select(battle => battle.isBattleWin));
        next.Settle(lost with { IsRetreat = true });
        Assert.Equal(3, battles[2].isBattleWin);
    }

    [Theory]
    [InlineData(1, "這一關會算作失敗")]
    [InlineData(2, "這支小隊會退出這一關")]
    public void Who_breaks_a_battle_off_is_told_what_becomes_of_the_map(int squads, string words)
    {
        DataCenter.Data.User = new() { UserId = 1 };
        NavController.BeginSave();
        // The number of squads decides the wording: the only squad breaking off fails the map,
        // while one of two merely drops out.
        NavController.navSceneData!.navPlayerDatas = [.. new NavPlayerProtoBufData[squads]];
        var sortie = new MapSortie(Stage(FirstStage), Squads.OfStory(Mio), [new() { battleIndex = FirstBattle }], isSurprise: false);
        Assert.Contains(words, sortie.LeaveQuestion);
    }
}
