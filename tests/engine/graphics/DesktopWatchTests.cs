/*
 * Checks that DesktopWatch reports a loss when a question stays open too long, and keeps silent
 * when it is closed in time.
 */
namespace Tideward.Engine.Tests.Graphics;

public sealed class DesktopWatchTests
{
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(0.1);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_desktop_that_answers_no_more_has_gone(bool answers)
    {
        using var lost = new CountdownEvent(1);
        using var watch = new DesktopWatch(LongestAnswer, () => lost.Signal());
        watch.IsAsked = true;
        watch.IsAsked = !answers;
        // The wait ends at the first signal, so the twenty seconds pass in full only on failure.
        Assert.Equal(!answers, lost.Wait(answers ? 3 * LongestAnswer : TimeSpan.FromSeconds(20)));
    }
}
