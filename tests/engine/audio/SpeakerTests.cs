using SDL;

namespace Tideward.Engine.Tests.Audio;

public sealed unsafe class SpeakerTests
{
    /// <summary>All that lies ahead could otherwise not be mixed anew.</summary>
    [Fact]
    public void The_sound_library_reads_the_mix_from_where_it_lies()
    {
        var form = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = 44100 };
        var stream = SDL3.SDL_CreateAudioStream(&form, &form);
        var mix = stackalloc float[4] { 1, 2, 3, 4 };
        Assert.True(SDL3.SDL_PutAudioStreamDataNoCopy(stream, (nint)mix, 4 * sizeof(float), null, 0));
        mix[2] = 5;
        var heard = new float[4];
        fixed (float* first = heard)
            Assert.Equal(4 * sizeof(float), SDL3.SDL_GetAudioStreamData(stream, (nint)first, 4 * sizeof(float)));
        SDL3.SDL_DestroyAudioStream(stream);
        Assert.Equal([1, 2, 5, 4], heard);
    }
}
