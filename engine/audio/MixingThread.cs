using System.Runtime.InteropServices;

namespace Tideward.Engine.Audio;

/// <summary>
/// The thread on which the device asks for sound. When the sound service of Linux dies, it waits for the service's next word for good,
/// and the device, which waits for its thread, never closes. A signal ends the wait.
/// </summary>
internal static unsafe class MixingThread
{
    /// <summary>"Urgent data": nothing here uses it, and a process that does not listen for it never notices.</summary>
    private const int Signal = 23;

    // Taken by name, since not every C library of Linux has them.
    private static readonly delegate* unmanaged<int> ThreadId = (delegate* unmanaged<int>)Find("gettid");
    private static readonly delegate* unmanaged<int, int, int, int> Send = (delegate* unmanaged<int, int, int, int>)Find("tgkill");

    private static PosixSignalRegistration? listening;
    private static volatile int thread;

    /// <summary>Called on that thread.</summary>
    public static void Note()
    {
        if (ThreadId is not null)
            thread = ThreadId();
    }

    /// <summary>Call it until the device has closed. To a thread that has gone, or is at work, it means nothing.</summary>
    public static void Wake()
    {
        if (thread == 0 || Send is null)
            return;

        // Only a signal that somebody listens for interrupts a wait.
        listening ??= PosixSignalRegistration.Create((PosixSignal)Signal, static context => context.Cancel = true);
        _ = Send(Environment.ProcessId, thread, Signal);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, function, out var address) ? address : 0;
}
