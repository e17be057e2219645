/*
 * One battle of the first stage must end in victory with damage on record, and in another a lone
 * pilot without orders must have failed within 600 seconds.
 */
namespace Tideward.Tests.Battles;

public sealed class WholeBattleTests : BattleTest
{
    [Fact]
    public void The_squad_wins_the_first_stage_by_itself()
    {
        Start();
        Assert.Equal(LevelStatus.Won, FightItOut());
        // The result is read below, so wait until it is there.
        Until(() => Battle.instance.battleStatistic.Result is not null);
        Assert.Single(Units.bosses);
        Assert.True(Battle.instance.battleStatistic.Result!.GetTotalDamages() > 0);
    }

    [Fact]
    public void A_pilot_who_stands_still_loses()
    {
        Start(FirstStage, pilots: 1);
        Until(() => Level.IsOver, seconds: 600);
        Assert.Equal(LevelStatus.Failed, Level.levelStatus);
    }
}
