/*
 * Collects the sound of a tour and turns it into a text report. Hear passes each piece of a
 * recording to its gauge, and EndFrame, called once a frame after all pieces are in, adds the
 * gauges' powers to the current moment. After 24 frames EndMoment files that moment under the page
 * then in front and notes loud sounds and tunes. Report only reads these collections.
 */
using System.Text;

namespace Tideward.Harness.Tours;

/// <summary>
/// Says of a tour's sound what an ear would: how loud each place is, how far speech stands over the rest, which sounds are the
/// loudest, and how long each tune plays.
/// </summary>
internal sealed class SoundMeter : IRecordingEar
{
    /// <summary>Loudness is that of 0.4 s, as broadcasters measure it.</summary>
    private const int FramesPerMoment = 24;

    /// <summary>
    /// Twelve moments are 288 frames, or 4.8 s; a place seen for less is left out of the report.
    /// </summary>
    private const int FewestMoments = 12, LoudestShown = 4;
    private const string Fight = "fight";
    private const double Audible = -60, SpokenFrom = -45;

    private static readonly int Channels = Enum.GetValues<SoundSetting>().Length;

    private readonly Dictionary<string, Gauge> gauges = [];
    private readonly Dictionary<string, List<Moment>> places = [];
    /// <summary>
    /// The highest power that a sound reached in any one moment at a place, for effects and UI
    /// only.
    /// </summary>
    private readonly Dictionary<(string Place, string Take), double> loudest = [];
    private readonly Dictionary<string, int> tunes = [];
    /// <summary>
    /// The power of each take within the current moment alone; EndMoment empties it.
    /// </summary>
    private readonly Dictionary<string, double> powers = [];
    private readonly double[] speechBand = new double[Channels];
    private Moment moment = new();
    private int frames, moments;

    /// <summary>
    /// A gauge is kept for each take and reused, so its filters run on from frame to frame. The
    /// part before the first slash names the sheet, which decides the channel.
    /// </summary>
    public void Hear(string take, ReadOnlySpan<Vector2> part)
    {
        if (!gauges.TryGetValue(take, out var gauge))
            gauges[take] = gauge = new Gauge(take.Split('/')[0]);
        gauge.Add(part);
    }

    public void EndFrame()
    {
        Array.Clear(speechBand);
        var spoken = 0.0;
        foreach (var (take, gauge) in gauges)
        {
            if (!gauge.IsHeard)
                continue;
            var (loud, speech) = gauge.Take();
            // Each frame adds a 24th of its power, so the finished moment holds the mean. A sound
            // with power 0.24 that plays for 6 of the 24 frames comes to 0.06.
            moment.Power[(int)gauge.Channel] += loud / FramesPerMoment;
            speechBand[(int)gauge.Channel] += speech;
            spoken += gauge.Channel == SoundSetting.Voice ? loud : 0;
            powers[take] = powers.GetValueOrDefault(take) + loud / FramesPerMoment;
        }

        // Between two words nothing can be covered.
        for (var channel = 0; channel < Channels && Ear.Loudness(spoken) > SpokenFrom; channel++)
            moment.WhileSpoken[channel] += speechBand[channel];
        // A moment is filed only when full; up to 23 frames at the end of a tour don't reach the
        // report.
        if (++frames % FramesPerMoment == 0)
            EndMoment();
    }

    public string Report()
    {
        var text = new StringBuilder($"{"",-22}{"s",6}{"all",7}{"music",7}{"effects",8}{"UI",7}{"voice",7}  speech over the rest")
            .AppendLine();
        foreach (var (place, heard) in places.Where(place => place.Value.Count >= FewestMoments).OrderBy(place => place.Key))
        {
            // Clearness divides by the number of these moments and takes the logarithm of their
            // speech, so moments without speech must stay out.
            var spoken = heard.Where(one => one.Speech > 0).ToList();
            text.Append($"{place,-22}{heard.Count * FramesPerMoment * TourClock.FrameSeconds,6:0}")
                .Append($"{Whole(heard.Select(one => one.Power.Sum())),7:0.0}")
                .Append($"{Whole(heard, SoundSetting.Music),7:0.0}{Whole(heard, SoundSetting.Effects),8:0.0}")
                .Append($"{Whole(heard, SoundSetting.UI),7:0.0}{Whole(heard, SoundSetting.Voice),7:0.0}")
                .AppendLine(spoken.Count > 0 ? "  " + Clearness(spoken) : "");
        }

        // The lookup in places can't miss: EndMoment files the moment under its place before it
        // notes any sound there.
        foreach (var place in loudest.GroupBy(sound => sound.Key.Place).Where(place => places[place.Key].Count >= FewestMoments))
        {
            var first = place.OrderByDescending(sound => sound.Value).Take(LoudestShown);
            text.AppendLine($"loudest in {place.Key}: "
                + string.Join(", ", first.Select(sound => $"{sound.Key.Take} {Ear.Loudness(sound.Value):0}")));
        }

        // A tune must fill more than a hundredth of all moments: out of 500 it needs 6, as 5 are
        // exactly a hundredth.
        foreach (var (tune, heard) in tunes.OrderByDescending(tune => tune.Value).Where(tune => tune.Value * 100 > moments))
            text.AppendLine($"{tune}: {(float)heard / moments:0 %} of the time");
        return text.ToString();
    }

