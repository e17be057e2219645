/*
 * Plays through SDL audio streams without a sound card, the test itself fetching what a card
 * would. The first test pins down the behaviour of SDL that the mixing relies on. The second hands
 * a Ramp to a Speaker and fetches during and after the mixing of its first frames, so that the
 * first sound heard tells whether a beginning was lost.
 */
using System.Runtime.InteropServices;
using SDL;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed unsafe class SpeakerTests : WorldTest
{
    private const int FetchedFrames = 1024;

    /// <summary>All that lies ahead could otherwise not be mixed anew.</summary>
    [Fact]
    public void The_sound_library_reads_the_mix_from_where_it_lies()
    {
        var form = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = 44100 };
        var stream = SDL3.SDL_CreateAudioStream(&form, &form);
        var mix = stackalloc float[4] { 1, 2, 3, 4 };
        Assert.True(SDL3.SDL_PutAudioStreamDataNoCopy(stream, (nint)mix, 4 * sizeof(float), null, 0));
        // Changed after it was handed over. A stream that had made a copy would still give 3 here.
        mix[2] = 5;
        var heard = new float[4];
        fixed (float* first = heard)
            Assert.Equal(4 * sizeof(float), SDL3.SDL_GetAudioStreamData(stream, (nint)first, 4 * sizeof(float)));
        SDL3.SDL_DestroyAudioStream(stream);
        Assert.Equal([1, 2, 5, 4], heard);
    }

    [Fact]
    public void A_sound_is_whole_though_the_card_fetches_the_old_mix_while_the_new_one_is_made()
    {
        var form = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        var stream = SDL3.SDL_CreateAudioStream(&form, &form);
        using var speaker = new Speaker(stream);
        var heard = new List<Vector2>();
        // The ramp calls Fetch when it is first read, so the card takes 1024 frames of the old mix
        // just while the new one is being made.
        var reel = new Ramp(Fetch);
        reel.Fill();
        var track = speaker.Mixer.Start("", reel, loops: false, offset: 0, leader: null);
        track.Volume = 1;
        track.Fade(1, seconds: 0);
        speaker.Mixer.HandOver();
        speaker.Follow();
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                Thread.Sleep(1);
                // Until then this thread fetches nothing, which keeps the first fetch inside the
                // mixing.
                if (reel.HasHappened)
                    Fetch();
                // The list is filled both from here and from wherever the ramp is read, so reading
                // it takes the lock as well.
                lock (heard)
                    return heard.Exists(frame => frame != default);
            },
            TimeSpan.FromSeconds(20)));
        // A ramp's first frame is 1. A higher number would mean that its beginning was mixed into
        // a part already fetched.
        Assert.Equal(1, Ramp.PlaceOf(heard.Find(frame => frame != default)), tolerance: 0.01f);
        Assert.Equal(0, speaker.LostBeginnings);

        void Fetch()
        {
            var fetched = stackalloc Vector2[FetchedFrames];
            var bytes = SDL3.SDL_GetAudioStreamData(stream, (nint)fetched, FetchedFrames * sizeof(Vector2));
            // Fewer bytes than asked for may come, so only those are kept. A failure is -1, which
            // divides down to 0 frames.
            lock (heard)
                heard.AddRange(new ReadOnlySpan<Vector2>(fetched, bytes / sizeof(Vector2)));
        }
    }
}
