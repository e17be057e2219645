using System.Globalization;

namespace Tideward.Engine.Animation;

/// <summary>
/// Up to four numbers over time, written as <c>second=value</c> settings. Without an <c>ease=</c> the curve flows through
/// the keys, comes to rest where it turns round, and never overshoots one.
/// </summary>
internal sealed record Keyframes
{
    private readonly float[] times;
    private readonly Vector4[] values;
    private readonly Vector4[] slopes;
    private readonly Ease? ease;
    private readonly bool cycles;

    private Keyframes(float[] times, Vector4[] values, Ease? ease, bool cycles)
    {
        this.times = times;
        this.values = values;
        this.ease = ease;
        this.cycles = cycles;
        slopes = [.. times.Select((_, key) => SlopeAt(key))];
    }

    public float End => times[^1];

    /// <summary>The keys are read at <see cref="Offset"/> + <see cref="Rate"/> × the time asked for.</summary>
    public float Rate { get; init; } = 1;

    public float Offset { get; init; }

    /// <param name="line">The line with the keys.</param>
    /// <param name="cycles">Whether the last key leads on to the first.</param>
    /// <param name="factor">Multiplies every value.</param>
    /// <param name="missing">Stands for the numbers that a tuple leaves out.</param>
    public static Keyframes Read(Outline line, bool cycles, float factor = 1, float missing = 0)
    {
        var keys = line.Settings.Where(setting => char.IsAsciiDigit(setting.Key[0])).ToList();
        float[] times = [.. keys.Select(key => float.Parse(key.Key, CultureInfo.InvariantCulture))];
        if (times.Length == 0 || times.Zip(times.Skip(1)).Any(pair => pair.First >= pair.Second))
            throw line.Error("Keys are written as second=value, in rising order.");

        Vector4[] values = [.. keys.Select(key => NumbersOf(key.Value, missing) * factor)];
        return new Keyframes(times, values, line.Get<Ease?>("ease", null), cycles && times.Length > 1);
    }

    public Vector4 At(float time)
    {
        var key = Locate(ref time);
        if (key == times.Length - 1 || time <= times[key])
            return values[key];

        var span = times[key + 1] - times[key];
        var t = (time - times[key]) / span;
        return ease is { } curve
            ? Vector4.Lerp(values[key], values[key + 1], curve.At(t))
            : Vector4.Lerp(values[key], values[key + 1], Maths.Smooth(t))
                + (slopes[key] * (1 - t) - slopes[key + 1] * t) * (span * t * (1 - t));
    }

    /// <summary>The value of the last key that has been passed.</summary>
    public Vector4 HeldAt(float time) => values[Locate(ref time)];

    private static Vector4 NumbersOf(OutlineValue value, float missing)
    {
        if (value.Kind == ValueKind.Tuple)
            return new Vector4([.. value.Items.Select(item => item.As<float>()), missing, missing]);

        return value.Text switch
        {
            "true" => Vector4.One,
            "false" => Vector4.Zero,
            ['#', ..] => value.As<Color>().ToVector(),
            _ => new Vector4(value.As<float>()),
        };
    }

    private int Locate(ref float time)
    {
        time = Offset + Rate * time;
        if (cycles && (time < 0 || time > End))
            time = Maths.Repeat(time, End);

        var key = 0;
        while (key + 1 < times.Length && times[key + 1] <= time)
            key++;

        return key;
    }

    // The harmonic mean of the slopes on both sides is what keeps the curve between its keys.
    private Vector4 SlopeAt(int key)
    {
        var last = times.Length - 1;
        if (!cycles && (key == 0 || key == last))
            return Vector4.Zero;

        var before = SlopeAfter(key == 0 ? last - 1 : key - 1);
        var after = SlopeAfter(key == last ? 0 : key);
        var product = before * after;
        var goesOn = Vector4.GreaterThan(product, Vector4.Zero);
        return Vector4.ConditionalSelect(goesOn, 2 * product / (before + after), Vector4.Zero);
    }

    private Vector4 SlopeAfter(int key) => (values[key + 1] - values[key]) / (times[key + 1] - times[key]);
}
