/*
 * Checks how many particles live at a given time, how an effect stops and replays, and that
 * effects draw no numbers from the game's own chance. Each test writes its settings into a
 * template, spawns it and lets the world run for some seconds.
 */
namespace Tideward.Engine.Tests.Graphics;

public class ParticleTests : WorldTest
{
    /// <summary>
    /// At a time scale of 0.5, 1.9 seconds age a particle by only 0.95. A looping burst of 2 fires
    /// at 0, 1 and 2 seconds, which makes 6. Prewarming has a whole duration behind it at second
    /// zero.
    /// </summary>
    [Theory]
    [InlineData("burst=5 life=1", 0.5f, 5)]
    [InlineData("burst=5 life=1", 1.1f, 0)]
    [InlineData("burst=5 life=1 delay=1", 0.9f, 0)]
    [InlineData("burst=5 life=1 timeScale=0.5", 1.9f, 5)]
    [InlineData("burst=500 limit=20", 0.1f, 20)]
    [InlineData("burst=2 duration=1 loop=true life=9", 2.5f, 6)]
    [InlineData("rate=10 duration=1.05 life=9", 3, 10)]
    [InlineData("rate=10 duration=1.05 life=9 loop=true prewarm=true", 0, 10)]
    [InlineData("burst=5 playOnEnable=false", 0.1f, 0)]
    public void As_many_live_as_the_settings_say(string settings, float seconds, int expected)
    {
        var particles = Spawn(settings);
        Seconds(seconds);
        Assert.Equal(expected, particles.Count);
    }

    [Fact]
    public void Stopping_lets_the_live_ones_finish_and_switching_on_again_replays()
    {
        var particles = Spawn("rate=30 loop=true life=0.5");
        Seconds(1);
        particles.Stop();
        Seconds(0.25f);
        // About 30 × 0.5 = 15 were alive at the stop, and half of them are younger than 0.25
        // seconds.
        Assert.InRange(particles.Count, 6, 9);
        Seconds(0.3f);
        Assert.True(particles.IsDone);

        particles.Node.Active = false;
        particles.Node.Active = true;
        Seconds(0.2f);
        Assert.InRange(particles.Count, 5, 6);
    }

    [Fact]
    public void Effects_leave_the_games_chance_alone()
    {
        // The comparison needs the test to begin in the same state that Rng.Seed(1) restores.
        var untouched = Rng.Value;
        Rng.Seed(1);
        Spawn("burst=9 speed=1,5");
        Frames(3);
        Assert.Equal(untouched, Rng.Value);
    }

    private static Particles Spawn(string settings)
    {
        Assets.Add("test.template", $"TestParticles\n  +Particles {settings}");
        return Assets.Load<Template>("TestParticles")!.Spawn<Particles>();
    }
}
