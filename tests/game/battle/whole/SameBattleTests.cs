using System.Text.Json;

namespace Tideward.Tests.Battles;

/// <summary>
/// The seed alone decides a battle: not the frame rate, not drawing, and not how long the game has been running.
/// </summary>
public sealed class SameBattleTests : BattleTest
{
    private readonly Host host = Host.Headless(Screen.Width, Screen.Height);

    [Theory]
    [InlineData(FirstStage)]
    [InlineData(BossStage)]
    public void The_same_seed_gives_the_same_battle_at_any_frame_rate(int stage)
    {
        var jitter = new Random(1);
        var expected = Fight(stage, seed: 7, () => 1 / 60f);

        Assert.Equal(expected, Fight(stage, seed: 7, () => 1 / 30f));
        Assert.Equal(expected, Fight(stage, seed: 7, () => 1 / 144f));
        Rendering.ListsWhenHeadless = true;
        Assert.Equal(expected, Fight(stage, seed: 7, () => jitter.NextSingle() * (jitter.Next(50) == 0 ? 2 : 0.04f)));
        Assert.NotEqual(expected, Fight(stage, seed: 8, () => 1 / 60f));
    }

    private string Fight(int stage, int seed, Func<float> frameTime)
    {
        // Each battle begins on a different step, and much later than the last.
        World.Step(0.013f);
        Seconds(101);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Rng.Seed(seed);
        Game.instance.Run(Battle.StartBattle(Trial(stage, 1, 2, 3, 4)));

        // Within one long frame a battle can both have its result and be left.
        BattleStatisticData? data = null;
        for (var deadline = Clock.RealTime + 600;
             data is null || Battle.instance is { battleStatistic.Result: null };
             host.Pass(frameTime()))
        {
            Assert.True(Clock.RealTime < deadline, "The battle does not end.");
            data = Battle.instance?.battleStatistic.statisticData;
        }

        Assert.True(data is { time: > 0, damageCreated: > 0, skilCastTimes: > 0 });
        var statistics = JsonSerializer.Serialize(data, new JsonSerializerOptions { IncludeFields = true });
        Leave();
        return statistics;
    }
}
