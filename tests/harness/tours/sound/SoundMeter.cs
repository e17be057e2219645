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

    private const int FewestMoments = 12, LoudestShown = 6;
    private const double Audible = -60, SpokenFrom = -45;

    private readonly Dictionary<string, Gauge> gauges = [];
    private readonly Dictionary<string, List<Moment>> places = [];
    private readonly Dictionary<(string Place, string Take), double> loudest = [];
    private readonly Dictionary<string, int> tunes = [];
    private readonly Dictionary<string, double> powers = [];
    private Moment moment = new();
    private int frames, moments;

    public void Hear(string take, ReadOnlySpan<Vector2> part)
    {
        if (!gauges.TryGetValue(take, out var gauge))
            gauges[take] = gauge = new Gauge(take.Split('/')[0]);
        gauge.Add(part);
    }

    public void EndFrame()
    {
        foreach (var (take, gauge) in gauges)
        {
            if (!gauge.IsHeard)
                continue;
            var (loud, speech) = gauge.Take();
            moment.Power[(int)gauge.Channel] += loud / FramesPerMoment;
            if (gauge.Channel == SoundSetting.Voice)
                moment.Speech += speech;
            else
                moment.Rest += speech;
            powers[take] = powers.GetValueOrDefault(take) + loud / FramesPerMoment;
        }

        if (++frames % FramesPerMoment == 0)
            EndMoment();
    }

    public string Report()
    {
        var text = new StringBuilder($"{"",-22}{"s",6}{"all",7}{"music",7}{"effects",8}{"UI",7}{"voice",7}  speech over the rest\n");
        foreach (var (place, heard) in places.Where(place => place.Value.Count >= FewestMoments).OrderBy(place => place.Key))
        {
            var spoken = heard.Where(one => Ear.Loudness(one.Power[(int)SoundSetting.Voice]) > SpokenFrom).ToList();
            var (speech, rest) = (spoken.Sum(one => one.Speech), spoken.Sum(one => one.Rest));
            text.Append($"{place,-22}{heard.Count * FramesPerMoment * TourClock.FrameSeconds,6:0}")
                .Append($"{Whole(heard.Select(one => one.Power.Sum())),7:0.0}")
                .Append($"{Whole(heard, SoundSetting.Music),7:0.0}{Whole(heard, SoundSetting.Effects),8:0.0}")
                .Append($"{Whole(heard, SoundSetting.UI),7:0.0}{Whole(heard, SoundSetting.Voice),7:0.0}")
                .Append(speech > 0 ? $"  {10 * Math.Log10(speech / rest):+0.0;-0.0} dB, {Covered(spoken):0 %} of it lies under\n" : "\n");
        }

        foreach (var place in loudest.GroupBy(sound => sound.Key.Place).Where(place => places[place.Key].Count >= FewestMoments))
        {
            var first = place.OrderByDescending(sound => sound.Value).Take(LoudestShown);
            text.AppendLine($"loudest in {place.Key}: "
                + string.Join(", ", first.Select(sound => $"{sound.Key.Take} {Ear.Loudness(sound.Value):0}")));
        }

        foreach (var (tune, heard) in tunes.OrderByDescending(tune => tune.Value))
            text.AppendLine($"{tune}: {(float)heard / moments:0 %} of the time");
        return text.ToString();
    }

    private static double Covered(List<Moment> spoken) => (double)spoken.Count(one => one.Speech < one.Rest) / spoken.Count;

    private static double Whole(List<Moment> heard, SoundSetting channel) => Whole(heard.Select(one => one.Power[(int)channel]));

    /// <summary>Silence, and what is far quieter than the rest, does not count.</summary>
    private static double Whole(IEnumerable<double> powers)
    {
        const double Silence = -70, Quiet = 0.1;
        var heard = powers.Where(power => Ear.Loudness(power) > Silence).ToList();
        return heard.Count == 0 ? Silence : Ear.Loudness(heard.Where(power => power > heard.Average() * Quiet).Average());
    }

    /// <summary>The page in front, or the fight.</summary>
    private static string Place() =>
        OLUIPage.allPages.LastOrDefault(page => page is { isFake: false, type: not UIType.Fixed } && page.isActive())?.GetType().Name
        ?? "none";

    private void EndMoment()
    {
        var place = Place();
        if (!places.TryGetValue(place, out var heard))
            places[place] = heard = [];
        heard.Add(moment);
        moment = new Moment();
        moments++;
        foreach (var (take, power) in powers)
        {
            if (gauges[take].Channel is SoundSetting.Effects or SoundSetting.UI)
                loudest[(place, take)] = Math.Max(power, loudest.GetValueOrDefault((place, take)));
        }

        var music = powers.Where(sound => gauges[sound.Key].Channel == SoundSetting.Music && Ear.Loudness(sound.Value) > Audible);
        foreach (var tune in music.Select(sound => gauges[sound.Key].Sheet).Distinct())
            tunes[tune] = tunes.GetValueOrDefault(tune) + 1;
        powers.Clear();
    }

    /// <summary>The power of each channel, and that of speech and of the rest where speech lies.</summary>
    private sealed class Moment
    {
        public double[] Power { get; } = new double[Enum.GetValues<SoundSetting>().Length];
        public double Speech { get; set; }
        public double Rest { get; set; }
    }
}
