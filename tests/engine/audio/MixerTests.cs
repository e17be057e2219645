/*
 * Compares mixes sample by sample to show that decoding in pieces, mixing ahead, mixing again and
 * skipping change nothing that is heard. A mix is made in numbered stretches: changes to tracks
 * are passed on with HandOver, TakeOver names the stretch from which they count, and Mix or Skip
 * then goes on from there. Everything is driven by the test itself without a sound device, so two
 * runs can be compared exactly.
 */
using System.IO.Compression;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class MixerTests
{
    private const string Harbour = "Harbour.ogg", Award = "UI_Award.ogg", Event = "BGM_Event.ogg";
    /// <summary>
    /// A full mix is 20 stretches or 5120 frames, and what happens on the way happens at stretch 3,
    /// which is frame 768.
    /// </summary>
    private const int StretchFrames = 256, Stretches = 20, Arrival = 3;

    [Theory]
    [InlineData(Harbour, 0)]
    [InlineData(Harbour, 0.7f)]
    [InlineData(Harbour, 5)]
    [InlineData(Harbour, 18.45f)]
    [InlineData(Event, 15.53f)]
    [InlineData(Event, 58.82f)]
    public void A_long_recording_is_whole_from_any_place_on_and_where_it_starts_again(string name, float offset)
    {
        var file = File.ReadAllBytes(name);
        var whole = new WholeReel(name, new(file));
        whole.Fill();
        var passing = new PassingReel(name, new(file), loops: true, offset);
        var place = (int)(offset * Mixer.Rate);
        var room = new StereoSample[Mixer.Rate];
        for (long frame = 0; frame < 30 * Mixer.Rate;)
        {
            // The passing reel is told the place first, then filled, then read. The whole reel
            // serves as the model: it is decoded from the start and read from the offset on.
            passing.Pass(frame);
            passing.Fill();
            var expected = whole.From(place + frame, loops: true, room);
            var here = passing.From(frame, loops: true, room);
            // Either reel may give fewer frames than there is room for, so only the shorter length
            // can be compared.
            var count = Math.Min(expected.Length, here.Length);
            Assert.True(count > 1 && expected[..count].SequenceEqual(here[..count]), $"It differs from frame {frame} on.");
            // The next round begins on the last frame compared, so neighbouring pieces overlap by
            // one. This is also why a count of 1 must fail: the loop would no longer move.
            frame += count - 1;
        }
    }

    [Fact]
    public void A_shot_is_heard_at_once_though_the_mix_lies_ahead_and_nothing_else_changes()
    {
        var inTime = Mix(ahead: Arrival, shotVolume: 1);
        // In the second mix all 20 stretches were made before the shot began. Taking over at
        // stretch 3 must bring back the state of that time, or the music would differ too.
        Assert.Equal(inTime, Mix(ahead: Stretches, shotVolume: 1));
        // Without this, a shot that is never heard would pass the line above.
        Assert.NotEqual(inTime[(Arrival * StretchFrames)..], Mix(ahead: Stretches, shotVolume: 0)[(Arrival * StretchFrames)..]);
    }

    [Fact]
    public void After_a_part_that_is_left_for_later_the_mix_goes_on_as_if_it_had_been_mixed() =>
        Assert.Equal(LastStretch(leftOut: 0), LastStretch(leftOut: 10));

    [Fact]
    public void A_sound_that_is_let_go_fades_and_leaves_its_track_to_the_next()
    {
        var mixer = new Mixer();
        var track = Start(mixer, Load(Award), volume: 1);
        var mix = new Vector2[Stretches * StretchFrames];
        for (var stretch = 0; stretch < Stretches; stretch++)
        {
            if (stretch == Arrival)
            {
                track.Fade(0, seconds: 0.05f);
                track.Release();
            }

            // Done before each stretch, so that the fade asked for at stretch 3 counts from its
            // first frame.
            mixer.HandOver();
            mixer.TakeOver(stretch);
            mixer.Mix(stretch, mix.AsSpan(stretch * StretchFrames, StretchFrames));
        }

        // The index found is that of the last frame that can still be heard. The range around the
        // 0.05 s of the fade leaves room for quiet samples at its end.
        var silentFrom = Array.FindLastIndex(mix, frame => frame != default);
        Assert.InRange(silentFrom - Arrival * StretchFrames, 0.04f * Mixer.Rate, 0.07f * Mixer.Rate);
        Assert.Same(track, mixer.Start(Load(Award), loops: false, offset: 0, leader: null));
    }

    [Fact]
    public void A_layer_that_is_decoded_late_is_in_step_with_the_first()
    {
        var mixer = new Mixer();
        Ramp first = new(), late = new();
        first.Fill();
        // The leader's volume is left alone and it stays silent in the mix, so whatever is heard
        // comes from the layer.
        var leader = mixer.Start("", first, loops: true, offset: 0, leader: null);
        var layer = mixer.Start("", late, loops: true, offset: 0, leader);
        layer.Volume = 1;
        layer.Fade(1, seconds: 0);
        mixer.HandOver();
        mixer.TakeOver(0);
        var mix = new Vector2[Stretches * StretchFrames];
        for (var stretch = 0; stretch < Stretches; stretch++)
        {
            // Stands for a decoder that finishes late. The layer has been running silently since
            // stretch 0.
            if (stretch == Arrival)
                late.Fill();
            mixer.Mix(stretch, mix.AsSpan(stretch * StretchFrames, StretchFrames));
        }

        var place = Array.FindIndex(mix, frame => frame != default);
        // A ramp's frames count from 1, so the layer in step is heard at 768 + 1 = 769. Had it
        // begun when it was ready, its first frame would be 1.
        Assert.Equal(Arrival * StretchFrames + 1, Ramp.PlaceOf(mix[place]), tolerance: 0.1f);
    }

    [Fact]
    public void A_recording_that_is_left_while_it_is_being_decoded_is_not_decoded_on()
    {
        var reel = new LeftReel();
        reel.Fill();
        Assert.True(reel.IsDone);
    }

    [Fact]
    public void Music_goes_with_the_device_on_which_it_was_heard()
    {
        var mixer = new Mixer();
        var track = Start(mixer, Load(Harbour), volume: 1);
        mixer.Dispose();
        Assert.True(track.IsOver);
    }

    /// <summary>
    /// Mixes everything once, goes back to stretch 3 with a new volume and returns stretch 19. With
    /// leftOut 10, stretches 3 to 12 are skipped and 13 to 19 mixed. The single buffer is
    /// overwritten each time, so only the last stretch remains.
    /// </summary>
    private static Vector2[] LastStretch(int leftOut)
    {
        var mixer = new Mixer();
        var track = Start(mixer, Load(Award), volume: 0.3f);
        // An odd speed puts the reading place between frames: a stretch moves it on by 281.6.
        // Skipping has to keep that fraction and the running fade as exactly as mixing does.
        track.Speed = 1.1f;
        track.Fade(1, seconds: 0.05f);
        mixer.HandOver();
        mixer.TakeOver(0);
        var mix = new Vector2[StretchFrames];
        for (var stretch = 0; stretch < Stretches; stretch++)
            mixer.Mix(stretch, mix);
        track.Volume = 0.2f;
        mixer.HandOver();
        mixer.TakeOver(Arrival);
        for (var stretch = Arrival; stretch < Stretches; stretch++)
        {
            if (stretch < Arrival + leftOut)
                mixer.Skip(stretch, StretchFrames);
            else
                mixer.Mix(stretch, mix);
        }

        return mix;
    }

    /// <param name="ahead">How many stretches are mixed before the shot falls.</param>
    private static Vector2[] Mix(int ahead, float shotVolume)
    {
        var mixer = new Mixer();
        var mix = new Vector2[Stretches * StretchFrames];
        Start(mixer, Load(Harbour), volume: 1);
        mixer.HandOver();
        mixer.TakeOver(0);
        MixFrom(0, ahead);
        Start(mixer, Load(Award), shotVolume);
        mixer.HandOver();
        Assert.True(mixer.TakeOver(Arrival));
        // With 20 stretches ahead, this writes stretches 3 to 19 over what was mixed before. With
        // 3 ahead, they are mixed for the first time.
        MixFrom(Arrival, Stretches);
        return mix;

        void MixFrom(int first, int end)
        {
            for (var stretch = first; stretch < end; stretch++)
                mixer.Mix(stretch, mix.AsSpan(stretch * StretchFrames, StretchFrames));
        }
    }

    private static Track Start(Mixer mixer, Take take, float volume)
    {
        var track = mixer.Start(take, loops: true, offset: 0, leader: null);
        track.Volume = volume;
        track.Fade(1, seconds: 0);
        // Decoded before the track is handed over, so that the mix does not depend on when a
        // decoder gets round to it.
        track.Decode();
        return track;
    }

    private static Take Load(string file)
    {
        var archive = new MemoryStream();
        // The archive's directory is written only when it is closed, so it must be closed before
        // it is read, and the stream must outlive it. The second archive stays open, because the
        // take reads from its entry.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            zip.CreateEntryFromFile(file, file);
        return new Take("Sheet", new ZipArchive(archive).Entries[0]);
    }

    private sealed class LeftReel() : Reel("")
    {
        public override ReadOnlySpan<StereoSample> From(long frame, bool loops, Span<StereoSample> room) => default;

        protected override bool Decode()
        {
            // Ends the reel from within its own decoding, which is the moment the test is about.
            End();
            return true;
        }
    }
}
