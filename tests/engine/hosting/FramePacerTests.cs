/*
 * Feeds frame durations to a FramePacer and counts the steps it gives back, then passes an hour
 * through a headless Host in one go to compare game time with wall time.
 */
namespace Tideward.Engine.Tests.Hosting;

public sealed class FramePacerTests : WorldTest
{
    private readonly FramePacer pacer = new();

    [Theory]
    [InlineData(24)]
    [InlineData(30)]
    [InlineData(75)]
    [InlineData(144)]
    public void A_minute_is_a_minute_at_any_frame_rate(int rate) =>
        Assert.InRange(Enumerable.Range(0, 60 * rate).Sum(_ => pacer.StepsFor(1f / rate)), 3599, 3601);

    [Fact]
    public void A_display_near_sixty_hertz_gets_one_step_a_frame_however_its_frames_waver()
    {
        var shownAt = Enumerable.Range(0, 3601).Select(frame => frame / 59.94 + Rng.Range(-0.002f, 0.002f)).ToList();
        var steps = shownAt.Zip(shownAt.Skip(1), (last, next) => pacer.StepsFor((float)(next - last))).ToList();

        Assert.DoesNotContain(0, steps);
        // 3600 gaps at 59.94 Hz last about 60.06 seconds, or 3603.6 steps at sixty a second, so 3
        // or 4 frames must take an extra step.
        Assert.InRange(steps.Count(count => count > 1), 3, 4);
    }

    [Fact]
    public void A_stall_is_not_made_up_for_but_the_wall_clock_knows_of_it()
    {
        using var host = Host.Headless(640, 360);
        host.Pass(3600);
        host.Pass(FrameTime);

        Assert.InRange(Clock.Time, FrameTime, 0.2f);
        Assert.Equal(3600, Clock.WallTime, tolerance: 0.1);
    }
}
