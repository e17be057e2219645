using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class TowerClauseTests : BattleTest
{
    private const int PilotLevel = 20, Tries = 8;
    private const float EnoughSeconds = 25;

    /// <summary>One that strikes with its machine, and one that has nothing but skills.</summary>
    [Theory]
    [InlineData(2101)]
    [InlineData(2630)]
    public void What_a_boss_of_the_tower_brings_along_makes_a_difference(int boss)
    {
        var plain = new Dictionary<int, (int, int)>();
        foreach (var clause in DatasManager.Gets<SpringFestivalPropertyData>().Where(clause => clause.PlayerBuff == 0))
        {
            // Some of it is a matter of chance.
            Assert.True(Enumerable.Range(1, Tries).Any(seed => Fight(boss, seed, clause.BuffIndex) != Plain(seed)), clause.BuffIllstration);
        }

        (int, int) Plain(int seed) => plain.TryGetValue(seed, out var known) ? known : plain[seed] = Fight(boss, seed, buff: 0);
    }

    private (int Life, int Harm) Fight(int boss, int seed, int buff)
    {
        Rng.Seed(seed);
        StartEmpty([.. new[] { 12, 13 }.Select(pilot => Understudies.Send(pilot, PilotLevel, mechaLevel: PilotLevel))]);
        Units.players.ForEach(pilot => Toughen(pilot));
        var monster = Toughen(Spawn(boss, thinks: true));
        if (buff > 0)
            SceneBuffs.Give(monster, buff);
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Seconds(EnoughSeconds);
        var outcome = (monster.HPData.HP, Units.players.Sum(Lost));
        Leave();
        return outcome;
    }
}
