/*
 * Fights the first stage to its end twice, with a squad on automatic that must win and with a lone
 * pilot who gets no orders and must lose.
 */
namespace Tideward.Tests.Battles;

public sealed class WholeBattleTests : BattleTest
{
    [Fact]
    public void TheSquadWinsTheFirstStageByItself()
    {
        Start();
        Assert.Equal(LevelStatus.Won, FightItOut());
        // The statistic may arrive later than the end of the battle, so it is awaited before it is
        // read.
        Until(() => DataCenter.Data.ClientData.battleStatistic is not null);
        Assert.Single(Units.bosses);
        Assert.True(DataCenter.Data.ClientData.battleStatistic!.GetTotalDamages() > 0);
    }

    [Fact]
    public void APilotWhoStandsStillLoses()
    {
        Start(FirstStage, pilots: 1);
        Until(() => Level.IsOver, seconds: 600);
        Assert.Equal(LevelStatus.Failed, Level.levelStatus);
    }
}
