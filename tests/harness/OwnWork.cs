using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tideward.Harness;

/// <summary>The processor time of this thread, which a busy machine makes no longer. Only Linux tells it finely enough.</summary>
internal static class OwnWork
{
    private const int ThisThread = 3;

    public static TimeSpan Now => OperatingSystem.IsLinux() && ReadClock(ThisThread, out var time) == 0
        ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromTicks(time.Nanoseconds / TimeSpan.NanosecondsPerTick)
        : Stopwatch.GetElapsedTime(0);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Reading time);

    private struct Reading
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
