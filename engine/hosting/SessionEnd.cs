using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Hears that the desktop's session or the terminal ends, and the program with it. That is told in several ways, often in two at once
/// and to all programs. Whoever hears it ends by itself, once nothing of the player's is left to write, and then disposes of this.
/// </summary>
public sealed class SessionEnd : IDisposable
{
    private readonly PosixSignalRegistration[] signals;
    private readonly Action heard;
    private readonly ManualResetEventSlim allWritten = new();

    public SessionEnd(Action heard)
    {
        this.heard = heard;
        signals = Array.ConvertAll(
            [PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT],
            signal => PosixSignalRegistration.Create(signal, context =>
            {
                context.Cancel = true;
                heard();
            }));
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnded += EndWithWindows;
    }

    public void Dispose()
    {
        allWritten.Set();
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnded -= EndWithWindows;
        Array.ForEach(signals, signal => signal.Dispose());
    }

    /// <summary>Windows tells it on a thread of its own, and ends the program as soon as that has returned.</summary>
    private void EndWithWindows(object sender, SessionEndedEventArgs end)
    {
        heard();
        allWritten.Wait();
    }
}
