/*
 * Opens and closes the engine's sound output against sound systems that hang, are missing or lose
 * their speakers. The Linux tests point ALSA at a configuration of their own and force SDL to use
 * it, and the last test uses SDL's dummy driver. The hints and variables must be set before the
 * device is opened, because they choose what is opened. As opening does not wait for the result,
 * IsOpenWithin steps the world until the device is there or time is up.
 */
using System.Runtime.InteropServices;
using SDL;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class AudioDeviceTests : WorldTest
{
    /// <summary>
    /// Read and write for the owner, 600 in the octal form mkfifo is usually given.
    /// </summary>
    private const int Owner = 0b110_000_000;

    [LinuxFact]
    public void A_sound_system_that_hangs_holds_up_no_start_and_is_heard_once_it_answers()
    {
        var folder = Directory.CreateTempSubdirectory();
        var (settings, pipe) = (Path.Combine(folder.FullName, "settings"), Path.Combine(folder.FullName, "pipe"));
        // Makes the default device one that writes what it is given into the named pipe and passes
        // it on to nowhere.
        File.WriteAllText(settings, $"pcm.!default {{ type file file \"{pipe}\" slave.pcm {{ type null }} }}");
        _ = MakePipe(pipe, Owner);
        // Environment.SetEnvironmentVariable would not do on Linux, as native code does not see
        // what it changes.
        _ = SetVariable("ALSA_CONFIG_PATH", settings, 1);
        _ = SetVariable("PULSE_SERVER", "none", 1);

        // Whoever runs the tests may have chosen a device that nobody hears.
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "alsa"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);

        // Whoever writes into a pipe waits until somebody reads.
        AudioDevice.Open();
        Assert.False(IsOpenWithin(seconds: 0.5f));
        using var reader = File.OpenRead(pipe);
        // Keeps emptying the pipe, which would otherwise fill up and block the writer again.
        _ = reader.CopyToAsync(Stream.Null);
        Assert.True(IsOpenWithin(seconds: 20));
        AudioDevice.Close();
        folder.Delete(recursive: true);
    }

    [LinuxFact]
    public unsafe void While_there_is_no_device_the_event_loop_goes_on()
    {
        // An empty configuration defines no device, so each Speaker.Open is expected to give null.
        var settings = Path.GetTempFileName();
        _ = SetVariable("ALSA_CONFIG_PATH", settings, 1);
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "alsa"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        var tries = 0;
        var thread = new Thread(() =>
        {
            while (tries < 3000 && Speaker.Open() is null)
                tries++;
        })
        { IsBackground = true };
        thread.Start();
        // Polls events for as long as the other thread tries to open. If the two blocked each
        // other, the wait below would run out and report how far the tries had come. Fewer than
        // 3000 tries without a timeout would mean that a speaker did open.
        var loop = Task.Run(() =>
        {
            SDL_Event happening;
            while (thread.IsAlive)
                SDL3.SDL_PollEvent(&happening);
        });
        Assert.True(loop.Wait(TimeSpan.FromSeconds(60)), $"It stood still after {tries} tries.");
        Assert.Equal(3000, tries);
        Speaker.EndSound();
        File.Delete(settings);
    }

    [Fact]
    public unsafe void Only_the_speakers_on_which_the_game_is_heard_interrupt_it_as_they_go()
    {
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        AudioDevice.Open();
        Assert.True(IsOpenWithin(seconds: 5));
        using var speakers = SDL3.SDL_GetAudioPlaybackDevices();
        // The id is that of a real speaker, but the event speaks of a recording device, so it must
        // be ignored. After that comes a playback device with an unknown id, and only then the
        // speaker itself.
        var happening = new SDL_Event
        {
            adevice = new() { type = SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED, which = speakers![0], recording = true },
        };
        AudioDevice.Hear(happening);
        Assert.True(AudioDevice.IsOpen);
        (happening.adevice.recording, happening.adevice.which) = (false, (SDL_AudioDeviceID)int.MaxValue);
        AudioDevice.Hear(happening);
        Assert.True(AudioDevice.IsOpen);
        happening.adevice.which = speakers[0];
        AudioDevice.Hear(happening);
        Assert.False(AudioDevice.IsOpen);
        AudioDevice.Close();
    }

    /// <summary>
    /// The limit is real time, while each check moves the world on by 0.01 s. It returns at once
    /// when the device is open, so only a false answer takes the whole time.
    /// </summary>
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
