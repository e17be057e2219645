/*
 * Lets squads of four fight twelve stages by themselves, for thirty seconds of level time at most,
 * while a FightWatch looks at the battle before every step. The watch is given the promises, and
 * when it has ended, the faults collected on them decide the test.
 */
using Tideward.Debugging;
using Tideward.Harness.Balance.Fights;

namespace Tideward.Tests.Battles;

/// <summary>What a fight shows is what happens in it. <c>./balance fights</c> holds more, in some four hundred fights.</summary>
public sealed class WatchedFightTests : BattleTest
{
    private const int PilotLevel = 20, SkillLevel = 5;

    /// <summary>By then all of their enemies have struck.</summary>
    private const float EnoughSeconds = 30;

    [Theory]
    [InlineData(10107, 12, 13, 14, 15)]
    [InlineData(20104, 16, 17, 18, 22)]
    [InlineData(20113, 23, 24, 27, 33)]
    [InlineData(20107, 25, 26, 29, 30)]
    [InlineData(30104, 31, 32, 34, 35)]
    [InlineData(30113, 19, 20, 21, 28)]
    [InlineData(40104, 12, 13, 14, 15)]
    [InlineData(50104, 16, 17, 18, 22)]
    [InlineData(50113, 23, 24, 27, 33)]
    [InlineData(60104, 25, 26, 29, 30)]
    [InlineData(70107, 31, 32, 34, 35)]
    [InlineData(80113, 19, 20, 21, 28)]
    public void What_a_fight_shows_is_what_happens_in_it(int stage, params int[] pilots)
    {
        // The stage number is the seed, so a fault can be met again in the same fight.
        Rng.Seed(stage);
        TrialSortie.SkipStory(Stage(stage));
        Start(Trial(stage, Array.ConvertAll(pilots, pilot => Understudies.Send(pilot, PilotLevel, SkillLevel, mechaLevel: PilotLevel))));
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Units.SetAutoFight(true);
        var promises = FightPromise.All();
        using (var watch = new FightWatch(promises, $"{stage}"))
        {
            while (!Level.IsOver && Level.GameTime < EnoughSeconds)
            {
                watch.Look(Battle.instance);
                Frames();
            }

            // Look runs before Frames, so the state after the last step reaches the watch through
            // this call.
            watch.End(Battle.instance);
        }

        // Faults of all promises are joined, so one run reports them together.
        var faults = promises.SelectMany(promise => promise.Faults.Select(fault => $"{promise.Words}: {fault}")).ToList();
        Assert.True(faults is [], string.Join('\n', faults));
    }
}
