using Tideward.Engine.Audio;

namespace Tideward.Tests.Support;

/// <summary>Weighs a sound as a head and an ear do, after ITU-R BS.1770. What comes out is as strong as it is loud.</summary>
public struct Ear()
{
    private SoundFilter head = SoundFilter.Shelf(1681.97f, 4, 0.7072f), drum = SoundFilter.High(38.14f, 0.5003f);

    /// <returns>In LUFS.</returns>
    public static double Loudness(double power) => 10 * Math.Log10(power + 1e-12) - 0.691;

    public Vector2 Next(Vector2 frame) => drum.Next(head.Next(frame));
}

/// <summary>A second-order filter for recordings, over both sides at once.</summary>
public struct SoundFilter
{
    private const float Flat = 0.7071f;

    private readonly Vector3 now;
    private readonly Vector2 back;
    private Vector2 first, second;

    private SoundFilter(Vector3 now, Vector3 back) =>
        (this.now, this.back) = (now / back.X, new Vector2(back.Y, back.Z) / back.X);

    public static SoundFilter High(float hertz, float q = Flat) => new(new Vector3(1, -2, 1), Back(Bend(hertz), q));

    public static SoundFilter Low(float hertz, float q = Flat)
    {
        var k = Bend(hertz);
        return new(k * k * new Vector3(1, 2, 1), Back(k, q));
    }

    /// <summary>Lifts what lies above.</summary>
    public static SoundFilter Shelf(float hertz, float decibels, float q)
    {
        var (k, high) = (Bend(hertz), MathF.Pow(10, decibels / 20));
        var middle = MathF.Sqrt(high) * k / q;
        return new(new Vector3(high + middle + k * k, 2 * (k * k - high), high - middle + k * k), Back(k, q));
    }

    public Vector2 Next(Vector2 frame)
    {
        var made = now.X * frame + first;
        first = now.Y * frame - back.X * made + second;
        second = now.Z * frame - back.Y * made;
        return made;
    }

    private static float Bend(float hertz) => MathF.Tan(MathF.PI * hertz / AudioDevice.RecordingRate);

    private static Vector3 Back(float k, float q) => new(1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
}