    private static string Clearness(List<Moment> spoken)
    {
        var speech = spoken.Sum(one => one.Speech);
        // A moment counts as covered when all other channels together have more power in the
        // speech band than the voice has.
        var covered = (double)spoken.Count(one => one.Speech < one.Rest) / spoken.Count;
        var over = string.Join(", ", Enum.GetValues<SoundSetting>().Where(channel => channel != SoundSetting.Voice)
            .Select(channel => $"{channel} {Over(speech, spoken.Sum(one => one.WhileSpoken[(int)channel]))}"));
        return $"{Over(speech, spoken.Sum(one => one.Rest))} dB ({over}), {covered:0 %} of it lies under";
    }

    /// <summary>
    /// A ratio of powers in decibels: speech of 0.02 over a rest of 0.002 gives +10.0. The tiny
    /// addend keeps a silent channel from causing a division by zero.
    /// </summary>
    private static string Over(double speech, double rest) => $"{10 * Math.Log10(speech / (rest + 1e-9)):+0.0;-0.0}";

    private static double Whole(List<Moment> heard, SoundSetting channel) => Whole(heard.Select(one => one.Power[(int)channel]));

    /// <summary>Silence, and what is far quieter than the rest, does not count.</summary>
    private static double Whole(IEnumerable<double> powers)
    {
        const double Silence = -70, Quiet = 0.1;
        // Two gates follow each other. If 1, 1 and 0.01 pass the first, their average is 0.67, so
        // whatever isn't above 0.067 is dropped and the result is the loudness of 1. Something
        // always remains, since the largest power is never below the average.
        var heard = powers.Where(power => Ear.Loudness(power) > Silence).ToList();
        return heard.Count == 0 ? Silence : Ear.Loudness(heard.Where(power => power > heard.Average() * Quiet).Average());
    }

    /// <summary>The page in front, or the fight.</summary>
    private static string Place() =>
        OLUIPage.allPages.LastOrDefault(page => page is { isFake: false, type: not UIType.Fixed } && page.isActive())
            ?.GetType().Name ?? Fight;

    private void EndMoment()
    {
        // The place is read once, as the moment ends, so a moment during which the page changes
        // belongs wholly to the later page.
        var place = Place();
        if (!places.TryGetValue(place, out var heard))
            places[place] = heard = [];
        heard.Add(moment);
        // The list now holds the old object, so the next moment needs one of its own.
        moment = new Moment();
        moments++;
        foreach (var (take, power) in powers)
        {
            if (gauges[take].Channel is SoundSetting.Effects or SoundSetting.UI)
                loudest[(place, take)] = Math.Max(power, loudest.GetValueOrDefault((place, take)));
        }

        // This query is lazy and reads powers only in the loop below, which is why the clearing
        // has to come last. Distinct lets two takes of one sheet count as a single tune in this
        // moment.
        var music = powers.Where(sound => gauges[sound.Key].Channel == SoundSetting.Music && Ear.Loudness(sound.Value) > Audible);
        foreach (var tune in music.Select(sound => gauges[sound.Key].Sheet).Distinct())
            tunes[tune] = tunes.GetValueOrDefault(tune) + 1;
        powers.Clear();
    }

    private sealed class Moment
    {
        /// <summary>By channel.</summary>
        public double[] Power { get; } = new double[Channels];

        /// <summary>By channel, where speech lies, and only while somebody speaks.</summary>
        public double[] WhileSpoken { get; } = new double[Channels];

        public double Speech => WhileSpoken[(int)SoundSetting.Voice];
        /// <summary>
        /// The sum includes the voice itself, hence the subtraction.
        /// </summary>
        public double Rest => WhileSpoken.Sum() - Speech;
    }
}
