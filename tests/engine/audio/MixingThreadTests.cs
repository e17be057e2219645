/*
 * Shows that MixingThread.Wake gets a thread that has called Note out of a system call that would
 * never return by itself.
 */
using System.Runtime.InteropServices;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class MixingThreadTests
{
    private const int Forever = -1;

    [LinuxFact]
    public void It_is_woken_from_a_wait_that_nothing_else_would_end()
    {
        var result = 0;
        var thread = new Thread(() =>
        {
            MixingThread.Note();
            // With no files and no time limit, only a signal ends the poll, which then returns -1.
            result = Poll(0, 0, Forever);
        })
        { IsBackground = true };
        thread.Start();
        Assert.False(thread.Join(TimeSpan.FromSeconds(0.2)));

        // A wake that comes while the thread is not inside the poll ends nothing, so it is
        // repeated for about five seconds.
        for (var tries = 0; tries < 100 && !thread.Join(TimeSpan.FromSeconds(0.05)); tries++)
            MixingThread.Wake();
        Assert.Equal((false, -1), (thread.IsAlive, result));

        // The device may close at any time, and the thread with it.
        MixingThread.Wake();
    }

    [DllImport("libc", EntryPoint = "poll")]
    private static extern int Poll(nint files, nuint count, int milliseconds);
}
