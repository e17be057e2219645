using System.Runtime.InteropServices;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class AudioDeviceTests : WorldTest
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
        AudioDevice.Open();
        Assert.False(IsOpenWithin(seconds: 0.5f));
        using var reader = File.OpenRead(pipe);
        _ = reader.CopyToAsync(Stream.Null);
        Assert.True(IsOpenWithin(seconds: 20));
        AudioDevice.Close();
        folder.Delete(recursive: true);
    }

    private static bool IsOpenWithin(float seconds) => SpinWait.SpinUntil(
        () =>
        {
            World.Step(0.01f);
            return AudioDevice.IsOpen;
        },
        TimeSpan.FromSeconds(seconds));

    [DllImport("libc", EntryPoint = "mkfifo")]
    private static extern int MakePipe(string path, int rights);

    /// <summary>The system's own, which libraries read.</summary>
    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetVariable(string name, string value, int replaces);
}
