using System.Runtime.InteropServices;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class AudioDeviceTests
{
    private const int Owner = 0b110_000_000;

    [LinuxFact]
    public void A_sound_system_that_hangs_holds_up_no_start_and_is_heard_once_it_answers()
    {
        var folder = Directory.CreateTempSubdirectory();
        var (settings, pipe) = (Path.Combine(folder.FullName, "settings"), Path.Combine(folder.FullName, "pipe"));
        File.WriteAllText(settings, $"pcm.!default {{ type file file \"{pipe}\" slave.pcm {{ type null }} }}");
        _ = MakePipe(pipe, Owner);
        _ = SetVariable("ALSA_CONFIG_PATH", settings, 1);
        _ = SetVariable("PULSE_SERVER", "none", 1);

        // Whoever writes into a pipe waits until somebody reads.
        Assert.True(Task.Run(AudioDevice.Open).Wait(TimeSpan.FromSeconds(20)));
        Assert.False(AudioDevice.IsOpen);
        AudioDevice.Follow();
        using var reader = File.OpenRead(pipe);
        _ = reader.CopyToAsync(Stream.Null);
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                AudioDevice.Follow();
                return AudioDevice.IsOpen;
            },
            TimeSpan.FromSeconds(20)));
        AudioDevice.Close();
        folder.Delete(recursive: true);
    }

    [DllImport("libc", EntryPoint = "mkfifo")]
    private static extern int MakePipe(string path, int rights);

    /// <summary>The system's own, which libraries read.</summary>
    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetVariable(string name, string value, int replaces);
}
