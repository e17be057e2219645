using System.Runtime.InteropServices;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Hears that the desktop's session or the terminal ends, and the program with it. That is told in several ways, often in two at once
/// and to all programs. Whoever hears it ends by itself, once nothing of the player's is left to write.
/// </summary>
public sealed class SessionEnd : IDisposable
{
    private readonly PosixSignalRegistration[] signals;

    public SessionEnd(Action heard) => signals = Array.ConvertAll(
        [PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT],
        signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            heard();
        }));

    public void Dispose() => Array.ForEach(signals, signal => signal.Dispose());
}
