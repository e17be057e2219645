/*
 * Runs a DesktopWatch against a Unix socket that either does not exist or listens, and checks
 * whether its callback reports the desktop as lost.
 */
using System.Net.Sockets;

namespace Tideward.Engine.Tests.Hosting;

public sealed class DesktopWatchTests
{
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(0.1);

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void A_desktop_that_neither_answers_nor_takes_calls_has_gone(bool answers, bool takesCalls, bool isLost)
    {
        var address = Path.GetTempFileName();
        // Bind needs a path that does not exist yet, so only the name is kept.
        File.Delete(address);
        using var desktop = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        if (takesCalls)
        {
            desktop.Bind(new UnixDomainSocketEndPoint(address));
            desktop.Listen();
        }

        using var lost = new ManualResetEventSlim();
        using var watch = new DesktopWatch(address, LongestAnswer, lost.Set);
        watch.IsAsked = true;
        watch.IsAsked = !answers;
        // A loss ends the wait early; its absence must be waited out, here for 0.3 seconds.
        Assert.Equal(isLost, lost.Wait(isLost ? TimeSpan.FromSeconds(20) : 3 * LongestAnswer));
        File.Delete(address);
    }
}
